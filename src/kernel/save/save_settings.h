#pragma once

#include <algorithm>
#include <optional>
#include <string>

#include "engine/records/record.h"

namespace ambervine::kernel {

/// How the local files are written. Those of the other kind are read all the same.
enum class eSaveEncodeType { PLAIN = 0, AESEncryption = 1 };

/// `content/settings/save.json`.
struct SaveSettings {
  int minSecondsBetweenRemoteSaves = 120;
  std::string localSaveFilePath = "/Save/LocalSave.json";  // below the data folder
  std::string remoteSaveFilePath = "Save";                 // the name of the server's copies
  eSaveEncodeType encodeType = eSaveEncodeType::AESEncryption;
  /// What the local file is enciphered under. Changing either makes old files unreadable.
  std::string encodeKey;
  std::string encodeSalt;
};
RECORD(SaveSettings);

/// Base of every save document.
struct GamePersistentModelBase {
  virtual ~GamePersistentModelBase() = default;
  int timestamp = 0;  // server time at which it was made; Unix seconds
  /// Takes the place of the time in the order of documents, where the time would order them
  /// wrongly.
  std::optional<int> sequence;
  std::optional<std::string> playerId;  // whose it is; for a device that has forgotten it
  /// When it was made, whichever part of it that was.
  virtual int SavedAt() const { return timestamp; }
  /// A clock that shows a later time is wrong, and would leave no room for later documents.
  static constexpr int kLatestTime = 2'000'000'000;
  /// Tells which of two documents is newer. One that continues another always is, whatever the
  /// clocks said: `SaveService` sees to that.
  int Sequence() const { return sequence.value_or(std::min(SavedAt(), kLatestTime)); }
};
RECORD(GamePersistentModelBase);

}  // namespace ambervine::kernel
