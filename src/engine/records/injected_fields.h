#pragma once

// Include this where a record has fields of type Inject: shared objects that are read onto in
// place.

#include "engine/container/inject.h"
#include "engine/records/fields.h"

namespace ambervine {

template <class T>
struct JsonValue<Inject<T>> {
  static void Write(const Inject<T>&, JsonWriter& writer) { writer.Null(); }
  static void Read(Inject<T>& value, const JsonNode& node, JsonReader& reader) {
    if (T* shared = value.Get()) ReadJson(*shared, node, reader);
  }
};

}  // namespace ambervine
