#pragma once

#include <string>

#include "engine/container/inject.h"
#include "liveops/purchases/paid_with_gems.h"

namespace ambervine::economy {
class ICurrencyService;
}
namespace ambervine::liveops {
class IPurchaseService;
class ITimeToGemsService;
}  // namespace ambervine::liveops
namespace ambervine::tutorial {
class ITutorialsSystem;
}
namespace ambervine::world {
class IBuildersService;
}

namespace ambervine::zones {

class AmbervineZoneController;
class EnergySystem;
class IZonesSystem;

/// Judges and pays for what the player wants to build. Every operation takes the id of a zone of
/// the city; an unknown one is logged and refused.
class ZoneBuildUseCase final : public liveops::IPaidWithGems {
 public:
  /// Pays for the next level and begins to build it. Answers false, with nothing spent, when it
  /// can't be built now.
  bool LevelUpZone(const std::string& zoneId);
  /// Ends a build at once, for gems.
  void FinishBuildingProcess(const std::string& zoneId);
  void GivePaid(const std::string& zoneId) override;
  /// Collects what has been built.
  void CompleteBuildingProcess(const std::string& zoneId);

  int GetZoneLevel(const std::string& zoneId) const;
  bool HasIdleBuilders() const;
  bool HasBuildDuration(const std::string& zoneId) const;
  bool HasEnoughEnergyToBuild(const std::string& zoneId) const;
  bool HasEnoughResources(const std::string& zoneId) const;
  /// Whether somebody else pays what the player lacks.
  bool IsLackPaid(const std::string& zoneId) const;

 private:
  AmbervineZoneController* Find(const std::string& zoneId) const;

  Inject<IZonesSystem> _zonesSystem;
  Inject<economy::ICurrencyService> _currencyService;
  Inject<world::IBuildersService> _buildersService;
  Inject<liveops::ITimeToGemsService> _timeToGemsService;
  Inject<liveops::IPurchaseService> _purchaseService;
  Inject<EnergySystem> _energySystem;
  Inject<tutorial::ITutorialsSystem> _tutorials;
};

}  // namespace ambervine::zones
