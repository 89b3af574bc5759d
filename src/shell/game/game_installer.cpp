/*
 * Fills the container with what the game's domains and screens ask for, most of it by interface.
 * InstallBindings is the entrance: it takes in the existing GameSystem, runs the installers of the
 * modules, some of them with settings loaded from the assets, and then calls one helper for each
 * group of domains. The helpers hand plain lists of ports to BindPorts. The only logic of the game
 * in here is the service that tells the economy how much money a city begins with, since that
 * answer needs both the economy and the world.
 */
#include "shell/game/game_installer.h"

#include <algorithm>
#include <limits>

#include "core/analytics/game_analytics.h"
#include "economy/currencies/currency_service.h"
#include "economy/economy_ports.h"
#include "economy/improvements/improvements_system.h"
#include "economy/level/player_level_system.h"
#include "economy/requirements/requirements_system.h"
#include "economy/research/investigations_system.h"
#include "economy/statistics/statistics_system.h"
#include "engine/assets/content.h"
#include "liveops/liveops_ports.h"
#include "people/people_ports.h"
#include "production/production_ports.h"
#include "shell/bonuses/bonuses_system.h"
#include "shell/clock/time_service.h"
#include "shell/decks/deck_modifiers.h"
#include "shell/decks/deck_repository.h"
#include "shell/game/game_system.h"
#include "shell/globals/globals_system.h"
#include "shell/numbers/prettifier_service.h"
#include "shell/pathfinding/pathfinding_system.h"
#include "shell/save/save_services.h"
#include "shell/walk/unit_walk_system.h"
#include "tutorial/tutorial_ports.h"
#include "ui/ui_ports.h"
#include "world/city/city_system.h"
#include "world/scene/scene_finder_service.h"
#include "world/selection/select_service.h"
#include "world/world_ports.h"
#include "zones/game/zones_installer.h"

namespace ambervine::shell {

namespace {

// Expands to one `Single<Port>().AsDefault()` for each type in the list, from left to right. A new
// port needs only its name in one of the lists below.
template <class... Ports>
void BindPorts(Container& container) {
  (container.Single<Ports>().AsDefault(), ...);
}

/// What the player begins a city with; on a journey, that where he is going.
class CityInitialMoneyService final : public economy::IInitialMoneyService {
 public:
  // The city about to be loaded goes before the one that stands, so during a journey the amount is
  // that of the destination. The model holds a double, and converting one beyond the range of int
  // is undefined, hence the clamp first: 3e9 becomes 2147483647, -3e9 becomes -2147483647, and
  // 99.9 is cut to 99. Without any city it is 0.
  int GetInitialMoney() const override {
    const world::City* city = _citySystem->CityToLoad();
    if (!city) city = _citySystem->CurrentLoadedCity();
    constexpr double kMost = std::numeric_limits<int>::max();
    return city ? static_cast<int>(std::clamp(city->staticModel.initialMoney, -kMost, kMost)) : 0;
  }

 private:
  Inject<world::CitySystem> _citySystem;
};

void BindPortsOfPeople(Container& container) {
  using namespace people;
  // The ports up to IManagersGameService also stand in the lists of GameSystem, which initializes
  // and disposes them. From IOrdersSystem on they are only bound: nothing in GameSystem's lists
  // drives them.
  BindPorts<IPeopleGameService, IEmployeesGameService, IClientsGameService, IWaitersGameService,
            IEmployeeDraftGameService, IVehiclesGameService, IPremiumEmployeesGameService,
            ICleaningGameService, PeopleRandomizerGameUseCases, IOrdersGameService,
            IManagersGameService, IOrdersSystem, IZoneCleaningService, IManagersSaveService,
            IEmployeesPersistenceService, IEmployeeDraftPersistenceService,
            IPremiumEmployeesSaveService, IClientsSaveService>(container);
}

void BindPortsOfProduction(Container& container) {
  using namespace production;
  // Here the driven ones end with ITransfersGameService.
  BindPorts<IOvenGameService, IDeliveryGameService, IItemInventoryGameService, IWaterGameService,
            IConvertersGameService, IGardenGameService, ISuppliersGameService,
            ITransfersGameService, IngredientUnlockedCheckUseCases, IOvenSaveService,
            ISuppliersSaveService, IWaterPersistenceSystem>(container);
}

void BindPortsOfEconomy(Container& container) {
  using namespace economy;
  // All of this first list are domains that GameSystem initializes and disposes. A new one has to
  // be entered there, too: binding alone doesn't bring it to life.
  BindPorts<IRequirementsGameService, IImprovementsGameService, IInvestigationsGameService,
            IPlayerLevelGameService, IQuestsGameService, IOrderedMissionsGameService,
            IReusableMissionsGameService, ITokenEntitiesGameService, ISalariesGameService,
            ICardsGameService, ITipJarGameService, ITipJarEffectsGameService>(container);
  // These are in none of GameSystem's lists, not even the last one, whose name ends like those of
  // the domains above.
  BindPorts<IRequirementsSystem, IImprovementsSystem, IInvestigationsSystem,
            IInvestigationsAutoUnlockService, IInvestigationUnlockingAnalyticsService,
            IPlayerLevelSystem, IPlayerExperienceSystem, IInvestigationsSaveService,
            IImprovementsSaveService, ITipJarSaveService, IGameQuestsSaveService,
            IGameReusableMissionsSaveService, IPlayerLevelPersistenceSystem,
            IGiveRecipeInvestigationsToOldUsersGameService>(container);
}

void BindPortsOfWorldAndScreens(Container& container) {
  // Three namespaces meet in this helper, so the names are written in full. IBuildersGameService
  // is needed twice by GameSystem: in its lists, and by itself when the game starts.
  BindPorts<world::IAmbervineCameraGameService, world::IParticleEffectsGameService,
            world::IWorldFxGameService, world::IStorageVisualsGameService, world::IBuildersService,
            world::IZonesWorldFxService, world::IBuildersGameService>(container);
  BindPorts<ui::IUIGameService, ui::IResourceEffectsGameService, ui::INewsGameService,
            ui::INewsService, ui::INotificationsService, ui::IProblemNotificationsService,
            ui::IZoneMenus, ui::INewsPersistenceService, ui::IUIMainMenuService,
            ui::IFilteredInputModule>(container);
  BindPorts<tutorial::ITutorialsSystem, tutorial::ITxtEventService,
            tutorial::ITutorialProgressService>(container);
}

void BindPortsOfLiveOps(Container& container) {
  using namespace liveops;
  // GameSystem drives the ports up to ISpinsGameService. Those from ISoundService on are only
  // bound, among them IAwayGameService.
  BindPorts<IVipsGameService, IVideosGameService, IRotatingEventsGameService, ILiveopsOffersService,
            ITimedBonusesGameService, IVideoPathsService, ISpinsGameService, ISoundService,
            ITimeToGemsService, IPurchaseService, IAwayGameService,
            IRotatingEventsPersistenceService, ILiveopsOffersPersistenceSystem,
            IVideoPathsPersistenceSystem, ITimedBonusesPersistenceSystem, ISpinsPersistenceSystem>(
      container);
}

}  // namespace

void AmbervineGameInstaller::InstallBindings(Container& container) const {
  // The installer is given this object and passes it on as it is; the container doesn't have to
  // make one.
  container.Instance(gameSystem);

  // The shell.
  container.Install(
      AmbervineSaveGameInstaller{LoadContent<kernel::SaveSettings>(assets, "settings/save")});
  container.Install<PathfindingModuleInstaller>();
  container.Install(ClockInstaller{LoadContent<TimeService::Settings>(assets, "settings/clock")});
  container.Single<UnitWalkSystem>();
  container.Install<GlobalsInstaller>();
  container.Install<BonusesInstaller>();
  container.Install<PrettyNumbersModuleInstaller>();
  container.Install<DeckModuleInstaller>();
  container.Single<DeckRepository, IDeckStaticRepository>();
  // One class under two interfaces, one of the shell and one of the economy, so the economy can
  // ask for it without knowing the decks.
  container.Single<DeckModifiers, IDeckModifierService, economy::IDecksShufflerService>();

  // The domains.
  container.Install<core::AnalyticsInstaller>();
  container.Install<economy::CurrencyModuleInstaller>();
  // The class is local to this file, so it can be bound nowhere else, and others reach it through
  // the interface alone.
  container.Single<CityInitialMoneyService, economy::IInitialMoneyService>();
  container.Install<economy::StatisticsInstaller>();
  container.Single<world::CitySystem>();
  container.Single<world::ICityEventListener>().AsDefault();
  container.Single<world::CityPersistenceUseCases>();
  container.Single<world::SceneFinderService>();
  container.Single<world::SelectService, world::ISelectService>();
  container.Single<world::ISelectServiceEventsListener>().AsDefault();
  container.Install(
      zones::ZonesInstaller{LoadContent<zones::ZoneSettings>(assets, "settings/zones")});

  BindPortsOfPeople(container);
  BindPortsOfProduction(container);
  BindPortsOfEconomy(container);
  BindPortsOfWorldAndScreens(container);
  BindPortsOfLiveOps(container);
}

}  // namespace ambervine::shell
