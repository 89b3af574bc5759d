/*
 * Shows one car and passes its navigation and animation events on to whoever listens. The object
 * stays in the lane where the walk controller takes it; on each late update FindPose works out
 * from the animator's state where the car is seen, and Show puts the body child there with a
 * fitting model. Initialize has to come before Walk, ShowRandomVisual before there is a model to
 * show, and SetSpot before a parking trigger.
 */
#include "people/vehicles/vehicle_view.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/animation/animator.h"
#include "engine/assets/content.h"
#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/records/fields.h"
#include "engine/scenery/model_maker.h"
#include "engine/scenery/thing.h"
#include "engine/tweens/tweens.h"
#include "engine/view/material.h"
#include "people/vehicles/street_sounds.h"

namespace ambervine::people {

RECORD_FIELDS(VehicleVisualSettings, props, colors)

namespace {

// The heading must not be zero, as it can't be normalized; both callers test for that.
Quaternion TurnedTo(const Vector3& heading) {
  return glm::quatLookAtLH(glm::normalize(heading), Vector3(0, 1, 0));
}

}  // namespace

// Defined here, where ThingRecord is complete, as the unique_ptr to it needs that to be destroyed.
VehicleView::VehicleView() = default;
VehicleView::~VehicleView() = default;

void VehicleView::Build(SceneObject& root) {
  auto& view = root.Add<VehicleView>();
  view._animator = root.Add<Animator>();
  Thing& body = root.AddChild("pt_body").Add<Thing>();
  body.isDriving = true;
  view._body = body;
}

// Views are used again by a pool, so the engine and doors of the last car are reset, without a
// sound. Dispose drops the controller, hence a new one each time.
void VehicleView::Initialize(shell::UnitWalkSystem& walkSystem) {
  _isEngineOn = false;
  _openUntil = 0;
  _walk = std::make_unique<shell::UnitWalkController>(*this, *this, true);
  _walk->Initialize(walkSystem);
}

// An empty list leaves the record's own default. The models kept so far show the car before, so
// they are dropped.
void VehicleView::ShowRandomVisual() {
  _car = std::make_unique<ThingRecord>();
  if (!_visuals->props.empty()) _car->prop = _random->Pick(_visuals->props);
  if (!_visuals->colors.empty()) _car->color = _random->Pick(_visuals->colors);
  _models = {};
  if (_animator->Current().name.empty()) {
    _animator->SetGraph(
        std::make_shared<AnimationGraph>(LoadContent<AnimationGraph>(*_assets, "animations/car")));
  }
  _animator->Rebind();
  _isShownAtRest = false;
}

// Fills one slot for each look and side when first asked, and returns a reference to it; null
// until ShowRandomVisual has run. Only Lit keeps the lamps: they are cleared in a copy, which
// leaves the maker's model as it was.
const std::shared_ptr<const Model>& VehicleView::ModelOf(Look look, int side) {
  std::shared_ptr<const Model>& model =
      _models[static_cast<std::size_t>(look)][static_cast<std::size_t>(side)];
  if (model || !_car) return model;
  ThingRecord car = *_car;
  if (look == Look::Open) car.parts.push_back({.color = car.color, .prop = "car_doors"});
  model = _maker->MakeVehicle(car, side);
  if (look == Look::Lit) return model;
  auto dark = std::make_shared<Model>(*model);
  dark->lamps.clear();
  return model = std::move(dark);
}

// Engine and doors

void VehicleView::TurnOnEngine() {
  if (!std::exchange(_isEngineOn, true)) PlaySound("car_engine_on");
}

void VehicleView::TurnOffEngine() {
  if (std::exchange(_isEngineOn, false)) PlaySound("car_engine_off");
}

void VehicleView::OpenDoors() {
  constexpr double kSeconds = 0.6;
  _openUntil = _clock->Time() + kSeconds;
  PlaySound("car_door");
}

void VehicleView::PlaySound(const char* clipName) {
  if (_sounds) _sounds->Play(clipName, Position());
}

// Driving

Vector3 VehicleView::Heading() const {
  return Rotation() * Vector3(0, 0, 1);
}

bool VehicleView::IsMoving() const {
  return _animator->GetBool(MOVING);
}

void VehicleView::SetIsMoving(bool isMoving) {
  _animator->SetBool(MOVING, isMoving);
}

void VehicleView::OnNavigationCompleted() {
  if (auto listener = _navigationListener) listener->OnNavigationCompleted();
}

void VehicleView::OnNavigationSegmentCompleted(const Vector3& directionNextPoint) {
  _tweens->KillAllOf(&Object());
  Vector3 heading(directionNextPoint.x, 0, directionNextPoint.z);
  if (heading != Vector3(0)) {
    Quaternion target = TurnedTo(heading);
    // A quaternion and its negative are the same turn, hence abs; min keeps acos in its range. A
    // quarter turn has a dot of 0.707: acos gives 45 degrees, doubled 90.
    float dot = std::min(std::abs(glm::dot(Rotation(), target)), 1.0f);
    float degrees = dot > 0.999999f ? 0 : glm::degrees(2 * std::acos(dot));
    _tweens->Turn(Object(), target, degrees / rotationSpeed);
  }
  if (auto listener = _navigationListener) {
    listener->OnNavigationSegmentCompleted(directionNextPoint);
  }
}

void VehicleView::OnNavigationError(const std::string& errorMessage) {
  if (auto listener = _navigationListener) listener->OnNavigationError(errorMessage);
}

// Parking

void VehicleView::SetSpot(const Vector3& parked, const Vector3& out, bool isUnderground) {
  _parked = parked;
  _out = out;
  _isShownAtRest = false;
  // Reads where the object is now, so the car must already stand before its spot. Equal x counts
  // as -1.
  float side = Position().x - parked.x > 1e-5f ? 1.0f : -1.0f;
  _animator->SetBool(IS_UNDERGROUND, isUnderground);
  _animator->SetFloat(PARK_DIRECTION, isUnderground ? 0 : side);
}

void VehicleView::SetTrigger(const char* trigger) {
  _tweens->KillAllOf(&Object());
  _animator->SetTrigger(trigger);
  // Without an animation state there is no end to wait for, so the listener is called from a tween
  // instead. The view may be gone by then, hence the test.
  if (!_animator->Current().name.empty()) return;
  _tweens->CallAfter(0, [self = Ref(this)] {  // nothing to wait for
    if (self) self->OnAnimationFinished();
  });
}

void VehicleView::OnAnimationFinished() {
  if (auto listener = _animationListener) listener->OnAnimationFinished();
}

VehicleView::Pose VehicleView::FindPose() const {
  constexpr float kSwing = 0.55f;     // metres
  constexpr float kSwingPart = 0.4f;  // of the time
  Animator::StateInfo state = _animator->Current();
  Vector3 lane = Position();
  if (state.name.empty() || state.Is("drive")) return {lane};
  float part = std::clamp(state.normalizedTime, 0.0f, 1.0f);
  float direction = _animator->GetFloat(PARK_DIRECTION);
  bool isUnderground = _animator->GetBool(IS_UNDERGROUND);
  // Squaring makes it start slowly: after half the time it has come a quarter of the way.
  if (state.Is("park_out")) {
    return {Blend(_parked, _out, part * part), _out - _parked, isUnderground ? part : 1};
  }
  if (!state.Is("park_in")) return {_parked, _out - _parked, isUnderground ? 0.0f : 1.0f};
  Vector3 way = _parked - lane;
  if (glm::length(way) < 0.01f) return {_parked};
  if (direction == 0) return {Blend(lane, _parked, part), way, isUnderground ? 1 - part : 1};
  // From a lane place of (3, 0, 0) to a spot at (0, 0, 0) direction is 1, aside (0, 0, -1) and
  // corner (3, 0, -0.55). Then it backs in along a curve: at part 0.7 back is 0.5 and the car is
  // at (2.25, 0, -0.1375).
  Vector3 aside = glm::normalize(Vector3(way.z, 0, -way.x)) * -direction;
  Vector3 corner = lane + kSwing * aside;
  if (part < kSwingPart) return {Blend(lane, corner, part / kSwingPart), aside};
  float back = (part - kSwingPart) / (1 - kSwingPart);
  return {Blend(Blend(corner, lane, back), Blend(lane, _parked, back), back), -way};
}

void VehicleView::Show(const Pose& pose) {
  // The engine shakes it, more so while it stands.
  float shake = 0;
  if (_isEngineOn) {
    shake = 0.012f * std::sin(static_cast<float>(_clock->Time()) * (IsMoving() ? 17.0f : 41.0f));
  }
  // This comes before ModelOf, since the side to show follows from Heading.
  if (pose.heading != Vector3(0)) SetRotation(TurnedTo(pose.heading));
  _body->Object().SetActive(pose.visible > 0);
  _body->Object().SetPosition(pose.place + Vector3(0, shake, 0));
  const Look look = _clock->Time() < _openUntil ? Look::Open
                    : _isEngineOn               ? Look::Lit
                                                : Look::Parked;
  _body->model = ModelOf(look, ModelMaker::SideTowards(Heading()));
  _body->material = nullptr;
  if (pose.visible < 1) {
    _body->material = std::make_shared<Material>(Material{"car", {1, 1, 1, 0}, pose.visible});
  }
}

/// Parked, with the engine off and the doors closed: it stays as it was shown.
bool VehicleView::IsAtRest() const {
  return !_isEngineOn && _clock->Time() >= _openUntil && _animator->Current().Is("parked");
}

// The first update at rest still calls Show, so that the dark car with closed doors is what stays.
// After that nothing is drawn anew until it leaves that state or the flag is cleared.
void VehicleView::OnLateUpdate() {
  const bool isAtRest = IsAtRest();
  if (isAtRest && _isShownAtRest) return;
  Show(FindPose());
  _isShownAtRest = isAtRest;
}

}  // namespace ambervine::people
