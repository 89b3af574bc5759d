/*
 * Checks the ready-made widgets by what can be noticed from outside: which parts are shown, how
 * wide or faint they are, and who is told of a change. Several tests write events into a string or
 * a list and compare the whole of it, so that a call too many or in the wrong order fails as well.
 * Where a test provokes an error on purpose, it sets expectedErrors to match.
 */
#include <gmock/gmock.h>

#include "shell/screens/ui_ports.h"
#include "ui/kit/background_parallax.h"
#include "ui/kit/common.h"
#include "ui/kit/controls.h"
#include "ui/kit/indicator.h"
#include "ui/kit/kit_fixture.h"
#include "ui/kit/progress.h"
#include "ui/kit/scroll_row.h"
#include "ui/kit/selectable_group.h"
#include "ui/kit/state_widgets.h"

namespace ambervine::ui {
namespace {

using testing::ElementsAre;

struct Dishes final : Screen {
  ScrollWidgetsDisplayer<Chip>& row = Add<ScrollWidgetsDisplayer<Chip>>("row");
  std::vector<float> Opacities() const {
    std::vector<float> all;
    for (int i = 0; i < row.list.Count(); ++i) {
      all.push_back(row.list[i].Object().GetElementGroup()->opacity);
    }
    return all;
  }
};

TEST_F(Kit, ARowHasArrowsWhenItDoesNotFitAndDimsWhatIsOutside) {
  style->Add(FromJson<Value>(R"({"Dishes": {"flow": "column", "across": "stretch"},
      "Dishes.row.list.line": {"size": [200, 60]}})"));
  Dishes& dishes = Show<Dishes>();
  std::vector<Chip::Model> models(2);
  dishes.row.ShowWidgets(models);
  engine.RunFor(0.1);
  EXPECT_FALSE(dishes.row.toEnd.IsShown());
  EXPECT_EQ(dishes.row.scroll.Range(), 0);

  // Five chips of 200 points with gaps of 8 make 1032, which is 492 more than the view of 540. The
  // third goes from 416 to 616 and is partly inside, so it keeps its full opacity, while the
  // fourth starts at 624 and is dimmed.
  constexpr float kView = View::kWidth;
  models.resize(5);
  dishes.row.ShowWidgets(models);
  engine.RunFor(0.1);
  EXPECT_EQ(dishes.row.scroll.Range(), 1032 - kView);
  EXPECT_FALSE(dishes.row.toStart.IsShown());
  EXPECT_THAT(dishes.Opacities(), ElementsAre(1, 1, 1, 0.5f, 0.5f));
  engine.input.Tap(dishes.row.toEnd.GetRect(engine.view.Size()).Center());
  engine.RunFor(0.3);
  EXPECT_EQ(dishes.row.scroll.Position(), dishes.row.scroll.Range());
  EXPECT_FALSE(dishes.row.toEnd.IsShown());
  EXPECT_THAT(dishes.Opacities(), ElementsAre(0.5f, 0.5f, 1, 1, 1));

  // The second chip starts at 200 + 8 = 208. The fourth ends at 3 * 208 + 200 = 824, and the 10 is
  // room left after it.
  dishes.row.scroll.MoveToTopOf(dishes.row.list[1], 0.1f);
  engine.RunFor(0.3);
  EXPECT_EQ(dishes.row.scroll.Position(), 208);
  dishes.row.scroll.MoveToBottomOf(dishes.row.list[3], 10, 0.1f);
  engine.RunFor(0.3);
  EXPECT_EQ(dishes.row.scroll.Position(), 824 + 10 - kView);
}

// The sign finds this on its own object by its interface, so the test can switch the three answers
// one by one.
struct AllConditions final : Component, IIndicatorConditions {
  bool isTakingPlace = false, isNew = false, canAct = false;
  bool IsActionTakingPlace() const override { return isTakingPlace; }
  bool HasNewActions() const override { return isNew; }
  bool HasActionsToPerform() const override { return canAct; }
};

struct Signs final : Screen {
  Indicator& sign = Add<Indicator>("sign");
  Indicator& employee = Add<Indicator>("employee");
  // Joins the names of the visible parts, so two of them shown at once would give a longer string
  // and fail.
  static std::string ShownIn(const Indicator& indicator) {
    std::string shown;
    for (const Widget* part : indicator.Parts()) {
      if (part->IsShown()) shown += part->Object().Name();
    }
    return shown;
  }
};

struct NewPeople final : INewsService {
  std::string id = "7";
  bool IsNew(const std::string& asked) const override { return asked == id; }
};

TEST_F(Kit, AnIndicatorShowsWhatMattersMost) {
  // The instance is registered under its own type and as INewsService, so an id changed through
  // the first is seen by whoever asks through the second.
  engine.Services().Single<NewPeople, NewPeople, INewsService>();
  Signs& signs = Show<Signs>();
  signs.sign.Refresh();
  EXPECT_EQ(Signs::ShownIn(signs.sign), "");
  auto& conditions = signs.sign.Object().Add<AllConditions>();
  // Each row takes away the most pressing reason of the row before, which shows the order: what is
  // under way, then what is new, then what could be done.
  const struct {
    bool isTakingPlace, isNew, canAct;
    const char* shown;
  } kCases[] = {{true, true, true, "performingAction"},
                {false, true, true, "newActions"},
                {false, false, true, "actionsToPerform"},
                {false, false, false, ""}};
  for (const auto& each : kCases) {
    conditions.isTakingPlace = each.isTakingPlace;
    conditions.isNew = each.isNew;
    conditions.canAct = each.canAct;
    signs.sign.Refresh();
    EXPECT_EQ(Signs::ShownIn(signs.sign), each.shown);
  }
  signs.employee.Object().Add<EmployeeIndicatorConditions>().EmployeeId = "7";
  signs.employee.Refresh();
  EXPECT_EQ(Signs::ShownIn(signs.employee), "newActions");
  engine.Services().Get<NewPeople>().id = "8";
  signs.employee.Refresh();
  EXPECT_EQ(Signs::ShownIn(signs.employee), "");
}

struct Option final : AmbervineSelectableWidget {};
struct Options final : Screen {
  SelectableWidgetGroup<Option> group{*this};
  std::string Selected() const {
    std::string all;
    for (int i = 0; i < group.Count(); ++i) all += group[i].IsSelected() ? "x" : "-";
    return all;
  }
};

TEST_F(Kit, AGroupHasOneCurrentWidget) {
  Options& options = Show<Options>();
  options.group.SelectFirst(true);
  EXPECT_EQ(options.group.Current(), nullptr) << "of none";
  for (int i = 0; i < 3; ++i) options.group.Create();
  EXPECT_EQ(options.Selected(), "---");
  options.group.SelectFirst(true);
  EXPECT_EQ(options.Selected(), "x--");
  EXPECT_GT(options.group[0].offset.y, 0) << "pressed down";
  options.group.SetSelected(2, false);
  EXPECT_EQ(options.Selected(), "--x");
  // The offsets need time here, whereas SelectFirst(true) above had pressed the widget down before
  // a frame ran.
  engine.RunFor(0.2);
  EXPECT_EQ(options.group[0].offset.y, 0);
  EXPECT_GT(options.group[2].offset.y, 0);
  // An index outside the group logs an error and leaves the third widget selected.
  options.group.SetSelected(7, false);
  expectedErrors = 1;
  EXPECT_EQ(options.group.Current(), &options.group[2]);
  // A condition may select several widgets. The current one is then the last that matched, here
  // index 1, and null when none did.
  options.group.SetSelected([&](const Option& one) { return &one != &options.group[2]; }, true);
  EXPECT_EQ(options.Selected(), "xx-");
  EXPECT_EQ(options.group.Current(), &options.group[1]);
  options.group.SetSelected([](const Option&) { return false; }, true);
  EXPECT_EQ(options.group.Current(), nullptr);
  Option* first = &options.group[0];
  // Clear keeps the widgets for later, so Create hands out the first again and the screen still
  // has 3 parts instead of 4.
  options.group.Clear();
  EXPECT_EQ(&options.group.Create(), first) << "used again";
  EXPECT_EQ(options.Parts().size(), 3u);
}

// Writes down what happens to it: +id on entering, -id on leaving, and the id with the model on a
// refresh. The string belongs to somebody else, and told must be set before the face is entered,
// since it is written through unchecked.
struct ChestFace final : StateWidget<int> {
  std::string id;
  std::string* told = nullptr;
  std::string StateID() const override { return id; }
  void Refresh() override { *told += id + std::to_string(Model()) + " "; }
  void OnStateEnter() override { *told += "+" + id + " "; }
  void OnStateExit() override { *told += "-" + id + " "; }
};
// Two faces share the id "open", so that the test can see that just the first of them is used.
struct Chest final : WidgetWithStates<int> {
  std::string told;
  Chest() {
    for (const char* id : {"closed", "open", "open"}) {
      auto& face = Add<ChestFace>(id);
      face.id = id;
      face.told = &told;
    }
  }
  // Empties the log as it returns it, so the next check sees only what came since.
  std::string Told() { return std::exchange(told, ""); }

 protected:
  void RefreshData() override { SetState(Model() > 0 ? "open" : "closed"); }
};
struct ChestOwner {
  int opened = 0;
};
struct TellingFace final : StateWidgetWithListener<int, ChestOwner> {
  std::string StateID() const override { return "telling"; }
  void Refresh() override { ++_listener->opened; }
};
struct TellingChest final : WidgetWithStatesAndListener<int, ChestOwner> {
  ChestFace& silent = Add<ChestFace>("silent");
  TellingFace& telling = Add<TellingFace>("telling");

 protected:
  void RefreshData() override { SetState("telling"); }
};

TEST_F(Kit, OnlyFacesThatTakeAListenerGetIt) {
  ChestOwner owner;
  struct Telling final : Screen {
    TellingChest& chest = Add<TellingChest>("chest");
  };
  TellingChest& chest = Show<Telling>().chest;
  // The listener has to be there before Fill, because the refresh of the telling face counts in it
  // without a check for null.
  chest.SetListener(&owner);
  chest.Fill(1);
  EXPECT_EQ(owner.opened, 1);
  EXPECT_FALSE(chest.silent.IsShown());
}

struct Chests final : Screen {
  Chest& chest = Add<Chest>("chest");
};

TEST_F(Kit, AWidgetHasOneFaceAtATime) {
  Chest& chest = Show<Chests>().chest;
  // A change of state leaves the old face, enters the new one and then refreshes it. From 3 to 4
  // the chest stays open, so there is just the refresh.
  chest.Fill(0);
  EXPECT_EQ(chest.Told(), "+closed closed0 ");
  EXPECT_TRUE(chest.IsFirstTimeStateSet());
  chest.Fill(3);
  EXPECT_EQ(chest.Told(), "-closed +open open3 ");
  EXPECT_FALSE(chest.IsFirstTimeStateSet());
  EXPECT_FALSE(chest.Parts()[0]->IsShown());
  EXPECT_TRUE(chest.Parts()[1]->IsShown());
  EXPECT_FALSE(chest.Parts()[2]->IsShown()) << "the first of that name";
  chest.Fill(4);
  EXPECT_EQ(chest.Told(), "open4 ");
  // An unknown name must not leave the current face: there is an error, but no "-open" in the log.
  chest.SetState("burning");
  expectedErrors = 1;
  EXPECT_EQ(chest.Told(), "");
  // Hiding drops the state without an exit, so the next Fill enters "open" anew although it was
  // the last one.
  chest.SetShown(false);
  chest.SetShown(true);
  chest.Fill(4);
  EXPECT_EQ(chest.Told(), "+open open4 ");
  EXPECT_TRUE(chest.IsFirstTimeStateSet());
}

struct Rings final : Screen {
  ProgressCooldownWidget& ring = Add<ProgressCooldownWidget>("ring");
  BackgroundParallax& pattern = Add<BackgroundParallax>("pattern");
};

TEST_F(Kit, ARingClosesUntilItIsReady) {
  Rings& rings = Show<Rings>();
  // 12 of 30 seconds have passed, which makes 0.4.
  rings.ring.SetRemainingSeconds(18, 30);
  EXPECT_FLOAT_EQ(rings.ring.Fill(), 0.4f);
  EXPECT_EQ(rings.ring.cooldown.text, "18s");
  rings.ring.SetRemainingSeconds(0, 30);
  EXPECT_EQ(rings.ring.cooldown.text, "Ready!");
  EXPECT_EQ(rings.ring.state, State::Done);
  // A whole of 0 seconds gives an empty ring instead of a division by zero.
  rings.ring.SetRemainingSeconds(5, 0);
  EXPECT_EQ(rings.ring.Fill(), 0);
  rings.ring.SetShown(false);
  rings.ring.SetRemainingSeconds(0, 30);
  EXPECT_EQ(rings.ring.cooldown.text, "5s") << "hidden";
}

TEST_F(Kit, APatternDriftsForEver) {
  BackgroundParallax& pattern = Show<Rings>().pattern;
  pattern.speed = {0.5f, -0.25f};
  Vector2 before = pattern.Offset();
  // In 3 seconds x goes on by 1.5, of which the whole 1 falls away and 0.5 remains. y goes by
  // -0.75 and must come round into the range from 0 to below 1 rather than turn negative.
  pattern.Tick(3);
  EXPECT_NEAR(pattern.Offset().x, before.x + 0.5f, 0.001);
  EXPECT_GE(pattern.Offset().y, 0);
  EXPECT_LT(pattern.Offset().y, 1);
}

struct TabScreen final : Screen {
  TextButton& first = Add<TextButton>("first");
  TextButton& second = Add<TextButton>("second");
  TextButton& third = Add<TextButton>("third");
  TabButtonsGroup group;
  TabScreen() {
    for (TextButton* tab : {&first, &second, &third}) group.Add(*tab);
  }
};

TEST_F(Kit, TabsChangeOneAfterTheOther) {
  style->Add(FromJson<Value>(R"({"TabScreen": {"flow": "column"}})"));
  TabScreen& tabs = Show<TabScreen>();
  std::vector<int> told;
  auto selected = tabs.group.onTabSelected.Subscribe([&](int index) { told.push_back(index); });
  int heard = 0;
  auto hearing = tabs.third.onPress.Subscribe([&] { ++heard; });
  auto tap = [&](const Widget& tab) {
    engine.input.Tap(tab.GetRect(engine.view.Size()).Center());
    engine.RunFor(0.06);
  };
  // The first tab is selected already and tells nothing. The third is tapped 0.06 seconds after
  // the second, while the change still runs, and is refused; later the same tap counts.
  tap(tabs.first);
  tap(tabs.second);
  tap(tabs.third);
  EXPECT_THAT(told, ElementsAre(1)) << "the change isn't over";
  EXPECT_EQ(heard, 0) << "so it doesn't seem to be pressed either";
  engine.RunFor(0.25);
  tap(tabs.third);
  // Indexes beyond either end are ignored: nobody is told, and tab 2 stays selected.
  tabs.group.SelectInstantly(3);
  tabs.group.SelectInstantly(-1);
  EXPECT_THAT(told, ElementsAre(1, 2));
  EXPECT_EQ(tabs.group.Selected(), 2);
}

TEST_F(Kit, TheSelectedTabGrows) {
  style->Add(FromJson<Value>(R"({"TabScreen": {"flow": "row"}, "TabScreen.first": {"grow": 1},
      "TabScreen.second": {"grow": 1}, "TabScreen.third": {"grow": 1}})"));
  TabScreen& tabs = Show<TabScreen>();
  float selected = tabs.first.size.x, other = tabs.second.size.x;
  // The style gives the three tabs the same grow, so the extra width of the selected one comes
  // from the group.
  EXPECT_NEAR(selected / other, 1.3f, 0.01f);
  tabs.second.InvokeClick();
  engine.RunFor(0.1);
  EXPECT_GT(tabs.second.size.x, other + 1);
  EXPECT_LT(tabs.second.size.x, selected - 1);
  engine.RunFor(0.15);
  EXPECT_NEAR(tabs.second.size.x, selected, 0.01f);
  EXPECT_NEAR(tabs.first.size.x, other, 0.01f);
}

struct Filters final : Screen {
  ButtonToggle& fish = Add<ButtonToggle>("fish");
  Filters() { fish.name.text = "Everything from the sea"; }
};

TEST_F(Kit, AToggleHasRoomForItsNameWhileItIsOn) {
  style->Add(FromJson<Value>(R"({"Filters": {"flow": "row"}})"));
  ButtonToggle& fish = Show<Filters>().fish;
  std::string told;
  auto on = fish.onSelected.Subscribe([&](bool) { told += "on "; });
  auto off = fish.onDeselected.Subscribe([&](bool) { told += "off "; });
  float closed = fish.size.x;
  engine.input.Tap(fish.GetRect(engine.view.Size()).Center());
  engine.RunFor(0.3);
  EXPECT_TRUE(fish.IsSelected());
  EXPECT_GT(fish.size.x, closed + 100);
  // The toggle is on already, so this tells nobody, and the log ends with one "on" and one "off".
  fish.Select();
  fish.Deselect();
  engine.RunFor(0.3);
  EXPECT_EQ(fish.size.x, closed);
  EXPECT_EQ(told, "on off ");
}

TEST_F(Kit, AButtonGivesWayUnderTheFinger) {
  style->Add(FromJson<Value>(R"({"TabScreen": {"flow": "column"}})"));
  TabScreen& tabs = Show<TabScreen>();
  int clicks = 0, released = 0;
  auto clicked = tabs.first.onClick.Subscribe([&] { ++clicks; });
  auto cameUp = tabs.first.onClickReleased.Subscribe([&] { ++released; });
  Rect place = tabs.first.GetRect(engine.view.Size());
  // Shrunk to 0.9, the button no longer reaches its old corner. The click must count all the same,
  // or a touch near the edge would be lost by the press itself.
  engine.input.Press(place.position + 1.0f);  // where it won't be seen while it is small
  engine.RunFor(0.25);
  EXPECT_FLOAT_EQ(tabs.first.shrunkTo, 0.9f);
  engine.input.Release();
  engine.RunFor(0.25);
  EXPECT_EQ(clicks, 1);
  EXPECT_FLOAT_EQ(tabs.first.shrunkTo, 1);

  engine.input.Press(place.Center());
  engine.Frame();
  engine.input.MoveTo(place.End() + 50.0f);
  engine.RunFor(0.25);
  engine.input.Release();
  engine.Frame();
  EXPECT_EQ(clicks, 1);
  EXPECT_EQ(released, 2) << "it comes up without a click, too";
}

TEST_F(Kit, AButtonKeepsItsFingerWhenItsScreenIsFilledAnew) {
  style->Add(FromJson<Value>(R"({"TabScreen": {"flow": "column"}})"));
  TabScreen& tabs = Show<TabScreen>();
  int clicks = 0;
  auto clicked = tabs.first.onClick.Subscribe([&] { ++clicks; });
  // Hides the button under a resting finger. With 0 frames it is back before one has run and the
  // click goes through; after 5 the press is given up, and the later release does nothing.
  auto tapWhileHiddenFor = [&](int frames) {
    engine.input.Press(tabs.first.GetRect(engine.view.Size()).Center());
    engine.Frame();
    tabs.first.SetShown(false);
    for (int i = 0; i < frames; ++i) engine.Frame();
    tabs.first.SetShown(true);
    engine.Frame();
    engine.input.Release();
    engine.RunFor(0.1);
  };
  tapWhileHiddenFor(0);
  EXPECT_EQ(clicks, 1);
  tapWhileHiddenFor(5);
  EXPECT_EQ(clicks, 1);
  EXPECT_FALSE(tabs.first.IsHeld());
}

}  // namespace
}  // namespace ambervine::ui
