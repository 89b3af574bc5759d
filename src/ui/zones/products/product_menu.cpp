/*
 * Fills the bubble that tells of a product, and leads on from it to research or to what else is
 * needed. ShowMenu keeps the product's id, and OnItemGenerated and Go ask the service for the
 * model again by that id, so both go by the present state, not by that at opening. Fill sets shown
 * states as well as texts, since the same widgets serve one product after another.
 */
#include "ui/zones/products/product_menu.h"

#include <algorithm>

#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "ui/navigation/navigation_service.h"
#include "ui/zones/build/requirements_menu.h"
#include "ui/zones/models/need_texts.h"

namespace ambervine::ui {

ProductInfo::ProductInfo() {
  Object().GetElementGroup()->blocksPointers = true;  // it has a button
}

std::string ProductInfo::Text(const char* key) const {
  return _texts->Get(key, "UI");
}

void ProductInfo::Fill(const ProductInfoModel& model) {
  picture.picture = model.icon;
  name.text = model.name;
  stars.Set(model.quality, model.maxQuality);
  stars.SetShown(!model.isLocked && model.maxQuality > 0);
  price.SetShown(!model.price.empty());
  coin.picture = "coin";
  amount.text = model.price;
  tickets.SetShown(!model.tickets.empty());
  tickets.Set("ticket", model.tickets);
  made.Fill(model.made);
  FillNext(model);
}

// The bar and the note take turns: the bar shows for an unlocked product below its best quality,
// the note for a locked or finished one.
void ProductInfo::FillNext(const ProductInfoModel& model) {
  bool isImproving = !model.isLocked && !model.IsMaxLevel();
  next.SetShown(model.canUpgrade);
  sold.SetShown(isImproving);
  // 34 sales of 50 fill 0.68 of the bar. Surplus sales stop at 1, and a need of zero gives a full
  // bar instead of a division by zero.
  sold.value =
      model.neededSales > 0
          ? std::min(1.0f, static_cast<float>(model.sold) / static_cast<float>(model.neededSales))
          : 1;
  sold.caption.text = core::StringExtensions::Fill(Text("UI_SOLD"), std::to_string(model.sold),
                                                   std::to_string(model.neededSales));
  note.SetShown(!isImproving);
  note.text = model.need       ? NeedTexts(*_texts, *model.need).whole
              : model.isLocked ? Text("UI_RESEARCH_IT_FIRST")
                               : Text("UI_INVESTIGATIONS_QUALITY_MAXED_DESC");
  // A finished product gets no button. A locked one loses it only when its need has no way to go.
  improve.SetShown(isImproving || (model.isLocked && (!model.need || model.need->HasWay())));
  improve.Set("", Text(model.isLocked ? "UI_GO" : "UI_IMPROVE"));
}

// What it does

Tween ProductMenuController::ShowMenu(const std::string& productId, const Widget* button) {
  // For an unknown product this returns before _productId changes, so the former id stays.
  auto model = _products->GetProduct(productId);
  if (!model) return {};
  _productId = productId;
  menu->info.Fill(*model);
  menu->PutOver(button);
  return AmbervineMenuController::ShowMenu();
}

void ProductMenuController::OnItemGenerated(const std::string&) {
  if (auto model = _products->GetProduct(_productId)) menu->info.Fill(*model);
}

void ProductMenuController::SubscribeToEventsInternal() {
  Listen(menu->info.improve, [this] { Go(); });
}

void ProductMenuController::Go() {
  auto model = _products->GetProduct(_productId);
  if (!model) return;
  // A need comes before the research, in the same order as in the note.
  if (model->need) return GoTo(*_navigation, *model->need);
  _navigation->Navigate("NOTIFICATION", model->researchId,
                        NavigationConstants::SOURCE_TYPE_NOTIFICATION,
                        NavigationConstants::TARGET_TYPE_RESEARCH);
}

}  // namespace ambervine::ui
