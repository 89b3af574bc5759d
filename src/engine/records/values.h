#pragma once

#include <array>
#include <charconv>
#include <concepts>
#include <cstdint>
#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/base/date_time.h"
#include "engine/base/math.h"
#include "engine/base/observable.h"
#include "engine/base/table.h"
#include "engine/records/json_node.h"
#include "engine/records/record_type.h"
#include "engine/records/value.h"

namespace ambervine {

template <class T>
concept IsRecord = requires(const T* record) {
  DescribeRecord(record);
};

/// How values of type T stand in JSON. Specialise it for a type that needs a form of its own:
///
///     static void Write(const T& value, JsonWriter& writer);
///     static void Read(T* value, const JsonNode& node, JsonReader& reader);  // null while
///     checking
template <class T>
struct JsonValue;

template <class T>
void WriteJson(const T& value, JsonWriter& writer) {
  JsonValue<T>::Write(value, writer);
}

/// Null leaves a plain value as it is.
template <class T>
void ReadJson(T* value, const JsonNode& node, JsonReader& reader) {
  JsonValue<T>::Read(value, node, reader);
}

template <class T>
bool IsNoneValue(const T& value) {
  if constexpr (std::is_same_v<T, Value>) {
    return value.IsNone();
  } else if constexpr (requires { value == nullptr; }) {
    return value == nullptr;
  } else if constexpr (requires { value.has_value(); }) {
    return !value.has_value();
  } else {
    return false;
  }
}

template <class T>
const ValueKind& KindOf() {
  static constexpr ValueKind kind{
      [](const void* value, JsonWriter& writer) {
        WriteJson(*static_cast<const T*>(value), writer);
      },
      [](void* value, const JsonNode& node, JsonReader& reader) {
        ReadJson(static_cast<T*>(value), node, reader);
      },
      [](const void* value) { return IsNoneValue(*static_cast<const T*>(value)); }};
  return kind;
}

namespace detail {

/// Reads a number that may also be given as a text. Answers false when the node is null.
bool ReadWhole(const JsonNode& node, JsonReader& reader, std::int64_t lowest, std::uint64_t highest,
               std::uint64_t& bits);
bool ReadReal(const JsonNode& node, JsonReader& reader, double& value);
bool ReadBool(const JsonNode& node, JsonReader& reader, bool& value);
bool ReadText(const JsonNode& node, JsonReader& reader, std::string& value);
/// The number that a text stands for, as the key of a table.
std::int64_t ReadKeyNumber(std::string_view key, JsonReader& reader);

/// A record behind a pointer may be more than its declared type. This finds out which type to read
/// onto: that named by "$type", else that of the object that is there, else the declared one.
const RecordType& ChooseType(const RecordType& declared, const RecordType* current,
                             const JsonNode& node, JsonReader& reader);
void WritePolymorphic(const RecordType& declared, const RecordType& actual, const void* record,
                      JsonWriter& writer);

}  // namespace detail

template <>
struct JsonValue<bool> {
  static void Write(bool value, JsonWriter& writer) { writer.Bool(value); }
  static void Read(bool* value, const JsonNode& node, JsonReader& reader) {
    bool read;
    if (detail::ReadBool(node, reader, read) && !reader.isChecking) *value = read;
  }
};

template <std::integral T>
struct JsonValue<T> {
  static void Write(T value, JsonWriter& writer) {
    if constexpr (std::is_signed_v<T>) {
      writer.Int(value);
    } else {
      writer.Uint(value);
    }
  }
  static void Read(T* value, const JsonNode& node, JsonReader& reader) {
    std::uint64_t bits;
    if (detail::ReadWhole(node, reader, std::numeric_limits<T>::min(),
                          std::numeric_limits<T>::max(), bits) &&
        !reader.isChecking) {
      *value = static_cast<T>(bits);
    }
  }
};

template <class T>
requires std::is_enum_v<T>
struct JsonValue<T> {
  using Number = std::underlying_type_t<T>;
  static void Write(T value, JsonWriter& writer) { WriteJson(static_cast<Number>(value), writer); }
  static void Read(T* value, const JsonNode& node, JsonReader& reader) {
    Number number = value ? static_cast<Number>(*value) : Number();
    ReadJson(&number, node, reader);
    if (!reader.isChecking) *value = static_cast<T>(number);
  }
};

template <std::floating_point T>
struct JsonValue<T> {
  static void Write(T value, JsonWriter& writer) {
    if constexpr (std::is_same_v<T, float>) {
      writer.Float(value);
    } else {
      writer.Double(value);
    }
  }
  static void Read(T* value, const JsonNode& node, JsonReader& reader) {
    double read;
    if (detail::ReadReal(node, reader, read) && !reader.isChecking) *value = static_cast<T>(read);
  }
};

template <>
struct JsonValue<std::string> {
  static void Write(const std::string& value, JsonWriter& writer) { writer.Text(value); }
  static void Read(std::string* value, const JsonNode& node, JsonReader& reader) {
    std::string read;
    if (detail::ReadText(node, reader, read) && !reader.isChecking) *value = std::move(read);
  }
};

template <>
struct JsonValue<Value> {
  static void Write(const Value& value, JsonWriter& writer);
  static void Read(Value* value, const JsonNode& node, JsonReader& reader);
};

/// Whole seconds since 1970.
template <>
struct JsonValue<DateTime> {
  static void Write(DateTime value, JsonWriter& writer);
  static void Read(DateTime* value, const JsonNode& node, JsonReader& reader);
};

template <>
struct JsonValue<Vector2> {
  static void Write(const Vector2& value, JsonWriter& writer);
  static void Read(Vector2* value, const JsonNode& node, JsonReader& reader);
};
template <>
struct JsonValue<Vector3> {
  static void Write(const Vector3& value, JsonWriter& writer);
  static void Read(Vector3* value, const JsonNode& node, JsonReader& reader);
};
template <>
struct JsonValue<Color> {
  static void Write(const Color& value, JsonWriter& writer);
  static void Read(Color* value, const JsonNode& node, JsonReader& reader);
};

/// The plain value. Reading sets it, so subscribers hear of a change.
template <class T>
struct JsonValue<Observable<T>> {
  static void Write(const Observable<T>& value, JsonWriter& writer) {
    WriteJson(value.Value(), writer);
  }
  static void Read(Observable<T>* value, const JsonNode& node, JsonReader& reader) {
    T read = value ? value->Value() : T();
    ReadJson(&read, node, reader);
    if (!reader.isChecking) value->Set(std::move(read));
  }
};

template <IsRecord T>
struct JsonValue<T> {
  static void Write(const T& value, JsonWriter& writer) {
    DescribeRecord(&value).Write(&value, writer);
  }
  static void Read(T* value, const JsonNode& node, JsonReader& reader) {
    if (!node.IsNull()) DescribeRecord(value).Read(value, node, reader);
  }
};

/// Null makes it none; anything else is read onto what is there.
template <class T>
struct JsonValue<std::optional<T>> {
  static void Write(const std::optional<T>& value, JsonWriter& writer) {
    if (value) {
      WriteJson(*value, writer);
    } else {
      writer.Null();
    }
  }
  static void Read(std::optional<T>* value, const JsonNode& node, JsonReader& reader) {
    if (reader.isChecking) {
      T* current = value && *value ? &**value : nullptr;
      return node.IsNull() ? void() : ReadJson(current, node, reader);
    }
    if (node.IsNull()) {
      value->reset();
    } else {
      if (!*value) value->emplace();
      ReadJson(&**value, node, reader);
    }
  }
};

namespace detail {

/// Owning pointers: null makes them none; a record is read onto the one that is there, unless
/// "$type" asks for another type.
template <class Pointer>
struct JsonPointer {
  using T = typename Pointer::element_type;

  static void Write(const Pointer& value, JsonWriter& writer) {
    if (!value) {
      writer.Null();
    } else if constexpr (IsRecord<T>) {
      WritePolymorphic(DescribeRecord(value.get()), ActualType(*value), MostDerived(value.get()),
                       writer);
    } else {
      WriteJson(*value, writer);
    }
  }

  static void Read(Pointer* value, const JsonNode& node, JsonReader& reader) {
    if (node.IsNull()) {
      if (!reader.isChecking) value->reset();
      return;
    }
    T* current = value ? value->get() : nullptr;
    if constexpr (IsRecord<T>) {
      const RecordType& declared = DescribeRecord(current);
      const RecordType* currentType = current ? &ActualType(*current) : nullptr;
      const RecordType& wanted = ChooseType(declared, currentType, node, reader);
      if (reader.isChecking) {
        wanted.Read(&wanted == currentType ? MostDerived(current) : nullptr, node, reader);
      } else if (&wanted == currentType) {
        wanted.Read(MostDerived(current), node, reader);
      } else {
        void* created = wanted.Create();
        Pointer made(static_cast<T*>(wanted.ToBase(created, declared)));
        wanted.Read(created, node, reader);
        *value = std::move(made);
      }
    } else {
      if (reader.isChecking) return ReadJson(current, node, reader);
      if (!current) *value = Pointer(new T());
      ReadJson(value->get(), node, reader);
    }
  }
};

}  // namespace detail

template <class T>
struct JsonValue<std::unique_ptr<T>> : detail::JsonPointer<std::unique_ptr<T>> {};
template <class T>
struct JsonValue<std::shared_ptr<T>> : detail::JsonPointer<std::shared_ptr<T>> {};

/// A list that is read replaces the one that is held.
template <class T>
struct JsonValue<std::vector<T>> {
  static void Write(const std::vector<T>& value, JsonWriter& writer) {
    writer.BeginList();
    for (const auto& item : value) WriteJson<T>(item, writer);
    writer.EndList();
  }
  static void Read(std::vector<T>* value, const JsonNode& node, JsonReader& reader) {
    if (node.IsNull()) return;
    if (node.GetKind() != JsonNode::Kind::List) reader.FailKind("a list", node);
    std::vector<T> read;
    int count = node.Size();
    if (!reader.isChecking) read.reserve(count);
    for (int i = 0; i < count; ++i) {
      JsonReader::Step step(reader, i);
      if (reader.isChecking) {
        ReadJson<T>(nullptr, node.Item(i), reader);
      } else {
        T item{};
        ReadJson<T>(&item, node.Item(i), reader);
        read.push_back(std::move(item));
      }
    }
    if (!reader.isChecking) *value = std::move(read);
  }
};

template <class T, std::size_t N>
struct JsonValue<std::array<T, N>> {
  static void Write(const std::array<T, N>& value, JsonWriter& writer) {
    writer.BeginList();
    for (const T& item : value) WriteJson(item, writer);
    writer.EndList();
  }
  static void Read(std::array<T, N>* value, const JsonNode& node, JsonReader& reader) {
    if (node.IsNull()) return;
    if (node.GetKind() != JsonNode::Kind::List) reader.FailKind("a list", node);
    if (node.Size() != N) reader.Fail("expected " + std::to_string(N) + " elements");
    for (int i = 0; i < node.Size(); ++i) {
      JsonReader::Step step(reader, i);
      ReadJson<T>(value ? &(*value)[i] : nullptr, node.Item(i), reader);
    }
  }
};

/// An object keyed by id. Entries that are there are read onto in place, new ones are added, none
/// is removed.
template <class K, class V>
struct JsonValue<Table<K, V>> {
  static void Write(const Table<K, V>& value, JsonWriter& writer) {
    writer.BeginObject();
    for (const auto& [key, entry] : value) {
      if constexpr (std::is_same_v<K, std::string>) {
        writer.Key(key);
      } else {
        writer.Key(std::to_string(static_cast<std::int64_t>(key)));
      }
      WriteJson(entry, writer);
    }
    writer.EndObject();
  }
  static void Read(Table<K, V>* value, const JsonNode& node, JsonReader& reader) {
    if (node.IsNull()) return;
    if (node.GetKind() != JsonNode::Kind::Object) reader.FailKind("an object", node);
    for (int i = 0, count = node.Size(); i < count; ++i) {
      std::string_view name = node.MemberName(i);
      JsonReader::Step step(reader, name);
      if constexpr (std::is_same_v<K, std::string>) {
        ReadEntry(value, name, node.Member(i), reader);
      } else {
        ReadEntry(value, static_cast<K>(detail::ReadKeyNumber(name, reader)), node.Member(i),
                  reader);
      }
    }
  }

 private:
  static void ReadEntry(Table<K, V>* value, const auto& key, const JsonNode& node,
                        JsonReader& reader) {
    if (reader.isChecking) {
      ReadJson<V>(value ? value->Find(key) : nullptr, node, reader);
    } else {
      ReadJson<V>(&(*value)[key], node, reader);
    }
  }
};

}  // namespace ambervine
