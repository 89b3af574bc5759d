/*
 * Fills and shows the popup for a new product, then lets the caller go on once it is hidden.
 * ShowMenu keeps the caller's callback in _onHidden, and the onHide listener from
 * InitializeInternal runs it.
 */
#include "ui/zones/products/new_product.h"

#include "engine/texts/texts.h"
#include "shell/screens/ui_ports.h"
#include "tutorial/tutorial_ports.h"

namespace ambervine::ui {

void NewProduct::Fill(const NewProductModel& model) {
  const ProductInfoModel& product = model.product;
  title.text = _texts->Get("UI_NEW_DISH", "UI");
  picture.picture = product.icon;
  name.text = product.name;
  price.SetShown(!product.price.empty());
  coin.picture = "coin";
  amount.text = product.price;
  made.Fill(product.made);
  levels.SetShown(model.zoneLevel > 0);
  // At level 3 the row reads 2 » 3; at level 1 there is no earlier level, so just the 1 remains.
  // Level 0 hides the whole row.
  const bool isFirst = model.zoneLevel == 1;
  station.text = model.station;
  before.text = std::to_string(model.zoneLevel - 1);
  before.SetShown(!isFirst);
  arrow.text = "»";
  arrow.SetShown(!isFirst);
  now.text = std::to_string(model.zoneLevel);
  accept.Set("", _texts->Get("UI_GREAT", "UI"));
}

void NewProduct::PostShow() {
  AmbervineMenu::PostShow();
  _tutorials->TryStartTutorial({"NEW_TUT_FISHING_FARM_1", "NEW_TUT_SUPPLIERS_1"});
}

void NewProductController::InitializeInternal() {
  Listen(menu->onHide, [this](auto&) {
    // The member is emptied before the call, so the callback runs once and may itself show this
    // menu with a new callback.
    if (auto onHidden = std::exchange(_onHidden, {})) onHidden();
  });
}

Tween NewProductController::ShowMenu(const std::string& productId, std::function<void()> onHidden) {
  auto model = _products->GetNewProduct(productId);
  if (!model) {
    // Without a model nothing will be hidden later, so the callback runs at once and the caller
    // isn't left waiting.
    if (onHidden) onHidden();
    return {};
  }
  menu->Fill(*model);
  _notices->Dismiss(model->researchId, "Finished");  // now he knows
  _onHidden = std::move(onHidden);
  return AmbervineMenuController::ShowMenu();
}

}  // namespace ambervine::ui
