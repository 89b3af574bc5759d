#pragma once

#include <vector>

#include "engine/base/ref.h"
#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::zones {
class IZonesSystem;
class VehiclesZonesUseCases;
}  // namespace ambervine::zones

namespace ambervine::people {

class IClientsSystem;
class IVehiclesSystem;
class ParkingZoneController;
class VehicleController;

/// The developers' panel "Cars".
class VehiclesShortcuts final : public DeveloperPanel {
 public:
  VehiclesShortcuts() : DeveloperPanel("Cars") {}

 private:
  void Draw() override;
  void DrawParking(const ParkingZoneController& parking);
  /// Ten of them with their guests, as long as there is room in the line.
  void SpawnClientVehicles() const;
  /// Sends the last one that was made alone some way ahead.
  void DriveOn() const;
  /// Marks where cars stand, or takes the marks away.
  void ShowSpots(const ParkingZoneController& parking);

  Inject<IVehiclesSystem> _vehicles;
  Inject<IClientsSystem> _clients;
  Inject<zones::IZonesSystem> _zones;
  Inject<zones::VehiclesZonesUseCases> _passengers;
  Ref<VehicleController> _car;
  std::vector<Ref<SceneObject>> _marks;
  bool _areSpotsShown = false;
};

}  // namespace ambervine::people
