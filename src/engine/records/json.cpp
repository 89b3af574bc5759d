/*
 * Joins JSON text to typed values through a `ValueKind`, which knows how to write and read its
 * type. Writing runs the kind against a text or a value writer. Reading parses the whole text into
 * a document first, then lets the kind walk its nodes. Filling an existing value walks them twice,
 * first to check and then to change.
 */
#include "engine/records/json.h"

#include <algorithm>

#include <rapidjson/document.h>
#include <rapidjson/error/en.h>

#include "engine/records/json_writers.h"

namespace ambervine {

namespace {

[[noreturn]] void FailSyntax(std::string_view text, const rapidjson::Document& document) {
  std::string_view before = text.substr(0, document.GetErrorOffset());
  auto line = 1 + std::count(before.begin(), before.end(), '\n');
  auto column = before.size() - (before.rfind('\n') + 1) + 1;
  throw JsonError("line " + std::to_string(line) + ", column " + std::to_string(column) + ": " +
                  rapidjson::GetParseError_En(document.GetParseError()));
}

/// Reads a text onto a value with `read`, which gets the root.
template <class Read>
void Parse(std::string_view text, Read read) {
  rapidjson::Document document;
  // Iterative parsing keeps deeply nested text from using up the call stack, and malformed UTF-8
  // is a syntax error.
  constexpr unsigned flags = rapidjson::kParseFullPrecisionFlag | rapidjson::kParseIterativeFlag |
                             rapidjson::kParseValidateEncodingFlag;
  document.Parse<flags>(text.data(), text.size());
  if (document.HasParseError()) FailSyntax(text, document);
  // The document ends with this function, so `read` must not keep nodes.
  read(JsonNode(static_cast<const rapidjson::Value*>(&document)));
}

}  // namespace

std::string ToJson(const ValueKind& kind, const void* value, JsonOptions options) {
  JsonTextWriter writer;
  writer.skipsNone = options.skipsNone;
  writer.writesTypes = options.writesTypes;
  writer.refusesEarlyDates = options.refusesEarlyDates;
  kind.write(value, writer);
  return writer.Take();
}

Value ToValue(const ValueKind& kind, const void* value) {
  ValueWriter writer;
  kind.write(value, writer);
  return writer.Take();
}

void FillFromJson(std::string_view text, const ValueKind& kind, void* value,
                  JsonReadOptions options) {
  Parse(text, [&](const JsonNode& root) {
    JsonReader reader;
    reader.refusesUnknown = options.refusesUnknown;
    reader.leavesOutUnfit = options.leavesOutUnfit;
    // The checking pass throws before the value is touched, which is what leaves it unchanged on
    // failure.
    reader.isChecking = true;
    try {
      kind.read(value, root, reader);
    } catch (const JsonError&) {
      // Here the text as a whole didn't fit, so it counts as one more part. A syntax error never
      // gets this far, as `Parse` throws it before calling back.
      if (options.leavesOutUnfit) ++JsonReader::unfitParts;
      throw;
    }
    reader.isChecking = false;
    kind.read(value, root, reader);
  });
}

// Reads in a single pass without checking, so an error midway leaves the earlier members already
// set.
void ReadFromJson(std::string_view text, const ValueKind& kind, void* value,
                  JsonReadOptions options) {
  Parse(text, [&](const JsonNode& root) {
    JsonReader reader;
    reader.refusesUnknown = options.refusesUnknown;
    kind.read(value, root, reader);
  });
}

}  // namespace ambervine
