/*
 * Runs a graph of states whose actions, while being called, may send events, switch the component
 * off or set another graph. Events and jumps become moves in a queue, which HandleMoves works off
 * only while no action is being called, the component is enabled and no transition was made since
 * the last update. A transition leaves the old state before it enters the new one. Step goes
 * through waiting moves, the actions' updates, the moves these caused and at last the "finished"
 * transition.
 */
#include "engine/behaviour/behaviour.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/container/container.h"
#include "engine/objects/scene_object.h"
#include "engine/records/json.h"

namespace ambervine {

// SetGraph sets the owner only after MakeOwn has created and filled the action, so an action's
// constructor can't use these forwarders.
SceneObject& BehaviourAction::Object() const {
  return _owner->Object();
}
void BehaviourAction::SendEvent(std::string_view name) const {
  _owner->SendEvent(name);
}
RoutineHandle BehaviourAction::StartRoutine(Routine routine) const {
  return _owner->StartRoutine(std::move(routine));
}
const GraphVariable* BehaviourAction::FindVariable(const std::string& name) const {
  return _owner->FindVariable(name);
}

namespace {

/// A copy whose `Inject` members look into the container.
std::unique_ptr<BehaviourAction> MakeOwn(const BehaviourAction& described, Container& container) {
  const RecordType& type = *Actual(described).type;
  Container::Construction scope(container, KeyOf<BehaviourAction>());
  const RecordType& base = DescribeRecord(&described);
  std::unique_ptr<BehaviourAction> own(
      static_cast<BehaviourAction*>(type.ToBase(type.Create(), base)));
  FillFromJson(ToJson(described), *own);
  return own;
}

}  // namespace

void Behaviour::SetGraph(std::shared_ptr<const BehaviourGraph> graph) {
  Leave();
  _graph = std::move(graph);
  _moves.clear();
  // An action that is being called may set the graph. Moving the list keeps the states at their
  // address, so the loops further up the stack still hold valid actions.
  if (_isCalling) _left.push_back(std::move(_states));
  _states.clear();
  _variables.clear();
  if (!_graph) return;
  _variables = _graph->variables;
  for (const BehaviourState& described : _graph->states) {
    State& state = _states.emplace_back(State{&described, {}});
    for (const auto& action : described.actions) {
      state.actions.push_back(MakeOwn(*action, *_container));
      state.actions.back()->_owner = this;
    }
  }
  if (IsActiveAndEnabled()) OnEnable();
}

void Behaviour::TakeVariables(const Behaviour& other) {
  for (auto& [name, value] : _variables) {
    const GraphVariable* theirs = other.FindVariable(name);
    if (theirs && theirs->index() == value.index()) value = *theirs;
  }
}

void Behaviour::OnEnable() {
  if (_states.empty() || IsRunning()) return;
  _moves.clear();
  _hasMoved = false;
  Enter(0);
  HandleMoves();
}

std::string_view Behaviour::CurrentState() const {
  return IsRunning() ? std::string_view(_states[_current].description->name) : "";
}

/// Calls every action of the current state, in order, until the state changes. Answers whether it
/// stayed.
template <class Call>
bool Behaviour::ForEachAction(Call call) {
  // A count, not the state's number, so that leaving a state and entering the same one again also
  // ends the loop.
  int entry = _entries;
  bool wasCalling = std::exchange(_isCalling, true);
  auto& actions = _states[_current].actions;
  for (std::size_t i = 0; i < actions.size() && entry == _entries; ++i) {
    Guarded(Object().Name(), [&] { call(*actions[i]); });
  }
  _isCalling = wasCalling;
  return entry == _entries;
}

void Behaviour::Enter(int state) {
  _current = state;
  ++_entries;
  // Cleared for all beforehand: if an OnEnter ends the state early, Leave must not find flags of
  // an earlier visit on actions that weren't reached.
  for (const auto& action : _states[state].actions) {
    action->_isEntered = action->_isFinished = false;
  }
  ForEachAction([](BehaviourAction& action) {
    action._isEntered = true;
    action.OnEnter();
  });
}

void Behaviour::Leave() {
  if (!IsRunning()) return;
  // While this is -1, a second Leave from within an OnExit returns at once, and an event sent
  // there is dropped.
  int left = std::exchange(_current, -1);
  ++_entries;
  bool wasCalling = std::exchange(_isCalling, true);
  for (const auto& action : _states[left].actions) {
    if (action->_isEntered) Guarded(Object().Name(), [&] { action->OnExit(); });
  }
  _isCalling = wasCalling;
}

void Behaviour::Step() {
  if (!_isCalling) _left.clear();
  if (!IsRunning()) return;
  _hasMoved = false;
  HandleMoves();
  // A state that has just been entered gets its first OnUpdate at the next Step.
  if (!IsRunning() || _hasMoved) return;
  bool hasStayed = ForEachAction([](BehaviourAction& action) {
    if (!action.IsFinished()) action.OnUpdate();
  });
  if (!hasStayed) return;
  HandleMoves();
  if (!IsRunning() || _hasMoved) return;
  const std::string& next = _states[_current].description->finished;
  if (!next.empty() && HaveActionsFinished()) {
    _moves.push_back({next, true});
    HandleMoves();
  }
}

bool Behaviour::HaveActionsFinished() const {
  const auto& actions = _states[_current].actions;
  return std::all_of(actions.begin(), actions.end(),
                     [](const auto& action) { return action->IsFinished(); });
}

bool Behaviour::HasEnded() const {
  if (!IsRunning()) return false;
  const BehaviourState& state = *_states[_current].description;
  return state.finished.empty() && state.events.empty() && HaveActionsFinished();
}

void Behaviour::SendEvent(std::string_view name) {
  if (!IsRunning()) return;
  _moves.push_back({std::string(name)});
  HandleMoves();
}

bool Behaviour::TakeEvent(std::string_view name) {
  if (!IsRunning()) return false;
  if (IsTaken(std::string(name))) return true;
  // An action may have switched it off while it was asked, and TargetOf needs a current state.
  if (!IsRunning() || TargetOf(name) < 0) return false;
  // Marked as offered, so that HandleMoves doesn't ask the actions a second time.
  _moves.push_back({.name = std::string(name), .isOffered = true});
  HandleMoves();
  return true;
}

void Behaviour::JumpTo(std::string_view state) {
  if (!_graph || _graph->FindState(state) < 0) {
    Log::Error("The behaviour of " + Object().Name() + " has no state " + std::string(state));
    return;
  }
  // Outside a call, a jump goes ahead even after another transition in the same update. It
  // replaces a jump that still waits and passes waiting events.
  if (!_isCalling) _hasMoved = false;
  std::erase_if(_moves, [](const Move& move) { return move.isJump; });
  _moves.push_front({std::string(state), true});
  HandleMoves();
}

int Behaviour::TargetOf(std::string_view event) const {
  const std::string* target = _states[_current].description->events.Find(event);
  if (!target) target = _graph->events.Find(event);
  return target ? _graph->FindState(*target) : -1;
}

bool Behaviour::IsTaken(const std::string& event) {
  bool isTaken = false;
  // Once one has taken the event the others aren't asked; an OnEvent that throws counts as not
  // taken.
  ForEachAction([&](BehaviourAction& action) { isTaken = isTaken || action.OnEvent(event); });
  return isTaken;
}

void Behaviour::HandleMoves() {
  while (!_isCalling && !_hasMoved && !_moves.empty() && IsActiveAndEnabled()) {
    Move move = std::move(_moves.front());
    _moves.pop_front();
    if (!move.isJump && !move.isOffered && IsTaken(move.name)) continue;
    if (!move.isJump && !IsRunning()) return;  // an action switched it off
    int target = move.isJump ? _graph->FindState(move.name) : TargetOf(move.name);
    if (target < 0) continue;
    // Set before the exit steps, since a graph that is set and started during them clears it again
    // for its own first transition.
    _hasMoved = true;
    const BehaviourGraph* graph = _graph.get();
    Leave();
    // An action may have given it another graph, or switched it off and on.
    if (graph == _graph.get() && IsActiveAndEnabled() && !IsRunning()) Enter(target);
  }
}

}  // namespace ambervine
