/*
 * Takes investigations through starting, ticking, finishing, saving and reloading, and checks the
 * levels, costs, bonuses, statistics and analytics that follow. The fixture loads the data and
 * initializes requirements and then investigations before a test body runs. Tests about time start
 * an investigation and tick it; the others mostly call TryFinishInvestigation, which raises the
 * level without waiting. The same service object is used throughout, even after the data are
 * loaded again.
 */
#include "economy/economy_screens.h"
#include "economy/economy_world.h"
#include "economy/requirements/requirements_system.h"
#include "economy/research/investigations_system.h"
#include "shell/bonuses/bonuses_system.h"

namespace ambervine::economy {
namespace {

/// SOUP has three levels, makes guests faster and lets BROTH be cooked; STEW waits for it and comes
/// by itself.
class Research : public EconomyWorld {
 protected:
  Research() : research(Get<IInvestigationsSystem>()) { Load(3); }
  // Switches just the token costs of SOUP: three entries for 3, one for any other number. The
  // money costs and bonuses keep their length.
  void Load(int levels) {
    std::string costs = levels == 3 ? "[2, 3, 4]" : "[2]";
    GameData(R"({"investigations": {
        "SOUP": {"id": "SOUP", "type": "Innovation", "category": "Ingredients", "duration": 10,
                 "token_cost": )" +
             costs + R"(, "money_cost": [20, 30, 40],
                 "bonus_id": "SPEED", "bonus": [0.5, 0.75]},
        "STEW": {"id": "STEW", "type": "Material", "duration": 10, "token_cost": [1],
                 "initial": true}},
      "kitchenItems": {"LEEK": {"id": "LEEK"},
                       "BROTH": {"id": "BROTH", "quality_investigation": "SOUP"}},
      "recipes": {"BROTH_R": {"id": "BROTH_R", "output": "BROTH", "ingredients": ["LEEK"],
                              "ingredients_amount": [1]}},
      "productsRequirements": {
        "1": {"id": "1", "owner_id": "BROTH", "level": 1, "type": "Research", "required_id": "SOUP",
              "required_level": 1}},
      "investigationRequirements": {
        "1": {"id": "1", "owner_id": "STEW", "level": 1, "type": "Research", "required_id": "SOUP"}}})");
    Life("requirements").Initialize();
    Life("investigations").Initialize();
  }
  // id has to be in the game data, since the result is used without a null check.
  int Level(const char* id) { return research.GetInvestigation(id)->Level(); }
  float Speed() { return Get<shell::IBonusesSystem>().GetGlobalBonus("SPEED"); }

  IInvestigationsSystem& research;
};

TEST_F(Research, OneAtATimeRunsUntilItsTimeIsOver) {
  EXPECT_EQ(research.GetInvestigation("SOUP")->TokenCost(), 2);
  EXPECT_TRUE(research.TryStartInvestigation("SOUP"));
  EXPECT_FALSE(research.TryStartInvestigation("STEW"));
  EXPECT_TRUE(log.Has(LogLevel::Warning, "in progress (id = SOUP)"));
  // Three ticks of 4 against a duration of 10: the first gives 4 / 10 = 0.4, the second stops
  // short at 8, the third passes the end at 12.
  Life("investigations").Tick(4);
  EXPECT_FLOAT_EQ(research.CurrentInvestigation()->Progress(), 0.4f);
  Life("investigations").Tick(4);
  EXPECT_EQ(Level("SOUP"), 0);
  Life("investigations").Tick(4);
  EXPECT_EQ(Level("SOUP"), 1);
  EXPECT_EQ(research.CurrentInvestigation(), nullptr);
  // Costs are those of the next level: after level 1, the second entry of [20, 30, 40].
  EXPECT_EQ(research.GetInvestigation("SOUP")->MoneyCost(), 30);
  EXPECT_EQ(Speed(), 0.5f);
  // STEW is marked initial, and SOUP at level 1 meets its requirement. It is finished in the same
  // tick, without running its own duration, and so brings INVESTIGATIONS_COUNT to 2.
  EXPECT_EQ(Level("STEW"), 1) << "it comes by itself";
  EXPECT_EQ(Get<StatisticsSystem>().GetInt("SOUP_UNLOKED"), 1);
  EXPECT_EQ(Get<StatisticsSystem>().GetInt("INVESTIGATIONS_COUNT"), 2);
  EXPECT_TRUE(analytics.Has("design SOUP/User/Investigations/Completed value 1"));
}

TEST_F(Research, RunsAlreadyWhenTheScreensHearOfIt) {
  struct Screens final : IUIInvestigationsEventsListener {
    void OnInvestigationStarted(const std::string&) override {
      // Read inside the callback on purpose: if listeners were told before the current
      // investigation is set, this would be null and the comparison below would fail.
      running = research->CurrentInvestigation();
    }
    const IInvestigationsSystem* research = nullptr;
    const InvestigationController* running = nullptr;
  } screens;
  screens.research = &research;
  engine.Services().Instance<IUIInvestigationsEventsListener>(screens).AsListener();
  research.TryStartInvestigation("SOUP");
  EXPECT_EQ(screens.running, research.GetInvestigation("SOUP"));
}

TEST_F(Research, ALaterLevelReplacesTheBonusAndTheHighestIsTheLast) {
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(research.TryFinishInvestigation("SOUP"));
  // There are two bonus values for three levels, so level 3 keeps the 0.75 of level 2. Adding them
  // up would give 1.25.
  EXPECT_EQ(Speed(), 0.75f);
  EXPECT_FALSE(research.TryFinishInvestigation("SOUP"));
  EXPECT_FALSE(research.TryStartInvestigation("SOUP"));
  EXPECT_TRUE(log.Has(LogLevel::Warning, "id = SOUP is at max level"));
  EXPECT_EQ(research.GetInvestigation("SOUP")->TokenCost(), 0);
}

TEST_F(Research, ReportsTheDishesThatItAllowsOrMakesBetter) {
  for (int i = 0; i < 2; ++i) research.TryFinishInvestigation("SOUP");
  for (const char* event : {"LEEK/RawMaterials/Available", "BROTH_R/Recipes/Unlocked",
                            "BROTH_R/User/Recipes/Unlocked value 1", "1/Recipes/Quality/BROTH_R",
                            "2/User/Recipes/Quality/BROTH_R value 1"}) {
    // SOUP is finished twice, so a count of exactly 1 also catches an unlock that is reported
    // again at the second level.
    EXPECT_EQ(analytics.Count(std::string("design ") + event), 1) << event;
  }
}

TEST_F(Research, GoesOnAfterLoading) {
  research.TryFinishInvestigation("SOUP");
  research.TryStartInvestigation("SOUP");
  Life("investigations").Tick(4);
  SaveAndLoad("investigations");
  ASSERT_NE(research.CurrentInvestigation(), nullptr);
  // 4 of the 10 seconds were spent before saving; the next tick of 6 ends the run exactly on time.
  EXPECT_EQ(research.CurrentInvestigation()->RemainingTime(), 6);
  Life("investigations").Tick(6);
  EXPECT_EQ(Level("SOUP"), 2);
}

TEST_F(Research, KeepsALevelThatTheGameDataNoLongerHave) {
  for (int i = 0; i < 3; ++i) research.TryFinishInvestigation("SOUP");
  // Has to be taken before Load(1), which initializes the investigations anew. The saved level 3
  // then meets a single token cost and must not be cut down to it.
  Value saved = Part("investigations").GenerateSaveModel();
  Load(1);
  Part("investigations").LoadSaveModel(saved);
  EXPECT_EQ(Level("SOUP"), 3);
  EXPECT_TRUE(research.GetInvestigation("SOUP")->IsAtMaxLevel());
  EXPECT_EQ(Speed(), 0.75f);
  EXPECT_FALSE(research.TryStartInvestigation("SOUP"));
}

TEST_F(Research, WhatCantBeFinishedDoesntHoldUpTheStart) {
  // With no token cost, STEW has no level to reach. Initialize has to return all the same and
  // leave it at 0.
  GameData(R"({"investigations": {"STEW": {"token_cost": []}}})");
  Life("investigations").Initialize();
  research.TryFinishInvestigation("SOUP");
  EXPECT_EQ(Level("STEW"), 0);
}

TEST_F(Research, OldPlayersGetTheRecipesThatTheyHad) {
  // Nothing has been run or finished before, so level 1 comes from this call alone.
  EXPECT_TRUE(Get<IGiveRecipeInvestigationsToOldUsersGameService>().GiveInvestigations());
  EXPECT_EQ(Level("SOUP"), 1);
}

}  // namespace
}  // namespace ambervine::economy
