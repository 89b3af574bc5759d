#pragma once

#include <deque>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/behaviour/behaviour_graph.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {

/// Runs a behaviour graph on its object.
///
/// Enabling starts at the first state; disabling runs the exit step of the current state's actions.
/// Entering a state enters its actions in order. When all have finished, the "finished" transition
/// is taken at the next update.
///
/// An event that is sent while actions are being called waits until that has ended. An event
/// without a transition is dropped. There is at most one transition between two updates, so a
/// refused action can't loop within a frame; an event that comes too early waits for the next
/// update.
class Behaviour final : public Component {
 public:
  /// One state of this graph's own, with its own actions.
  struct State {
    const BehaviourState* description;
    std::vector<std::unique_ptr<BehaviourAction>> actions;
  };

  /// Also ends what ran before. Starts at once when this is enabled.
  void SetGraph(std::shared_ptr<const BehaviourGraph> graph);
  /// With manual updates it goes on only through `Step`.
  void SetManualUpdate(bool isManual) { _isManual = isManual; }
  void Step();

  /// Answers at once, even when the event has to wait.
  void SendEvent(std::string_view name);
  /// Offers the event to the actions, then to the transitions; answers whether one of them takes
  /// it.
  bool TakeEvent(std::string_view name);
  /// Leaves the current state, if any, and enters this one, while it is enabled. Unknown states are
  /// logged.
  void JumpTo(std::string_view state);
  /// The name of the current state; empty while it doesn't run.
  std::string_view CurrentState() const;
  bool IsRunning() const { return _current >= 0; }
  /// It has come to a state that leads nowhere, and whose actions have finished.
  bool HasEnded() const;

  /// All states in their order, so that their owner can prepare the actions.
  const std::vector<State>& States() const { return _states; }

  // Variables. Both answer whether there is one of that name and type.
  template <class T>
  bool SetVariable(std::string_view name, T value) {
    GraphVariable* variable = _variables.Find(name);
    T* held = variable ? std::get_if<T>(variable) : nullptr;
    if (held) *held = std::move(value);
    return held != nullptr;
  }
  template <class T>
  const T* FindVariable(std::string_view name) const {
    const GraphVariable* variable = _variables.Find(name);
    return variable ? std::get_if<T>(variable) : nullptr;
  }
  const GraphVariable* FindVariable(std::string_view name) const { return _variables.Find(name); }
  /// Takes over the values of the variables that both have.
  void TakeVariables(const Behaviour& other);

  void OnEnable() override;
  void OnDisable() override { Leave(); }
  void OnUpdate() override {
    if (!_isManual) Step();
  }

 private:
  struct Move {
    std::string name;
    bool isJump = false;     // the name is a state's, not an event's
    bool isOffered = false;  // to the actions
  };
  void Enter(int state);
  void Leave();
  void HandleMoves();
  bool IsTaken(const std::string& event);
  bool HaveActionsFinished() const;
  /// -1 for an event that leads nowhere from the current state.
  int TargetOf(std::string_view event) const;
  template <class Call>
  bool ForEachAction(Call call);

  Inject<Container> _container;
  std::shared_ptr<const BehaviourGraph> _graph;
  std::vector<State> _states;
  std::vector<std::vector<State>> _left;  // of former graphs, while their actions are being called
  Table<std::string, GraphVariable> _variables;
  int _current = -1;
  std::deque<Move> _moves;
  int _entries = 0;         // tells a call-back that the state has changed under it
  bool _isCalling = false;  // actions are being called
  bool _hasMoved = false;   // since the last update
  bool _isManual = false;
};

}  // namespace ambervine
