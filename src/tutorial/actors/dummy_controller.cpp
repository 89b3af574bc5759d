/*
 * Lets a script direct one person through his view. MoveTo starts a routine that waits on
 * _isMoving, and the navigation events clear that flag by way of Stop. A new move or a teleport
 * first stops the routines started for this actor, so at most one walk waits at a time.
 */
#include "tutorial/actors/dummy_controller.h"

#include "engine/animation/animator.h"
#include "engine/base/log.h"
#include "engine/routines/routines.h"
#include "engine/tweens/tweens.h"
#include "people/person/people_view.h"
#include "shell/walk/turning.h"
#include "shell/walk/unit_walk_controller.h"

namespace ambervine::tutorial {

DummyController::DummyController(Ref<people::IPeopleView> view, std::string id)
    : _view(std::move(view)), _id(std::move(id)) {
  _view->ListenToNavigationEvents(*this);
}

DummyController::~DummyController() {
  _routines->StopAllOf(this);
  if (_view) _view->StopListeningToNavigationEvents();
}

people::IPeopleView& DummyController::View() const {
  return *_view;
}

RoutineHandle DummyController::MoveTo(const Ref<SceneObject>& target) {
  _routines->StopAllOf(this);
  return _routines->Start(Walk(target), this);
}

Routine DummyController::Walk(Ref<SceneObject> target) {
  _isMoving = true;
  _view->Walk()->MoveWithPathfinding(_view->Position(), target->Position());
  _view->SetIsMoving(true);
  // Resumes after an arrival and after a navigation error alike, since both call Stop. View and
  // target are checked again because either may have gone during the wait.
  co_await Until([this] { return !_isMoving; });
  if (_view && target) _view->SetRotation(target->World().rotation);
}

void DummyController::Teleport(const SceneObject& target) {
  // The routine goes first; otherwise it would see Stop clear the flag and turn him to the old
  // target's rotation.
  _routines->StopAllOf(this);
  Stop();
  _view->SetPosition(target.Position());
  _view->SetRotation(target.World().rotation);
}

void DummyController::PlayAnimation(const std::string& name) {
  if (auto animator = _view->Animator()) animator->Play(name);
}

void DummyController::Stop() {
  if (!_isMoving) return;
  // Cleared before the walk is stopped, so a Stop called again from there returns at once.
  _isMoving = false;
  _view->Walk()->ForceStopWalk();
  _tweens->KillAllOf(_view->Visual().Get());
  _view->SetIsMoving(false);
}

void DummyController::OnNavigationCompleted() {
  Stop();
}

void DummyController::OnNavigationSegmentCompleted(const Vector3& directionNextPoint) {
  // An unfinished turn would work against the new one.
  _tweens->KillAllOf(_view->Visual().Get());
  Vector3 direction(directionNextPoint.x, 0, directionNextPoint.z);
  if (shell::IsWorthATurn(_view->Position(), direction)) {
    shell::TurnTo(*_tweens, *_view, shell::Facing(direction));
  }
}

/// The script that waits for him goes on.
void DummyController::OnNavigationError(const std::string& errorMessage) {
  Log::Error("#TUTORIAL# " + _id + " can't walk there: " + errorMessage);
  Stop();
}

}  // namespace ambervine::tutorial
