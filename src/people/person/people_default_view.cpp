/*
 * The plain view of a person: it finds behaviour and animator on its own scene object, lets a walk
 * controller move it, and passes navigation events on to a single listener. The pool service keeps
 * such views under one container object in the lasting scene.
 */
#include "people/person/people_default_view.h"

#include "engine/animation/animator.h"
#include "engine/objects/scenes.h"
#include "shell/fsm/fsm.h"
#include "shell/walk/unit_walk_controller.h"

namespace ambervine::people {

namespace {

constexpr int kFirstViews = 10;

// Looks for the container by name first, so a second pool shares the one that is there instead of
// adding another.
SceneObject& FindContainer(Scene& lasting) {
  constexpr const char* kName = "PeopleDefaultViews";
  Ref<SceneObject> there = lasting.Find(kName);
  return there ? *there : lasting.Create(kName);
}

}  // namespace

PeopleDefaultView::PeopleDefaultView() = default;
PeopleDefaultView::~PeopleDefaultView() = default;

Ref<shell::Fsm> PeopleDefaultView::Fsm() const {
  return Object().Get<shell::Fsm>();
}
Ref<ambervine::Animator> PeopleDefaultView::Animator() const {
  return Object().Get<ambervine::Animator>();
}

bool PeopleDefaultView::IsMoving() const {
  auto animator = Animator();
  // The animator has the last word; the field, which SetIsMoving keeps up to date as well, answers
  // only when there is none.
  return animator ? animator->GetBool("isMoving") : _isMoving;
}
void PeopleDefaultView::SetIsMoving(bool isMoving) {
  _isMoving = isMoving;
  if (auto animator = Animator()) animator->SetBool("isMoving", isMoving);
}

void PeopleDefaultView::Initialize(shell::UnitWalkSystem& walkSystem) {
  // A pooled view is initialized each time it is spawned. The walk controller is made the first
  // time and kept, and only its walk system is set again.
  if (!_walk) _walk = std::make_unique<shell::UnitWalkController>(*this, *this, false);
  _walk->Initialize(walkSystem);
}

void PeopleDefaultView::ListenToNavigationEvents(shell::INavigationEventsListener& listener) {
  _navigationListener = Ref(&listener);
}
void PeopleDefaultView::ListenToAnimationEvents(IPeopleAnimationEventsListener& listener) {
  _animationListener = Ref(&listener);
}
void PeopleDefaultView::OnNavigationCompleted() {
  // Calls through a local copy, so the listener may replace the field during the call.
  if (auto listener = _navigationListener) listener->OnNavigationCompleted();
}
void PeopleDefaultView::OnNavigationSegmentCompleted(const Vector3& directionNextPoint) {
  if (auto listener = _navigationListener) {
    listener->OnNavigationSegmentCompleted(directionNextPoint);
  }
}
void PeopleDefaultView::OnNavigationError(const std::string& errorMessage) {
  if (auto listener = _navigationListener) listener->OnNavigationError(errorMessage);
}

PeopleViewsPoolDefaultService::PeopleViewsPoolDefaultService(Scenes& scenes, const Template& view)
    : _pool(view, FindContainer(scenes.Lasting()), kFirstViews) {}

void PeopleViewsPoolDefaultService::Despawn(const Ref<IPeopleView>& view) {
  // The pool takes back only its own kind of view; a view of another class is ignored.
  if (auto* known = dynamic_cast<PeopleDefaultView*>(view.Get())) _pool.Despawn(Ref(known));
}

}  // namespace ambervine::people
