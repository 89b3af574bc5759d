/*
 * Puts the economy's services into the container, mostly by running the installer that each area
 * brings along. The tip jar and its effects are bound here directly, each with the roles under
 * which the game finds them.
 */
#include "economy/economy_installer.h"

#include "economy/cards/cards_system.h"
#include "economy/cards/gachas_system.h"
#include "economy/currencies/currency_service.h"
#include "economy/economy_ports.h"
#include "economy/improvements/improvements_system.h"
#include "economy/level/player_level_system.h"
#include "economy/missions/ordered_missions_system.h"
#include "economy/missions/reusable_missions_system.h"
#include "economy/quests/quest_system.h"
#include "economy/requirements/requirements_system.h"
#include "economy/research/investigations_system.h"
#include "economy/salaries/salaries_service.h"
#include "economy/simulation/simulation_service.h"
#include "economy/statistics/statistics_system.h"
#include "economy/tips/tip_jar_effects.h"
#include "economy/tips/tip_jar_system.h"
#include "economy/tokens/token_entities_system.h"
#include "engine/container/container.h"

namespace ambervine::economy {

void EconomyInstaller::InstallBindings(Container& container) const {
  container.Install<CurrencyModuleInstaller>();
  container.Install<StatisticsInstaller>();
  // The system is bound under its own type and its interface. The two roles that follow go to this
  // same type, so starting, saving and asking for the interface should all meet one object.
  container.Single<TipJarSystem, TipJarSystem, ITipJarSystem>();
  container.Role<TipJarSystem, core::IGameService>("tipJar");
  // Being a game service doesn't make it part of the save; that takes this second role.
  container.Role<TipJarSystem, core::ISavePart>("tipJar");
  container.Single<TipJarEffectsService>();
  // The effects get no save role, unlike the jar itself.
  container.Role<TipJarEffectsService, core::IGameService>("tipJarEffects");
  container.Install<RequirementsInstaller>();
  container.Install<InvestigationsInstaller>();
  container.Install<ImprovementsInstaller>();
  container.Install<PlayerLevelModuleInstaller>();
  container.Install<QuestsModuleInstaller>();
  container.Install<OrderedMissionsModuleInstaller>();
  container.Install<ReusableMissionsModuleInstaller>();
  container.Install<TokenEntitiesModuleInstaller>();
  container.Install<CardsModuleInstaller>();
  container.Install<GachasModuleInstaller>();
  container.Install<SalariesInstaller>();
  container.Install<SimulationModuleInstaller>();
}

}  // namespace ambervine::economy
