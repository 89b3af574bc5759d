#pragma once

#include <string>

#include "people/person/people_view.h"

namespace ambervine::people {

/// Steers the animator of one person's body. Each listener hears of one end at most: that of the
/// animation it was given with, unless another one was started before.
class PeopleAnimationSubController final : public Referable, public IPeopleAnimationEventsListener {
 public:
  void BindView(const Ref<IPeopleView>& view);
  void UnbindView();

  void SetMovementSpeed(float movementSpeed);
  void PlayAnimation(const std::string& animationName,
                     Ref<IPeopleAnimationEventsListener> listener);
  void PlayOneShotAnimation(const std::string& triggerName,
                            Ref<IPeopleAnimationEventsListener> listener);
  void EnableState(const std::string& parameterName, Ref<IPeopleAnimationEventsListener> listener);
  void DisableState(const std::string& parameterName, Ref<IPeopleAnimationEventsListener> listener);

  void OnAnimationFinished() override;

 private:
  /// None without a view, or while that has no body.
  Ref<ambervine::Animator> Animator() const;

  Ref<IPeopleView> _view;
  Ref<IPeopleAnimationEventsListener> _listener;
};

}  // namespace ambervine::people
