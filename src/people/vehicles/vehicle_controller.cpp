#include "people/vehicles/vehicle_controller.h"

#include <utility>

#include "core/audio/sound_service.h"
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
}

void VehicleController::Despawn() {
  auto view = std::exchange(_view, nullptr);
  if (!view) return;
  _tweens->KillAllOf(&view->Object());
  view->ListenToNavigationEvents(nullptr);
  _viewsPool->Despawn(view);
}

void VehicleController::TurnOnEngine() {
  if (!std::exchange(_isEngineOn, true)) PlaySound("car_engine_on");
}

void VehicleController::TurnOffEngine() {
  if (std::exchange(_isEngineOn, false)) PlaySound("car_engine_off");
}

void VehicleController::PlaySound(const char* clipName) {
  if (_sounds) _sounds->PlaySound(clipName);
}

void VehicleController::Teleport(const Vector3& position) {
  if (!_view) return;
  _view->Walk().ForceStopWalk();
  _view->SetPosition(position);
}

void VehicleController::MoveThroughPath(std::vector<Vector3> path) {
  if (!_view) return;
  TurnOnEngine();
  _view->Walk().ForceStopWalk();
  path.insert(path.begin(), _view->Position());
  _view->Walk().MoveWithPath(path);
}

void VehicleController::OnAssignQueuePosition(const Vector3& worldPoint) {
  MoveThroughPath({worldPoint});
}

void VehicleController::After(double seconds, void (VehicleController::*next)()) {
  _tweens->CallAfter(seconds, [self = Ref(this), next] {
    if (self) (self.Get()->*next)();
  });
}

void VehicleController::Glide(const Vector3& to, void (VehicleController::*next)()) {
  if (_view) {
    _view->Face(to - _view->Position());
    _tweens->Move(_view->Object(), to, kParkSeconds);
  }
  After(kParkSeconds, next);
}

// The way in

void VehicleController::MoveToSpot(ParkingZoneController& parking, int spot) {
  if (_phase != None) return;
  _phase = MovingToSpot;
  _parking = parking;
  _spot = spot;
  MoveThroughPath(parking.CreatePathToEnterParkingSpot(spot));
}

void VehicleController::OnNavigationCompleted() {
  if (_phase == MovingToSpot) ParkIn();
  if (_phase == MovingToExit) Leave();
}

void VehicleController::ParkIn() {
  _phase = eParkingElementPhase::ParkIn;
  Glide(_parking->ToWorld(_parking->PlaceOf(_spot).parked), &VehicleController::DropOutPassengers);
}

void VehicleController::ParkInInstantly(ParkingZoneController& parking, int spot,
                                        Ref<ClientController> client) {
  _phase = Parked;
  _parking = parking;
  _spot = spot;
  _client = std::move(client);
  _isClientOut = true;
  Teleport(parking.ToWorld(parking.PlaceOf(spot).parked));
  if (!_view) return;
  _view->Face({0, 0, 1});
  if (parking.IsUnderground(spot)) _view->Hide();
}

void VehicleController::DropOutPassengers() {
  _phase = Parked;
  TurnOffEngine();
  if (!_parking) return Leave();
  if (_view && _parking->IsUnderground(_spot)) _view->Hide();
  _parking->OnParkInAnimationFinished();
  _txtEvents->SendEvent("PASSENGER_DROPPED");
  After(1, &VehicleController::LetClientOut);
}

void VehicleController::LetClientOut() {
  _isClientOut = true;
  PlaySound("car_door");
  _client = _clients->SpawnClient();
  if (!_client || !_parking) return;
  _client->SetVehicleData(*this);
  _client->Navigation->Teleport(WalkPoint(), Quaternion(1, 0, 0, 0));
  _client->SendEvent("DRIVE");  // he queues once this walk has ended
  std::vector<Vector3> path = _parking->CreatePathFromSpotToSideway(_spot);
  _client->Navigation->MoveThrough(path);
}

// The way out

Vector3 VehicleController::WalkPoint() const {
  if (_parking && _spot >= 0) return _parking->ToWorld(_parking->PlaceOf(_spot).walk);
  return _view ? _view->Position() : Vector3(0);
}

void VehicleController::ReEnterPassenger(ClientController&) {
  if (!std::exchange(_isClientOut, false)) return;
  _client = nullptr;
  PlaySound("car_door");
  After(1.5, &VehicleController::ParkOut);
}

void VehicleController::Tick() {
  if (_phase != Parked || !_isClientOut || _client) return;
  _isClientOut = false;
  ParkOut();
}

void VehicleController::ParkOut() {
  if (_phase != Parked) {
    return Log::Error("Trying to park out but the actual phase is " +
                      std::to_string(static_cast<int>(_phase)));
  }
  _phase = eParkingElementPhase::ParkOut;
  TurnOnEngine();
  if (!_parking) return Leave();
  if (_view) _view->Show();
  Glide(_parking->ToWorld(_parking->PlaceOf(_spot).out), &VehicleController::MoveToExit);
}

void VehicleController::MoveToExit() {
  _phase = MovingToExit;
  if (!_parking) return Leave();
  _parking->ReleaseSpot(*this);
  std::vector<Vector3> path = _parking->CreatePathToExitParking();
  if (path.empty() || !_view) return Leave();
  MoveThroughPath(std::move(path));
}

void VehicleController::Leave() {
  if (_parking) _parking->ReleaseSpot(*this);
  _vehicles->RemoveVehicle(_id);
}

}  // namespace ambervine::people
