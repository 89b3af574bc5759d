/*
 * Writes numbers, clock times and durations as text. Times in whole seconds all pass through
 * ProcessTime, which splits them into units while a writer decides how each count looks; the float
 * and span forms round down to whole seconds and hand over to IntExtensions. Durations with tenths
 * take their own path through WriteDuration. Number formats go to a Culture: the invariant one for
 * data, the current one or that of the device's language for display.
 */
#include "core/formatting/number_formatting.h"

#include <cmath>
#include <cstdlib>
#include <functional>

#include "core/formatting/language_util.h"
#include "engine/texts/culture.h"
#include "engine/texts/texts.h"

namespace ambervine::core {

namespace {

constexpr const char* kSheet = "COMMON";
// Indexed by TIME_UNIT, as are the names below, so the order must follow the enum; MAX_TIME_UNIT
// has no entry.
constexpr int kDurations[] = {1, 60, 3600, 86400};
constexpr const char* kNames[] = {"CM_SECOND", "CM_MINUTE", "CM_HOUR", "CM_DAY"};

/// Gives each unit from the highest to the lowest its count. The writer answers whether it wrote
/// something; after so many written units the text ends.
using UnitWriter = std::function<bool(std::string& text, int count, TIME_UNIT unit)>;

// Divides by each unit in turn and passes the rest down: 3725 from hours to seconds gives 1, 2 and
// 5. The highest unit isn't capped, so 90000 seconds from hours down begin with 25, and what is
// smaller than the lowest unit is lost.
std::string ProcessTime(int value, int maxTimeUnits, TIME_UNIT lowest, TIME_UNIT highest,
                        const UnitWriter& write) {
  std::string text;
  int written = 0;
  for (int unit = static_cast<int>(highest); unit >= static_cast<int>(lowest); --unit) {
    int count = value / kDurations[unit];
    if (write(text, count, static_cast<TIME_UNIT>(unit))) ++written;
    // Only written units count toward the limit, so skipped zeros don't use it up: 3605 with a
    // limit of 2 still reaches its 5 seconds in the readable forms. A limit of 0 works like 1,
    // since the check waits for a first unit.
    if (maxTimeUnits >= 0 && written > 0 && written >= maxTimeUnits) break;
    value -= count * kDurations[unit];
  }
  return text;
}

/// Writes the units that aren't 0, or the lowest one when nothing else was written.
std::string WriteReadable(int value, int maxTimeUnits, TIME_UNIT lowest, TIME_UNIT highest,
                          const std::function<std::string(int, TIME_UNIT)>& nameOf) {
  return ProcessTime(value, maxTimeUnits, lowest, highest,
                     [&](std::string& text, int count, TIME_UNIT unit) {
                       // The lowest unit may be 0 only when the text is still empty: 0 gives "0s",
                       // while 3600 gives just "1h".
                       if (count <= 0 && !(unit == lowest && text.empty())) return false;
                       if (!text.empty()) text += ' ';
                       text += std::to_string(count) + nameOf(count, unit);
                       return true;
                     });
}

// Wraps a unit's name in a size tag and, unless the colour is empty, in a colour tag around that.
// The colour comes without its "#", which is added here.
std::string Tagged(const std::string& name, float scale, const std::string& color) {
  std::string sized = "<size=" + FloatExtensions::ToText(scale) + "%>" + name + "</size>";
  return color.empty() ? sized : "<color=#" + color + ">" + sized + "</color>";
}

/// The parts of a duration that aren't 0, each followed by its unit and the separator.
std::string WriteDuration(const Texts& texts, float totalSeconds, const std::string& separator,
                          const std::function<std::string(const std::string&)>& tag) {
  std::string text;
  // 59.97 becomes 600 tenths and so 60.0, which the loop below turns into one minute with nothing
  // left over.
  double rest = std::round(totalSeconds * 10.0) / 10;  // as it is shown: never "60s" or "1m 0s"
  auto append = [&](const std::string& number, TIME_UNIT unit) {
    text += number + tag(TimeExtensionsUtil::GetTimeUnitShortName(texts, unit)) + separator;
  };
  for (TIME_UNIT unit : {TIME_UNIT::DAY, TIME_UNIT::HOUR, TIME_UNIT::MINUTE}) {
    int duration = TimeExtensionsUtil::GetTimeUnitDuration(unit);
    int count = static_cast<int>(rest) / duration;
    if (count > 0) append(std::to_string(count), unit);
    // The fraction stays in the rest: 90.5 gives one minute and leaves 30.5.
    rest -= count * duration;
  }
  // Nothing is written for an empty rest, so a duration that rounds to zero gives an empty text.
  if (rest > 0) append(Culture::Current().Format(rest, "0.#"), TIME_UNIT::SECOND);
  // Each part ended with the separator, so the text's last character is taken off. In UTF-8 a
  // character may have several bytes: the loop drops the continuation bytes, which begin with the
  // bits 10, and the last pop_back drops the first byte. Without a separator this would eat into
  // the unit's name.
  if (!separator.empty() && text.size() > 2) {
    while ((static_cast<unsigned char>(text.back()) & 0xC0) == 0x80) text.pop_back();
    text.pop_back();
  }
  return text;
}

}  // namespace

// Units

int TimeExtensionsUtil::GetTimeUnitDuration(TIME_UNIT unit) {
  // The unit must be a real one; GetTotalTimeLapsed turns MAX_TIME_UNIT away before it calls this.
  return kDurations[static_cast<int>(unit)];
}

std::string TimeExtensionsUtil::GetTimeUnitShortName(const Texts& texts, TIME_UNIT unit) {
  // The key for an hour is "CM_HOUR_SHORT".
  return texts.Get(std::string(kNames[static_cast<int>(unit)]) + "_SHORT", kSheet);
}

std::string TimeExtensionsUtil::GetTimeUnitLongName(const Texts& texts, int timeLapsed,
                                                    TIME_UNIT unit) {
  std::string key = kNames[static_cast<int>(unit)];
  // One hour reads "CM_HOUR"; 0 or 2 hours read "CM_HOURS".
  if (timeLapsed != 1) key += "S";
  return " " + texts.Get(key, kSheet);
}

double TimeExtensionsUtil::GetTotalTimeLapsed(std::chrono::milliseconds span, TIME_UNIT unit) {
  if (unit >= TIME_UNIT::MAX_TIME_UNIT) return 0;
  // Converted to double before dividing, so parts of a unit survive: 5400000 milliseconds are 1.5
  // hours.
  return static_cast<double>(span.count()) / 1000 / GetTimeUnitDuration(unit);
}

// Cuts the total to a whole number and wraps it as a clock does, except for days, which keep
// counting: 26 hours and 30 minutes give 1 day, 2 hours and 30 minutes.
int TimeExtensionsUtil::GetTimeLapsed(std::chrono::milliseconds span, TIME_UNIT unit) {
  auto total = static_cast<int>(GetTotalTimeLapsed(span, unit));
  if (unit == TIME_UNIT::HOUR) return total % 24;
  return unit < TIME_UNIT::HOUR ? total % 60 : total;
}

// Whole numbers

const Culture& IntExtensions::GetCurrentCultureInfo() {
  // The device's language is looked up once, at the first call. The fallback isn't stored, so
  // without a match each call asks for the current culture again.
  static const Culture* const found = Culture::FindByLanguage(LanguageUtil::GetDeviceLanguage());
  return found ? *found : Culture::Current();
}

std::string IntExtensions::ToDotSeparated(int value, const std::string& format) {
  return Culture::Current().Format(value, format);
}
std::string IntExtensions::ToSpaceSeparated(int value, const std::string& format) {
  return Culture::FormatWithSpaces(value, format);
}

std::string IntExtensions::ToCronometer(int seconds, TIME_UNIT lowest, TIME_UNIT highest) {
  // This writer reports every unit as written and the limit is off, so zeros in between are kept:
  // 3605 from hours to seconds gives "1:00:05".
  return ProcessTime(seconds, -1, lowest, highest, [](std::string& text, int count, TIME_UNIT) {
    bool isFirst = text.empty();
    if (!isFirst) text += ':';
    if (count < 0) text += '-';
    // Only the units after the first are padded to two digits: 65 from minutes down gives "1:05".
    if (!isFirst && std::abs(count) < 10) text += '0';
    text += std::to_string(std::abs(count));
    return true;
  });
}

std::string IntExtensions::ToShortReadableTime(const Texts& texts, int seconds, int maxTimeUnits,
                                               TIME_UNIT lowest, TIME_UNIT highest) {
  // The count is ignored, because short names have no plural.
  return WriteReadable(seconds, maxTimeUnits, lowest, highest, [&](int, TIME_UNIT unit) {
    return TimeExtensionsUtil::GetTimeUnitShortName(texts, unit);
  });
}

std::string IntExtensions::ToShortReadableTime(const Texts& texts, int seconds, float scale,
                                               const std::string& timeUnitsColor, int maxTimeUnits,
                                               TIME_UNIT lowest, TIME_UNIT highest) {
  return WriteReadable(seconds, maxTimeUnits, lowest, highest, [&](int, TIME_UNIT unit) {
    return Tagged(TimeExtensionsUtil::GetTimeUnitShortName(texts, unit), scale, timeUnitsColor);
  });
}

std::string IntExtensions::ToLongReadableTime(const Texts& texts, int seconds, int maxTimeUnits,
                                              TIME_UNIT lowest, TIME_UNIT highest) {
  // The count goes along here, as it chooses between the singular and the plural name.
  return WriteReadable(seconds, maxTimeUnits, lowest, highest, [&](int count, TIME_UNIT unit) {
    return TimeExtensionsUtil::GetTimeUnitLongName(texts, count, unit);
  });
}

std::string IntExtensions::ToTwoDigits(int value) {
  // Negative numbers aren't padded: -3 stays "-3".
  return (value >= 0 && value < 10 ? "0" : "") + std::to_string(value);
}

// Fractions

std::string FloatExtensions::ToText(float value) {
  // Widened directly, 2.1f is about 2.09999990, which the seven decimals of
  // DoubleExtensions::ToText would show as "2.0999999"; ToDecimal comes first for that reason.
  return DoubleExtensions::ToText(ToDecimal(value));
}

std::string FloatExtensions::ToDotSeparated(float value, const std::string& format) {
  return Culture::Current().Format(value, format);
}
std::string FloatExtensions::ToSpaceSeparated(float value, const std::string& format) {
  return Culture::FormatWithSpaces(value, format);
}

std::string FloatExtensions::ToCronometer(float seconds, TIME_UNIT lowest, TIME_UNIT highest) {
  // A plain cast would cut toward zero; floor takes -0.5 to -1, so negative times round down as
  // well.
  return IntExtensions::ToCronometer(static_cast<int>(std::floor(seconds)), lowest, highest);
}
std::string FloatExtensions::ToShortReadableTime(const Texts& texts, float seconds,
                                                 int maxTimeUnits, TIME_UNIT lowest,
                                                 TIME_UNIT highest) {
  return IntExtensions::ToShortReadableTime(texts, static_cast<int>(std::floor(seconds)),
                                            maxTimeUnits, lowest, highest);
}
std::string FloatExtensions::ToLongReadableTime(const Texts& texts, float seconds, int maxTimeUnits,
                                                TIME_UNIT lowest, TIME_UNIT highest) {
  return IntExtensions::ToLongReadableTime(texts, static_cast<int>(std::floor(seconds)),
                                           maxTimeUnits, lowest, highest);
}

std::string FloatExtensions::ToShortReadableDuration(const Texts& texts, float totalSeconds) {
  // The names pass through unchanged, so this is the plain form of the scaled one below.
  return WriteDuration(texts, totalSeconds, " ", [](const std::string& name) { return name; });
}

std::string FloatExtensions::ToShortReadableTimeDurationScaled(const Texts& texts,
                                                               float totalSeconds, float scale,
                                                               const std::string& timeUnitsColor,
                                                               const std::string& separator) {
  // Differs from the plain form only in the tags around each unit's name and in the caller's
  // separator; an empty separator joins the parts directly.
  return WriteDuration(texts, totalSeconds, separator, [&](const std::string& name) {
    return Tagged(name, scale, timeUnitsColor);
  });
}

// Spans

namespace {
// Rounds down like the float forms, where a duration_cast would cut toward zero: 1999 milliseconds
// give 1, and -500 give -1.
int WholeSeconds(std::chrono::milliseconds span) {
  return static_cast<int>(std::chrono::floor<std::chrono::seconds>(span).count());
}
}  // namespace

std::string TimeSpanExtensions::ToCronometer(std::chrono::milliseconds span, TIME_UNIT lowest,
                                             TIME_UNIT highest) {
  return IntExtensions::ToCronometer(WholeSeconds(span), lowest, highest);
}
std::string TimeSpanExtensions::ToShortReadableTime(const Texts& texts,
                                                    std::chrono::milliseconds span,
                                                    int maxTimeUnits, TIME_UNIT lowest,
                                                    TIME_UNIT highest) {
  return IntExtensions::ToShortReadableTime(texts, WholeSeconds(span), maxTimeUnits, lowest,
                                            highest);
}
std::string TimeSpanExtensions::ToLongReadableTime(const Texts& texts,
                                                   std::chrono::milliseconds span, int maxTimeUnits,
                                                   TIME_UNIT lowest, TIME_UNIT highest) {
  return IntExtensions::ToLongReadableTime(texts, WholeSeconds(span), maxTimeUnits, lowest,
                                           highest);
}

std::string DoubleExtensions::ToText(double value) {
  // The decimals are optional, so 4.0 is written "4".
  return Culture::Invariant().Format(value, "0.#######");
}
std::string DoubleExtensions::ToDotSeparated(double value, const std::string& format) {
  // Bound at the first call and kept, even when it is the fallback, so a later change of the
  // current culture doesn't show here. The int and float forms ask for the current culture each
  // time.
  static const Culture& culture = IntExtensions::GetCurrentCultureInfo();
  return culture.Format(value, format);
}
std::string DoubleExtensions::ToSpaceSeparated(double value, const std::string& format) {
  return Culture::FormatWithSpaces(value, format);
}

DateTime DateTimeExtensions::StartOfWeek(DateTime date, std::chrono::weekday startOfWeek) {
  // Cuts off the time of day first, so that whole days are subtracted from midnight.
  auto day = std::chrono::floor<std::chrono::days>(date);
  // The difference of two weekdays is always 0 to 6 days, so the result never lies after the date:
  // with weeks from Monday, a Wednesday goes back 2 days, a Sunday 6 and a Monday none.
  return day - (std::chrono::weekday(day) - startOfWeek);
}

}  // namespace ambervine::core
