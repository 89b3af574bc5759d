/*
 * Plays the game with Tab, the arrows, Enter and Space, and checks where the light stands and what
 * a key press sets off. The fixture sends keys to the engine's input and lets it run on, then
 * finds the lit button under the point that KeySteps aims at. Several tests open a screen straight
 * through its controller and use keys only from there. Others press a key first just to bring the
 * light out, since keys count as used only from then on.
 */
#include "app/by_hand.h"
#include "core/audio/music_service.h"
#include "economy/missions/ordered_missions_system.h"
#include "economy/missions/quests_shortcuts.h"
#include "people/employees/employees_system.h"
#include "production/garden/plot_zone.h"
#include "shell/screens/ui_ports.h"
#include "tutorial/script/txt_command_engine.h"
#include "ui/farm/crops_menu.h"
#include "ui/input/key_steps.h"
#include "ui/kit/button.h"
#include "ui/popups/generic_popups.h"
#include "ui/quests/quests_menu.h"
#include "ui/services/ui_camera_service.h"
#include "ui/staff/employee_menus.h"
#include "zones/build/zone_build_sub_controller.h"

namespace ambervine::app {
namespace {

/// A player who has only keys. Where he is, he sees by the light.
class ByKeys : public ByHand {
 protected:
  void Press(char key) {
    engine.input.PressKey(key);
    engine.RunFor(0.7);  // until a screen has come
  }
  void Go(Vector2 way) {
    // Held for a single frame, this is one step; an arrow that stays down keeps moving.
    engine.input.PressArrow(way);
    engine.Frame();
    engine.input.ReleaseArrow(way);
    engine.RunFor(0.3);
  }
  bool IsAt(std::string_view path) {
    Ref<Element> element = engine.view.ElementAt(Get<ui::KeySteps>().Aim());
    // The element under the aim can be a part of a button, such as its label, so the button is
    // looked for among its parents. It is null where there is none.
    Ref<ui::Button> button = element ? element->Object().GetInParents<ui::Button>() : nullptr;
    return Get<ui::KeySteps>().IsUsed() && button && button->isLit &&
           IsCalled(button->Object(), path);
  }
  /// Presses the key until the light has come there.
  template <class Key>
  void Reach(std::string_view path, Key key) {
    // Ends after 30 keys, so a button that can't be reached fails the test instead of hanging it.
    // The assertion leaves only Reach, and the test itself goes on.
    for (int i = 0; i < 30 && !IsAt(path); ++i) key();
    ASSERT_TRUE(IsAt(path)) << path;
  }
  // In screen coordinates, where y grows downwards.
  const Vector2 up{0, -1}, down{0, 1}, right{1, 0};
};

TEST_F(ByKeys, PlaysWithoutAMouse) {
  auto& music = engine.Services().Get<core::IMusicService>();
  Reach("MainMenu/settings", [&] { Press('\t'); });
  Press('\r');
  Reach("SettingsMenu/music/toggle", [&] { Go(down); });
  // Space presses a lit button just as Enter does.
  Press(' ');
  EXPECT_TRUE(music.IsMuted());
  Reach("SettingsMenu/close", [&] { Go(up); });
  Press('\r');
  player.WaitUntilHome();

  player.PressBack();
  EXPECT_TRUE(player.IsHome()) << "that may have been meant for what has just closed";
  engine.RunFor(0.5);
  player.PressBack();
  player.WaitFor("TwoButtonsGenericPopup/decline");
  // The light is moved to the refusal, so Enter closes the question and the game stays open.
  Go(right);
  EXPECT_TRUE(IsAt("TwoButtonsGenericPopup/decline"));
  Press('\r');
  player.WaitUntilHome();
  EXPECT_FALSE(engine.view.IsClosing());
  // Moving the mouse puts the light out. Enter then has no lit button to press and accepts the
  // question instead.
  engine.input.MoveTo({3, 3});
  engine.RunFor(0.5);
  player.PressBack();
  player.WaitFor("TwoButtonsGenericPopup/accept");
  EXPECT_FALSE(Get<ui::KeySteps>().IsUsed()) << "the mouse goes on";
  Press('\r');
  EXPECT_TRUE(engine.view.IsClosing()) << "Enter answers a question also then";
}

TEST_F(ByKeys, MovesTheMapToWhatEnterOpens) {
  auto& camera = Get<world::CameraService>().Camera();
  const Vector3 place = Zone("S01_PARKING").AmbervineView()->Object().Position();
  // The way still to go on the screen, worked out anew at each call because the map moves
  // meanwhile.
  auto way = [&] { return camera.WorldToScreen(place) - Get<ui::KeySteps>().Aim(); };
  Go(down);
  for (int axis : {0, 1}) {
    Vector2 key(0, 0);
    key[axis] = way()[axis] > 0 ? 1.0f : -1.0f;
    engine.input.PressArrow(key);
    // The product stays positive until the place has been reached or passed: with 40 to go and key
    // 1 it is 40, and at -3 it is -3, which ends the wait.
    engine.RunUntil([&] { return way()[axis] * key[axis] <= 0; }, 5);
    engine.input.ReleaseArrow(key);
    engine.RunFor(0.1);
  }
  Press('\r');
  EXPECT_FALSE(Get<ui::AmbervineUISystem>().MenusStack().empty());
}

TEST_F(ByKeys, OpensWhereHeWasLed) {
  Go(down);
  // Brings the zone to the spot the keys aim at, so Enter needs no further steps.
  Get<ui::UICameraService>().CenterOnZone("S01_PARKING");
  engine.RunFor(0.5);
  Press('\r');
  EXPECT_FALSE(Get<ui::AmbervineUISystem>().MenusStack().empty());
}

/// Whom the lesson of the garden asks to drag a tool.
TEST_F(ByKeys, SowsAWholePatch) {
  Zone("S01_PATCH_01").BuildInstantly();
  engine.RunFor(1);
  Get<ui::IZoneMenus>().Open("CropsMenu", "S01_PATCH_01");
  player.WaitFor("CropsMenu/close");
  // Asks the seeds themselves whether they are lit, again for 30 keys at most.
  for (int i = 0; i < 30 && !Get<ui::CropsMenu>().seeds.isLit; ++i) Press('\t');
  Press('\r');
  const auto plots = Get<zones::IZonesSystem>().FindBuiltZones<production::PlotZoneController>();
  // Without a plot the loop below would check nothing and still pass.
  EXPECT_FALSE(plots.empty());
  for (auto* plot : plots) {
    EXPECT_EQ(plot->PlotModel().State, production::ePlotState::SEEDED) << plot->Model().id;
  }
}

/// Who presses Enter once too often.
TEST_F(ByKeys, NeitherFiresNorSpendsGemsWithoutGoingThere) {
  auto& staff = Get<people::IEmployeesSystem>();
  const std::size_t people = staff.Employees().size();
  const int somebody = staff.Employees().front()->Id();
  Get<ui::EmployeeMenuController>().ShowMenu(somebody);
  player.WaitFor("EmployeeMenu/fire");
  Reach("EmployeeMenu/fire", [&] { Press('\t'); });
  // The first Enter opens the question about firing; the other two must not confirm it.
  for (int i = 0; i < 3; ++i) Press('\r');
  EXPECT_EQ(staff.Employees().size(), people);
  Get<ui::FireMenuController>().HideMenu();
  Get<ui::EmployeeMenuController>().HideMenu();
  player.WaitUntilHome();

  auto& money = Get<economy::ICurrencyService>();
  money.MoneyController().AddAmount(1e6);
  const int gems = money.GetGems();
  Get<ui::IZoneMenus>().Open("BuildMenu", "S01_ROOM");
  player.WaitFor("BuildMenu/build");
  Reach("BuildMenu/build", [&] { Press('\t'); });
  Press('\r');
  player.WaitFor("BuildMenu/finish");
  engine.RunFor(2);
  // The button that finishes for gems comes up where building was just started. The light must not
  // move to it by itself, or the next Enter would spend gems.
  EXPECT_FALSE(IsAt("BuildMenu/finish"));
  Press('\r');
  EXPECT_EQ(money.GetGems(), gems);
}

TEST_F(ByKeys, AgreeToNothingThatCantBeUndoneByPressingOn) {
  bool isGone = false;
  Get<ui::TwoButtonsGenericPopupController>().Ask({.title = "Move to the coast?",
                                                   .accept = "Move",
                                                   .decline = "Stay",
                                                   .onAccept = [&] { isGone = true; },
                                                   .isFinal = true});
  player.WaitFor("TwoButtonsGenericPopup/decline");
  while (player.CanTap("TwoButtonsGenericPopup/decline")) Press('\r');
  // Enter was pressed until the question closed, so it has to have closed by the refusal.
  EXPECT_FALSE(isGone);

  Get<economy::ICurrencyService>().MoneyController().AddAmount(1e6);
  const std::string counter = "S01_KITCHEN_CONVERTER__NIGIRI";
  Get<ui::IZoneMenus>().Open("ZoneMenu", counter);
  Reach(counter + "_SELL_PRICE_ZoneImprovementWidget", [&] { Press('\t'); });
  Press('\r');
  Reach("ZoneMenu/buy", [&] { Press('\t'); });
  while (IsAt("ZoneMenu/buy")) Press('\r');
  // One Enter more after the light has left the buy button, wherever it went; it must not begin an
  // upgrade.
  Press('\r');
  EXPECT_FALSE(Zone(counter).Build->IsBuilding()) << "he only bought improvements";
}

/// In a wide window the header can be pressed before what has just come.
TEST_F(ByKeys, GoOnFromScreenToScreen) {
  engine.view.SetShape({1707, 960});
  Reach("tabs/builders", [&] { Press('\t'); });
  // One Enter for each screen and no Tab between them: the light has to find the next useful
  // button itself.
  for (const char* next : {"sources/line", "QuestsMenu/go", "NotBuiltMenu/build"}) {
    Press('\r');
    engine.RunFor(1);
    EXPECT_TRUE(IsAt(next)) << next;
  }
}

/// While rows fold away and new buttons come.
TEST_F(ByKeys, TakesPrizeAfterPrize) {
  auto& missions = Get<economy::OrderedMissionsSystem>();
  // Remembered now, because claiming the last prize puts another group in its place.
  auto* group = missions.ActiveQuestGroup();
  engine.scenes.FindAll<economy::QuestsShortcuts>().at(0)->CompleteActiveQuests();
  Get<ui::QuestsMenuController>().ShowMenu();
  player.WaitFor("QuestsMenu/claim");
  Reach("QuestsMenu/claim", [&] { Press('\t'); });
  // One step back and one forward again has to end on the same button.
  Press(Input::kBackTab);
  EXPECT_FALSE(IsAt("QuestsMenu/claim"));
  Press('\t');
  // The number is taken once at the start, as the list gets shorter with each prize. The light has
  // to be on the next prize without any Tab.
  for (int quests = static_cast<int>(missions.CurrentQuests().size()); quests > 0; --quests) {
    EXPECT_TRUE(IsAt("QuestsMenu/claim")) << quests;
    Press('\r');
    engine.RunFor(2);
  }
  EXPECT_TRUE(missions.CurrentQuests().empty());
  EXPECT_TRUE(IsAt("claimCell/claim"));
  Press('\r');
  engine.RunFor(2);
  EXPECT_NE(missions.ActiveQuestGroup(), group);
}

/// Each from the first key on.
TEST_F(ByKeys, BeginAtWhatAScreenIsAbout) {
  Go(down);
  Get<economy::ICurrencyService>().MoneyController().SetAmount(0);
  Get<ui::IZoneMenus>().Open("ZoneMenu", "S01_ROOM");
  player.WaitFor("ZoneMenu/close");
  engine.RunFor(0.5);
  EXPECT_TRUE(IsAt("ZoneMenu/upgrade")) << "it says where coins come from";
  // More steps than needed, to show that the light stops at the close button and doesn't go on
  // into the header.
  for (int i = 0; i < 9; ++i) Go(up);
  EXPECT_TRUE(IsAt("ZoneMenu/close")) << "the header isn't a part of it";
  Press('\r');
  player.WaitUntilHome();

  Reach("MainMenu/settings", [&] { Press('\t'); });
  engine.RunFor(0.5);
  player.PressBack();
  engine.RunFor(1);
  EXPECT_TRUE(player.IsHome());
  // Back only puts out the light here; the question about leaving doesn't come up, and the player
  // stays at home.
  EXPECT_FALSE(IsAt("MainMenu/settings"));
}

/// The map stays until the dot has come to the middle, which what was shown needn't be in.
TEST_F(ByKeys, GoOnFromWhatTheyWereShown) {
  Go(down);
  const Vector2 middle = engine.view.Size() / 2.0f;
  Get<ui::UICameraService>().MarkZone("S01_PARKING");
  engine.RunFor(0.2);
  const Vector2 from = Get<ui::KeySteps>().Aim();
  // The test means something only if the dot starts below the middle, so that going up brings it
  // nearer.
  ASSERT_GT(from.y, middle.y);
  const Vector3 ground = Get<world::CameraService>().ViewportToWorldPoint({0.5f, 0.5f});
  Go(up);
  EXPECT_LT(Get<ui::KeySteps>().Aim().y, from.y);
  // The ground under the middle is the same as before: the dot moved and the map didn't.
  EXPECT_EQ(Get<world::CameraService>().ViewportToWorldPoint({0.5f, 0.5f}), ground);
}

TEST_F(ByKeys, OpensWhatAHandPointsAt) {
  Get<tutorial::TxtCommandEngine>().Launch("CLICK S01_KITCHEN_CONVERTER__NIGIRI UI/OPEN/ZoneMenu",
                                           {}, "");
  engine.RunFor(2);
  Press('\r');  // now he sees where he is
  Press('\r');
  EXPECT_FALSE(Get<ui::AmbervineUISystem>().MenusStack().empty());
}

}  // namespace
}  // namespace ambervine::app
