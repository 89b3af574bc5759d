#include "economy/economy_installer.h"

#include "economy/currencies/currency_service.h"
#include "economy/economy_ports.h"
#include "economy/improvements/improvements_system.h"
#include "economy/level/player_level_system.h"
#include "economy/requirements/requirements_system.h"
#include "economy/research/investigations_system.h"
#include "economy/statistics/statistics_system.h"
#include "economy/tips/tip_jar_effects.h"
#include "economy/tips/tip_jar_system.h"
#include "engine/container/container.h"

namespace ambervine::economy {

void EconomyInstaller::InstallBindings(Container& container) const {
  container.Install<CurrencyModuleInstaller>();
  container.Install<StatisticsInstaller>();
  container.Single<TipJarSystem, TipJarSystem, ITipJarSystem>();
  container.Role<TipJarSystem, core::IGameService>("tipJar");
  container.Role<TipJarSystem, core::ISavePart>("tipJar");
  container.Single<TipJarEffectsService>();
  container.Defaults<IRequirementsSystem, IImprovementsSystem, IInvestigationsSystem,
                     IInvestigationsAutoUnlockService, IInvestigationUnlockingAnalyticsService,
                     IPlayerLevelSystem, IPlayerExperienceSystem,
                     IGiveRecipeInvestigationsToOldUsersGameService>();
}

}  // namespace ambervine::economy
