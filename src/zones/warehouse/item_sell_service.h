#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine::economy {
class ICurrencyService;
}
namespace ambervine::production {
class IProductsService;
}

namespace ambervine::zones {

/// What the player gets for items. Whoever sells takes them out of his storage himself.
class IItemSellService {
 public:
  virtual ~IItemSellService() = default;
  virtual void SellItem(const std::string& itemId, int amount) = 0;
  virtual double CalculateSellCost(const std::string& itemId, int amount) const = 0;
};

class ItemSellService final : public IItemSellService {
 public:
  void SellItem(const std::string& itemId, int amount) override;
  double CalculateSellCost(const std::string& itemId, int amount) const override;

 private:
  Inject<production::IProductsService> _products;
  Inject<economy::ICurrencyService> _currencies;
};

}  // namespace ambervine::zones
