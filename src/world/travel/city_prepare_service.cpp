/*
 * Clears what the old city leaves before the next one: quests, staff, research, supplies, tips,
 * water and money, and then stops the game. Only the starting money is taken from the new city.
 */
#include "world/travel/city_prepare_service.h"

#include "economy/currencies/currency_service.h"
#include "economy/missions/reusable_missions_system.h"
#include "economy/research/investigations_system.h"
#include "economy/tips/tip_jar_system.h"
#include "engine/tweens/tweens.h"
#include "people/employees/employees_services.h"
#include "people/employees/employees_system.h"
#include "people/person/people_system.h"
#include "production/water/water_system.h"
#include "shell/fsm/fsm.h"
#include "shell/game/game_root.h"
#include "world/city/city_system.h"
#include "zones/suppliers/suppliers_system.h"

namespace ambervine::world {

void CityPrepareService::StopGame() {
  for (people::PeopleController* person : _people->Find([](const auto&) { return true; })) {
    if (auto behaviour = person->Fsm()) behaviour->Dispose();
  }
  _tweens->KillAll();
  _game->Pause();
}

void CityPrepareService::PrepareNextCity(const City& city) {
  // Comes first, while the rest of the old city's state is still untouched.
  _missions->OweFinishedQuests();
  LeaveStaff();
  _research->ResetAllInvestigations();
  for (zones::SupplierController* supplier : _suppliers->AllSuppliers()) supplier->SetAmount(0);
  for (const std::string& id : _tipJars->TipJarIds()) {
    if (economy::ITipJarController* jar = _tipJars->GetTipJar(id)) jar->Reset();
  }
  _water->TryRemoveWater(_water->GetFillAmount());
  // Sets the amount rather than adding to it, so money from the old city isn't carried over.
  _currencies->MoneyController().SetAmount(city.staticModel.initialMoney);
  StopGame();
}

void CityPrepareService::LeaveStaff() {
  for (people::EmployeeController* employee : _employees->Employees()) {
    // Employees who aren't loyal are fired; loyal ones stay employed and only give up their zone,
    // if they have one.
    if (!employee->EmployeeModel().IsLoyal()) {
      _employees->FireEmployee(employee->Id());
    } else if (employee->AssociatedZone->HasZone()) {
      _places->FreeZone(*employee);
    }
  }
}

}  // namespace ambervine::world
