/*
 * Fits the game's own row types into the framework's data models and binds both models in the
 * container. The constructors choose the row types for the inherited tables, the descriptions add
 * the game's fields to what is read, and `Clear` resets the player's part.
 */
#include "shell/data/game_static_model.h"

#include "engine/container/container.h"
#include "kernel/data/record_table_fields.h"

namespace ambervine::shell {

RECORD_DESCRIPTION(AmbervineGameStaticModel) {
  record.DerivesFrom<kernel::GameStaticModel>();
}

RECORD_DESCRIPTION(AmbervineGameDynamicModel) {
  record.DerivesFrom<kernel::GameDynamicModel>();
  // The setter replaces the pointer instead of writing into the old event, so whoever still holds
  // the old pointer keeps the old values.
  record.Property<std::shared_ptr<RotatingEventGameDynamicModel>>(
      "rotatingEvent", [](const AmbervineGameDynamicModel& data) { return data.rotatingEvent; },
      [](AmbervineGameDynamicModel& data, std::shared_ptr<RotatingEventGameDynamicModel> event) {
        data.rotatingEvent = std::move(event);
      });
  record.Field<&AmbervineGameDynamicModel::TokenEntities>("tokenEntities");
}

// The tables are members of the base, which knows just the framework's rows. A further row type
// that extends one of them needs its line here as well as its description.
AmbervineGameStaticModel::AmbervineGameStaticModel() {
  inApps.Holds<AmbervineInAppStaticModel>();
  inGames.Holds<AmbervineInGameStaticModel>();
  config.Holds<AmbervineConfigurationGameStaticModel>();
  spins.Holds<AmbervineSpinGameStaticModel>();
  quests.Holds<AmbervineQuestStaticModel>();
  questGroups.Holds<AmbervineQuestGroupStaticModel>();
}

AmbervineGameDynamicModel::AmbervineGameDynamicModel() {
  sales.Holds<AmbervineSaleDynamicModel>();
}

void AmbervineGameDynamicModel::Clear() {
  // The base resets its own tables; what this class adds must be reset here, or it would outlive
  // the clearing. Afterwards the event is null, as it is before any data has come.
  GameDynamicModel::Clear();
  TokenEntities.clear();
  rotatingEvent = nullptr;
}

void GameDataInstaller::InstallBindings(Container& container) const {
  // Each model is bound under its own type and under its framework base, so code that knows just
  // the base reaches the game's model.
  container.Single<AmbervineGameStaticModel, AmbervineGameStaticModel, kernel::GameStaticModel>();
  container
      .Single<AmbervineGameDynamicModel, AmbervineGameDynamicModel, kernel::GameDynamicModel>();
  container.Install<kernel::GameTablesInstaller>();
}

}  // namespace ambervine::shell
