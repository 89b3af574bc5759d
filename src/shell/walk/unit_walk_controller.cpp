#include "shell/walk/unit_walk_controller.h"

#include <algorithm>
#include <cmath>

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/base/log.h"

namespace ambervine::shell {

namespace {

Vector3 DirectionOf(const Vector3& from, const Vector3& to) {
  float distance = glm::distance(from, to);
  return distance > 0.00001f ? (to - from) / distance : Vector3(0, 0, 0);
}

/// Degrees.
float AngleBetween(const Vector3& a, const Vector3& b) {
  float lengths = glm::length(a) * glm::length(b);
  if (lengths < 1e-15f) return 0;
  return glm::degrees(std::acos(std::clamp(glm::dot(a, b) / lengths, -1.0f, 1.0f)));
}

}  // namespace

UnitWalkController::UnitWalkController(INavigationUnit& unit, INavigationEventsListener& listener,
                                       bool useCurves)
    : _unit(unit), _listener(listener), _useCurves(useCurves) {}

void UnitWalkController::Initialize(UnitWalkSystem& walkSystem) {
  if (_slot == UnitWalkSystem::kNoSlot) {
    _system = &walkSystem;
    _slot = walkSystem.AddNewUnit(_unit.Visual());
  }
  _segments.clear();
  if (!IsInitialized()) return;
  WriteSlot(false);
  if (auto seeker = _unit.PathfindingSeeker()) {
    _pathCompleted =
        seeker->pathCompleted.Subscribe([this](const Way& way) { OnPathCalculated(way); });
  }
}

void UnitWalkController::Dispose() {
  if (!_system) return;
  _pathCompleted = {};
  _segments.clear();
  _system->RemoveUnit(_slot);
  _system = nullptr;
  _slot = UnitWalkSystem::kNoSlot;
}

void UnitWalkController::WriteSlot(bool isActive) {
  UnitWalkSystem::Slot& slot = _system->_slots[_slot];
  slot.active = isActive ? this : nullptr;
  slot.segment = isActive && !_segments.empty() ? _segments.front() : UnitWalkSegment();
}

void UnitWalkController::MoveWithPathfinding(const Vector3& fromPoint, const Vector3& targetPoint) {
  if (!IsInitialized()) return;
  ForceStopWalk();
  _unit.PathfindingSeeker()->Seek(fromPoint, targetPoint);
}

void UnitWalkController::OnPathCalculated(const Way& way) {
  if (way.HasError()) {
    Log::Error("Failed to calculate pathfinding. \n Error: " + way.error);
    return _listener.OnNavigationError(way.error);
  }
  if (!autoWalkOnPathCalculated) return;
  ResolvePath(way.points);
  StartWalk();
}

void UnitWalkController::MoveWithPath(const std::vector<Vector3>& pathPoints) {
  if (!IsInitialized()) return;
  if (auto seeker = _unit.PathfindingSeeker()) seeker->Cancel();
  ResolvePath(pathPoints);
  StartWalk();
}

void UnitWalkController::ResolvePath(const std::vector<Vector3>& points) {
  if (points.size() < 2) return;
  double time = _system->GetCurrentTime();
  Vector3 from = points[0];
  _unit.Visual()->SetPosition(from);
  for (std::size_t i = 0; i + 1 < points.size(); ++i) {
    const Vector3& to = points[i + 1];
    if (_useCurves && i + 2 < points.size()) {
      Vector3 in = DirectionOf(from, to), out = DirectionOf(to, points[i + 2]);
      if (AngleBetween(in, out) > MIN_ANGLE_FOR_CURVE) {
        Vector3 curveStart = to - in * CURVE_DISTANCE, curveEnd = to + out * CURVE_DISTANCE;
        time = AddNewSegment(time, from, curveStart);
        time = AddNewSegment(time, curveStart, curveEnd, &to);
        from = curveEnd;
        continue;
      }
    }
    time = AddNewSegment(time, from, to);
    from = to;
  }
  _lastPointInPath = points.back();
  _lastDirectionInPath = DirectionOf(points[points.size() - 2], points.back());
}

/// Answers when it ends.
double UnitWalkController::AddNewSegment(double startTime, const Vector3& from, const Vector3& to,
                                         const Vector3* corner) {
  double endTime = startTime + glm::distance(from, to) / _unit.Speed();
  if (_segments.size() == MAX_SEGMENTS) {
    Log::Error("CharacterGameplayModel: Overwriting segments");
    return endTime;
  }
  _segments.push_back({.inUse = true,
                       .isCurve = corner != nullptr,
                       .StartTime = startTime,
                       .EndTime = endTime,
                       .Start = from,
                       .End = to,
                       .curvePivotPoint = corner ? *corner : Vector3(0, 0, 0),
                       .Direction = DirectionOf(from, to)});
  return endTime;
}

/// The slot is written first: the listener may start or pause another walk.
void UnitWalkController::StartWalk() {
  _isPaused = false;
  Vector3 direction = _segments.empty() ? Vector3(0, 0, 0) : _segments.front().Direction;
  WriteSlot(true);
  _listener.OnNavigationSegmentCompleted(direction);
}

void UnitWalkController::OnSegmentCompleted() {
  if (!_segments.empty()) _segments.pop_front();
  if (_segments.empty()) {
    WriteSlot(false);
    _listener.OnNavigationCompleted();
  } else {
    WriteSlot(true);
    _listener.OnNavigationSegmentCompleted(_segments.front().Direction);
  }
}

void UnitWalkController::ForceStopWalk() {
  if (!IsInitialized()) return;
  _segments.clear();
  WriteSlot(false);
}

void UnitWalkController::Pause() {
  if (_isPaused || !IsInitialized()) return;
  WriteSlot(false);
  _isPaused = true;
}

void UnitWalkController::Resume() {
  if (!_isPaused || !IsInitialized()) return;
  RebuildSegmentsFromTransform();
  WriteSlot(true);
}

void UnitWalkController::ApplyNewSpeed(float newSpeed) {
  _unit.SetSpeed(newSpeed);
  if (!IsInitialized() || _segments.empty()) return;
  bool wasWalking = _system->_slots[_slot].active == this;
  RebuildSegmentsFromTransform();
  WriteSlot(wasWalking);
}

void UnitWalkController::RebuildSegmentsFromTransform() {
  _isPaused = false;
  double time = _system->GetCurrentTime();
  if (!_segments.empty()) _segments.front().Start = _unit.Visual()->Position();
  for (UnitWalkSegment& segment : _segments) {
    segment.StartTime = time;
    segment.EndTime = time += glm::distance(segment.Start, segment.End) / _unit.Speed();
  }
}

void UnitWalkController::FinishInstantly(bool fireEvents) {
  _unit.Visual()->SetPosition(_lastPointInPath);
  ForceStopWalk();
  _listener.OnNavigationSegmentCompleted(_lastDirectionInPath);
  if (fireEvents) _listener.OnNavigationCompleted();
}

}  // namespace ambervine::shell
