#pragma once

#include <algorithm>
#include <string>

#include "engine/base/table.h"
#include "engine/records/record.h"
#include "engine/records/value.h"
#include "kernel/save/save_settings.h"

namespace ambervine::game {

/// The domains' parts of the save document, under the names by which they are bound as
/// `core::ISavePart`. A part whose domain is absent stays as it is, and so does one that can't be
/// read, beside the new one: "quests" as "questsUnreadable".
using SaveParts = Table<std::string, Value>;

/// The city of the rotating event that the player takes part in.
struct AmbervineGameRotatingEventProgressSaveModel {
  std::string eventID;
  int timestamp = 0;  // of the last save in that city; Unix seconds
  SaveParts parts;
};
RECORD(AmbervineGameRotatingEventProgressSaveModel);

/// The save document: the main city that the player was in last, and all that belongs to the player
/// rather than to a city.
struct AmbervineGamePersistentModel : kernel::GamePersistentModelBase {
  static constexpr int CURRENT_VERSION = 1;

  int cityLevel = 0;           // only counts without a `cityId`
  std::string cityId;          // to load next
  std::string lastMainCityId;  // that the player was in
  AmbervineGameRotatingEventProgressSaveModel rotatingEventProgress;
  int version = 0;
  SaveParts parts;

  bool IsAnOldUser() const { return version == 0; }
  /// `timestamp` stands still while the player is in the city of an event.
  int SavedAt() const override { return std::max(timestamp, rotatingEventProgress.timestamp); }
};
RECORD(AmbervineGamePersistentModel);

}  // namespace ambervine::game
