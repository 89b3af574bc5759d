/*
 * Holds a script until no plot of a patch is outside the wanted states, checking them anew each
 * frame. If a tool is named, input is locked to it and a hand repeats the drag from the tool to a
 * plot that isn't ready yet. When the tool disappears, the command looks for it again, locks input
 * to the new one and goes on; it gives up if there is none.
 */
#include "ui/guide/wait_patch_command.h"

#include <algorithm>
#include <utility>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/objects/scene_object.h"
#include "engine/view/view.h"
#include "production/garden/patch_zone.h"
#include "tutorial/script/pointer_service_adapter.h"
#include "ui/farm/crops_menu.h"
#include "world/camera/camera_service.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

using production::ePlotState;

void WaitPatchCommand::Parse(const std::string& line) {
  auto fields = GetParsedLine(line);
  _patchId = Field(fields, 1);
  _targetName = Field(fields, 2);
  for (auto field = fields.begin() + 3; field != fields.end(); ++field) {
    for (const auto& [name, state] : EnumNamesOf(static_cast<const ePlotState*>(nullptr))) {
      // A state can be given by name or by number. Words that match neither are skipped.
      if (*field == name || *field == std::to_string(static_cast<int>(state))) {
        _plotStates.push_back(state);
      }
    }
  }
}

Routine WaitPatchCommand::Process() {
  if (HasTool()) {
    Target = FindTarget(_targetName);
    if (!Target) SayMissing();
    if (!LockOnTool()) co_return;
  }
  if (!FindPatch()) {
    Log::Error("Patch with id " + _patchId + " not found.");
    co_return;
  }
  // Without states every plot would count as not ready, and the wait could not end.
  if (_plotStates.empty()) {
    Log::Error("No states provided.");
    co_return;
  }
  co_await LeadToStates();
  while (!IsDone()) {
    // The drag started from the old tool's place, so it is ended before the new tool is looked
    // for.
    EndExample();
    co_await FindAgain();
    if (!LockOnTool()) break;
    co_await LeadToStates();
  }
  // Cleared by hand, so that EndExample, called from OnFinish, doesn't hide the pointers a second
  // time.
  _isShowingExample = false;
  _hands->HidePointers({});
  _cropsMenu->ResetToolsPositions();
}

void WaitPatchCommand::SayMissing() const {
  Log::Error("Could not find object with name = " + _targetName);
}

bool WaitPatchCommand::LockOnTool() {
  if (!Target) return false;
  if (!Target->GetElement()) {
    Log::Error("The object with name = " + _targetName + " is not a UI element");
    return false;
  }
  _camera->Lock();
  _selection->Lock(*Target);
  return true;
}

Routine WaitPatchCommand::LeadToStates() {
  // Without a tool no target is ever set, so asking for it would end the wait at once.
  while (!IsDone() && (!HasTool() || IsTargetThere())) {
    _wasUsingAnyTool = TickExample();
    co_await NextFrame();
  }
}

production::PatchZoneController* WaitPatchCommand::FindPatch() const {
  return _zones->Find<production::PatchZoneController>(_patchId);
}

production::PlotZoneController* WaitPatchCommand::FindPlot() const {
  const auto* patch = FindPatch();
  if (!patch) return nullptr;
  auto plots = patch->Plots();
  auto found = std::ranges::find_if(plots, [this](const auto* plot) {
    return std::ranges::find(_plotStates, plot->PlotModel().State) == _plotStates.end();
  });
  return found == plots.end() ? nullptr : *found;
}

bool WaitPatchCommand::IsDone() const {
  // A patch that can't be found has no unready plot either, so the wait also ends if the patch
  // goes away.
  return FindPlot() == nullptr;
}

bool WaitPatchCommand::TickExample() {
  if (!HasTool()) return false;
  if (_cropsMenu->IsUsingAnyTool()) {
    EndExample();
    return true;
  }
  // The player has just let go of a tool, so the full pause runs before the next example. While a
  // tool is in use none is shown.
  if (_wasUsingAnyTool) {
    _showExampleAgainTimer = SHOW_AGAIN_DELAY;
  } else if (_isShowingExample) {
    return false;
  }
  _showExampleAgainTimer -= _clock->DeltaTime();
  if (_showExampleAgainTimer <= 0) ShowExample();
  return false;
}

void WaitPatchCommand::ShowExample() {
  const auto* plot = FindPlot();
  Ref<Camera> camera = _view->MainCamera();
  Vector2 end(0, _view->Size().y);  // the lower left corner
  // Aims at the first plot that isn't ready, so the example moves on as the player works through
  // the patch.
  if (plot && camera) end = camera->WorldToScreen(plot->AmbervineView()->Object().Position());
  _isShowingExample = true;
  // LockOnTool has made sure that the target is an interface element, which this relies on.
  PointAcross(Target->GetElement()->GetRect(_view->Size()).Center(), end, [this] {
    _showExampleAgainTimer = SHOW_AGAIN_DELAY;
    _isShowingExample = false;
  });
}

void WaitPatchCommand::EndExample() {
  if (std::exchange(_isShowingExample, false)) _hands->HidePointers({});
}

}  // namespace ambervine::ui
