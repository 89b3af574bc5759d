/*
 * Picks the units and scale of a short time label and leaves the writing to IntExtensions.
 */
#include "core/formatting/short_time.h"

#include <cmath>

#include "core/formatting/number_formatting.h"

namespace ambervine::core {

std::string ShortTime(const Texts& texts, float seconds) {
  constexpr float kUnitScale = 75;  // percent
  constexpr int kUnits = 2;
  const int whole = static_cast<int>(std::floor(seconds));
  // From 3600 seconds on, minutes are the lowest unit: 3605 shows one hour without its 5 seconds.
  const bool hasHours = whole >= TimeExtensionsUtil::GetTimeUnitDuration(TIME_UNIT::HOUR);
  return IntExtensions::ToShortReadableTime(texts, whole, kUnitScale, "", kUnits,
                                            hasHours ? TIME_UNIT::MINUTE : TIME_UNIT::SECOND,
                                            TIME_UNIT::DAY);
}

}  // namespace ambervine::core
