/*
 * Registers the people domain in the container: the people themselves, their looks and their
 * staff, then clients and vehicles through installers of their own. The steps have a fixed order,
 * because BindStaff takes PeopleKinds out of the container and BindPeople is what puts it there.
 * Classes that the game has to run or save get a named Role for that interface in addition to
 * their Single binding.
 */
#include "people/people_installer.h"

#include "core/game/game_service.h"
#include "core/game/save_part.h"
#include "engine/assets/content.h"
#include "engine/container/container.h"
#include "people/appearance/people_randomizer.h"
#include "people/clients/clients_installer.h"
#include "people/commands/people_animation_use_cases.h"
#include "people/commands/people_movement_use_cases.h"
#include "people/draft/employee_draft_system.h"
#include "people/employees/employees_creator_service.h"
#include "people/employees/employees_data_services.h"
#include "people/employees/employees_events_emitter.h"
#include "people/employees/employees_system.h"
#include "people/employees/employees_ui_use_cases.h"
#include "people/employees/employees_zone_service.h"
#include "people/game/ambervine_people_system.h"
#include "people/game/people_fx.h"
#include "people/game/people_kinds.h"
#include "people/game/people_views_pool.h"
#include "people/managers/managers_system.h"
#include "people/names/names_service.h"
#include "people/premium/premium_employees_system.h"
#include "people/traits/employee_traits_service.h"
#include "people/vehicles/vehicles_installer.h"
#include "world/bubbles/alert_bubble.h"

namespace ambervine::people {

namespace {

void BindPeople(Container& container) {
  // The settings are loaded right here and not on first use, so Assets has to be in the container
  // before this installer runs.
  container.Keep(LoadContent<PeopleSettings>(container.Get<Assets>(), "settings/people"));
  // The first type is the class itself, and those after it are what it can be asked for as. The
  // class is repeated so that it can be had by its own type beside its interfaces.
  container.Single<PeopleSystem, PeopleSystem, IPeopleSystem, IAmbervinePeopleSystem>();
  container.Role<PeopleSystem, core::IGameService>("people");
  container.Single<PeopleKinds>();
  container.Single<AmbervinePeopleFactory, IPeopleModelFactory, IPeopleControllerFactory>();
  container.Single<AmbervinePeopleViewsPoolService, IPeopleViewsPoolService>();
  container.Single<PeopleMovementUseCases>();
  container.Single<PeopleAnimationUseCases>();
  // Both pools are bound to the same interface, so only the id tells them apart, and whoever wants
  // one has to name it.
  container.Single<MoneyFxPool, IPeopleFxPool>().WithId("money");
  container.Single<TipFxPool, IPeopleFxPool>().WithId("tip");
  container.Defaults<world::IAlertBubbleViewPool>();
}

void BindLooks(Container& container) {
  container.Keep(
      LoadContent<std::vector<PeopleRandomizerSkin>>(container.Get<Assets>(), "settings/skins"));
  container.Single<PeopleRandomizerRepository>();
  container.Single<PeopleRandomizerSkinsRepository>();
  container.Single<PeopleRandomizerService, IPeopleRandomizerService>();
  container.Single<PeopleBodies>();
  // The role is called peopleRandomizer, yet it belongs to PeopleBodies; PeopleRandomizerService
  // is bound without a role.
  container.Role<PeopleBodies, core::IGameService>("peopleRandomizer");
  container.Single<NamesService, INamesService>();
}

void BindStaff(Container& container) {
  // This uses PeopleKinds at once instead of binding something, and so fails to find it if
  // BindPeople hasn't run. It ties the EMPLOYEE type to its controller and model.
  container.Get<PeopleKinds>().Add<EmployeeController, EmployeeModel>(
      eAmbervinePeopleType::EMPLOYEE);
  container.Single<EmployeesSystem, EmployeesSystem, IEmployeesSystem>();
  // Unlike PeopleSystem, the staff systems with roles are save parts as well as game services, and
  // each uses one name for both. A new system that has state to save needs both lines, too.
  container.Role<EmployeesSystem, core::IGameService>("employees");
  container.Role<EmployeesSystem, core::ISavePart>("employees");
  container.Single<EmployeesZoneService, IEmployeesZoneService>();
  container.Single<EmployeesCreatorService, IEmployeesCreatorService>();
  container.Single<EmployeesEventsEmitter, IEmployeesEventsEmitter>();
  container.Single<EmployeesRepository, EmployeesRepository, IEmployeesRepository>();
  container.Single<EmployeeBonusesService, IEmployeesBonusesService>();
  container.Single<EmployeesPremiumEmployeesService, IEmployeesPremiumEmployeesService>();
  container.Single<EmployeeTraitsService, EmployeeTraitsService, IEmployeeTraitsService>();

  container.Single<EmployeeDraftSystem, EmployeeDraftSystem, IEmployeeDraftSystem>();
  container.Role<EmployeeDraftSystem, core::IGameService>("employeeDraft");
  container.Role<EmployeeDraftSystem, core::ISavePart>("employeeDraft");
  container.Single<PremiumEmployeesSystem, PremiumEmployeesSystem, IPremiumEmployeesSystem>();
  container.Role<PremiumEmployeesSystem, core::IGameService>("premiumEmployees");
  container.Role<PremiumEmployeesSystem, core::ISavePart>("premiumEmployees");
  container.Single<ManagersSystem, ManagersSystem, IManagersSystem>();
  container.Role<ManagersSystem, core::IGameService>("managers");
  container.Role<ManagersSystem, core::ISavePart>("managers");
  container.Single<AmbervineManagerMultipliersService, IAmbervineManagerMultipliersService>();
  container.Single<EmployeesUIUseCases>();
  container.Defaults<IEmployeeDraftScreens>();
}

}  // namespace

void PeopleInstaller::InstallBindings(Container& container) const {
  BindPeople(container);
  BindLooks(container);
  BindStaff(container);
  // These two come last, so their installers can already draw on everything bound above.
  container.Install<ClientsInstaller>();
  container.Install<VehiclesInstaller>();
}

}  // namespace ambervine::people
