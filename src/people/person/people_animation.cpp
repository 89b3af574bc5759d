/*
 * Passes animation commands to the animator of the bound view and reports the end of an animation
 * to whoever asked for it. Each command that takes a listener replaces the former one, which then
 * hears nothing more. Without an animator a command still stores its listener but moves nothing.
 */
#include "people/person/people_animation.h"

#include <utility>

#include "engine/animation/animator.h"

namespace ambervine::people {

void PeopleAnimationSubController::BindView(const Ref<IPeopleView>& view) {
  _view = view;
  // The view must not be null here. From now on it reports the end of animations to this object,
  // until UnbindView.
  _view->ListenToAnimationEvents(*this);
}

void PeopleAnimationSubController::UnbindView() {
  if (_view) _view->StopListeningToAnimationEvents();
  _view = nullptr;
}

// The return type is written out in full, because inside the class the plain name means this
// method.
Ref<ambervine::Animator> PeopleAnimationSubController::Animator() const {
  return _view ? _view->Animator() : nullptr;
}

void PeopleAnimationSubController::SetMovementSpeed(float movementSpeed) {
  if (auto animator = Animator()) animator->SetFloat("walk_speed", movementSpeed);
}

void PeopleAnimationSubController::PlayAnimation(const std::string& animationName,
                                                 Ref<IPeopleAnimationEventsListener> listener) {
  _listener = std::move(listener);
  if (auto animator = Animator()) animator->Play(animationName);
}

void PeopleAnimationSubController::PlayOneShotAnimation(
    const std::string& triggerName, Ref<IPeopleAnimationEventsListener> listener) {
  _listener = std::move(listener);
  if (auto animator = Animator()) animator->SetTrigger(triggerName);
}

void PeopleAnimationSubController::EnableState(const std::string& parameterName,
                                               Ref<IPeopleAnimationEventsListener> listener) {
  _listener = std::move(listener);
  if (auto animator = Animator()) animator->SetBool(parameterName, true);
}

void PeopleAnimationSubController::DisableState(const std::string& parameterName,
                                                Ref<IPeopleAnimationEventsListener> listener) {
  _listener = std::move(listener);
  if (auto animator = Animator()) animator->SetBool(parameterName, false);
}

void PeopleAnimationSubController::OnAnimationFinished() {
  // The field is emptied before the call, so a listener may start the next animation from within
  // it, and the listener given with that one isn't wiped out afterwards.
  if (auto listener = std::exchange(_listener, nullptr)) listener->OnAnimationFinished();
}

}  // namespace ambervine::people
