/*
 * Keeps one premium employee on offer for the current server day and hires people after his
 * pattern. The offer is made only when someone asks: PremiumEmployee, which saving uses too,
 * replaces one that is out of date or has lost its person. The choice goes round the table,
 * starting after the last one offered and passing over those already hired. Loading puts the saved
 * offer back with its old day, and the next look decides whether it still holds.
 */
#include "people/premium/premium_employees_system.h"

#include <algorithm>
#include <utility>

#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "kernel/time/server_time_controller.h"
#include "people/data/people_records.h"
#include "people/employees/employees_system.h"
#include "people/game/ambervine_people_system.h"
#include "world/city/city_system.h"

namespace ambervine::people {

RECORD_FIELDS(PremiumEmployeesSystemSaveModel, lastDayAccessed, lastGeneratedEmployee,
              dailyEmployee)

int PremiumEmployeesSystem::CurrentDay() const {
  // Whole days, rounded down: a timestamp of 172799 gives day 1, and 172800 gives day 2.
  return _serverTime->GetServerTimestamp() / SECONDS_IN_DAY;
}

float PremiumEmployeesSystem::RemainingTime() const {
  // Never 0: exactly at the change of day the full 86400 seconds remain, and one second later
  // 86399.
  return static_cast<float>(SECONDS_IN_DAY - _serverTime->GetServerTimestamp() % SECONDS_IN_DAY);
}

bool PremiumEmployeesSystem::IsPremiumEmployeeHired(const std::string& premiumId) const {
  return !_employeesSystem
              ->FindAll([&](const EmployeeController& each) {
                return each.EmployeeModel().premiumEmployeeId == premiumId;
              })
              .empty();
}

const PremiumEmployeeModel* PremiumEmployeesSystem::PremiumEmployee() const {
  // Returns before the offer is touched, so a stored one outlasts the event and is judged again
  // afterwards.
  if (_cities->IsEvent()) return nullptr;
  // No later day than today's, whatever the clock once said.
  if (_offer) _offer->day = std::min(_offer->day, CurrentDay());
  // On day 11 an offer of day 10 is replaced, while one of day 12 was cut to 11 above and stays.
  // If no employee can be made, the offer stays empty and the next call tries again.
  if (!_offer || _offer->day < CurrentDay() || !_offer->employee) GenerateNextEmployee();
  return _offer ? &*_offer : nullptr;
}

std::string PremiumEmployeesSystem::GetNextPremiumEmployee() const {
  std::vector<std::string> ids;
  for (const auto& [id, row] : *_premiumEmployees) ids.push_back(id);
  auto last = _offer ? std::ranges::find(ids, _offer->staticModel->id) : ids.end();
  // Puts the last one offered at the end: of a, b, c with b offered last comes c, a, b, so b
  // returns only when c and a are hired. If that id has left the table, the order stays as it is.
  if (last != ids.end()) std::rotate(ids.begin(), last + 1, ids.end());
  auto next = std::ranges::find_if(
      ids, [this](const std::string& id) { return !IsPremiumEmployeeHired(id); });
  return next == ids.end() ? "" : *next;
}

void PremiumEmployeesSystem::Offer(const PremiumEmployeeGameStaticModel* premium, int day,
                                   EmployeeController* employee) const {
  // The employee on offer is a person in the people system too, and would stay behind there once
  // the offer forgets him.
  if (_offer && _offer->employee) _peopleSystem->RemovePerson(*_offer->employee);
  _offer.reset();
  // Callers pass an employee only together with his premium data, so a stored offer has its
  // staticModel set.
  if (employee) _offer = PremiumEmployeeModel{premium, day, employee};
}

EmployeeController* PremiumEmployeesSystem::CreateEmployee(
    const PremiumEmployeeGameStaticModel& premium) const {
  EmployeeController* employee = _employeesSystem->CreatePremiumEmployee(premium.id);
  if (!employee) return nullptr;
  EmployeeTraits traits;
  for (const std::string& trait : premium.traits) traits.push_back(_traits->GetTrait(trait));
  employee->SetTraits(std::move(traits));
  return employee;
}

void PremiumEmployeesSystem::GenerateNextEmployee() const {
  // Has to come before Offer, since the old offer tells where to go on in the table.
  std::string id = GetNextPremiumEmployee();
  const PremiumEmployeeGameStaticModel* premium = _premiumEmployees->Get(id);
  EmployeeController* employee = premium ? CreateEmployee(*premium) : nullptr;
  if (employee) Log::Info("#PREMIUM_EMPLOYEES# generated premium employee with id = " + id);
  // Also called without an employee, which clears the outdated offer.
  Offer(premium, CurrentDay(), employee);
}

int PremiumEmployeesSystem::HirePremiumEmployee(const std::string& premiumId) {
  // Whoever is on offer serves as the pattern himself, and the offer isn't changed here.
  if (_offer && _offer->employee && _offer->staticModel->id == premiumId) {
    return _employeesSystem->HireEmployee(*_offer->employee);
  }
  const PremiumEmployeeGameStaticModel* premium = _premiumEmployees->Get(premiumId);
  EmployeeController* employee = premium ? CreateEmployee(*premium) : nullptr;
  if (!employee) {
    Log::Error("#PREMIUM_EMPLOYEES# could not hire premium employee with id = " + premiumId);
    return -1;
  }
  int id = _employeesSystem->HireEmployee(*employee);
  // He was made only as a pattern for the hire, so he goes again; the id returned is the one that
  // HireEmployee gave.
  _peopleSystem->RemovePerson(*employee);
  return id;
}

Value PremiumEmployeesSystem::GenerateSaveModel() const {
  // Asks through PremiumEmployee, so saving can itself renew the offer, and what comes back has an
  // employee to save. During an event an empty value is returned.
  const PremiumEmployeeModel* offer = PremiumEmployee();
  if (!offer) return {};
  PremiumEmployeesSystemSaveModel saveModel{.lastDayAccessed = offer->day,
                                            .lastGeneratedEmployee = offer->staticModel->id};
  saveModel.dailyEmployee = std::make_shared<EmployeeSaveModel>(
      static_cast<const EmployeeSaveModel&>(*offer->employee->Save()));
  return ToValue(saveModel);
}

void PremiumEmployeesSystem::LoadSaveModel(const Value& saved) {
  PremiumEmployeesSystemSaveModel saveModel;
  FillFromSaved(saved, saveModel);
  // Without a saved employee nothing is restored, and the first look at the offer makes one.
  if (!saveModel.dailyEmployee) return;
  // One that the game no longer has is replaced by the next.
  const auto* premium = _premiumEmployees->Get(saveModel.lastGeneratedEmployee);
  if (!premium) {
    return Log::Error("#PREMIUM_EMPLOYEES# could not find premium employee with id = " +
                      saveModel.lastGeneratedEmployee);
  }
  EmployeeController* employee =
      _employeesSystem->CreatePremiumEmployee(saveModel.dailyEmployee->premiumEmployeeeId);
  // The employee is made new from his premium id, then the saved state is loaded into him.
  if (employee) employee->Load(*saveModel.dailyEmployee);
  // The saved day is kept: one of day 10 loaded on day 12 is replaced at the next look, and the
  // choice goes on after the saved id.
  Offer(premium, saveModel.lastDayAccessed, employee);
}

}  // namespace ambervine::people
