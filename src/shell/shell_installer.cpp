/*
 * Fills the container with what the domains share, some of it class by class and some through
 * installers of its own. The settings in `clock` are the only input, and they go to the clock's
 * installer. The screens' ports come last, with bodies that do nothing, so that a domain can call
 * a port before any screen stands behind it.
 */
#include "shell/shell_installer.h"

#include "economy/statistics/statistics_system.h"
#include "shell/analytics/game_analytics.h"
#include "shell/bonuses/bonuses_system.h"
#include "shell/decks/deck_modifiers.h"
#include "shell/decks/deck_repository.h"
#include "shell/globals/globals_system.h"
#include "shell/numbers/prettifier_service.h"
#include "shell/pathfinding/pathfinding_system.h"
#include "shell/screens/open_screens.h"
#include "shell/screens/player_aside.h"
#include "shell/screens/ui_ports.h"
#include "shell/sounds/game_sounds.h"
#include "shell/walk/unit_walk_system.h"

namespace ambervine::shell {

void ShellInstaller::InstallBindings(Container& container) const {
  container.Single<GameSounds>();
  container.Install(ClockInstaller{clock});
  container.Install<PathfindingModuleInstaller>();
  container.Single<UnitWalkSystem>();
  container.Role<UnitWalkSystem, core::IGameService>("walk");
  container.Install<GlobalsInstaller>();
  container.Install<BonusesInstaller>();
  container.Install<PrettyNumbersModuleInstaller>();
  container.Install<DeckModuleInstaller>();
  container.Single<DeckRepository, IDeckStaticRepository>();
  container.Single<DeckModifiers, IDeckModifierService, economy::IDecksShufflerService>();
  container.Install<AnalyticsInstaller>();
  // Each of these interfaces has a body for all its methods, so it can serve as its own default.
  // `IGemsQuestion` couldn't: its `Ask` is pure virtual. The defaults of `IWelcomeMenu` and
  // `ISalariesUIService` still call `onComplete`, so a flow that waits for them goes on.
  container.Defaults<ui::IFilteredInputModule, ui::INewsService, ui::INotificationsService,
                     ui::IProblemNotificationsService, ui::IZoneMenus, ui::IUIMainMenuService,
                     ui::IUIOrdersEventsListener, ui::IUIWaitersEventsListener,
                     ui::ISalariesUIService, ui::INotEnoughBuildersPopup, ui::INotEnoughGemsPopup,
                     ui::IOpenScreens, ui::IPlayerAside, ui::IWelcomeMenu>();
}

}  // namespace ambervine::shell
