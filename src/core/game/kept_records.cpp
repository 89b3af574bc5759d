/*
 * Holds on to saved records that found no owner while loading, so that the next save can write
 * them back.
 */
#include "core/game/kept_records.h"

#include <utility>

#include "engine/base/log.h"
#include "engine/records/json_node.h"

namespace ambervine::core {

void KeptRecords::Load(const Value& saved, const Place& place) {
  // Starts empty, so nothing from an earlier load remains.
  _kept = {};
  if (!saved.IsNone() && !saved.IsObject() && !saved.IsList()) {
    throw JsonError("expected records");
  }
  auto isPlaced = [&](const std::string& id, const Value& record) {
    bool hasOwner = false;
    // A record that can't be read is kept just like one without an owner.
    bool isRead = Guarded("The saved record " + id, [&] { hasOwner = place(id, record); });
    return isRead && hasOwner;
  };
  for (const Value::Member& member : saved.Members()) {
    if (!isPlaced(member.name, member.value)) _kept.Set(member.name, member.value);
  }
  for (const Value& record : saved.Items()) {
    // List entries have no name, hence the empty id.
    if (!isPlaced("", record)) _kept.Append(record);
  }
}

Value KeptRecords::With(Value generated) const {
  for (const Value::Member& member : _kept.Members()) {
    // A freshly generated record wins over a kept one of the same name.
    if (generated[member.name].IsNone()) generated.Set(member.name, member.value);
  }
  for (const Value& record : _kept.Items()) generated.Append(record);
  return generated;
}

}  // namespace ambervine::core
