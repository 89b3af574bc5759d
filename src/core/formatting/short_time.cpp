#include "core/formatting/short_time.h"

#include <cmath>

#include "core/formatting/number_formatting.h"

namespace ambervine::core {

std::string ShortTime(const Texts& texts, float seconds) {
  constexpr float kUnitScale = 75;  // percent
  constexpr int kUnits = 2;
  return IntExtensions::ToShortReadableTime(texts, static_cast<int>(std::floor(seconds)),
                                            kUnitScale, "", kUnits, TIME_UNIT::SECOND,
                                            TIME_UNIT::DAY);
}

}  // namespace ambervine::core
