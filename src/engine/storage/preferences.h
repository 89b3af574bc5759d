#pragma once

#include <string>
#include <string_view>

#include "engine/records/value.h"
#include "engine/storage/files.h"

namespace ambervine {

class FileWriter;

/// Small settings that outlive a run, by key. Kept in one file of the data folder, which is written
/// after a frame with changes, at `Save`, and at the end of the program.
class Preferences {
 public:
  Preferences(Path file, FileWriter& files);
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

  /// A text that is too long to be written again with every small change has a file of its own.
  /// What older versions kept among the others moves there.
  std::string GetLongText(std::string_view key);
  void SetLongText(std::string_view key, std::string text);

  bool Has(std::string_view key) const { return !Find(key).IsNone(); }
  /// Their file is there, but can't be read for now. What is set meanwhile counts more than what it
  /// has.
  bool IsUnread() const;
  void Delete(std::string_view key) { Set(key, nullptr); }
  void DeleteAll();
  /// Returns when all changes are on the disk, unless it refuses.
  void Save();
  /// Has them written soon. What couldn't be written waits for the next change.
  void SaveInFrame() {
    if (!_hasFailed) Write();
  }

 private:
  void Set(std::string_view key, Value value);
  const Value& Find(std::string_view key) const;
  void Read() const;
  void Write();
  Path FileOf(std::string_view key) const;

  Path _file;
  FileWriter& _files;
  mutable Value _values;
  mutable bool _isUnread = false;
  bool _isChanged = false;
  bool _hasFailed = false;  // to write the latest change
};

}  // namespace ambervine
