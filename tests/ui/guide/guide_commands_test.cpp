/*
 * Runs the tutorial commands that guide the player with a hand: clicking, pointing, scrolling and
 * setting a slider. The fixture puts up a small shelf with a slider and a list, and two hands, one
 * for widgets and one for objects of the world. A test launches a script, lets time pass, and
 * sends the event or moves the finger that the script waits for. It then looks at the hand, at the
 * locked selection and at whether the script is done. Targets that go away or never were there
 * must not keep a script waiting for ever.
 */
#include "engine/records/json.h"
#include "tutorial/script/script_stage.h"
#include "ui/guide/guide_installer.h"
#include "ui/kit/controls.h"
#include "ui/kit/kit_installer.h"
#include "ui/kit/scroll.h"
#include "ui/kit/style.h"
#include "ui/menus/screen.h"
#include "ui/pointers/hand_pointer.h"

namespace ambervine::ui {
namespace {

/// Scripts that lead to a few widgets and to a guest.
class GuidedScripts : public tutorial::ScriptStage {
 protected:
  struct Shelf final : Canvas {
    Slider& amount = Add<Slider>("amount");
    Scroll& list = Add<Scroll>("list");
    Box& entry = list.Add<Box>("entry");
  };

  GuidedScripts() {
    Container& services = engine.Services();
    services.Install<KitInstaller>();
    services.Install<TxtCommandsUseCasesInstaller>();
    Scene& scene = engine.scenes.Lasting();
    hand = AddScreen<HandPointer>(scene, "ScreenPointer");
    worldHand = AddScreen<HandPointer>(scene, "WorldPointer");
    services.Instance<IScreenPointerService>(*hand);
    services.Instance<IWorldPointerService>(*worldHand);
    // The entry is 500 high in a list of 200, which leaves the 300 to scroll that MoveLists counts
    // on.
    services.Get<Style>().Add(FromJson<Value>(R"({
        "Shelf": {"flow": "column", "across": "stretch", "pad": [0, 100, 0, 0]},
        "Shelf.amount": {"size": [0, 40]}, "Shelf.amount.knob": {"size": [40, 40]},
        "Shelf.list": {"size": [0, 200], "flow": "column", "across": "stretch"},
        "Shelf.entry": {"size": [0, 500]}})"));
    shelf = AddScreen<Shelf>(scene, "Shelf");
    shelf->Object().SetActive(true);
    // With 1 of 4 to begin with, the value 3 asked for by the scripts lies at 0.75 of the slider.
    shelf->amount.SetAmount(1, 4);
    engine.RunFor(0.1);
  }
  static bool IsShown(const Ref<HandPointer>& pointer) {
    // A hand that is still fading counts as shown, so the tests let the fade pass before they
    // expect it gone.
    return pointer->Object().IsActive() && pointer->Object().GetElementGroup()->opacity > 0;
  }
  Ref<HandPointer> hand, worldHand;
  Ref<Shelf> shelf;
};

TEST_F(GuidedScripts, WaitForTheEventOfATarget) {
  // The second word names the event to wait for. Sending the name of the target, as done below,
  // isn't enough then.
  Launch("CLICK Shelf/entry OPENED x (10,20,0) 1");
  engine.RunFor(0.2);
  EXPECT_TRUE(IsShown(hand));
  EXPECT_EQ(selection.locked, "entry");
  // The list is held still while the hand points into it, so that the entry can't be scrolled away
  // from under the hand.
  EXPECT_TRUE(shelf->list.isStill);
  Send("Shelf/entry");
  engine.RunFor(0.2);
  EXPECT_FALSE(isDone);
  Send("OPENED");
  EXPECT_EQ(selection.locked, "PerritoBonito123");
  engine.RunFor(0.4);
  EXPECT_TRUE(isDone) << "as soon as the hand on the screen has gone";
  EXPECT_FALSE(IsShown(hand));
  EXPECT_FALSE(shelf->list.isStill);

  // With "_" for the event, the name of the target itself ends the wait. Without a hand the list
  // stays free, but the selection is locked all the same.
  Launch("CLICK entry _ NO_POINTER");
  engine.RunFor(0.2);
  EXPECT_FALSE(IsShown(hand));
  EXPECT_FALSE(shelf->list.isStill);
  EXPECT_EQ(selection.locked, "entry");
  Send("entry");
  engine.RunFor(0.4);
  EXPECT_TRUE(isDone);

  Ref<SceneObject> guest = engine.scenes.Lasting().Create("GUEST");
  Launch("CLICK GUEST SERVED FOLLOW");
  engine.RunFor(0.5);
  EXPECT_EQ(selection.locked, "GUEST") << "the hand isn't there yet, but a finger may be";
  Send("SERVED");
  engine.RunFor(0.4);
  EXPECT_TRUE(isDone);
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(GuidedScripts, LookAgainForATargetThatGoes) {
  SceneObject& zone = engine.scenes.Lasting().Create("TABLE");
  Launch("CLICK TABLE SERVED\nWAIT 0");
  engine.RunFor(1.2);
  EXPECT_TRUE(IsShown(worldHand));
  // The hand goes with its target, but the command keeps looking and takes a new object of the
  // same name. Half a second without a target is thus no failure.
  zone.Destroy();
  engine.RunFor(0.5);
  EXPECT_FALSE(IsShown(worldHand));
  engine.scenes.Lasting().Create("TABLE");
  engine.RunFor(1.2);
  EXPECT_TRUE(IsShown(worldHand));
  EXPECT_EQ(selection.locked, "TABLE");
  Send("SERVED");
  engine.RunFor(0.5);
  EXPECT_TRUE(isDone);
  EXPECT_EQ(log.Count(LogLevel::Error), 0);

  for (const char* line : {"CLICK entry NEVER", "SLIDER_VALUE amount 3"}) {
    Launch(line);
    engine.RunFor(1);
    // This time the target doesn't come back, so the command has to give up within 3 seconds and
    // log an error.
    shelf->Object().SetActive(false);
    EXPECT_TRUE(engine.RunUntil([this] { return isDone; }, 3)) << line;
    engine.RunFor(0.3);
    EXPECT_FALSE(IsShown(hand)) << line;
    // The next turn needs its target in place again.
    shelf->Object().SetActive(true);
    engine.RunFor(0.1);
  }
  EXPECT_TRUE(log.Has(LogLevel::Error, "#TUTORIAL# Target with name entry not found"));
  EXPECT_TRUE(log.Has(LogLevel::Error, "#TUTORIAL# Target with name amount not found"));
}

TEST_F(GuidedScripts, PointUntilTheyAreToldToStop) {
  Play("POINT entry");
  EXPECT_TRUE(IsShown(hand));
  // The script itself is over at once; only the hand stays until it is told to hide, which takes
  // the quarter of a second measured below.
  engine.RunFor(5);
  EXPECT_TRUE(IsShown(hand));
  EXPECT_NEAR(Play("POINT HIDE"), 0.25, 0.05);
  EXPECT_FALSE(IsShown(hand));

  Launch("CLICK entry NEVER");
  engine.RunFor(0.5);
  // NEVER isn't sent, so nothing but the start of this script can take the hand away.
  Play("WAIT 0.3");
  EXPECT_FALSE(IsShown(hand)) << "another script has begun";
}

TEST_F(GuidedScripts, MoveLists) {
  ASSERT_EQ(shelf->list.Range(), 300);
  // The first number counts from the end of the list, the second is the seconds it takes: 300 * (1
  // - 0.25) = 225. Without a second number it takes one second, and 1 leads back to the start.
  EXPECT_NEAR(Play("SCROLL list 0.25 0.5"), 0.5, 0.05);
  EXPECT_NEAR(shelf->list.Position(), 225, 0.5);
  EXPECT_NEAR(Play("SCROLL list 1"), 1, 0.05);
  EXPECT_EQ(shelf->list.Position(), 0);
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(GuidedScripts, WaitForTheValueOfASlider) {
  Slider& slider = shelf->amount;
  Launch("SLIDER_VALUE amount 3");
  engine.RunUntil([&] { return IsShown(hand); });
  engine.RunFor(3.3);
  // Finds the ring anew at each call, in the measures of the view, so that it can be compared with
  // a place on the slider.
  auto ring = [&] {
    return hand->Object().Find("ring")->Get<Box>()->GetRect({View::kWidth, View::kHeight}).Center();
  };
  EXPECT_NEAR(ring().x, slider.PlaceOf(0.75f).x, 1) << "shows where to";
  engine.RunFor(0.8);
  EXPECT_FALSE(IsShown(hand));
  engine.RunFor(1.5);
  EXPECT_TRUE(IsShown(hand)) << "and again";

  // Half of the slider is 2, not yet the 3 that is waited for.
  engine.input.Press(slider.PlaceOf(0.5f));
  engine.RunFor(0.1);
  EXPECT_FALSE(isDone);
  engine.input.MoveTo(slider.PlaceOf(0.75f));
  engine.RunFor(0.1);
  EXPECT_TRUE(isDone);
  // At the end of the slider a finger that still held the knob would make it 4.
  engine.input.MoveTo(slider.PlaceOf(1));
  engine.RunFor(0.1);
  engine.input.Release();
  engine.RunFor(0.3);
  EXPECT_EQ(slider.Amount(), 3) << "the finger has lost it";
  EXPECT_FALSE(IsShown(hand));

  EXPECT_LT(Play("SLIDER_VALUE amount 3"), 0.05) << "it is there already";
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(GuidedScripts, GoOnWithoutWhatIsMissing) {
  // Each line is paired with the error it must leave in the log. They cover targets that aren't
  // found, a target of the wrong kind and words that can't be read as numbers.
  const std::pair<const char*, const char*> lines[] = {
      {"CLICK nothing", "#TUTORIAL# Target with name nothing not found"},
      {"POINT nothing", "Command targetable: target not found nothing"},
      {"SCROLL nothing 1", "Command targetable: target not found nothing"},
      {"SLIDER_VALUE nothing 1", "#TUTORIAL# Target with name nothing not found"},
      {"SLIDER_VALUE entry 1", "#TUTORIAL# Target with name entry do not have a slider"},
      {"CLICK entry x x (0,0,0) soft", "is no whole number"},
      {"POINT entry (0,0,0) FOLLOW", "is no whole number"},
      {"SLIDER_VALUE amount most", "is no whole number"},
      {"SCROLL list down", "it has a word for a number"},
      {"OVERLAY SHOW NO_WAIT", "is no duration"}};
  for (const auto& [line, message] : lines) {
    double seconds = Play(line);
    EXPECT_GE(seconds, 0) << line;
    // A command that can't do its work has to end at once, so that the script goes on.
    EXPECT_LT(seconds, 0.1) << line;
    EXPECT_TRUE(log.Has(LogLevel::Error, message)) << line;
  }
  EXPECT_LT(Play("SCROLL entry 1"), 0.1) << "it has no list";
}

}  // namespace
}  // namespace ambervine::ui
