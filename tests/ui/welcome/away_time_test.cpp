/*
 * Fills the display of the time away with several models and checks its bar, its mark and its
 * text. The cases are written in hours and turned into seconds for the model.
 */
#include "ui/kit/kit_fixture.h"
#include "ui/welcome/welcome_menu.h"

namespace ambervine::ui {
namespace {

struct Welcome final : Screen {
  AwayTime& away = Add<AwayTime>("away");
};

TEST_F(Kit, ThePlayerSeesHowLongHeWasAway) {
  AwayTime& away = Show<Welcome>().away;
  constexpr int kHour = 3600;
  // The bar is the time away as a part of the longest limit, at most full: 1 of 8 hours is 0.125,
  // and 9 of 8 is 1. The mark shows while the limit is below the longest one.
  const struct {
    int elapsed, limit, most;  // hours
    bool hasNoAdsManager;
    float value;
    bool hasMark;
    const char* text;
  } kCases[] = {{1, 4, 8, false, 0.125f, true, "UI_AWAY_TIME_LIMIT"},
                {4, 4, 8, false, 0.5f, true, "UI_AWAY_TIME_LIMIT_REACHED"},
                {2, 8, 8, false, 0.25f, false, "UI_AWAY_TIME_LIMIT_FULL"},
                {9, 8, 8, true, 1, false, "UI_AWAY_TIME_LIMIT_REACHED_FULL"}};
  for (const auto& each : kCases) {
    away.Fill({.hasNoAdsManager = each.hasNoAdsManager,
               .timeElapsed = each.elapsed * kHour,
               .timeLimit = each.limit * kHour,
               .maxTimeLimit = each.most * kHour});
    EXPECT_FLOAT_EQ(away.bar.value, each.value) << each.text;
    EXPECT_EQ(away.mark.IsShown(), each.hasMark) << each.text;
    std::string wanted = engine.texts.Get(each.text, "UI");
    // Four characters are enough to tell that the right text was taken; further on, values have
    // replaced its placeholders.
    EXPECT_EQ(away.text.text.substr(0, 4), wanted.substr(0, 4)) << each.text;
    EXPECT_EQ(away.text.text.find('{'), std::string::npos) << away.text.text;
  }
  away.Fill({});
  EXPECT_FALSE(away.IsShown());
}

}  // namespace
}  // namespace ambervine::ui
