#pragma once

#include <memory>
#include <string>

#include "engine/base/table.h"
#include "engine/records/json.h"

namespace ambervine::kernel {

/// Reads and writes every JSON text of the framework with the same settings: type names where a
/// record is more than its declared type, dates as Unix seconds, observables as plain values, and
/// reading in place onto what is there. Errors are thrown as `JsonError`, and then nothing was
/// changed.
class JsonSystem {
 public:
  template <class T>
  std::string SerializeObject(const T& data) const {
    return ToJson(data);
  }
  template <class T>
  T DeserializeObject(std::string_view text) const {
    return FromJson<T>(text);
  }
  template <class T>
  void PopulateObject(std::string_view text, T& target) const {
    FillFromJson(text, target);
  }
  /// Merges one table into another: the record under a key takes what the new one has, and stays
  /// the same object; a new key is added; nothing is removed.
  template <class K, class T>
  void PopulateDictionary(Table<K, std::shared_ptr<T>>& data,
                          const Table<K, std::shared_ptr<T>>& deserialized) const {
    for (const auto& [key, value] : deserialized) {
      std::shared_ptr<T>& held = data[key];
      if (held && value) {
        FillFromJson(ToJson(*value, {.skipsNone = true, .writesTypes = false}), *held);
      } else if (!held) {
        held = value;
      }
    }
  }
};

}  // namespace ambervine::kernel
