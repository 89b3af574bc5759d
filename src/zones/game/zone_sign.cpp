#include "zones/game/zone_sign.h"

#include <cmath>

#include "core/formatting/number_formatting.h"
#include "engine/base/clock.h"
#include "engine/objects/scene_object.h"
#include "engine/texts/texts.h"
#include "engine/view/drawable.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

namespace {

constexpr float kHeightOverSpot = 0.2f;
constexpr float kRefreshSeconds = 0.2f;

}  // namespace

void ZoneSign::AddTo(SceneObject& zoneObject, const std::string& zoneId, const Vector3& place) {
  SceneObject& object = zoneObject.AddChild("Sign");
  object.SetLocalPosition(place);
  Sign& sign = object.Add<Sign>();
  sign.height = 10;
  auto& zoneSign = object.Add<ZoneSign>();
  zoneSign._zoneId = zoneId;
  zoneSign._sign = sign;
  zoneSign._place = place;
}

void ZoneSign::OnUpdate() {
  _secondsToRefresh -= _clock->DeltaTime();
  if (_secondsToRefresh > 0) return;
  _secondsToRefresh = kRefreshSeconds;
  const auto* zone = dynamic_cast<const AmbervineZoneController*>(_zonesSystem->Find(_zoneId));
  _sign->text = zone && zone->IsParentBuilt() ? TextOf(*zone) : "";
  if (zone && zone->Model().level == 0 && zone->AmbervineView() &&
      !zone->AmbervineView()->AreVisibilityRequirementsMet()) {
    _sign->text.clear();
  }
  bool isEmptySpot = zone && zone->Model().level == 0 && !zone->Build->IsBuilding();
  Object().SetLocalPosition(isEmptySpot ? Vector3(_place.x, kHeightOverSpot, _place.z) : _place);
  _sign->plate = {0.12f, 0.17f, 0.2f, _sign->text.empty() ? 0 : 0.7f};
}

std::string ZoneSign::TextOf(const AmbervineZoneController& zone) const {
  const AmbervineZoneModel& model = zone.AmbervineModel();
  std::string name = _texts->Get(model.StaticModel.localizationKey, "ZONES");
  if (zone.Build->IsBuilding()) {
    int seconds = static_cast<int>(std::ceil(zone.Build->RemainingTime()));
    return name + " · " +
           core::IntExtensions::ToCronometer(seconds, core::TIME_UNIT::SECOND,
                                             core::TIME_UNIT::MINUTE);
  }
  if (model.readyToCompleteBuild) return name + " " + std::to_string(model.NextLevel()) + " !";
  if (model.level > 0) return name + " " + std::to_string(model.level);
  if (!zone.IsUnlocked()) return "";
  return "+ " + core::IntExtensions::ToSpaceSeparated(static_cast<int>(zone.BuildCost()), "N0");
}

}  // namespace ambervine::zones
