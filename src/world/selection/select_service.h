#pragma once

#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "engine/base/observable.h"
#include "engine/base/ref.h"
#include "engine/container/inject.h"
#include "world/world_ports.h"

namespace ambervine {
class Gestures;
class SceneObject;
class Scenes;
class View;
struct Gesture;
}  // namespace ambervine

namespace ambervine::ui {
class IFilteredInputModule;
}

namespace ambervine::world {

/// Decides what a tap on the map means.
class ISelectServiceEventsListener {
 public:
  virtual ~ISelectServiceEventsListener() = default;
  /// The objects under the finger, the nearest first.
  virtual void OnSceneObjectSelected(const std::vector<Ref<SceneObject>>& /*sceneObjects*/) {}
};

class SelectService final : public ISelectService, public core::IGameService {
 public:
  /// Objects on this layer can be tapped.
  static constexpr const char* LAYER_MASK_NAME = "Gameplay";

  const std::string& ObjectNameFilter() const { return _objectNameFilter; }
  void Initialize() override;
  void Dispose() override { _taps.End(); }
  void Lock(const std::string& objectName) override;
  void Lock(const SceneObject& object) override;
  void Unlock() override { Lock(""); }

 private:
  void OnSimpleTap(const Gesture& gesture) const;

  Inject<Gestures> _gestures;
  Inject<View> _view;
  Inject<Scenes> _scenes;
  Inject<ui::IFilteredInputModule> _filteredInputModule;
  Inject<ISelectServiceEventsListener> _listener;
  std::string _objectNameFilter;
  Subscription _taps;
};

}  // namespace ambervine::world
