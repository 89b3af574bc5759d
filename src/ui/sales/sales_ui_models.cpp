/*
 * Joins running sales with the packs they sell, and remembers which ones the player has seen. All
 * queries go through ToModel, so a sale whose pack can't be found is missing from the list and
 * doesn't count as new. The seen marks are kept in the preferences.
 */
#include "ui/sales/sales_ui_models.h"

#include <algorithm>

#include "core/text/string_extensions.h"
#include "engine/storage/preferences.h"
#include "engine/texts/culture.h"
#include "kernel/time/server_time_controller.h"
#include "liveops/purchases/sales_use_cases.h"
#include "shell/data/framework_records.h"
#include "ui/shop/shop_ui_models.h"

namespace ambervine::ui {

std::string GetPercentageFormatted(float value) {
  std::string text = Culture::Invariant().Format(value, "0%");
  // Cuts off the last character, the plain percent sign, and adds a smaller one: 0.3 becomes 30%
  // and then 30 with the markup.
  return text.substr(0, text.size() - 1) + "<size=75%>%</size>";
}

std::optional<SaleUIModel> SalesUIModelsService::ToModel(
    const shell::AmbervineSaleDynamicModel& sale) const {
  auto pack = _packs->GetInAppModel(sale.in_app);
  if (!pack) return {};
  return SaleUIModel{
      .saleId = sale.id,
      .icon = pack->cardsAmount > 0 ? "cards" : "basket",
      .discount = pack->discount > 0 ? "-" + GetPercentageFormatted(pack->discount) : "",
      .remainingTime = static_cast<float>(std::max(0, sale.end_time - _serverTime->Time())),
      .inAppId = sale.in_app};
}

std::optional<SaleUIModel> SalesUIModelsService::TryGetSale(const std::string& saleId) const {
  auto sale = _sales->TryGetSale(saleId);
  return sale ? ToModel(*sale) : std::nullopt;
}

std::vector<SaleUIModel> SalesUIModelsService::GetActiveSales() const {
  std::vector<SaleUIModel> models;
  for (const auto& sale : _sales->GetActiveSales()) {
    if (auto model = ToModel(*sale)) models.push_back(*std::move(model));
  }
  return models;
}

/// Marked by the sale's id and looked up by the pack's: they differ in case only.
bool SalesUIModelsService::AreNewSales() const {
  return std::ranges::any_of(GetActiveSales(), [this](const SaleUIModel& sale) {
    return !_preferences->Has(core::StringExtensions::ToUpper(sale.inAppId));
  });
}

void SalesUIModelsService::SetSaleAsViewed(const std::string& saleId) {
  // AreNewSales asks whether the key exists, so the stored 1 has no meaning of its own.
  _preferences->SetInt(core::StringExtensions::ToUpper(saleId), 1);
}

}  // namespace ambervine::ui
