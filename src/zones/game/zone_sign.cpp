/*
 * Keeps a zone's price sign and arrow in step with whether it is for sale and whether it is the
 * next step. AddTo makes the price sign, takes the arrow from its caller and hands both to the new
 * component. From then on OnLateUpdate reads the zone, the next step and the camera, and writes
 * the outcome into the two signs.
 */
#include "zones/game/zone_sign.h"

#include <cmath>

#include "core/formatting/number_formatting.h"
#include "engine/base/clock.h"
#include "engine/objects/scene_object.h"
#include "engine/texts/texts.h"
#include "engine/view/camera.h"
#include "engine/view/marks.h"
#include "engine/view/stage.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/next_step.h"
#include "zones/game/zones_requirements_service.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

namespace {
constexpr float kHeightOverSpot = 0.2f;  // metres
constexpr float kRefreshSeconds = 0.2f;
constexpr float kArrow = 12, kCallingArrow = 22;  // points
constexpr int kRank = 2, kArrowRank = 1;
constexpr float kNotYet = 0.75f, kArrowOpacity = 0.85f;
constexpr float kNearMetre = 60;  // points
}  // namespace

void ZoneSign::AddTo(SceneObject& zoneObject, const std::string& zoneId, const Vector3& place,
                     Sign& arrow) {
  SceneObject& object = zoneObject.AddChild("Sign");
  object.SetLocalPosition({place.x, kHeightOverSpot, place.z});
  auto& zoneSign = object.Add<ZoneSign>();
  zoneSign._zoneId = zoneId;
  zoneSign._price = object.Add<Sign>();
  // Stays hidden until the first refresh has found out whether the zone is for sale.
  zoneSign._price->SetEnabled(false);
  zoneSign._arrow = arrow;
}

void ZoneSign::OnLateUpdate() {
  // The countdown starts at 0, so the first update refreshes at once. What is overrun is dropped:
  // with frames of 0.15 s a refresh comes every second frame, thus every 0.3 s.
  _secondsToRefresh -= _clock->DeltaTime();
  if (_secondsToRefresh > 0) return;
  _secondsToRefresh = kRefreshSeconds;
  const auto* zone = _zonesSystem->Find<AmbervineZoneController>(_zoneId);
  const bool isForSale = zone && NextStep::IsForSale(*zone);
  const bool isCalling = _nextStep->ZoneId() == _zoneId;
  _arrow->height = isCalling ? kCallingArrow : kArrow;
  _arrow->rank = isCalling ? Mark::kAlwaysStays : kArrowRank;
  _arrow->opacity = isCalling ? 1 : kArrowOpacity;
  // There are many others: only who looks closely sees them.
  const Camera* camera = _stage->MainCamera();
  _arrow->SetEnabled(isCalling || (camera && camera->PixelsPerMetre() >= kNearMetre));
  _price->SetEnabled(isForSale);
  if (!isForSale) return;
  // Rounded down before the tests below, so a cost of 0.4 becomes 0 and reads as free, without a
  // coin.
  const double cost = std::floor(zone->BuildCost());
  _price->icon = !zone->CanBeUpgraded() ? "lock" : cost > 0 ? marks::kCoin : "";
  _price->text =
      cost > 0 ? core::DoubleExtensions::ToDotSeparated(cost, "N0") : _texts->Get("UI_FREE", "UI");
  _price->plate = isCalling ? marks::kLeaf : marks::kInk;
  _price->rank = isCalling ? Mark::kAlwaysStays : kRank;
  _price->opacity = _requirements->CanBuyNextLevel(_zoneId) ? 1 : kNotYet;
}

}  // namespace ambervine::zones
