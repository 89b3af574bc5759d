#pragma once

#include "engine/container/factory.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/slots/zone_slots_sub_controller.h"

namespace ambervine {
class Random;
}
namespace ambervine::people {
class IEmployeesSystem;
}
namespace ambervine::shell {
class IBonusesSystem;
}

namespace ambervine::zones {

/// The bonuses that zones ask for.
class ZonesBonusProvider {
 public:
  float GetLocalBonus(std::string_view zoneId, std::string_view bonusId) const;
  float GetLocalAndGlobalBonus(std::string_view zoneId, std::string_view bonusId) const;
  int GetDisplaySlotBonus(const std::string& zoneId) const;
  int GetStorageAmountBonus(const std::string& zoneId) const;
  float GetTipMoneyBonus(const std::string& zoneId) const;
  float GetSatisfactionBonus(const std::string& zoneId) const;
  int GetWorkersAmountBonus(const std::string& zoneId) const;
  int GetSupplierAmountBonus(const std::string& zoneId) const;
  float GetSupplierSpeedBonus(const std::string& zoneId) const;
  /// A factor: 1 without a bonus.
  float GetBuildSpeedBonus(const std::string& zoneId) const;
  /// Whether a job takes no time, by the chance that the traits of who works there give together,
  /// or those of one of them.
  bool IsInstantJob(const std::string& zoneId, int workerId = -1) const;

 private:
  Inject<shell::IBonusesSystem> _bonusesSystem;
  Inject<people::IEmployeesSystem> _employeesSystem;
  Inject<Random> _random;
};

/// Builds faster with the zone's bonus.
class AmbervineZoneBuildSubController final : public ZoneBuildSubController,
                                              public IBuildJobBonusProvider {
 public:
  using ZoneBuildSubController::ZoneBuildSubController;
  float Bonus() const override;
  float GetDurationWithBonus() const override {
    return GetOriginalDurationWithoutBonus() / Bonus();
  }

 protected:
  std::shared_ptr<BuildJobController> CreateBuildJob(float originalDuration) override;

 private:
  Inject<ZonesBonusProvider> _bonusProvider;
};

class AmbervineSlotControllerFactory final : public ISlotControllerFactory {
 public:
  /// The seats of tables have controllers of their own.
  std::unique_ptr<SlotController> Create(ZoneController& ownerZone, SlotModel model) override;

 private:
  Factory<SlotController> _slots;
  Factory<class TableSeatSlotController> _seats;
};

}  // namespace ambervine::zones
