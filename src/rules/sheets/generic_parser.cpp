/*
 * Turns a sheet into an object of row objects, each cell converted as its column's prefix tells.
 * ParseSheetToObject finds the prefix, strips it from the name and lets Cell choose the
 * conversion. A "calc-" cell leads through OtherSheet back into ParseSheetToObject, so sheets can
 * nest; _open holds the chain of sheets being read and stops circles. Numbers and dates that can't
 * be read become empty values, not errors.
 */
#include "rules/sheets/generic_parser.h"

#include <algorithm>
#include <ctime>

#include "engine/records/json.h"
#include "rules/numbers.h"

namespace ambervine::rules {

namespace {

constexpr const char* kPrefixes[] = {"int-",       "bool-",        "date-",    "float-", "list-",
                                     "listfloat-", "matrixfloat-", "listint-", "calc-",  "key-"};

// The hyphen that ends each prefix keeps "list-" from matching "listint-x", so the order of the
// prefixes doesn't matter.
std::string PrefixOf(const std::string& name) {
  auto* found = std::find_if(std::begin(kPrefixes), std::end(kPrefixes),
                             [&](const char* prefix) { return name.starts_with(prefix); });
  return found == std::end(kPrefixes) ? "" : *found;
}

Value Numbers(std::string_view text) {
  Value::List numbers;
  for (std::string_view piece : Split(text, ",")) {
    std::optional<double> number = ReadNumber(piece);
    numbers.push_back(number ? Value(*number) : Value());
  }
  return numbers;
}

Value Texts(std::string_view text) {
  Value::List texts;
  for (std::string_view piece : Split(text, ",")) {
    std::size_t start = std::min(piece.find_first_not_of(" \t\r\n"), piece.size());
    // For a piece of nothing but blanks the search gives npos, and npos + 1 wraps to 0. The max
    // below then makes the length 0 instead of letting the subtraction wrap.
    std::size_t end = piece.find_last_not_of(" \t\r\n") + 1;
    texts.emplace_back(std::string(piece.substr(start, std::max(start, end) - start)));
  }
  return texts;
}

Value Matrix(const std::string& text) {
  Value::List rows;
  // "[1,2],[3,4]" splits into "[1,2" and "3,4]"; without the brackets that are left, the rows are
  // 1,2 and 3,4.
  for (std::string_view piece : Split(text, "],[")) {
    std::string row(piece);
    std::erase_if(row, [](char c) { return c == '[' || c == ']'; });
    rows.push_back(Numbers(row));
  }
  return rows;
}

bool IsYes(std::string text) {
  std::transform(text.begin(), text.end(), text.begin(), [](char c) {
    return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c;
  });
  // The loop above lowers ASCII letters only. The accented one takes two bytes in UTF-8, so it is
  // replaced as a string.
  text = Replaced(text, "Í", "í");
  return text == "true" || text == "verdadero" || text == "si" || text == "sí";
}

/// "31/12/2020 23:59:59" on this machine's clock, in Unix seconds.
Value Date(const std::string& text) {
  if (text.size() < 19) return {};
  auto part = [&](std::size_t start, std::size_t length) {
    return ReadWhole(std::string_view(text).substr(start, length));
  };
  auto day = part(0, 2), month = part(3, 2), year = part(6, 4);
  auto hour = part(11, 2), minute = part(14, 2), second = part(17, 2);
  if (!day || !month || !year || !hour || !minute || !second) return {};
  std::tm date{};
  date.tm_mday = *day;
  // tm counts months from 0 and years from 1900: 12 and 2020 become 11 and 120.
  date.tm_mon = *month - 1;
  date.tm_year = *year - 1900;
  date.tm_hour = *hour;
  date.tm_min = *minute;
  date.tm_sec = *second;
  // A negative value lets mktime find out whether daylight saving time applies on that date.
  date.tm_isdst = -1;
  return std::mktime(&date);
}

}  // namespace

Value GenericParser::Cell(const std::string& prefix, const std::string& text) {
  if (prefix == "int-") {
    std::optional<int> number = ReadWhole(text);
    return number ? Value(*number) : Value();
  }
  if (prefix == "float-") {
    std::optional<double> number = ReadNumber(text);
    return number ? Value(*number) : Value();
  }
  if (prefix == "bool-") return IsYes(text);
  if (prefix == "date-") return Date(text);
  if (prefix == "list-") return Texts(text);
  if (prefix == "listfloat-" || prefix == "listint-") return Numbers(text);
  if (prefix == "matrixfloat-") return Matrix(text);
  if (prefix == "calc-") return OtherSheet(text);
  return text;
}

Value GenericParser::OtherSheet(const std::string& text) {
  auto pieces = Split(text, ",");
  // "abc,3" is sheet 3 of "abc"; without a readable number it is sheet 0.
  int sheet = pieces.size() > 1 ? ReadWhole(pieces[1]).value_or(0) : 0;
  return ParseSheetToObject(std::string(pieces[0]), sheet);
}

Value GenericParser::ParseSheetToObject(const std::string& spreadsheetId, int sheet) {
  std::pair place(spreadsheetId, sheet);
  Value rows = Value::Object();
  // A sheet that leads back to itself is an empty object here, or the recursion would not end.
  // Only open sheets count, so one that is named twice side by side is read twice.
  if (std::find(_open.begin(), _open.end(), place) != _open.end()) return rows;
  _open.push_back(place);
  for (const Value& entry : _feed.Rows(spreadsheetId, sheet, {"$", "ç"})) {
    Value row = Value::Object();
    std::string key;
    for (const auto& [column, cell] : entry.Members()) {
      if (column.find("gsx") == std::string::npos) continue;
      if (column.find("ignorefield") != std::string::npos) continue;
      std::string name = Replaced(column, "gsx_", ""), text = SheetFeed::TextOf(cell);
      std::string prefix = PrefixOf(name);
      // An empty "list-" cell leaves its member out of the row.
      if (prefix != "list-" || !text.empty()) {
        row.Set(Replaced(name, prefix, ""), Cell(prefix, text));
      }
      bool isKey = prefix == "key-", mayBeKey = prefix.empty() || prefix == "date-";
      // A "key-" cell replaces the key found so far; otherwise the first text or date cell that
      // isn't empty is the key. A plain "Ana" followed by a "key-" cell with "7" gives the key
      // "7".
      if (isKey || (mayBeKey && key.empty())) key = text;
    }
    rows.Set(key, std::move(row));
  }
  _open.pop_back();
  return rows;
}

std::string GenericParser::ParseSheetToString(const std::string& spreadsheetId, int sheet) {
  return ToJson(ParseSheetToObject(spreadsheetId, sheet));
}

}  // namespace ambervine::rules
