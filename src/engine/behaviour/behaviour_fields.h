#pragma once

// Include this, rather than engine/records/fields.h, where an action has fields of type GraphValue.

#include "engine/behaviour/graph_value.h"
#include "engine/records/fields.h"

namespace ambervine {

/// Objects are only known at run time: content names a variable that will hold one.
template <>
struct JsonValue<Ref<SceneObject>> {
  static void Write(const Ref<SceneObject>&, JsonWriter& writer) { writer.Null(); }
  static void Read(Ref<SceneObject>&, const JsonNode& node, JsonReader& reader) {
    if (node.GetKind() != JsonNode::Kind::Null) reader.FailKind("a variable", node);
  }
};

template <class T>
struct JsonValue<GraphValue<T>> {
  static void Write(const GraphValue<T>& value, JsonWriter& writer) {
    if (value.variable.empty()) return WriteJson(value.constant, writer);
    writer.BeginObject();
    writer.Key("variable");
    writer.Text(value.variable);
    writer.EndObject();
  }
  static void Read(GraphValue<T>& value, const JsonNode& node, JsonReader& reader) {
    bool isVariable = node.GetKind() == JsonNode::Kind::Object && node.Size() == 1 &&
                      node.MemberName(0) == "variable";
    if (isVariable) {
      ReadJson(value.variable, node.Member(0), reader);
    } else {
      ReadJson(value.constant, node, reader);
    }
  }
};

}  // namespace ambervine
