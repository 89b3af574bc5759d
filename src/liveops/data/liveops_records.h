/*
 * Plain rows of game data, with defaults for what isn't filled in. The descriptions in the source
 * file say which key fills which member, so a new member needs an entry there as well as here.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/base/enum_names.h"
#include "engine/base/table.h"
#include "engine/records/record.h"

namespace ambervine::liveops {

// Rows of the game data about events, offers and rewards.

struct GameVideoPathStaticModel {
  std::string id;
  int step = 0;
  int weight = 0;
  std::string rewardType;
  int rewardValue = 0;
};
RECORD(GameVideoPathStaticModel);

enum class eRotatingEventThematic { UNKNOWN = 0, CHRISTMAS = 1 };
// The names are a list apart from the enum, so a new value has to be added to both.
ENUM_NAMES(eRotatingEventThematic, UNKNOWN, CHRISTMAS);

enum class eRotatingEventRewardType { UNKNOWN = 0, RESOURCE = 1, CUSTOM = 2 };
ENUM_NAMES(eRotatingEventRewardType, UNKNOWN, RESOURCE, CUSTOM);

struct RotatingEventGameStaticModel {
  std::string id;
  // UNKNOWN is also the zero value, so a row that names no thematic is told apart from a real one.
  eRotatingEventThematic thematic = eRotatingEventThematic::UNKNOWN;
  int hoursToShow = 0;
  int hoursToStart = 0;
  int hoursToEnd = 0;
  int hoursToHide = 0;
  std::vector<std::string> goalsNames;
  std::vector<double> goalsValues;
  std::vector<std::string> rewards;
  std::string cityId;
};
RECORD(RotatingEventGameStaticModel);

struct RotatingEventRewardGameStaticModel {
  std::string id;
  eRotatingEventRewardType type = eRotatingEventRewardType::UNKNOWN;
  int amount = 0;
  std::string internalID;
};
RECORD(RotatingEventRewardGameStaticModel);

struct LiveopsOffersGameItemStaticModel {
  std::string id;
  std::string type;
  // Filled from "prefab_popup", and the next one from "prefab_shop".
  std::string templatePopup;
  std::string templateShop;
  std::string icon;
  std::string background;
  std::string titleKey;
  std::string descriptionKey;
};
RECORD(LiveopsOffersGameItemStaticModel);

struct LiveopsOffersGameOfferStaticModel {
  std::string id;
  std::string type;
  std::string inApp;
  std::string conditions;
  int duration = 0;
  int timesCanBePurchased = 0;
};
RECORD(LiveopsOffersGameOfferStaticModel);

struct LiveopsOffersGameSlotStaticModel {
  std::string id;
  std::vector<std::string> offers;
  // Off unless the data switches it on.
  bool enabled = false;
};
RECORD(LiveopsOffersGameSlotStaticModel);

struct LiveopsOffersGameVisualInfoStaticModel {
  std::string id;
  std::string titleKey;
  std::vector<std::string> items;
  // Matched with items by position; ItemsDictionary ignores what one list has beyond the other.
  std::vector<int> quantities;
  std::string xValue;
  std::string hudIcon;
  std::string background_shop;
  std::string background_fullscreen;

  /// The quantity of each item; the first one counts.
  Table<std::string, int> ItemsDictionary() const;
};
RECORD(LiveopsOffersGameVisualInfoStaticModel);

struct LiveopsOffersGameWeeklyOfferStaticModel {
  // Kept as the text from the data; nothing here checks that it names a day.
  std::string dayOfWeek;
  int atHour = 0;
};
RECORD(LiveopsOffersGameWeeklyOfferStaticModel);

}  // namespace ambervine::liveops
