/*
 * Checks the order of delivery, changes during delivery, failing handlers and disposal on a local
 * and a global message bus. The handlers append to one text, so a single comparison shows who was
 * called and in what order.
 */
#include "kernel/bus/message_bus.h"

#include <stdexcept>

#include <gtest/gtest.h>

namespace ambervine::kernel {
namespace {

struct Bell : IMessageBusEvent {
  explicit Bell(int times) : times(times) {}
  int times;
};
struct Door : IMessageBusEvent {};

class Buses : public testing::Test {
 protected:
  std::function<void(const Bell&)> Write(std::string text) {
    return [this, text](const Bell&) { heard += text; };
  }
  // Installs the buses in its constructor, because the references below are initialized from the
  // container right after it.
  struct BusContainer : Container {
    BusContainer() { Install<DIMessageBusInstaller>(); }
  } container;
  MessageBus& local = container.Get<MessageBus>();
  IMessageBusGlobalSubscriber& both = container.Get<IMessageBusGlobalSubscriber>();
  std::string heard;
};

TEST_F(Buses, EventsReachTheGlobalBusFirst) {
  auto a = both.Subscribe<Bell>(Write("local "));
  auto b = both.SubscribeToGlobalBus<Bell>(Write("global "));
  auto c = both.Subscribe<Door>([&](const Door&) { heard += "door "; });
  both.Notify(Bell(1));
  EXPECT_EQ(heard, "global local ");
  // A notice through IMessageBus stays on the local bus, so only "local " is added.
  container.Get<IMessageBus>().Notify(Bell(1));
  EXPECT_EQ(heard, "global local local ");
  // The handlers of Bell and Door on the local bus; the global one isn't counted.
  EXPECT_EQ(local.Count(), 2);
  c.End();
  EXPECT_EQ(local.Count(), 1);
  EXPECT_FALSE(local.Contains<Door>());
}

TEST_F(Buses, HandlersMayComeAndGoDuringDelivery) {
  // Declared ahead of the handlers, since the first one ends two of them and fills the third.
  Subscription first, second, late;
  first = local.Subscribe<Bell>([&](const Bell& bell) {
    heard += std::to_string(bell.times);
    first.End();
    second.End();
    late = local.Subscribe<Bell>(Write("late"));
  });
  second = local.Subscribe<Bell>(Write("second"));
  local.Notify(Bell(7));
  EXPECT_EQ(heard, "7") << "who has gone hears no more, who has come hears the next one";
  local.Notify(Bell(8));
  EXPECT_EQ(heard, "7late");
}

TEST_F(Buses, AHandlerThatFailsIsDropped) {
  auto bad = local.Subscribe<Bell>([&](const Bell&) {
    heard += "bad ";
    throw std::runtime_error("cracked");
  });
  auto good = local.Subscribe<Bell>(Write("good "));
  local.Notify(Bell(1));
  local.Notify(Bell(1));
  // The bus catches the exception and goes on to the next handler; the second notice no longer
  // reaches the failed one.
  EXPECT_EQ(heard, "bad good good ");
}

TEST_F(Buses, ADisposedBusIsSilent) {
  auto early = local.Subscribe<Bell>(Write("x"));
  local.Dispose();
  // Subscribing, notifying and ending remain possible after Dispose, without effect.
  auto late = local.Subscribe<Bell>(Write("y"));
  both.Notify(Bell(1));
  early.End();
  EXPECT_EQ(heard, "");
}

}  // namespace
}  // namespace ambervine::kernel
