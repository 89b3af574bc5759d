#include "engine/storage/preferences.h"

#include <cmath>

#include "engine/base/log.h"
#include "engine/records/json.h"

namespace ambervine {

Preferences::Preferences(Path file) : _file(std::move(file)) {
  auto text = ReadFile(_file);
  std::error_code error;
  if (!text && std::filesystem::exists(_file, error)) {
    Log::Error("The preferences can't be read");
    SetAside(_file);
  }
  if (!text) return;
  try {
    _values = FromJson<Value>(*text);
  } catch (const JsonError& error) {
    Log::Error("The preferences can't be read: " + std::string(error.what()));
    SetAside(_file);
  }
}

Preferences::~Preferences() {
  Save();
}

int Preferences::GetInt(std::string_view key, int fallback) const {
  const Value& value = _values[key];
  return value.IsNumber() ? static_cast<int>(value.AsInt(fallback)) : fallback;
}

float Preferences::GetFloat(std::string_view key, float fallback) const {
  return static_cast<float>(_values[key].AsDouble(fallback));
}

std::string Preferences::GetText(std::string_view key, std::string fallback) const {
  return _values[key].AsText(std::move(fallback));
}

void Preferences::SetFloat(std::string_view key, float value) {
  if (std::isfinite(value)) return Set(key, value);
  Log::Error("The preference " + std::string(key) + " can't be " + std::to_string(value));
}

void Preferences::Set(std::string_view key, Value value) {
  if (_values[key] == value) return;
  _values.Set(key, std::move(value));
  _isChanged = true;
  _hasFailed = false;
}

void Preferences::DeleteAll() {
  _values = Value::Object();
  _isChanged = true;
  _hasFailed = false;
}

void Preferences::Save() {
  if (!_isChanged) return;
  _isChanged = _hasFailed = !WriteFile(_file, ToJson(_values, {.skipsNone = true}));
}

}  // namespace ambervine
