/*
 * Checks that listening begins with SubscribeToEvents, isn't doubled by a second call, and ends
 * with UnSubscribeToEvents or, at the latest, with the listener's life.
 */
#include "ui/menus/event_subscriber.h"

#include <gtest/gtest.h>

namespace ambervine::ui {
namespace {

struct Ear final : EventSubscriber {
  Ear(Signal<int>& music, Signal<>& alarm) : _music(music) {
    // Begun outside SubscribeToEventsInternal, this outlasts UnSubscribeToEvents and ends when the
    // Ear is destroyed.
    Listen(alarm, [this] { ++alarms; });
  }
  void SubscribeToEventsInternal() override {
    Listen(_music, [this](int notes) { heard += notes; });
  }
  int heard = 0, alarms = 0;

 private:
  Signal<int>& _music;
};

TEST(EventSubscriber, HearsEachEventOnceHoweverOftenItSubscribes) {
  Signal<int> music;
  Signal<> alarm;
  {
    Ear ear(music, alarm);
    music.Notify(1);
    EXPECT_EQ(ear.heard, 0);
    ear.SubscribeToEvents();
    ear.SubscribeToEvents();
    music.Notify(1);
    EXPECT_EQ(ear.heard, 1);
    ear.UnSubscribeToEvents();
    music.Notify(1);
    EXPECT_EQ(ear.heard, 1);
    alarm.Notify();
    EXPECT_EQ(ear.alarms, 1);  // it began to listen to that by itself
  }
  EXPECT_TRUE(alarm.IsEmpty());
}

}  // namespace
}  // namespace ambervine::ui
