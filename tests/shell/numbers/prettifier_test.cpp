/*
 * Checks how amounts of money and other numbers become short text, mostly as pairs of input and
 * expected output. PrettifierUtils picks the digits, the unit and the sign, PrettifierService
 * offers shorter forms, and a tween drives the text and colour of a changing balance.
 */
#include <limits>

#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/texts/culture.h"
#include "engine/tweens/tweens.h"
#include "shell/numbers/prettifier_service.h"
#include "shell/numbers/prettifier_utils.h"

namespace ambervine::shell {
namespace {

TEST(PrettyNumbers, GetAUnitWhenTheyAreLarge) {
  Engine engine;
  PrettifierUtils utils(engine.texts);
  using enum PrettifierUtils::FORMAT;
  // Format A keeps plain digits up to 99,999,999, format B up to 999,999. A unit then lasts until
  // the next one would reach 10: 1.5e9 is still "1,500.00M", while 1.2e10 becomes "12.00B". 999.96
  // rounds to "1000" without a comma, unlike 1000 itself, and a large negative amount gets no
  // unit.
  const struct {
    double money;
    PrettifierUtils::FORMAT format;
    const char* text;
  } cases[] = {
      {999.96, A, "1000"},
      {1000, A, "1,000"},
      {99'999'999, A, "99,999,999"},
      {100'000'000, A, "100.00M"},
      {999'999'999.995, A, "1,000.00M"},
      {999'999, B, "999,999"},
      {1'000'000, B, "1.00M"},
      {1.5e9, A, "1,500.00M"},
      {1.2e10, A, "12.00B"},
      {1e12, A, "1,000.00B"},
      {1e13, A, "10.00T"},
      {-250'000'000, A, "-250,000,000"},
  };
  for (const auto& test : cases) {
    EXPECT_EQ(utils.ToReadableMoney(test.money, test.format, true), test.text);
  }
  EXPECT_EQ(utils.ToReadableMoney(1e130, A, true), engine.texts.Get("CM_A_LOT", "COMMON"));
  // With the last argument false the unit is the text from the COMMON table and not the letter M.
  EXPECT_EQ(utils.ToReadableMoney(2e8, A, false),
            "200.00" + engine.texts.Get("CM_MILLIONS", "COMMON"));
  EXPECT_DOUBLE_EQ(PrettifierUtils::MinimizeValue(5.2e9), 5.2);
  constexpr double infinity = std::numeric_limits<double>::infinity();
  // Infinity stays infinite however often it is divided, so it has to come back as it is.
  EXPECT_EQ(PrettifierUtils::MinimizeValue(infinity), infinity);
  // Zero counts as a gain and gets a plus.
  EXPECT_EQ(utils.ToReadableMoneyDelta(0, A, true), "+0");
  EXPECT_EQ(utils.ToReadableMoneyDelta(-5, A, true), "-5");

  auto service = engine.Services().Make<PrettifierService>();
  // 16,777,217 is the first whole number a float cannot hold, so the result shows that this way
  // goes through a float. Prettify keeps the largest int exactly.
  EXPECT_EQ(service->ToShortPrettyNumber(16'777'217), "16,777,216");
  EXPECT_EQ(service->Prettify(2'147'483'647), 2'147'483'647);
  EXPECT_EQ(service->ToPercentage(0.153f, "N0"), "15%");
  EXPECT_DOUBLE_EQ(PrettifierService::ConvertToShortNumber(-12), -12);
  // The divisor grows with the number: 120 / 10, 123,456 / 1,000 and 1,234,567 / 100,000.
  EXPECT_DOUBLE_EQ(PrettifierService::ConvertToShortNumber(120), 12);
  EXPECT_DOUBLE_EQ(PrettifierService::ConvertToShortNumber(123'456), 123.456);
  EXPECT_DOUBLE_EQ(PrettifierService::ConvertToShortNumber(1'234'567), 12.34567);
}

TEST(PrettyNumbers, CountUpInTheirColours) {
  Engine engine;
  const Color gain{0, 1, 0, 1}, loss{1, 0, 0, 1};
  std::string text;
  Color color;
  PrettifierUtils(engine.texts)
      .DOMoneyBalance(
          engine.tweens,
          [&](std::string now, Color itsColor) {
            text = std::move(now);
            color = itsColor;
          },
          -1000, 1000, gain, loss, 1, PrettifierUtils::FORMAT::A, true);
  engine.RunFor(0.1);
  EXPECT_EQ(text.front(), '-');
  EXPECT_EQ(color, loss);
  // 1.1 seconds in all, past the one second of the tween, so the end value is shown exactly.
  engine.RunFor(1);
  EXPECT_EQ(text, "+1,000");
  EXPECT_EQ(color, gain);
}

}  // namespace
}  // namespace ambervine::shell
