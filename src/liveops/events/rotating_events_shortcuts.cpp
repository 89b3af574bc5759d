#include "liveops/events/rotating_events_shortcuts.h"

#include <imgui.h>

#include "liveops/events/rotating_events_system.h"
#include "liveops/events/rotating_events_use_cases.h"

namespace ambervine::liveops {

void RotatingEventsShortcuts::AddBaseEventPoints() const {
  _useCases->AddBaseEventPoints(pointsToAdd);
}

void RotatingEventsShortcuts::Draw() {
  const RotatingEventController* event = _events->GetCurrentEvent();
  if (!event) return ImGui::TextUnformatted("There is none.");
  const auto& objectives = event->Objectives();
  ImGui::Text("%s: in %d s, until %d s", event->UniqueID().c_str(), event->TimeToStart(),
              event->TimeToFinish());
  ImGui::Text("%.0f of %.0f points, %d of %d goals", objectives.CurrentObjectiveAmount(),
              objectives.CurrentObjectiveGoalAmount(), objectives.ObjectivesCompleted(),
              objectives.ObjectivesAmount());
  ImGui::InputInt("Points", &pointsToAdd);
  if (ImGui::Button("Add points")) AddBaseEventPoints();
}

}  // namespace ambervine::liveops
