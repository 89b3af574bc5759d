#pragma once

#include <string>
#include <utility>

#include "rules/sheets/sheet_feed.h"

namespace ambervine::rules {

/// Reads lotteries from a spreadsheet with a sheet of prizes and one of categories: the text that
/// `GachaController` loads. Waits for both; what can't be had is left out.
class GachaParser {
 public:
  explicit GachaParser(SheetSettings settings) : _feed(std::move(settings)) {}

  std::string ParseExcelToJsonString(const std::string& spreadsheetId, int prizesSheet = 1,
                                     int categoriesSheet = 2);
  /// The first page makes no difference.
  std::string ParseExcelGachasStd(const std::string& spreadsheetId, int /*firstPage*/) {
    return ParseExcelToJsonString(spreadsheetId);
  }

 private:
  Value Categories(const std::string& spreadsheetId, int sheet);
  Value Gachas(const std::string& spreadsheetId, int sheet);

  SheetFeed _feed;
};

}  // namespace ambervine::rules
