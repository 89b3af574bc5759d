#pragma once

#include <algorithm>
#include <string>

#include "core/analytics/game_analytics.h"
#include "economy/currencies/currency_service.h"
#include "economy/statistics/statistics_system.h"
#include "engine/records/value.h"
#include "kernel/save/save_settings.h"
#include "shell/decks/deck_records.h"
#include "zones/game/zones_persistence.h"

namespace ambervine::shell {

/// What is saved of one city. The parts of domains that keep their records to themselves are
/// values.
struct CitySaveModel {
  DecksSaveModel decks;
  economy::CurrencySaves currency;
  zones::ZoneSaves zones;
  Value employees;
  Value employeeDraft;
  Value improvements;
  Value suppliers;
  Value investigations;
  Value tipJar;
  Value ovenSlots;
  Value news;
};

/// The city of the rotating event that the player takes part in.
struct AmbervineGameRotatingEventProgressSaveModel : CitySaveModel {
  std::string eventID;
  int timestamp = 0;  // of the last save in that city; Unix seconds
};
RECORD(AmbervineGameRotatingEventProgressSaveModel);

/// The save document: the main city that the player was in last, and all that belongs to the player
/// rather than to a city.
struct AmbervineGamePersistentModel : kernel::GamePersistentModelBase, CitySaveModel {
  static constexpr int CURRENT_VERSION = 1;

  int cityLevel = 0;           // only counts without a `cityId`
  std::string cityId;          // to load next
  std::string lastMainCityId;  // that the player was in
  economy::StatisticsSaveModel statistics;
  Value quests;
  Value reusableMissions;
  Value tutorials;
  Value managers;
  Value premiumEmployees;
  Value rotatingEvents;
  AmbervineGameRotatingEventProgressSaveModel rotatingEventProgress;
  Value waterPersistentData;
  Value liveopsOffers;
  Value videoPathsData;
  core::AnalyticsPersistentData analyticsPersistentData;
  Value timedBonusesPersistentData;
  int version = 0;
  Value spinsPersistentData;

  bool IsAnOldUser() const { return version == 0; }
  /// `timestamp` stands still while the player is in the city of an event.
  int SavedAt() const override { return std::max(timestamp, rotatingEventProgress.timestamp); }
};
RECORD(AmbervineGamePersistentModel);

}  // namespace ambervine::shell
