/*
 * Connects the record types to the tables and keys of the game data. Each type is paired with a
 * table name, and its description then lists which member belongs to which key. Only
 * ItemsDictionary computes something, from two lists of one row.
 */
#include "liveops/data/liveops_records.h"

#include <algorithm>

#include "engine/records/fields.h"
#include "kernel/data/game_table.h"

namespace ambervine::liveops {

// The table name is written out separately from the type, so a type can be renamed without
// touching the data.
GAME_TABLE(RotatingEventGameStaticModel, rotatingEvents)
GAME_TABLE(RotatingEventRewardGameStaticModel, rotatingEventsRewards)
GAME_TABLE(LiveopsOffersGameSlotStaticModel, liveopsOffersSlots)
GAME_TABLE(LiveopsOffersGameOfferStaticModel, liveopsOffers)
GAME_TABLE(LiveopsOffersGameWeeklyOfferStaticModel, liveopsWeeklyOffers)
GAME_TABLE(LiveopsOffersGameVisualInfoStaticModel, liveopsOffersVisuals)
GAME_TABLE(LiveopsOffersGameItemStaticModel, liveopsOffersItems)
GAME_TABLE(GameVideoPathStaticModel, videoPaths)

RECORD_DESCRIPTION(GameVideoPathStaticModel) {
  // Members listed this way go by their own names; those added with Field have a key that is spelt
  // differently, such as rewardType and "reward_type".
  ADD_RECORD_FIELDS(GameVideoPathStaticModel, id, step, weight)
  record.Field<&GameVideoPathStaticModel::rewardType>("reward_type");
  record.Field<&GameVideoPathStaticModel::rewardValue>("reward_value");
}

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
  // Here inApp is itself the key, without an underscore, unlike the keys spelt out with Field.
  ADD_RECORD_FIELDS(LiveopsOffersGameOfferStaticModel, id, type, inApp, conditions, duration)
  record.Field<&LiveopsOffersGameOfferStaticModel::timesCanBePurchased>("times_can_be_purchased");
}

// The short form is enough, because no member needs a key of another spelling.
RECORD_FIELDS(LiveopsOffersGameSlotStaticModel, id, offers, enabled)

RECORD_DESCRIPTION(LiveopsOffersGameVisualInfoStaticModel) {
  ADD_RECORD_FIELDS(LiveopsOffersGameVisualInfoStaticModel, id)
  record.Field<&LiveopsOffersGameVisualInfoStaticModel::titleKey>("title_key");
  ADD_RECORD_FIELDS(LiveopsOffersGameVisualInfoStaticModel, items, quantities)
  record.Field<&LiveopsOffersGameVisualInfoStaticModel::xValue>("x_value");
  record.Field<&LiveopsOffersGameVisualInfoStaticModel::hudIcon>("hud_icon");
  // These two members already carry underscores, so they need no key of their own.
  ADD_RECORD_FIELDS(LiveopsOffersGameVisualInfoStaticModel, background_shop, background_fullscreen)
}

RECORD_DESCRIPTION(LiveopsOffersGameWeeklyOfferStaticModel) {
  // The only record here without an id: a row consists of just a day and an hour.
  record.Field<&LiveopsOffersGameWeeklyOfferStaticModel::dayOfWeek>("day_of_week");
  record.Field<&LiveopsOffersGameWeeklyOfferStaticModel::atHour>("at_hour");
}

Table<std::string, int> LiveopsOffersGameVisualInfoStaticModel::ItemsDictionary() const {
  Table<std::string, int> quantityOf;
  // Items and quantities belong together by position, and the shorter list sets the end, so an
  // item without a quantity is left out.
  for (std::size_t i = 0; i < std::min(items.size(), quantities.size()); ++i) {
    // The check keeps a repeated item from overwriting the first one: gems, coins, gems with 5,
    // 100, 7 gives gems 5 and coins 100.
    if (!quantityOf.contains(items[i])) quantityOf[items[i]] = quantities[i];
  }
  return quantityOf;
}

}  // namespace ambervine::liveops
