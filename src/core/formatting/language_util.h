#pragma once

#include <string>

namespace ambervine::core {

class LanguageUtil {
 public:
  /// The English name of the language that the player's desktop speaks; "English" when it is
  /// unknown.
  static std::string GetDeviceLanguage();
  /// The code of the texts that a player of this language reads.
  static std::string GetLanguageCode(const std::string& language);
};

}  // namespace ambervine::core
