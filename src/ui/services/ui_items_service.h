#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine {
class Texts;
}
namespace ambervine::people {
class ClientsBonusesService;
}
namespace ambervine::production {
class IProductsService;
}

namespace ambervine::ui {

/// What goods are called on the screens, and what they bring.
class UIItemsService final {
 public:
  std::string GetName(const std::string& itemId) const;
  /// That guests usually pay.
  double GetPrice(const std::string& itemId) const;

 private:
  Inject<Texts> _texts;
  Inject<people::ClientsBonusesService> _guests;
  Inject<production::IProductsService> _products;
};

}  // namespace ambervine::ui
