#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/records/record.h"

namespace ambervine::shell {

/// A timed piece of a walk: straight, or a curve around a corner. Times are those of the walk
/// clock.
struct UnitWalkSegment {
  bool inUse = false;
  bool isCurve = false;
  double StartTime = 0;
  double EndTime = 0;
  Vector3 Start{0, 0, 0};
  Vector3 End{0, 0, 0};
  Vector3 curvePivotPoint{0, 0, 0};
  Vector3 Direction{0, 0, 0};  // from start to end; zero when they are one point

  /// Where a unit is on the straight line at a time, before and after it at its ends.
  Vector3 GetPositionAt(double time) const;
  /// How far it has come, from 0 to 1.
  float PartAt(double time) const;
  /// Lets it begin at a time; answers when it ends. A curve takes as long as its chord.
  double StartAt(double time, float speed);
};
RECORD(UnitWalkSegment);

/// What one unit has to walk: a ring of segments, which grows to its limit as it is used.
struct UnitWalkModel {
  static constexpr int MAX_SEGMENTS = 2500;

  bool useCurves = false;
  int CurrentReadSegment = 0;
  int CurrentWriterSegment = 0;
  std::vector<UnitWalkSegment> Segments;

  /// The segment so many steps after the one that is being walked, or null.
  UnitWalkSegment* Ahead(int steps);
  /// The one that is being walked; one that is not in use when there is none.
  UnitWalkSegment GetCurrentSegment();
  /// In a full ring it takes the place of the oldest.
  void AddNewSegment(const UnitWalkSegment& segment);
  /// Frees the current segment and goes to the next.
  void Advance();
  void ResetSegments();
};
RECORD(UnitWalkModel);

}  // namespace ambervine::shell
