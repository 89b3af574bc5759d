/*
 * Runs a person's life in and out of the world. Initialize makes the sub-controllers and must come
 * before SpawnInWorld, which binds them to a pooled view; DespawnFromWorld undoes that, and
 * Dispose ends everything. The behaviour belongs to the view, so it exists only while there is
 * one.
 */
#include "people/person/people_controller.h"

#include <utility>

#include "engine/base/log.h"
#include "shell/fsm/fsm.h"

namespace ambervine::people {

PeopleController::PeopleController(std::unique_ptr<PeopleModel> model) : _model(std::move(model)) {}
PeopleController::~PeopleController() = default;

Ref<shell::Fsm> PeopleController::Fsm() const {
  return _baseView ? _baseView->Fsm() : nullptr;
}

void PeopleController::Initialize() {
  Navigation = _navigationFactory.Create(*this);
  Animation = _animationFactory.Create();
  TimedJob = _timedJobFactory.Create(*this);
  InitializeInternal();
}

void PeopleController::Tick(float deltaTime) {
  if (auto behaviour = Fsm()) behaviour->Tick(deltaTime);
  // Runs out of the world as well, when there is no behaviour to tick.
  TickInternal(deltaTime);
}

void PeopleController::SpawnInWorld() {
  if (_baseView) return;
  const std::string& type = _model->staticModel.type;
  Ref<IPeopleView> view = _viewsPool->Spawn(type);
  if (!view) {
    return Log::Error("Failed to spawn people " + std::to_string(Id()) + " of type " + type +
                      " using the pool");
  }
  // Set before the hooks run, so BaseView and Fsm already work inside them.
  _baseView = view;
  InitializeViewInternal(view);
  view->Initialize(*_walkSystem);
  if (auto behaviour = Fsm()) behaviour->Set("PeopleId", Id());
  Navigation->BindView(*view);
  Animation->BindView(view);
  SpawnInWorldInternal();
  // Enabled last, when the id is set and navigation and animation have their view.
  if (auto behaviour = Fsm()) behaviour->Enable();
}

void PeopleController::DespawnFromWorld() {
  // Both hooks run before the view is let go, but also without one, so an override has to cope
  // with a null view.
  DisposeViewInternal(_baseView);
  DespawnFromWorldInternal();
  if (auto behaviour = Fsm()) behaviour->Disable();
  Ref<IPeopleView> view = _baseView;
  if (!view) return;
  if (Navigation) Navigation->UnbindView(*view);
  if (Animation) Animation->UnbindView();
  view->Dispose();
  _viewsPool->Despawn(view);
  _baseView = nullptr;
}

void PeopleController::Dispose() {
  if (auto behaviour = Fsm()) behaviour->Disable();  // it gives back what it holds
  DisposeInternal();
  if (Navigation) Navigation->Dispose();
  if (TimedJob) TimedJob->Dispose();
  // Needs the sub-controllers once more to unbind them from the view, so they are cleared only
  // after it.
  DespawnFromWorld();
  Navigation = nullptr;
  Animation = nullptr;
  TimedJob = nullptr;
}

void PeopleController::SendEvent(const std::string& eventName) {
  if (auto behaviour = Fsm()) behaviour->SendEvent(eventName);
}

}  // namespace ambervine::people
