#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "core/game/save_part.h"
#include "engine/container/inject.h"
#include "kernel/data/record_table.h"
#include "people/employees/employee_controller.h"

namespace ambervine::kernel {
class ServerTimeController;
}

namespace ambervine::world {
class CitySystem;
}

namespace ambervine::people {

class IAmbervinePeopleSystem;
class IEmployeesSystem;
struct PremiumEmployeeGameStaticModel;

struct PremiumEmployeesSystemSaveModel {
  int lastDayAccessed = -1;
  std::string lastGeneratedEmployee;
  std::shared_ptr<EmployeeSaveModel> dailyEmployee;
};
RECORD(PremiumEmployeesSystemSaveModel);

/// The special employee of a day, for gems. He himself is never hired, but a copy of him.
struct PremiumEmployeeModel {
  const PremiumEmployeeGameStaticModel* staticModel;
  int day = 0;  // since 1970, of the server
  Ref<EmployeeController> employee;
};

class IPremiumEmployeesSystem {
 public:
  virtual ~IPremiumEmployeesSystem() = default;
  /// Today's; null when the player has hired them all, and at a festival, whose staff stays there.
  virtual const PremiumEmployeeModel* PremiumEmployee() const = 0;
  /// Seconds until the next day.
  virtual float RemainingTime() const = 0;
  virtual bool IsPremiumEmployeeHired(const std::string& premiumId) const = 0;
  /// Answers the id of the person. Whoever was paid for comes, also when his day is over; -1 when
  /// the game data lack him.
  virtual int HirePremiumEmployee(const std::string& premiumId) = 0;
};

/// Offers the premium employees of the game data in turn, one a day, without those who were hired.
class PremiumEmployeesSystem final : public core::IGameService,
                                     public core::ISavePart,
                                     public IPremiumEmployeesSystem {
 public:
  static constexpr int SECONDS_IN_DAY = 86400;

  void Initialize() override { _offer.reset(); }
  const PremiumEmployeeModel* PremiumEmployee() const override;
  float RemainingTime() const override;
  bool IsPremiumEmployeeHired(const std::string& premiumId) const override;
  int HirePremiumEmployee(const std::string& premiumId) override;
  Value GenerateSaveModel() const override;
  void LoadSaveModel(const Value& saved) override;

 private:
  int CurrentDay() const;
  void GenerateNextEmployee() const;
  EmployeeController* CreateEmployee(const PremiumEmployeeGameStaticModel& premium) const;
  /// Empty when all were hired.
  std::string GetNextPremiumEmployee() const;
  void Offer(const PremiumEmployeeGameStaticModel* premium, int day,
             EmployeeController* employee) const;

  mutable std::optional<PremiumEmployeeModel>
      _offer;  // looking at it makes a new one when its day is over
  Inject<kernel::GameTable<PremiumEmployeeGameStaticModel>> _premiumEmployees{"premiumEmployees"};
  Inject<kernel::ServerTimeController> _serverTime;
  Inject<IEmployeesSystem> _employeesSystem;
  Inject<IAmbervinePeopleSystem> _peopleSystem;
  Inject<IEmployeeTraitsService> _traits;
  Inject<world::CitySystem> _cities;
};

}  // namespace ambervine::people
