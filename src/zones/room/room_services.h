#pragma once

namespace ambervine::zones {

class CounterDeskZoneController;
class TableSeatSlotController;
class TableZoneController;

/// Bonuses, attributes and effects of traits that count in the dining room.
struct RoomBonusesConstants {
  static constexpr const char* GLOBAL_ZONE_JOB_SPEED_BONUS = "JOB_SPEED";
  static constexpr const char* GLOBAL_ZONE_WORK_SPEED_BONUS = "WORK_SPEED";
  static constexpr const char* GLOBAL_EMPLOYEE_WORK_SPEED_EFFECT = "MODIFY_WORK_SPEED";
  static constexpr const char* GLOBAL_EMPLOYEE_JOB_SPEED_EFFECT = "MODIFY_JOB_SPEED";
  static constexpr const char* ATTENDING_SPEED_BONUS = "ATTENDING_SPEED";
  static constexpr const char* ORDER_SPEED_BONUS = "ORDER_SPEED";
  static constexpr const char* HALL_QUEUE_TIMEOUT_GLOBAL_ID = "CLIENTS_HALL_QUEUE_TIMEOUT";
  static constexpr const char* QUEUE_DURATION_BONUS = "QUEUE_DURATION";
  static constexpr const char* COWORKERS_SPEED_BONUS = "MODIFY_COWORKER_SPEED";
  static constexpr const char* INSTANT_JOB_EFFECT = "CHANCE_INSTANT_JOB";
  static constexpr const char* FAIL_JOB_EFFECT = "CHANCE_FAIL_JOB";
  static constexpr const char* SLOTS_AMOUNT_BONUS = "SLOTS_AMOUNT";
};

/// What the traits of a waiter at a desk do. Nobody (-1) has none.
class ICounterBonusService {
 public:
  virtual ~ICounterBonusService() = default;
  virtual float GetAttendingBonusForEmployee(int /*employeeId*/) const { return 0; }
  // Rolled at every call.
  virtual bool IsInstantJobTriggered(int /*employeeId*/) { return false; }
  virtual bool IsFailedJobTriggered(int /*employeeId*/) { return false; }
};

/// The same for one who takes an order at a table.
class ITablesBonusService {
 public:
  virtual ~ITablesBonusService() = default;
  virtual float GetOrderSpeedBonusForEmployee(int /*employeeId*/) const { return 0; }
  virtual bool IsInstantJobTriggered(int /*employeeId*/) { return false; }
  virtual bool IsFailedJobTriggered(int /*employeeId*/) { return false; }
};

class IClientsHallPeopleService {
 public:
  virtual ~IClientsHallPeopleService() = default;
  /// The client's from now on.
  virtual void AssignSeat(TableZoneController& /*table*/, TableSeatSlotController& /*seat*/,
                          int /*clientId*/, int /*waiterId*/) {}
};

class ICounterDeskZoneEventsListener {
 public:
  virtual ~ICounterDeskZoneEventsListener() = default;
  virtual void OnCounterDeskJobStarted(CounterDeskZoneController&) {}
  virtual void OnCounterDeskJobPaused(CounterDeskZoneController&) {}
  virtual void OnCounterDeskJobResumed(CounterDeskZoneController&) {}
  virtual void OnCounterDeskJobFinished(CounterDeskZoneController&) {}
  virtual void OnCounterDeskJobCanceled(CounterDeskZoneController&) {}
};

}  // namespace ambervine::zones
