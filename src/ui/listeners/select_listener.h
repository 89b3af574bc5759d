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
class FilteredInputModule;

/// Opens the screen of a zone that was tapped, or empties a tip jar. In a wide window, a tap on the
/// ground closes what is open beside it.
class AmbervineSelectServiceEventsListener final : public world::ISelectServiceEventsListener {
 public:
  void OnSceneObjectSelected(const std::vector<Ref<SceneObject>>& sceneObjects) override;
  void OnGroundSelected() override;
  Ref<SceneObject> PlaceOf(const SceneObject& object) const override;
  /// Whose screen opens when these are selected; null: none.
  zones::AmbervineZoneController* ZoneToOpen(
      const std::vector<Ref<SceneObject>>& sceneObjects) const;

 private:
  bool TryCollectTips(const std::vector<Ref<SceneObject>>& sceneObjects);

  Inject<AmbervineUISystem> _uiSystem;
  Inject<FilteredInputModule> _touches;
  Inject<economy::ITipJarSystem> _tipJars;
  Inject<zones::IZonesSystem> _zonesSystem;
  Inject<zones::IZonesEventsListenerProxy> _zonesEvents;
};

}  // namespace ambervine::ui
