#include "engine/records/json_node.h"

#define RAPIDJSON_HAS_STDSTRING 1
#include <algorithm>
#include <charconv>
#include <cmath>

#include <rapidjson/document.h>
#include <rapidjson/error/en.h>

#include "engine/records/json.h"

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

[[noreturn]] void FailSyntax(std::string_view text, const rapidjson::Document& document) {
  std::string_view before = text.substr(0, document.GetErrorOffset());
  auto line = 1 + std::count(before.begin(), before.end(), '\n');
  auto column = before.size() - (before.rfind('\n') + 1) + 1;
  throw JsonError("line " + std::to_string(line) + ", column " + std::to_string(column) + ": " +
                  rapidjson::GetParseError_En(document.GetParseError()));
}

}  // namespace

void detail::ReadText(std::string_view text, void* target, ReadRoot read, bool checksFirst) {
  rapidjson::Document document;
  constexpr unsigned flags = rapidjson::kParseFullPrecisionFlag | rapidjson::kParseIterativeFlag |
                             rapidjson::kParseValidateEncodingFlag;
  document.Parse<flags>(text.data(), text.size());
  if (document.HasParseError()) FailSyntax(text, document);
  JsonNode root(static_cast<const rapidjson::Value*>(&document));
  if (checksFirst) {
    JsonReader checker;
    checker.isChecking = true;
    read(target, root, checker);
  }
  JsonReader reader;
  read(target, root, reader);
}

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
  if (!std::isfinite(value)) throw JsonError("A value that is no number can't be written");
  char digits[40];
  char* end = std::to_chars(digits, digits + 32, value).ptr;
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

void JsonWriter::Quote(std::string_view value) {
  _text += '"';
  std::size_t start = 0;
  for (std::size_t i = 0; i < value.size(); ++i) {
    auto c = static_cast<unsigned char>(value[i]);
    if (c >= 0x20 && c != '"' && c != '\\') continue;
    _text.append(value, start, i - start);
    start = i + 1;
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
