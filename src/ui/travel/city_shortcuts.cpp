/*
 * Draws two buttons: one travels to the next city for free, the other switches between the main
 * and the event city.
 */
#include "ui/travel/city_shortcuts.h"

#include <imgui.h>

#include "ui/travel/travel_ui_service.h"
#include "world/city/city_system.h"

namespace ambervine::ui {

void CityShortcuts::ToggleMainEventCity() {
  // With no city loaded, the main one is the target.
  if (_cities->CurrentLoadedCity() && !_cities->IsEvent()) {
    _travel->TravelToEventCity();
  } else {
    _travel->TravelToMainCity();
  }
}

void CityShortcuts::Draw() {
  if (ImGui::Button("Next city")) _travel->TravelToNextCity(true);
  if (ImGui::Button("Main or event city")) ToggleMainEventCity();
}

}  // namespace ambervine::ui
