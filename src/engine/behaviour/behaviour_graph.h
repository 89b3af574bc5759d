#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/table.h"
#include "engine/behaviour/behaviour_action.h"
#include "engine/behaviour/graph_value.h"

namespace ambervine {

class Assets;

struct BehaviourState {
  std::string name;
  /// Entered in this order. They only describe: every `Behaviour` has copies of its own.
  std::vector<std::unique_ptr<BehaviourAction>> actions;
  /// The state that follows when all actions have finished; empty: it stays.
  std::string finished;
  /// The states that named events lead to.
  Table<std::string, std::string> events;
};
RECORD(BehaviourState);

/// What a character or a zone does, as states that follow each other. Authored under
/// `content/graphs/` and shared by all that behave alike.
struct BehaviourGraph {
  std::vector<BehaviourState> states;  // it starts with the first one
  /// Events that are heard in every state that doesn't list them itself.
  Table<std::string, std::string> events;
  Table<std::string, GraphVariable> variables;

  int FindState(std::string_view name) const;  // its index, or -1
};
RECORD(BehaviourGraph);

/// The graph at a path of the content. What can't be read, or has faults, is logged with its path;
/// without a readable file there is none.
std::shared_ptr<const BehaviourGraph> LoadBehaviourGraph(Assets& assets, std::string_view path);

/// What is wrong with a graph: transitions to unknown states, states of the same name.
std::vector<std::string> FindFaults(const BehaviourGraph& graph);

}  // namespace ambervine
