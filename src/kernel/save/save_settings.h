#pragma once

#include <string>

#include "engine/records/record.h"

namespace ambervine::kernel {

enum class eSaveEncodeType { PLAIN = 0, AESEncryption = 1 };

/// `content/settings/save.json`.
struct SaveSettings {
  int minSecondsBetweenRemoteSaves = 120;
  std::string localSaveFilePath = "/Save/LocalSave.json";  // below the data folder
  std::string remoteSaveFilePath = "Save";                 // the name of the server's copies
  /// What the local file is enciphered under. Changing either makes old files unreadable.
  std::string encodeKey;
  std::string encodeSalt;
};
RECORD(SaveSettings);

/// Base of every save document.
struct GamePersistentModelBase {
  virtual ~GamePersistentModelBase() = default;
  int timestamp = 0;  // server time at which it was made; Unix seconds
  /// Tells which of two documents is newer.
  virtual int SavedAt() const { return timestamp; }
};
RECORD(GamePersistentModelBase);

}  // namespace ambervine::kernel
