#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/base/table.h"
#include "engine/records/value.h"

namespace ambervine {

class JsonNode;
class JsonReader;
class JsonWriter;

/// How the values of one C++ type are read and written, without naming the type.
struct ValueKind {
  void (*write)(const void* value, JsonWriter& writer);
  /// Reads onto the value, in place. Changes nothing while the reader is checking.
  void (*read)(void* value, const JsonNode& node, JsonReader& reader);
  bool (*isNone)(const void* value);
};

/// One field of a record: a member, or a pair of operations that stand for one.
struct RecordField {
  std::string name;
  const ValueKind* kind = nullptr;
  void* (*member)(void* record) = nullptr;
  bool isLeftOutWhenNone = false;
  // Instead of a member:
  void (*write)(const void* record, std::string_view name, JsonWriter& writer) = nullptr;
  void (*read)(void* record, const JsonNode& node, JsonReader& reader) = nullptr;
};

/// The description of a record: its fields in declared order, those of its base first.
class RecordType {
 public:
  explicit RecordType(void (*describe)(RecordType& type));
  ~RecordType();
  RecordType(const RecordType&) = delete;
  RecordType& operator=(const RecordType&) = delete;

  /// The type's own name, or the one that stored texts know it by.
  const std::string& Name() const { return _name; }
  const RecordType* Base() const { return _base; }
  /// How records of this type are read and written, for the operations of json.h.
  const ValueKind& Kind() const { return *_kind; }
  bool IsA(const RecordType& other) const;
  /// The field of that name, here or in the base, or null.
  const RecordField* FindField(std::string_view name) const;

  bool IsCreatable() const { return _create != nullptr; }
  /// A new record, as a pointer to exactly this type; null for an abstract one.
  void* Create() const { return _create ? _create() : nullptr; }
  void Destroy(void* record) const { _destroy(record); }
  /// Stands in for one that isn't made yet while a text is only checked. Nobody changes it.
  void* Untouched() const { return _untouched ? _untouched() : nullptr; }
  /// From a pointer to exactly this type to one to a base.
  void* ToBase(void* record, const RecordType& base) const;

  /// Where the record keeps members that it doesn't describe; null when it drops them.
  using Others = Table<std::string, Value>;
  Others* OthersOf(void* record) const;

  void Write(const void* record, JsonWriter& writer) const;
  void WriteMembers(const void* record, JsonWriter& writer) const;
  void Read(void* record, const JsonNode& node, JsonReader& reader) const;

  /// The record type of that name, or null. Only described types can be found, so a name from
  /// outside never reaches anything else.
  static const RecordType* Find(std::string_view name);
  /// The description of an object's run-time type, or null.
  static const RecordType* Of(const std::type_info& type);
  /// All described types, by name.
  static std::vector<const RecordType*> All();

 private:
  template <class T>
  friend class RecordBuilder;
  RecordField& AddField(std::string_view name);
  void ReadMember(void* record, std::string_view name, const JsonNode& node,
                  JsonReader& reader) const;

  std::string _name;
  const RecordType* _base = nullptr;
  void* (*_toBase)(void*) = nullptr;
  std::vector<RecordField> _fields;
  Others* (*_others)(void* record) = nullptr;
  bool _isStrict = false;  // see `RecordBuilder::Strict`
  const ValueKind* _kind = nullptr;
  void* (*_create)() = nullptr;
  void* (*_untouched)() = nullptr;
  void (*_destroy)(void*) = nullptr;
};

/// Lists a record type for `Find` and `Of`; RECORD_FIELDS calls it when the program starts.
bool RegisterRecord(const std::type_info& type, const RecordType& (*describe)());

/// A record as what it is at run time: `record` points to the whole of it.
struct ActualRecord {
  const RecordType* type = nullptr;
  void* record = nullptr;
};

/// What a record is, of which `record` may be a base. One of a type that isn't described is taken
/// for its declared type.
template <class T>
ActualRecord Actual(const T& record) {
  T& self = const_cast<T&>(record);
  if constexpr (std::is_polymorphic_v<T>) {
    if (auto* type = RecordType::Of(typeid(self))) return {type, dynamic_cast<void*>(&self)};
  }
  return {&DescribeRecord(&self), &self};
}

/// Stands in for a T that isn't made yet while a text is only checked. Nobody changes it.
template <class T>
T& Untouched() {
  static T value{};
  return value;
}

}  // namespace ambervine
