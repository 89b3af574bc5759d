#include <chrono>

#include <gtest/gtest.h>

#include "app/application.h"
#include "economy/currencies/currency_service.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/storage/files.h"
#include "ui/player.h"

namespace ambervine::app {
namespace {

/// One start of the program, some hours after the first.
struct Start {
  Start(const Path& folder, int hours) : engine({.dataFolder = folder}) {
    engine.wallClock.Shift(std::chrono::hours(hours));
    application.Start();
  }
  ~Start() { engine.scenes.NotifyQuit(); }
  double Money() {
    return engine.scenes.Find("Game")
        ->Services()
        .Get<economy::ICurrencyService>()
        .MoneyController()
        .GetAmount();
  }

  LogCapture log;
  Engine engine;
  Application application{engine};
  ui::Player player{engine};
};

TEST(TimeAway, IsPaidOnceWhenThePlayerTakesIt) {
  TemporaryFolder folder;
  double before = 0;
  {
    Start first(folder.GetPath(), 0);
    first.player.WaitUntil([&] { return first.player.IsHome(); }, 30);
    before = first.Money();
  }
  for (int start = 0; start < 2; ++start) {  // killed before he takes it, it is there again
    Start second(folder.GetPath(), 3);
    second.player.WaitFor("WelcomeMenu/claim", 30);
    EXPECT_EQ(second.Money(), before);
  }
  double after = 0;
  {
    Start third(folder.GetPath(), 3);
    third.player.Tap("WelcomeMenu/claim");
    third.player.WaitUntil([&] { return third.Money() >= before + 10; }, 10);
    third.player.WaitUntilHome();
    third.engine.RunFor(5);
    after = third.Money();
    EXPECT_EQ(third.log.Count(LogLevel::Error), 0);
  }
  Start fourth(folder.GetPath(), 3);
  fourth.player.WaitUntil([&] { return fourth.player.IsHome(); }, 30);
  EXPECT_GE(fourth.Money(), after);
  EXPECT_FALSE(fourth.player.CanTap("WelcomeMenu/claim"));
}

}  // namespace
}  // namespace ambervine::app
