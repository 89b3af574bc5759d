/*
 * Registers record descriptions and uses them to write records as JSON and to read JSON onto them
 * in place. Registration stores only a function for each C++ type; descriptions are fetched on
 * look-up. Records travel as untyped pointers, so every step to a base description must also
 * convert the pointer with _toBase. Writing follows the fields, base first, while reading follows
 * the members of the text and looks for each in the type itself before its base.
 */
#include "engine/records/record_type.h"

#include <algorithm>
#include <map>
#include <stdexcept>
#include <typeindex>
#include <unordered_map>

#include "engine/records/json_node.h"
#include "engine/records/values.h"

namespace ambervine {

namespace {

using Describe = const RecordType& (*)();

std::unordered_map<std::type_index, Describe>& ByType() {
  // Made on the first call, so registrations from other source files work in whatever order their
  // static objects are initialized.
  static std::unordered_map<std::type_index, Describe> types;
  return types;
}

/// Made on first use, when every type has been registered. Null stands for a name that several
/// have.
const std::map<std::string, const RecordType*, std::less<>>& ByName() {
  // Filled once, so Find doesn't know a type that is registered after the first look-up by name.
  static const auto names = [] {
    std::map<std::string, const RecordType*, std::less<>> types;
    for (const auto& [type, describe] : ByType()) {
      const RecordType& record = describe();
      auto [entry, isNew] = types.emplace(record.Name(), &record);
      if (!isNew) entry->second = nullptr;
    }
    return types;
  }();
  return names;
}

}  // namespace

bool RegisterRecord(const std::type_info& type, const RecordType& (*describe)()) {
  return ByType().emplace(type, describe).second;
}

RecordType::RecordType(void (*describe)(RecordType& type)) {
  describe(*this);
}
RecordType::~RecordType() = default;

RecordField& RecordType::AddField(std::string_view name) {
  // The reference holds only until the next AddField, which may move the fields.
  RecordField& field = _fields.emplace_back();
  field.name = name;
  return field;
}

const RecordType* RecordType::Find(std::string_view name) {
  auto found = ByName().find(name);
  if (found == ByName().end()) return nullptr;
  if (!found->second) throw std::logic_error("Two records are called " + found->first);
  return found->second;
}

const RecordType* RecordType::Of(const std::type_info& type) {
  auto found = ByType().find(type);
  return found == ByType().end() ? nullptr : &found->second();
}

std::vector<const RecordType*> RecordType::All() {
  std::vector<const RecordType*> all;
  for (const auto& [type, describe] : ByType()) all.push_back(&describe());
  // The hash map has no useful order of its own.
  std::sort(all.begin(), all.end(),
            [](const RecordType* a, const RecordType* b) { return a->Name() < b->Name(); });
  return all;
}

bool RecordType::IsA(const RecordType& other) const {
  for (const RecordType* type = this; type; type = type->_base) {
    // Compared by address, so a type must have a single description.
    if (type == &other) return true;
  }
  return false;
}

const RecordField* RecordType::FindField(std::string_view name) const {
  for (const RecordField& field : _fields) {
    if (field.name == name) return &field;
  }
  return _base ? _base->FindField(name) : nullptr;
}

RecordType::Others* RecordType::OthersOf(void* record) const {
  // The nearest type with a store wins, and the store is asked with a pointer to that very type.
  if (_others) return _others(record);
  return _base ? _base->OthersOf(_toBase(record)) : nullptr;
}

void* RecordType::ToBase(void* record, const RecordType& base) const {
  const RecordType* type = this;
  for (; type != &base; type = type->_base) {
    // The chain ended without meeting the base, so the record is none of that kind.
    if (!type->_base) return nullptr;
    record = type->_toBase(record);
  }
  return record;
}

void RecordType::Write(const void* record, JsonWriter& writer) const {
  writer.BeginObject();
  WriteMembers(record, writer);
  writer.EndObject();
}

void RecordType::WriteMembers(const void* record, JsonWriter& writer) const {
  // The accessors take a mutable pointer, but writing changes nothing through it.
  void* self = const_cast<void*>(record);
  // The base adds its members to the same open object, and its own undescribed ones too, so only
  // this type's store is left for the end.
  if (_base) _base->WriteMembers(_toBase(self), writer);
  for (const RecordField& field : _fields) {
    if (field.write) {
      // No key has been written here; the operation gets the name to write it itself.
      field.write(record, field.name, writer);
    } else if (field.member) {
      const void* value = field.member(self);
      if ((writer.skipsNone || field.isLeftOutWhenNone) && field.kind->isNone(value)) continue;
      writer.Key(field.name);
      field.kind->write(value, writer);
    }
  }
  if (!_others) return;
  for (const auto& [name, value] : *_others(self)) {
    if (value.IsNone()) continue;
    writer.Key(name);
    JsonValue<Value>::Write(value, writer);
  }
}

void RecordType::Read(void* record, const JsonNode& node, JsonReader& reader) const {
  if (node.GetKind() != JsonNode::Kind::Object) reader.FailKind("an object", node);
  struct Strictness {
    // Restores the setting on an exception too, so strictness ends with this record.
    ~Strictness() { reader.leavesOutUnfit = before; }
    JsonReader& reader;
    bool before = reader.leavesOutUnfit;
  } strictness{reader};
  // A strict record is not read in part: an error inside it passes through to the nearest
  // enclosing ReadPart that leaves out what doesn't fit.
  if (_isStrict) reader.leavesOutUnfit = false;
  for (int i = 0, count = node.Size(); i < count; ++i) {
    std::string_view name = node.MemberName(i);
    JsonReader::Step step(reader, name);
    // "$type" never lands in the store. Without a store, an unknown member goes to ReadMember,
    // which refuses or ignores it; with one, refusesUnknown has no effect on it.
    Others* others = name == "$type" || FindField(name) ? nullptr : OthersOf(record);
    if (!others) {
      reader.ReadPart(node.Member(i), [&] { ReadMember(record, name, node.Member(i), reader); });
    } else if (!reader.isChecking) {
      JsonValue<Value>::Read((*others)[std::string(name)], node.Member(i), reader);
    }
  }
}

void RecordType::ReadMember(void* record, std::string_view name, const JsonNode& node,
                            JsonReader& reader) const {
  for (const RecordField& field : _fields) {
    if (field.name != name) continue;
    if (field.read) {
      field.read(record, node, reader);
    } else if (field.member) {
      field.kind->read(field.member(record), node, reader);
    }
    // A field with neither operation nor member still counts as known, so its member in the text
    // is skipped without an error.
    return;
  }
  if (_base) return _base->ReadMember(_toBase(record), name, node, reader);
  // Reached only at the root of the chain, after every base has been searched.
  if (reader.refusesUnknown && name != "$type") reader.Fail("there is no such member");
}

}  // namespace ambervine
