#pragma once

#include <string>
#include <vector>

#include "engine/base/observable.h"
#include "engine/base/ref.h"
#include "shell/walk/navigation_unit.h"
#include "shell/walk/unit_walk_model.h"
#include "shell/walk/unit_walk_system.h"

namespace ambervine::shell {

/// Walks one body along paths. It and its unit live as long as the walk system sees them: call
/// `Dispose`, or destroy it, when the body leaves the world.
class UnitWalkController {
 public:
  static constexpr float MIN_ANGLE_FOR_CURVE = 5;  // degrees
  static constexpr float CURVE_DISTANCE = 1.4f;    // metres from a corner to where its curve begins

  UnitWalkController(INavigationUnit& unit, INavigationEventsListener& listener, bool useCurves);
  ~UnitWalkController() { Dispose(); }
  UnitWalkController(const UnitWalkController&) = delete;
  UnitWalkController& operator=(const UnitWalkController&) = delete;

  /// Takes a slot in the walk system. Without a free one it never moves.
  void Initialize(UnitWalkSystem& walkSystem);
  void Dispose();
  bool IsInitialized() const { return _system && _slot != UnitWalkSystem::kNoSlot; }
  bool IsPaused() const { return _isPaused; }

  /// Off: a path that was asked for isn't walked by itself.
  bool autoWalkOnPathCalculated = true;
  /// Stops, asks for a way and walks it. With names for its ends it is only looked for once.
  void MoveWithPathfinding(const Vector3& fromPoint, const Vector3& targetPoint,
                           const std::string& from = {}, const std::string& to = {});
  /// Follows the points. Who is on his way goes there from where he stands.
  void MoveWithPath(const std::vector<Vector3>& pathPoints);
  /// Leaves the unit where it stands.
  void ForceStopWalk();
  void Pause();
  void Resume();
  void ApplyNewSpeed(float newSpeed);
  /// Puts the unit at the end of its last path.
  void FinishInstantly(bool fireEvents);

 private:
  friend class UnitWalkSystem;

  void OnPathCalculationCompleted(const Way& way);
  void OnPathCompleteFromCache(const UnitWalkModel& cached);
  void ResolvePath(const std::vector<Vector3>& points);
  /// Answers when it ends.
  double AddNewSegment(double startTime, const Vector3& from, const Vector3& to,
                       const Vector3* corner = nullptr);
  void StartWalk();
  void OnSegmentCompleted();
  void RebuildSegmentsFromTransform();

  INavigationUnit& _unit;
  INavigationEventsListener& _eventsListener;
  UnitWalkModel _model;
  Ref<UnitWalkSystem> _system;
  int _slot = UnitWalkSystem::kNoSlot;
  Ref<PathSeeker> _seeker;
  Subscription _pathCompleted;
  std::string _pointFromName, _pointToName;  // empty for a walk without names
  Vector3 _lastPointInPath{0, 0, 0}, _lastDirectionInPath{0, 0, 0};
  bool _isPaused = false;
  std::vector<Vector3> _pathAfterPause;  // that was found during a pause
};

}  // namespace ambervine::shell
