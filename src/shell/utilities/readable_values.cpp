/*
 * Builds size-tagged text for percentages and times, and reads written durations back into seconds
 * by one search for each unit letter.
 */
#include "shell/utilities/readable_values.h"

#include <cctype>

#include "engine/texts/culture.h"
#include "engine/texts/reading.h"
#include "engine/texts/texts.h"

namespace ambervine::shell {

// The number follows the current culture, but the size inside the tag is markup and takes the
// invariant one, so that no decimal comma gets into it. 0.5 gives "50<size=75%>%</size>".
std::string FloatUtils::ToPercentage(float value, const std::string& prefix, float scale) {
  return prefix + Culture::Current().Format(value * 100, "0.#####") +
         "<size=" + Culture::Invariant().Format(scale * 100, "0.#####") + "%>%</size>";
}

// "1h30m" gives 1 * 3600 + 30 * 60 + 0 = 5400; a unit that is absent adds 0.
int TimeUtils::ToDurationInSeconds(const std::string& text) {
  return ExtractValue(text, 'h') * 3600 + ExtractValue(text, 'm') * 60 + ExtractValue(text, 's');
}

int TimeUtils::ExtractValue(const std::string& text, char symbol) {
  std::size_t end = text.find(symbol);
  if (end == std::string::npos) return 0;
  // Goes back from the symbol over its digits: for 'm' in "1h30m" from 4 to 2, which leaves "30".
  // The cast is needed because isdigit is undefined for a negative char.
  std::size_t begin = end;
  while (begin > 0 && std::isdigit(static_cast<unsigned char>(text[begin - 1]))) --begin;
  int value = 0;
  ReadNumber(text.substr(begin, end - begin), value);
  return value;
}

std::string TimeUtils::ToReadableTimeUnitsScaled(const Texts& texts, int seconds,
                                                 const std::string& hexColor, float scale,
                                                 int maxTimeUnits, core::TIME_UNIT lowestTimeUnit,
                                                 core::TIME_UNIT highestTimeUnit) {
  return core::IntExtensions::ToShortReadableTime(texts, seconds, scale * 100, hexColor,
                                                  maxTimeUnits, lowestTimeUnit, highestTimeUnit);
}

}  // namespace ambervine::shell
