#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

#include "engine/net/http.h"
#include "engine/records/record.h"
#include "engine/records/value.h"

namespace ambervine::rules {

/// `content/settings/sheets.json`
struct SheetSettings {
  std::string host;            // with its scheme; without one, every sheet is empty
  double timeoutSeconds = 30;  // for a sheet
};
RECORD(SheetSettings);

/// Published spreadsheets, as a public service lists them.
class SheetFeed {
 public:
  explicit SheetFeed(SheetSettings settings) : _settings(std::move(settings)) {}

  /// Waits for a sheet. Each of its rows has members such as {"gsx_name": {"_t": "Ana"}}. The texts
  /// in `asUnderscores` become "_" wherever they stand. What can't be had is empty, and the log
  /// tells why.
  Value::List Rows(const std::string& spreadsheetId, int sheet,
                   std::initializer_list<std::string_view> asUnderscores);
  static std::string TextOf(const Value& cell) { return cell["_t"].AsText(); }

 private:
  SheetSettings _settings;
  Http _http;
};

}  // namespace ambervine::rules
