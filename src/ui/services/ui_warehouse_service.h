#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine::zones {
class IZonesSystem;
class WarehouseController;
}  // namespace ambervine::zones

namespace ambervine::ui {

/// How full the city's warehouse is; 0, and an empty id, without one.
class UIWarehouseService final {
 public:
  std::string GetWarehouseId() const;
  int GetWarehouseAmount() const;
  int GetWarehouseCapacity() const;
  /// Of the place that energy comes from; empty without one.
  std::string GetGeneratorId() const;
  /// Whether a garden or a fishing place is built.
  bool HasPatches() const;

 private:
  const zones::WarehouseController* Warehouse() const;
  Inject<zones::IZonesSystem> _zones;
};

}  // namespace ambervine::ui
