/*
 * Cleans an item id for services that are strict about it: "Gems & Gold" becomes "GemsAndGold".
 */
#include "core/analytics/events.h"

namespace ambervine::core {

std::string BusinessEvent::ValidItemId() const {
  std::string id = ItemId;
  std::erase(id, ' ');
  for (auto at = id.find('&'); at != std::string::npos; at = id.find('&', at)) {
    id.replace(at, 1, "And");
  }
  return id;
}

}  // namespace ambervine::core
