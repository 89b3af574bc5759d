#pragma once

#include <memory>
#include <string>
#include <vector>

#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/zone_queue.h"
#include "zones/room/attending.h"

namespace ambervine {
class Random;
}

namespace ambervine::zones {

class ClientsHallZoneController;
class CounterDeskZoneController;
class ICounterBonusService;
class ICounterDeskZoneEventsListener;
class IZonesSystem;
class SlotController;

/// Where clients queue until a waiter at one of the desks receives them.
class CounterZoneController final : public EmployeeZoneController,
                                    public IZoneQueueConditions,
                                    public IQueueCapacity {
 public:
  static constexpr const char* QUEUE_SPOTS_ATTRIBUTE_ID = "QUEUE_LENGHT";
  static constexpr const char* ATTENDING_DURATION_ATTRIBUTE_ID = "ATTENDING_DURATION";
  static constexpr const char* DESKS_AMOUNT_ATTRIBUTE_ID = "SLOTS_AMOUNT";

  explicit CounterZoneController(std::unique_ptr<ZoneModel> model);
  ~CounterZoneController() override;

  std::unique_ptr<ZoneQueueSubController> Queue;
  /// In the order of their ids.
  const std::vector<CounterDeskZoneController*>& Desks() const { return _desks; }
  /// Null in a city without one.
  ClientsHallZoneController* Hall() const;

  // What a waiter can do here.
  bool ArePeopleWaitingToBeAttended() const;
  bool CanAttendNewQueueClient() const { return GetFirstFreeDeskForWaiter() != nullptr; }
  /// Those whose waiter has left somebody standing come first. Null when none needs a waiter.
  CounterDeskZoneController* GetFirstFreeDeskForWaiter() const;
  /// One with a waiter, or null.
  CounterDeskZoneController* GetFirstFreeDeskForClient() const;

  // Seconds.
  float GetQueueWaitTime() const;
  float GetBaseOrderTimeDuration() const;
  int GetTotalAvailableDesks() const;
  int GetCurrentQueueCapacity() const override;
  bool ShouldDequeue() const override;

  /// Builds as many desks as the counter's level gives.
  void UpdateDesks();

  void Initialize() override;
  void Dispose() override;
  void SlowerTick(float accumulatedTime) override;
  void OnEmployeeFreeFromZone(int employeeId) override;

 protected:
  void BindViewInternal(const Ref<IZoneView>& view) override;
  void UnbindViewInternal() override;
  void RefreshZoneLogicInternal() override;

 private:
  bool IsAnyClientPaused() const;
  bool CanSeatAdditionalClient() const;

  Inject<IZonesSystem> _zonesSystem;
  Inject<Random> _random;
  mutable Ref<ClientsHallZoneController> _hall;
  std::vector<CounterDeskZoneController*> _desks;
};

/// A place at the counter for one waiter and one client.
class CounterDeskZoneController final : public AmbervineZoneController {
 public:
  using AmbervineZoneController::AmbervineZoneController;

  const IZoneAttendingSubController& Attending() const { return _attending; }
  CounterZoneController* Counter() const;
  // Null while the look has no such place.
  SlotController* WaiterSlot() const;
  SlotController* ClientSlot() const;
  // -1: nobody.
  int AssignedWaiterId() const;
  int AssignedClientId() const;
  bool HasWaiter() const { return AssignedWaiterId() != ZoneAttendingSubController::NO_PEOPLE_ID; }
  bool HasClient() const { return AssignedClientId() != ZoneAttendingSubController::NO_PEOPLE_ID; }
  /// His waiter has left.
  bool IsClientPaused() const;

  /// Begins, or goes on, with the client who stands here.
  void StartAttending();
  void OnClientHasBeenAttended(int clientId) { _attending.RemoveAttendingForClient(clientId); }
  void OnWaiterHasLeft(int employeeId);

  void Dispose() override;
  void SlowerTick(float accumulatedTime) override;
  void OnJobStarted(TimedJobController& job) override;
  void OnJobFinished(TimedJobController& job) override;
  void OnJobPaused(TimedJobController& job) override;
  void OnJobResumed(TimedJobController& job) override;
  void OnJobCanceled(TimedJobController& job) override;

 private:
  SlotController* FindSlot(Ref<SlotController>& known, int type) const;
  void CheckForFailedJobs();

  Inject<ICounterDeskZoneEventsListener> _listener;
  Inject<ICounterBonusService> _bonusService;
  Factory<class CounterAttendingTimedJobSpeedFactorService> _speedFactors;
  ZoneAttendingSubController _attending;
  mutable Ref<SlotController> _waiterSlot, _clientSlot;
};

}  // namespace ambervine::zones
