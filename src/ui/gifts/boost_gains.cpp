/*
 * Turns multipliers into the percentage a player is told. Most boosts are simply converted; that
 * of money is first compared with what stations' dishes already sell for.
 */
#include "ui/gifts/boost_gains.h"

#include <algorithm>
#include <cmath>

#include "liveops/bonuses/timed_bonuses_system.h"
#include "production/converters/converter_zone_controller.h"
#include "ui/zones/models/zone_attributes_ui_models_service.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

std::string BoostPercentage(double multiplier) {
  // Rounded, not cut: 1.15 - 1 is slightly below 0.15 as a double, and would otherwise give "14%".
  return std::to_string(std::lround((multiplier - 1) * 100)) + "%";
}

std::string BoostGains::TextOf(eVideoRewardType boost, double multiplier) const {
  if (boost != eVideoRewardType::MONEYBOOST) return BoostPercentage(multiplier);
  const double running = _boosts->GetTimedBonusValue(liveops::ITimedBonusesSystem::MONEY) - 1;
  double others = 0;
  for (const auto* station : _zones->FindBuiltZones<production::ConverterZoneController>()) {
    // A running money boost is part of the sum and is taken out, so that it doesn't lower its own
    // worth. The highest remainder counts, as that station gains least.
    const double sum = _attributes->GetAttribute(station->Model().id, "SELL_PRICE").Value;
    others = std::max(others, sum - running);
  }
  // With a multiplier of 2 and others at 0.5, prices go from 1.5 to 2.5: 1 / 1.5 gives "67%".
  return BoostPercentage(1 + (multiplier - 1) / (1 + others));
}

}  // namespace ambervine::ui
