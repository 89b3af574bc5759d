#pragma once

#include <functional>
#include <string>

#include "engine/records/value.h"

namespace ambervine::core {

/// Saved records that nobody can take now, because the game data lack their owner or nobody knows
/// their type. They are written again with every save, so that nothing is lost, and find their
/// owner once it is back.
///
///     void LoadSaveModel(const Value& saved) override {
///       _kept.Load(saved, [this](const std::string& id, const Value& record) {
///         TipJar* jar = Find(id);
///         if (jar) FillFromSaved(record, jar->model);
///         return jar != nullptr;
///       });
///     }
///     Value GenerateSaveModel() const override { return _kept.With(ToValue(_models)); }
class KeptRecords {
 public:
  /// Places a record. The id is empty where records are a list. Answers whether it has an owner;
  /// one that throws, since it can't be read, is kept, too.
  using Place = std::function<bool(const std::string& id, const Value& record)>;

  /// Hands over each record of an object or a list, and forgets those of an earlier load.
  void Load(const Value& saved, const Place& place);
  /// The records of the owners that are there, with those that are kept. An owner's own record
  /// counts.
  Value With(Value generated) const;
  bool IsEmpty() const { return _kept.IsNone(); }

 private:
  Value _kept;
};

}  // namespace ambervine::core
