/*
 * Bus events only note whether local and remote saves work; OnUpdate turns that into one popup for
 * each spell of trouble. Keeping the two apart lets the message wait for a tutorial's end.
 */
#include "ui/startup/save_warning.h"

#include "engine/objects/scene.h"
#include "engine/texts/texts.h"
#include "kernel/bus/events.h"
#include "tutorial/tutorial_ports.h"
#include "ui/popups/generic_popups.h"

namespace ambervine::ui {

void SaveWarning::AddTo(Scene& scene) {
  scene.Create("SaveWarning").Add<SaveWarning>();
}

void SaveWarning::OnInject() {
  // An event without an error clears the problem again.
  _saved = _messageBus->Subscribe<kernel::LocalSaveEvent>(
      [this](const kernel::LocalSaveEvent& event) { _problem = event.error; });
  _savedRemotely = _messageBus->Subscribe<kernel::RemoteSaveEvent>(
      [this](const kernel::RemoteSaveEvent& event) { _isServerFull = !event.isKept; });
}

void SaveWarning::OnUpdate() {
  bool isProblem = !_problem.empty() || _isServerFull;
  // Both problems must be gone before another message can come.
  if (!isProblem) _isTold = false;
  if (!isProblem || _isTold || _tutorials->IsAnyTutorialRunning()) return;
  _isTold = true;
  // "Save failed: disk full" gives "disk full"; without a separator the whole text is shown.
  auto end = _problem.rfind(": ");  // the reason stands behind it
  std::string reason = end == std::string::npos ? _problem : _problem.substr(end + 2);
  if (reason.empty()) reason = _texts->Get("UI_SERVER_SAVE_ERROR", "UI");
  _popup->ShowMenu(_texts->Get("UI_SAVE_ERROR_TITLE", "UI"), reason,
                   _texts->Get("UI_SAVE_ERROR_BUTTON", "UI"));
}

}  // namespace ambervine::ui
