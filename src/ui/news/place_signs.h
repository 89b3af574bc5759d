#pragma once

#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
class Clock;
class Sign;
class Texts;
}  // namespace ambervine
namespace ambervine::production {
class ConverterZoneController;
class IDeliverySystem;
}  // namespace ambervine::production
namespace ambervine::zones {
class AmbervineZoneController;
class IZonesSystem;
}  // namespace ambervine::zones

namespace ambervine::ui {

class OrdersUIService;
class StationProductsService;
class UIIconService;
class UIItemsService;

/// Signs over places that want the player: a station whose cooks wait for an ingredient, or has a
/// new dish, and suppliers whose goods the warehouse had no room for. Each leads to where he can
/// act.
class PlaceSigns final : public Component {
 public:
  void OnLateUpdate() override;

 private:
  void ShowStation(const production::ConverterZoneController& station);
  void ShowSuppliers();
  bool HasWaited(const std::string& stationId, bool isWaiting);
  /// The next one, which leads from the one zone to the other.
  void Show(const zones::AmbervineZoneController& zone, const std::string& leadsTo,
            const std::string& itemId, std::string text, bool isWarning);

  Inject<Clock> _clock;
  Inject<OrdersUIService> _orders;
  Inject<StationProductsService> _products;
  Inject<Texts> _texts;
  Inject<UIIconService> _icons;
  Inject<UIItemsService> _items;
  Inject<production::IDeliverySystem> _delivery;
  Inject<zones::IZonesSystem> _zones;
  std::vector<Ref<Sign>> _signs;
  std::size_t _shown = 0;
  Table<std::string, double> _waitsSince;  // by station, game time
};

}  // namespace ambervine::ui
