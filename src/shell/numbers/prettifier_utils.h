#pragma once

#include <functional>
#include <string>

#include "engine/base/math.h"

namespace ambervine {
class Texts;
class Tween;
class Tweens;
}  // namespace ambervine

namespace ambervine::shell {

/// Writes numbers that grow without bound: plain while they are small, then with a unit for every
/// three digits: "12.00B".
class PrettifierUtils {
 public:
  /// From where on there are units.
  enum class FORMAT { A = 0, B = 1 };
  static constexpr double FORMAT_A_NON_UNIT_MAX_VALUE = 100'000'000;
  static constexpr double FORMAT_B_NON_UNIT_MAX_VALUE = 1'000'000;

  /// -1: none; 0: millions; each further one is a thousand times the last; 39: too many to tell.
  using UNIT = int;
  static constexpr UNIT NONE = -1, MILLION = 0, A_LOT = 39;

  explicit PrettifierUtils(const Texts& texts) : _texts(texts) {}

  std::string ToReadableMoney(double money, FORMAT format, bool shortUnit) const;
  /// With a "+" unless it is negative.
  std::string ToReadableMoneyDelta(double money, FORMAT format, bool shortUnit) const;
  static std::string GetUnitShortName(UNIT unit);
  std::string GetUnitLongName(double unitValue, UNIT unit) const;
  static double GetNonUnitMaxValueForFormat(FORMAT format);
  static UNIT GetUnitForValue(double value, double maxValueNonUnit);
  /// What stands before the unit.
  static double MinimizeValue(double value);

  /// Counts from one amount to another, and shows each on the way.
  Tween DOMoney(Tweens& tweens, std::function<void(std::string)> show, double initialMoney,
                double targetMoney, double duration, FORMAT format, bool shortUnit) const;
  Tween DOMoneyBalance(Tweens& tweens, std::function<void(std::string, Color)> show,
                       double initialMoney, double targetMoney, Color positiveColor,
                       Color negativeColor, double duration, FORMAT format, bool shortUnit) const;

 private:
  const Texts& _texts;
};

}  // namespace ambervine::shell
