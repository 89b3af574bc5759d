/*
 * Lets a behaviour graph move, turn, animate, signal or despawn a person known by its id. The base
 * step owns the entry and the lookup, and a concrete step fills in only Act. Animation steps are
 * also the listeners of the animation they ask for, and turn its end into an event.
 */
#pragma once

#include <string>

#include "engine/behaviour/behaviour_action.h"
#include "engine/container/inject.h"
#include "people/person/people_view.h"

namespace ambervine::people {

class IPeopleSystem;

// Steps of behaviour graphs that act on any person, by its id. Each finishes at once.

struct PeopleGraphBaseAction : BehaviourAction {
  GraphValue<int> peopleId;
  // Final, so that each step shares the same lookup and the same finish; a new step overrides Act
  // instead.
  void OnEnter() final;

 protected:
  // Called only when the person was found. It can't wait for a result, because OnEnter finishes
  // the step right after it.
  virtual void Act(PeopleController& person) = 0;
  Inject<IPeopleSystem> _peopleSystem;
};
RECORD(PeopleGraphBaseAction);

struct PeopleMoveToPoint final : PeopleGraphBaseAction {
  GraphValue<Vector3> worldPoint;
  // When false, rotation is ignored and no turn follows the arrival.
  GraphValue<bool> hasToLook;
  GraphValue<Quaternion> rotation;
  // When false, speed is ignored and the view keeps the one it had.
  GraphValue<bool> hasToChangeSpeed;
  GraphValue<float> speed;
  void Act(PeopleController& person) override;
};
RECORD(PeopleMoveToPoint);

struct PeopleRotate final : PeopleGraphBaseAction {
  GraphValue<Quaternion> rotation;
  void Act(PeopleController& person) override;
};
RECORD(PeopleRotate);

struct PeopleStopMoving final : PeopleGraphBaseAction {
  void Act(PeopleController& person) override;
};
RECORD(PeopleStopMoving);

struct PeopleSendEvent final : PeopleGraphBaseAction {
  GraphValue<std::string> eventName;
  void Act(PeopleController& person) override;
};
RECORD(PeopleSendEvent);

struct PeopleSendStringData final : PeopleGraphBaseAction {
  // They name a variable in the behaviour of the person with peopleId, and the text to put there.
  GraphValue<std::string> variableName, variableValue;
  void Act(PeopleController& person) override;
};
RECORD(PeopleSendStringData);

/// Sends its own graph an event once the animation has ended.
struct PeopleAnimationAction : PeopleGraphBaseAction, Referable, IPeopleAnimationEventsListener {
  // Empty for no event. Unlike the inputs of the other steps it is a plain string, not a
  // GraphValue.
  std::string onAnimationFinishedEvent;
  void OnAnimationFinished() override;
};
RECORD(PeopleAnimationAction);

struct PeopleTriggerAnimation final : PeopleAnimationAction {
  GraphValue<std::string> triggerName;
  void Act(PeopleController& person) override;
};
RECORD(PeopleTriggerAnimation);

struct PeopleChangeAnimationState final : PeopleAnimationAction {
  GraphValue<std::string> parameterName;
  GraphValue<bool> parameterValue;
  void Act(PeopleController& person) override;
};
RECORD(PeopleChangeAnimationState);

struct PeopleDespawn final : PeopleGraphBaseAction {
  void Act(PeopleController& person) override;
};
RECORD(PeopleDespawn);

}  // namespace ambervine::people
