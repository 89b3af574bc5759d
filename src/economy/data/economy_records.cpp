/*
 * Ties the rows of the economy's game data to their structs: tables are declared first, then each
 * struct gets a description that links column names to members. Most columns go straight into
 * their member. The resource lists of token entities pass through setters that turn placeholder
 * rows into empty lists, and MaxLevel relies on this, since it takes an empty list as a cost that
 * doesn't exist and not as zero levels.
 */
#include "economy/data/economy_records.h"

#include <algorithm>

#include "engine/records/fields.h"
#include "kernel/data/game_table.h"

namespace ambervine::economy {

// Four of the tables hold rows of RequirementGameStaticModel, so a change to that struct or its
// description reaches the requirements of zones, improvements, investigations and products alike.
GAME_TABLE(GameImprovementStaticModel, improvements)
GAME_TABLE(InvestigationGameStaticModel, investigations)
GAME_TABLE(RequirementGameStaticModel, zoneRequirements)
GAME_TABLE(RequirementGameStaticModel, improvementRequirements)
GAME_TABLE(RequirementGameStaticModel, investigationRequirements)
GAME_TABLE(RequirementGameStaticModel, productsRequirements)
GAME_TABLE(AmbervineGameTokenEntityStaticModel, tokenEntities)
GAME_TABLE(GamePlayerLevelStaticModel, playerLevels)
GAME_TABLE(GameLevelingRewardsStaticModel, levelingRewards)
GAME_TABLE(GameQuestCharacterStaticModel, questsCharacters)
GAME_TABLE(CardGameStaticModel, cards)

namespace {

// The outer index is the level, the inner one the entry within that level's costs. Names and
// amounts share this shape.
template <class T>
using Rows = std::vector<std::vector<T>>;  // by level

/// One empty row stands for no costs at all. Any other costs an unnamed resource.
Rows<std::string> WithoutEmptyRows(Rows<std::string> resources) {
  // This test has to come before the loop, which would turn the single empty row into {""}. That
  // would count as one described level and hold MaxLevel at 1 or less.
  if (resources.size() == 1 && resources[0].empty()) return {};
  for (auto& row : resources) {
    // An empty row among others keeps its place, so later rows stay at their level: {{"a"}, {},
    // {"b"}} becomes {{"a"}, {""}, {"b"}}.
    if (row.empty()) row = {""};
  }
  return resources;
}

}  // namespace

// The strings are the names that the data uses. A member can be renamed freely as long as its
// string stays.
RECORD_DESCRIPTION(GameImprovementStaticModel) {
  ADD_RECORD_FIELDS(GameImprovementStaticModel, id)
  record.Field<&GameImprovementStaticModel::zoneId>("zone_id");
  record.Field<&GameImprovementStaticModel::bonusId>("bonus_id");
  ADD_RECORD_FIELDS(GameImprovementStaticModel, levels, cost)
  record.Field<&GameImprovementStaticModel::formerLevels>("former_levels");
  record.Field<&GameImprovementStaticModel::costGrowth>("cost_growth");
  ADD_RECORD_FIELDS(GameImprovementStaticModel, bonus)
  record.Field<&GameImprovementStaticModel::energyConsumed>("energy_consumed");
  record.Field<&GameImprovementStaticModel::localizationKey>("localization_key");
  ADD_RECORD_FIELDS(GameImprovementStaticModel, icon, initial)
}

RECORD_DESCRIPTION(InvestigationGameStaticModel) {
  ADD_RECORD_FIELDS(InvestigationGameStaticModel, id, type)
  record.Field<&InvestigationGameStaticModel::tokenCost>("token_cost");
  record.Field<&InvestigationGameStaticModel::moneyCost>("money_cost");
  ADD_RECORD_FIELDS(InvestigationGameStaticModel, duration)
  record.Field<&InvestigationGameStaticModel::localizationKey>("localization_key");
  record.Field<&InvestigationGameStaticModel::uniqueLocalizationKey>("unique_localization_key");
  ADD_RECORD_FIELDS(InvestigationGameStaticModel, icon, initial)
  record.Field<&InvestigationGameStaticModel::bonusId>("bonus_id");
  ADD_RECORD_FIELDS(InvestigationGameStaticModel, bonus, category, index)
  record.Field<&InvestigationGameStaticModel::iconBonus>("icon_bonus");
  record.Field<&InvestigationGameStaticModel::deltaFormat>("delta_format");
  // Here the column has another name than the member: color holds what the data calls color_key.
  record.Field<&InvestigationGameStaticModel::color>("color_key");
}

RECORD_DESCRIPTION(RequirementGameStaticModel) {
  ADD_RECORD_FIELDS(RequirementGameStaticModel, id)
  record.Field<&RequirementGameStaticModel::ownerId>("owner_id");
  ADD_RECORD_FIELDS(RequirementGameStaticModel, level, type)
  record.Field<&RequirementGameStaticModel::requiredId>("required_id");
  record.Field<&RequirementGameStaticModel::requiredLevel>("required_level");
}

RECORD_DESCRIPTION(CardGameStaticModel) {
  ADD_RECORD_FIELDS(CardGameStaticModel, id, rarity)
  record.Field<&CardGameStaticModel::bonusId>("bonus_id");
  record.Field<&CardGameStaticModel::bonusValue>("bonus_value");
  record.Field<&CardGameStaticModel::tokenEntityId>("token_entity_id");
  record.Field<&CardGameStaticModel::localizationKey>("localization_key");
  ADD_RECORD_FIELDS(CardGameStaticModel, icon)
  record.Field<&CardGameStaticModel::bonusIcon>("bonus_icon");
  record.Field<&CardGameStaticModel::bonusFormat>("bonus_format");
}

RECORD_DESCRIPTION(AmbervineGameTokenEntityStaticModel) {
  ADD_RECORD_FIELDS(AmbervineGameTokenEntityStaticModel, id)
  record.Field<&AmbervineGameTokenEntityStaticModel::autoLevelUp>("auto_level_up");
  record.Field<&AmbervineGameTokenEntityStaticModel::levelUpTokens>("level_up_tokens");
  using Entity = AmbervineGameTokenEntityStaticModel;
  // A property and not a plain field, because the value has to be cleaned on its way in. The
  // getter returns the cleaned list, so a placeholder row that was read doesn't come back out.
  record.Property<Rows<std::string>>(
      "level_up_resources", [](const Entity& entity) { return entity.levelUpResources; },
      [](Entity& entity, Rows<std::string> resources) {
        entity.levelUpResources = WithoutEmptyRows(std::move(resources));
      });
  record.Property<Rows<int>>(
      "level_up_resources_amounts",
      [](const Entity& entity) { return entity.levelUpResourcesAmounts; },
      [](Entity& entity, Rows<int> amounts) {
        // Only a single row with a single 0 means that there are no amounts. {{0}, {5}} is kept
        // whole, as its first level is free and its second isn't. Left as it is, {{0}} would limit
        // an entity with ten token steps to one level.
        entity.levelUpResourcesAmounts = amounts == Rows<int>{{0}} ? Rows<int>() : amounts;
      });
  record.Field<&AmbervineGameTokenEntityStaticModel::leftoverTokensResource>(
      "leftover_tokens_resource");
  record.Field<&AmbervineGameTokenEntityStaticModel::leftoverTokensResourceAmount>(
      "leftover_tokens_resource_amount");
  record.Field<&AmbervineGameTokenEntityStaticModel::tokenToGems>("token_to_gems");
  ADD_RECORD_FIELDS(AmbervineGameTokenEntityStaticModel, type)
}

// The experience of a level is called xp in the data, as it is in the leveling rewards below.
RECORD_DESCRIPTION(GamePlayerLevelStaticModel) {
  ADD_RECORD_FIELDS(GamePlayerLevelStaticModel, id)
  record.Field<&GamePlayerLevelStaticModel::experience>("xp");
}

RECORD_DESCRIPTION(GameLevelingRewardsStaticModel) {
  ADD_RECORD_FIELDS(GameLevelingRewardsStaticModel, id, type)
  record.Field<&GameLevelingRewardsStaticModel::targetId>("target_id");
  ADD_RECORD_FIELDS(GameLevelingRewardsStaticModel, level)
  record.Field<&GameLevelingRewardsStaticModel::experience>("xp");
}

RECORD_DESCRIPTION(GameQuestCharacterStaticModel) {
  ADD_RECORD_FIELDS(GameQuestCharacterStaticModel, id, visual)
  record.Field<&GameQuestCharacterStaticModel::enterDialog>("enter_dialog");
  record.Field<&GameQuestCharacterStaticModel::exitDialog>("exit_dialog");
  record.Field<&GameQuestCharacterStaticModel::minLevel>("min_level");
  record.Field<&GameQuestCharacterStaticModel::maxLevel>("max_level");
  record.Field<&GameQuestCharacterStaticModel::localizationKey>("localization_key");
  ADD_RECORD_FIELDS(GameQuestCharacterStaticModel, subjects)
}

// The shortest list decides, because a level needs an entry in each list that is in use. With 10
// token steps, 8 rows of resources and no amounts the result is 8.
int AmbervineGameTokenEntityStaticModel::MaxLevel() const {
  // Tokens are the one list without an exception for being empty: without token steps the result
  // is 0, whatever the others hold.
  std::size_t levels = levelUpTokens.size();
  if (!levelUpResources.empty()) levels = std::min(levels, levelUpResources.size());
  if (!levelUpResourcesAmounts.empty()) levels = std::min(levels, levelUpResourcesAmounts.size());
  return static_cast<int>(levels);
}

}  // namespace ambervine::economy
