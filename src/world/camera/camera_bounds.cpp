/*
 * Moves a camera over the ground by swipes, tweens or direct calls, and pushes it back inside its
 * bounds. Gestures set a target and a status, which Tick turns into movement. Each move first goes
 * through SetCameraPosition, which keeps the camera at Distance from the ground along its line of
 * sight, and then through RepositionCamera. That relies on RefreshBounds to name the exceeded
 * sides, and the derived class replaces this test with planes around the camera itself. Initialize
 * has to come first, as it takes the screen's axes from the rotation and subscribes to the
 * gestures.
 */
#include "world/camera/camera_bounds.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include <glm/geometric.hpp>

#include "engine/objects/scene_object.h"
#include "engine/tweens/tweens.h"
#include "engine/view/camera.h"
#include "engine/view/gestures.h"
#include "engine/view/view.h"

namespace ambervine::world {

namespace {

constexpr float kFollowSpeed = 15;      // part of the way that is left, per second
constexpr float kStandsStill = 0.001f;  // metres in a tick
constexpr int kMaxProbes = 150;
constexpr int kBisections = 20;

Vector3 Normalized(const Vector3& vector) {
  float length = glm::length(vector);
  return length > 1e-5f ? vector / length : Vector3(0, 0, 0);
}

}  // namespace

Camera& CameraBounds3d::CurrentCamera() const {
  return *Object().Get<Camera>();
}

void CameraBounds3d::Initialize() {
  // A second call does nothing until Dispose has cleared the flag.
  if (std::exchange(_isInitialized, true)) return;
  _targetPosition = Object().Position();
  Quaternion rotation = Object().World().rotation;
  Vector3 right = rotation * Vector3(1, 0, 0), forward = rotation * Vector3(0, 0, 1);
  // Without their height the axes lie flat, so a push along them never lifts a tilted camera.
  _horizontalAxis = Normalized({right.x, 0, right.z});
  _verticalAxis = Normalized({forward.x, 0, forward.z});
  SubscribeToEvents();
  InitializeInternal();
}

void CameraBounds3d::Dispose() {
  _isInitialized = false;
  UnsubscribeToEvents();
}

void CameraBounds3d::SubscribeToEvents() {
  // During a tween the wish is only noted; the tween's OnComplete calls this again.
  if (_move.IsActive()) {
    _listensAfterMove = true;
    return;
  }
  if (std::exchange(_isListening, true)) return;
  _subscriptions = {
      _gestures->OnSwipeStart.Subscribe([this](const Gesture& gesture) { OnSwipeStart(gesture); }),
      _gestures->OnSwipe.Subscribe([this](const Gesture& gesture) { OnSwipe(gesture); }),
      _gestures->OnSwipeEnd.Subscribe([this](const Gesture& gesture) {
        // A second finger ends the swipe, too, but holds the ground.
        if (_isSwipeAccepted && gesture.touchCount == 1) _status = enumStatus::INTERTIA;
      })};
}

void CameraBounds3d::UnsubscribeToEvents() {
  _isListening = _listensAfterMove = false;
  _subscriptions = {};
}

// Places

Vector3 CameraBounds3d::GroundAt(const Vector2& screenPoint) const {
  return CurrentCamera().ScreenToGround(screenPoint, groundHeight);
}

Vector3 CameraBounds3d::GroundInMiddle() const {
  return GroundAt(CurrentCamera().screenSize / 2.0f);
}

Vector3 CameraBounds3d::GetProjectedViewportPoint(const Vector2& viewportPoint) const {
  // Viewport y counts from the bottom and screen y from the top: (0.5, 1) becomes the middle of
  // the top edge, at y = 0.
  return GroundAt(CurrentCamera().screenSize * Vector2(viewportPoint.x, 1 - viewportPoint.y));
}

/// The camera never turns, so the line of sight through any of its places is the same.
Vector3 CameraBounds3d::GetCorrectedCameraPosition(const Vector3& position) const {
  // Shifts the ground point now in the middle as far as the camera would move, then slides it
  // along the line of sight back to groundHeight. For a position 2 m higher and sight.y = -0.5,
  // rise / sight.y is -4, so the point goes 4 m along the sight and comes down by 2.
  Vector3 middle = GroundInMiddle() + position - Object().Position();
  float rise = middle.y - groundHeight;
  Vector3 sight = Object().World().rotation * Vector3(0, 0, 1);
  if (sight.y != 0) middle -= sight * (rise / sight.y);
  return middle + Normalized(position - middle) * Distance;
}

Vector3 CameraBounds3d::SetCameraPosition(const Vector3& position) {
  Vector3 corrected = GetCorrectedCameraPosition(position);
  Object().SetPosition(corrected);
  return corrected;
}

void CameraBounds3d::SetNewDistance(float distance) {
  Distance = distance;
  // Placing the camera where it already is applies the new Distance while the same ground stays in
  // the middle.
  SetCameraPosition(Object().Position());
  RepositionCamera();
}

// Fingers

void CameraBounds3d::OnSwipeStart(const Gesture& gesture) {
  _isSwipeAccepted = !checksInterface || !_view->IsOverInterface(gesture.start);
  if (!_isSwipeAccepted) return;
  // Starts from where the camera is, so that an older target doesn't pull at it.
  _targetPosition = Object().Position();
  _lastMove = {0, 0, 0};
  _status = enumStatus::SWIPE;
  _lastTouch = gesture.start;
  // The way from the start of the gesture to its present position counts as the first drag.
  OnSwipe(gesture);
}

void CameraBounds3d::OnSwipe(const Gesture& gesture) {
  if (!_isSwipeAccepted || gesture.touchCount > 1) return;
  Vector3 drag = GroundAt(gesture.position) - GroundAt(_lastTouch);
  if (Axis == enumAxis::HORIZONTAL) drag.y = 0;
  if (Axis == enumAxis::VERTICAL) drag.x = 0;
  _lastTouch = gesture.position;
  // The camera goes against the finger, so the ground seems to go with it.
  _targetPosition -= drag;
}

void CameraBounds3d::EndSwipe() {
  // The rest of this swipe is ignored too, and its end can't start the coasting. An AUTOMOVE goes
  // on.
  _isSwipeAccepted = false;
  if (_status == enumStatus::SWIPE || _status == enumStatus::INTERTIA) _status = enumStatus::NONE;
}

// Movement

void CameraBounds3d::Tick(float deltaTime) {
  Vector3 before = Object().Position();
  switch (_status) {
    case enumStatus::NONE:
      return;
    case enumStatus::SWIPE:
      return MoveTowardsTarget(deltaTime);
    case enumStatus::INTERTIA:
      SetCameraPosition(Object().Position() + _lastMove);
      // With a force of 2.5 a tick of 0.02 s leaves 95 % of the move. The clamp makes a very long
      // tick stop the camera instead of sending it backwards.
      _lastMove *= 1 - std::clamp(deltaTime * InertiaReductionForce, 0.0f, 1.0f);
      if (glm::length(_lastMove) < kStandsStill) _status = enumStatus::NONE;
      return RepositionCamera();
    case enumStatus::AUTOMOVE:
      MoveTowardsTarget(deltaTime);
      // Close enough: what was left of the last step fades out as coasting.
      if (glm::distance(_targetPosition, Object().Position()) < 0.1f) {
        _status = enumStatus::INTERTIA;
      } else if (glm::distance(before, Object().Position()) < kStandsStill) {
        _status = enumStatus::NONE;  // the target is out of bounds
      }
  }
}

void CameraBounds3d::MoveTowardsTarget(float deltaTime) {
  Vector3 position = Object().Position();
  // A tick of 0.02 s covers 30 % of the way that is left; from 1/15 s on the clamp lands on the
  // target and not beyond it.
  _lastMove = (_targetPosition - position) * std::clamp(kFollowSpeed * deltaTime, 0.0f, 1.0f);
  SetCameraPosition(position + _lastMove);
  RepositionCamera();
}

void CameraBounds3d::ApplyMovement(const Vector2& delta) {
  _targetPosition = GetCorrectedCameraPosition(Object().Position() - _horizontalAxis * delta.x -
                                               _verticalAxis * delta.y);
  _status = enumStatus::AUTOMOVE;
}

void CameraBounds3d::ShiftBy(const Vector3& way) {
  // The target shifts as well, or a swipe in progress would pull the camera back.
  _targetPosition += way;
  SetCameraPosition(Object().Position() + way);
  RepositionCamera();
}

Tween CameraBounds3d::MoveCamera(const Vector3& target, float seconds) {
  _status = enumStatus::NONE;
  _tweens->KillAllOf(this);
  Vector3 start = Object().Position();
  // The target minus the present middle is the way to go, added to the camera's place. With the
  // middle at x = 4, the camera at -2 and the target at 10, the camera goes to 4.
  _targetPosition = GetCorrectedCameraPosition(WithinAxis(target) - GroundInMiddle() + start);
  auto place = [this](Vector3 position) {
    SetCameraPosition(position);
    RepositionCamera();
  };
  if (seconds <= 0) {
    place(_targetPosition);
    if (_listensAfterMove) SubscribeToEvents();  // the move that this one has ended
    return {};
  }
  // Read before UnsubscribeToEvents, which clears both flags. The second one carries the wish over
  // from a move that this one replaces.
  bool listens = _isListening || _listensAfterMove;
  UnsubscribeToEvents();
  _listensAfterMove = listens;
  _move = _tweens->Change<Vector3>(start, _targetPosition, seconds, place)
              .SetEase(Ease::OutQuad)
              .SetTarget(this)
              .OnComplete([this] {
                if (_listensAfterMove) SubscribeToEvents();
              });
  return _move;
}

Vector3 CameraBounds3d::WithinAxis(const Vector3& target) const {
  if (Axis == enumAxis::BOTH) return target;
  // Works in screen points: on a screen of 800 by 600 a target seen at (600, 100) becomes (400,
  // 100) for VERTICAL and (600, 300) for HORIZONTAL.
  Vector2 seen = CurrentCamera().WorldToScreen(target);
  Vector2 middle = CurrentCamera().screenSize / 2.0f;
  return GroundAt(Axis == enumAxis::VERTICAL ? Vector2(middle.x, seen.y)
                                             : Vector2(seen.x, middle.y));
}

// Bounds

unsigned CameraBounds3d::RefreshBounds() const {
  if (!lowerBound || !upperBound) return None;
  const Camera& camera = CurrentCamera();
  Vector2 lower = camera.WorldToScreen(lowerBound->Position());
  Vector2 upper = camera.WorldToScreen(upperBound->Position());
  // A side is exceeded once its bound has come into the picture. Screen y grows downwards, so Down
  // is set when the lower bound lies above the bottom edge.
  return (lower.x > 0 ? Left : None) | (lower.y < camera.screenSize.y ? Down : None) |
         (upper.x < camera.screenSize.x ? Right : None) | (upper.y > 0 ? Up : None);
}

void CameraBounds3d::RepositionCamera() {
  unsigned sides = RefreshBounds();
  if (Axis != enumAxis::VERTICAL) {
    // Both opposite sides are tested, so a push that leaves one bound can't end beyond the other.
    // If no place within reach satisfies both, the camera stays where it was.
    if (sides & Left) IteratePosition(_horizontalAxis, Left | Right);
    if (sides & Right) IteratePosition(-_horizontalAxis, Left | Right);
  }
  if (Axis != enumAxis::HORIZONTAL) {
    if (sides & Down) IteratePosition(_verticalAxis, Up | Down);
    if (sides & Up) IteratePosition(-_verticalAxis, Up | Down);
  }
}

/// Walks in steps of a metre until the camera is inside, then halves the last step again and again.
void CameraBounds3d::IteratePosition(const Vector3& direction, unsigned testedSides) {
  const Vector3 start = Object().Position();
  int probe = 0;
  // The correction to Distance may already bring the camera inside, and then no step is needed.
  Vector3 inside = SetCameraPosition(start);
  while (!IsValidPosition(testedSides)) {
    // Gives up after trying 149 metres and restores the start, so the loop ends even where no
    // valid place exists.
    if (++probe == kMaxProbes) return Object().SetPosition(start);
    inside = SetCameraPosition(start + direction * static_cast<float>(probe));
  }
  // The search spans the whole way from the start to the first valid place. Twenty halvings narrow
  // 8 metres down to about a hundredth of a millimetre.
  Vector3 outside = start;
  for (int i = 0; i < kBisections; ++i) {
    Vector3 middle = SetCameraPosition((inside + outside) * 0.5f);
    (IsValidPosition(testedSides) ? inside : outside) = middle;
  }
  // The last place tried may have been outside, so the best valid one is set again.
  Object().SetPosition(inside);
}

void CameraInsideVolume3d::SetVolumePlanesFromTransforms(const Planes& planes) {
  // One missing plane rejects the whole set, so given and authored planes never mix. An empty set
  // is therefore a way to ask for the authored ones.
  bool isComplete = std::ranges::all_of(planes, [](const auto& plane) { return plane != nullptr; });
  const Planes& used = isComplete ? planes : authoredPlanes;
  constexpr std::pair<eSide, Vector3> kSides[] = {
      {Left, {-1, 0, 0}}, {Right, {1, 0, 0}}, {Down, {0, 0, -1}}, {Up, {0, 0, 1}}};
  _volumePlanes.clear();
  for (std::size_t i = 0; i < used.size(); ++i) {
    // A plane that is missing among the authored ones leaves its side unbounded.
    if (!used[i]) continue;
    Transform place = used[i]->World();
    _volumePlanes.push_back({kSides[i].first, place.position, place.rotation * kSides[i].second});
  }
}

unsigned CameraInsideVolume3d::RefreshBounds() const {
  unsigned sides = None;
  for (const Plane& plane : _volumePlanes) {
    // Positive means beyond the plane: with the left one at x = -10, its normal (-1, 0, 0) and the
    // camera at x = -12, the product is 2 and Left is set.
    if (glm::dot(Object().Position() - plane.point, plane.normal) > 0) sides |= plane.side;
  }
  return sides;
}

}  // namespace ambervine::world
