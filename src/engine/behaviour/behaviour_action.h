#pragma once

#include <string>
#include <string_view>
#include <utility>

#include "engine/behaviour/graph_value.h"
#include "engine/records/record.h"
#include "engine/routines/routine.h"

namespace ambervine {

class Behaviour;
class SceneObject;

/// One thing that a state of a behaviour graph does. A new action is a record that derives from
/// this: its fields are set in the graph's content file, its services are `Inject` members.
///
///     struct PlaySound : BehaviourAction {
///       GraphValue<std::string> soundName;
///       void OnEnter() override {
///         _sounds->PlaySound(Get(soundName));
///         Finish();
///       }
///
///      private:
///       Inject<ISoundService> _sounds;
///     };
///     RECORD(PlaySound);
///
///     DERIVED_RECORD_FIELDS(PlaySound, BehaviourAction, soundName)     // in the .cpp
struct BehaviourAction {
  BehaviourAction() = default;
  BehaviourAction(const BehaviourAction&) = delete;
  BehaviourAction& operator=(const BehaviourAction&) = delete;
  virtual ~BehaviourAction() = default;

  virtual void OnEnter() {}
  /// Every update until it has finished.
  virtual void OnUpdate() {}
  /// When its state is left, finished or not.
  virtual void OnExit() {}
  /// Hears each event before the graph does; true keeps it from the graph.
  virtual bool OnEvent(std::string_view /*name*/) { return false; }

  /// The component that runs the graph.
  Behaviour& Owner() const { return *_owner; }
  SceneObject& Object() const;
  bool IsFinished() const { return _isFinished; }

  /// Its part is done. When all actions of the state are, the graph goes on.
  void Finish() { _isFinished = true; }
  void SendEvent(std::string_view name) const;
  /// Runs a routine that ends at the latest with the owner. An action stops its own in `OnExit`.
  RoutineHandle StartRoutine(Routine routine) const;

  /// A field's constant, or the value of the variable that it names.
  template <class T>
  T Get(const GraphValue<T>& value) const {
    if (value.variable.empty()) return value.constant;
    const T* found = std::get_if<T>(FindVariable(value.variable));
    return found ? *found : value.constant;
  }

 private:
  friend class Behaviour;
  const GraphVariable* FindVariable(const std::string& name) const;
  Behaviour* _owner = nullptr;
  bool _isEntered = false;
  bool _isFinished = false;
};
RECORD(BehaviourAction);

}  // namespace ambervine
