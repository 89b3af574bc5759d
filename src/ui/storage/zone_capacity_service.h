#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine::zones {
class ISuppliersSystem;
class IZonesSystem;
class WarehouseController;
}  // namespace ambervine::zones

namespace ambervine::ui {

class Bar;

/// How much a zone holds of what it can, whatever its kind. Patches have their crop's part of the
/// warehouse. Where nothing is stored, both are 0.
class ZoneCapacityService final {
 public:
  int GetAmount(const std::string& zoneId) const;
  int GetCapacity(const std::string& zoneId) const;
  /// Whether a patch has room for its own crop alone.
  bool IsPerCrop() const;
  /// Whether there may be more than fits; orders only reach their limit.
  bool CanOverflow(const std::string& zoneId) const;

 private:
  const zones::WarehouseController* Warehouse() const;

  Inject<zones::ISuppliersSystem> _suppliers;
  Inject<zones::IZonesSystem> _zones;
};

/// From this share on a bar warns that there is no room.
inline constexpr float kNearlyFull = 0.95f;

/// "178 / 250"; it warns when there is hardly any room left.
void FillStorageBar(Bar& bar, int amount, int capacity, bool warnsWhenFull = true);

}  // namespace ambervine::ui
