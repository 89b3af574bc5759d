#include "people/vehicles/vehicles_shortcuts.h"

#include <imgui.h>

#include "people/vehicles/vehicles_system.h"

namespace ambervine::people {

void VehiclesShortcuts::SpawnClientVehicles() const {
  constexpr int kCars = 10;
  for (int i = 0; i < kCars; ++i) _vehicles->CreateVehicle(false);
}

void VehiclesShortcuts::Draw() {
  ImGui::Text("%.1f a minute", static_cast<double>(_vehicles->CarsPerMinute()));
  if (ImGui::Button("One car")) _vehicles->SpawnVehicle();
  if (ImGui::Button("Ten cars with guests")) SpawnClientVehicles();
}

}  // namespace ambervine::people
