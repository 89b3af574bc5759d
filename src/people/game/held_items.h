#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "kernel/data/record_table.h"

namespace ambervine::production {
struct ItemGameStaticModel;
}
namespace ambervine::zones {
class StorageRawData;
}

namespace ambervine::people {

/// Which of the things that somebody has are seen, on a tray as on a table.
class HeldItems {
 public:
  /// Their icons, so many at most: one of each kind before another one of any.
  std::vector<std::string> InSight(const zones::StorageRawData& storage, int most) const;

 private:
  Inject<kernel::GameTable<production::ItemGameStaticModel>> _items{"kitchenItems"};
};

}  // namespace ambervine::people
