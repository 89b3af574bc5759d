/*
 * Carries out what people do over several frames: walking, turning, playing animations and taking
 * up or putting down boxes and trays. Each Execute is a coroutine that starts something on the
 * navigation or the animator, waits for it, and leaves the outcome in the result and the error
 * message. The person is held by a reference that can go null during a wait, so it is tested again
 * before later steps. Walks and turns share one way of listening to the navigation, and larger
 * commands run smaller ones and take over their results.
 */
#include "people/commands/people_commands.h"

#include <utility>

#include <glm/geometric.hpp>

#include "engine/animation/animator.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "people/commands/people_animation_use_cases.h"
#include "people/commands/people_movement_use_cases.h"
#include "people/game/ambervine_people_controller.h"
#include "people/game/ambervine_people_view.h"
#include "zones/slots/slot_view.h"

namespace ambervine::people {

using shell::eCommandResult;

namespace {

Ref<Animator> AnimatorOf(const Ref<AmbervinePeopleController>& person) {
  return person && person->BaseView() ? person->BaseView()->Animator() : nullptr;
}

AmbervinePeopleView* ViewOf(const Ref<AmbervinePeopleController>& person) {
  return person ? person->AmbervineView() : nullptr;
}

const zones::SlotView* ViewOf(const zones::SlotController& slot) {
  return dynamic_cast<const zones::SlotView*>(slot.View().Get());
}

}  // namespace

// Walks start as Undefined and turn to Success at their end. Animation commands start as Success
// and change that only when something fails or an inner command reports its own result.
PeopleCommand::PeopleCommand(AmbervinePeopleController& person, eCommandResult result)
    : _person(person), _result(result) {}

// Only records the failure; the coroutine that calls it must still return by itself.
void PeopleCommand::Fail(std::string errorMessage) {
  _result = eCommandResult::Failure;
  _errorMessage = std::move(errorMessage);
}

void PeopleCommand::TakeResult(const ICommand& other) {
  _result = other.Result();
  _errorMessage = other.ErrorMessage();
}

// Walking and turning

void NavigationCommand::Take() {
  // Cleared before listening, so that the outcome of an earlier walk doesn't end the next wait at
  // once.
  _positionReached = _navigationFailed = false;
  if (_person && _person->Navigation) _person->Navigation->AddExternalEventsListener(*this);
}

void NavigationCommand::Release() {
  if (!_person || !_person->Navigation) return;
  // The removal doesn't say whose listener goes. If another command has taken the place meanwhile,
  // its listener must stay.
  if (_person->Navigation->IsListener(*this)) _person->Navigation->RemoveExternalEventsListener();
}

Routine NavigationCommand::Walk(Vector3 point) {
  if (!_person || !_person->BaseView()) {
    _navigationFailed = true;
    co_return;
  }
  // The old walk is stopped before this command listens, so nothing it reports on stopping counts
  // as an arrival here. Listening comes before MoveTo, so an arrival reported at once isn't
  // missed.
  _person->Navigation->Stop();
  Take();
  _person->Navigation->MoveTo(point);
  co_await Until([this] { return _positionReached || _navigationFailed || !_person; });
  // A person who vanished on the way counts as a failed walk. Callers may therefore use the person
  // straight after a walk that hasn't failed.
  _navigationFailed = _navigationFailed || !_person;
  Release();
}

MovementCommand::MovementCommand(AmbervinePeopleController& person, const Vector3& position,
                                 const Vector3& finalPosition, const Quaternion& finalRotation,
                                 bool teleportOnArrival)
    : NavigationCommand(person, eCommandResult::Undefined),
      _position(position),
      _finalPosition(finalPosition),
      _finalRotation(finalRotation),
      _teleportOnArrival(teleportOnArrival) {}

Routine MovementCommand::Execute() {
  co_await Walk(_position);
  if (_navigationFailed) {
    Fail("OnNavigationError");
    co_return;
  }
  // The walk ends at one point and the teleport may set him down at another, such as a seat that
  // can't be walked to.
  if (_teleportOnArrival) _person->Navigation->Teleport(_finalPosition, _finalRotation);
  _result = eCommandResult::Success;
}

SlotMovementCommand::SlotMovementCommand(AmbervinePeopleController& person,
                                         zones::SlotController& slot, bool teleportOnArrival)
    : NavigationCommand(person, eCommandResult::Undefined),
      _slot(slot),
      _teleportOnArrival(teleportOnArrival) {}

Routine SlotMovementCommand::Execute() {
  // Compared with the squared distance, so it stands for about 0.32 metres: from 0.3 metres away
  // (0.09) he doesn't walk, from 0.4 (0.16) he does.
  constexpr float kIsThere = 0.1f;  // square metres
  if (!_slot || !_slot->View() || !_person || !_person->BaseView()) {
    Fail("OnNavigationError");
    co_return;
  }
  // Position and rotation are copied now because the slot may be gone when the walk ends.
  Vector3 position = _slot->View()->Position();
  Quaternion rotation = _slot->View()->Rotation();
  const zones::SlotView* view = ViewOf(*_slot);
  bool isRemote = view && view->isRemote && view->remotePoint;
  // A remote slot is approached at its remote point; the teleport then brings him to the slot
  // itself. Whether he must walk is still judged by the distance to the slot.
  Vector3 target = isRemote ? view->remotePoint->Position() : position;
  _slot->OnPersonLeavesSlot();
  Vector3 way = position - _person->BaseView()->Position();
  if (glm::dot(way, way) >= kIsThere) {
    co_await Walk(target);
    if (_navigationFailed) {
      Fail("OnNavigationError");
      co_return;
    }
  }
  if (_teleportOnArrival) _person->Navigation->Teleport(position, rotation);
  // A slot that vanished meanwhile is no longer told, but the walk still counts as a success.
  if (_slot) _slot->OnPersonReachesSlot();
  _result = eCommandResult::Success;
}

GoToSlotAndPlayAnimationCommand::GoToSlotAndPlayAnimationCommand(AmbervinePeopleController& person,
                                                                 zones::SlotController& slot,
                                                                 bool teleportOnArrival,
                                                                 bool resetToIdle)
    : PeopleCommand(person, eCommandResult::Success),
      _slot(slot),
      _teleportOnArrival(teleportOnArrival),
      _resetToIdle(resetToIdle) {
  if (const zones::SlotView* view = ViewOf(slot)) _animationName = view->animationName;
}

Routine GoToSlotAndPlayAnimationCommand::Execute() {
  if (!_person || !_slot) {
    Fail("OnNavigationError");
    co_return;
  }
  // The inner command must live until its coroutine has ended, since that works on the command's
  // members; the local pointer sees to it.
  auto walk = _movement->MoveToSlot(*_person, *_slot, _teleportOnArrival);
  co_await walk->Execute();
  TakeResult(*walk);
  // A failed walk ends the whole command with the walk's own message, and no animation is played
  // away from the slot.
  if (_result != eCommandResult::Success || !_person) co_return;
  auto play = _animation->PlayAnimation(*_person, _animationName, true);
  co_await play->Execute();
  TakeResult(*play);
  if (_result != eCommandResult::Success || !_resetToIdle || !_person) co_return;
  auto reset = _animation->ResetToIdle(*_person);
  co_await reset->Execute();
  TakeResult(*reset);
}

LookCommand::LookCommand(AmbervinePeopleController& person, const Vector3& worldPoint)
    : NavigationCommand(person, eCommandResult::Undefined), _worldPoint(worldPoint) {}

Routine LookCommand::Execute() {
  if (!_person || !_person->BaseView()) co_return;
  Vector3 direction = _worldPoint - _person->BaseView()->Position();
  // The height is left out, so he turns on the spot and doesn't tilt towards a higher or lower
  // point.
  direction.y = 0;
  Take();
  _person->Navigation->Look(direction);
  co_await Until([this] { return _positionReached || !_person; });
  Release();
}

// Animations

PlayAnimationCommand::PlayAnimationCommand(AmbervinePeopleController& person, std::string stateName,
                                           bool crossFade, bool resetToIdle)
    : PeopleCommand(person, eCommandResult::Success),
      _stateName(std::move(stateName)),
      _crossFade(crossFade),
      _resetToIdle(resetToIdle) {}

Routine PlayAnimationCommand::Execute() {
  Ref<Animator> animator = AnimatorOf(_person);
  if (!animator || !animator->HasState(_stateName)) {
    Fail(animator ? "NoAnimatorState" : "NullAnimator");
    co_return;
  }
  if (_crossFade) {
    animator->CrossFade(_stateName, PeopleAnimationUseCases::DEFAULT_CROSSFADE_DURATION);
  } else {
    animator->Play(_stateName);
  }
  // The animator may take up the new state only with the next frame. Tested at once, the old state
  // would look like another animation that has taken over.
  co_await NextFrame();
  // Until it has played once, or until another animation has taken its place.
  co_await Until([this, body = animator.Get()] {
    // The comparison comes first because body is a bare pointer, which may be dead once the person
    // has another animator or none. During a blend the current state may still be the old one, so
    // its name and time are judged only afterwards.
    Ref<Animator> now = AnimatorOf(_person);
    return now.Get() != body || (!body->IsBlending() && (!body->Current().Is(_stateName) ||
                                                         body->Current().normalizedTime >= 1));
  });
  if (!_resetToIdle || !_person) co_return;
  auto reset = _animation->ResetToIdle(*_person);
  co_await reset->Execute();
  TakeResult(*reset);
}

ChangeToAnimationNodeCommand::ChangeToAnimationNodeCommand(AmbervinePeopleController& person,
                                                           std::string nodeName, bool crossFade,
                                                           float duration)
    : PeopleCommand(person, eCommandResult::Success),
      _nodeName(std::move(nodeName)),
      _crossFade(crossFade),
      _duration(duration) {}

Routine ChangeToAnimationNodeCommand::Execute() {
  Ref<Animator> animator = AnimatorOf(_person);
  if (!animator) {
    Fail("No animator in people view");
    co_return;
  }
  if (!animator->HasState(_nodeName)) {
    Fail("No node with name " + _nodeName + " found in animator");
    Log::Info(_errorMessage);
    co_return;
  }
  if (_crossFade) {
    animator->CrossFade(_nodeName, _duration);
  } else {
    animator->Play(_nodeName);
  }
  // Waits for the given time, not for the end of the animation, which suits a node he stays in,
  // such as idle. The wait is the same without a blend.
  co_await Seconds(_duration);
}

// Boxes and trays

namespace {
constexpr double kSettleSeconds = 0.2;
}

Routine CarryCommand::WaitForNode(const char* node) {
  constexpr double kLongest = 2;  // seconds; a body may never come to stand still
  // Running out of time isn't a failure: at 0.1 seconds a frame it gives up after about 20 frames,
  // settles and lets the command end.
  for (double waited = 0; _person && waited < kLongest; waited += _clock->DeltaTime()) {
    if (PeopleAnimationUseCases::IsOnNode(*_person, node)) break;
    co_await NextFrame();
  }
  co_await Seconds(kSettleSeconds);
}

Routine ChangeBoxStateCommand::Execute() {
  AmbervinePeopleView* view = ViewOf(_person);
  // Someone who already carries the box, or has none to drop, has nothing to wait for.
  if (!view || view->HasBox() == _state) co_return;
  view->SetHasBox(_state);
  co_await NextFrame();
  co_await WaitForNode(_state ? AmbervinePeopleView::IDLE_BOX_NODE_NAME
                              : AmbervinePeopleView::IDLE_NODE_NAME);
}

Routine ChangeTrayStateCommand::Execute() {
  const char* const with = AmbervinePeopleView::IDLE_TRAY_NODE_NAME;
  const char* const without = AmbervinePeopleView::IDLE_NODE_NAME;
  AmbervinePeopleView* view = ViewOf(_person);
  if (!view || view->HasTray() == _state) co_return;
  // The flag is set before the wait, and the view isn't used after it, since the person may be
  // gone by then.
  view->SetHasTray(_state);
  co_await NextFrame();
  const char* from = _state ? without : with;
  const char* to = _state ? with : without;
  // In the midst of some other animation he is on neither node. He is first blended into the one
  // the change starts from: for picking up that is plain idle, for dropping the idle with a tray.
  if (_person && !PeopleAnimationUseCases::IsOnNode(*_person, from) &&
      !PeopleAnimationUseCases::IsOnNode(*_person, to)) {
    PeopleAnimationUseCases::PlayAnimationNode(AnimatorOf(_person), from, true, kSettleSeconds);
    co_await Seconds(kSettleSeconds);
  }
  co_await WaitForNode(to);
}

}  // namespace ambervine::people
