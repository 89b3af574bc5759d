#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/base/math.h"
#include "engine/container/inject.h"
#include "zones/commands/timed_job_commands.h"
#include "zones/slots/slot_controller.h"

namespace ambervine::shell {
class IBonusesSystem;
}

namespace ambervine::zones {

class ITimedJobsSystem;
class IZonesSystem;

/// Picks places in zones for people, each time at random. The log names a zone that isn't there.
class ZonesSlotsUseCases {
 public:
  /// Null without a place where people appear.
  SlotController* FindSpawnSlot(const std::string& zoneId) const;
  /// Null when all are taken.
  SlotController* FindFreeSlotOfType(const std::string& zoneId, eSlotType slotType,
                                     const SlotController* slotToIgnore = nullptr) const;
  // These two rather answer a place that is taken, or the ignored one, than null.
  SlotController* FindFreeSlotOfTypeSafe(const std::string& zoneId, eSlotType slotType,
                                         const SlotController* slotToIgnore = nullptr) const;
  SlotController* FindRandomSlotOfTypeSafe(const std::string& zoneId, eSlotType slotType,
                                           const SlotController* slotToIgnore = nullptr) const;
  ZoneController* FindZone(const std::string& zoneId) const;

 private:
  SlotController* FindAnySlotOfType(const ZoneController& zone, eSlotType slotType) const;
  Inject<IZonesSystem> _zonesSystem;
};

class ZoneTimedJobsUseCases {
 public:
  /// The job of the zone itself.
  std::unique_ptr<TimedJobCommand> DoTimedJob(ZoneController& zone,
                                              std::optional<Vector3> jobViewPosition = {}) const;
  /// Seconds at speed 1. The job exists at once.
  std::unique_ptr<FixedTimedJobCommand> DoTimedJob(
      float duration, const Vector3& jobViewPosition,
      std::shared_ptr<ITimedJobSpeedFactorService> speedFactorService = nullptr) const;

 private:
  Inject<ITimedJobsSystem> _timedJobsSystem;
};

/// How many clients a car brings.
class VehiclesZonesUseCases {
 public:
  int GetVehiclePassengers() const { return 1; }
  float GetAverageVehiclePassengers() const;

 private:
  Inject<shell::IBonusesSystem> _bonusesSystem;
};

}  // namespace ambervine::zones
