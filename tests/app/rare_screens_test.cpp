/*
 * Opens screens directly in a played city and checks that their buttons lead to the right zone or
 * start the right work. The fixture writes a save, starts the game on it and waits for arrival
 * before a test begins. Tests then open a screen through a service or controller, tap as a player
 * would and wait for the next menu.
 */
#include <gtest/gtest.h>

#include "app/start.h"
#include "production/converters/kitchen_shortcuts.h"
#include "production/oven/oven_system.h"
#include "production/oven/oven_zone.h"
#include "shell/bonuses/bonuses_system.h"
#include "shell/screens/ui_ports.h"
#include "ui/zones/build/build_finished_popup.h"
#include "ui/zones/kitchen/new_ingredient.h"
#include "zones/energy/energy_system.h"

namespace ambervine::app {
namespace {

constexpr const char* kStation = "S01_KITCHEN_CONVERTER__NIGIRI";

/// A grown city. Nothing in it leads to these screens: developers open them.
class RareScreens : public testing::Test {
 protected:
  RareScreens() {
    PutSave(folder.GetPath(), PlayedSave());
    // The save must be in the folder before the game starts on it.
    start.emplace(folder.GetPath(), 2);
    start->Arrive();
    start->engine.RunFor(1);
  }
  ~RareScreens() override { start->engine.scenes.NotifyQuit(); }
  // The screen's name serves both to open it and as the prefix of its button paths, so the two
  // must match.
  void Open(const std::string& screen, const std::string& zoneId) {
    Screens().Open(screen, zoneId);
    start->player.WaitFor(screen + "/close");
  }
  void WaitUntilOpen(const std::string& zoneId) {
    start->player.WaitUntil([&] { return Screens().IsZoneMenuOpen(zoneId); });
  }
  ui::IZoneMenus& Screens() { return start->Get<ui::IZoneMenus>(); }

  // Declared before the game, so it is destroyed after it and the folder outlasts its user.
  TemporaryFolder folder;
  std::optional<Start> start;
};

TEST_F(RareScreens, LeadToTheEnergyThatALevelLacks) {
  constexpr const char* kGenerator = "S01_ENERGY_GENERATOR";
  // A large negative bonus puts the city short of energy, and the refresh brings the computed
  // values in line before a menu reads them.
  start->Get<shell::IBonusesSystem>().UpdateLocalBonus(kGenerator, "ENERGY", "test", -1000);
  start->Get<zones::EnergySystem>().RefreshValues();
  const std::pair<std::string, const char*> screens[] = {{"ImprovementsMenu", kStation},
                                                         {"KitchenConverterMenu", kStation},
                                                         {"ParentZoneMenu", "S01_COUNTER"},
                                                         {"PlotMenu", "S01_FISHING_PATCH_01"}};
  for (const auto& [screen, zoneId] : screens) {
    SCOPED_TRACE(screen);
    Open(screen, zoneId);
    start->player.Tap(screen + "/go");
    WaitUntilOpen(kGenerator);
    // Each round has to end at home, because the next screen is opened from there.
    start->player.PressBack();
    start->WaitUntilHome();
  }
}

TEST_F(RareScreens, ChooseWhatAnOvenBakes) {
  start->engine.scenes.FindAll<production::KitchenShortcuts>()[0]->SetUpOven({-4.4f, 0, 4});
  EXPECT_EQ(start->Get<production::OvenSystem>().Oven()->GetCurrentMaxWorkers(), 1) << "its cook";
  const double money = start->Money();
  Open("OvenMenu", "OVEN");
  start->player.Tap("OvenMenu/choose");
  start->player.Tap("ChangeRecipe/recipes");
  start->player.Tap("ChangeRecipe/prepare");
  start->player.WaitFor("OvenMenu/close");
  ASSERT_TRUE(start->Get<production::OvenSystem>().ActiveRecipe());
  // Only a drop is checked, so the test holds whatever the recipe costs.
  EXPECT_LT(start->Money(), money);
}

TEST_F(RareScreens, TellOfIngredientsAndLevels) {
  start->Get<ui::NewIngredientMenuController>().ShowMenu("SALMON");
  start->player.Tap("NewIngredient/suppliers");
  WaitUntilOpen("S01_SUPPLIERS");
  start->player.PressBack();
  start->WaitUntilHome();
  start->Get<ui::ZoneBuildingFinishedPopupController>().ShowMenu(kStation);
  start->player.Tap("BuildFinished/go");
  WaitUntilOpen(kStation);
}

}  // namespace
}  // namespace ambervine::app
