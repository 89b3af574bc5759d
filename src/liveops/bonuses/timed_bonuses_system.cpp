/*
 * Keeps the running bonuses in one table by id, and counts them down by the time that Tick is
 * given, so they stand still while it isn't called. Starts and ends are told to the events
 * emitter, and the table is what gets saved. Loading has to follow Initialize, which empties the
 * table.
 */
#include "liveops/bonuses/timed_bonuses_system.h"

#include <algorithm>

#include "engine/container/container.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"

namespace ambervine::liveops {

RECORD_FIELDS(TimedBonusPersistentData, bonusID, duration, baseDuration, value)

void TimedBonusesSystem::ActivateTimedBonus(const std::string& bonusId, float duration,
                                            float value) {
  if (TimedBonusPersistentData* running = _active.Find(bonusId)) {
    // With 20 seconds left and 60 added, both durations become 80, so a display of time left
    // against base starts full again. The new value is ignored.
    running->duration += duration;
    running->baseDuration = running->duration;
  } else {
    _active[bonusId] = {bonusId, duration, duration, value};
  }
  _events->OnTimedBonusStarted(bonusId);
}

void TimedBonusesSystem::Tick(float deltaTime) {
  std::vector<std::string> finished;
  for (auto& [id, bonus] : _active) {
    bonus.duration -= deltaTime;
    // Only noted here, since erasing from the table inside this loop would disturb the walk over
    // it.
    if (bonus.duration <= 0) finished.push_back(id);
  }
  for (const std::string& id : finished) {
    // Erased before the event, so a listener already sees the bonus as gone, and may activate it
    // again without losing it.
    _active.erase(id);
    _events->OnTimedBonusFinished(id);
  }
}

float TimedBonusesSystem::GetTimedBonusValue(std::string_view bonusId) const {
  const TimedBonusPersistentData* running = _active.Find(bonusId);
  // 1 leaves a product unchanged, so callers can multiply without asking whether the bonus runs.
  return running ? running->value : 1;
}

float TimedBonusesSystem::GetTimedBonusDuration(const std::string& bonusId) const {
  const TimedBonusPersistentData* running = _active.Find(bonusId);
  return running ? running->duration : 0;
}

float TimedBonusesSystem::GetTimedBonusBaseDuration(const std::string& bonusId) const {
  const TimedBonusPersistentData* running = _active.Find(bonusId);
  return running ? running->baseDuration : 0;
}

std::vector<std::string> TimedBonusesSystem::GetActiveBonusesIDs() const {
  std::vector<std::string> ids;
  for (const auto& [id, bonus] : _active) ids.push_back(id);
  return ids;
}

Value TimedBonusesSystem::GenerateSaveModel() const {
  Value saved;
  saved.Set("activeBonuses", ToValue(_active));
  return saved;
}

void TimedBonusesSystem::LoadSaveModel(const Value& saved) {
  // A save without this object leaves the table as it is and announces nothing.
  if (!saved["activeBonuses"].IsObject()) return;
  _active.clear();
  FillFromSaved(saved["activeBonuses"], _active);
  for (auto& [id, bonus] : _active) {
    // Keeps the base from being less than the time left: 30 left with a base of 0 gives 30, while
    // a base of 60 stays.
    bonus.baseDuration = std::max(bonus.duration, bonus.baseDuration);
    _events->OnTimedBonusStarted(id);
  }
}

void TimedBonusesInstaller::InstallBindings(Container& container) const {
  container.Single<TimedBonusesSystem, TimedBonusesSystem, ITimedBonusesSystem>();
  container.Role<TimedBonusesSystem, core::IGameService>("timedBonuses");
  // The class that Tick counts down in is also the one that is saved, so both roles have to name
  // it.
  container.Role<TimedBonusesSystem, core::ISavePart>("timedBonusesPersistentData");
  container.Defaults<ITimedBonusesEventsEmitter>();
}

}  // namespace ambervine::liveops
