/*
 * Works out what is special about a VIP offer and fills the widget that shows it. The offer's
 * content decides which form the model takes: a text for one that fills up, a multiplier with its
 * duration, or a list of goods with an amount. Whatever doesn't apply stays empty, and the widget
 * hides empty texts.
 */
#include "ui/gifts/vip_area.h"

#include "core/formatting/number_formatting.h"
#include "core/formatting/short_time.h"
#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "liveops/vips/vips_system.h"
#include "shell/numbers/prettifier_service.h"
#include "ui/services/ui_icon_service.h"
#include "ui/services/ui_items_service.h"

namespace ambervine::ui {

std::optional<VipAreaUIModel> VipAreaUIModelsService::GetModel(const std::string& vipId) const {
  const liveops::IVipController* vip = _vips->GetVip(vipId);
  if (!vip) return {};
  const liveops::VipContent content = vip->Content();
  // The order of these checks ranks the forms: fillsUp wins over a duration, and a duration over
  // items.
  if (content.fillsUp) return VipAreaUIModel{.amount = _texts->Get("UI_MAX_LEVEL", "UI")};
  if (content.duration > 0) {
    return VipAreaUIModel{
        .description = core::StringExtensions::Fill(_texts->Get("UI_" + vipId + "_DESC", "UI"),
                                                    core::ShortTime(*_texts, content.duration)),
        .amount = "x" + core::FloatExtensions::ToDotSeparated(content.multiplier, "N0")};
  }
  VipAreaUIModel model;
  for (const auto& [item, amount] : content.items) {
    // An amount of 5 shows as "5"; at 0 or below the item's name stands in its place.
    model.elements.push_back(
        {_icons->GetItemIcon(item), amount > 0 ? std::to_string(amount) : _items->GetName(item)});
  }
  if (vip->Amount() > 0) model.amount = _numbers->ToShortNumber(vip->Amount());
  return model;
}

void VipCustomAreaWidget::Fill(const VipAreaUIModel& model) {
  description.text = model.description;
  description.SetShown(!model.description.empty());
  amount.text = model.amount;
  amount.SetShown(!model.amount.empty());
  elements.Fill(model.elements);
}

}  // namespace ambervine::ui
