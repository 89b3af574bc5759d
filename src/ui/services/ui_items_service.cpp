#include "ui/services/ui_items_service.h"

#include <algorithm>
#include <cctype>

#include "engine/texts/texts.h"
#include "production/products/products_service.h"

namespace ambervine::ui {

std::string UIItemsService::GetName(const std::string& itemId) const {
  std::string key = itemId + "_NAME";
  return _texts->Get(key, _texts->Has(key, "RAW_MATERIALS") ? "RAW_MATERIALS" : "PRODUCTS");
}

std::string UIItemsService::GetIcon(const std::string& itemId) const {
  bool isDish = std::ranges::any_of(
      _products->Recipes(), [&](const auto& entry) { return entry.second.Item->Id == itemId; });
  if (!isDish) return _products->GetIconName(itemId);
  std::string dish = "dish:";
  for (char letter : itemId) dish += static_cast<char>(std::tolower(letter));
  return dish;
}

}  // namespace ambervine::ui
