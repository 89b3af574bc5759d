/*
 * Picks the icons to show for stored things, going round the kinds one unit at a time.
 */
#include "people/game/held_items.h"

#include "production/data/production_records.h"
#include "zones/storage/storage_container.h"

namespace ambervine::people {

std::vector<std::string> HeldItems::InSight(const zones::StorageRawData& storage, int most) const {
  std::vector<std::string> icons;
  // With most = 3, three of A and one of B give A, B, A.
  for (int units = 1; units <= most; ++units) {
    for (const auto& [id, amount] : storage.Items()) {
      const production::ItemGameStaticModel* item = amount >= units ? _items->Get(id) : nullptr;
      if (item && std::ssize(icons) < most) icons.push_back(item->icon);
    }
  }
  return icons;
}

}  // namespace ambervine::people
