/*
 * Finds the player's language from the environment's locale variables and maps language names to
 * text codes.
 */
#include "core/formatting/language_util.h"

#include <algorithm>
#include <cstdlib>

#include "engine/base/log.h"
#include "engine/texts/culture.h"

namespace ambervine::core {

std::string LanguageUtil::GetDeviceLanguage() {
  // In POSIX order: LC_ALL overrides LC_MESSAGES, and LANG is the default.
  for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* value = std::getenv(variable);
    if (!value || !*value) continue;
    std::string locale = value;  // such as "es_ES.UTF-8"
    // Cuts the encoding and modifier, so "es_ES.UTF-8" ends up as "es-ES".
    locale = locale.substr(0, locale.find_first_of(".@"));
    std::replace(locale.begin(), locale.end(), '_', '-');
    if (const Culture* culture = Culture::Find(locale)) {
      Log::Info("Locale detected: " + culture->Language());
      return culture->Language();
    }
    // The first variable that is set decides, even when its locale is unknown.
    break;
  }
  Log::Info("The desktop's locale names no known language; English is used.");
  return "English";
}

std::string LanguageUtil::GetLanguageCode(const std::string& language) {
  // Basque and Catalan players get the Spanish texts.
  if (language == "Spanish" || language == "Basque" || language == "Catalan") return "ES";
  if (language == "French") return "FR";
  if (language == "German") return "DE";
  return "EN";
}

}  // namespace ambervine::core
