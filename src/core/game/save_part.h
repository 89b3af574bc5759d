#pragma once

#include "engine/records/value.h"

namespace ambervine::core {

/// What a domain keeps in the save document. It is bound under the name that it has there:
///
///     container.Role<TipJarSystem, core::ISavePart>("tipJar");
///
/// `src/game/save/save_order.h` lists the names in the order in which they are restored.
/// Records whose owner is missing now are kept by `KeptRecords`.
class ISavePart {
 public:
  virtual ~ISavePart() = default;
  /// That of a new game; none: nothing is written.
  virtual Value GenerateDefaultSaveModel() const { return {}; }
  /// None: what the document has stays.
  virtual Value GenerateSaveModel() const { return {}; }
  /// None when the document lacks it.
  virtual void LoadSaveModel(const Value& /*saved*/) {}
  /// Once every part was loaded.
  virtual void PostLoad() {}
};

}  // namespace ambervine::core
