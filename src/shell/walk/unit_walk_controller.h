#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/base/observable.h"
#include "engine/base/ref.h"
#include "engine/space/path_seeker.h"
#include "shell/walk/unit_walk_system.h"

namespace ambervine::shell {

/// A body that walks.
class INavigationUnit {
 public:
  virtual ~INavigationUnit() = default;
  virtual float Speed() const = 0;  // metres a second
  virtual void SetSpeed(float speed) = 0;
  virtual Ref<SceneObject> Visual() const = 0;
  /// None for a body that only follows given points.
  virtual Ref<PathSeeker> PathfindingSeeker() const { return nullptr; }
};

class INavigationEventsListener {
 public:
  virtual ~INavigationEventsListener() = default;
  virtual void OnNavigationCompleted() {}
  /// A new piece of the walk begins, in this direction.
  virtual void OnNavigationSegmentCompleted(const Vector3& /*directionNextPoint*/) {}
  virtual void OnNavigationError(const std::string& /*errorMessage*/) {}
};

/// Walks one body along paths. It and its unit live as long as the walk system sees them: call
/// `Dispose`, or destroy it, when the body leaves the world.
class UnitWalkController {
 public:
  static constexpr int MAX_SEGMENTS = 2500;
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
  void MoveWithPathfinding(const Vector3& fromPoint, const Vector3& targetPoint);
  /// Follows the points; what is left of a running walk comes first.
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

  void OnPathCalculated(const Way& way);
  void ResolvePath(const std::vector<Vector3>& points);
  double AddNewSegment(double startTime, const Vector3& from, const Vector3& to,
                       const Vector3* corner = nullptr);
  void StartWalk();
  void OnSegmentCompleted();
  void RebuildSegmentsFromTransform();
  /// Shows the system the first segment, or none.
  void WriteSlot(bool isActive);

  INavigationUnit& _unit;
  INavigationEventsListener& _listener;
  bool _useCurves;
  UnitWalkSystem* _system = nullptr;
  int _slot = UnitWalkSystem::kNoSlot;
  std::deque<UnitWalkSegment> _segments;  // the one that is walked first
  Vector3 _lastPointInPath{0, 0, 0}, _lastDirectionInPath{0, 0, 0};
  Subscription _pathCompleted;
  bool _isPaused = false;
};

}  // namespace ambervine::shell
