/*
 * Keeps the walk clock and moves the objects of the units along their segments. StartJob advances
 * the clock and has the pool work out places from copies of the segments; EndJob waits and applies
 * them. ProcessEvents tells controllers whose segment is over, and they answer with SetSegment.
 * EndJob must come before the next StartJob, which resizes and refills the arrays that the job
 * uses.
 */
#include "shell/walk/unit_walk_system.h"

#include <utility>

#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "shell/walk/unit_walk_controller.h"

namespace ambervine::shell {

void UnitWalkSystem::Initialize() {
  Initialize(_clock->DeltaTime());
}

void UnitWalkSystem::Dispose() {
  // The last places are applied first, so nobody stops a frame behind.
  EndJob();
  Reset();
}

int UnitWalkSystem::AddNewUnit(Ref<SceneObject> visual) {
  if (!CanCreateMoreUnits()) {
    Log::Error("MAX SIMULTANEOUS PEOPLE achieved. It's impossible to create more");
    return kNoSlot;
  }
  // Freed slots are used again and none is erased, so the numbers that controllers hold stay
  // valid.
  if (_freeSlots.empty()) {
    _freeSlots.push_back(static_cast<int>(_slots.size()));
    _slots.emplace_back();
  }
  int slot = _freeSlots.back();
  _freeSlots.pop_back();
  _slots[slot].visual = std::move(visual);
  return slot;
}

void UnitWalkSystem::RemoveUnit(int slot) {
  RemoveUnitActive(slot);
  SetSegment(slot, {});
  _slots[slot].visual = nullptr;
  _freeSlots.push_back(slot);
}

void UnitWalkSystem::SetSegment(int slot, const UnitWalkSegment& segment) {
  _slots[slot].segment = segment;
  // The running job worked with the old segment, so its result must not be applied.
  _slots[slot].isInJob = false;
}

void UnitWalkSystem::AddUnitActive(int slot, UnitWalkController& unit) {
  _slots[slot].active = &unit;
  // A stopped unit stays listed until ProcessEvents clears the list. Without the flag a stop and a
  // new start before that would list it twice.
  if (!std::exchange(_slots[slot].isListed, true)) _activeUnits.push_back(slot);
}

void UnitWalkSystem::ProcessEvents() {
  // Handlers may append to the list, so the loop goes by index up to the old count. They may also
  // add slots and move that vector, so the slot reference isn't used after the call.
  for (std::size_t i = 0, count = _activeUnits.size(); i < count; ++i) {
    const Slot& slot = _slots[_activeUnits[i]];
    UnitWalkController* unit = slot.active;
    if (!unit || !(slot.segment.EndTime < _currentTime)) continue;
    Guarded("The end of a walk's segment", [&] { unit->OnSegmentCompleted(); });
  }
  // Entries go only after the loop, where their removal can't shift the ones still to be visited.
  std::erase_if(_activeUnits, [this](int slot) {
    _slots[slot].isListed = _slots[slot].active != nullptr;
    return !_slots[slot].isListed;
  });
}

UnitWalkSystem::Place UnitWalkSystem::FindPlace(const UnitWalkSegment& segment, double time) {
  float part = segment.PartAt(time);
  // Straight pieces and the very ends of a curve give a position only and leave the rotation
  // alone.
  if (!segment.isCurve || part == 0 || part == 1) return {.position = segment.GetPositionAt(time)};
  float rest = 1 - part;
  const Vector3 &from = segment.Start, &corner = segment.curvePivotPoint, &to = segment.End;
  // A quadratic Bézier curve with the corner as its control point: halfway the weights are 0.25,
  // 0.5 and 0.25. The tangent below is its derivative.
  Place place{from * (rest * rest) + corner * (2 * part * rest) + to * (part * part)};
  Vector3 tangent = (corner - from) * (2 * rest) + (to - corner) * (2 * part);
  if (glm::length(tangent) < 1e-5f) return place;
  place.isTurned = true;
  place.rotation = glm::quatLookAtLH(glm::normalize(tangent), Vector3(0, 1, 0));
  return place;
}

void UnitWalkSystem::Move(Slot& slot, const Place& place) {
  slot.isInJob = false;
  if (!slot.visual) return;
  if (place.isTurned) {
    Transform world = slot.visual->World();
    world.position = place.position;
    world.rotation = place.rotation;
    slot.visual->SetWorld(world);
  } else {
    slot.visual->SetPosition(place.position);
  }
}

void UnitWalkSystem::PlaceNow(int slot) {
  // Once a result is applied or dropped the flag is off, and the unit already stands where it
  // should.
  if (_slots[slot].isInJob) Move(_slots[slot], FindPlace(_slots[slot].segment, _currentTime));
}

void UnitWalkSystem::StartJob(float deltaTime) {
  _currentTime += deltaTime;
  _segmentsOfJob.resize(_slots.size());
  _places.resize(_slots.size());
  for (std::size_t i = 0; i < _slots.size(); ++i) {
    // The job reads these copies, so controllers can change their slots while it runs.
    _segmentsOfJob[i] = _slots[i].segment;
    _slots[i].isInJob = _slots[i].segment.inUse;
  }
  _jobs.Start(static_cast<int>(_slots.size()), [this, time = _currentTime](int begin, int end) {
    for (int i = begin; i < end; ++i) _places[i] = FindPlace(_segmentsOfJob[i], time);
  });
}

void UnitWalkSystem::EndJob() {
  _jobs.Wait();
  for (std::size_t i = 0; i < _slots.size(); ++i) {
    // Slots added since StartJob have no entry in the places; their flag is off, so none is read
    // for them.
    if (_slots[i].isInJob) Move(_slots[i], _places[i]);
  }
}

void UnitWalkSystem::Reset() {
  for (int slot : _activeUnits) {
    // ForceStopWalk only clears the slot's pointer and leaves the list alone, so the loop over it
    // stays valid.
    if (_slots[slot].active) _slots[slot].active->ForceStopWalk();
  }
}

}  // namespace ambervine::shell
