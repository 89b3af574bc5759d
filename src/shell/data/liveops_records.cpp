/*
 * Describes the rows for video rewards, token entities, rotating events and offers, and derives a
 * few values from them. Most fields go straight from key to member. The level costs of token
 * entities pass through setters that tidy them first, and `MaxLevel` relies on that: to it an
 * empty cost list means no limit, while a list with one blank row would mean a single level.
 */
#include "shell/data/liveops_records.h"

#include <algorithm>

#include "engine/records/fields.h"

namespace ambervine::shell {

RECORD_DESCRIPTION(GameVideoPathStaticModel) {
  ADD_RECORD_FIELDS(GameVideoPathStaticModel, id, step, weight)
  record.Field<&GameVideoPathStaticModel::rewardType>("reward_type");
  record.Field<&GameVideoPathStaticModel::rewardValue>("reward_value");
}

namespace {

template <class T>
using Rows = std::vector<std::vector<T>>;  // by level

/// One empty row stands for no costs at all. Any other costs an unnamed resource.
Rows<std::string> WithoutEmptyRows(Rows<std::string> resources) {
  // Makes [[]] an empty list. Left as it is, it would count as one level in `MaxLevel` and cap an
  // entity with ten token entries at 1 instead of 10.
  if (resources.size() == 1 && resources[0].empty()) return {};
  for (auto& row : resources) {
    // Keeps each level's row in place and not empty: [["money"], []] becomes [["money"], [""]],
    // still two levels.
    if (row.empty()) row = {""};
  }
  return resources;
}

}  // namespace

RECORD_DESCRIPTION(AmbervineGameTokenEntityStaticModel) {
  ADD_RECORD_FIELDS(AmbervineGameTokenEntityStaticModel, id)
  record.Field<&AmbervineGameTokenEntityStaticModel::autoLevelUp>("auto_level_up");
  record.Field<&AmbervineGameTokenEntityStaticModel::levelUpTokens>("level_up_tokens");
  using Entity = AmbervineGameTokenEntityStaticModel;
  // The getter returns the tidied list, so a row that was read as [[]] is given back as an empty
  // list.
  record.Property<Rows<std::string>>(
      "level_up_resources", [](const Entity& entity) { return entity.levelUpResources; },
      [](Entity& entity, Rows<std::string> resources) {
        entity.levelUpResources = WithoutEmptyRows(std::move(resources));
      });
  record.Property<Rows<int>>(
      "level_up_resources_amounts",
      [](const Entity& entity) { return entity.levelUpResourcesAmounts; },
      [](Entity& entity, Rows<int> amounts) {
        // The counterpart for amounts: exactly one row with a single 0 stands for no costs.
        // Anything else is kept, so [[0], [5]] stays two levels. Both cost lists have to be
        // tidied, since either one can limit `MaxLevel`.
        entity.levelUpResourcesAmounts = amounts == Rows<int>{{0}} ? Rows<int>() : amounts;
      });
  record.Field<&AmbervineGameTokenEntityStaticModel::leftoverTokensResource>(
      "leftover_tokens_resource");
  record.Field<&AmbervineGameTokenEntityStaticModel::leftoverTokensResourceAmount>(
      "leftover_tokens_resource_amount");
  record.Field<&AmbervineGameTokenEntityStaticModel::tokenToGems>("token_to_gems");
  ADD_RECORD_FIELDS(AmbervineGameTokenEntityStaticModel, type)
}

// The four times are hours, whereas the player's running event, `RotatingEventGameDynamicModel`,
// holds Unix seconds. Convert before comparing the two.
RECORD_DESCRIPTION(RotatingEventGameStaticModel) {
  ADD_RECORD_FIELDS(RotatingEventGameStaticModel, id, thematic)
  record.Field<&RotatingEventGameStaticModel::hoursToShow>("hours_show");
  record.Field<&RotatingEventGameStaticModel::hoursToStart>("hours_start");
  record.Field<&RotatingEventGameStaticModel::hoursToEnd>("hours_end");
  record.Field<&RotatingEventGameStaticModel::hoursToHide>("hours_hide");
  record.Field<&RotatingEventGameStaticModel::goalsNames>("goals_names");
  record.Field<&RotatingEventGameStaticModel::goalsValues>("goals_values");
  ADD_RECORD_FIELDS(RotatingEventGameStaticModel, rewards)
  record.Field<&RotatingEventGameStaticModel::cityId>("city_id");
}

RECORD_DESCRIPTION(RotatingEventRewardGameStaticModel) {
  ADD_RECORD_FIELDS(RotatingEventRewardGameStaticModel, id, type, amount)
  record.Field<&RotatingEventRewardGameStaticModel::internalID>("internal_id");
}

RECORD_DESCRIPTION(LiveopsOffersGameItemStaticModel) {
  ADD_RECORD_FIELDS(LiveopsOffersGameItemStaticModel, id, type)
  record.Field<&LiveopsOffersGameItemStaticModel::templatePopup>("prefab_popup");
  record.Field<&LiveopsOffersGameItemStaticModel::templateShop>("prefab_shop");
  ADD_RECORD_FIELDS(LiveopsOffersGameItemStaticModel, icon, background)
  record.Field<&LiveopsOffersGameItemStaticModel::titleKey>("title_key");
  record.Field<&LiveopsOffersGameItemStaticModel::descriptionKey>("description_key");
}

RECORD_DESCRIPTION(LiveopsOffersGameOfferStaticModel) {
  // `inApp` is just listed although it is in camel case, unlike `timesCanBePurchased`, which has
  // an underscored key.
  ADD_RECORD_FIELDS(LiveopsOffersGameOfferStaticModel, id, type, inApp, conditions, duration)
  record.Field<&LiveopsOffersGameOfferStaticModel::timesCanBePurchased>("times_can_be_purchased");
}

RECORD_FIELDS(LiveopsOffersGameSlotStaticModel, id, offers, enabled)

RECORD_DESCRIPTION(LiveopsOffersGameVisualInfoStaticModel) {
  ADD_RECORD_FIELDS(LiveopsOffersGameVisualInfoStaticModel, id)
  record.Field<&LiveopsOffersGameVisualInfoStaticModel::titleKey>("title_key");
  ADD_RECORD_FIELDS(LiveopsOffersGameVisualInfoStaticModel, items, quantities)
  record.Field<&LiveopsOffersGameVisualInfoStaticModel::xValue>("x_value");
  record.Field<&LiveopsOffersGameVisualInfoStaticModel::hudIcon>("hud_icon");
  ADD_RECORD_FIELDS(LiveopsOffersGameVisualInfoStaticModel, background_shop, background_fullscreen)
}

// The one row in these descriptions without an id: just the day and the hour tell two of them
// apart.
RECORD_DESCRIPTION(LiveopsOffersGameWeeklyOfferStaticModel) {
  record.Field<&LiveopsOffersGameWeeklyOfferStaticModel::dayOfWeek>("day_of_week");
  record.Field<&LiveopsOffersGameWeeklyOfferStaticModel::atHour>("at_hour");
}

// The shortest list that has entries decides, so each level counted has an entry in each of them.
// Ten token entries, eight rows of resources and no amounts give 8.
int AmbervineGameTokenEntityStaticModel::MaxLevel() const {
  // The token list always counts, even when empty: without tokens the result is 0, whatever the
  // costs say.
  std::size_t levels = levelUpTokens.size();
  if (!levelUpResources.empty()) levels = std::min(levels, levelUpResources.size());
  if (!levelUpResourcesAmounts.empty()) levels = std::min(levels, levelUpResourcesAmounts.size());
  return static_cast<int>(levels);
}

Table<std::string, int> LiveopsOffersGameVisualInfoStaticModel::ItemsDictionary() const {
  Table<std::string, int> quantityOf;
  // Pairs the lists by place and stops at the shorter one, so an item without a quantity, or a
  // quantity without an item, is left out.
  for (std::size_t i = 0; i < std::min(items.size(), quantities.size()); ++i) {
    // The first entry of an item wins and later ones are not added to it: items a, b, a with
    // quantities 1, 2, 3 give a 1 and b 2.
    if (!quantityOf.contains(items[i])) quantityOf[items[i]] = quantities[i];
  }
  return quantityOf;
}

}  // namespace ambervine::shell
