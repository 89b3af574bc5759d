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
  _saved = _messageBus->Subscribe<kernel::LocalSaveEvent>(
      [this](const kernel::LocalSaveEvent& event) { _problem = event.error; });
}

void SaveWarning::OnUpdate() {
  if (_problem.empty()) _isTold = false;
  if (_problem.empty() || _isTold || _tutorials->IsAnyTutorialRunning()) return;
  _isTold = true;
  auto end = _problem.rfind(": ");  // the reason stands behind it
  _popup->ShowMenu(_texts->Get("UI_SAVE_ERROR_TITLE", "UI"),
                   end == std::string::npos ? _problem : _problem.substr(end + 2),
                   _texts->Get("UI_SAVE_ERROR_BUTTON", "UI"));
}

}  // namespace ambervine::ui
