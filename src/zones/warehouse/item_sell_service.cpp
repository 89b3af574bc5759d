/*
 * Turns items into money at the product's warehouse price times the amount; a sale credits exactly
 * what CalculateSellCost gives and touches no stock.
 */
#include "zones/warehouse/item_sell_service.h"

#include "economy/currencies/currency_service.h"
#include "production/products/products_service.h"

namespace ambervine::zones {

double ItemSellService::CalculateSellCost(const std::string& itemId, int amount) const {
  return _products->GetItemPriceFromWarehouseSell(itemId) * amount;
}

void ItemSellService::SellItem(const std::string& itemId, int amount) {
  _currencies->MoneyController().AddAmount(CalculateSellCost(itemId, amount));
}

}  // namespace ambervine::zones
