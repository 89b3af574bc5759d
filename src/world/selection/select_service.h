#pragma once

#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "engine/base/observable.h"
#include "engine/base/ref.h"
#include "engine/container/inject.h"
#include "world/world_ports.h"

namespace ambervine {
class Camera;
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
  /// There is nothing under the finger that could be.
  virtual void OnGroundSelected() {}
  /// What in the city opens when this object is tapped: the zone that it belongs to, say, or none.
  virtual Ref<SceneObject> PlaceOf(const SceneObject& /*object*/) const { return nullptr; }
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
  /// What a tap there selects, the nearest first.
  std::vector<Ref<SceneObject>> FindAt(const Vector2& point) const;

 private:
  void OnSimpleTap(const Gesture& gesture) const;
  /// Nothing else can be while the selection is locked to a name, neither by itself nor by a mark.
  bool MaySelect(const SceneObject& object) const;
  /// Whose mark lies under a finger.
  Ref<SceneObject> FindMarked(const Vector2& point, const Camera& camera) const;

  Inject<Gestures> _gestures;
  Inject<View> _view;
  Inject<Scenes> _scenes;
  Inject<ui::IFilteredInputModule> _filteredInputModule;
  Inject<ISelectServiceEventsListener> _listener;
  std::string _objectNameFilter;
  Subscription _taps;
};

}  // namespace ambervine::world
