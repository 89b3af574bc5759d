/*
 * Checks which taps an input filter lets through to buttons and which of its two callbacks
 * follows. Buttons and filter write into one string, so each expectation shows both who was called
 * and in what order. The steps build on each other: the filter's lock and chosen object carry over
 * from one tap to the next.
 */
#include "ui/input/filtered_input_module.h"

#include <gtest/gtest.h>

#include "engine/engine.h"
#include "ui/kit/button.h"

namespace ambervine::ui {
namespace {

TEST(FilteredInput, LetsOnlyTheChosenObjectBeTouched) {
  Engine engine;
  Scene& scene = engine.scenes.Lasting();
  auto& filter = scene.Create("Input").Add<FilteredInputModule>();
  std::string heard;
  filter.onTouchHandled = [&] { heard += "handled "; };
  filter.onTouchUnhandled = [&] { heard += "unhandled "; };
  std::vector<Subscription> subscriptions;
  auto addButton = [&](const char* name, float y) {
    Button& button = scene.Create(name).Add<Button>();
    button.position = Vector2(50, y + 50);
    button.size = {100, 100};
    subscriptions.push_back(button.onClick.Subscribe([&, name] {
      heard += std::string(name) + " ";
      // Locks the filter in the middle of the very tap that it has let through. That tap must
      // still end as handled, and the next one is refused.
      if (filter.ClickableObject() == "buy") filter.Lock();  // what it does then doesn't count
    }));
  };
  addButton("buy", 0);
  addButton("help", 100);
  auto tap = [&](float y) {
    engine.input.Tap({50, y});
    engine.RunFor(0.1);
    // Hands over what was heard and empties it, so a tap isn't judged by the one before.
    return std::exchange(heard, "");
  };
  EXPECT_EQ(tap(50), "buy handled ");
  EXPECT_EQ(tap(150), "help handled ");
  EXPECT_EQ(tap(250), "unhandled ") << "nothing is there";

  filter.SetClickableObject("buy");
  EXPECT_EQ(tap(150), "unhandled ");
  EXPECT_EQ(tap(50), "buy handled ");
  EXPECT_EQ(tap(50), "unhandled ") << "locked now";
  // Objects in this list get their click even while the filter is locked, but neither callback
  // follows.
  filter.clickableWithoutCallbackObjects = {"help"};
  EXPECT_EQ(tap(150), "help ");
  filter.Unlock();
  EXPECT_EQ(tap(50), "buy handled ");

  filter.clickableWithoutCallbackObjects.clear();
  filter.Unlock();
  EXPECT_EQ(tap(150), "unhandled ")
      << "a menu that has moved doesn't free what a script has locked";
  filter.Unlock();
  // Chooses the object itself, not its name, and looks it up before a second "help" exists.
  filter.SetClickableObject(*engine.scenes.FindByName("help"));
  scene.Create("help").Add<Button>().size = {100, 100};
  EXPECT_EQ(tap(150), "help handled ");
  EXPECT_EQ(tap(50), "unhandled ") << "another one of that name lies there";
}

}  // namespace
}  // namespace ambervine::ui
