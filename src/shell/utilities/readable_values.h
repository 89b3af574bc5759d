#pragma once

#include <string>

#include "core/formatting/number_formatting.h"

namespace ambervine::shell {

struct FloatUtils {
  /// 0.15 as "15<size=75>%</size>"; the sign is drawn at a part of the text's size.
  static std::string ToPercentage(float value, const std::string& prefix = "", float scale = 0.75f);
};

struct TimeUtils {
  /// The seconds of a duration in the game data, such as "1h30m".
  static int ToDurationInSeconds(const std::string& text);
  /// The digits before the first such symbol; 0 without any.
  static int ExtractValue(const std::string& text, char symbol);
  /// "1h 30m" with the units at another size and, when it is given, in a colour.
  static std::string ToReadableTimeUnitsScaled(
      const Texts& texts, int seconds, const std::string& hexColor = "", float scale = 0.75f,
      int maxTimeUnits = 2, core::TIME_UNIT lowestTimeUnit = core::TIME_UNIT::SECOND,
      core::TIME_UNIT highestTimeUnit = core::TIME_UNIT::DAY);
};

}  // namespace ambervine::shell
