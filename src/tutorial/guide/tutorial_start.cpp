/*
 * Enables tutorials and starts the first that may run, as a task, and draws a panel from which
 * developers start tutorials, play scripts and send events.
 */
#include "tutorial/guide/tutorial_start.h"

#include <imgui.h>
#include <imgui_stdlib.h>

#include "tutorial/guide/tutorials_system.h"
#include "tutorial/script/txt_command_engine.h"
#include "tutorial/tutorial_ports.h"

namespace ambervine::tutorial {

void TaskTryStartTutorial::DoStart() {
  // Has to come first: until then TryStartTutorial refuses every id.
  _tutorials->Enable();
  _tutorials->TryStartAnyTutorial();
  Complete();
}

void TutorialShortcuts::Draw() {
  // Scripts played from here belong to no active tutorial, so their end only tells the listeners
  // that play goes on.
  auto freePlayer = [this] { _listeners.Tell(&ITutorialEventsListener::OnReturnToGameplay); };
  ImGui::InputText("Tutorial", &_id);
  if (ImGui::Button("Try to start it")) _tutorials->TryStartTutorial(_id);
  ImGui::SameLine();
  // The button stands left of && so that it is drawn even while a tutorial runs.
  if (ImGui::Button("Play its script") && !_tutorials->IsAnyTutorialRunning()) {
    _engine->LaunchFromFile("tutorials/" + _id, freePlayer);
  }
  ImGui::InputText("Event", &_event);
  ImGui::SameLine();
  if (ImGui::Button("Send it")) _events->SendEvent(_event);
  ImGui::InputTextMultiline("Script", &_script);
  if (ImGui::Button("Play the script") && !_tutorials->IsAnyTutorialRunning()) {
    _engine->Launch(_script, freePlayer, "");
  }
}

}  // namespace ambervine::tutorial
