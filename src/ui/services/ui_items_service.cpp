/*
 * Names goods from one of two text tables and prices them in whole numbers.
 */
#include "ui/services/ui_items_service.h"

#include <cmath>

#include "engine/texts/texts.h"
#include "people/clients/clients_services.h"
#include "production/products/products_service.h"

namespace ambervine::ui {

std::string UIItemsService::GetName(const std::string& itemId) const {
  std::string key = itemId + "_NAME";
  // A key that is in neither table is asked of "PRODUCTS".
  return _texts->Get(key, _texts->Has(key, "RAW_MATERIALS") ? "RAW_MATERIALS" : "PRODUCTS");
}

// A price of 10 and a multiplier of 1.25 give 12.5, rounded to 13.
double UIItemsService::GetPrice(const std::string& itemId) const {
  return std::round(_products->GetItemPrice(itemId) * _guests->GetUsualPayMultiplier());
}

}  // namespace ambervine::ui
