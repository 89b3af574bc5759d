/*
 * Opens each screen listed in the test's table, presses the buttons found there one at a time and
 * compares what happened with what the table expects. What happened is a short string: callbacks
 * and the Help struct write into the shared trace, and Press adds words for the differences
 * between two looks at money, staff, builds, mute states and the top menu. Press closes everything
 * and opens the screen again before each button, yet all screens share one running game, so staff,
 * builds and settings changed by one button stay changed for the next.
 */
#include <functional>
#include <map>
#include <string>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/application.h"
#include "core/audio/music_service.h"
#include "core/audio/sound_service.h"
#include "core/support/customer_support.h"
#include "economy/currencies/currency_service.h"
#include "engine/base/log.h"
#include "people/data/people_records.h"
#include "people/draft/employee_draft_system.h"
#include "people/employees/employees_system.h"
#include "shell/screens/ui_ports.h"
#include "ui/hiring/assign_menu.h"
#include "ui/hiring/hire_menu.h"
#include "ui/kit/controls.h"
#include "ui/orders/orders_menu.h"
#include "ui/other_screens.h"
#include "ui/player.h"
#include "ui/popups/generic_popups.h"
#include "ui/popups/staff_missing_popup.h"
#include "ui/quests/quests_menu.h"
#include "ui/research/research_menu.h"
#include "ui/research/research_popups.h"
#include "ui/settings/settings_menu_controller.h"
#include "ui/staff/employee_menus.h"
#include "ui/storage/sell_menu.h"
#include "ui/zones/build/build_finished_popup.h"
#include "ui/zones/build/requirements_menu.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

/// Presses buttons one by one and writes down what each does.
class Buttons : public testing::Test {
 protected:
  struct Help final : core::IHelpSystem {
    // Keeps a reference, so the string must outlive this object and clearing it in Press clears it
    // here too.
    explicit Help(std::string& itsTrace) : trace(itsTrace) {}
    bool IsThere() const override { return true; }
    void ShowConversation() override {}
    void ShowFAQS() override { trace += "help "; }
    std::string& trace;
  };
  /// What the player has.
  struct Belongings {
    double money = 0;
    std::size_t staff = 0;
    int builds = 0;
    bool hasMusic = false, hasSounds = false;
  };

  void SetUp() override {
    // Has to be registered before the application starts, so that the Game scene gets these
    // services when it is set up.
    engine.scenes.Extend("Game", [this](Scene& scene) {
      scene.Services().Instance<core::IHelpSystem>(help);
      scene.Services().Instance<people::AffluenceTable>(noGuests).WithId("affluence").Instead();
    });
    application.Start();
    player.WaitUntil([this] { return player.IsHome() && !engine.scenes.IsLoaded("Splash"); }, 30);
    // Plenty of money for all paid buttons of the run, since the amount is not set again between
    // presses.
    Get<economy::ICurrencyService>().MoneyController().SetAmount(1e6);
  }
  void TearDown() override { engine.scenes.NotifyQuit(); }
  template <class T>
  T& Get() {
    return engine.scenes.Find("Game")->Services().Get<T>();
  }

  Belongings Look() {
    Belongings has;
    has.money = Get<economy::ICurrencyService>().MoneyController().GetAmount();
    has.staff = Get<people::IEmployeesSystem>().Employees().size();
    for (const zones::ZoneController* zone : Get<zones::IZonesSystem>().All()) {
      // Counts builds in progress, so a press that starts one raises the number by one.
      has.builds += zone->Build->IsBuilding() ? 1 : 0;
    }
    has.hasMusic = !engine.Services().Get<core::IMusicService>().IsMuted();
    has.hasSounds = !engine.Services().Get<core::ISoundService>().IsMuted();
    return has;
  }
  std::string TopMenu() {
    ui::Menu* top = Get<ui::AmbervineUISystem>().TopMostMenu();
    return top ? top->Object().Name() : "none";
  }
  void CloseAll() {
    auto& screens = Get<ui::AmbervineUISystem>();
    // Menus close one at a time, and a menu in transition is left alone until it has settled. The
    // check is repeated until no menu keeps the player from home.
    player.WaitUntil([&] {
      ui::Menu* top = screens.TopMostMenu();
      if (top && !top->IsTransitioning()) screens.HideTopMostMenu();
      return player.IsHome();
    });
  }
  /// The visible buttons of the top menu, the first of each name.
  std::map<std::string, ui::Button*> Find() {
    std::map<std::string, ui::Button*> found;
    ui::Menu* menu = Get<ui::AmbervineUISystem>().TopMostMenu();
    if (!menu) return found;
    for (const Ref<ui::Button>& button : menu->Object().GetAllInChildren<ui::Button>()) {
      std::string name = button->Object().Name();
      // Goods collapse into one entry, and other names lose their state suffix. Without "_State_"
      // find gives npos, and substr then keeps the whole name.
      name = name.starts_with("Good_") ? "Good" : name.substr(0, name.find("_State_"));
      // Many rows have a button with one of these two names, so the row's name goes in front, as
      // in "music/toggle". Rows that start with "Quest_" share the key "quest/go".
      if (name == "toggle" || name == "go") {
        std::string row = button->Object().Parent()->Name();
        name = (row.starts_with("Quest_") ? "quest" : row) + "/" + name;
      }
      // Buttons that can't be pressed are skipped before the name is taken, so a later one of the
      // same name that can be pressed still gets in.
      if (button->IsInteractable()) found.emplace(name, button.Get());
    }
    return found;
  }
  // Returns the trace of one press, or "gone" if the button isn't there after the screen was
  // opened anew. The words come in a fixed order: callbacks first, then pay, fire, hire, build,
  // music, sounds and last the new top menu. Hiring somebody for money therefore gives "pay hire
  // ", and firing somebody from the fire menu gives "fire -> none".
  std::string Press(const std::function<void()>& open, const std::string& name) {
    CloseAll();
    open();
    engine.RunFor(0.6);
    // Looked up again for this opening, because buttons found in an earlier one may no longer
    // exist.
    auto buttons = Find();
    if (!buttons.contains(name)) return "gone";
    std::string menu = TopMenu();
    // Cleared after the screen has opened, so that nothing written while closing or opening counts
    // as the button's work.
    trace.clear();
    Belongings before = Look();
    // Toggles get a real tap in the middle of their rectangle. Other buttons are clicked directly,
    // so it doesn't matter where on the screen they are.
    if (name.ends_with("/toggle")) {
      engine.input.Tap(buttons[name]->GetRect({View::kWidth, View::kHeight}).Center());
    } else {
      buttons[name]->InvokeClick();
    }
    engine.RunFor(0.8);
    Belongings after = Look();
    // Losses count and gains don't, so money that comes in leaves no word in the trace.
    if (after.money < before.money) trace += "pay ";
    if (after.staff < before.staff) trace += "fire ";
    if (after.staff > before.staff) trace += "hire ";
    // A build that ends meanwhile is not written down, as that lowers the count.
    if (after.builds > before.builds) trace += "build ";
    if (after.hasMusic != before.hasMusic) trace += "music ";
    if (after.hasSounds != before.hasSounds) trace += "sounds ";
    // A menu that closes onto nothing gives "-> none", and one that stays on top adds nothing.
    if (TopMenu() != menu) trace += "-> " + TopMenu();
    return trace;
  }

  people::AffluenceTable noGuests;  // only the player moves money
  std::string trace;
  // Declared after the trace it refers to and before the engine, whose scene is given a reference
  // to it. Members are destroyed in reverse order, so the engine goes first.
  Help help{trace};
  TemporaryFolder folder;
  LogCapture log;
  Engine engine{{.dataFolder = folder.GetPath()}};
  Application application{engine};
  ui::Player player{engine};
};

TEST_F(Buttons, DoWhatTheySay) {
  // Asked at each opening and not once, because the fire and leave buttons take people away and
  // the first employee changes.
  auto somebody = [this] { return Get<people::IEmployeesSystem>().Employees().front()->Id(); };
  // Makes an opener for a zone's menu. It stores the bare pointers, which is fine for string
  // literals, as they live as long as the program.
  auto zone = [this](const char* screen, const char* id) {
    return [this, screen, id] { Get<ui::IZoneMenus>().Open(screen, id); };
  };
  struct Screen {
    std::function<void()> open;
    // Expected trace by button name. A screen that lists none may still have buttons, but apart
    // from close and shade they must leave the trace empty.
    std::map<std::string, std::string> buttons = {};  // others only choose what it shows
  };
  // A map is walked in the order of its keys, so "assign" runs first and "warehouse" last, however
  // the entries are written here. As the game goes on between screens, renaming an entry can
  // change what the later ones find.
  const std::map<std::string, Screen> screens{
      {"settings",
       {[&] { Get<ui::SettingsMenuController>().ShowMenu(); },
        {{"help", "help "},
         {"music/toggle", "music "},
         {"player", "-> OneButtonGenericPopup"},
         {"sound/toggle", "sounds "}}}},
      {"staff",
       {[&] { Get<ui::IEmployeesMenu>().ShowMenu(""); },
        {{"Employee_ASSIGNED", "-> EmployeeMenu"},
         {"Employee_BUILD", "pay "},
         {"Employee_UNASSIGNED", "-> AssignMenu"},
         {"hire", "-> HireMenu"},
         {"locked", "-> RequirementsMenu"}}}},
      {"employee",
       {[&] { Get<ui::EmployeeMenuController>().ShowMenu(somebody()); },
        {{"fire", "-> FireMenu"}, {"replace", "-> AssignMenu"}}}},
      {"fire",
       {[&] { Get<ui::FireMenuController>().ShowMenu(somebody(), {}); },
        {{"fire", "fire -> none"}, {"keep", "-> none"}}}},
      {"quitting",
       {[&] { Get<ui::QuittingMenuController>().Show(somebody(), {}); },
        {{"leave", "fire -> EmployeesMenu"}}}},
      {"hire",
       {[&] {
          Get<people::IEmployeeDraftSystem>().RefillAllSlots();  // each button takes one away
          Get<ui::HireMenuController>().ShowMenu({});
        },
        {{"TUTO_HireEmployeeWidgetButton", "pay hire "},
         {"decline", "-> TwoButtonsGenericPopup"},
         {"hire", "pay hire "},
         {"premium", "-> NotEnoughGemsPopup"}}}},
      {"assign",
       {[&] { Get<ui::AssignMenuController>().ShowMenu(-1, "S01_ROOM"); },
        {{"assign", "-> none"}, {"hire", "-> HireMenu"}}}},
      {"message",
       {[&] {
          // The callback writes the word that shows it was called, ahead of the "-> none" of the
          // closing popup.
          Get<ui::OneButtonGenericPopupController>().ShowMenu("", "", "",
                                                              [this] { trace += "accepted "; });
        },
        {{"accept", "accepted -> none"}}}},
      {"question",
       {[&] {
          // The two callbacks write different words, so swapped buttons would be noticed.
          Get<ui::TwoButtonsGenericPopupController>().ShowMenu(
              "", "", "", "", [this] { trace += "accepted "; }, [this] { trace += "declined "; });
        },
        {{"accept", "accepted -> none"}, {"decline", "declined -> none"}}}},
      {"nobody",
       {[&] { Get<ui::StaffMissingPopupController>().ShowMenu("S01_COUNTER"); },
        {{"assign", "-> EmployeesMenu"}}}},
      {"orders",
       {[&] { Get<ui::OrdersMenuController>().ShowMenu(); },
        {{"ingredients", "-> OrderNeeds"}, {"products", "-> OrderNeeds"}}}},
      {"quests",
       {[&] { Get<ui::QuestsMenuController>().ShowMenu(); }, {{"quest/go", "-> ZoneMenu"}}}},
      {"research",
       {[&] { Get<ui::ResearchMenuController>().ShowMenu(); },
        {{"Investigation_CLAIMED", "-> InnovationMenu"},
         {"Investigation_DEFAULT", "-> InnovationMenu"},
         {"Investigation_LOCKED", "-> InnovationMenu"}}}},
      {"innovation",
       {[&] { Get<ui::InnovationMenuController>().ShowMenu("INV_NIGIRI_KAPPA_RECIPE"); },
        {{"buy", "pay "}}}},
      {"quality", {[&] { Get<ui::QualityMenuController>().Show("NIGIRI_HUMBLE_QUALITY"); }}},
      {"needs", {[&] { Get<ui::RequirementsMenuController>().ShowMenuZone("S01_ROOM"); }}},
      {"sell", {[&] { Get<ui::SellMenuController>().Show("RICE"); }}},
      {"restock", {[&] { Get<ui::IAutorestockMenu>().Show("S01_KITCHEN_CONVERTER__NIGIRI"); }}},
      {"production", {[&] { Get<ui::IProductionMenu>().Show("S01_KITCHEN_CONVERTER__NIGIRI"); }}},
      {"product",
       {[&] { Get<ui::IProductInfoPopup>().ShowMenu("NIGIRI_HUMBLE"); },
        {{"around", "-> none"}, {"improve", "-> ResearchMenu"}}}},
      {"new product",
       {[&] { Get<ui::INewProductPopup>().ShowMenu("NIGIRI_HUMBLE", {}); },
        {{"accept", "-> none"}}}},
      {"built",
       {[&] { Get<ui::ZoneBuildingFinishedPopupController>().ShowMenu("S01_COUNTER"); },
        {{"sheet/go", "-> ZoneMenu"}}}},
      {"crop",
       {[&] { Get<ui::IChooseCropMenu>().ShowMenu("S01_PATCH_01"); }, {{"choose", "-> none"}}}},
      {"empty place", {zone("NotBuiltMenu", "S01_TABLE_01"), {{"build", "pay build "}}}},
      {"room", {zone("BuildMenu", "S01_ROOM"), {{"build", "pay build "}}}},
      {"counter", {zone("ZoneMenu", "S01_COUNTER"), {{"staff", "-> EmployeesMenu"}}}},
      {"warehouse",
       {zone("WarehouseMenu", "S01_WAREHOUSE"),
        {{"Good", "-> SellMenu"},
         {"restock", "-> ResearchNeededMenu"},
         {"upgrade", "pay build "}}}},
      {"suppliers", {zone("SuppliersMenu", "S01_SUPPLIERS"), {{"bottom/go", "-> NotBuiltMenu"}}}},
      {"crops",
       {zone("CropsMenu", "S01_PATCH_01"),
        {{"change", "-> ChooseCropMenu"},
         {"staff", "-> EmployeesMenu"},
         {"zone", "-> ZoneMenu"}}}}};
  for (const auto& [name, screen] : screens) {
    SCOPED_TRACE(name);
    std::map<std::string, std::string> done;
    CloseAll();
    screen.open();
    engine.RunFor(0.6);
    // The names are collected once, before the first press. The button pointers of this list are
    // not used, since Press closes the screen they belong to.
    for (const auto& [button, found] : Find()) {
      std::string what = Press(screen.open, button);
      // A button that has gone is left out here and not compared. If the table lists it, the last
      // check of the loop reports it.
      if (what != "gone") done[button] = what;  // others may have changed the screen
    }
    for (const auto& [button, what] : done) {
      // An empty trace is accepted for this one button. If it wrote anything, that must match the
      // table like the rest.
      if (name == "hire" && button == "decline" && what.empty()) continue;  // asks for rare ones
      auto row = screen.buttons.find(button);
      // For buttons the table doesn't list: close and shade must leave no menu open, and the
      // others must leave no trace at all.
      std::string other = button == "close" || button == "shade" ? "-> none" : "";
      EXPECT_EQ(what, row == screen.buttons.end() ? other : row->second) << button;
    }
    // Catches listed buttons that never appeared, which the loop above can't see because it walks
    // over those that were pressed.
    for (const auto& [button, what] : screen.buttons) EXPECT_TRUE(done.contains(button)) << button;
  }
}

}  // namespace
}  // namespace ambervine::app
