#pragma once

#include <string>

#include "engine/container/inject.h"
#include "ui/gifts/gift_looks.h"

namespace ambervine::liveops {
class ITimedBonusesSystem;
}
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::ui {

class ZoneAttributesUIModelsService;

/// A multiplier as what it adds: 1.3 is "30%".
std::string BoostPercentage(double multiplier);

/// What boosts are worth now. That of money is only added to what a station's dishes sell for more
/// already: each of them gains at least what is told.
class BoostGains {
 public:
  std::string TextOf(eVideoRewardType boost, double multiplier) const;

 private:
  Inject<ZoneAttributesUIModelsService> _attributes;
  Inject<liveops::ITimedBonusesSystem> _boosts;
  Inject<zones::IZonesSystem> _zones;
};

}  // namespace ambervine::ui
