#pragma once

#include <string_view>
#include <type_traits>
#include <utility>

#include "engine/base/for_each.h"
#include "engine/base/type_key.h"
#include "engine/records/values.h"

namespace ambervine {

/// Builds the description of record T. RECORD_FIELDS is enough for most; a longer description says
/// how stored texts know the type, names a field differently, or puts operations in its place:
///
///     RECORD_DESCRIPTION(UserModel) {
///       record.Name("Users.UserModel, Users").DerivesFrom<PersonModel>();
///       ADD_RECORD_FIELDS(UserModel, nick, level)
///       record.Field<&UserModel::isDefault>("default");
///       record.Property<Table<std::string, int>>(
///           "resources", [](const UserModel& user) { return user.Amounts(); },
///           [](UserModel& user, Table<std::string, int> amounts) { user.SetAmounts(amounts); });
///     }
template <class T>
class RecordBuilder {
 public:
  explicit RecordBuilder(RecordType& type) : _type(type) {
    _type._name = KeyOf<T>()->name;
    _type._kind = &KindOf<T>();
    if constexpr (std::is_default_constructible_v<T>) {
      _type._create = []() -> void* { return new T(); };
      _type._untouched = []() -> void* { return &Untouched<T>(); };
    }
    if constexpr (std::is_destructible_v<T>) {
      _type._destroy = [](void* record) { delete static_cast<T*>(record); };
    }
  }

  /// The name that stands in "$type", where stored texts know the type by another than its own.
  RecordBuilder& Name(std::string_view name) {
    _type._name = name;
    return *this;
  }
  /// All of it fits, or nothing is read, whoever reads it.
  RecordBuilder& Strict() {
    _type._isStrict = true;
    return *this;
  }
  template <class Base>
  RecordBuilder& DerivesFrom() {
    _type._base = &DescribeRecord(static_cast<const Base*>(nullptr));
    _type._isStrict = _type._base->_isStrict;
    _type._toBase = [](void* record) -> void* {
      return static_cast<Base*>(static_cast<T*>(record));
    };
    return *this;
  }
  template <auto member>
  RecordBuilder& Field(std::string_view name) {
    using M = std::remove_reference_t<decltype(std::declval<T&>().*member)>;
    RecordField& field = _type.AddField(name);
    field.kind = &KindOf<M>();
    field.member = [](void* record) -> void* { return &(static_cast<T*>(record)->*member); };
    return *this;
  }
  /// A V that belongs to the record and that an operation finds: `V& find(T&)`.
  template <class V, auto find>
  RecordBuilder& Member(std::string_view name) {
    RecordField& field = _type.AddField(name);
    field.kind = &KindOf<V>();
    field.member = [](void* record) -> void* { return &find(*static_cast<T*>(record)); };
    return *this;
  }
  /// A member that is never written as none.
  template <auto member>
  RecordBuilder& FieldLeftOutWhenNone(std::string name) {
    Field<member>(std::move(name));
    _type._fields.back().isLeftOutWhenNone = true;
    return *this;
  }
  /// A value that is got and set by operations: it is read whole, then handed over. Either
  /// operation may be nullptr, for a value that is only read or only written. Both are captureless.
  template <class V, class Get, class Set>
  RecordBuilder& Property(std::string_view name, Get, Set) {
    RecordField& field = _type.AddField(name);
    if constexpr (!std::is_null_pointer_v<Get>) {
      field.write = [](const void* record, std::string_view name, JsonWriter& writer) {
        const V& value = Get{}(*static_cast<const T*>(record));
        if (writer.skipsNone && IsNoneValue(value)) return;
        writer.Key(name);
        WriteJson(value, writer);
      };
    }
    if constexpr (!std::is_null_pointer_v<Set>) {
      field.read = [](void* record, const JsonNode& node, JsonReader& reader) {
        if (node.IsNull()) return;
        if (reader.isChecking) return ReadJson(Untouched<V>(), node, reader);
        V value{};
        ReadJson(value, node, reader);
        Set{}(*static_cast<T*>(record), std::move(value));
      };
    }
    return *this;
  }
  /// A `Table<std::string, Value>` that keeps every member which isn't described, and writes it
  /// again.
  template <auto member>
  RecordBuilder& Others() {
    _type._others = [](void* record) { return &(static_cast<T*>(record)->*member); };
    return *this;
  }
  /// Another record that an operation finds, and that is read onto in place. It is not written;
  /// while there is none, it isn't read either.
  template <class Find>
  RecordBuilder& Reference(std::string_view name, Find) {
    _type.AddField(name).read = [](void* record, const JsonNode& node, JsonReader& reader) {
      auto* found = Find{}(*static_cast<T*>(record));
      if (!found && reader.isChecking) found = &Untouched<std::remove_pointer_t<decltype(found)>>();
      if (found) ReadJson(*found, node, reader);
    };
    return *this;
  }

 private:
  RecordType& _type;
};

}  // namespace ambervine

#define AMBERVINE_FIELD(T, x) record.Field<&T::x>(#x);

/// Describes a record by a function body that has a `RecordBuilder<T>` called `record`.
#define RECORD_DESCRIPTION(T)                                                          \
  static void DescribeFields(::ambervine::RecordBuilder<T>& record);                   \
  const ::ambervine::RecordType& DescribeRecord(const T*) {                            \
    static const ::ambervine::RecordType type([](::ambervine::RecordType& described) { \
      ::ambervine::RecordBuilder<T> record(described);                                 \
      DescribeFields(record);                                                          \
    });                                                                                \
    return type;                                                                       \
  }                                                                                    \
  [[maybe_unused]] static const bool AMBERVINE_JOIN(isRecordRegistered, __COUNTER__) = \
      ::ambervine::RegisterRecord(typeid(T), []() -> const ::ambervine::RecordType& {  \
        return DescribeRecord(static_cast<const T*>(nullptr));                         \
      });                                                                              \
  static void DescribeFields([[maybe_unused]] ::ambervine::RecordBuilder<T>& record)
#define AMBERVINE_JOIN(a, b) AMBERVINE_JOIN2(a, b)
#define AMBERVINE_JOIN2(a, b) a##b

/// Lists the fields of a record, in the order in which they are written.
#define RECORD_FIELDS(T, ...)         \
  RECORD_DESCRIPTION(T) {             \
    ADD_RECORD_FIELDS(T, __VA_ARGS__) \
  }

/// Lists the fields that a record has beyond those of its base.
#define DERIVED_RECORD_FIELDS(T, Base, ...) \
  RECORD_DESCRIPTION(T) {                   \
    record.DerivesFrom<Base>();             \
    ADD_RECORD_FIELDS(T, __VA_ARGS__)       \
  }

/// Adds fields within a RECORD_DESCRIPTION.
#define ADD_RECORD_FIELDS(T, ...) AMBERVINE_EACH(AMBERVINE_FIELD, T, __VA_ARGS__)
