/*
 * Draws a panel with the current path as text and buttons that take a step, draw a new path or log
 * the text; without a path it draws nothing.
 */
#include "liveops/video_paths/video_paths_shortcuts.h"

#include <imgui.h>

#include "engine/base/log.h"
#include "engine/records/json.h"
#include "liveops/video_paths/video_paths_system.h"

namespace ambervine::liveops {

void VideoPathsShortcuts::CompleteStep() const {
  if (_system->CurrentPath()) _system->CurrentPath()->CompleteStep();
}

void VideoPathsShortcuts::ResetPath() const {
  _system->Initialize();
}

void VideoPathsShortcuts::ShowPath() const {
  if (_system->CurrentPath()) Log::Answer("#VIDEO_PATHS# " + Describe());
}

std::string VideoPathsShortcuts::Describe() const {
  // The path is dereferenced unchecked, so callers test CurrentPath() first, as Draw and ShowPath
  // do.
  const IVideoPathController& path = *_system->CurrentPath();
  std::string text = "Current step = " + std::to_string(path.Model().currentStep) +
                     " Current cooldown = " + ToJson(path.CooldownLeft()) + "\n";
  for (int step = 1; step <= path.Model().TotalSteps(); ++step) {
    text += "Step " + std::to_string(step) + ": Reward type = " + path.GetRewardTypeForStep(step) +
            " - Value = " + ToJson(path.GetRewardAmountForStep(step)) + "\n";
  }
  return text;
}

void VideoPathsShortcuts::Draw() {
  if (!_system->CurrentPath()) return;
  // The text is built before the buttons are handled, so the effect of a click shows in the next
  // frame.
  ImGui::TextUnformatted(Describe().c_str());
  if (ImGui::Button("Take")) CompleteStep();
  ImGui::SameLine();
  if (ImGui::Button("New path")) ResetPath();
  ImGui::SameLine();
  if (ImGui::Button("Log")) ShowPath();
}

}  // namespace ambervine::liveops
