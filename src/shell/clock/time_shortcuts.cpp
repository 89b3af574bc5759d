/*
 * Offers buttons for the speed of the engine's clock and for moving the game's time of day ahead,
 * beside a readout of that time.
 */
#include "shell/clock/time_shortcuts.h"

#include <string>

#include <imgui.h>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "shell/clock/time_service.h"

namespace ambervine::shell {

void TimeShortcuts::SetTimeScale(int scale) {
  if (static_cast<int>(_clock->TimeScale()) == scale) return;
  _clock->SetTimeScale(static_cast<float>(scale));
  Log::Answer("TimeScale = " + std::to_string(scale));
}

void TimeShortcuts::Draw() {
  for (int scale : {0, 1, 2, 5, 20}) {
    if (ImGui::Button((std::to_string(scale) + "x").c_str())) SetTimeScale(scale);
    ImGui::SameLine();
  }
  // Ends the row, which the loop's last SameLine() leaves open.
  ImGui::NewLine();
  if (ImGui::Button("+1 h")) _time->AdvanceGameTime(TimeService::MINUTES_IN_HOUR);
  ImGui::SameLine();
  ImGui::TextUnformatted(_time->ToReadableGameTime(_time->GameTime()).c_str());
}

}  // namespace ambervine::shell
