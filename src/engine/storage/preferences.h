#pragma once

#include <string>
#include <string_view>

#include "engine/records/value.h"
#include "engine/storage/files.h"

namespace ambervine {

/// Small settings that outlive a run, by key. Kept in one file of the data folder, which is written
/// when the frame ends, at `Save`, and at the end of the program.
class Preferences {
 public:
  explicit Preferences(Path file);
  ~Preferences();
  Preferences(const Preferences&) = delete;
  Preferences& operator=(const Preferences&) = delete;

  // A key that is missing, or of another kind, gives the fallback.
  int GetInt(std::string_view key, int fallback = 0) const;
  float GetFloat(std::string_view key, float fallback = 0) const;
  std::string GetText(std::string_view key, std::string fallback = {}) const;
  void SetInt(std::string_view key, int value) { Set(key, value); }
  void SetFloat(std::string_view key, float value);
  void SetText(std::string_view key, std::string value) { Set(key, std::move(value)); }

  bool Has(std::string_view key) const { return !Find(key).IsNone(); }
  void Delete(std::string_view key) { Set(key, nullptr); }
  void DeleteAll();
  /// Writes what has changed since the last time.
  void Save();
  /// The same, but what couldn't be written waits for the next change.
  void SaveInFrame() {
    if (!_hasFailed) Save();
  }

 private:
  void Set(std::string_view key, Value value);
  const Value& Find(std::string_view key) const;
  void Read() const;

  Path _file;
  mutable Value _values;
  mutable bool _isUnread = false;  // the file is there, but can't be read for now
  bool _isChanged = false;
  bool _hasFailed = false;  // to write the latest change
};

}  // namespace ambervine
