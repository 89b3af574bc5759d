/*
 * Animates people in two ways. One hands back a command that does nothing until the caller
 * executes it, and that can be waited for; the other changes the animator or the carrying flag at
 * once and returns. Both end at the person's view, which may be missing. The static helpers that
 * play and test a node are shared with the carrying commands.
 */
#include "people/commands/people_animation_use_cases.h"

#include "engine/animation/animator.h"
#include "engine/base/log.h"
#include "people/game/ambervine_people_controller.h"
#include "people/game/ambervine_people_view.h"
#include "shell/utilities/scene_utils.h"
#include "zones/slots/slot_view.h"
#include "zones/zone/zone_controller.h"

namespace ambervine::people {

using Command = PeopleAnimationUseCases::Command;

namespace {

Ref<Animator> AnimatorOf(const AmbervinePeopleController& person) {
  return person.BaseView() ? person.BaseView()->Animator() : nullptr;
}

// Null when the slot has no view, and also when its view is of another kind.
const zones::SlotView* SlotViewOf(const zones::SlotController& slot) {
  return dynamic_cast<const zones::SlotView*>(slot.View().Get());
}

// Both flags go through here, chosen by a pointer to the view's setter; a person without a view is
// passed over in silence.
void Carry(AmbervinePeopleController& person, void (AmbervinePeopleView::*set)(bool), bool state) {
  if (AmbervinePeopleView* view = person.AmbervineView()) (view->*set)(state);
}

// The error is logged when the command is made, not when it is executed. The caller gets a real
// command whose result is Failure, so he can execute it and read the result as with the others.
Command Failed(const std::string& message) {
  Log::Error(message);
  return std::make_unique<shell::NullCommand>(shell::eCommandResult::Failure, message);
}

}  // namespace

Command PeopleAnimationUseCases::PlaySlotAnimation(AmbervinePeopleController* person,
                                                   zones::SlotController* slot) const {
  // The slot is examined before the person because the message about a missing person needs the
  // view's path. A slot without a suitable view gets the same message as no slot.
  const zones::SlotView* view = slot ? SlotViewOf(*slot) : nullptr;
  if (!view) return Failed("Slot is null");
  if (!person) {
    return Failed("Person NULL for animating in slot " +
                  shell::TransformExtensions::GetPath(view->Object()));
  }
  return PlayAnimation(*person, view->animationName, true);
}

void PeopleAnimationUseCases::PlaySlotAnimationNoWait(AmbervinePeopleController& person,
                                                      zones::SlotController& slot) const {
  if (const zones::SlotView* view = SlotViewOf(slot)) {
    // Here the slot's view decides whether to blend, whereas the command above blends regardless
    // of that setting.
    PlayAnimationNoWait(person, view->animationName, view->crossfadeAnimation);
  }
}

Command PeopleAnimationUseCases::PlayAnimation(AmbervinePeopleController& person,
                                               const std::string& animationName,
                                               bool crossFade) const {
  // The last argument asks for a return to idle once the animation has played. PlayAnimationNoWait
  // has no such step and leaves the person in the node.
  return _playAnimation.Create(person, animationName, crossFade, true);
}

void PeopleAnimationUseCases::PlayAnimationNoWait(AmbervinePeopleController& person,
                                                  const std::string& animationName,
                                                  bool crossFade) const {
  PlayAnimationNode(AnimatorOf(person), animationName, crossFade, DEFAULT_CROSSFADE_DURATION);
}

Command PeopleAnimationUseCases::ResetToIdle(AmbervinePeopleController& person) const {
  // The idle node is chosen now, while the command is made; what changes about the person before
  // it is executed has no effect on the choice.
  return std::make_unique<ChangeToAnimationNodeCommand>(
      person, AmbervinePeopleView::SelectIdleNodeName(person), true, DEFAULT_CROSSFADE_DURATION);
}

void PeopleAnimationUseCases::ResetToIdleNoWait(AmbervinePeopleController& person) const {
  PlayAnimationNoWait(person, AmbervinePeopleView::SelectIdleNodeName(person), true);
}

Command PeopleAnimationUseCases::PickUpTray(AmbervinePeopleController& person) const {
  return _changeTrayState.Create(person, true);
}
Command PeopleAnimationUseCases::DropTray(AmbervinePeopleController& person) const {
  return _changeTrayState.Create(person, false);
}
void PeopleAnimationUseCases::PickUpTrayNoWait(AmbervinePeopleController& person) const {
  // This sets the flag and no more. The PickUpTray command also waits until the body has come to
  // the matching idle node.
  Carry(person, &AmbervinePeopleView::SetHasTray, true);
}
void PeopleAnimationUseCases::DropTrayNoWait(AmbervinePeopleController& person) const {
  Carry(person, &AmbervinePeopleView::SetHasTray, false);
}
Command PeopleAnimationUseCases::PickupBox(AmbervinePeopleController& person) const {
  return _changeBoxState.Create(person, true);
}
Command PeopleAnimationUseCases::DropBox(AmbervinePeopleController& person) const {
  return _changeBoxState.Create(person, false);
}
void PeopleAnimationUseCases::PickupBoxNoWait(AmbervinePeopleController& person) const {
  Carry(person, &AmbervinePeopleView::SetHasBox, true);
}
void PeopleAnimationUseCases::DropBoxNoWait(AmbervinePeopleController& person) const {
  Carry(person, &AmbervinePeopleView::SetHasBox, false);
}

void PeopleAnimationUseCases::PlayAnimationNode(const Ref<Animator>& animator,
                                                const std::string& nodeName, bool crossFade,
                                                float crossFadeDuration) {
  if (!animator) return Log::Error("Missing animator. Ignoring play animation operation.");
  // An unknown node is caught before the animator is touched, so the animation that is running
  // goes on.
  if (!animator->HasState(nodeName)) {
    return Log::Error("Animator is missing node " + nodeName +
                      ". Ignoring play animation operation.");
  }
  if (crossFade) {
    animator->CrossFade(nodeName, crossFadeDuration);
  } else {
    animator->Play(nodeName);
  }
}

bool PeopleAnimationUseCases::IsOnNode(const AmbervinePeopleController& person,
                                       const std::string& nodeName) {
  Ref<Animator> animator = AnimatorOf(person);
  // False without an animator as well, so a loop that waits for a node needs a limit of its own.
  return animator && animator->Current().Is(nodeName);
}

}  // namespace ambervine::people
