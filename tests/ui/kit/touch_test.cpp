/*
 * Drives the touchable widgets of the kit with made-up fingers, lets the engine run on, and then
 * reads pages, offsets, rectangles or pictures. The small screens name their parts, and the style
 * added before Show addresses them by these names, such as Book.card. Several tests cut a gesture
 * or an animation short, because what was called last has to win and nothing may be left over from
 * before.
 */
#include <algorithm>

#include "ui/kit/draggable_button.h"
#include "ui/kit/hand.h"
#include "ui/kit/info_popup.h"
#include "ui/kit/kit_fixture.h"
#include "ui/kit/label.h"
#include "ui/kit/pages.h"
#include "ui/kit/scroll.h"

namespace ambervine::ui {
namespace {

struct Book final : Screen {
  Pages& pages = Add<Pages>("pages");
  Box& row = pages.Add<Box>("row");
  Book() {
    for (int i = 0; i < 4; ++i) row.Add<Box>("card");
  }
};

TEST_F(Kit, PagesTurnOneByOne) {
  style->Add(FromJson<Value>(R"({"Book": {"flow": "column"}, "Book.pages": {"size": [540, 400]},
      "Book.row": {"flow": "row"}, "Book.card": {"size": [346, 300]}})"));
  Book& book = Show<Book>();
  int told = -1;
  auto selected = book.pages.onSelected.Subscribe([&](int page) { told = page; });
  // Each drag starts from the page the one before has left. From page 0, 100 points are too few to
  // turn, 160 are enough, and 500 still turn a single page; back at page 0, another 300 to the
  // right change nothing.
  const struct {
    float way;  // points
    int page;
  } kDrags[] = {{-100, 0}, {-160, 1}, {-500, 2}, {160, 1}, {300, 0}, {300, 0}};
  for (const auto& drag : kDrags) {
    Drag({270, 200}, {drag.way / 10, 0}, 10);
    engine.input.Release();
    engine.RunFor(0.5);
    EXPECT_EQ(book.pages.Current(), drag.page) << "after " << drag.way;
  }
  EXPECT_EQ(told, 0);
  // 530 lies on the right neighbour and 10 on the left one, so the taps lead from page 0 to 1, to
  // 2 and back to 1.
  for (float x : {530, 530, 10}) {
    Drag({x, 200}, {0, 0}, 1);
    engine.input.Release();
    engine.RunFor(0.5);
  }
  EXPECT_EQ(book.pages.Current(), 1) << "a tap on a neighbour brings it";
  book.pages.Select(0);
  for (int i = 1; i < 4; ++i) book.row.Parts()[static_cast<std::size_t>(i)]->SetShown(false);
  engine.Frame();
  std::string place = RectOf(*book.row.Parts()[0]);
  Drag({270, 200}, {-30, 0}, 10);
  EXPECT_EQ(RectOf(*book.row.Parts()[0]), place) << "a single page stays";
}

TEST_F(Kit, PagesBeginWithTheFirstWhereThereIsNoRoomForAllAnyMore) {
  style->Add(FromJson<Value>(R"({"Book": {"flow": "column"}, "Book.pages": {"size": [540, 400]},
      "Book.row": {"flow": "row"}, "Book.card": {"size": [346, 300]}})"));
  Book& book = Show<Book>();
  const std::string place = RectOf(*book.row.Parts()[0]);
  // Four cards of 346 points need at least 1384, which fit into 1707 but not into 540. Back in the
  // narrow window the first card must stand where it began.
  for (float width : {1707.0f, 540.0f}) {
    engine.view.SetShape({width, 960});
    engine.RunFor(0.1);
    EXPECT_EQ(book.pages.ShowsAll(), width > 540);
  }
  EXPECT_EQ(RectOf(*book.row.Parts()[0]), place);
}

TEST_F(Kit, PagesAreShownAnewGently) {
  style->Add(FromJson<Value>(R"({"Book": {"flow": "column"}, "Book.pages": {"size": [540, 400]},
      "Book.row": {"flow": "row"}, "Book.card": {"size": [346, 300]}})"));
  Book& book = Show<Book>();
  std::vector<int> told;
  auto selected = book.pages.onSelected.Subscribe([&](int page) { told.push_back(page); });
  // No frame runs between the two calls, so the second replaces the first: the row is invisible at
  // once, fades in with page 2, and nobody is told of page 1.
  book.pages.Refresh(1);
  book.pages.Refresh(2);
  EXPECT_EQ(book.row.Object().GetElementGroup()->opacity, 0);
  engine.RunFor(0.25);
  EXPECT_EQ(book.row.Object().GetElementGroup()->opacity, 1);
  EXPECT_EQ(book.pages.Current(), 2);
  EXPECT_EQ(told, std::vector<int>{2}) << "the first one was given up";
}

TEST_F(Kit, WordsFitTheHand) {
  // In brackets, the words before the bar are for a finger and those after it for a pointer.
  // Brackets without a bar are left as they are.
  const std::string text = "[Tap|Click] it, or [touch|point at] me!";
  EXPECT_EQ(ForHand(text, engine.input), "Tap it, or touch me!");
  engine.input.MoveTo({270, 480}, 1);
  EXPECT_EQ(ForHand(text, engine.input), "Tap it, or touch me!") << "that was a finger";
  engine.input.MoveTo({270, 480});
  EXPECT_EQ(ForHand(text, engine.input), "Click it, or point at me!");
  EXPECT_EQ(ForHand("[sic]", engine.input), "[sic]");
}

struct Tools final : Screen {
  DraggableButton& seeds = Add<DraggableButton>("seeds");
  DraggableButton& can = Add<DraggableButton>("can");
  Tools() {
    seeds.id = "SEEDS";
    can.id = "CAN";
  }
};

TEST_F(Kit, OneToolIsDraggedAtATime) {
  style->Add(FromJson<Value>(
      R"({"Tools": {"flow": "row", "across": "start"}, "Tools.seeds": {"size": [100, 100]},
                                 "Tools.can": {"size": [100, 100]}})"));
  Tools& tools = Show<Tools>();
  auto& held = engine.Services().Get<DragAndDropHandlerService>();
  // After a short pull the tool is selected but stays in its place. Once it is dragged, its face
  // is off by the whole way since the press, 250 - 50 = 200.
  Drag({50, 50}, {0, 5}, 3);
  EXPECT_TRUE(tools.seeds.IsSelectedWithoutDragging());
  engine.input.MoveTo({50, 250});
  engine.Frame();
  EXPECT_TRUE(tools.seeds.IsDragging());
  EXPECT_EQ(held.ItemId(), "SEEDS");
  EXPECT_EQ(tools.seeds.face.offset, Vector2(0, 200));

  // A second finger may neither pick up the other tool nor, by its release, drop the one that the
  // first finger holds.
  engine.input.Press({150, 50}, 1);
  engine.Frame();
  engine.input.MoveTo({150, 250}, 1);
  engine.Frame();
  EXPECT_FALSE(tools.can.IsDragging());
  EXPECT_EQ(held.ItemId(), "SEEDS");
  engine.input.Release(1);
  engine.Frame();
  engine.input.Press({50, 50}, 1);  // where the seeds were
  engine.Frame();
  engine.input.Release(1);
  engine.Frame();
  EXPECT_TRUE(tools.seeds.IsDragging());

  // The release must still empty the shared handler, which holds one item at a time and would
  // otherwise keep the seeds.
  tools.seeds.state = State::Disabled;
  engine.input.Release();
  engine.RunFor(0.5);
  EXPECT_FALSE(held.HasItem()) << "also when it was disabled meanwhile";
  EXPECT_NEAR(tools.seeds.face.offset.y, 0, 0.01);

  Drag({150, 50}, {0, 0}, 5);
  EXPECT_GT(tools.can.face.Object().Local().scale.x, 1.01f);
  // Hiding resets the scale at once, without waiting for a frame.
  tools.can.SetShown(false);
  EXPECT_EQ(tools.can.face.Object().Local().scale.x, 1) << "it comes back as it was";
  engine.input.Release();
}

struct Shelf final : Screen {
  Scroll& scroll = Add<Scroll>("scroll");
  Box& row = scroll.Add<Box>("row");
  DraggableButton& tool = row.Add<DraggableButton>("tool");
  Shelf() {
    scroll.isSideways = true;
    // With the first one these are ten tools of 100 points, 1000 in a list 540 wide, which leaves
    // 460 to scroll.
    for (int i = 0; i < 9; ++i) row.Add<DraggableButton>("tool");
  }
};

TEST_F(Kit, AToolLeavesItsListAcross) {
  style->Add(FromJson<Value>(R"({"Shelf": {"flow": "column", "across": "stretch"},
      "Shelf.scroll": {"flow": "row", "size": [0, 100]}, "Shelf.row": {"flow": "row"},
      "Shelf.tool": {"size": [100, 100]}})"));
  Shelf& shelf = Show<Shelf>();
  ASSERT_EQ(shelf.scroll.Range(), 460);
  // The finger first goes along the list, then across it. Across, 40 points don't take the tool
  // out and 50 do, even after 150 along; after 250 along the gesture belongs to the list and the
  // tool stays.
  const struct {
    Vector2 along, across;
    bool scrolls, drags;
  } kWays[] = {{{0, 0}, {0, 40}, false, false},
               {{0, 0}, {0, 50}, false, true},
               {{-150, 0}, {0, 50}, true, true},
               {{-250, 0}, {0, 50}, true, false}};
  for (const auto& way : kWays) {
    shelf.scroll.SetPosition(0);
    engine.Frame();
    Drag({50, 50}, way.along / 5.0f, 5);
    engine.input.MoveTo(Vector2(50, 50) + way.along + way.across);
    engine.Frame();
    EXPECT_EQ(shelf.scroll.Position() > 0, way.scrolls) << way.along.x;
    EXPECT_EQ(shelf.tool.IsDragging(), way.drags) << way.along.x << " " << way.across.y;
    engine.input.Release();
    engine.RunFor(1);
    EXPECT_FALSE(shelf.tool.IsBeingHandled());
  }
}

struct Hints final : Screen {
  Box& left = Add<Box>("left");
  Box& right = Add<Box>("right");
  InfoPopupWidget& bubble = Add<InfoPopupWidget>("bubble");
};

TEST_F(Kit, ABubbleStaysOnTheScreen) {
  style->Add(FromJson<Value>(R"({
      "Hints.left": {"size": [60, 60], "at": [0.5, 0.5]},
      "Hints.right": {"size": [60, 60], "at": [1, 0.5]},
      "Hints.bubble": {"size": [200, 80], "at": [0, 0]}})"));
  Hints& hints = Show<Hints>();
  auto rect = [&] { return hints.bubble.GetRect({View::kWidth, View::kHeight}); };
  EXPECT_FALSE(hints.bubble.IsShown());
  hints.bubble.Show(hints.left);
  engine.RunFor(0.3);
  EXPECT_NEAR(rect().Center().x, 270, 1);
  // The box has its middle at 480 and its top at 450, and the bubble ends 8 points above that, at
  // 442.
  EXPECT_NEAR(rect().End().y, 480 - 30 - 8, 1) << "over what it explains";
  hints.bubble.Show(hints.right);
  engine.Frame();
  // Centred over a box at the right edge the bubble would stick out, so it is pushed back to 12
  // points from the edge.
  EXPECT_NEAR(rect().End().x, View::kWidth - 12, 1);
  hints.bubble.Hide();
  hints.bubble.Show(hints.left);
  hints.bubble.Hide();
  engine.RunFor(0.3);
  EXPECT_FALSE(hints.bubble.IsShown());
}

TEST_F(Kit, ABubbleGoesAlongWithASheetThatStandsElsewhere) {
  style->Add(FromJson<Value>(R"({
      "Hints.left": {"size": [60, 60], "at": [0.5, 0.5], "ofWindow": true},
      "Hints.bubble": {"size": [200, 80], "at": [0, 0]}})"));
  Hints& hints = Show<Hints>();
  // The box is 60 wide, so its middle is now at 230 and not at the 270 its style gave it; the
  // bubble has to follow the real place.
  hints.PutPartAt({200, 700});
  hints.bubble.Show(hints.left);
  engine.RunFor(0.3);
  Rect bubble = hints.bubble.GetRect({View::kWidth, View::kHeight});
  EXPECT_NEAR(bubble.Center().x, 230, 1);
  EXPECT_NEAR(bubble.End().y, 700 - 8, 1);
}

struct Recipes final : Screen {
  Box& book = Add<Box>("book");
  ContainedInfoPopupWidget& bubble = Add<ContainedInfoPopupWidget>("bubble");
};

TEST_F(Kit, ABubbleThatIsSoonLetGoIsNeverSeen) {
  Recipes& recipes = Show<Recipes>();
  float opacity = 0;
  // Keeps the greatest opacity of the frames, since a bubble that flashed up for one of them would
  // be gone by the time of the check.
  auto watch = [&](int frames) {
    for (int i = 0; i < frames; ++i) {
      engine.Frame();
      opacity = std::max(opacity, recipes.bubble.Object().GetElementGroup()->opacity);
    }
  };
  recipes.bubble.Show(recipes.book);
  watch(3);
  recipes.bubble.Hide();
  watch(15);
  EXPECT_EQ(opacity, 0);
  EXPECT_FALSE(recipes.bubble.IsShown());
  recipes.bubble.Show(recipes.book);
  watch(20);
  EXPECT_EQ(opacity, 1);
}

struct Speech final : Screen {
  Label& words = Add<Label>("words");
};

TEST_F(Kit, LettersAppearOneByOneAndKeepTheirPlace) {
  style->Add(FromJson<Value>(R"({"Speech": {"flow": "column"},
      "Speech.words": {"size": [300, 0], "lines": 3, "text": 30}})"));
  Speech& speech = Show<Speech>();
  TemporaryFolder folder;
  // Pictures are compared by the bytes of their files. The same file is written over each time, so
  // its contents are returned and not its path.
  auto picture = [&](const char* text, int letters) {
    speech.words.text = text;
    speech.words.visibleLetters = letters;
    engine.Frame();
    Path file = folder.GetPath() / "speech.png";
    EXPECT_TRUE(engine.view.SavePicture(file, 1));
    return ReadFile(file).value_or("");
  };
  const char* text = "¡Así es! Two lines of words, then a third";
  // The place is taken with the whole text drawn and compared below with five letters showing:
  // hidden letters must still take up their room.
  std::string all = picture(text, -1), place = RectOf(speech.words);
  std::string none = picture(text, 0), some = picture(text, 5);
  EXPECT_EQ(RectOf(speech.words), place);
  EXPECT_EQ(none, picture("", -1));
  EXPECT_EQ(picture(text, 100), all);
  EXPECT_NE(some, none);
  EXPECT_NE(some, all);
  EXPECT_NE(some, picture(text, 6));
}

}  // namespace
}  // namespace ambervine::ui
