#pragma once

#include <array>
#include <concepts>
#include <cstdint>
#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/date_time.h"
#include "engine/base/enum_names.h"
#include "engine/base/math.h"
#include "engine/base/table.h"
#include "engine/records/json_node.h"
#include "engine/records/record_type.h"

namespace ambervine {

template <class T>
class Observable;
class Value;

template <class T>
concept IsRecord = requires(const T* record) {
  DescribeRecord(record);
};

/// How values of type T stand in JSON. Specialise it for a type that needs a form of its own:
///
///     static void Write(const T& value, JsonWriter& writer);
///     static void Read(T& value, const JsonNode& node, JsonReader& reader);
///
/// Read throws for what doesn't fit and changes nothing while `reader.isChecking`; `reader.Set`
/// sees to that.
template <class T>
struct JsonValue;

template <class T>
void WriteJson(const T& value, JsonWriter& writer) {
  JsonValue<T>::Write(value, writer);
}

/// Reads onto the value, in place. Null leaves a plain value as it is.
template <class T>
void ReadJson(T& value, const JsonNode& node, JsonReader& reader) {
  JsonValue<T>::Read(value, node, reader);
}

/// Null, or an empty text, list or table: what a writer that skips none leaves out.
template <class T>
bool IsNoneValue(const T& value) {
  if constexpr (requires { value.IsNone(); }) {
    return value.IsNone();
  } else if constexpr (requires { value == nullptr; }) {
    return value == nullptr;
  } else if constexpr (requires { value.has_value(); }) {
    return !value.has_value();
  } else if constexpr (requires { value.empty(); }) {
    return value.empty();
  } else if constexpr (requires { value.Value(); }) {
    return IsNoneValue(value.Value());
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
        ReadJson(*static_cast<T*>(value), node, reader);
      },
      [](const void* value) { return IsNoneValue(*static_cast<const T*>(value)); }};
  return kind;
}

namespace detail {

/// Each reads a value that may also be given as a text, and answers false when the node is null.
bool ReadWhole(const JsonNode& node, JsonReader& reader, std::int64_t lowest, std::uint64_t highest,
               std::uint64_t& bits);
bool ReadReal(const JsonNode& node, JsonReader& reader, double highest, double& value);
bool ReadBool(const JsonNode& node, JsonReader& reader, bool& value);
bool ReadText(const JsonNode& node, JsonReader& reader, std::string& value);
/// The number that a text stands for, as the key of a table.
std::int64_t ReadKeyNumber(std::string_view key, JsonReader& reader);

/// A record behind a pointer may be more than its declared type. This finds out which type to read
/// it as: that named by "$type", else that of the object that is there, else the declared one.
const RecordType& ChooseType(const RecordType& declared, const RecordType* current,
                             const JsonNode& node, JsonReader& reader);
void WritePolymorphic(const RecordType& declared, const ActualRecord& record, JsonWriter& writer);

}  // namespace detail

template <>
struct JsonValue<bool> {
  static void Write(bool value, JsonWriter& writer) { writer.Bool(value); }
  static void Read(bool& value, const JsonNode& node, JsonReader& reader) {
    bool read;
    if (detail::ReadBool(node, reader, read)) reader.Set(value, read);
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
  static void Read(T& value, const JsonNode& node, JsonReader& reader) {
    using Limits = std::numeric_limits<T>;
    std::uint64_t bits;
    if (detail::ReadWhole(node, reader, Limits::min(), Limits::max(), bits)) {
      reader.Set(value, static_cast<T>(bits));
    }
  }
};

template <class T>
requires std::is_enum_v<T>
struct JsonValue<T> {
  using Number = std::underlying_type_t<T>;
  static void Write(T value, JsonWriter& writer) { WriteJson(static_cast<Number>(value), writer); }
  /// By number, or by name where the enumeration has names.
  static void Read(T& value, const JsonNode& node, JsonReader& reader) {
    if constexpr (HasEnumNames<T>) {
      if (node.GetKind() == JsonNode::Kind::Text) {
        for (const auto& [name, named] : EnumNamesOf(static_cast<const T*>(nullptr))) {
          if (name == node.AsText()) return reader.Set(value, named);
        }
      }
    }
    Number number = static_cast<Number>(value);
    ReadJson(number, node, reader);
    reader.Set(value, static_cast<T>(number));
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
  static void Read(T& value, const JsonNode& node, JsonReader& reader) {
    double read;
    // The text of the largest float stands for a bit more than it.
    double highest = std::is_same_v<T, float> ? 3.4028235e38 : std::numeric_limits<T>::max();
    if (detail::ReadReal(node, reader, highest, read)) reader.Set(value, static_cast<T>(read));
  }
};

template <>
struct JsonValue<std::string> {
  static void Write(const std::string& value, JsonWriter& writer) { writer.Text(value); }
  static void Read(std::string& value, const JsonNode& node, JsonReader& reader) {
    std::string read;
    if (detail::ReadText(node, reader, read)) reader.Set(value, std::move(read));
  }
};

template <>
struct JsonValue<Value> {
  static void Write(const Value& value, JsonWriter& writer);
  static void Read(Value& value, const JsonNode& node, JsonReader& reader);
};

/// Whole seconds since 1970.
template <>
struct JsonValue<DateTime> {
  static void Write(DateTime value, JsonWriter& writer);
  static void Read(DateTime& value, const JsonNode& node, JsonReader& reader);
};

template <>
struct JsonValue<Vector2> {
  static void Write(const Vector2& value, JsonWriter& writer);
  static void Read(Vector2& value, const JsonNode& node, JsonReader& reader);
};
template <>
struct JsonValue<Vector3> {
  static void Write(const Vector3& value, JsonWriter& writer);
  static void Read(Vector3& value, const JsonNode& node, JsonReader& reader);
};
template <>
struct JsonValue<Quaternion> {
  static void Write(const Quaternion& value, JsonWriter& writer);
  static void Read(Quaternion& value, const JsonNode& node, JsonReader& reader);
};
template <>
struct JsonValue<Color> {
  static void Write(const Color& value, JsonWriter& writer);
  static void Read(Color& value, const JsonNode& node, JsonReader& reader);
};

/// The plain value. Reading sets it, so subscribers hear of a change.
template <class T>
struct JsonValue<Observable<T>> {
  static void Write(const Observable<T>& value, JsonWriter& writer) {
    WriteJson(value.Value(), writer);
  }
  static void Read(Observable<T>& value, const JsonNode& node, JsonReader& reader) {
    T read = value.Value();
    ReadJson(read, node, reader);
    if (!reader.isChecking) value.Set(std::move(read));
  }
};

template <IsRecord T>
struct JsonValue<T> {
  static void Write(const T& value, JsonWriter& writer) {
    auto [type, record] = Actual(value);
    type->Write(record, writer);
  }
  static void Read(T& value, const JsonNode& node, JsonReader& reader) {
    if (node.IsNull() && !reader.IsAtRoot()) return;
    auto [type, record] = Actual(value);
    type->Read(record, node, reader);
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
  static void Read(std::optional<T>& value, const JsonNode& node, JsonReader& reader) {
    if (node.IsNull()) {
      if (!reader.isChecking) value.reset();
    } else if (reader.isChecking) {
      ReadJson(value ? *value : Untouched<T>(), node, reader);
    } else {
      if (!value) value.emplace();
      ReadJson(*value, node, reader);
    }
  }
};

namespace detail {

/// Owning pointers: null makes them none; a record is read onto the one that is there, unless
/// "$type" asks for another type.
template <class Pointer>
struct JsonPointer {
  using T = typename Pointer::element_type;
  static constexpr bool isPolymorphic = IsRecord<T> && std::has_virtual_destructor_v<T>;

  static void Write(const Pointer& value, JsonWriter& writer) {
    if (!value) {
      writer.Null();
    } else if constexpr (isPolymorphic) {
      WritePolymorphic(DescribeRecord(value.get()), Actual(*value), writer);
    } else {
      WriteJson(*value, writer);
    }
  }

  static void Read(Pointer& value, const JsonNode& node, JsonReader& reader) {
    if (node.IsNull()) {
      if (!reader.isChecking) value.reset();
    } else if constexpr (isPolymorphic) {
      const RecordType& declared = DescribeRecord(value.get());
      ActualRecord current = value ? Actual(*value) : ActualRecord();
      const RecordType& wanted = ChooseType(declared, current.type, node, reader);
      if (&wanted == current.type) {
        wanted.Read(current.record, node, reader);
      } else if (reader.isChecking) {
        wanted.Read(wanted.Untouched(), node, reader);
      } else {
        void* created = wanted.Create();
        Pointer made(static_cast<T*>(wanted.ToBase(created, declared)));
        wanted.Read(created, node, reader);
        value = std::move(made);
      }
    } else if (reader.isChecking) {
      ReadJson(value ? *value : Untouched<T>(), node, reader);
    } else {
      if (!value) value = Pointer(new T());
      ReadJson(*value, node, reader);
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
  static void Read(std::vector<T>& value, const JsonNode& node, JsonReader& reader) {
    if (node.IsNull()) return;
    if (node.GetKind() != JsonNode::Kind::List) reader.FailKind("a list", node);
    std::vector<T> read;
    int count = node.Size();
    if (!reader.isChecking) read.reserve(count);
    for (int i = 0; i < count; ++i) {
      JsonReader::Step step(reader, i);
      reader.ReadPart(node.Item(i), [&] {
        if (reader.isChecking) return ReadJson(Untouched<T>(), node.Item(i), reader);
        T item{};
        ReadJson(item, node.Item(i), reader);
        read.push_back(std::move(item));
      });
    }
    if (!reader.isChecking) value = std::move(read);
  }
};

template <class T, std::size_t N>
struct JsonValue<std::array<T, N>> {
  static void Write(const std::array<T, N>& value, JsonWriter& writer) {
    writer.BeginList();
    for (const T& item : value) WriteJson(item, writer);
    writer.EndList();
  }
  static void Read(std::array<T, N>& value, const JsonNode& node, JsonReader& reader) {
    if (node.IsNull()) return;
    if (node.GetKind() != JsonNode::Kind::List) reader.FailKind("a list", node);
    if (node.Size() != N) reader.Fail("expected " + std::to_string(N) + " elements");
    for (int i = 0; i < node.Size(); ++i) {
      JsonReader::Step step(reader, i);
      ReadJson(value[i], node.Item(i), reader);
    }
  }
};

/// An object keyed by id. Entries that are there are read onto in place, new ones are added, none
/// is removed.
template <class K, class V>
struct JsonValue<Table<K, V>> {
  static constexpr bool hasTextKeys = std::is_same_v<K, std::string>;

  static void Write(const Table<K, V>& value, JsonWriter& writer) {
    writer.BeginObject();
    for (const auto& [key, entry] : value) {
      if constexpr (hasTextKeys) {
        writer.Key(key);
      } else {
        writer.Key(std::to_string(static_cast<std::int64_t>(key)));
      }
      WriteJson(entry, writer);
    }
    writer.EndObject();
  }
  static void Read(Table<K, V>& value, const JsonNode& node, JsonReader& reader) {
    if (node.IsNull()) return;
    if (node.GetKind() != JsonNode::Kind::Object) reader.FailKind("an object", node);
    for (int i = 0, count = node.Size(); i < count; ++i) {
      JsonReader::Step step(reader, node.MemberName(i));
      reader.ReadPart(node.Member(i), [&] {
        auto key = ReadKey(node.MemberName(i), reader);
        if (reader.isChecking) {
          V* held = value.Find(key);
          ReadJson(held ? *held : Untouched<V>(), node.Member(i), reader);
        } else {
          ReadJson(value[key], node.Member(i), reader);
        }
      });
    }
  }

 private:
  static auto ReadKey(std::string_view name, JsonReader& reader) {
    if constexpr (hasTextKeys) {
      return name;
    } else {
      std::int64_t number = detail::ReadKeyNumber(name, reader);
      auto key = static_cast<K>(number);
      if (static_cast<std::int64_t>(key) != number) reader.Fail("the key is out of range");
      return key;
    }
  }
};

}  // namespace ambervine
