#pragma once

#include <memory>
#include <set>
#include <string>

#include "kernel/bus/message_bus.h"
#include "sample/screens/sliding_menu.h"
#include "ui/kit/button.h"
#include "ui/kit/list.h"

namespace ambervine::generic {
class Sale;
class SalesSystem;
}  // namespace ambervine::generic
namespace ambervine::kernel {
template <class T>
class DataWarehouse;
}

namespace ambervine::sample {

/// The player has tried to buy a sale.
struct SaleCompletedEvent : kernel::IMessageBusEvent {};

/// A sale by its id, with a mark once the player has tried to buy it.
class SaleButton final : public ui::Button {
 public:
  ui::Label& label = Add<ui::Label>("label");
  ui::Icon& mark = Add<ui::Icon>("mark");
  void Fill(const std::shared_ptr<generic::Sale>& sale);
  const std::string& SaleId() const { return _saleId; }
  void ShowResult(bool isBought);

 private:
  std::string _saleId;
};

/// What the server offers the player for a while.
class ExampleSalesMenu final : public SlidingMenu {
 public:
  ui::Box& shade = Add<ui::Box>("shade");
  ui::Box& sheet = Add<ui::Box>("sheet");
  ui::List<SaleButton>& sales = sheet.Add<ui::List<SaleButton>>("sales");
  ui::TextButton& close = sheet.Add<ui::TextButton>("close");

  ExampleSalesMenu();

 protected:
  void PreShow() override;

 private:
  void Refresh();

  Inject<generic::SalesSystem> _salesSystem;
  Inject<kernel::DataWarehouse<generic::Sale>> _store;
  Inject<kernel::IMessageBus> _messageBus;
  Subscription _saleCompleted;
};

}  // namespace ambervine::sample
