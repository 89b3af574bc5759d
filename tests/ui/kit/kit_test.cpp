/*
 * Checks the kit's looks, layout, lists, scrolling, held buttons, sliders and text fitting. Small
 * screens declare their parts as members; a test adds looks in JSON under the screen's and part's
 * names, shows the screen, moves input and clock on and reads the widgets. Many expected numbers
 * follow from the sizes in that JSON and from a window of 540 by 960 points, so looks and
 * expectations have to be changed together.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ui/kit/button.h"
#include "ui/kit/controls.h"
#include "ui/kit/kit_fixture.h"
#include "ui/kit/list.h"
#include "ui/kit/scroll.h"

namespace ambervine::ui {
namespace {

using testing::ElementsAre;

// The close button lies inside the sheet, yet its look is found under "ZoneMenu.close": names join
// the screen and the part, not the boxes between them.
struct ZoneMenu final : Screen {
  Box& sheet = Add<Box>("sheet");
  TextButton& close = sheet.Add<TextButton>("close");
};

TEST_F(Kit, NamesGoFromGeneralToSpecial) {
  style->Add(
      FromJson<Value>(R"({"LakeMenu": {"like": "SheetMenu"}, "LakeMenu.close": {"gap": 1}})"));
  auto& menu = style->NamesOf(nullptr, "", "LakeMenu", "");
  auto& close = style->NamesOf(&menu, "close", "TextButton", "");
  // Later names override earlier ones. Since LakeMenu is like SheetMenu, its button takes
  // SheetMenu.close first and its own LakeMenu.close last.
  EXPECT_THAT(close.All(), ElementsAre("Button", "TextButton", "CoralButton", "CloseButton",
                                       "SheetMenu.close", "LakeMenu.close"));
  auto& label = style->NamesOf(&close, "label", "Label", "");
  EXPECT_EQ(style->LookOf(label, State::None, false).text, 40);
  EXPECT_TRUE(style->LookOf(label, State::None, false).strong) << "by its type";
  EXPECT_EQ(style->LookOf(close, State::None, false).size, Vector2(56, 56));

  auto& price = style->NamesOf(nullptr, "", "PriceButton", "PlumButton");
  EXPECT_EQ(style->LookOf(price, State::None, false).flow, Look::Flow::Column);
  EXPECT_EQ(style->LookOf(price, State::None, false).fill, style->ColorOf("plum"));
  EXPECT_EQ(style->LookOf(price, State::None, true).sink, 4);

  // The label's colour comes from the look of the button around it, but the one for the disabled
  // state still wins over that.
  auto& honey = style->NamesOf(nullptr, "", "TextButton", "HoneyButton");
  auto& word = style->NamesOf(&honey, "label", "Label", "");
  EXPECT_EQ(style->LookOf(word, State::None, false).color, style->ColorOf("ink"));
  EXPECT_EQ(style->LookOf(word, State::Disabled, false).color, style->ColorOf("stoneInk"))
      << "states come after all";
}

TEST_F(Kit, WideWindowsHaveLooksOfTheirOwn) {
  style->Add(FromJson<Value>(R"({"ZoneMenu.sheet": {"size": [400, 100], "at": [0.5, 1],
      "wide": {"size": [300, 100], "at": [1, 0], "ofWindow": true, "shift": [-24, 0]}}})"));
  auto& screen = Show<ZoneMenu>();
  // A position is a widget's centre, and the sheet's is counted from the screen's centre. The 150
  // is half of the wide sheet's 300, so this holds only after the window has changed. The left
  // edge should then be at 1707 - 24 - 300 = 1383.
  auto left = [&] {
    return (screen.position + screen.sheet.position - screen.size / 2.0f).x - 150;
  };
  EXPECT_EQ(screen.sheet.size.x, 400);
  engine.view.SetShape({1707, 960});
  engine.Frame();
  EXPECT_EQ(screen.sheet.size.x, 300);
  EXPECT_NEAR(left(), 1707 - 24 - 300, 0.5) << "at the window's right edge";
}

TEST_F(Kit, WhatIsLockedStaysSoWhileNobodyCanPressIt) {
  style->Add(FromJson<Value>(
      R"({"ZoneMenu.close": {"locked": {"opacity": 0.25}, "disabled": {"opacity": 0.5}}})"));
  auto& close = Show<ZoneMenu>().close;
  close.looksDisabled = true;
  // With looksDisabled set, a button in no special state takes the disabled look, but a locked one
  // keeps its locked look. Both opacities are exact as floats, so they can be compared with
  // EXPECT_EQ.
  for (auto [state, opacity] : {std::pair(State::None, 0.5f), {State::Locked, 0.25f}}) {
    close.state = state;
    engine.Frame();
    EXPECT_EQ(close.GetLook().opacity, opacity);
  }
}

TEST_F(Kit, ScreensComeBackWholeInAWindowOfAnotherSize) {
  style->Add(FromJson<Value>(R"({"ZoneMenu.sheet": {"size": [400, 100], "at": [0.5, 1],
      "enter": "rise", "wide": {"enter": "pop"}}})"));
  auto& screen = Show<ZoneMenu>();
  // The window changes 0.1 s into the hiding, so a screen leaves with one animation and comes back
  // with the other, in both directions. Neither may leave anything behind: no offset from the rise
  // and no scale from the pop.
  for (float width : {1707.0f, 540.0f}) {
    screen.Hide();
    engine.RunFor(0.1);
    engine.view.SetShape({width, 960});
    engine.RunFor(1);
    screen.Show();
    engine.RunFor(1);
    EXPECT_EQ(screen.sheet.offset.y, 0) << width;
    EXPECT_EQ(screen.sheet.Object().Local().scale.x, 1) << width;
  }
}

struct Line final : Widget {
  Label& name = Add<Label>("name");
  TextButton& button = Add<TextButton>("button");
  void Fill(const std::string& model) {
    name.text = model;
    button.Set("", model);
  }
};

struct ListScreen final : Screen {
  Scroll& scroll = Add<Scroll>("scroll");
  List<Line>& list = scroll.Add<List<Line>>("list");
  int clicks = 0;
  std::vector<Subscription> subscriptions;
  ListScreen() {
    // Set before anything fills the list, so the buttons of lines made later are counted too.
    list.onMade = [this](Line& line) {
      subscriptions.push_back(line.button.onClick.Subscribe([this] { ++clicks; }));
    };
  }
};

TEST_F(Kit, AListUsesItsLinesAgain) {
  ListScreen& screen = Show<ListScreen>();
  screen.list.Fill(std::vector<std::string>{"1", "2", "3", "4", "5"});
  Line* first = &screen.list[0];
  screen.list.Fill(std::vector<std::string>{"6", "7"});
  screen.list.Fill(std::vector<std::string>{"a", "b", "c", "d"});
  // Five lines were made for the longest filling and are kept. The last filling shows four of them
  // and hides the fifth, and the first line is still the same object, so pointers to lines survive
  // a new filling.
  EXPECT_EQ(screen.list.Parts().size(), 5u);
  EXPECT_EQ(std::ranges::count_if(screen.list.Parts(), &Widget::IsShown), 4);
  EXPECT_EQ(&screen.list[0], first);
  EXPECT_EQ(screen.list[3].name.text, "d");
}

// Shows 60 lines of 60 points each, 3600 in all, in a view that the padding of 360 leaves 600
// high. The list can therefore scroll by 3000. Buttons take the right 300 points of a line, so x
// 400 is on a button and x 100 beside it.
class Scrolling : public Kit {
 protected:
  Scrolling() {
    style->Add(FromJson<Value>(R"({
      "ListScreen": {"flow": "column", "across": "stretch", "pad": [0, 0, 0, 360]},
      "ListScreen.scroll": {"grow": 1, "flow": "column", "across": "stretch"},
      "List": {"flow": "column", "across": "stretch"},
      "Line": {"flow": "row", "size": [0, 60]}, "Line.name": {"grow": 1},
      "Line.button": {"size": [300, 60]}})"));
    screen = &Show<ListScreen>();
    screen->list.Fill(std::vector<std::string>(60, "line"));
    engine.Frame();
  }
  ListScreen* screen;
};

TEST_F(Scrolling, GlidesOnAndReturnsFromBeyondItsEnd) {
  EXPECT_EQ(screen->scroll.Range(), 60 * 60 - 600);
  Drag({100, 400}, {0, -20}, 8);
  engine.input.Release();
  float released = screen->scroll.Position();
  double start = engine.clock.Time();
  // Runs until two checks in a row find the same position. The -1 to begin with is no position the
  // list has here, so the first check can't end it.
  engine.RunUntil([&, last = -1.0f]() mutable {
    return std::exchange(last, screen->scroll.Position()) == screen->scroll.Position();
  });
  EXPECT_NEAR(screen->scroll.Position() - released, 364, 12);
  EXPECT_NEAR(engine.clock.Time() - start, 1.6, 0.1);

  screen->scroll.SetPosition(0);
  // Pulls 400 points down from the top, but the list goes only about 98 beyond its end: it resists
  // the finger there. After the release it returns to exactly 0.
  Drag({100, 100}, {0, 10}, 40);
  EXPECT_NEAR(screen->scroll.Position(), -98, 3);
  engine.input.Release();
  engine.RunFor(0.5);
  EXPECT_EQ(screen->scroll.Position(), 0);
}

TEST_F(Scrolling, ADragThatBeginsOnAButtonClicksNothing) {
  engine.input.Tap({400, 200});
  engine.RunFor(0.1);
  EXPECT_EQ(screen->clicks, 1);
  // The button under the finger reaches from y 180 to 240. Three steps of 12 go from 235 to 199,
  // which is still on it, so the list doesn't move yet.
  Drag({400, 235}, {0, -12}, 3);
  EXPECT_EQ(screen->scroll.Position(), 0) << "the finger is still on the button";
  // Goes on with the same drag where the third step ended. At the fifth, y 175, the finger leaves
  // the button, and from then on the touch belongs to the list.
  for (int i = 4; i < 12; ++i) {
    engine.input.MoveTo(Vector2(400, static_cast<float>(235 - 12 * i)));
    engine.Frame();
  }
  EXPECT_GT(screen->scroll.Position(), 50);
  engine.input.Release();
  engine.Frame();
  engine.input.Tap({400, 300});  // stops the list, and presses nothing
  engine.RunFor(0.1);
  EXPECT_EQ(screen->clicks, 1);
  float stopped = screen->scroll.Position();
  engine.RunFor(1);
  EXPECT_EQ(screen->scroll.Position(), stopped);
}

struct Shelf final : Screen {
  std::vector<Box*> boxes;
  Shelf() {
    for (int i = 0; i < 6; ++i) boxes.push_back(&Add<Box>("box"));
  }
};

TEST_F(Kit, AGridHasAsManyColumnsAsFit) {
  style->Add(FromJson<Value>(
      R"({"Shelf": {"flow": "grid", "columns": 0, "gap": 10}, "Shelf.box": {"size": [100, 40]}})"));
  const Shelf& shelf = Show<Shelf>();  // 540 points wide
  // Five boxes and four gaps take 5 * 100 + 4 * 10 = 540 points, exactly the width, so the fifth
  // is still in the first row and the sixth starts the next.
  EXPECT_EQ(shelf.boxes[4]->position.y, shelf.boxes[0]->position.y);
  EXPECT_GT(shelf.boxes[5]->position.y, shelf.boxes[0]->position.y);
}

struct Shop final : Screen {
  Button& buy = Add<Button>("buy");
  Toggle& toggle = Add<Toggle>("toggle");
  Slider& slider = Add<Slider>("slider");
  Shop() { buy.repeats = true; }
};

TEST_F(Kit, AButtonThatIsHeldClicksFasterAndFaster) {
  style->Add(FromJson<Value>(R"({"Shop": {"flow": "column"}, "Shop.buy": {"size": [200, 100]},
                                 "Shop.slider": {"size": [540, 56]}})"));
  engine.RunFor(1);
  Shop& shop = Show<Shop>();
  std::vector<double> clicks;
  auto clicked = shop.buy.onClick.Subscribe([&] { clicks.push_back(engine.clock.Time()); });
  engine.input.Press({270, 50});
  engine.Frame();
  // A repeating button clicks on the press itself, not on the release. The assertion ends the test
  // here if it doesn't, as the lines below index into the clicks.
  ASSERT_EQ(clicks.size(), 1u);
  engine.RunFor(8);
  EXPECT_NEAR(clicks[1] - clicks[0], 0.5, 0.02);
  EXPECT_NEAR(clicks[2] - clicks[1], 0.2, 0.02);
  EXPECT_NEAR(clicks[40] - clicks[39], 0.05, 0.02);
  auto count = clicks.size();
  // The finger is still down, but a button that becomes disabled must stop repeating and no longer
  // count as held.
  shop.buy.state = State::Disabled;
  engine.RunFor(1);
  EXPECT_EQ(clicks.size(), count);
  EXPECT_FALSE(shop.buy.IsHeld());
}

TEST_F(Kit, ASliderTakesAValueAndPutsItBack) {
  style->Add(
      FromJson<Value>(R"({"Shop": {"flow": "column"}, "Shop.slider": {"size": [540, 56]}})"));
  Shop& shop = Show<Shop>();
  shop.slider.steps = 10;
  shop.slider.SetValue(0.3f);
  // The buy button above has no size of its own in these looks, so the slider's place is asked for
  // and not assumed.
  Rect rect = shop.slider.GetRect({View::kWidth, View::kHeight});
  engine.input.Press(rect.Center());
  engine.Frame();
  EXPECT_EQ(shop.slider.Value(), 0.5f);
  engine.input.MoveTo({540, rect.Center().y});
  engine.Frame();
  EXPECT_EQ(shop.slider.Value(), 1);
}

TEST_F(Kit, TextsShrinkThenEndAtAWord) {
  auto fit = [](const char* text, int lines, float width) {
    TextLines fitted = TextLines::Fit(text, 20, false, lines, width);
    std::string all;
    for (const auto& line : fitted.Lines()) all += line.Text() + "|";
    return all;
  };
  // Widths below are fractions of the measured one, so the cases don't depend on how wide the font
  // is.
  float whole = TextLines::Whole("Fresh fish every day", 20, false).Width();
  EXPECT_EQ(fit("Fresh fish every day", 1, whole), "Fresh fish every day|");
  // At three quarters of the width the text still fits whole by shrinking. At 0.6 that is no
  // longer enough, and it ends after a word with an ellipsis, unless a second line is allowed.
  EXPECT_EQ(fit("Fresh fish every day", 1, whole * 0.75f), "Fresh fish every day|");
  EXPECT_EQ(fit("Fresh fish every day", 1, whole * 0.6f), "Fresh fish…|");
  EXPECT_EQ(fit("Fresh fish every day", 2, whole * 0.6f), "Fresh fish|every day|");
  EXPECT_EQ(fit("Fresh fish every day", 2, whole * 0.35f), "Fresh|fish…|");
  // A single long word has no space to end at, but still has to be cut with an ellipsis.
  EXPECT_EQ(fit("Frischfischverkäuferin", 2, whole * 0.6f).find("…|") != std::string::npos, true);
  EXPECT_EQ(fit("one\ntwo", 3, whole), "one|two|");
  EXPECT_EQ(fit("2,457,400", 1, 45), "2,457,400|") << "a number is never cut";

  TextLines colored =
      TextLines::Fit("for <color=honeyDeep>12 gems</color> now", 20, false, 1, whole);
  // The tags are taken out and split the line into the text before, the coloured part and the text
  // after.
  ASSERT_EQ(colored.Lines()[0].runs.size(), 3u);
  EXPECT_EQ(colored.Lines()[0].runs[1].text, "12 gems");
  EXPECT_EQ(colored.Lines()[0].runs[1].color, "honeyDeep");

  // Gives the scale of the smaller part, which may not fall below 12 points. At 20 points, 75 %
  // makes 15 and stays. At 15 it would make 11.25, so the scale rises to 12 / 15 = 0.8. At 11 the
  // text is below 12 already, and its part is neither shrunk nor enlarged.
  auto partOf = [](float height) {
    return TextLines::Whole("2<size=75%>h</size>", height, false).Lines()[0].runs[1].scale;
  };
  EXPECT_FLOAT_EQ(partOf(20), 0.75f);
  EXPECT_FLOAT_EQ(partOf(15), 0.8f) << "12 points can still be read";
  EXPECT_FLOAT_EQ(partOf(11), 1);
  TextLines bold = TextLines::Fit("<i>Works </i><b>12%</b><i> faster</i>", 20, true, 1, whole * 2);
  ASSERT_EQ(bold.Lines()[0].runs.size(), 3u);
  EXPECT_EQ(bold.Lines()[0].Text(), "Works 12% faster");
  EXPECT_TRUE(bold.Lines()[0].runs[1].isStrong);
  EXPECT_FALSE(bold.Lines()[0].runs[2].isStrong);
}

}  // namespace
}  // namespace ambervine::ui
