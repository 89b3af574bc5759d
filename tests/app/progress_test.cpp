/*
 * Claims a quest, buys an improvement, finishes a research, closes the program and checks that a
 * second start on the same folder has it all again. Start wraps one run: its constructor waits
 * until the game plays or a limit of 30 is reached, and its destructor tells the scenes to quit.
 * The first run has a block of its own, so it has ended before the second begins.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/application.h"
#include "economy/currencies/currency_service.h"
#include "economy/improvements/improvements_system.h"
#include "economy/level/player_level_system.h"
#include "economy/missions/ordered_missions_system.h"
#include "economy/missions/quests_shortcuts.h"
#include "economy/research/investigations_system.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "game/system/game_system.h"

namespace ambervine::app {
namespace {

/// One start of the program; saves stay in the folder.
struct Start {
  explicit Start(const Path& folder) : engine({.dataFolder = folder}), application(engine) {
    application.Start();
    engine.RunUntil(
        [this] {
          auto game = engine.scenes.FindAll<game::GameSystem>();
          return !game.empty() && game[0]->IsPlaying();
        },
        30);
  }
  // Members are destroyed after this body, so engine and application still exist when the scenes
  // hear of it.
  ~Start() { engine.scenes.NotifyQuit(); }
  template <class T>
  T& Get() {
    return engine.scenes.Find("Game")->Services().Get<T>();
  }
  double Money() { return Get<economy::ICurrencyService>().MoneyController().GetAmount(); }

  // Declared before the engine, so it exists while the engine is built and until that is gone.
  LogCapture log;
  Engine engine;
  Application application;
};

TEST(Progress, IsThereAgainAfterTheProgramWasClosed) {
  TemporaryFolder folder;
  constexpr const char* kPrices = "S01_KITCHEN_CONVERTER__NIGIRI_SELL_PRICE";
  constexpr const char* kCucumber = "INV_NIGIRI_KAPPA_RECIPE";
  double money = 0;
  int experience = 0;
  {
    Start game(folder.GetPath());
    auto& missions = game.Get<economy::OrderedMissionsSystem>();
    ASSERT_NE(missions.ActiveQuestGroup(), nullptr);
    ASSERT_EQ(missions.CurrentQuests().size(), 3u);
    auto quests = game.engine.scenes.FindAll<economy::QuestsShortcuts>().at(0);
    auto first = missions.CurrentQuests()[0];
    quests->CompleteQuestObjectives(*first);
    EXPECT_TRUE(first->IsCompleted());
    money = game.Money();
    quests->ClaimQuest(first->Id());
    ASSERT_TRUE(game.engine.RunUntil([&] { return missions.GetClaimedQuests() == 1; }, 5));
    EXPECT_GT(game.Money(), money);

    EXPECT_TRUE(game.Get<economy::ImprovementLevelUpUseCases>().TryLevelUpImprovement(kPrices));
    auto& research = game.Get<economy::IInvestigationsSystem>();
    EXPECT_TRUE(research.TryStartInvestigation(kCucumber));
    game.engine.RunFor(31);
    EXPECT_TRUE(research.IsUnlocked(kCucumber));
    // Both are read last, after quest, improvement and research, to be compared with what the
    // second run loads.
    money = game.Money();
    experience = game.Get<economy::IPlayerLevelSystem>().CurrentExperience();
  }
  Start game(folder.GetPath());
  EXPECT_EQ(game.Get<economy::OrderedMissionsSystem>().GetClaimedQuests(), 1);
  // Three quests were current and one was claimed, which leaves two.
  EXPECT_EQ(game.Get<economy::OrderedMissionsSystem>().CurrentQuests().size(), 2u);
  EXPECT_EQ(game.Get<economy::IImprovementsSystem>().GetImprovement(kPrices)->Level(), 1);
  EXPECT_TRUE(game.Get<economy::IInvestigationsSystem>().IsUnlocked(kCucumber));
  EXPECT_EQ(game.Get<economy::IPlayerLevelSystem>().CurrentExperience(), experience);
  EXPECT_EQ(game.Money(), money);
  EXPECT_EQ(game.log.Count(LogLevel::Error), 0);
}

}  // namespace
}  // namespace ambervine::app
