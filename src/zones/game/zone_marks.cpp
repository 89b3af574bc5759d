/*
 * Fills in the signs of two marks from the state of the zone with the given zoneId, which is
 * looked up anew each time. If no zone is found, the sign keeps what it said.
 */
#include "zones/game/zone_marks.h"

#include <cmath>
#include <numbers>

#include "core/formatting/number_formatting.h"
#include "engine/base/clock.h"
#include "engine/objects/scene_object.h"
#include "engine/texts/texts.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

void SpecialZoneBuildeableIndicator::Refresh() {
  auto* zone = _zonesSystem->Find<AmbervineZoneController>(zoneId);
  if (!zone) return;
  const AmbervineZoneStaticModel& data = zone->AmbervineModel().StaticModel();
  // A zone's own name wins: a uniqueLocalizationKey "X" is looked up as "X_NAME", the shared key
  // as it stands.
  title->text = data.uniqueLocalizationKey.empty()
                    ? _texts->Get(data.localizationKey, "ZONES")
                    : _texts->Get(data.uniqueLocalizationKey + "_NAME", "ZONES");
  title->crest = data.icon;
  title->isCrestGrey = !zone->CanBeUpgraded();
}

void SpecialZoneBuildeableIndicator::Hide() {
  if (!IsGoing()) ZoneIndicator::Hide();
}

void ZoneReadyToCompleteIndicator::Show() {
  if (const ZoneController* zone = _zonesSystem->Find(zoneId)) {
    nextLevelLabel->text = core::IntExtensions::ToDotSeparated(zone->Model().level + 1, "N0");
  }
  ZoneIndicator::Show();
}

void ZoneReadyToCompleteIndicator::OnUpdate() {
  constexpr double kHop = 0.4, kRound = 2;  // seconds; two hops, then a rest
  constexpr float kHeight = 6;
  double at = std::fmod(_clock->Time(), kRound);
  // At 0.2 and 0.6 seconds the sine is 1 or -1 and the lift 6; at 0.4 it is back to 0, and from
  // 0.8 to 2 it stays there.
  nextLevelLabel->lift =
      at < 2 * kHop ? kHeight * static_cast<float>(std::abs(std::sin(std::numbers::pi * at / kHop)))
                    : 0;
}

}  // namespace ambervine::zones
