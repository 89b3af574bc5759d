/*
 * Turns orders to walk, look or stop into calls on the person's view, its walk controller and the
 * tweens, and reports how they end. The view is asked for anew in each method, as a person may
 * have none. A walk ends in OnNavigationCompleted, which first starts the final turn if one was
 * ordered. The end of that turn comes back to the same method, which then stops, sends the event
 * and tells the external listener. Two fields carry the wanted turn from the order to the arrival,
 * so each new walk sets both.
 */
#include "people/person/people_navigation.h"

#include "engine/base/log.h"
#include "engine/tweens/tweens.h"
#include "people/person/people_controller.h"
#include "shell/fsm/fsm.h"
#include "shell/walk/turning.h"
#include "shell/walk/unit_walk_controller.h"

namespace ambervine::people {

namespace {
constexpr Quaternion kNoTurn{1, 0, 0, 0};
}  // namespace

IPeopleView* PeopleNavigationSubController::View() const {
  return _people.BaseView().Get();
}

void PeopleNavigationSubController::BindView(IPeopleView& view) {
  view.ListenToNavigationEvents(*this);
}

void PeopleNavigationSubController::UnbindView(IPeopleView& view) {
  view.StopListeningToNavigationEvents();
  _tweens->KillAllOf(view.Visual().Get());  // the next person takes over the view
}

// The walk is reached through the view, so this has to run while the person still has one;
// afterwards it does nothing.
void PeopleNavigationSubController::Dispose() {
  if (IPeopleView* view = View(); view && view->Walk()) view->Walk()->Dispose();
}

void PeopleNavigationSubController::Stop() {
  _finalRotation = kNoTurn;
  IPeopleView* view = View();
  if (!view || !view->IsMoving()) return;
  view->SetIsMoving(false);
  if (view->Walk()) view->Walk()->ForceStopWalk();
  _tweens->KillAllOf(view->Visual().Get());
}

void PeopleNavigationSubController::Teleport(const Vector3& worldPoint,
                                             const Quaternion& rotation) {
  Stop();
  if (!View()) return;
  View()->SetPosition(worldPoint);
  View()->SetRotation(rotation);
}

void PeopleNavigationSubController::GoTo(const Vector3& worldPoint) {
  IPeopleView* view = View();
  if (!view || !view->Walk()) return;
  // Set before the walk starts, because Stop returns early for a view that isn't moving.
  view->SetIsMoving(true);
  view->Walk()->MoveWithPathfinding(view->Position(), worldPoint);
}

void PeopleNavigationSubController::MoveTo(const Vector3& worldPoint) {
  // Clears what an earlier order with a rotation left behind; otherwise the person would turn to
  // the old rotation on arrival.
  _hasToLookInDirection = false;
  _finalRotation = kNoTurn;
  GoTo(worldPoint);
}

void PeopleNavigationSubController::MoveTo(const Vector3& worldPoint, const Quaternion& rotation) {
  _hasToLookInDirection = true;
  _finalRotation = rotation;
  GoTo(worldPoint);
}

void PeopleNavigationSubController::MoveThrough(const std::vector<Vector3>& path) {
  _hasToLookInDirection = false;
  _finalRotation = kNoTurn;
  IPeopleView* view = View();
  if (!view || !view->Walk()) return;
  view->SetIsMoving(true);
  view->Walk()->MoveWithPath(path);
}

// The common part of Rotate and Look, which differ in what they hang on its end.
Tween PeopleNavigationSubController::Turn(const Quaternion& rotation) {
  IPeopleView* view = View();
  return view ? shell::TurnTo(*_tweens, *view, rotation) : Tween();
}

Tween PeopleNavigationSubController::Rotate(const Quaternion& rotation) {
  // The turn may end after this object is gone, so the call-back holds a Ref and checks it before
  // use.
  return Turn(rotation).OnComplete([self = Ref(this)] {
    if (self && self->_externalListener) {
      self->_externalListener->OnLookDirectionReached(self->_people);
    }
  });
}

// The end of the turn is handled like the end of a walk, so the behaviour gets the same event and
// the listener OnTargetPointReached.
void PeopleNavigationSubController::Look(const Quaternion& rotation) {
  Turn(rotation).OnComplete([self = Ref(this)] {
    if (self) self->OnNavigationCompleted();
  });
}

void PeopleNavigationSubController::Look(const Vector3& forward) {
  _finalRotation = shell::Facing(forward);
  _hasToLookInDirection = true;
  Look(_finalRotation);
}

void PeopleNavigationSubController::OnNavigationCompleted() {
  // Reads and clears the flag at once. After MoveTo(p, r) the arrival finds true and looks to r;
  // the end of that turn finds false and goes on to report. The rotation is copied, since Stop
  // resets _finalRotation.
  if (std::exchange(_hasToLookInDirection, false)) return Look(Quaternion(_finalRotation));
  // Stops before anyone is told, so that a new walk begun by the event or the listener isn't ended
  // here.
  Stop();
  _people.SendEvent(NAVIGATION_COMPLETED_EVENT);
  if (_externalListener) _externalListener->OnTargetPointReached(_people);
}

void PeopleNavigationSubController::OnNavigationSegmentCompleted(
    const Vector3& directionNextPoint) {
  IPeopleView* view = View();
  // Ends the turn of the previous segment, so that two turns don't pull at the view together.
  if (view) _tweens->KillAllOf(view->Visual().Get());
  // Height is dropped to keep the person upright: (3, 2, 4) becomes (3, 0, 4). The listener gets
  // this flat direction too.
  Vector3 direction(directionNextPoint.x, 0, directionNextPoint.z);
  if (view && shell::IsWorthATurn(view->Position(), direction)) Rotate(shell::Facing(direction));
  if (_externalListener) _externalListener->OnPathNodeReached(_people, direction);
}

void PeopleNavigationSubController::OnNavigationError(const std::string& errorMessage) {
  Log::Error("Failed to perform navigation operation for people with ID " +
             std::to_string(_people.Id()) + "\nError:" + errorMessage);
  if (_externalListener) _externalListener->OnNavigationError(errorMessage);
}

}  // namespace ambervine::people
