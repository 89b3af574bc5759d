#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/enum_names.h"
#include "engine/container/inject.h"
#include "engine/tweens/tween.h"
#include "people/clients/client_controller.h"
#include "people/vehicles/parking_zone.h"
#include "people/vehicles/vehicle_view.h"
#include "zones/queue/queue_controller.h"

namespace ambervine {
class Tweens;
}
namespace ambervine::tutorial {
class ITxtEventService;
}

namespace ambervine::people {

class IClientsSystem;
class IVehicleViewsPoolService;
class IVehiclesSystem;

enum class eParkingElementPhase {
  None = 0,  // in the street, or in line
  MovingToSpot = 1,
  ParkIn = 2,
  Parked = 3,
  ParkOut = 4,
  MovingToExit = 5,
};
ENUM_NAMES(eParkingElementPhase, None, MovingToSpot, ParkIn, Parked, ParkOut, MovingToExit);

/// A car. It queues at the car park, parks, lets its client out, takes him back and drives away.
class VehicleController final : public Referable,
                                public zones::IQueueElement,
                                public IParkingElement,
                                public shell::INavigationEventsListener,
                                public shell::IAnimationFinishedListener {
 public:
  explicit VehicleController(std::string id) : _id(std::move(id)) {}
  ~VehicleController() override { Despawn(); }

  const std::string& Id() const { return _id; }
  eParkingElementPhase Phase() const { return _phase; }
  /// None while it isn't in the world.
  const Ref<VehicleView>& View() const { return _view; }

  void Spawn();
  void Despawn();
  void Teleport(const Vector3& position, const Quaternion& rotation);
  /// Straight there.
  void MoveToPosition(const Vector3& position);
  void MoveThroughPath(const std::vector<Vector3>& path);
  /// Drives to the end of the line; false when there is no room.
  bool Enqueue(ParkingZoneController& parking);
  void OnAssignQueuePosition(const Vector3& worldPoint) override;

  // The parking sends it on its way; each step only follows the one before.
  void MoveToSpot(ParkingZoneController& parking, int spot);
  /// With a client who is somewhere in the restaurant already.
  void ParkInInstantly(ParkingZoneController& parking, int spot, Ref<ClientController> client);
  void ParkOut();
  /// Its client is back, or will never be.
  bool WantsToLeave() const { return _isLeaving && _phase == eParkingElementPhase::Parked; }
  /// In its spot: leaves once its client is back, or will never be, and the way is free.
  void Tick();
  /// Points on the next metres of its way, from one distance to another.
  std::vector<Vector3> WayAhead(float from, float to) const;
  /// On its way: stops as long as there is somebody before it, but not for ever.
  void GiveWay(bool isBlocked, float deltaTime);

  /// The client who came with it, while he is out; null when that is another one.
  ClientController* GetPassenger(int id) const;
  int GetPassengersAmount() const { return _client ? 1 : 0; }
  Vector3 WalkPoint() const override;
  void ReEnterPassenger(ClientController& client) override;
  void OnNavigationCompleted() override;
  void OnNavigationError(const std::string& errorMessage) override;
  void OnAnimationFinished() override;

 private:
  void ShowSpot();
  void ParkIn();
  void DropOutPassengers();
  void LetClientOut();
  void SitDown();
  void GetReadyToLeave();
  void MoveToExit();
  void Leave();
  /// Calls back unless the car has gone.
  void After(double seconds, void (VehicleController::*next)());

  const std::string _id;
  eParkingElementPhase _phase = eParkingElementPhase::None;
  bool _isClientOut = false;
  bool _isLeaving = false;  // as soon as it may
  float _secondsGivenWay = 0;
  int _spot = -1;
  std::vector<Vector3> _path;  // that it follows
  Ref<ParkingZoneController> _parking;
  Ref<ClientController> _client;
  Ref<VehicleView> _view;
  Inject<IVehicleViewsPoolService> _viewsPool;
  Inject<IVehiclesSystem> _vehicles;
  Inject<IClientsSystem> _clients;
  Inject<tutorial::ITxtEventService> _txtEvents;
  Inject<Tweens> _tweens;
};

}  // namespace ambervine::people
