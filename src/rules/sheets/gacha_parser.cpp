/*
 * Turns two sheets into one JSON text with "categories" and "gachas". Both are read row by row
 * through the feed and grouped by a name column with AppendTo, so rows of the same name end up in
 * one list, in the order of the sheet. A row of the prizes sheet is one chest, and its numbered
 * columns become the chest's prizes. A sheet that can't be had gives no rows and so an empty
 * object.
 */
#include "rules/sheets/gacha_parser.h"

#include "engine/records/json.h"
#include "rules/numbers.h"

namespace ambervine::rules {

namespace {

std::string TextAt(const Value& row, const std::string& column) {
  return SheetFeed::TextOf(row["gsx_" + column]);
}
// Text that can't be read as a whole number counts as 0.
int WholeAt(const Value& row, const std::string& column) {
  return ReadWhole(TextAt(row, column)).value_or(0);
}

/// Adds to the list under a name, which begins with the first element.
void AppendTo(Value& lists, const std::string& name, Value element) {
  Value list = lists[name].IsList() ? lists[name] : Value::List();
  list.Append(std::move(element));
  lists.Set(name, std::move(list));
}

Value PrizeRow(const Value& row, const std::string& number) {
  Value prize;
  prize.Set("category", TextAt(row, "prize" + number));
  prize.Set("qty", WholeAt(row, "qty" + number));
  prize.Set("force_qty", TextAt(row, "forceqty" + number));
  // A row without this cell makes the prize certain, with probability 1. A cell whose text is no
  // number leaves the probability without a value instead.
  bool isCertain = row["gsx_probability" + number].IsNone();
  std::optional<double> probability = ReadNumber(TextAt(row, "probability" + number));
  prize.Set("probability", isCertain ? Value(1) : probability ? Value(*probability) : Value());
  prize.Set("hightlight", TextAt(row, "hightlight" + number) == "Yes");
  return prize;
}

}  // namespace

Value GachaParser::Categories(const std::string& spreadsheetId, int sheet) {
  Value categories = Value::Object();
  // The feed writes "gsx$type"; with the "$" replaced it is "gsx_type", the form that TextAt asks
  // for.
  for (const Value& row : _feed.Rows(spreadsheetId, sheet, {"$"})) {
    Value prize;
    prize.Set("type", TextAt(row, "type"));
    prize.Set("json", TextAt(row, "json"));
    AppendTo(categories, TextAt(row, "category"), std::move(prize));
  }
  return categories;
}

Value GachaParser::Gachas(const std::string& spreadsheetId, int sheet) {
  Value gachas = Value::Object();
  for (const Value& row : _feed.Rows(spreadsheetId, sheet, {"$"})) {
    Value chest;
    chest.Set("id", TextAt(row, "name"));
    chest.Set("weight", WholeAt(row, "weight"));
    chest.Set("force_total", WholeAt(row, "forcetotal"));
    Value::List forced;
    std::string columns = TextAt(row, "forcetotalcolumns");
    // A piece that is no number stays as an empty value, so the others keep their places: "1,x,3"
    // gives 1, nothing, 3.
    for (std::string_view piece : Split(columns, ",")) {
      std::optional<int> number = ReadWhole(piece);
      forced.push_back(number ? Value(*number) : Value());
    }
    chest.Set("force_total_columns", std::move(forced));
    Value::List prizes;
    // Prizes are numbered from 1 and end at the first missing cell or at the word "empty": if
    // prize3 is "empty", prize4 isn't read.
    for (int n = 1; !row["gsx_prize" + std::to_string(n)].IsNone(); ++n) {
      std::string number = std::to_string(n);
      if (TextAt(row, "prize" + number) == "empty") break;
      prizes.push_back(PrizeRow(row, number));
    }
    chest.Set("prizes", std::move(prizes));
    AppendTo(gachas, TextAt(row, "roulettename"), std::move(chest));
  }
  return gachas;
}

std::string GachaParser::ParseExcelToJsonString(const std::string& spreadsheetId, int prizesSheet,
                                                int categoriesSheet) {
  Value document;
  document.Set("categories", Categories(spreadsheetId, categoriesSheet));
  document.Set("gachas", Gachas(spreadsheetId, prizesSheet));
  return ToJson(document);
}

}  // namespace ambervine::rules
