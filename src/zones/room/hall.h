#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/game/zone_cleaning.h"
#include "zones/room/attending.h"

namespace ambervine {
class Random;
}

namespace ambervine::zones {

class CounterZoneController;
class IClientsHallPeopleService;
class ITablesBonusService;
class IZonesSystem;
class SlotController;
class TableSeatSlotController;
class TableZoneController;
class ZonesBonusProvider;

/// The dining room with its tables. The waiters are its staff.
class ClientsHallZoneController final : public EmployeeZoneController {
 public:
  using EmployeeZoneController::EmployeeZoneController;

  /// Null in a city without one.
  CounterZoneController* Counter() const;
  std::vector<TableZoneController*> Tables() const;
  bool IsAnySeatFree() const;
  /// Also those of tables that are locked.
  int GetAvailableSeats() const;
  /// A clean seat of the first table that has one, else a dirty one. Does nothing when all are
  /// taken.
  void AssignSeat(int waiterId, int clientId);

  void Dispose() override;
  void OnEmployeeFreeFromZone(int employeeId) override;

 private:
  Inject<IClientsHallPeopleService> _peopleService;
  Inject<IZonesSystem> _zonesSystem;
  mutable Ref<CounterZoneController> _counter;
};

/// The records of a table, with the seat that each order is taken at.
class TableAttendingSubController final : public ZoneAttendingSubController {
 public:
  void AddSeatByJob(TableSeatSlotController& seat, const Job& job);
  /// Null when the job or the seat has gone.
  TableSeatSlotController* GetSeatForJob(const Job& job) const;
  void RemoveAttendingForClient(int clientId) override;
  void Dispose() override;

 private:
  std::vector<std::pair<Job, Ref<TableSeatSlotController>>> _seatsByJob;
};

struct TableZoneSaveModel : AmbervineZoneSaveModel {
  std::vector<std::string> dirtySlots;
};
RECORD(TableZoneSaveModel);

/// Shows as many seats as the table's level gives.
class TableZoneView final : public AmbervineZoneView {
 public:
  Ref<SceneObject> seatsParent;  // its children are the seats
  void TakePlaces(const PlacesRecord& places) override;
  void UpdateTableSeatSlots(int amount);

 protected:
  /// Those of the seats that were ever shown, and what else stands on the view.
  std::vector<Ref<ISlotView>> OwnSlots() const override;

 private:
  std::vector<Ref<ISlotView>> _seats;
};

class TableZoneController final : public AmbervineZoneController, public ICleanableZone {
 public:
  static constexpr const char* ORDER_DURATION_ATTRIBUTE_ID = "ORDER_DURATION";
  static constexpr const char* SEATS_AMOUNT_ATTRIBUTE_ID = "SEATS_AMOUNT";

  explicit TableZoneController(std::unique_ptr<ZoneModel> model);
  ~TableZoneController() override;

  std::unique_ptr<ZoneCleaningSubController> Cleaning;
  const IZoneAttendingSubController& Attending() const { return _attending; }
  /// Null when the view is of another kind.
  TableZoneView* TableView() const;

  std::vector<SlotController*> GetAvailableSlots() const;
  int GetAmountOfTotalAvailableSeats() const;
  /// In a table that is built and unlocked.
  bool HaveSeatsAvailable() const;
  /// A free one, or null.
  TableSeatSlotController* GetRandomSeat(bool isClean) const;
  int GetAmountOfUnlockedSeats() const;
  float GetTipBonus() const;
  float GetCleaningTime() const;  // seconds
  float GetDirtProbability() const;
  float GetBaseOrderTimeDuration() const;  // seconds

  /// Begins, or goes on, with the client and the waiter at this seat.
  void StartOrder(TableSeatSlotController& seat);
  void OnClientHasFinishedOrdering(int clientId) { _attending.RemoveAttendingForClient(clientId); }
  void OnWaiterHasLeft(int waiterId) { _attending.PauseAttendingFromWaiter(waiterId); }

  bool HasDirtyElements() const override { return Cleaning->HasDirtyElements(); }
  std::vector<std::string> GetDirtyElementsIDs() const override {
    return Cleaning->GetDirtyElementsIDs();
  }
  void StartCleaning(const std::string& elementId, Ref<SceneObject> jobBindingPoint) override {
    Cleaning->StartCleaning(elementId, std::move(jobBindingPoint));
  }
  void TrySetDirty(const std::string& elementId) override { Cleaning->TrySetDirty(elementId); }

  void Initialize() override;
  void Dispose() override;
  void SlowerTick(float accumulatedTime) override;
  void Enable() override;
  void Disable() override;
  void OnJobFinished(TimedJobController& job) override;
  void OnJobPaused(TimedJobController& job) override;
  void OnJobResumed(TimedJobController& job) override;
  void OnJobCanceled(TimedJobController& job) override;

 protected:
  void LoadInternal(const ZoneSaveModel& saveModel) override;
  std::unique_ptr<AmbervineZoneSaveModel> GeneratePersistentModel() const override;
  void RefreshZoneLogicInternal() override;

 private:
  void RefreshSeats();
  void CheckForFailedJobs();

  Inject<ITablesBonusService> _tablesBonusService;
  Inject<ZonesBonusProvider> _bonusProvider;
  Factory<class TableAttendingTimedJobSpeedFactorService> _speedFactors;
  Factory<ZoneCleaningSubController> _cleaningFactory;
  TableAttendingSubController _attending;
};

}  // namespace ambervine::zones
