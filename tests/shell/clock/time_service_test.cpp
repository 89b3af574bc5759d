/*
 * Checks the game clock: how real seconds become game time, who is told about it, and how times
 * are written and converted. Times and durations are "unified" numbers of hours and minutes, so
 * 905 is 09:05 and 200 is two hours. One real second is four game minutes, which makes a day of
 * 360 seconds. The fixture installs the clock with a listener and a country that the tests can
 * read and change, and the lamps stand for scene elements that are switched by schedule.
 */
#include "shell/clock/time_service.h"

#include <gtest/gtest.h>

#include "engine/engine.h"
#include "kernel/login/geo_ip.h"

namespace ambervine::shell {
namespace {

// Writes down each call with its time, so that a test can compare the order as well as the number
// of calls.
struct Listener final : ITimeEventsListener {
  void OnGameMinuteElapsed(int time) override { heard += "minute" + std::to_string(time) + " "; }
  void OnGameHourElapsed(int time) override { heard += "hour" + std::to_string(time) + " "; }
  void OnGameDayElapsed(int time) override { heard += "day" + std::to_string(time) + " "; }
  std::string heard;
};

struct Country final : kernel::ICallGeoIp {
  const kernel::GeoIpResult& geoData() const override { return data; }
  void Localize(OnFound, std::function<void()>) override {}
  kernel::GeoIpResult data;
};

// Has one window within a day and one across midnight. `onStart` lets a test interfere while the
// clock is still going through its elements.
struct NightLamp final : Component, ITimeScheduled {
  std::vector<TimeSchedule> Schedule() const override { return schedule; }
  bool IsOnSchedule() const override { return isOn; }
  void Initialize() override {}
  void Dispose() override {}
  void OnTimeScheduleStart(int time) override {
    isOn = true;
    heard += "on" + std::to_string(time) + " ";
    if (onStart) onStart();
  }
  void OnTimeScheduleFinish(int time) override {
    isOn = false;
    heard += "off" + std::to_string(time) + " ";
  }
  std::vector<TimeSchedule> schedule{{900, 1700}, {2200, 200}};
  bool isOn = false;
  std::string heard;
  std::function<void()> onStart;
};

class GameClock : public testing::Test {
 protected:
  TimeService& InstallClock() {
    engine.Services().Install(ClockInstaller{{.countryCodesWithAMPMFormat = {"US"}}});
    engine.Services().Instance<ITimeEventsListener>(listener);
    engine.Services().Instance<kernel::ICallGeoIp>(country);
    return engine.Services().Get<TimeService>();
  }
  Engine engine;
  Listener listener;
  Country country;
  // Set up last, because `InstallClock` uses the engine, the listener and the country above.
  TimeService& clock = InstallClock();
};

TEST_F(GameClock, RunsADayInSixMinutes) {
  for (int frame = 0; frame < 6 * 60 * 60; ++frame) {
    clock.Tick(Clock::kFixedStep);
    // A game minute takes 15 frames. The check comes one tick later, which leaves room for
    // rounding.
    if (frame == 15) {
      EXPECT_EQ(std::exchange(listener.heard, ""), "minute1 ");
    }
    if (frame == 3 * 60 * 60) {
      EXPECT_EQ(clock.GameTime(), 1200);
      EXPECT_NEAR(clock.CyclePosition(), 0.5f, 1e-4);
    }
  }
  // At midnight the day is told first, then the hour, then the minute.
  EXPECT_TRUE(listener.heard.ends_with("minute2359 day0 hour0 minute0 "));
}

TEST_F(GameClock, StillRunsAfterAWeekOfPlay) {
  // A week of real minutes at 240 game minutes each is 1680 whole days, so the clock is back at 0.
  // A quarter of a second then adds one minute.
  clock.AdvanceGameTime(7 * 24 * 60 * 240);
  clock.Tick(0.25f);
  EXPECT_EQ(clock.GameTime(), 1);
}

TEST_F(GameClock, SaysOnceWhatAJumpHasChanged) {
  // Setting the time tells nobody; advancing it does.
  clock.SetGameTime(2330);
  EXPECT_EQ(listener.heard, "");
  // 23:30 and 95 minutes are 01:05. The jump passes two full hours, yet the listener hears of one,
  // with the time of arrival.
  clock.AdvanceGameTime(95);
  EXPECT_EQ(listener.heard, "day105 hour105 minute105 ");
}

TEST_F(GameClock, SwitchesElementsWithinTheirWindows) {
  auto& lamp = engine.scenes.Lasting().Create("lamp").Add<NightLamp>();
  clock.Register(lamp);
  // Registering twice has to count once, or the lamp would be switched twice.
  clock.Register(lamp);
  clock.SetGameTime(859);
  for (int minute = 0; minute < 24 * 60; ++minute) clock.AdvanceGameTime(1);
  // Both ends of a window lie outside it: at 900 the lamp is still off, and at 1700 it is off
  // again.
  EXPECT_EQ(lamp.heard, "on901 off1700 ") << "a window doesn't go past midnight";

  clock.Unregister(lamp);
  // 10:01 lies in the first window, so a lamp that was still registered would go on.
  clock.SetGameTime(1000);
  clock.AdvanceGameTime(1);
  EXPECT_EQ(lamp.heard, "on901 off1700 ");
}

TEST_F(GameClock, ElementsMayGoWhileItChecksThem) {
  std::vector<NightLamp*> lamps;
  for (int i = 0; i < 3; ++i) {
    lamps.push_back(&engine.scenes.Lasting().Create("lamp").Add<NightLamp>());
    clock.Register(*lamps.back());
  }
  // Lamp 2 has its turn before lamp 1 and takes it off the list, so lamp 1 must not be switched in
  // the same round.
  lamps[2]->onStart = [&] {
    clock.Unregister(*lamps[2]);
    clock.Unregister(*lamps[1]);
  };
  lamps[0]->onStart = [&] { lamps[0]->Object().Destroy(); };
  clock.SetGameTime(1000);
  clock.AdvanceGameTime(1);
  // Lamps 0 and 2 went on. Lamp 0 can still be read here, as a destroyed object lasts until the
  // next frame.
  EXPECT_EQ(lamps[0]->heard + lamps[1]->heard + lamps[2]->heard, "on1001 on1001 ");
  engine.Frame();  // the lamp is gone
  clock.SetGameTime(1800);
  // 18:01 is past the window that lamp 0 was on in. The clock must have dropped it, or it would
  // call an object that no longer exists.
  clock.AdvanceGameTime(1);
}

TEST_F(GameClock, WritesTimesAsThePlayersCountryDoes) {
  EXPECT_EQ(clock.ToReadableGameTime(905), "09:05");
  // The country may change after the clock was installed, as it is looked up when a time is
  // written.
  country.data.geoplugin_countryCode = "US";
  EXPECT_EQ(clock.ToReadableGameTime(905), "09:05 AM");
  EXPECT_EQ(TimeService::HourToAMPM(0, 0), "12:00 AM");
  EXPECT_EQ(TimeService::HourToAMPM(12, 30), "12:30 PM");
  EXPECT_EQ(TimeService::HourToAMPM(13, 5), "01:05 PM");
  // Negative minutes leave the minutes out.
  EXPECT_EQ(TimeService::HourToAMPM(7, -1), "07 AM");
}

TEST_F(GameClock, ConvertsDurations) {
  EXPECT_EQ(clock.ConvertFromRealDurationToUnifiedDuration(30), 200);
  // 375.5 * 4 = 1502 minutes, or 25 hours and 2 minutes. A duration may go past 2400, while a time
  // of day starts again at 0.
  EXPECT_EQ(clock.ConvertFromRealDurationToUnifiedDuration(375.5f), 2502);
  EXPECT_FLOAT_EQ(clock.ConvertUnifiedDurationToRealSeconds(230), 37.5f);
  auto& service = static_cast<TimeService&>(clock);
  EXPECT_EQ(service.ConvertFromRealDurationToSeparateUnits(375.5f),
            (TimeService::Units{.days = 1, .hours = 1, .minutes = 2}));

  EXPECT_EQ(TimeService::ConvertToUnifiedTime(24, 0), 0);
  EXPECT_EQ(TimeService::CalculateDuration(2300, 100), 200);
  // Ten minutes to ten and ten past ten are 20 minutes apart, where plain subtraction would give
  // 60.
  EXPECT_EQ(TimeService::CalculateDuration(950, 1010), 20);
  EXPECT_EQ(TimeService::AddUnifiedDurationToTime(2330, 100), 30);
  EXPECT_EQ(TimeService::AddDurationToDuration(2350, 115), 2505);
  EXPECT_EQ(TimeService::SubstractDurationToDuration(130, 45), 45);
  // A duration doesn't become negative.
  EXPECT_EQ(TimeService::SubstractDurationToDuration(100, 130), 0);
}

}  // namespace
}  // namespace ambervine::shell
