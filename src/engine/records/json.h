#pragma once

#include <string>
#include <string_view>

#include "engine/records/json_node.h"
#include "engine/records/values.h"

namespace ambervine {

struct JsonOptions {
  bool skipsNone = false;
  bool writesTypes = true;
};

namespace detail {
using ReadRoot = void (*)(void* target, const JsonNode& node, JsonReader& reader);
/// Parses the text and reads it onto the target; first checks all of it when asked.
void ReadText(std::string_view text, void* target, ReadRoot read, bool checksFirst);

template <class T>
void ReadOnto(void* target, const JsonNode& node, JsonReader& reader) {
  T* value = static_cast<T*>(target);
  if constexpr (IsRecord<T>) {
    ActualType(*value).Read(MostDerived(value), node, reader);
  } else {
    ReadJson(value, node, reader);
  }
}
}  // namespace detail

/// The JSON text of a record, a table, a list or a `Value`. A record that is known by its base is
/// written whole.
template <class T>
std::string ToJson(const T& value, JsonOptions options = {}) {
  JsonWriter writer;
  writer.skipsNone = options.skipsNone;
  writer.writesTypes = options.writesTypes;
  if constexpr (IsRecord<T>) {
    ActualType(value).Write(MostDerived(const_cast<T*>(&value)), writer);
  } else {
    WriteJson(value, writer);
  }
  return writer.Take();
}

/// A new T from a JSON text. Throws `JsonError`.
template <class T>
T FromJson(std::string_view text) {
  T value{};
  detail::ReadText(text, &value, &detail::ReadOnto<T>, false);
  return value;
}

/// Reads a JSON text onto what is there: member records and tables are filled in place, lists are
/// replaced, what the text lacks stays. Throws `JsonError`, and then has changed nothing.
template <class T>
void FillFromJson(std::string_view text, T& value) {
  detail::ReadText(text, &value, &detail::ReadOnto<T>, true);
}

}  // namespace ambervine
