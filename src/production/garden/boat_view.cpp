#include "production/garden/boat_view.h"

#include <algorithm>
#include <cmath>

#include <glm/gtc/quaternion.hpp>

#include "core/formatting/number_formatting.h"
#include "engine/animation/animator.h"
#include "engine/base/log.h"
#include "engine/scenery/thing.h"
#include "engine/space/path_seeker.h"
#include "engine/tweens/tweens.h"
#include "shell/templates/template_collection_loader.h"
#include "shell/walk/unit_walk_controller.h"

namespace ambervine::production {

FishPatchBoatView::FishPatchBoatView() = default;
FishPatchBoatView::~FishPatchBoatView() = default;

void FishPatchBoatView::Initialize(shell::UnitWalkSystem& walkSystem) {
  if (_walk) return;
  _walk = std::make_unique<shell::UnitWalkController>(*this, *this, false);
  _walk->Initialize(walkSystem);
}

void FishPatchBoatView::Dispose() {
  _walk = nullptr;
}

// Looks

void FishPatchBoatView::SetLevel(int level) {
  _currentLevel = level;
  Object().SetActive(level > 0);
  if (!_look) _look = _looks.Create("looks", "boat", Object());
  for (int nearest = level; nearest > 0; --nearest) {
    const std::string suffix = core::IntExtensions::ToTwoDigits(nearest);
    if (!_look->Has(suffix)) continue;
    _look->Load(suffix);
    return;
  }
}

Ref<SceneObject> FishPatchBoatView::RidePoint() {
  constexpr float kDeck = 0.15f;  // metres over the water
  if (!_ridePoint) {
    _ridePoint = Object().AddChild("RidePoint");
    _ridePoint->SetLocalPosition({0, kDeck, 0});
  }
  return _ridePoint;
}

void FishPatchBoatView::SetIsMoving(bool isMoving) {
  _isMoving = isMoving;
  // Its shadow would have the ground drawn anew in each frame.
  for (const Ref<Thing>& part : Object().GetAllInChildren<Thing>()) part->isCarried = isMoving;
  if (Ref<Animator> animator = Object().GetInChildren<Animator>()) {
    animator->SetBool("isMoving", isMoving);
  }
}

// Sailing

Ref<PathSeeker> FishPatchBoatView::PathfindingSeeker() const {
  return Object().Get<PathSeeker>();
}

void FishPatchBoatView::Stop() {
  if (!_isMoving) return;
  SetIsMoving(false);
  if (_walk) _walk->ForceStopWalk();
  _tweens->KillAllOf(&Object());
}

void FishPatchBoatView::Teleport(const Vector3& point, const Quaternion& rotation) {
  Stop();
  SetPosition(point);
  SetRotation(rotation);
}

Routine FishPatchBoatView::SailTo(Vector3 point) {
  Stop();
  if (!_walk) co_return;
  SetIsMoving(true);
  _walk->MoveWithPathfinding(Position(), point);
  co_await Until([this] { return !_isMoving; });
}

Routine FishPatchBoatView::TurnTo(Vector3 forward) {
  Stop();
  Tween turn = Turn(forward);
  co_await turn.End();
}

Tween FishPatchBoatView::Turn(const Vector3& forward) {
  Vector3 direction(forward.x, 0, forward.z);
  if (glm::dot(direction, direction) < 1e-10f) return {};
  Quaternion target = glm::quatLookAtLH(glm::normalize(direction), Vector3(0, 1, 0));
  float cosine = std::min(1.0f, std::abs(glm::dot(Rotation(), target)));
  float degrees = glm::degrees(2 * std::acos(cosine));
  return _tweens->Turn(Object(), target, degrees / rotationSpeed).SetEase(Ease::Linear);
}

void FishPatchBoatView::OnNavigationSegmentCompleted(const Vector3& directionNextPoint) {
  _tweens->KillAllOf(&Object());
  Turn(directionNextPoint);
}

void FishPatchBoatView::OnNavigationError(const std::string& errorMessage) {
  const Ref<SceneObject> patch = Object().Parent();
  Log::Error("Failed to perform navigation operation for people with ID " +
             (patch ? patch->Name() : Object().Name()) + "\nError:" + errorMessage);
  Stop();
}

}  // namespace ambervine::production
