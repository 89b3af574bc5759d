/*
 * Fills a value from a JSON text asset as its kind describes. A missing file and a JsonError are
 * both logged and answered with false, upon which LoadContent discards the value, however much of
 * it was filled.
 */
#include "engine/assets/content.h"

#include "engine/assets/assets.h"
#include "engine/base/log.h"
#include "engine/records/json.h"

namespace ambervine {

bool detail::ReadContent(Assets& assets, std::string_view path, const ValueKind& kind,
                         void* value) {
  auto file = assets.Load<TextAsset>(path);
  if (!file) {
    Log::Error("There is no content at " + std::string(path));
    return false;
  }
  try {
    ReadFromJson(file->text, kind, value, {.refusesUnknown = true});
    return true;
  } catch (const JsonError& error) {
    Log::Error("The content " + std::string(path) + ": " + error.what());
    return false;
  }
}

}  // namespace ambervine
