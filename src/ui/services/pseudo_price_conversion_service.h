#pragma once

#include <string>

namespace ambervine::ui {

/// What packs of the shop cost in the money of the player's country. Their prices come so already.
class PseudoPriceConversionService final {
 public:
  std::string TryConvertToRealPrice(const std::string& price) const { return price; }
};

}  // namespace ambervine::ui
