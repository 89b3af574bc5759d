#pragma once

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::people {

class IVehiclesSystem;

/// The developers' panel "Cars".
class VehiclesShortcuts final : public DeveloperPanel {
 public:
  VehiclesShortcuts() : DeveloperPanel("Cars") {}

 private:
  void Draw() override;
  /// Ten of them with their guests, as long as there is room in the line.
  void SpawnClientVehicles() const;

  Inject<IVehiclesSystem> _vehicles;
};

}  // namespace ambervine::people
