#pragma once

// Include this where a record has fields of type RecordTable.

#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "kernel/data/record_table.h"

namespace ambervine {

template <class T>
struct JsonValue<kernel::RecordTable<T>> {
  static void Write(const kernel::RecordTable<T>& value, JsonWriter& writer) {
    writer.BeginObject();
    for (const auto& [id, record] : value) {
      writer.Key(id);
      if (record) {
        detail::WritePolymorphic(value.Held(), Actual(*record), writer);
      } else {
        writer.Null();
      }
    }
    writer.EndObject();
  }

  static void Read(kernel::RecordTable<T>& value, const JsonNode& node, JsonReader& reader) {
    using kernel::TableReading;
    if (node.IsNull()) return;
    if (node.GetKind() != JsonNode::Kind::Object) reader.FailKind("an object", node);
    if (value.reading == TableReading::Replace && !reader.isChecking) value.clear();
    for (int i = 0, count = node.Size(); i < count; ++i) {
      if (node.Member(i).IsNull()) continue;
      JsonReader::Step step(reader, node.MemberName(i));
      reader.ReadPart(node.Member(i), [&] {
        ReadRecord(value, std::string(node.MemberName(i)), node.Member(i), reader);
      });
    }
  }

 private:
  static void ReadRecord(kernel::RecordTable<T>& value, const std::string& id, const JsonNode& node,
                         JsonReader& reader) {
    if (reader.isChecking) return value.Held().Read(value.Held().Untouched(), node, reader);
    // A copy, as who hears of a change may remove the record.
    const std::shared_ptr<T> held = value[id];
    if (held && value.reading == kernel::TableReading::Fill) return ReadJson(*held, node, reader);
    std::shared_ptr<T> made = Make(value);
    ReadJson(*made, node, reader);
    if (held) {
      // First what was read with the numbers and flags that it lacks, then what it says of empty
      // texts and lists.
      JsonOptions options{.skipsNone = true, .writesTypes = false, .refusesEarlyDates = false};
      FillFromJson(ToJson(*made, options), *held);
      ReadJson(*held, node, reader);
    } else {
      value[id] = std::move(made);
    }
  }
  static std::shared_ptr<T> Make(const kernel::RecordTable<T>& value) {
    const RecordType& base = DescribeRecord(static_cast<const T*>(nullptr));
    return std::shared_ptr<T>(static_cast<T*>(value.Held().ToBase(value.Held().Create(), base)));
  }
};

}  // namespace ambervine
