/*
 * Looks up zones by id and draws random slots from them, and makes the commands that run timed
 * jobs. The public slot finders go through FindZone, so an unknown id is logged and ends in null.
 * They then hand a predicate to the zone's slots, which pick among those that match. The two Safe
 * finders add a looser draw when the strict one is empty, and only that second draw logs a missing
 * slot type.
 */
#include "zones/commands/zone_use_cases.h"

#include "engine/base/log.h"
#include "shell/bonuses/bonuses_system.h"
#include "zones/slots/zone_slots_sub_controller.h"
#include "zones/timed_jobs/zone_timed_jobs_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

namespace {
// The type is captured by value, so the predicate stays valid after this function returns.
auto OfType(eSlotType slotType) {
  return
      [slotType](const SlotController& slot) { return slot.Type() == static_cast<int>(slotType); };
}
}  // namespace

ZoneController* ZonesSlotsUseCases::FindZone(const std::string& zoneId) const {
  ZoneController* zone = _zonesSystem->Find(zoneId);
  if (!zone) Log::Error("Could not find zone with id = " + zoneId);
  return zone;
}

SlotController* ZonesSlotsUseCases::FindSpawnSlot(const std::string& zoneId) const {
  ZoneController* zone = FindZone(zoneId);
  return zone ? zone->Slots->GetRandomSlot(OfType(eSlotType::SPAWN)) : nullptr;
}

SlotController* ZonesSlotsUseCases::FindFreeSlotOfType(const std::string& zoneId,
                                                       eSlotType slotType,
                                                       const SlotController* slotToIgnore) const {
  ZoneController* zone = FindZone(zoneId);
  if (!zone) return nullptr;
  return zone->Slots->GetRandomSlot([&](const SlotController& slot) {
    // The ignored slot is told by its address, not by an id. With null, no slot is left out.
    return slot.IsFree() && &slot != slotToIgnore && OfType(slotType)(slot);
  });
}

SlotController* ZonesSlotsUseCases::FindFreeSlotOfTypeSafe(
    const std::string& zoneId, eSlotType slotType, const SlotController* slotToIgnore) const {
  ZoneController* zone = FindZone(zoneId);
  if (!zone) return nullptr;
  SlotController* free = FindFreeSlotOfType(zoneId, slotType, slotToIgnore);
  // The fallback drops both conditions, free and not ignored. If two slots of the type exist and
  // both are taken, one of them is answered. Null is left for a zone with no slot of the type.
  return free ? free : FindAnySlotOfType(*zone, slotType);
}

SlotController* ZonesSlotsUseCases::FindRandomSlotOfTypeSafe(
    const std::string& zoneId, eSlotType slotType, const SlotController* slotToIgnore) const {
  ZoneController* zone = FindZone(zoneId);
  if (!zone) return nullptr;
  // Taken slots count here too. If the ignored slot is the only one of its type, this draw is
  // empty and the next one gives that slot back.
  SlotController* other = zone->Slots->GetRandomSlot(
      [&](const SlotController& slot) { return &slot != slotToIgnore && OfType(slotType)(slot); });
  return other ? other : FindAnySlotOfType(*zone, slotType);
}

SlotController* ZonesSlotsUseCases::FindAnySlotOfType(const ZoneController& zone,
                                                      eSlotType slotType) const {
  SlotController* slot = zone.Slots->GetRandomSlot(OfType(slotType));
  if (!slot) {
    Log::Error("could not find slot of type = " + std::string(NameOf(slotType)) +
               " for zone = " + zone.Model().id);
  }
  return slot;
}

std::unique_ptr<TimedJobCommand> ZoneTimedJobsUseCases::DoTimedJob(
    ZoneController& zone, std::optional<Vector3> jobViewPosition) const {
  // The command gets a bare pointer, so the zone must outlive the command's use of it.
  return std::make_unique<TimedJobCommand>(zone.TimedJobs.get(), jobViewPosition);
}

std::unique_ptr<FixedTimedJobCommand> ZoneTimedJobsUseCases::DoTimedJob(
    float duration, const Vector3& jobViewPosition,
    std::shared_ptr<ITimedJobSpeedFactorService> speedFactorService) const {
  return std::make_unique<FixedTimedJobCommand>(*_timedJobsSystem, duration, jobViewPosition,
                                                std::move(speedFactorService));
}

float VehiclesZonesUseCases::GetAverageVehiclePassengers() const {
  // The bonus is added to one passenger: 0.5 makes an average of 1.5.
  return 1 + _bonusesSystem->GetGlobalBonus("PARKING_EXTRA_PASSENGER");
}

}  // namespace ambervine::zones
