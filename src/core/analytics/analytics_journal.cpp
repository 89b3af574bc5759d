/*
 * Appends each call to the log as one line, opening the file at the first.
 */
#include "core/analytics/analytics_journal.h"

#include "engine/engine.h"
#include "engine/records/json.h"

namespace ambervine::core {

bool AnalyticsJournal::Write(std::string_view service, std::string_view call,
                             const EventParameters& details) {
  _file.clear();
  if (!_file.is_open()) _file.open(_engine->DataFolder() / kFileName, std::ios::app);
  _file << _engine->clock.RealTime() << ' ' << service << ' ' << call;
  for (const auto& [key, value] : details) {
    // Spaces, line breaks, quotes or emptiness would blur where a value ends, so a b is written as
    // "a b".
    bool isPlain = value.find_first_of(" \n\r\"") == std::string::npos && !value.empty();
    _file << ' ' << key << '=' << (isPlain ? value : ToJson(value));
  }
  // Flushes, so that good() speaks for this line.
  _file << std::endl;
  return _file.good();
}

}  // namespace ambervine::core
