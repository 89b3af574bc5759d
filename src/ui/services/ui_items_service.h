#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine {
class Texts;
}
namespace ambervine::production {
class IProductsService;
}

namespace ambervine::ui {

/// What goods are called on the screens, and how they look there: dishes as the city draws them.
class UIItemsService final {
 public:
  std::string GetName(const std::string& itemId) const;
  /// For an `Icon`; empty when there is no such item.
  std::string GetIcon(const std::string& itemId) const;

 private:
  Inject<Texts> _texts;
  Inject<production::IProductsService> _products;
};

}  // namespace ambervine::ui
