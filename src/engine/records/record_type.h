#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

namespace ambervine {

class JsonNode;
class JsonReader;
class JsonWriter;

/// How the values of one C++ type are read and written, without naming the type.
struct ValueKind {
  void (*write)(const void* value, JsonWriter& writer);
  /// Reads onto the value, in place. While the reader is checking, the value may be null.
  void (*read)(void* value, const JsonNode& node, JsonReader& reader);
  bool (*isNone)(const void* value);
};

/// One field of a record: a member, or a pair of operations that stand for one.
struct RecordField {
  std::string name;
  const ValueKind* kind = nullptr;
  void* (*member)(void* record) = nullptr;
  // Instead of a member:
  void (*write)(const void* record, JsonWriter& writer) = nullptr;
  void (*read)(void* record, const JsonNode& node, JsonReader& reader) = nullptr;
};

/// The description of a record: its fields in declared order, those of its base first.
class RecordType {
 public:
  /// The type's own name, or the one that stored texts know it by.
  const std::string& Name() const { return _name; }
  const RecordType* Base() const { return _base; }
  bool IsA(const RecordType& other) const;
  /// Its own fields, without those of its base.
  const std::vector<RecordField>& Fields() const { return _fields; }
  /// The field of that name, here or in the base, or null.
  const RecordField* FindField(std::string_view name) const;

  bool IsCreatable() const { return _create != nullptr; }
  /// A new record, as a pointer to exactly this type; null for an abstract one.
  void* Create() const { return _create ? _create() : nullptr; }
  void Destroy(void* record) const { _destroy(record); }
  /// From a pointer to exactly this type to one to a base.
  void* ToBase(void* record, const RecordType& base) const;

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
  void ReadMember(void* record, std::string_view name, const JsonNode& node,
                  JsonReader& reader) const;

  std::string _name;
  const RecordType* _base = nullptr;
  void* (*_toBase)(void*) = nullptr;
  std::vector<RecordField> _fields;
  void* (*_create)() = nullptr;
  void (*_destroy)(void*) = nullptr;
};

/// Lists a record type for `Find` and `Of`; RECORD_FIELDS calls it when the program starts.
bool RegisterRecord(const std::type_info& type, const RecordType& (*describe)());

/// The description of what the object is at run time, as far as that is described.
template <class T>
const RecordType& ActualType(const T& record) {
  if constexpr (std::is_polymorphic_v<T>) {
    if (const RecordType* type = RecordType::Of(typeid(record))) return *type;
  }
  return DescribeRecord(&record);
}

/// The whole object, of which `record` may be a base.
template <class T>
void* MostDerived(T* record) {
  if constexpr (std::is_polymorphic_v<T>) {
    return dynamic_cast<void*>(record);
  } else {
    return record;
  }
}

}  // namespace ambervine
