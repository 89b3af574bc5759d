#include "sample/screens/example_sales_menu.h"

#include "engine/tweens/tweens.h"
#include "generic/model/sale.h"
#include "generic/sales/sales_system.h"
#include "kernel/data/data_warehouse.h"
#include "ui/menus/ui_animations.h"

namespace ambervine::sample {

namespace {
constexpr float kSalesBelow = 200, kSalesSeconds = 0.2f;
}

void SaleButton::Fill(const std::shared_ptr<generic::Sale>& sale) {
  _saleId = sale->GetId();
  label.text = _saleId;
  mark.SetShown(false);
}

void SaleButton::ShowResult(bool isBought) {
  mark.picture = isBought ? "✅" : "❌";
  mark.SetShown(true);
}

ExampleSalesMenu::ExampleSalesMenu() {
  close.Set("", "OK");
  closeButton = close;
  sales.onMade = [this](SaleButton& button) {
    Listen(button, [this, &button] {
      _salesSystem->Purchase(
          button.SaleId(),
          [this, &button](auto&) {
            Refresh();
            button.ShowResult(true);
          },
          [&button] { button.ShowResult(false); });
    });
  };
}

void ExampleSalesMenu::Refresh() {
  sales.Fill(_store->Find([](const generic::Sale&) { return true; }));
}

Tween ExampleSalesMenu::ShowInternal() {
  return ui::UIAnimations(*_tweens).AppearVertical(_canvasGroup, kSalesBelow, 0, kSalesSeconds);
}

Tween ExampleSalesMenu::HideInternal() {
  return ui::UIAnimations(*_tweens).DisappearVertical(_canvasGroup, 0, kSalesBelow, kSalesSeconds);
}

}  // namespace ambervine::sample
