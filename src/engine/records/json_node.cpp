#include "engine/records/json_node.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include <rapidjson/document.h>

#include "engine/base/log.h"

namespace ambervine {

namespace {

const rapidjson::Value& Node(const void* node) {
  return *static_cast<const rapidjson::Value*>(node);
}

std::string_view View(const rapidjson::Value& text) {
  return {text.GetString(), text.GetStringLength()};
}

constexpr std::size_t kDeepest = 200;

std::string_view NameOf(JsonNode::Kind kind) {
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
  if (reader._path.size() > kDeepest) reader.Fail("nested too deeply");
}

JsonReader::Step::Step(JsonReader& reader, int index) : _reader(reader) {
  reader._path.push_back({{}, index});
  if (reader._path.size() > kDeepest) reader.Fail("nested too deeply");
}

void JsonReader::Fail(std::string_view problem) const {
  std::string message;
  for (const Place& place : _path) {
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

// JsonWriter

void JsonWriter::Separate() {
  if (_needsComma) _text += ',';
  _needsComma = true;
}

void JsonWriter::Raw(std::string_view value) {
  Separate();
  _text += value;
}

void JsonWriter::Open(char bracket) {
  Separate();
  _text += bracket;
  _needsComma = false;
}

void JsonWriter::Close(char bracket) {
  _text += bracket;
  _needsComma = true;
}

void JsonWriter::Int(std::int64_t value) {
  char digits[24];
  Raw({digits, static_cast<std::size_t>(std::to_chars(digits, digits + 24, value).ptr - digits)});
}

void JsonWriter::Uint(std::uint64_t value) {
  char digits[24];
  Raw({digits, static_cast<std::size_t>(std::to_chars(digits, digits + 24, value).ptr - digits)});
}

template <class T>
void JsonWriter::Number(T value) {
  if (!std::isfinite(value)) {
    std::size_t start = _text.size() - std::min<std::size_t>(_text.size(), 60);
    throw JsonError("What should follow ..." + _text.substr(start) + " is no number");
  }
  char digits[40];
  T size = std::abs(value);
  bool isReadable = size == 0 || (size >= T(1e-5) && size < T(1e15));  // else with an exponent
  char* end = isReadable ? std::to_chars(digits, digits + 32, value, std::chars_format::fixed).ptr
                         : std::to_chars(digits, digits + 32, value).ptr;
  if (std::none_of(digits, end, [](char c) { return c == '.' || c == 'e'; })) {
    *end++ = '.';
    *end++ = '0';
  }
  Raw({digits, static_cast<std::size_t>(end - digits)});
}

void JsonWriter::Float(float value) {
  Number(value);
}
void JsonWriter::Double(double value) {
  Number(value);
}

void JsonWriter::Text(std::string_view value) {
  Separate();
  Quote(value);
}

void JsonWriter::Key(std::string_view name) {
  Separate();
  Quote(name);
  _text += ':';
  _needsComma = false;
}

namespace {

/// How many bytes the UTF-8 character at the start of the text has; 0 when it is damaged.
std::size_t CharacterSize(std::string_view text) {
  auto byte = [&](std::size_t i) {
    return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u;
  };
  unsigned first = byte(0);
  std::size_t size = first < 0x80 ? 1 : first < 0xC2 ? 0 : first < 0xE0 ? 2 : first < 0xF0 ? 3 : 4;
  for (std::size_t i = 1; i < size; ++i) {
    if ((byte(i) & 0xC0) != 0x80) return 0;
  }
  bool isOverlong = (first == 0xE0 && byte(1) < 0xA0) || (first == 0xF0 && byte(1) < 0x90);
  bool isSurrogate = first == 0xED && byte(1) >= 0xA0;
  bool isTooLarge = first > 0xF4 || (first == 0xF4 && byte(1) >= 0x90);
  return isOverlong || isSurrogate || isTooLarge ? 0 : size;
}

}  // namespace

/// Damaged characters are replaced, since a text with them could not be read back.
void JsonWriter::Quote(std::string_view value) {
  _text += '"';
  std::size_t start = 0;
  for (std::size_t i = 0; i < value.size(); ++i) {
    auto c = static_cast<unsigned char>(value[i]);
    std::size_t size = c < 0x80 ? 1 : CharacterSize(value.substr(i));
    if (size > 0 && c >= 0x20 && c != '"' && c != '\\') {
      i += size - 1;
      continue;
    }
    _text.append(value, start, i - start);
    start = i + 1;
    if (size == 0) {
      _text += "\uFFFD";
      continue;
    }
    switch (c) {
      case '"':
        _text += "\\\"";
        break;
      case '\\':
        _text += "\\\\";
        break;
      case '\n':
        _text += "\\n";
        break;
      case '\r':
        _text += "\\r";
        break;
      case '\t':
        _text += "\\t";
        break;
      default: {
        static constexpr char hex[] = "0123456789abcdef";
        _text += {'\\', 'u', '0', '0', hex[c >> 4], hex[c & 15]};
      }
    }
  }
  _text.append(value, start);
  _text += '"';
}

}  // namespace ambervine
