#include "sample/screens/example_sales_menu.h"

#include "generic/model/sale.h"
#include "generic/sales/sales_system.h"
#include "kernel/data/data_warehouse.h"

namespace ambervine::sample {

void SaleButton::Fill(const std::shared_ptr<generic::Sale>& sale) {
  _saleId = sale->GetId();
  label.text = _saleId;
  mark.SetShown(false);
}

void SaleButton::ShowResult(bool isBought) {
  mark.picture = isBought ? "✅" : "❌";
  mark.SetShown(true);
}

ExampleSalesMenu::ExampleSalesMenu() : SlidingMenu(200) {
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

}  // namespace ambervine::sample
