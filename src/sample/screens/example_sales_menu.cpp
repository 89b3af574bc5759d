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
      auto end = [this, &button](bool isBought) {
        _messageBus->Notify(SaleCompletedEvent());
        button.ShowResult(isBought);
      };
      _salesSystem->Purchase(
          button.SaleId(), [end](auto&) { end(true); }, [end] { end(false); });
    });
  };
}

void ExampleSalesMenu::PreShow() {
  _saleCompleted = _messageBus->Subscribe<SaleCompletedEvent>([this](const auto&) { Refresh(); });
  Refresh();
}

void ExampleSalesMenu::Refresh() {
  sales.Fill(_store->Find([](const generic::Sale&) { return true; }));
}

}  // namespace ambervine::sample
