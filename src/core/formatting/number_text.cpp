/*
 * Replaces the first placeholder in a text with a number, and returns the text unchanged when
 * there is no complete one.
 */
#include "core/formatting/number_text.h"

#include "core/formatting/number_formatting.h"
#include "engine/texts/culture.h"

namespace ambervine::core {

std::string FillNumber(const std::string& text, double value) {
  std::size_t begin = text.find("{0");
  std::size_t end = text.find('}', begin);
  if (begin == std::string::npos || end == std::string::npos) return text;
  // In "{0:P0}" the format starts 3 characters in and is 5 - 0 - 3 = 2 long: "P0".
  std::string number = text[begin + 2] == ':' ? IntExtensions::GetCurrentCultureInfo().Format(
                                                    value, text.substr(begin + 3, end - begin - 3))
                                              : FloatExtensions::ToText(static_cast<float>(value));
  return text.substr(0, begin) + number + text.substr(end + 1);
}

}  // namespace ambervine::core
