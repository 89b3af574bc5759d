/*
 * Draws a panel that shows the current event, adds points to it, or starts one that lasts a day
 * from now. Starting one fills the shared settings and restarts the game.
 */
#include "liveops/events/rotating_events_shortcuts.h"

#include <cstdint>
#include <string>

#include <imgui.h>

#include "kernel/boot/restart_manager.h"
#include "liveops/events/rotating_events_system.h"
#include "liveops/events/rotating_events_use_cases.h"
#include "liveops/events/simulated_events.h"
#include "shell/clock/time_service.h"

namespace ambervine::liveops {

namespace {
constexpr std::int64_t kDay = 24 * 60 * 60;  // seconds
}

void RotatingEventsShortcuts::AddBaseEventPoints() const {
  _useCases->AddBaseEventPoints(pointsToAdd);
}

void RotatingEventsShortcuts::SimulateEvent() const {
  // Without templates there is nothing to simulate; otherwise the first one is taken.
  if (_templates->begin() == _templates->end()) return;
  const std::string& eventId = _templates->begin()->first;
  const std::int64_t now = _time->RealTime();
  // Lifts the rule that a player must have been here for some days.
  _settings->forceEnableEvents = true;
  _settings->simulateEvent = true;
  // Not relative: it goes on through journeys.
  _settings->eventsToSimulate = {
      {.staticID = eventId,
       .dynamicID = eventId + "_" + std::to_string(now),
       .absoluteDate = {
           .eventShowTime = now, .startEventTime = now, .finishEventTime = now + kDay}}};
  _restart->Restart();
}

void RotatingEventsShortcuts::Draw() {
  // The button is drawn only while no event is active, so it can stand above one that is still to
  // start.
  if (!_events->HasAnyActiveEvent() && ImGui::Button("Let one begin")) return SimulateEvent();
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
