#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine::economy {
class IRequirementsSystem;
class IUpdateQuestsService;
class InvestigationController;
}  // namespace ambervine::economy
namespace ambervine::people {
class IEmployeesSystem;
}
namespace ambervine::shell {
class IAnalyticsService;
}

namespace ambervine::production {

class GardenRepository;
class PatchZoneController;
class PlotZoneController;

/// The open screens that show crops.
class IUICropsEventsListener {
 public:
  virtual ~IUICropsEventsListener() = default;
  virtual void OnPatchSetToProduce(const std::string& /*patchId*/, const std::string& /*cropId*/) {}
};

/// Tells the farmers and the rest of the game what happens on the plots. "Auto" is the farmer's
/// work, the other the player's own.
class CropEventsEmitter final {
 public:
  void OnPatchSetToProduce(const PatchZoneController& patch, const std::string& cropId) const;
  void OnPlotReset(const PlotZoneController& plot) const;
  void OnPlotSeeded(const PlotZoneController& plot, bool isAuto) const;
  void OnPlotIrrigated(const PlotZoneController& plot, bool isAuto) const;
  void OnPlotGrown(const PlotZoneController& plot) const;
  void OnPlotHarvested(const PlotZoneController& plot, int amount, bool isAuto) const;

 private:
  /// His work there has become pointless.
  void SendFarmerToIdle(const PatchZoneController& patch, const PlotZoneController* onlyAt) const;
  void AddToQuests(const std::string& statistic, const std::string& cropId, int amount) const;
  void SendDaily(const PlotZoneController& plot, const char* action, bool isAuto, int amount) const;

  Inject<people::IEmployeesSystem> _employees;
  Inject<economy::IUpdateQuestsService> _quests;
  Inject<shell::IAnalyticsService> _analytics;
  Listeners<IUICropsEventsListener> _screens;
};

/// Reports the crops that a research has unlocked.
class GardenUnlockedCheckUseCases final {
 public:
  void CheckGardenAvailability(const economy::InvestigationController& investigation) const;

 private:
  Inject<GardenRepository> _repository;
  Inject<economy::IRequirementsSystem> _requirements;
  Inject<shell::IAnalyticsService> _analytics;
};

}  // namespace ambervine::production
