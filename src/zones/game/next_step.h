#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine {
class Clock;
}

namespace ambervine::zones {

class AmbervineZoneController;
class IZonesSystem;
class ZoneBuildUseCase;
class ZonesRequirementsService;

/// Of all that the player can build or upgrade and pay now, the cheapest: its mark calls him.
class NextStep {
 public:
  static constexpr double SECONDS_BETWEEN_LOOKS = 0.5;
  /// Whether an empty spot shows what it costs.
  static bool IsForSale(const AmbervineZoneController& zone);
  /// Empty when there is nothing.
  const std::string& ZoneId();

 private:
  std::string Find() const;
  bool CanStart(const std::string& zoneId) const;

  Inject<Clock> _clock;
  Inject<IZonesSystem> _zonesSystem;
  Inject<ZoneBuildUseCase> _builds;
  Inject<ZonesRequirementsService> _requirements;
  std::string _zoneId;
  double _nextLook = 0;
};

}  // namespace ambervine::zones
