/*
 * Checks how times, dates, ids, languages, numbers and prices are written as text. The fixture
 * holds the texts that the readable times take as an argument, while the clocks need none. Most
 * expectations sit at an edge: a unit that is zero, a fraction that is cut or carried, or limits
 * that leave nothing to write.
 */
#include <gtest/gtest.h>

#include "core/formatting/currency_conversor.h"
#include "core/formatting/language_util.h"
#include "core/formatting/number_formatting.h"
#include "core/formatting/random_id_generator.h"
#include "core/formatting/short_time.h"
#include "engine/texts/texts.h"

namespace ambervine::core {
namespace {

using enum TIME_UNIT;

class Formatting : public testing::Test {
 protected:
  Texts texts{"content/texts"};
  std::string Short(int seconds, int most, TIME_UNIT lowest, TIME_UNIT highest) {
    return IntExtensions::ToShortReadableTime(texts, seconds, most, lowest, highest);
  }
};

TEST_F(Formatting, ClocksShowEveryUnit) {
  // 3725 seconds are 3600 + 2 * 60 + 5. The highest unit is written without a leading zero, the
  // lower ones with two digits.
  EXPECT_EQ(IntExtensions::ToCronometer(3725, SECOND, HOUR), "1:02:05");
  EXPECT_EQ(IntExtensions::ToCronometer(59, SECOND, MINUTE), "0:59");
  // What lies below the lowest unit is cut off, so the 5 seconds vanish.
  EXPECT_EQ(IntExtensions::ToCronometer(3725, MINUTE, HOUR), "1:02");
  EXPECT_EQ(IntExtensions::ToCronometer(90061, SECOND, DAY), "1:01:01:01");
  // A lowest unit above the highest leaves nothing to write.
  EXPECT_EQ(IntExtensions::ToCronometer(1, HOUR, SECOND), "");
  // The fraction is cut: rounding 59.9 would reach a full minute.
  EXPECT_EQ(FloatExtensions::ToCronometer(59.9f, SECOND, MINUTE), "0:59");
}

TEST_F(Formatting, ReadableTimesLeaveOutWhatIsZero) {
  // With -1 the number of units has no limit.
  EXPECT_EQ(Short(3725, -1, SECOND, DAY), "1h 2m 5s");
  EXPECT_EQ(Short(3725, 2, SECOND, DAY), "1h 2m");
  // Even a limit of 0 lets the largest unit through.
  EXPECT_EQ(Short(3725, 0, SECOND, DAY), "1h");
  EXPECT_EQ(Short(3600, -1, SECOND, HOUR), "1h");
  // Zero is written in the lowest unit allowed, so the text is not empty.
  EXPECT_EQ(Short(0, -1, SECOND, HOUR), "0s");
  EXPECT_EQ(Short(0, -1, MINUTE, HOUR), "0m");
  EXPECT_EQ(IntExtensions::ToShortReadableTime(texts, 60, 75, "ff0000", 1, SECOND, HOUR),
            "1<color=#ff0000><size=75%>m</size></color>");
  EXPECT_EQ(IntExtensions::ToLongReadableTime(texts, 61, -1, SECOND, MINUTE), "1 minute 1 second");
  EXPECT_EQ(IntExtensions::ToLongReadableTime(texts, 120, -1, SECOND, MINUTE), "2 minutes");
}

TEST_F(Formatting, LabelsSayNoSecondsBesideHours) {
  // Strips the size tags, so that the cases below compare plain text.
  auto label = [this](float seconds) {
    std::string text = ShortTime(texts, seconds);
    for (const char* tag : {"<size=75%>", "</size>"}) {
      // The search starts anew after each erasure and ends because the text gets shorter every
      // time.
      for (std::size_t at; (at = text.find(tag)) != std::string::npos;) {
        text.erase(at, std::string(tag).size());
      }
    }
    return text;
  };
  EXPECT_EQ(label(43201), "12h");
  EXPECT_EQ(label(43261), "12h 1m");
  // 86459 seconds are a day and 59 seconds; the seconds are dropped beside the day.
  EXPECT_EQ(label(86459), "1d");
  EXPECT_EQ(label(3599.5f), "59m 59s");
}

TEST_F(Formatting, DurationsKeepTheirFraction) {
  EXPECT_EQ(FloatExtensions::ToShortReadableDuration(texts, 90.5f), "1m 30.5s");
  // 59.98 rounds to 60.0 tenths-wise and must carry into a minute, not read as 60s. In the next
  // case the 0.01 left over rounds to zero and is omitted.
  EXPECT_EQ(FloatExtensions::ToShortReadableDuration(texts, 59.98f), "1m");
  EXPECT_EQ(FloatExtensions::ToShortReadableDuration(texts, 60.01f), "1m");
  // Unlike the readable times above, a duration of zero gives an empty text.
  EXPECT_EQ(FloatExtensions::ToShortReadableDuration(texts, 0), "");
  EXPECT_EQ(FloatExtensions::ToShortReadableDuration(texts, 86400), "1d");
  EXPECT_EQ(FloatExtensions::ToShortReadableTimeDurationScaled(texts, 3661, 75, "", ""),
            "1<size=75%>h</size>1<size=75%>m</size>1<size=75%>s</size>");
}

TEST_F(Formatting, DatesAndIds) {
  using namespace std::chrono;
  DateTime wednesday = sys_days(year(2026) / 12 / 23) + 15h + 30min;
  DateTime monday = sys_days(year(2026) / 12 / 21);
  EXPECT_EQ(DateTimeExtensions::StartOfWeek(wednesday, Monday), monday);
  // The first moment of a Monday is its own start of the week, not that of the week before.
  EXPECT_EQ(DateTimeExtensions::StartOfWeek(monday, Monday), monday);
  // Half a second before the epoch is cut towards zero; rounding down would give -1.
  EXPECT_EQ(DateTimeExtensions::ToTimestamp(DateTime(-500ms)), 0);
  // 25h + 61min are 26h 1min, or one day and 2 hours: this is the hour part alone, while the next
  // call gives the whole span as a fraction.
  EXPECT_EQ(TimeExtensionsUtil::GetTimeLapsed(25h + 61min, HOUR), 2);
  EXPECT_EQ(TimeExtensionsUtil::GetTotalTimeLapsed(90min, HOUR), 1.5);

  Random random;
  // Seven seconds after the epoch show up in the prefix; the rest is left unchecked, as it may
  // differ from run to run.
  EXPECT_TRUE(RandomIdGenerator::GenerateNewId(FromUnixSeconds(7), random).starts_with("ID7-"));
  EXPECT_EQ(LanguageUtil::GetLanguageCode("Catalan"), "ES");
  EXPECT_EQ(LanguageUtil::GetLanguageCode("Portuguese"), "EN");
  EXPECT_EQ(IntExtensions::ToDotSeparated(1234567, "N0"), "1,234,567");
  EXPECT_EQ(IntExtensions::ToSpaceSeparated(1234567, "N0"), "1 234 567");
}

TEST(CurrencyConversor, WritesPricesAsPeopleWhoPayThemDo) {
  EXPECT_EQ(CurrencyConversor::ToString("jpy", 1200), CurrencyConversor::ToString("JPY", 1200));
  // Looks for the digits alone, which leaves the currency sign and its place open.
  EXPECT_NE(CurrencyConversor::ToString("JPY", 1200).find("1,200"), std::string::npos);
  EXPECT_EQ(CurrencyConversor::ToString("GBP", 3.99), "£3.99");
  // An unknown code yields this text instead of an exception.
  EXPECT_EQ(CurrencyConversor::ToString("XXY", 3.99), "FAIL");
}

}  // namespace
}  // namespace ambervine::core
