/*
 * Draws a fishing boat and sails it over the water. SetLevel picks the look; on each late update
 * FindSide gives the two models for the present heading, one below the fisher's feet and one
 * above, made once and kept until the look changes. SailTo and SailThrough start the walk
 * controller and wait for _isMoving to fall, which the navigation callbacks bring about through
 * Stop. Initialize has to come first, or both routines end at once.
 */
#include "production/garden/boat_view.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <utility>

#include <glm/gtc/quaternion.hpp>

#include "engine/assets/content.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "engine/scenery/thing.h"
#include "engine/space/colliders.h"
#include "engine/space/path_seeker.h"
#include "engine/tweens/tweens.h"
#include "shell/walk/unit_walk_controller.h"
#include "world/selection/select_service.h"

namespace ambervine::production {

DERIVED_RECORD_FIELDS(BoatRecord, ThingRecord, rider)

FishPatchBoatView::FishPatchBoatView() = default;
// Defined here because the header only declares UnitWalkController, and deleting it through the
// unique_ptr needs the full type.
FishPatchBoatView::~FishPatchBoatView() = default;

void FishPatchBoatView::Initialize(shell::UnitWalkSystem& walkSystem) {
  // A second call keeps the controller that is already there.
  if (_walk) return;
  _walk = std::make_unique<shell::UnitWalkController>(*this, *this, false);
  _walk->Initialize(walkSystem);
}

void FishPatchBoatView::Dispose() {
  _walk = nullptr;
}

// Looks

void FishPatchBoatView::SetLevel(int level) {
  Object().SetActive(level > 0);
  // Visibility is set on every call, but the look is loaded only when the level changes to 1 or
  // more.
  if (std::exchange(_currentLevel, level) == level || level < 1) return;
  const auto boats = LoadContent<std::vector<BoatRecord>>(*_assets, "settings/boats");
  if (boats.empty()) return;
  // Levels count from 1, and those past the end get the last look: with 3 records, level 5 gives
  // min(5, 3) - 1 = 2. Level 0 has returned above, so the index can't go below zero.
  _look = boats[std::min(static_cast<std::size_t>(level), boats.size()) - 1];
  // The kept models show the former look.
  _sides = {};
  RidePoint()->SetLocalPosition(ToVector(_look.rider));
}

Ref<SceneObject> FishPatchBoatView::RidePoint() {
  if (!_ridePoint) _ridePoint = Object().AddChild("RidePoint");
  return _ridePoint;
}

void FishPatchBoatView::SetIsMoving(bool isMoving) {
  _isMoving = isMoving;
}

const FishPatchBoatView::Side& FishPatchBoatView::FindSide() {
  const int number = ModelMaker::SideTowards(Rotation() * Vector3(0, 0, 1));
  Side& side = _sides[static_cast<std::size_t>(number)];
  if (side.hull) return side;
  const auto boat = _maker->MakeVehicle(_look, number);
  auto hull = std::make_shared<Model>(*boat), rest = std::make_shared<Model>(*boat);
  // A shape belongs to the hull when its top is no more than 0.01 above the deck. With the deck at
  // 0.5, a top at 0.505 is hull and one at 0.52 is rest; a shape that reaches through the deck
  // goes wholly to the rest.
  auto isUnderFeet = [deck = ToVector(_look.rider).y](const Shape& shape) {
    return shape.GetBounds().max.y <= deck + 0.01f;
  };
  std::erase_if(hull->shapes, std::not_fn(isUnderFeet));
  std::erase_if(rest->shapes, isUnderFeet);
  // Both models are copies of one boat, so lamps and puffs stay only on the rest, or they would be
  // there twice.
  hull->lamps.clear();
  hull->puffs.clear();
  hull->Finish();
  rest->Finish();
  side = {std::move(hull), std::move(rest)};
  return side;
}

void FishPatchBoatView::OnLateUpdate() {
  if (!_hull) {
    _hull = Object().AddChild("Hull").Add<Thing>();
    _rest = Object().AddChild("Rest").Add<Thing>();
    _hull->Object().SetLayer(world::SelectService::LAYER_MASK_NAME);  // a tap opens its patch
    _hull->Object().Add<BoxCollider>(Vector3(1.4f, 0.8f, 1.4f));
    _hull->isDriving = _rest->isDriving = _hull->isBehindRider = _rest->isCarried = true;
  }
  constexpr float kRock = 0.025f, kPace = 5;  // metres; radians a second
  // Goes up and down by 2.5 cm, one full swing in 2π / 5, about 1.26 seconds.
  const float rock = _isMoving ? kRock * std::sin(kPace * static_cast<float>(_clock->Time())) : 0;
  for (const Ref<Thing>& part : {_hull, _rest}) part->Object().SetLocalPosition({0, rock, 0});
  // The fisher's place gets the same offset as the models, so that he rises and sinks with the
  // deck.
  RidePoint()->SetLocalPosition(ToVector(_look.rider) + Vector3(0, rock, 0));
  const Side& side = FindSide();
  _hull->model = side.hull;
  _rest->model = side.rest;
  const Vector3 ahead = Rotation() * Vector3(0, 0, 1);  // where the fisher stands
  // A heading of (0, 0, -1) sums to -1 and puts the rest behind the fisher; (0, 0, 1) sums to 1
  // and puts it before him.
  _rest->isBehindRider = ahead.x + ahead.z < 0;
}

// Sailing

Ref<PathSeeker> FishPatchBoatView::PathfindingSeeker() const {
  return Object().Get<PathSeeker>();
}

void FishPatchBoatView::Stop() {
  if (!_isMoving) return;
  // Cleared before the walk is stopped, so a Stop called from within that returns at once.
  SetIsMoving(false);
  if (_walk) _walk->ForceStopWalk();
  _tweens->KillAllOf(&Object());
}

void FishPatchBoatView::Teleport(const Vector3& point, const Quaternion& rotation) {
  Stop();
  SetPosition(point);
  SetRotation(rotation);
}

bool FishPatchBoatView::TryStart() {
  Stop();
  _hasArrived = false;
  if (_walk) SetIsMoving(true);
  return _isMoving;
}

Routine FishPatchBoatView::SailTo(Vector3 point, std::optional<Vector3> forward) {
  if (!TryStart()) co_return;
  _walk->MoveWithPathfinding(Position(), point);
  co_await Until([this] { return !_isMoving; });
  if (!forward) co_return;
  Tween turn = Turn(*forward);
  co_await turn.End();
}

Routine FishPatchBoatView::SailThrough(std::vector<Vector3> points) {
  if (!TryStart()) co_return;
  _walk->MoveWithPath(points);
  co_await Until([this] { return !_isMoving; });
}

void FishPatchBoatView::OnNavigationCompleted() {
  // Set before Stop, so that it already holds when the waiting routine goes on. Other ends of a
  // sail leave it false, as TryStart set it.
  _hasArrived = true;
  Stop();
}

Tween FishPatchBoatView::Turn(const Vector3& forward) {
  Vector3 direction(forward.x, 0, forward.z);
  // A direction straight up or down has no length left once it is flat, and can't be normalized.
  if (glm::dot(direction, direction) < 1e-10f) return {};
  Quaternion target = glm::quatLookAtLH(glm::normalize(direction), Vector3(0, 1, 0));
  // A quaternion and its negative are the same rotation, so the sign is dropped; the limit of 1
  // keeps rounding from giving acos a value it has no answer for. For a quarter turn the dot is
  // 0.707, which gives 90 degrees, or half a second at a rotationSpeed of 180.
  float cosine = std::min(1.0f, std::abs(glm::dot(Rotation(), target)));
  float degrees = glm::degrees(2 * std::acos(cosine));
  return _tweens->Turn(Object(), target, degrees / rotationSpeed).SetEase(Ease::Linear);
}

void FishPatchBoatView::OnNavigationSegmentCompleted(const Vector3& directionNextPoint) {
  // The turn for the last segment may still be running, and two turns would pull at the same
  // rotation.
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
