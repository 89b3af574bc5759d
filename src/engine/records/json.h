#pragma once

#include <string>
#include <string_view>

#include "engine/records/json_node.h"
#include "engine/records/values.h"

namespace ambervine {

struct JsonReadOptions {
  /// Makes a member that the record lacks an error, for texts that we wrote ourselves.
  bool refusesUnknown = false;
  /// Leaves out a member that doesn't fit, with a warning, for texts that were stored or sent: one
  /// wrong value costs nothing else. Only where a text is read onto what is there.
  bool leavesOutUnfit = false;
};

struct JsonOptions {
  /// Leaves out members that are null, and empty texts, lists and tables: what is filled from such
  /// a text keeps whatever the writer had no value for.
  bool skipsNone = false;
  /// Writes "$type" where a record is more than its declared type.
  bool writesTypes = true;
  /// Throws for a date before 1970, which no stored text has.
  bool refusesEarlyDates = true;
};

// For values whose type is only known at run time; see `KindOf<T>()` and `RecordType::Kind`.
std::string ToJson(const ValueKind& kind, const void* value, JsonOptions options = {});
Value ToValue(const ValueKind& kind, const void* value);
void FillFromJson(std::string_view text, const ValueKind& kind, void* value,
                  JsonReadOptions options = {});
/// The same for a value that is given up when the text can't be read: it may then be half full.
void ReadFromJson(std::string_view text, const ValueKind& kind, void* value,
                  JsonReadOptions options = {});

/// The JSON text of a record, a table, a list or a `Value`. A record that is known by its base is
/// written whole.
template <class T>
std::string ToJson(const T& value, JsonOptions options = {}) {
  return ToJson(KindOf<T>(), &value, options);
}

/// A new T from a JSON text. Throws `JsonError`.
template <class T>
T FromJson(std::string_view text, JsonReadOptions options = {}) {
  T value{};
  ReadFromJson(text, KindOf<T>(), &value, options);
  return value;
}

/// Reads a JSON text onto what is there: member records and tables are filled in place, lists are
/// replaced, what the text lacks stays. Throws `JsonError`, and then has changed nothing.
template <class T>
void FillFromJson(std::string_view text, T& value, JsonReadOptions options = {}) {
  FillFromJson(text, KindOf<T>(), &value, options);
}

/// The same as an untyped value, and back onto what is there.
template <class T>
Value ToValue(const T& value) {
  return ToValue(KindOf<T>(), &value);
}
template <class T>
void FillFromValue(const Value& from, T& value) {
  if (!from.IsNone()) FillFromJson(ToJson(from), value);
}
/// The same for what a save has: members that don't fit are left out.
template <class T>
void FillFromSaved(const Value& saved, T& value) {
  if (!saved.IsNone()) FillFromJson(ToJson(saved), value, {.leavesOutUnfit = true});
}

}  // namespace ambervine
