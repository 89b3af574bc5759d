#include "people/person/people_navigation.h"

#include <algorithm>
#include <cmath>

#include <glm/gtc/quaternion.hpp>

#include "engine/base/log.h"
#include "engine/tweens/tweens.h"
#include "people/person/people_controller.h"
#include "shell/fsm/fsm.h"
#include "shell/walk/unit_walk_controller.h"

namespace ambervine::people {

namespace {

constexpr Quaternion kNoTurn{1, 0, 0, 0};

/// The way that a person faces who looks there; no turn for no direction.
Quaternion Facing(const Vector3& direction) {
  float length = glm::length(direction);
  if (length < 1e-5f) return kNoTurn;
  return glm::quatLookAtLH(direction / length, Vector3(0, 1, 0));
}

float AngleBetween(const Quaternion& a, const Quaternion& b) {
  float cosine = std::min(1.0f, std::abs(glm::dot(a, b)));
  return cosine > 0.999999f ? 0 : 2 * std::acos(cosine) * 57.29578f;
}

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
  view->SetIsMoving(true);
  view->Walk()->MoveWithPathfinding(view->Position(), worldPoint);
}

void PeopleNavigationSubController::MoveTo(const Vector3& worldPoint) {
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

Tween PeopleNavigationSubController::Turn(const Quaternion& rotation) {
  IPeopleView* view = View();
  if (!view) return {};
  float speed = view->RotationSpeed();
  float angle = AngleBetween(view->Rotation(), rotation);
  return _tweens->Turn(view->Visual(), rotation, speed > 0 ? angle / speed : 0)
      .SetEase(Ease::Linear);
}

Tween PeopleNavigationSubController::Rotate(const Quaternion& rotation) {
  return Turn(rotation).OnComplete([self = Ref(this)] {
    if (self && self->_externalListener) {
      self->_externalListener->OnLookDirectionReached(self->_people);
    }
  });
}

void PeopleNavigationSubController::Look(const Quaternion& rotation) {
  Turn(rotation).OnComplete([self = Ref(this)] {
    if (self) self->OnNavigationCompleted();
  });
}

void PeopleNavigationSubController::Look(const Vector3& forward) {
  _finalRotation = Facing(forward);
  _hasToLookInDirection = true;
  Look(_finalRotation);
}

void PeopleNavigationSubController::OnNavigationCompleted() {
  if (std::exchange(_hasToLookInDirection, false)) return Look(Quaternion(_finalRotation));
  Stop();
  _people.SendEvent(NAVIGATION_COMPLETED_EVENT);
  if (_externalListener) _externalListener->OnTargetPointReached(_people);
}

void PeopleNavigationSubController::OnNavigationSegmentCompleted(
    const Vector3& directionNextPoint) {
  if (IPeopleView* view = View()) _tweens->KillAllOf(view->Visual().Get());
  Vector3 direction(directionNextPoint.x, 0, directionNextPoint.z);
  // Nobody turns for the last step to the very middle of the city.
  const Vector3 ahead = View() ? View()->Position() + direction : direction;
  const bool isWorthATurn = glm::dot(ahead, ahead) > 0.1f;
  if (glm::dot(direction, direction) >= 1e-10f && isWorthATurn) Rotate(Facing(direction));
  if (_externalListener) _externalListener->OnPathNodeReached(_people, direction);
}

void PeopleNavigationSubController::OnNavigationError(const std::string& errorMessage) {
  Log::Error("Failed to perform navigation operation for people with ID " +
             std::to_string(_people.Id()) + "\nError:" + errorMessage);
  if (_externalListener) _externalListener->OnNavigationError(errorMessage);
}

}  // namespace ambervine::people
