/*
 * Reads parsed JSON values through untyped pointers, which keeps rapidjson out of the header, and
 * tracks the path by which errors name their place. Each Step pushes one place and pops it when
 * destroyed, so Steps must nest strictly. Fail turns the path into a JsonError, and LeaveOut notes
 * the node of a caught one, so that ReadPart skips it in a later pass. Nodes are told apart by
 * address, so the document must stay in place between checking and reading.
 */
#include "engine/records/json_node.h"

#include <rapidjson/document.h>

#include "engine/base/log.h"

namespace ambervine {

namespace {

const rapidjson::Value& Node(const void* node) {
  return *static_cast<const rapidjson::Value*>(node);
}

std::string_view View(const rapidjson::Value& text) {
  // The stored length is used, so a text with a zero character inside stays whole.
  return {text.GetString(), text.GetStringLength()};
}

constexpr std::size_t kDeepest = 200;

std::string_view NameOf(JsonNode::Kind kind) {
  // Kind's values are the indexes, so both must keep the same order.
  static constexpr std::string_view names[] = {"nothing", "true or false", "a number",
                                               "a text",  "a list",        "an object"};
  return names[static_cast<int>(kind)];
}

}  // namespace

// JsonNode

JsonNode::Kind JsonNode::GetKind() const {
  switch (Node(_node).GetType()) {
    case rapidjson::kNullType:
      return Kind::Null;
    case rapidjson::kFalseType:
    case rapidjson::kTrueType:
      return Kind::Bool;
    case rapidjson::kNumberType:
      return Kind::Number;
    case rapidjson::kStringType:
      return Kind::Text;
    case rapidjson::kArrayType:
      return Kind::List;
    case rapidjson::kObjectType:
      return Kind::Object;
  }
  return Kind::Null;
}

bool JsonNode::AsBool() const {
  return Node(_node).GetBool();
}
bool JsonNode::IsInteger() const {
  return Node(_node).IsInt64() || Node(_node).IsUint64();
}
bool JsonNode::FitsInt64() const {
  // False for 9223372036854775808 and above, which IsInteger still accepts and only AsUint64 can
  // take.
  return Node(_node).IsInt64();
}
std::int64_t JsonNode::AsInt64() const {
  return Node(_node).GetInt64();
}
std::uint64_t JsonNode::AsUint64() const {
  return Node(_node).GetUint64();
}
double JsonNode::AsDouble() const {
  return Node(_node).GetDouble();
}
std::string_view JsonNode::AsText() const {
  return View(Node(_node));
}

int JsonNode::Size() const {
  const rapidjson::Value& node = Node(_node);
  return static_cast<int>(node.IsArray() ? node.Size() : node.MemberCount());
}

JsonNode JsonNode::Item(int index) const {
  return JsonNode(&Node(_node)[index]);
}

std::string_view JsonNode::MemberName(int index) const {
  return View((Node(_node).MemberBegin() + index)->name);
}

JsonNode JsonNode::Member(int index) const {
  return JsonNode(&(Node(_node).MemberBegin() + index)->value);
}

// JsonReader

JsonReader::Step::Step(JsonReader& reader, std::string_view name) : _reader(reader) {
  reader._path.push_back({name, -1});
  // When this throws, the destructor doesn't run and the place stays on the path; ReadPart cuts
  // the path back to its old depth.
  if (reader._path.size() > kDeepest) reader.Fail("nested too deeply");
}

JsonReader::Step::Step(JsonReader& reader, int index) : _reader(reader) {
  reader._path.push_back({{}, index});
  if (reader._path.size() > kDeepest) reader.Fail("nested too deeply");
}

void JsonReader::Fail(std::string_view problem) const {
  std::string message;
  for (const Place& place : _path) {
    // Index -1 marks a name. The places "items", 2 and "level" become "items[2].level: ".
    if (place.index >= 0) {
      message += "[" + std::to_string(place.index) + "]";
    } else {
      if (!message.empty()) message += ".";
      message += place.name;
    }
  }
  if (!message.empty()) message += ": ";
  throw JsonError(message.append(problem));
}

void JsonReader::LeaveOut(const JsonNode& node, const JsonError& error) {
  _leftOut.insert(node.Id());
  ++unfitParts;
  Log::Warning("Left out what doesn't fit: " + std::string(error.what()));
}

void JsonReader::FailKind(std::string_view expected, const JsonNode& node) const {
  Fail("expected " + std::string(expected) + ", got " + std::string(NameOf(node.GetKind())));
}

}  // namespace ambervine
