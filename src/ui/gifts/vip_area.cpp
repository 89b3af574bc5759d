#include "ui/gifts/vip_area.h"

#include "core/formatting/number_formatting.h"
#include "core/formatting/short_time.h"
#include "core/text/string_extensions.h"
#include "engine/base/table.h"
#include "engine/texts/texts.h"
#include "liveops/vips/more_vip_kinds.h"
#include "liveops/vips/vip_kinds.h"
#include "production/garden/patch_zone.h"
#include "production/garden/plot_zone.h"
#include "production/oven/oven_system.h"
#include "shell/numbers/prettifier_service.h"
#include "ui/services/ui_icon_service.h"
#include "ui/services/ui_items_service.h"
#include "zones/suppliers/suppliers_system.h"

namespace ambervine::ui {

/// One for each kind of goods, in the order in which they are met.
template <class Sources, class ItemOf, class AmountOf>
std::vector<Chip::Model> VipAreaUIModelsService::Group(const Sources& sources, ItemOf itemOf,
                                                       AmountOf amountOf) const {
  Table<std::string, int> amounts;
  for (const auto* source : sources) amounts[itemOf(*source)] += amountOf(*source);
  std::vector<Chip::Model> elements;
  for (const auto& [item, amount] : amounts) {
    elements.push_back({_icons->GetItemIcon(item), std::to_string(amount)});
  }
  return elements;
}

std::optional<VipAreaUIModel> VipAreaUIModelsService::GetModel(const std::string& vipId) const {
  const liveops::IVipController* vip = _vips->GetVip(vipId);
  if (!vip) return {};
  if (vipId == liveops::WaterVipController::ID) {
    return VipAreaUIModel{.amount = _texts->Get("UI_MAX_LEVEL", "UI")};
  }
  if (auto* kitchen = dynamic_cast<const liveops::BoostKitchenVipController*>(vip)) {
    return VipAreaUIModel{
        .description = core::StringExtensions::Fill(_texts->Get("UI_" + vipId + "_DESC", "UI"),
                                                    core::ShortTime(*_texts, kitchen->Duration())),
        .amount = "x" + core::FloatExtensions::ToDotSeparated(kitchen->Multiplier(), "N0")};
  }
  if (auto* crops = dynamic_cast<const liveops::InstantCropsVipController*>(vip)) {
    return VipAreaUIModel{
        .elements = Group(
            crops->AffectedPlots(),
            [](const auto& plot) { return plot.Patch()->PatchModel().CropId(); },
            [](const auto& plot) { return plot.Patch()->CalculateAmountGenerated(false); })};
  }
  if (auto* suppliers = dynamic_cast<const liveops::InstantSuppliersVipController*>(vip)) {
    return VipAreaUIModel{.elements = Group(
                              suppliers->AffectedSuppliers(),
                              [](const auto& supplier) { return supplier.Product(); },
                              [](const auto& supplier) { return supplier.Amount(); })};
  }
  if (dynamic_cast<const liveops::OvenVipController*>(vip)) {
    const production::OvenRecipeModel* recipe = _oven->ActiveRecipe();
    if (!recipe) return VipAreaUIModel{};
    const std::string& item = recipe->Item().Id;
    return VipAreaUIModel{.elements = {{_icons->GetItemIcon(item), _items->GetName(item)}}};
  }
  if (vip->Amount() <= 0) return VipAreaUIModel{};
  return VipAreaUIModel{.amount = _numbers->ToShortNumber(vip->Amount())};
}

void VipCustomAreaWidget::Fill(const VipAreaUIModel& model) {
  description.text = model.description;
  description.SetShown(!model.description.empty());
  amount.text = model.amount;
  amount.SetShown(!model.amount.empty());
  elements.Fill(model.elements);
}

}  // namespace ambervine::ui
