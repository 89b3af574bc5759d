/*
 * Draws the developers' panel for cars. Draw shows the rates, makes cars or sends one on when a
 * button is pressed, and goes into detail about the first built car park, if there is one. The
 * last car made alone is kept for DriveOn, and the marks are kept so that they can be taken away
 * again.
 */
#include "people/vehicles/vehicles_shortcuts.h"

#include <utility>

#include <imgui.h>

#include "engine/view/marks.h"
#include "people/vehicles/parking_zone.h"
#include "people/vehicles/vehicle_controller.h"
#include "people/vehicles/vehicles_system.h"
#include "zones/commands/zone_use_cases.h"
#include "zones/zone/zones_system.h"

namespace ambervine::people {

void VehiclesShortcuts::SpawnClientVehicles() const {
  constexpr int kCars = 10;
  for (int i = 0; i < kCars; ++i) _vehicles->CreateVehicle(false);
}

void VehiclesShortcuts::DriveOn() const {
  constexpr float kMetres = 10;
  // The car may have been removed, or be out of the world and have no view.
  if (!_car || !_car->View()) return;
  _car->MoveToPosition(_car->View()->Position() + kMetres * _car->View()->Heading());
}

// Old marks go first in either case; the loop then makes new ones only while the box is ticked. It
// runs when the box changes, so marks don't follow a later change of the spots.
void VehiclesShortcuts::ShowSpots(const ParkingZoneController& parking) {
  for (const Ref<SceneObject>& mark : std::exchange(_marks, {})) {
    if (mark) mark->Destroy();
  }
  for (int spot = 0; _areSpotsShown && spot < parking.GetTotalSpots(); ++spot) {
    SceneObject& object = Object().AddChild("Spot");
    object.SetPosition(parking.ToWorld(parking.PlaceOf(spot).parked));
    Box& mark = object.Add<Box>();
    mark.size = {0.5f, 0.05f, 0.5f};
    mark.color = marks::kGreen;
    _marks.emplace_back(object);
  }
}

void VehiclesShortcuts::DrawParking(const ParkingZoneController& parking) {
  ImGui::Text("%d of %d spots taken, %d guests out", parking.GetUsedSpots(),
              parking.GetTotalSpots(), parking.GetPassengersAmount());
  if (ImGui::Checkbox("Show spots", &_areSpotsShown)) ShowSpots(parking);
  for (const ClientController* client : _clients->Clients()) {
    const int spot = parking.GetSpotWithPassenger(client->Id());
    // A negative spot means that no car there brought this client.
    if (spot >= 0) ImGui::Text("Guest %d came with the car on spot %d", client->Id(), spot);
  }
}

void VehiclesShortcuts::Draw() {
  ImGui::Text("%.1f a minute, %.1f guests each", static_cast<double>(_vehicles->CarsPerMinute()),
              static_cast<double>(_passengers->GetAverageVehiclePassengers()));
  // This car is put in the street but not in the line.
  if (ImGui::Button("One car")) _car = _vehicles->SpawnVehicle();
  ImGui::SameLine();
  if (ImGui::Button("Drive on")) DriveOn();
  if (ImGui::Button("Ten cars with guests")) SpawnClientVehicles();
  const auto* parking = _zones->FindFirst<ParkingZoneController>(
      [](const ParkingZoneController& each) { return each.IsBuilt(); });
  if (parking) DrawParking(*parking);
}

}  // namespace ambervine::people
