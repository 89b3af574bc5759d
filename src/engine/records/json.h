#pragma once

#include <string>
#include <string_view>

#include "engine/records/json_node.h"
#include "engine/records/values.h"

namespace ambervine {

struct JsonOptions {
  /// Leaves out members that are null, and empty texts, lists and tables: what is filled from such
  /// a text keeps whatever the writer had no value for.
  bool skipsNone = false;
  /// Writes "$type" where a record is more than its declared type.
  bool writesTypes = true;
};

// For values whose type is only known at run time; see `KindOf<T>()` and `RecordType::Kind`.
std::string ToJson(const ValueKind& kind, const void* value, JsonOptions options = {});
void FillFromJson(std::string_view text, const ValueKind& kind, void* value);

namespace detail {
void ReadNewFromJson(std::string_view text, const ValueKind& kind, void* value);
void ReadNewFromFile(const std::string& path, const ValueKind& kind, void* value);
}  // namespace detail

/// The JSON text of a record, a table, a list or a `Value`. A record that is known by its base is
/// written whole.
template <class T>
std::string ToJson(const T& value, JsonOptions options = {}) {
  return ToJson(KindOf<T>(), &value, options);
}

/// A new T from a JSON text. Throws `JsonError`.
template <class T>
T FromJson(std::string_view text) {
  T value{};
  detail::ReadNewFromJson(text, KindOf<T>(), &value);
  return value;
}

/// Reads a JSON text onto what is there: member records and tables are filled in place, lists are
/// replaced, what the text lacks stays. Throws `JsonError`, and then has changed nothing.
template <class T>
void FillFromJson(std::string_view text, T& value) {
  FillFromJson(text, KindOf<T>(), &value);
}

/// A new T from a file that we wrote ourselves, under content/, say. Here a member that the record
/// lacks is an error too. Throws `JsonError`, which names the file.
template <class T>
T FromJsonFile(const std::string& path) {
  T value{};
  detail::ReadNewFromFile(path, KindOf<T>(), &value);
  return value;
}

}  // namespace ambervine
