#pragma once

#include <chrono>
#include <string>

#include "engine/base/date_time.h"

namespace ambervine {
class Culture;
class Texts;
}  // namespace ambervine

namespace ambervine::core {

enum class TIME_UNIT { SECOND = 0, MINUTE = 1, HOUR = 2, DAY = 3, MAX_TIME_UNIT = 4 };

/// The units' lengths and names.
struct TimeExtensionsUtil {
  static int GetTimeUnitDuration(TIME_UNIT unit);
  static std::string GetTimeUnitShortName(const Texts& texts, TIME_UNIT unit);
  /// Begins with a space; plural but for exactly one.
  static std::string GetTimeUnitLongName(const Texts& texts, int timeLapsed, TIME_UNIT unit);
  // Of a span: all of it in a unit, and what a clock would show of the unit.
  static double GetTotalTimeLapsed(std::chrono::milliseconds span, TIME_UNIT unit);
  static int GetTimeLapsed(std::chrono::milliseconds span, TIME_UNIT unit);
};

/// Numbers and times as texts. A format is one of `Culture::Format`. Times are written from the
/// highest to the lowest unit; `maxTimeUnits` limits how many are written (negative: all).
struct IntExtensions {
  static std::string ToDotSeparated(int value, const std::string& format);
  static std::string ToSpaceSeparated(int value, const std::string& format);
  /// The culture of the device's language.
  static const Culture& GetCurrentCultureInfo();

  /// "1:02:05"
  static std::string ToCronometer(int seconds, TIME_UNIT lowestTimeUnit, TIME_UNIT highestTimeUnit);
  /// "1h 2m 5s"
  static std::string ToShortReadableTime(const Texts& texts, int seconds, int maxTimeUnits,
                                         TIME_UNIT lowestTimeUnit, TIME_UNIT highestTimeUnit);
  /// The same with the units' names at another size (in percent) and, when given, in a colour.
  static std::string ToShortReadableTime(const Texts& texts, int seconds, float scale,
                                         const std::string& timeUnitsColor, int maxTimeUnits,
                                         TIME_UNIT lowestTimeUnit, TIME_UNIT highestTimeUnit);
  /// "1 hour 2 minutes"
  static std::string ToLongReadableTime(const Texts& texts, int seconds, int maxTimeUnits,
                                        TIME_UNIT lowestTimeUnit, TIME_UNIT highestTimeUnit);
  /// "03"; longer numbers as they are.
  static std::string ToTwoDigits(int value);
  static DateTime ToDate(int timestamp) { return FromUnixSeconds(timestamp); }
};

struct FloatExtensions {
  static constexpr int SECONDS_IN_DAY = 86400;
  static constexpr int SECONDS_IN_HOUR = 3600;
  static constexpr int SECONDS_IN_MINUTE = 60;

  static std::string ToDotSeparated(float value, const std::string& format);
  static std::string ToSpaceSeparated(float value, const std::string& format);
  // As the forms of IntExtensions, in whole seconds rounded down.
  static std::string ToCronometer(float seconds, TIME_UNIT lowestTimeUnit,
                                  TIME_UNIT highestTimeUnit);
  static std::string ToShortReadableTime(const Texts& texts, float seconds, int maxTimeUnits,
                                         TIME_UNIT lowestTimeUnit, TIME_UNIT highestTimeUnit);
  static std::string ToLongReadableTime(const Texts& texts, float seconds, int maxTimeUnits,
                                        TIME_UNIT lowestTimeUnit, TIME_UNIT highestTimeUnit);
  /// As it stands in data: "4", "2.1".
  static std::string ToText(float value);
  /// "1m 30.5s": every part that isn't 0.
  static std::string ToShortReadableDuration(const Texts& texts, float totalSeconds);
  static std::string ToShortReadableTimeDurationScaled(const Texts& texts, float totalSeconds,
                                                       float scale,
                                                       const std::string& timeUnitsColor,
                                                       const std::string& separator);
};

struct TimeSpanExtensions {
  // As the forms of IntExtensions, in whole seconds rounded down.
  static std::string ToCronometer(std::chrono::milliseconds span, TIME_UNIT lowestTimeUnit,
                                  TIME_UNIT highestTimeUnit);
  static std::string ToShortReadableTime(const Texts& texts, std::chrono::milliseconds span,
                                         int maxTimeUnits, TIME_UNIT lowestTimeUnit,
                                         TIME_UNIT highestTimeUnit);
  static std::string ToLongReadableTime(const Texts& texts, std::chrono::milliseconds span,
                                        int maxTimeUnits, TIME_UNIT lowestTimeUnit,
                                        TIME_UNIT highestTimeUnit);
};

struct DoubleExtensions {
  /// As it stands in data: "4", "2.1".
  static std::string ToText(double value);
  /// In the culture of the device's language.
  static std::string ToDotSeparated(double value, const std::string& format);
  static std::string ToSpaceSeparated(double value, const std::string& format);
};

struct DateTimeExtensions {
  /// Whole Unix seconds, cut toward zero.
  static int ToTimestamp(DateTime date) { return static_cast<int>(ToUnixSeconds(date)); }
  static DateTime ToDateTime(int value) { return FromUnixSeconds(value); }
  /// Midnight of the latest such weekday that isn't after the date.
  static DateTime StartOfWeek(DateTime date, std::chrono::weekday startOfWeek);
};

}  // namespace ambervine::core
