#pragma once

#include "world/selection/select_service.h"

namespace ambervine::economy {
class ITipJarSystem;
}
namespace ambervine::zones {
class AmbervineZoneController;
class IZonesEventsListenerProxy;
class IZonesSystem;
}  // namespace ambervine::zones

namespace ambervine::ui {

class AmbervineUISystem;

/// Opens the screen of a zone that was tapped, or empties a tip jar.
class AmbervineSelectServiceEventsListener final : public world::ISelectServiceEventsListener {
 public:
  void OnSceneObjectSelected(const std::vector<Ref<SceneObject>>& sceneObjects) override;
  Ref<SceneObject> PlaceOf(const SceneObject& object) const override;

 private:
  bool TryCollectTips(const std::vector<Ref<SceneObject>>& sceneObjects);

  Inject<AmbervineUISystem> _uiSystem;
  Inject<economy::ITipJarSystem> _tipJars;
  Inject<zones::IZonesSystem> _zonesSystem;
  Inject<zones::IZonesEventsListenerProxy> _zonesEvents;
};

}  // namespace ambervine::ui
