#include "core/formatting/short_time.h"

#include "core/formatting/number_formatting.h"

namespace ambervine::core {

std::string ShortTime(const Texts& texts, float seconds) {
  return FloatExtensions::ToShortReadableTime(texts, seconds, 2, TIME_UNIT::SECOND, TIME_UNIT::DAY);
}

}  // namespace ambervine::core
