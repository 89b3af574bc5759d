#include "shell/data/game_static_model.h"

#include "engine/base/log.h"
#include "kernel/data/record_table_fields.h"

namespace ambervine::shell {

RECORD_DESCRIPTION(AmbervineGameStaticModel) {
  record.DerivesFrom<kernel::GameStaticModel>();
  ADD_RECORD_FIELDS(
      AmbervineGameStaticModel, zones, zoneAttributes, zonesProgress, shelfInfos, cities, decks,
      globals, people, employeeAttributes, employeeTraits, employeeTraitEffects, improvements,
      investigations, patienceParameters, patienceEvents, zoneRequirements, improvementRequirements,
      investigationRequirements, productsRequirements, suppliers, kitchenItems, ovenTraits)
  ADD_RECORD_FIELDS(AmbervineGameStaticModel, managers, decksModifiers, premiumEmployees, affluence,
                    rotatingEvents, rotatingEventsRewards, tokenEntities, crops, converters,
                    recipes, liveopsOffersSlots, liveopsOffers, liveopsWeeklyOffers,
                    liveopsOffersVisuals, liveopsOffersItems, playerLevels, levelingOrders,
                    levelingRewards, videoPaths, questsCharacters, cards)
}

RECORD_DESCRIPTION(AmbervineGameDynamicModel) {
  record.DerivesFrom<kernel::GameDynamicModel>();
  record.Property<std::shared_ptr<RotatingEventGameDynamicModel>>(
      "rotatingEvent", [](const AmbervineGameDynamicModel& data) { return data.rotatingEvent; },
      [](AmbervineGameDynamicModel& data, std::shared_ptr<RotatingEventGameDynamicModel> event) {
        data.rotatingEvent = std::move(event);
      });
  record.Field<&AmbervineGameDynamicModel::TokenEntities>("tokenEntities");
}

AmbervineGameStaticModel::AmbervineGameStaticModel() {
  inApps.Holds<AmbervineInAppStaticModel>();
  inGames.Holds<AmbervineInGameStaticModel>();
  config.Holds<AmbervineConfigurationGameStaticModel>();
  spins.Holds<AmbervineSpinGameStaticModel>();
  quests.Holds<AmbervineQuestStaticModel>();
  questGroups.Holds<AmbervineQuestGroupStaticModel>();
}

AmbervineGameTokenEntityStaticModel* AmbervineGameStaticModel::GetTokenEntity(
    const std::string& id) const {
  auto* entity = tokenEntities.Get(id);
  if (!entity) {
    Log::Error("#TokenEntities# Did not find game static model for token entity " + id);
  }
  return entity;
}

AmbervineGameDynamicModel::AmbervineGameDynamicModel() {
  sales.Holds<AmbervineSaleDynamicModel>();
}

}  // namespace ambervine::shell
