/*
 * Holds the timed segments of a walk in a ring. StartAt fixes when a segment runs, PartAt turns a
 * clock time into a share of it, and GetPositionAt blends the ends by that share. The writer index
 * adds segments and the reader index follows, while inUse tells those that wait from those that
 * are done.
 */
#include "shell/walk/unit_walk_model.h"

#include <algorithm>
#include <iterator>

#include <glm/geometric.hpp>

#include "engine/base/log.h"
#include "engine/records/fields.h"

namespace ambervine::shell {

RECORD_FIELDS(UnitWalkSegment, inUse, isCurve, StartTime, Start, Direction, End, curvePivotPoint,
              EndTime)
RECORD_FIELDS(UnitWalkModel, useCurves, CurrentReadSegment, CurrentWriterSegment, Segments)

float UnitWalkSegment::PartAt(double time) const {
  double duration = EndTime - StartTime;
  // The negated test also catches a duration that is not a number, and nothing is divided by 0.
  // From 10 to 14, time 11 gives 0.25.
  if (time < StartTime || !(duration > 0)) return 0;
  return static_cast<float>(std::min(1.0, (time - StartTime) / duration));
}

Vector3 UnitWalkSegment::GetPositionAt(double time) const {
  return Start + (End - Start) * PartAt(time);
}

double UnitWalkSegment::StartAt(double time, float speed) {
  StartTime = time;
  EndTime = time + glm::distance(Start, End) / speed;
  return EndTime;
}

UnitWalkSegment* UnitWalkModel::Ahead(int steps) {
  int index = (CurrentReadSegment + steps) % MAX_SEGMENTS;
  // The list may still be shorter than the ring, hence the test of the index. The limit on steps
  // ends a loop over a full ring, which would otherwise go round for ever.
  bool isThere = steps < MAX_SEGMENTS && index < std::ssize(Segments) && Segments[index].inUse;
  return isThere ? &Segments[index] : nullptr;
}

UnitWalkSegment UnitWalkModel::GetCurrentSegment() {
  const UnitWalkSegment* current = Ahead(0);
  return current ? *current : UnitWalkSegment();
}

void UnitWalkModel::AddNewSegment(const UnitWalkSegment& segment) {
  if (CurrentWriterSegment == std::ssize(Segments)) {
    Segments.push_back(segment);
  } else {
    Segments[CurrentWriterSegment] = segment;
  }
  CurrentWriterSegment = (CurrentWriterSegment + 1) % MAX_SEGMENTS;
  // The writer reaches the reader when 2500 segments wait, for instance when it wraps from 2499 to
  // 0.
  if (CurrentWriterSegment == CurrentReadSegment) {
    Log::Error("CharacterGameplayModel: Overwriting segments");
  }
}

void UnitWalkModel::Advance() {
  // It is freed first, so that the reader finds nothing in use when it comes round to this place
  // again.
  if (UnitWalkSegment* current = Ahead(0)) current->inUse = false;
  CurrentReadSegment = (CurrentReadSegment + 1) % MAX_SEGMENTS;
}

void UnitWalkModel::ResetSegments() {
  Segments.clear();
  CurrentReadSegment = CurrentWriterSegment = 0;
}

}  // namespace ambervine::shell
