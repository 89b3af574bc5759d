/*
 * Leads one car through its visit: from the line to a spot, parked while its client is out, then
 * to the exit and away. Events push it from phase to phase: the end of a walk parks or removes it,
 * and the end of an animation lets the passengers out or sends it to the exit. While it is parked,
 * Tick waits until it wants to leave and the car park allows it. Leave ends the visit from several
 * phases; it gives back the spot and removes the car.
 */
#include "people/vehicles/vehicle_controller.h"

#include <algorithm>
#include <utility>

#include <glm/geometric.hpp>

#include "engine/base/log.h"
#include "engine/tweens/tweens.h"
#include "people/clients/clients_system.h"
#include "people/vehicles/vehicles_system.h"
#include "tutorial/tutorial_ports.h"

namespace ambervine::people {

using enum eParkingElementPhase;

void VehicleController::Spawn() {
  if (_view) return;
  _view = _viewsPool->Spawn();
  _view->ShowRandomVisual();
  _view->ListenToNavigationEvents(Ref<shell::INavigationEventsListener>(this));
  _view->ListenToAnimationEvents(Ref<shell::IAnimationFinishedListener>(this));
}

void VehicleController::Despawn() {
  // _view is null before the rest runs, so a second call does nothing.
  auto view = std::exchange(_view, nullptr);
  if (!view) return;
  // The pool can hand this view to another car, so tweens and listeners of this one have to go
  // first.
  _tweens->KillAllOf(&view->Object());
  view->ListenToAnimationEvents(nullptr);
  view->ListenToNavigationEvents(nullptr);
  _viewsPool->Despawn(view);
}

void VehicleController::Teleport(const Vector3& position, const Quaternion& rotation) {
  if (!_view) return;
  _view->SetIsMoving(false);
  _view->Walk().ForceStopWalk();
  _view->SetPosition(position);
  _view->SetRotation(rotation);
}

void VehicleController::MoveToPosition(const Vector3& position) {
  if (_view) MoveThroughPath({_view->Position(), position});
}

void VehicleController::MoveThroughPath(const std::vector<Vector3>& path) {
  if (!_view) return;
  _view->TurnOnEngine();
  _view->Walk().ForceStopWalk();
  _view->SetIsMoving(true);
  _view->Walk().MoveWithPath(path);
  _path = path;
}

// Looks for the place on the path nearest to the car, then goes on from there in steps of 0.4 and
// keeps the points from `from` on. On a straight path, 0.5 to 1.0 gives the points at 0.8 and 1.2:
// the last may lie a little beyond `to`.
std::vector<Vector3> VehicleController::WayAhead(float from, float to) const {
  constexpr float kStep = 0.4f;
  std::vector<Vector3> ahead;
  if (!_view || _path.size() < 2) return ahead;
  const Vector3 here = _view->Position();
  auto nearestOn = [&](std::size_t piece) {
    const Vector3 way = _path[piece] - _path[piece - 1];
    // The lower bound avoids a division by zero when two points of the path coincide.
    const float part = glm::dot(here - _path[piece - 1], way) / std::max(glm::dot(way, way), 1e-6f);
    return _path[piece - 1] + way * std::clamp(part, 0.0f, 1.0f);
  };
  std::size_t piece = 1;
  float nearest = glm::distance(nearestOn(piece), here);
  for (std::size_t i = 2; i < _path.size(); ++i) {
    const float distance = glm::distance(nearestOn(i), here);
    if (distance < nearest) {
      nearest = distance;
      piece = i;
    }
  }
  Vector3 place = nearestOn(piece);
  float passed = 0;
  ahead.reserve(8);
  while (passed < to && piece < _path.size()) {
    const float rest = glm::distance(place, _path[piece]);
    if (rest <= kStep) {
      // A shorter step ends exactly on the corner, so the points don't cut it.
      place = _path[piece++];
      passed += rest;
    } else {
      place += (_path[piece] - place) * (kStep / rest);
      passed += kStep;
    }
    if (passed >= from) ahead.push_back(place);
  }
  return ahead;
}

void VehicleController::After(double seconds, void (VehicleController::*next)()) {
  // The car may be gone by the time the call is due.
  _tweens->CallAfter(seconds, [self = Ref(this), next] {
    if (self) (self.Get()->*next)();
  });
}

// The way in

bool VehicleController::Enqueue(ParkingZoneController& parking) {
  // OnAssignQueuePosition ignores its call without a car park, so this is set before the queue can
  // assign a place.
  _parking = parking;
  return parking.Queue().Enqueue(*this);
}

void VehicleController::OnAssignQueuePosition(const Vector3& worldPoint) {
  if (!_view || !_parking) return;
  std::vector<Vector3> path = _parking->CreatePathFromStreet(_view->Position());
  path.push_back(worldPoint);
  MoveThroughPath(path);
}

void VehicleController::MoveToSpot(ParkingZoneController& parking, int spot) {
  if (_phase != None || !_view) return;
  _phase = MovingToSpot;
  _parking = parking;
  _spot = spot;
  const std::vector<Vector3> path = parking.CreatePathToEnterParkingSpot(spot, _view->Position());
  // The car park and the spot are known by now, so Leave can give back the spot that was taken for
  // this car.
  if (path.empty()) return Leave();
  MoveThroughPath(path);
}

void VehicleController::OnNavigationCompleted() {
  _view->SetIsMoving(false);
  // A walk within the line ends in the phase None, and the car just stands there.
  if (_phase == MovingToSpot) ParkIn();
  if (_phase == MovingToExit) Leave();
}

void VehicleController::OnNavigationError(const std::string& errorMessage) {
  Log::Error("Failed to perform navigation operation for people with ID " + _id +
             "\nError:" + errorMessage);
}

void VehicleController::ShowSpot() {
  const ParkingSpotRecord& place = _parking->PlaceOf(_spot);
  _view->SetSpot(_parking->ToWorld(place.parked), _parking->ToWorld(place.out),
                 _parking->IsUnderground(_spot));
}

void VehicleController::ParkIn() {
  if (!_parking) return Leave();
  // The full name is needed, as the method ParkIn hides the enumerator.
  _phase = eParkingElementPhase::ParkIn;
  ShowSpot();
  _view->SetTrigger(VehicleView::PARK_IN);
}

// It doesn't take the spot itself: that must have been done for this car before, with -1 when none
// was free.
void VehicleController::ParkInInstantly(ParkingZoneController& parking, int spot,
                                        Ref<ClientController> client) {
  _phase = Parked;
  _client = std::move(client);
  _isClientOut = true;
  if (!_view || spot < 0) return;  // it goes when its client is back
  _parking = parking;
  _spot = spot;
  Teleport(parking.ToWorld(parking.PlaceOf(spot).in), _view->Rotation());
  ShowSpot();
  _view->SetTrigger(VehicleView::PARK_IN_INSTANTLY);
  parking.UpdateParkingUsageVisual();
}

void VehicleController::OnAnimationFinished() {
  if (_phase == eParkingElementPhase::ParkIn) DropOutPassengers();
  if (_phase == eParkingElementPhase::ParkOut) MoveToExit();
}

void VehicleController::DropOutPassengers() {
  // This comes first, because the car park counts the cars in this phase when it is told below.
  _phase = Parked;
  _view->TurnOffEngine();
  if (!_parking) return Leave();
  _parking->OnParkInAnimationFinished();
  _txtEvents->SendEvent("PASSENGER_DROPPED");
  After(1, &VehicleController::LetClientOut);
}

void VehicleController::LetClientOut() {
  // Set even if no client can be spawned: Tick then finds him out and missing, and makes the car
  // leave.
  _isClientOut = true;
  if (_view) _view->Leave();
  _client = _clients->SpawnClient();
  if (!_client || !_parking) return;
  _client->SetVehicleData(*this);
  _client->Navigation->Teleport(WalkPoint(), Quaternion(1, 0, 0, 0));
  _client->SendEvent("DRIVE");  // he queues once this walk has ended
  std::vector<Vector3> path = _parking->CreatePathFromSpotToSideway(_spot);
  _client->Navigation->MoveThrough(path);
}

// The way out

ClientController* VehicleController::GetPassenger(int id) const {
  return _client && _client->Id() == id ? _client.Get() : nullptr;
}

Vector3 VehicleController::WalkPoint() const {
  if (_parking && _spot >= 0) return _parking->ToWorld(_parking->PlaceOf(_spot).walk);
  return _view ? _view->Position() : Vector3(0);
}

void VehicleController::ReEnterPassenger(ClientController&) {
  // Only the first return counts. The flag falls before _client is cleared, so Tick doesn't take
  // him for lost.
  if (!std::exchange(_isClientOut, false)) return;
  _client = nullptr;
  if (_view) _view->Enter();
  After(0.5, &VehicleController::SitDown);
}

void VehicleController::SitDown() {
  if (_view) {
    _view->Enter();
    _view->TurnOnEngine();
  }
  // With the half second before it, the car is ready 1.5 seconds after its client came back.
  After(1, &VehicleController::GetReadyToLeave);
}

void VehicleController::GetReadyToLeave() {
  _isLeaving = true;
  if (!_parking || _spot < 0) ParkOut();  // no car park looks after it
}

void VehicleController::Tick() {
  if (_phase != Parked) return;
  // The client is gone without having come back, so the car doesn't wait for him.
  if (_isClientOut && !_client) {
    _isClientOut = false;
    _isLeaving = true;
  }
  // ParkOut changes the phase at once, so the next car that asks in the same round is refused.
  if (WantsToLeave() && _parking->MayLeave()) ParkOut();
}

void VehicleController::GiveWay(bool isBlocked, float deltaTime) {
  constexpr float kPatience = 5;  // seconds
  // A blocked car waits for less than 5 seconds in a row, then drives on regardless. With steps of
  // 0.5 it pauses nine times and resumes at the tenth; a clear way sets the count back to 0.
  _secondsGivenWay = isBlocked ? _secondsGivenWay + deltaTime : 0;
  if (isBlocked && _secondsGivenWay < kPatience) {
    _view->Walk().Pause();
  } else {
    _view->Walk().Resume();
  }
}

void VehicleController::ParkOut() {
  if (_phase != Parked) {
    return Log::Error("Trying to park out but the actual phase is " + std::string(NameOf(_phase)));
  }
  _phase = eParkingElementPhase::ParkOut;
  if (!_parking || !_view || _spot < 0) return Leave();
  _view->TurnOnEngine();
  if (_parking->IsUnderground(_spot)) {
    // An underground car starts right at the place where it comes back to the lane.
    Teleport(_parking->ToWorld(_parking->PlaceOf(_spot).out), _view->Rotation());
  }
  _view->SetTrigger(VehicleView::PARK_OUT);
}

void VehicleController::MoveToExit() {
  _phase = MovingToExit;
  if (!_parking) return Leave();
  std::vector<Vector3> path = _parking->CreatePathToExitParking(_spot);
  // The spot is free as soon as the car sets off for the exit, not when it vanishes.
  _parking->ReleaseSpot(*this);
  if (path.size() < 2) return Leave();
  MoveThroughPath(path);
}

void VehicleController::Leave() {
  // For a car that went through MoveToExit this changes nothing; others still hold their spot
  // here.
  if (_parking) _parking->ReleaseSpot(*this);
  _vehicles->RemoveVehicle(_id);
}

}  // namespace ambervine::people
