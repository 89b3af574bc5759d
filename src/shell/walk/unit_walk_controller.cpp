/*
 * Turns a target or a list of points into timed segments and hands them to the walk system one by
 * one. Points come from the seeker or the caller and go through ResolvePath into the model, while
 * a cached walk brings its segments ready made. StartWalk gives the system the first segment, and
 * each OnSegmentCompleted the next. The system's slot holds only a copy of the current segment, so
 * a change in the model has no effect on the walk until SetSegment passes it on.
 */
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
  // Points that nearly coincide have no direction; zero avoids a division by almost nothing, and
  // AngleBetween then answers 0, so no curve is made.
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
    : _unit(unit), _eventsListener(listener), _model{.useCurves = useCurves} {}

// It may be called again: the slot is kept, the old walk stops and the seeker is asked for anew.
void UnitWalkController::Initialize(UnitWalkSystem& walkSystem) {
  if (!IsInitialized()) {
    _system = walkSystem;
    _slot = walkSystem.AddNewUnit(_unit.Visual());
    if (!IsInitialized()) return;
  }
  // This also cancels the old seeker, so it has to come before that is replaced.
  ForceStopWalk();
  _seeker = _unit.PathfindingSeeker();
  if (!_seeker) return;
  _pathCompleted =
      _seeker->pathCompleted.Subscribe([this](const Way& way) { OnPathCalculationCompleted(way); });
}

void UnitWalkController::Dispose() {
  if (_seeker) _seeker->Cancel();
  _pathCompleted = {};
  _model.ResetSegments();
  _isPaused = false;
  if (IsInitialized()) _system->RemoveUnit(_slot);
  // Without a slot a second call, such as the destructor's after an explicit Dispose, can't free
  // the slot twice.
  _slot = UnitWalkSystem::kNoSlot;
}

void UnitWalkController::MoveWithPathfinding(const Vector3& fromPoint, const Vector3& targetPoint,
                                             const std::string& from, const std::string& to) {
  if (!IsInitialized()) return;
  ForceStopWalk();
  // A new request ends a pause; otherwise its answer would be put aside until Resume.
  _isPaused = false;
  // The answer may come later, so the names wait here for ResolvePath, which files the walk under
  // them.
  _pointFromName = from;
  _pointToName = to;
  const UnitWalkModel* cached = from.empty() ? nullptr : _system->cache.GetFromCache(from, to);
  if (cached) {
    OnPathCompleteFromCache(*cached);
  } else {
    _seeker->Seek(fromPoint, targetPoint);
  }
}

void UnitWalkController::OnPathCalculationCompleted(const Way& way) {
  if (way.HasError()) {
    Log::Error("Failed to calculate pathfinding. \n Error: " + way.error);
    return _eventsListener.OnNavigationError(way.error);
  }
  if (!autoWalkOnPathCalculated) return;
  // Only the points are kept. Segments made now would get times from the present clock, which runs
  // on during the pause.
  if (_isPaused) {
    _pathAfterPause = way.points;
    return;
  }
  ResolvePath(way.points);
  StartWalk();
}

void UnitWalkController::OnPathCompleteFromCache(const UnitWalkModel& cached) {
  double time = _system->GetCurrentTime();
  // Each segment is a copy, so the cache stays as it is. The stored times belong to an earlier
  // walk and are replaced by a chain that begins now, at this unit's speed.
  for (UnitWalkSegment segment : cached.Segments) {
    time = segment.StartAt(time, _unit.Speed());
    _model.AddNewSegment(segment);
    _lastPointInPath = segment.End;
    _lastDirectionInPath = segment.Direction;
  }
  StartWalk();
}

void UnitWalkController::MoveWithPath(const std::vector<Vector3>& pathPoints) {
  if (!IsInitialized()) return;
  // A search that is still running would otherwise put its own way in place of this one.
  if (_seeker) _seeker->Cancel();
  // Without names ResolvePath doesn't cache these points under the ends of an earlier walk.
  _pointFromName.clear();
  if (pathPoints.size() < 2 || !_model.Ahead(0)) {
    // If nothing is being walked and there are fewer than two points, the model stays empty.
    // StartWalk then sets an unused segment with end time 0, so a later ProcessEvents reports the
    // walk as completed.
    ResolvePath(pathPoints);
    return StartWalk();
  }
  // Who is on his way, or pauses there, takes the new one from where he stands.
  _system->PlaceNow(_slot);
  _model.ResetSegments();
  std::vector<Vector3> points = pathPoints;
  // PlaceNow has brought the unit up to the present clock, so this is not the place of the last
  // frame.
  Vector3 here = _unit.Position();
  // A first point this near is replaced by the unit's own place, which avoids a tiny step, perhaps
  // backwards. At least one other point remains, so the path still has two.
  if (glm::distance(here, points[0]) < 0.5f) points.erase(points.begin());
  points.insert(points.begin(), here);
  ResolvePath(points);
  StartWalk();
}

// A sharp enough corner becomes a straight piece and a curve. For (0,0,0), (10,0,0), (10,0,10) the
// turn is 90 degrees and the reach 1.4: straight to (8.6,0,0), curve to (10,0,1.4), straight to
// (10,0,10).
void UnitWalkController::ResolvePath(const std::vector<Vector3>& points) {
  if (points.size() < 2) return;
  double time = _system->GetCurrentTime();
  Vector3 from = points[0];
  _unit.SetPosition(from);
  for (std::size_t i = 0; i + 1 < points.size(); ++i) {
    const Vector3& to = points[i + 1];
    if (_model.useCurves && i + 2 < points.size()) {
      Vector3 in = DirectionOf(from, to), out = DirectionOf(to, points[i + 2]);
      if (AngleBetween(in, out) > MIN_ANGLE_FOR_CURVE) {
        // Between corners that are near it must not turn back.
        float reach =
            std::min({CURVE_DISTANCE, glm::distance(from, to), glm::distance(to, points[i + 2])});
        Vector3 curveStart = to - in * reach, curveEnd = to + out * reach;
        time = AddNewSegment(time, from, curveStart);
        time = AddNewSegment(time, curveStart, curveEnd, &to);
        // The next piece begins where the curve ends, not at the corner, and its length limits the
        // reach of the next curve.
        from = curveEnd;
        continue;
      }
    }
    time = AddNewSegment(time, from, to);
    from = to;
  }
  _lastPointInPath = points.back();
  _lastDirectionInPath = DirectionOf(points[points.size() - 2], points.back());
  // The whole model is stored, so it must hold this path alone; MoveWithPathfinding emptied it
  // before it asked for the way.
  if (!_pointFromName.empty()) _system->cache.AddToCache(_pointFromName, _pointToName, _model);
}

double UnitWalkController::AddNewSegment(double startTime, const Vector3& from, const Vector3& to,
                                         const Vector3* corner) {
  UnitWalkSegment segment{.inUse = true,
                          .isCurve = corner != nullptr,
                          .Start = from,
                          .End = to,
                          .curvePivotPoint = corner ? *corner : Vector3(0, 0, 0),
                          .Direction = DirectionOf(from, to)};
  // The end is the start of the next segment, so the times of a path have no gaps.
  double endTime = segment.StartAt(startTime, _unit.Speed());
  _model.AddNewSegment(segment);
  return endTime;
}

// The listener is always called last: it may start, pause or end this walk.

void UnitWalkController::StartWalk() {
  _isPaused = false;
  _pathAfterPause.clear();
  // A copy, because the listener gets a reference to its direction and may empty the model during
  // that call.
  UnitWalkSegment segment = _model.GetCurrentSegment();
  _system->SetSegment(_slot, segment);
  _system->AddUnitActive(_slot, *this);
  _eventsListener.OnNavigationSegmentCompleted(segment.Direction);
}

void UnitWalkController::OnSegmentCompleted() {
  _model.Advance();
  UnitWalkSegment next = _model.GetCurrentSegment();
  // The next segment was timed from the planned end of the last one, so a late frame is caught up
  // and delays don't add up.
  if (next.inUse) {
    _system->SetSegment(_slot, next);
    _eventsListener.OnNavigationSegmentCompleted(next.Direction);
  } else {
    ForceStopWalk();
    _eventsListener.OnNavigationCompleted();
  }
}

// The pause flag stays as it is. A Resume after this finds no segment and starts nothing.
void UnitWalkController::ForceStopWalk() {
  if (_seeker) _seeker->Cancel();  // an answer that comes late starts no walk
  if (!IsInitialized()) return;
  _model.ResetSegments();
  _pathAfterPause.clear();
  _system->RemoveUnitActive(_slot);
  _system->SetSegment(_slot, {});
}

void UnitWalkController::Pause() {
  if (_isPaused || !IsInitialized()) return;
  _system->RemoveUnitActive(_slot);
  // Only the system's copy is emptied; the model keeps its segments for Resume. The result of a
  // running job is dropped, so the unit stays where it was last put.
  _system->SetSegment(_slot, {});
  _isPaused = true;
}

void UnitWalkController::Resume() {
  if (!_isPaused || !IsInitialized()) return;
  _isPaused = false;
  // A way found during the pause belongs to a newer request and goes before what is left in the
  // model.
  if (!_pathAfterPause.empty()) {
    ResolvePath(_pathAfterPause);
    return StartWalk();
  }
  RebuildSegmentsFromTransform();
  if (_model.Ahead(0)) _system->AddUnitActive(_slot, *this);
}

void UnitWalkController::ApplyNewSpeed(float newSpeed) {
  _unit.SetSpeed(newSpeed);
  // During a pause only the speed changes, as Resume times the segments again anyway.
  if (IsInitialized() && !_isPaused) RebuildSegmentsFromTransform();
}

void UnitWalkController::RebuildSegmentsFromTransform() {
  _system->PlaceNow(_slot);
  // The rest of the segment is timed from here. With 10 metres begun at time 0 at speed 2, the
  // unit is at 4 at time 2; at speed 3 the other 6 metres end at time 4. PlaceNow must come first,
  // while the slot still has the old times.
  if (UnitWalkSegment* current = _model.Ahead(0)) current->Start = _unit.Position();
  double time = _system->GetCurrentTime();
  for (int i = 0; UnitWalkSegment* segment = _model.Ahead(i); ++i) {
    time = segment->StartAt(time, _unit.Speed());
  }
  _system->SetSegment(_slot, _model.GetCurrentSegment());
}

void UnitWalkController::FinishInstantly(bool fireEvents) {
  _unit.SetPosition(_lastPointInPath);
  // This also drops the running job's result, which would pull the unit back from the end point at
  // the next EndJob.
  ForceStopWalk();
  _eventsListener.OnNavigationSegmentCompleted(_lastDirectionInPath);
  // The flag holds back only the completion; the last direction is told either way.
  if (fireEvents) _eventsListener.OnNavigationCompleted();
}

}  // namespace ambervine::shell
