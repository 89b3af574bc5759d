/*
 * Checks a server clock that starts from a reference time and runs on with the wall clock of the
 * device, and the event it sends as seconds pass. The engine's clock is driven by hand: RunFor
 * lets time pass, while Shift makes the device clock jump.
 */
#include "kernel/time/server_time_controller.h"

#include <limits>

#include <gtest/gtest.h>

#include "engine/engine.h"

namespace ambervine::kernel {
namespace {

TEST(ServerTime, FollowsTheDeviceFromTheReferenceOn) {
  using namespace std::chrono_literals;
  Engine engine;
  engine.Services().Install<DIMessageBusInstaller>();
  engine.Services().Single<ServerTimeController>();
  auto& time = engine.Services().Get<ServerTimeController>();
  EXPECT_EQ(time.Time(), ToUnixSeconds(engine.wallClock.UtcNow()));

  time.SetServerReferenceTime(1'700'000'000);
  engine.RunFor(10);
  EXPECT_EQ(time.GetServerTimestamp(), 1'700'000'010);
  engine.wallClock.Shift(-1h);
  // The delta counts from the moment the reference was set, so a clock put back makes it negative:
  // 10 - 3600 = -3590.
  EXPECT_EQ(time.GetDelta(), 10 - 3600);

  // Part hours are cut towards zero: 330 minutes give 5 and -30 give 0, not -1.
  for (auto [offset, hours] : {std::pair{330min, 5}, {-180min, -3}, {-30min, 0}}) {
    engine.wallClock.SetLocalOffset(offset);
    EXPECT_EQ(time.GetHoursDifferenceWithServer(), hours);
  }
}

TEST(ServerTime, StaysWithinWhatItCanTell) {
  constexpr int kLast = std::numeric_limits<int>::max();
  Engine engine;
  engine.Services().Install<DIMessageBusInstaller>();
  engine.Services().Single<ServerTimeController>();
  auto& time = engine.Services().Get<ServerTimeController>();
  time.SetServerReferenceTime(kLast - 3);
  engine.RunFor(10);
  // The sum would be 7 above the largest int, so it is held at the limit.
  EXPECT_EQ(time.GetServerTimestamp(), kLast);
  engine.wallClock.Shift(std::chrono::hours(-1));
  // Only the told time is limited, not the time elapsed: kLast - 3 + 10 - 3600 still counts the 7
  // seconds that were cut off.
  EXPECT_EQ(time.GetServerTimestamp(), kLast - 3600 + 7);
  time.SetServerReferenceTime(-5);
  EXPECT_EQ(time.GetServerTimestamp(), 0);
  engine.wallClock.Shift(std::chrono::hours(-1));
  EXPECT_EQ(time.GetServerTimestamp(), 0);
}

TEST(ServerTime, TellsEverySecondOnce) {
  Engine engine;
  engine.Services().Install<DIMessageBusInstaller>();
  engine.Services().Single<ServerTimeController>();
  engine.Services().Start();
  int seconds = 0;
  Subscription subscription =
      engine.Services().Get<IMessageBus>().Subscribe<ServerTimeController::SecondElapsedEvent>(
          [&](const auto&) { ++seconds; });
  // This is 61 frames' worth per 12 seconds' twelfth, about 5.08 seconds, just past the fifth; one
  // event more or less is allowed.
  engine.RunFor(61 * 5 / 60.0);
  EXPECT_NEAR(seconds, 5, 1);
}

}  // namespace
}  // namespace ambervine::kernel
