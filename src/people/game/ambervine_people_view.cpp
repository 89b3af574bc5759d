/*
 * Joins the walking object to a replaceable body, and passes navigation and animation events on to
 * one listener of each sort. The look arrives as data first, and a rebind then takes the body and
 * its animator from it. Clearing gives up all three together. The carrying and moving flags live
 * in the animator and nowhere else, so they need a body.
 */
#include "people/game/ambervine_people_view.h"

#include <utility>

#include "engine/animation/animator.h"
#include "engine/base/log.h"
#include "people/appearance/people_appearance.h"
#include "people/game/ambervine_people_controller.h"
#include "shell/fsm/fsm.h"
#include "shell/walk/unit_walk_controller.h"

namespace ambervine::people {

AmbervinePeopleView::AmbervinePeopleView() = default;
AmbervinePeopleView::~AmbervinePeopleView() = default;

Ref<SceneObject> AmbervinePeopleView::AlertsPivot() const {
  // Without a pivot the error is logged at each call, and the person's own object stands in.
  if (!alertsPivot) Log::Error("No alert pivot, using self transform");
  return alertsPivot ? alertsPivot : Ref<SceneObject>(Object());
}

// What it does

Ref<shell::Fsm> AmbervinePeopleView::Fsm() const {
  // Looked up on first use and then kept; while nothing is found, each call searches again.
  if (!_fsm) _fsm = Object().Get<shell::Fsm>();
  return _fsm;
}

Ref<SceneObject> AmbervinePeopleView::Visual() const {
  return Object();
}

Ref<PathSeeker> AmbervinePeopleView::PathfindingSeeker() const {
  return Object().GetInChildren<PathSeeker>();
}

void AmbervinePeopleView::Initialize(shell::UnitWalkSystem& walkSystem) {
  // The walk controller is made once and kept until `Dispose`, whereas the behaviour below is
  // initialised on every call.
  if (!_walk) {
    _walk = std::make_unique<shell::UnitWalkController>(*this, *this, false);
    _walk->Initialize(walkSystem);
  }
  if (auto behaviour = Fsm()) behaviour->Initialize();
}

void AmbervinePeopleView::Dispose() {
  _walk = nullptr;
}

// Reads as false while there is no body, so a person without one neither moves nor carries
// anything.
bool AmbervinePeopleView::GetFlag(const char* parameter) const {
  return _animator && _animator->GetBool(parameter);
}

bool AmbervinePeopleView::IsMoving() const {
  return GetFlag("isMoving");
}

void AmbervinePeopleView::SetIsMoving(bool isMoving) {
  if (!_animator) return Log::Error("Animator not assigned for: " + Object().Name());
  _animator->SetBool("isMoving", isMoving);
  // A switch between 0 and 1 for the animator, not the speed in metres a second: with
  // `movementSpeed` at 2 it is still 1.
  _animator->SetFloat("speed", isMoving ? 1.0f : 0.0f);
}

bool AmbervinePeopleView::HasBox() const {
  return GetFlag("hasBox");
}
void AmbervinePeopleView::SetHasBox(bool hasBox) {
  if (_animator) _animator->SetBool("hasBox", hasBox);
}
bool AmbervinePeopleView::HasTray() const {
  return GetFlag("hasTray");
}
void AmbervinePeopleView::SetHasTray(bool hasTray) {
  if (_animator) _animator->SetBool("hasTray", hasTray);
}

std::string AmbervinePeopleView::SelectIdleNodeName(const AmbervinePeopleController& person) {
  const AmbervinePeopleView* view = person.AmbervineView();
  // The tray comes first: with both flags set, the tray's node is chosen. Without a view it is the
  // plain idle node.
  if (view && view->HasTray()) return IDLE_TRAY_NODE_NAME;
  return view && view->HasBox() ? IDLE_BOX_NODE_NAME : IDLE_NODE_NAME;
}

// How it looks

void AmbervinePeopleView::SetVisualData(std::shared_ptr<PeopleRandomizerViewData> visualData) {
  _viewData = std::move(visualData);
}

void AmbervinePeopleView::ClearVisualData() {
  // The data is shared, so letting go of the pointer need not end the body; it is despawned
  // explicitly. The animator sits on that body and has to be dropped with it.
  if (_viewData) _viewData->Despawn();
  _viewData = nullptr;
  _bodyInstance = nullptr;
  _animator = nullptr;
}

void AmbervinePeopleView::Hide() {
  // The data goes as well as the body, so `Show` needs a new `SetVisualData` before it.
  ClearVisualData();
}

void AmbervinePeopleView::RebindBodyParts() {
  // Both references are renewed even when there is no data, so a failed rebind leaves them null
  // and not pointing at an earlier body.
  _bodyInstance = _viewData ? _viewData->View() : nullptr;
  _animator = _bodyInstance ? _bodyInstance->Get<ambervine::Animator>() : nullptr;
  if (!_bodyInstance) {
    return Log::Error("Person with id = " + Object().Name() +
                      " does not have visual data. Make sure to set it before calling Show()");
  }
  _bodyInstance->SetParent(Object());
  _bodyInstance->SetLocal({});
}

// What it passes on

void AmbervinePeopleView::ListenToNavigationEvents(shell::INavigationEventsListener& listener) {
  // There is one place for a listener, so a later one replaces the earlier.
  _navigationListener = Ref(&listener);
}
void AmbervinePeopleView::ListenToAnimationEvents(IPeopleAnimationEventsListener& listener) {
  _animationListener = Ref(&listener);
}
void AmbervinePeopleView::OnNavigationCompleted() {
  // Works on a copy of the reference, as the listener may stop listening or put another in its
  // place during the call.
  if (auto listener = _navigationListener) listener->OnNavigationCompleted();
}
void AmbervinePeopleView::OnNavigationSegmentCompleted(const Vector3& directionNextPoint) {
  if (auto listener = _navigationListener) {
    listener->OnNavigationSegmentCompleted(directionNextPoint);
  }
}
void AmbervinePeopleView::OnNavigationError(const std::string& errorMessage) {
  if (auto listener = _navigationListener) listener->OnNavigationError(errorMessage);
}
void AmbervinePeopleView::OnAnimationFinished() {
  if (auto listener = _animationListener) listener->OnAnimationFinished();
}

}  // namespace ambervine::people
