/*
 * Turns graph content into records and checks how the states link up. LoadBehaviourGraph reads the
 * record, with the JsonValue specialisation below handling each variable, then logs every line
 * that FindFaults returns. Faults don't hold the graph back: a caller gets it even if a transition
 * names an unknown state, for which FindState answers -1. Only a failed load gives null.
 */
#include "engine/behaviour/behaviour_graph.h"

#include "engine/assets/content.h"
#include "engine/base/log.h"
#include "engine/behaviour/behaviour_fields.h"

namespace ambervine {

/// {"float": 1.5}, {"text": "x"}, {"object": null} and so on: the member names the kind.
template <>
struct JsonValue<GraphVariable> {
  // The order matches the alternatives of GraphVariable, because Write indexes this array with
  // value.index(): an int has index 1 and goes out under "int". A new alternative needs its name
  // at the same position and a branch in Read.
  static constexpr const char* kKinds[] = {"float",  "int",        "text",  "bool",
                                           "vector", "quaternion", "object"};

  static void Write(const GraphVariable& value, JsonWriter& writer) {
    writer.BeginObject();
    writer.Key(kKinds[value.index()]);
    std::visit(
        [&]<class T>(const T& held) {
          if constexpr (std::is_same_v<T, Quaternion> || std::is_same_v<T, Ref<SceneObject>>) {
            writer.Null();  // only known at run time
          } else {
            WriteJson(held, writer);
          }
        },
        value);
    writer.EndObject();
  }

  static void Read(GraphVariable& value, const JsonNode& node, JsonReader& reader) {
    if (node.GetKind() != JsonNode::Kind::Object || node.Size() != 1) {
      reader.Fail("expected a variable, such as {\"int\": 0}");
    }
    std::string_view kind = node.MemberName(0);
    JsonReader::Step step(reader, kind);
    if (kind == kKinds[0]) return ReadAs<float>(value, node.Member(0), reader);
    if (kind == kKinds[1]) return ReadAs<int>(value, node.Member(0), reader);
    if (kind == kKinds[2]) return ReadAs<std::string>(value, node.Member(0), reader);
    if (kind == kKinds[3]) return ReadAs<bool>(value, node.Member(0), reader);
    if (kind == kKinds[4]) return ReadAs<Vector3>(value, node.Member(0), reader);
    // The member's content isn't looked at for these two kinds: {"object": 5} gives the same empty
    // reference as {"object": null}. While the reader is only checking, value stays untouched.
    if (!reader.isChecking && kind == kKinds[5]) value = Quaternion(1, 0, 0, 0);
    if (!reader.isChecking && kind == kKinds[6]) value = Ref<SceneObject>();
    if (kind != kKinds[5] && kind != kKinds[6]) reader.Fail("is no kind of variable");
  }

 private:
  template <class T>
  static void ReadAs(GraphVariable& value, const JsonNode& node, JsonReader& reader) {
    // Reading into a local lets a checking pass test the node without changing value.
    T read{};
    ReadJson(read, node, reader);
    if (!reader.isChecking) value = std::move(read);
  }
};

RECORD_FIELDS(BehaviourAction)
RECORD_FIELDS(BehaviourState, name, actions, finished, events)
RECORD_FIELDS(BehaviourGraph, states, events, variables)

int BehaviourGraph::FindState(std::string_view name) const {
  for (std::size_t i = 0; i < states.size(); ++i) {
    if (states[i].name == name) return static_cast<int>(i);
  }
  return -1;
}

std::vector<std::string> FindFaults(const BehaviourGraph& graph) {
  std::vector<std::string> faults;
  auto check = [&](const std::string& from, const std::string& to) {
    if (graph.FindState(to) < 0) faults.push_back(from + " leads to the unknown state " + to);
  };
  for (std::size_t i = 0; i < graph.states.size(); ++i) {
    const BehaviourState& state = graph.states[i];
    // FindState returns the first match. With "idle" at 0 and 2, the state at 2 finds 0 and is
    // reported, while the one at 0 finds itself.
    if (graph.FindState(state.name) != static_cast<int>(i)) {
      faults.push_back("There are two states named " + state.name);
    }
    if (!state.finished.empty()) check(state.name, state.finished);
    for (const auto& [event, to] : state.events) check(state.name + " on " + event, to);
  }
  for (const auto& [event, to] : graph.events) check("The event " + event, to);
  return faults;
}

std::shared_ptr<const BehaviourGraph> LoadBehaviourGraph(Assets& assets, std::string_view path) {
  auto graph = LoadContent<std::shared_ptr<BehaviourGraph>>(assets, path);
  if (!graph) return nullptr;
  for (const std::string& fault : FindFaults(*graph)) {
    Log::Error("The behaviour graph " + std::string(path) + ": " + fault);
  }
  return graph;
}

}  // namespace ambervine
