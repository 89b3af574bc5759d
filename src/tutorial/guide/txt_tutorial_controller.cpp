/*
 * Ties a tutorial's conditions, its script and its saved completion together under one id. The
 * component decides and reacts, the progress service can overrule it and records the result, and
 * the engine plays the script.
 */
#include "tutorial/guide/txt_tutorial_controller.h"

#include "engine/assets/assets.h"
#include "engine/base/log.h"
#include "tutorial/guide/tutorial_component.h"
#include "tutorial/script/txt_command_engine.h"
#include "tutorial/tutorial_ports.h"

namespace ambervine::tutorial {

// The component is made from the member _id, as the parameter has been moved from. This needs _id
// to be declared before _component.
TxtTutorialController::TxtTutorialController(std::string id)
    : _id(std::move(id)), _component(_id) {}

bool TxtTutorialController::IsCompleted() const {
  return _progress->IsCompleted(_id);
}

bool TxtTutorialController::ShouldStart() const {
  return _progress->CanStartTutorial() && _component->ShouldStart();
}

bool TxtTutorialController::ShouldBeCompleted() const {
  return _progress->ShouldCompleteTutorials() || _component->ShouldBeCompleted();
}

std::string TxtTutorialController::PromisedZone() const {
  return _component->PromisedZone();
}

void TxtTutorialController::StartTutorial() {
  _component->OnStart();
  auto script = _assets->Load<TextAsset>("tutorials/" + _id);
  if (!script) Log::Error("#TUTORIAL# " + _id + " has no script");
  // A missing script is launched as empty text, after the error is logged.
  _engine->Launch(
      script ? script->text : "", [this] { _tutorials->CompleteActiveTutorial(); }, _id);
}

void TxtTutorialController::Complete() {
  // Runs before completion is recorded, so the component can still find its tutorial uncompleted
  // here.
  _component->OnComplete();
  _progress->Complete(_id);
}

void TxtTutorialController::Event(const std::string& name) const {
  _events->SendEvent(name);
}

}  // namespace ambervine::tutorial
