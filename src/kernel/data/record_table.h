#pragma once

#include <memory>
#include <string>

#include "engine/base/table.h"
#include "engine/records/record_type.h"

namespace ambervine::kernel {

/// What becomes of the records that are held when a table is read.
enum class TableReading {
  Fill,     // a record that is held takes the members that the text has
  Merge,    // it also takes the first value of every number and flag that the text lacks
  Replace,  // it goes
};

/// Records by id, of a type that the game may extend: the framework knows them as T, and what is
/// read becomes the type that the game chose.
template <class T>
class RecordTable : public Table<std::string, std::shared_ptr<T>> {
 public:
  explicit RecordTable(TableReading reading = TableReading::Fill) : reading(reading) {}
  const TableReading reading;

  /// New records are made as `Extended`, which derives from T.
  template <class Extended>
  void Holds() {
    _held = &DescribeRecord(static_cast<const Extended*>(nullptr));
  }
  const RecordType& Held() const {
    return _held ? *_held : DescribeRecord(static_cast<const T*>(nullptr));
  }

  /// The record of an id, or null.
  T* Get(std::string_view id) const {
    const std::shared_ptr<T>* found = this->Find(id);
    return found ? found->get() : nullptr;
  }
  /// Puts a record under an id, in place of the one there. One of another type than is held becomes
  /// none.
  void Put(const std::string& id, std::shared_ptr<T> record) {
    bool fits = record && Actual(*record).type->IsA(Held());
    this->insert_or_assign(id, fits ? std::move(record) : nullptr);
  }

 private:
  const RecordType* _held = nullptr;
};

/// A table of the game data; see `GAME_TABLE`.
template <class Row>
using GameTable = RecordTable<Row>;

}  // namespace ambervine::kernel
