/*
 * Links the nodes and states of a behaviour to the person they act for, and ends a state's
 * routines with the state.
 */
#include "people/game/people_fsm.h"

#include "engine/objects/scene_object.h"
#include "engine/records/fields.h"

namespace ambervine::people {

RECORD_DESCRIPTION(PeopleFSMBaseState) {
  record.DerivesFrom<BehaviourAction>();
}

void PeopleFsmNode::SetReferences(Ref<Referable> controller) {
  // Stays null for a controller of another class.
  _person = dynamic_cast<AmbervinePeopleController*>(controller.Get());
  Fsm::SetReferences(std::move(controller));
}

int PeopleFsmNode::DeepestState() const {
  Ref<Fsm> child = EnabledChild();
  const auto* node = dynamic_cast<const PeopleFsmNode*>(child.Get());
  // Goes down through enabled children; a child that isn't a `PeopleFsmNode` ends the descent, and
  // this node's own state counts.
  return node ? node->DeepestState() : _state;
}

AmbervinePeopleController* PeopleFSMBaseState::Person() const {
  if (!_node) _node = Object().GetInParents<PeopleFsmNode>();
  return _node ? _node->PeopleController() : nullptr;
}

RoutineHandle PeopleFSMBaseState::StartRoutine(Routine routine) {
  _routines.push_back(BehaviourAction::StartRoutine(std::move(routine)));
  return _routines.back();
}

void PeopleFSMBaseState::OnExit() {
  // The list is emptied first, so the next entry starts with none.
  for (RoutineHandle& routine : std::exchange(_routines, {})) routine.Stop();
}

}  // namespace ambervine::people
