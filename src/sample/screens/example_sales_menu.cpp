/*
 * Lists the sales in the store and lets the player buy them. Whether a purchase succeeds or fails,
 * it posts SaleCompletedEvent, which refills the list, and then marks the button.
 */
#include "sample/screens/example_sales_menu.h"

#include "engine/base/if_there.h"
#include "generic/model/sale.h"
#include "generic/sales/sales_system.h"
#include "kernel/data/data_warehouse.h"

namespace ambervine::sample {

void SaleButton::Fill(const std::shared_ptr<generic::Sale>& sale) {
  _saleId = sale->GetId();
  label.text = _saleId;
  // A refill may give this button another sale, so the old mark must go.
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
      // Copied, since the button may hold another id by the time the answer comes.
      std::string id = button.SaleId();
      auto end = IfThere(this, [this, &button, id](bool isBought) {
        // Comes before ShowResult, because a refill hides the mark.
        _messageBus->Notify(SaleCompletedEvent());
        if (button.SaleId() == id) button.ShowResult(isBought);  // else it shows the next one
      });
      _salesSystem->Purchase(
          id, [end](auto&) { end(true); }, [end] { end(false); });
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
