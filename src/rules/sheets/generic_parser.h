#pragma once

#include <string>
#include <utility>
#include <vector>

#include "rules/sheets/sheet_feed.h"

namespace ambervine::rules {

/// Reads any sheet as rows by key. How a column's header begins tells what its cells are: "int-",
/// "bool-", "date-", "float-", "list-", "listfloat-", "matrixfloat-", "listint-", "calc-" for
/// another sheet, "key-" for the row's key; anything else is text.
class GenericParser {
 public:
  explicit GenericParser(SheetSettings settings) : _feed(std::move(settings)) {}

  // Both wait for the sheet, and for those that it names.
  /// An object of objects.
  Value ParseSheetToObject(const std::string& spreadsheetId, int sheet);
  std::string ParseSheetToString(const std::string& spreadsheetId, int sheet);

 private:
  Value Cell(const std::string& prefix, const std::string& text);
  Value OtherSheet(const std::string& text);

  SheetFeed _feed;
  std::vector<std::pair<std::string, int>> _open;  // the sheets that are being read
};

}  // namespace ambervine::rules
