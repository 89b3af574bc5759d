#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/enum_names.h"

namespace ambervine::core {

struct StringExtensions {
  /// The value that the text names as it stands, in upper case or in lower case; else the default.
  template <HasEnumNames E>
  static E ToEnum(const std::string& text, E defaultValue = E()) {
    for (const std::string& form : {text, ToUpper(text), ToLower(text)}) {
      for (const auto& [name, value] : EnumNamesOf(static_cast<const E*>(nullptr))) {
        if (name == form) return value;
      }
    }
    return defaultValue;
  }
  template <HasEnumNames E>
  static std::vector<E> ToEnum(const std::vector<std::string>& texts) {
    std::vector<E> values;
    for (const std::string& text : texts) values.push_back(ToEnum<E>(text));
    return values;
  }

  /// "myNameX" as "my_NameX": an underscore before capitals and in place of spaces, but never
  /// before the last letter.
  static std::string ToDashSeparated(const std::string& text);
  /// The text with every "{0}" replaced.
  static std::string Fill(std::string text, std::string_view value);
  /// The same, and with the first "{1}" replaced.
  static std::string Fill(std::string text, std::string_view value, std::string_view second);
  // Both throw `std::invalid_argument` for a text that is no number.
  static std::vector<int> ToIntegersArray(const std::vector<std::string>& texts);
  static std::vector<float> ToFloatArray(const std::vector<std::string>& texts);

  // Of the letters A to Z only.
  static std::string ToUpper(std::string text);
  static std::string ToLower(std::string text);
};

}  // namespace ambervine::core
