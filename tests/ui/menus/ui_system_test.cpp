/*
 * Drives a stack of menus over a main menu and checks which are open, which has the focus and what
 * callers hear back. The fixture builds a UI system, a touch filter and three screens; the tests
 * show and hide menus, let time pass and read the stack back as a string. Much hangs on when a
 * call comes, for during a menu's motion it can have another effect than after it.
 */
#include "ui/menus/ui_system.h"

#include "ui/input/filtered_input_module.h"
#include "ui/kit/button.h"
#include "ui/kit/kit_fixture.h"
#include "ui/startup/ui_task.h"

namespace ambervine::ui {
namespace {

struct Sheet final : Screen {
  TextButton& close = Add<TextButton>("close");
  Sheet() { closeButton = close; }
};

struct Message final : Screen {
  bool MustBeAnswered() const override { return true; }
};

struct Stack final : UISystem {
  int quits = 0;
  void ShowCloseGamePopup() override { ++quits; }
};

class MenuStack : public Kit {
 protected:
  // All members are created by their initializers before this body runs. The filter is registered
  // and the main menu set before the stack is initialized.
  MenuStack() {
    engine.Services().Instance(touches);
    stack.SetMainMenu(hud);
    stack.Initialize();
    plain.Initialize();
    sheet.Initialize();
  }
  template <class T>
  T& Make(const char* name) {
    return AddScreen<T>(engine.scenes.Lasting(), name);
  }
  // The frames run first, and then the stack gets a single tick for the whole time, so it finds
  // motions as they stand at the end of it.
  void Tick(double seconds) {
    engine.RunFor(seconds);
    stack.Tick(static_cast<float>(seconds));
  }
  // One frame takes in the key, a tick of no length lets the stack act on it, and a further second
  // lets the menu finish closing.
  void PressBack() {
    engine.input.PressBack();
    engine.Frame();
    stack.Tick(0);
    Tick(1);
  }
  // Names the stack from the bottom up, with "!" after a menu that has the focus: "plain sheet! "
  // is a focused sheet over plain.
  std::string Open() {
    std::string open;
    for (const Ref<Menu>& menu : stack.MenusStack()) {
      open += menu->Object().Name() + (menu->HasFocus() ? "! " : " ");
    }
    return open;
  }

  FilteredInputModule& touches = engine.scenes.Lasting().Create("Input").Add<FilteredInputModule>();
  Stack& stack = engine.scenes.Lasting().Create("UI").Add<Stack>();
  Screen& hud = Make<Screen>("hud");
  Screen& plain = Make<Screen>("plain");
  Sheet& sheet = Make<Sheet>("sheet");
};

TEST_F(MenuStack, OnlyTheTopOneIsHeardAndCloses) {
  stack.ShowMenu(plain);
  stack.ShowMenu(sheet);
  EXPECT_TRUE(touches.isFilterEnabled()) << "no touch while they move";
  Tick(1);
  EXPECT_EQ(Open(), "plain sheet! ");
  EXPECT_FALSE(touches.isFilterEnabled());
  EXPECT_EQ(plain.SortingOrder(), UISystem::kInitialSortOrder);
  EXPECT_EQ(sheet.SortingOrder(), UISystem::kInitialSortOrder + 1);

  sheet.close.InvokeClick();
  Tick(1);
  EXPECT_EQ(Open(), "plain! ");
  EXPECT_FALSE(sheet.Object().IsActive());
}

TEST_F(MenuStack, TheBackKeyClosesAndThenAsksToQuit) {
  stack.ShowMenu(plain);
  stack.ShowMenu(sheet);
  Tick(1);
  touches.SetClickableObject("anything else");
  PressBack();
  EXPECT_EQ(Open(), "plain sheet! ") << "a guide lets only something else be touched";
  // The back key obeys the touch filter as well, under this name.
  touches.SetClickableObject("BackButton");
  PressBack();
  EXPECT_EQ(Open(), "plain! ");
  touches.SetClickableObject("");
  PressBack();
  EXPECT_EQ(Open(), "") << "it has no button for that";
  // The press that closed the last menu must not ask to quit as well; that takes another one on an
  // empty stack.
  EXPECT_EQ(stack.quits, 0);
  PressBack();
  EXPECT_EQ(stack.quits, 1);
}

TEST_F(MenuStack, IsReadyOnceTheTaskOfASceneHasRun) {
  engine.Services().Instance<UISystem>(stack);
  engine.Services().Keep(kernel::TaskManagerSettings());
  // Shown first, so that the check at the end proves that the task hides it.
  hud.ShowInstantly();
  auto& task = engine.scenes.Lasting().Create("Start").Add<TaskInitializeUi>();
  task.DoStart();
  EXPECT_TRUE(task.IsCompleted);
  EXPECT_FALSE(hud.IsVisible()) << "the start brings it when all is there";
}

TEST_F(MenuStack, WhoIsToldToHideHasGone) {
  int hidden = 0, answers = 0;
  Subscription counting = plain.onHide.Subscribe([&](Menu&) { ++hidden; });
  auto hide = [&](Menu& menu) { stack.HideMenu(menu).Call([&] { ++answers; }); };
  stack.ShowMenu(plain);
  stack.ShowMenu(sheet);
  Tick(1);
  hide(plain);
  EXPECT_EQ(Open(), "sheet! ") << "what lies over it stays";
  EXPECT_FALSE(plain.Object().IsActive());
  Tick(1);
  stack.ShowMenu(plain);
  hide(plain);
  // Plain was hidden while still opening, and may be shown again at once. Further down it is
  // hidden when fully open, and a show during that closing is dropped.
  stack.ShowMenu(plain);
  hide(sheet);
  Tick(1);
  EXPECT_EQ(Open(), "plain! ") << "it was still opening, and opens again";
  EXPECT_TRUE(plain.IsVisible());
  hide(plain);
  stack.ShowMenu(plain);
  Tick(1);
  EXPECT_EQ(Open(), "") << "late taps would open it again and again";
  // Four hides were asked for so far: three of plain, which are counted here, and one of the
  // sheet.
  EXPECT_EQ(hidden, 3);
  EXPECT_FALSE(touches.isFilterEnabled());
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
  // Plain is closed by now, so this hide is refused and accounts for the one expected error, as
  // none was logged before it. Its caller is still answered: five calls, five answers.
  hide(plain);
  Tick(1);
  EXPECT_EQ(answers, 5) << "what waits for a refused one goes on";
  expectedErrors = 1;
}

TEST_F(MenuStack, WhoIsToldToShowIsInFront) {
  auto& second = Make<Sheet>("second");
  auto& message = Make<Message>("message");
  // The casts give the braced list a single element type, without which the loop couldn't deduce
  // it from Screen and Sheet pointers.
  for (Menu* menu :
       {static_cast<Menu*>(&plain), static_cast<Menu*>(&sheet), static_cast<Menu*>(&second)}) {
    stack.ShowMenu(*menu);
  }
  Tick(1);
  stack.ShowMenu(plain);
  EXPECT_FALSE(sheet.Object().IsActive());
  EXPECT_TRUE(second.Object().IsActive()) << "the top one goes with its motion";
  Tick(1);
  EXPECT_EQ(Open(), "plain! ");
  stack.ShowMenu(plain);
  stack.ShowMenu(sheet);
  stack.ShowMenu(message);
  Tick(1);
  // Showing plain again clears what lies above it: the sheet goes, but the message stays on top
  // and keeps the focus.
  stack.ShowMenu(plain);
  Tick(1);
  EXPECT_EQ(Open(), "plain message! ") << "the player hasn't answered it";
}

TEST_F(MenuStack, TheMainMenuIsThereWhenNoOtherIs) {
  stack.ShowMenu(plain);
  Tick(1);
  stack.HideMenu(plain);
  Tick(1);
  EXPECT_FALSE(hud.IsVisible()) << "the start hasn't brought it yet";
  stack.ShowMainMenu();
  Tick(1);
  // Plain closes when the main menu's hiding has just been asked for, is under way, or has had a
  // second to finish. In each case closing the last menu must bring the main menu back without
  // another ShowMainMenu.
  for (double seconds : {0.0, 0.05, 1.0}) {
    stack.HideMainMenu();
    stack.ShowMenu(plain);
    Tick(seconds);
    stack.HideMenu(plain);
    Tick(1);
    EXPECT_TRUE(hud.IsVisible() && hud.HasFocus()) << "closed after " << seconds;
  }
  bool hasGone = false;
  stack.HideMainMenu([&] { hasGone = true; });
  Tick(0.05);
  stack.ShowMainMenu();
  // The show cuts into a hide that is 0.05 seconds old. Its callback must have run by now, or
  // whoever waits for that hide would wait on.
  EXPECT_TRUE(hasGone);
  Tick(1);
  EXPECT_TRUE(hud.IsVisible() && hud.HasFocus());
}

TEST_F(MenuStack, TheMainMenuAnswersAlsoWhenNothingChanges) {
  int answers = 0;
  auto count = [&] { ++answers; };
  stack.HideMainMenu(count);
  Tick(1);
  EXPECT_EQ(answers, 1) << "it was hidden";
  stack.ShowMainMenu(count);
  EXPECT_EQ(answers, 1);
  Tick(1);
  EXPECT_TRUE(hud.HasFocus());
  stack.ShowMainMenu(count);
  // The second answer came when the menu had finished showing, the third within this call, as it
  // was shown already.
  EXPECT_EQ(answers, 3) << "at once";
  stack.HideMainMenu(count);
  EXPECT_FALSE(hud.HasFocus());
  Tick(1);
  EXPECT_FALSE(hud.IsVisible());
  EXPECT_EQ(answers, 4);
}

}  // namespace
}  // namespace ambervine::ui
