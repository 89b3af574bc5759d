/*
 * Draws a free trip to the next city, and a second button whose label and target follow IsEvent,
 * asked anew at each draw.
 */
#include "ui/travel/travel_shortcuts.h"

#include <imgui.h>

#include "ui/travel/travel_ui_service.h"
#include "world/city/city_system.h"

namespace ambervine::ui {

void TravelShortcuts::Draw() {
  if (ImGui::Button("Next city")) _travel->TravelToNextCity(true);
  if (_cities->IsEvent()) {
    if (ImGui::Button("Main city")) _travel->TravelToMainCity();
  } else if (ImGui::Button("Event city")) {
    _travel->TravelToEventCity();
  }
}

}  // namespace ambervine::ui
