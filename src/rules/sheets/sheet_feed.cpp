/*
 * Fetches one sheet as JSON over HTTP and holds the caller until the request is done. A missing
 * host, a failed request and JSON that can't be parsed each end in a log entry and an empty list,
 * so a caller can't tell them from a sheet without rows.
 */
#include "rules/sheets/sheet_feed.h"

#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "rules/numbers.h"

namespace ambervine::rules {

RECORD_FIELDS(SheetSettings, host, timeoutSeconds)

Value::List SheetFeed::Rows(const std::string& spreadsheetId, int sheet,
                            std::initializer_list<std::string_view> asUnderscores) {
  const std::string name = spreadsheetId + ", sheet " + std::to_string(sheet);
  if (_settings.host.empty()) {
    Log::Warning("#SHEETS# No host is set to read " + name + " from");
    return {};
  }
  HttpRequest request =
      HttpRequest::Get(_settings.host + "/feeds/list/" + HttpRequest::Escaped(spreadsheetId) + "/" +
                       std::to_string(sheet) + "/public/values?alt=json");
  request.timeoutSeconds = _settings.timeoutSeconds;
  auto sent = _http.Send(std::move(request));
  // The client is updated before the first check and after each wait, as nothing else here moves
  // the request on.
  for (_http.Update(); !sent->IsDone(); _http.Update()) _http.Wait(100);
  if (!sent->Reply().IsSuccess()) {
    Log::Error("#SHEETS# " + name + " didn't come: " +
               (sent->Reply().HasArrived() ? "status " + std::to_string(sent->Reply().status)
                                           : sent->Reply().error));
    return {};
  }
  std::string text = sent->Reply().body;
  // Done before parsing, so that member names change as well as texts: "gsx$name" becomes
  // "gsx_name", but a cell "$5" also becomes "_5".
  for (std::string_view replaced : asUnderscores) text = Replaced(text, replaced, "_");
  try {
    return FromJson<Value>(text)["feed"]["entry"].Items();
  } catch (const JsonError& wrong) {
    Log::Error("#SHEETS# " + name + " can't be read: " + wrong.what());
    return {};
  }
}

}  // namespace ambervine::rules
