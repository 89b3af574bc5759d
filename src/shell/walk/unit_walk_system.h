#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/jobs/job_pool.h"
#include "engine/objects/scene_object.h"

namespace ambervine::shell {

class UnitWalkController;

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

  /// Where a unit is at a time, before and after it at its ends.
  Vector3 GetPositionAt(double time) const;
  /// How far it has come, from 0 to 1.
  float PartAt(double time) const;
};

/// Moves everybody who walks. Each unit has a slot with its current segment. A job on all cores
/// finds their places while the rest of the frame runs; they take them at the next `EndJob`.
class UnitWalkSystem {
 public:
  static constexpr int MAX_SIMULATENOUS_PEOPLE = 2500;
  static constexpr int kNoSlot = -1;

  /// With the given threads; 0: one for each core.
  explicit UnitWalkSystem(int threads = 0) : _jobs(threads) {}

  void Initialize(double startTime) { _currentTime = startTime; }
  double GetCurrentTime() const { return _currentTime; }
  bool CanCreateMoreUnits() const { return _usedSlots < MAX_SIMULATENOUS_PEOPLE; }

  // The frame, in this order.
  void EndJob();
  /// Tells units whose segment has ended, each one segment a frame.
  void ProcessEvents();
  void StartJob(float deltaTime);

  /// Stops everybody where he is.
  void Reset();

 private:
  friend class UnitWalkController;

  struct Slot {
    Ref<SceneObject> visual;
    UnitWalkSegment segment;
    UnitWalkController* active = nullptr;  // while it walks
    bool isTaken = false;
  };
  struct Place {
    Vector3 position;
    Quaternion rotation;
    bool isMoved = false, isTurned = false;
  };

  /// `kNoSlot`, with an error in the log, when all are taken.
  int AddNewUnit(Ref<SceneObject> visual);
  void RemoveUnit(int slot);
  static void FindPlace(const UnitWalkSegment& segment, double time, Place& place);

  std::vector<Slot> _slots;
  int _usedSlots = 0;
  double _currentTime = 0;
  // What the job reads and writes.
  std::vector<UnitWalkSegment> _segmentsOfJob;
  std::vector<Place> _places;
  JobPool _jobs;
};

}  // namespace ambervine::shell
