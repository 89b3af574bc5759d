/*
 * Keeps the settings in `_values`, where the getters look them up, and hands all of them as one
 * JSON text to the `FileWriter` after a change. While the file can't be read for now, lookups try
 * to read it again, and `Write` holds back. `_isChanged` says that something is to be written,
 * `_hasFailed` that frames leave it alone until the next change.
 */
#include "engine/storage/preferences.h"

#include <algorithm>
#include <cerrno>
#include <cmath>
#include <limits>

#include "engine/base/log.h"
#include "engine/records/json.h"
#include "engine/storage/file_writer.h"

namespace ambervine {

Preferences::Preferences(Path file, FileWriter& files) : _file(std::move(file)), _files(files) {
  Read();
  if (_isUnread) Log::Error("The preferences can't be read for now");
}

void Preferences::Read() const {
  auto text = ReadFile(_file);
  // `errno` is asked at once, before another call can change it.
  _isUnread = !text && IsUnreadableForNow(errno);
  std::error_code error;
  if (!text && !_isUnread && std::filesystem::exists(_file, error)) {
    Log::Error("The preferences can't be read");
    SetAside(_file);
  }
  if (!text) return;
  try {
    auto stored = FromJson<Value>(*text);
    for (const Value::Member& known : _values.Members()) stored.Set(known.name, known.value);
    _values = std::move(stored);
  } catch (const JsonError& error) {
    Log::Error("The preferences can't be read: " + std::string(error.what()));
    SetAside(_file);
  }
}

bool Preferences::IsUnread() const {
  if (_isUnread) Read();
  return _isUnread;
}

const Value& Preferences::Find(std::string_view key) const {
  if (_isUnread) Read();
  return _values[key];
}

Preferences::~Preferences() {
  // The callback given in `Write` holds `this`, so the object may go only after `Finish` has told
  // it. The `FileWriter` must therefore outlive the preferences.
  Save();
}

int Preferences::GetInt(std::string_view key, int fallback) const {
  const Value& value = Find(key);
  // `most` is -(-2147483648 + 1) = 2147483647. A stored 3000000000 gives that, rather than what a
  // bare cast would make of it.
  constexpr std::int64_t least = std::numeric_limits<int>::min(), most = -(least + 1);
  return value.IsNumber() ? static_cast<int>(std::clamp(value.AsInt(fallback), least, most))
                          : fallback;
}

float Preferences::GetFloat(std::string_view key, float fallback) const {
  return static_cast<float>(Find(key).AsDouble(fallback));
}

std::string Preferences::GetText(std::string_view key, std::string fallback) const {
  return Find(key).AsText(std::move(fallback));
}

void Preferences::SetFloat(std::string_view key, float value) {
  // JSON has no way to write infinity or NaN, so the old value stays.
  if (std::isfinite(value)) return Set(key, value);
  Log::Error("The preference " + std::string(key) + " can't be " + std::to_string(value));
}

void Preferences::Set(std::string_view key, Value value) {
  if (Find(key) == value) return;
  _values.Set(key, std::move(value));
  _isChanged = true;
  _hasFailed = false;
}

void Preferences::DeleteAll() {
  _values = Value::Object();
  // Else the next lookup could read the file and bring the old values back.
  _isUnread = false;
  _isChanged = true;
  _hasFailed = false;
}

void Preferences::Save() {
  Write();
  _files.Finish();
}

void Preferences::Write() {
  if (!_isChanged) return;
  if (IsUnread()) {
    _hasFailed = true;
    return;
  }
  // Reset before the order is given: with writes at once the callback runs within `_files.Write`,
  // and its answer must not be overwritten. The text is made here, so the writer's thread never
  // touches `_values`.
  _isChanged = _hasFailed = false;
  _files.Write(
      _file, [text = ToJson(_values, {.skipsNone = true})] { return text; },
      [this](int reason) {
        if (reason == 0) return;
        _hasFailed = !_isChanged;  // else the next change is tried soon
        _isChanged = true;
      });
}

Path Preferences::FileOf(std::string_view key) const {
  Path file = _file;
  file += "." + std::string(key);
  return file;
}

std::string Preferences::GetLongText(std::string_view key) {
  // Moves the text first; `Read` then waits for that order, and so answers with the moved text.
  if (Has(key)) SetLongText(key, GetText(key));
  return _files.Read(FileOf(key)).value_or("");
}

void Preferences::SetLongText(std::string_view key, std::string text) {
  _files.Write(FileOf(key), [text = std::move(text)] { return text; });
  Delete(key);
}

}  // namespace ambervine
