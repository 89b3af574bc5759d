#pragma once

#include <vector>

#include "engine/behaviour/behaviour_action.h"
#include "people/game/ambervine_people_controller.h"
#include "shell/fsm/fsm.h"

namespace ambervine::people {

/// A node of a person's behaviour.
class PeopleFsmNode : public shell::Fsm {
 public:
  /// Null while it belongs to nobody.
  AmbervinePeopleController* PeopleController() const { return _person.Get(); }
  void SetReferences(Ref<Referable> controller) override;

 protected:
  /// That of the first enabled node below this one, if any; of several levels, the lowest.
  int DeepestState() const;
  int _state = 0;  // what this node stands for

 private:
  Ref<AmbervinePeopleController> _person;
};

/// The same with the states of one kind of person; all nodes below it have the same.
template <class T>
class PeopleFsm : public PeopleFsmNode {
 public:
  explicit PeopleFsm(T state = {}) { _state = static_cast<int>(state); }
  T State() const { return static_cast<T>(DeepestState()); }
};

/// The base of what the people of the game do in the states of their behaviour. What a state starts
/// with `StartRoutine` ends with it.
struct PeopleFSMBaseState : BehaviourAction {
  /// Whose behaviour this is; null when it belongs to nobody.
  AmbervinePeopleController* Person() const;
  template <class T>
  T* PersonAs() const {
    return dynamic_cast<T*>(Person());
  }
  RoutineHandle StartRoutine(Routine routine);
  /// Who overrides this calls it.
  void OnExit() override;

 private:
  mutable Ref<PeopleFsmNode> _node;  // once it was asked for
  std::vector<RoutineHandle> _routines;
};
RECORD(PeopleFSMBaseState);

}  // namespace ambervine::people
