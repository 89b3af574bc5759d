#include "shell/walk/unit_walk_system.h"

#include <algorithm>

#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/base/log.h"
#include "shell/walk/unit_walk_controller.h"

namespace ambervine::shell {

float UnitWalkSegment::PartAt(double time) const {
  double duration = EndTime - StartTime;
  if (time < StartTime || !(duration > 0)) return 0;
  return static_cast<float>(std::min(1.0, (time - StartTime) / duration));
}

Vector3 UnitWalkSegment::GetPositionAt(double time) const {
  return Start + (End - Start) * PartAt(time);
}

int UnitWalkSystem::AddNewUnit(Ref<SceneObject> visual) {
  if (!CanCreateMoreUnits()) {
    Log::Error("MAX SIMULTANEOUS PEOPLE achieved. It's impossible to create more");
    return kNoSlot;
  }
  auto free = std::find_if(_slots.begin(), _slots.end(), [](const Slot& s) { return !s.isTaken; });
  if (free == _slots.end()) free = _slots.emplace(_slots.end());
  *free = {.visual = std::move(visual), .segment = {}, .active = nullptr, .isTaken = true};
  ++_usedSlots;
  return static_cast<int>(free - _slots.begin());
}

void UnitWalkSystem::RemoveUnit(int slot) {
  if (slot == kNoSlot) return;
  _slots[slot] = {};
  --_usedSlots;
}

void UnitWalkSystem::ProcessEvents() {
  for (std::size_t i = 0; i < _slots.size(); ++i) {
    Slot& slot = _slots[i];
    if (slot.active && slot.segment.EndTime < _currentTime) slot.active->OnSegmentCompleted();
  }
}

void UnitWalkSystem::FindPlace(const UnitWalkSegment& segment, double time, Place& place) {
  place.isMoved = segment.inUse;
  place.isTurned = false;
  if (!segment.inUse) return;
  float part = segment.PartAt(time);
  if (!segment.isCurve || part == 0 || part == 1) {
    place.position = segment.Start + (segment.End - segment.Start) * part;
    return;
  }
  float rest = 1 - part;
  const Vector3 &from = segment.Start, &corner = segment.curvePivotPoint, &to = segment.End;
  place.position = from * (rest * rest) + corner * (2 * part * rest) + to * (part * part);
  Vector3 tangent = (corner - from) * (2 * rest) + (to - corner) * (2 * part);
  if (glm::length(tangent) < 1e-5f) return;
  place.isTurned = true;
  place.rotation = glm::quatLookAtLH(glm::normalize(tangent), Vector3(0, 1, 0));
}

void UnitWalkSystem::StartJob(float deltaTime) {
  _currentTime += deltaTime;
  _segmentsOfJob.resize(_slots.size());
  _places.resize(_slots.size());
  for (std::size_t i = 0; i < _slots.size(); ++i) _segmentsOfJob[i] = _slots[i].segment;
  _jobs.Start(static_cast<int>(_slots.size()), [this, time = _currentTime](int begin, int end) {
    for (int i = begin; i < end; ++i) FindPlace(_segmentsOfJob[i], time, _places[i]);
  });
}

void UnitWalkSystem::EndJob() {
  _jobs.Wait();
  for (std::size_t i = 0; i < _places.size(); ++i) {
    const Place& place = _places[i];
    // One that has stopped since then stays where it is.
    if (!place.isMoved || !_slots[i].segment.inUse || !_slots[i].visual) continue;
    SceneObject& visual = *_slots[i].visual;
    if (place.isTurned) {
      Transform world = visual.World();
      world.position = place.position;
      world.rotation = place.rotation;
      visual.SetWorld(world);
    } else {
      visual.SetPosition(place.position);
    }
  }
  _places.clear();
}

void UnitWalkSystem::Reset() {
  for (std::size_t i = 0; i < _slots.size(); ++i) {
    if (_slots[i].active) _slots[i].active->ForceStopWalk();
  }
}

}  // namespace ambervine::shell
