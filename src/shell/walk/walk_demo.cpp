/*
 * Builds a scene in which people walk between random places, and runs it by keyboard.
 * BuildWalkDemo installs one shared UnitWalkSystem, registers the unit template and hands it to
 * the demo controller. That controller advances the walk system once a frame, and the system's
 * events send each unit on to its next place, after a failed search as well as after an arrival.
 */
#include "shell/walk/walk_demo.h"

#include "core/log/debug.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/objects/scene.h"
#include "engine/objects/scenes.h"
#include "engine/objects/templates.h"
#include "engine/scenery/person_figure.h"
#include "engine/scenery/thing.h"
#include "engine/space/ground.h"
#include "engine/space/ways.h"
#include "engine/view/camera.h"
#include "engine/view/input.h"
#include "shell/walk/turning.h"

namespace ambervine::shell {

Ref<PathSeeker> WalkTestUnit::PathfindingSeeker() const {
  return Object().Get<PathSeeker>();
}

void WalkTestUnitController::OnStart() {
  constexpr const char* kBodies[] = {"waiter", "farmer", "barista", "guest_dress_rose"};
  // The 4 is the length of kBodies and has to change with it.
  Object().Get<PersonFigure>()->look.body = kBodies[_random->Range(0, 4)];
  _walk = std::make_unique<UnitWalkController>(*Object().Get<WalkTestUnit>(), *this, useCurves);
  _walk->Initialize(*_walkSystem);
  // Subscribed before the first GoSomewhere, so that the first way is kept for drawing too.
  _wayFound = Object().Get<PathSeeker>()->pathCompleted.Subscribe(
      [this](const Way& way) { _way = way.points; });
  GoSomewhere();
}

void WalkTestUnitController::OnUpdate() {
  // Three points give two lines; an empty way or a single point gives none.
  for (std::size_t i = 1; i < _way.size(); ++i) core::Debug::DrawLine(_way[i - 1], _way[i]);
}

void WalkTestUnitController::GoSomewhere() {
  // With the default 50, x and z each span 100, as does the ground laid in BuildWalkDemo.
  Vector3 target(_random->Range(-widthMovement, widthMovement), 0,
                 _random->Range(-heightMovement, heightMovement));
  _walk->MoveWithPathfinding(Object().Position(), target);
}

void WalkTestUnitController::OnNavigationSegmentCompleted(const Vector3& direction) {
  _turn.Kill();
  Vector3 ahead(direction.x, 0, direction.z);
  // A purely vertical direction such as (0, 2, 0) leaves nothing to face, so the unit keeps its
  // rotation.
  if (ahead == Vector3(0, 0, 0)) return;
  WalkTestUnit& unit = *Object().Get<WalkTestUnit>();
  if (!faceSegmentSmoothed) return unit.SetRotation(Facing(ahead));
  _turn = TurnTo(*_tweens, unit, Facing(ahead));
}

void WalkTestUnitController::OnNavigationError(const std::string& errorMessage) {
  Log::Info("Navigation error -> " + errorMessage);
  GoSomewhere();
}

void WalkDemoController::OnStart() {
  _ways->Scan();
  _walkSystem->Initialize(_clock->Time());
}

void WalkDemoController::OnUpdate() {
  // The order matters: last frame's job has to end before its events are handed out, and only then
  // does the next one start.
  _walkSystem->EndJob();
  _walkSystem->ProcessEvents();
  _walkSystem->StartJob(static_cast<float>(_clock->DeltaTime()));

  // Steering comes before AddUnit, so a new unit is steered from the next frame at the earliest;
  // Walk() needs what its OnStart creates.
  if (_latest) SteerLatest(_latest->Walk());
  if (_input->WasKeyPressed('a')) AddUnit();
  if (_input->WasKeyPressed('d')) RemoveLastUnit();
}

void WalkDemoController::SteerLatest(UnitWalkController& walk) const {
  if (_input->WasKeyPressed(' ')) walk.IsPaused() ? walk.Resume() : walk.Pause();
  if (_input->WasKeyPressed('1')) walk.ApplyNewSpeed(1);
  if (_input->WasKeyPressed('2')) walk.ApplyNewSpeed(3);
  if (_input->WasKeyPressed('3')) walk.ApplyNewSpeed(5);
}

void WalkDemoController::OnDestroy() {
  // The job begun in the last OnUpdate may still be running.
  _walkSystem->EndJob();
}

void WalkDemoController::AddUnit() {
  _latest = unit->Instantiate(Object().GetScene()).Get<WalkTestUnitController>();
}

void WalkDemoController::RemoveLastUnit() {
  // Searches the scenes instead of using _latest, so D goes on working after the latest unit is
  // gone.
  auto units = _scenes->FindAll<WalkTestUnitController>();
  if (!units.empty()) units.back()->Object().Destroy();
}

void BuildWalkDemo(Scene& scene, Templates& templates) {
  scene.Services().Install<WalkTestInstaller>();
  constexpr const char* kUnit = "Walk/TestUnit";
  // The recipe runs for each unit made. The controller looks up the other three components on its
  // own object, so none may be left out.
  templates.Register(kUnit, [](SceneObject& root) {
    root.Add<PersonFigure>();
    root.Add<PathSeeker>();
    root.Add<WalkTestUnit>();
    root.Add<WalkTestUnitController>();
  });
  Camera& camera = scene.Create("Camera").Add<Camera>();
  camera.orthographicSize = 30;
  camera.LookAt({0, 0, 0});
  SceneObject& ground = scene.Create("Ground");
  ground.Add<Meadow>();
  ground.Add<WalkableGround>(Vector2(100, 100));
  scene.Create("Controller").Add<WalkDemoController>().unit = templates.Find(kUnit);
}

}  // namespace ambervine::shell
