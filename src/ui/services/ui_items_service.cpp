#include "ui/services/ui_items_service.h"

#include "engine/texts/texts.h"

namespace ambervine::ui {

std::string UIItemsService::GetName(const std::string& itemId) const {
  std::string key = itemId + "_NAME";
  return _texts->Get(key, _texts->Has(key, "RAW_MATERIALS") ? "RAW_MATERIALS" : "PRODUCTS");
}

}  // namespace ambervine::ui
