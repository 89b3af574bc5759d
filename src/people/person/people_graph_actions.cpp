/*
 * Runs the steps of behaviour graphs that act on one person. Entering a step looks the person up
 * by id, hands it to the step's own Act and finishes in the same call. A graph therefore goes on
 * while the walk, turn or animation it asked for may still be under way. The work itself is left
 * to the person's navigation, animation and behaviour, or to the people system.
 */
#include "people/person/people_graph_actions.h"

#include "engine/base/log.h"
#include "engine/behaviour/behaviour_fields.h"
#include "people/person/people_controller.h"
#include "people/person/people_system.h"
#include "shell/fsm/fsm.h"

namespace ambervine::people {

DERIVED_RECORD_FIELDS(PeopleGraphBaseAction, BehaviourAction, peopleId)
DERIVED_RECORD_FIELDS(PeopleMoveToPoint, PeopleGraphBaseAction, worldPoint, hasToLook, rotation,
                      hasToChangeSpeed, speed)
DERIVED_RECORD_FIELDS(PeopleRotate, PeopleGraphBaseAction, rotation)
RECORD_DESCRIPTION(PeopleStopMoving) {
  // There are no fields of its own to list, but the base still has to be named for peopleId to
  // belong to the record.
  record.DerivesFrom<PeopleGraphBaseAction>();
}
DERIVED_RECORD_FIELDS(PeopleSendEvent, PeopleGraphBaseAction, eventName)
DERIVED_RECORD_FIELDS(PeopleSendStringData, PeopleGraphBaseAction, variableName, variableValue)
DERIVED_RECORD_FIELDS(PeopleAnimationAction, PeopleGraphBaseAction, onAnimationFinishedEvent)
DERIVED_RECORD_FIELDS(PeopleTriggerAnimation, PeopleAnimationAction, triggerName)
DERIVED_RECORD_FIELDS(PeopleChangeAnimationState, PeopleAnimationAction, parameterName,
                      parameterValue)
RECORD_DESCRIPTION(PeopleDespawn) {
  record.DerivesFrom<PeopleGraphBaseAction>();
}

void PeopleGraphBaseAction::OnEnter() {
  int id = Get(peopleId);
  if (PeopleController* person = _peopleSystem->Find(id)) {
    Act(*person);
  } else {
    Log::Error("Unable to find people with id " + std::to_string(id) + ". Action " +
               std::string(DescribeRecord(this).Name()) + " wont execute.");
  }
  // Reached on both ways, so a graph doesn't hang on a person who can't be found.
  Finish();
}

void PeopleMoveToPoint::Act(PeopleController& person) {
  // The speed is set before the walk begins. It stays on the view afterwards, as this step doesn't
  // put the old one back.
  if (Get(hasToChangeSpeed) && person.BaseView()) person.BaseView()->SetSpeed(Get(speed));
  if (Get(hasToLook)) {
    person.Navigation->MoveTo(Get(worldPoint), Get(rotation));
  } else {
    person.Navigation->MoveTo(Get(worldPoint));
  }
}

void PeopleRotate::Act(PeopleController& person) {
  person.Navigation->Look(Get(rotation));
}

void PeopleStopMoving::Act(PeopleController& person) {
  person.Navigation->Stop();
}

void PeopleSendEvent::Act(PeopleController& person) {
  person.SendEvent(Get(eventName));
}

void PeopleSendStringData::Act(PeopleController& person) {
  // A person without a behaviour drops the value silently.
  if (auto behaviour = person.Fsm()) behaviour->Set(Get(variableName), Get(variableValue));
}

void PeopleAnimationAction::OnAnimationFinished() {
  // An empty name means that the graph wants no event.
  if (!onAnimationFinishedEvent.empty()) SendEvent(onAnimationFinishedEvent);
}

void PeopleTriggerAnimation::Act(PeopleController& person) {
  person.Animation->PlayOneShotAnimation(Get(triggerName),
                                         Ref<IPeopleAnimationEventsListener>(this));
}

void PeopleChangeAnimationState::Act(PeopleController& person) {
  Ref<IPeopleAnimationEventsListener> listener(this);
  // The value picks the call, and both ways pass this step as the listener, so disabling a state
  // can report its end too.
  if (Get(parameterValue)) {
    person.Animation->EnableState(Get(parameterName), listener);
  } else {
    person.Animation->DisableState(Get(parameterName), listener);
  }
}

void PeopleDespawn::Act(PeopleController& person) {
  _peopleSystem->Despawn(person.Id());
}

}  // namespace ambervine::people
