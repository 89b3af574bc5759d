#pragma once

#include <string>

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"
#include "zones/room/product_displays.h"

namespace ambervine::production {
class IProductsService;
}

namespace ambervine::zones {

class IZonesSystem;

/// The developers' panel "Displays": puts products on the city's counter and takes them again, as
/// clients would. They are gone with the city.
class DisplaysShortcuts final : public DeveloperPanel {
 public:
  DisplaysShortcuts() : DeveloperPanel("Displays") {}

  void PutOnCounter(const std::string& itemId, int amount);
  void Reserve(const std::string& itemId, int clientId, int amount);
  void Take(const std::string& itemId, int clientId);

 private:
  void Draw() override;
  void AddDisplays();

  Inject<IZonesSystem> _zonesSystem;
  Inject<production::IProductsService> _products;
  CounterProductsDisplays _displays;
  std::string _item = "RICE";
  int _amount = 3;
  int _clientId = 1;
};

}  // namespace ambervine::zones
