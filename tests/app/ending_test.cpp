/*
 * Checks what survives the different ways in which the program can end: a restart, a kill, an
 * orderly quit and a signal. Most tests start the real application on a temporary folder, change
 * something, end it and look at what the game then holds. Destroying a Start without Ending::Quit
 * plays the part of a kill, and a second Start on the same folder is the next launch.
 */
#include "app/ending.h"

#include <csignal>
#include <functional>
#include <optional>
#include <tuple>

#include <gtest/gtest.h>

#include "app/application.h"
#include "economy/currencies/currency_service.h"
#include "economy/research/investigations_system.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "game/system/game_system.h"
#include "kernel/boot/restart_manager.h"
#include "people/draft/employee_draft_system.h"
#include "people/employees/employees_system.h"
#include "people/employees/employees_ui_use_cases.h"
#include "ui/popups/generic_popups.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/zone_build_use_case.h"
#include "zones/zone/zone_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

/// One start of the program, with a look at the player's money.
struct Start {
  explicit Start(const Path& folder) : engine({.dataFolder = folder}), application(engine) {
    application.Start();
    // ASSERT cannot be used in a constructor, so a start that fails is reported here and the test
    // goes on.
    EXPECT_TRUE(WaitForGame());
  }
  bool WaitForGame() {
    return engine.RunUntil(
        [this] {
          auto game = engine.scenes.FindAll<game::GameSystem>();
          return !game.empty() && game[0]->IsPlaying();
        },
        30);
  }
  template <class T>
  T& Get() {
    // The scene is looked up on each call, so this also reaches the new game after a restart.
    return engine.scenes.Find("Game")->Services().Get<T>();
  }
  auto& Money() { return Get<economy::ICurrencyService>().MoneyController(); }
  // The engine is declared before the application, which is built on it and has to be destroyed
  // first.
  Engine engine;
  Application application;
};

TEST(Endings, ARestartKeepsWhatWasEarned) {
  TemporaryFolder folder;
  LogCapture log;
  Start game(folder.GetPath());
  game.Money().SetAmount(12345);
  game.engine.Services().Get<kernel::RestartManager>().Restart();
  // The splash screen must be seen first; otherwise the old game, still playing, could satisfy the
  // wait below.
  ASSERT_TRUE(game.engine.RunUntil([&] { return game.engine.scenes.IsLoaded("Splash"); }));
  ASSERT_TRUE(game.WaitForGame());
  EXPECT_EQ(game.Money().GetAmount(), 12345);
}

TEST(Endings, WhoIsKilledAfterAPurchaseHasWhatHePaidFor) {
  const std::function<void(Start&)> purchases[] = {
      [](Start& game) { game.Get<zones::ZoneBuildUseCase>().LevelUpZone("S01_TABLE_01"); },
      [](Start& game) {
        game.Get<economy::IInvestigationsSystem>().TryStartInvestigation("INV_NIGIRI_KAPPA_RECIPE");
      },
      [](Start& game) {
        const int first = game.Get<people::IEmployeeDraftSystem>().Candidates().at(0)->Id();
        game.Get<people::EmployeesUIUseCases>().HireEmployeeFromDraft(first, false);
      }};
  // Gathers the money and what each purchase would change, so that one comparison catches both a
  // lost purchase and a lost payment.
  auto holdings = [](Start& game) {
    return std::tuple(game.Money().GetAmount(),
                      game.Get<zones::IZonesSystem>().Find("S01_TABLE_01")->Build->IsBuilding(),
                      game.Get<economy::IInvestigationsSystem>().CurrentInvestigation() != nullptr,
                      game.Get<people::IEmployeesSystem>().EmployeeAmount());
  };
  for (const auto& buy : purchases) {
    TemporaryFolder folder;
    LogCapture log;
    std::optional<Start> game(std::in_place, folder.GetPath());
    game->engine.RunFor(0.1);  // its own save is written
    game->Money().SetAmount(1000);
    const auto before = holdings(*game);
    buy(*game);
    const auto after = holdings(*game);
    // A purchase that was refused would make the comparison after the new start pass without
    // proving anything.
    EXPECT_NE(after, before);
    // The game gets a single frame between the purchase and its end, so the save cannot wait for a
    // later moment.
    game->engine.Frame();
    game.reset();
    game.emplace(folder.GetPath());
    EXPECT_EQ(holdings(*game), after);
  }
}

// The 345 on their way to the counter must be included by Quit: 12000 + 345 = 12345. With the
// local Save folder deleted, the next start has to get the amount from elsewhere. The inner block
// ends the first game before that folder is touched.
TEST(Endings, TheServerHasTheLastSaveToo) {
  TemporaryFolder folder;
  LogCapture log;
  {
    Start game(folder.GetPath());
    game.Money().SetAmount(12000);
    game.Money().AddAmountWithAnimationFromUIPoint(345, {270, 480});  // still in flight
    Ending::Quit(game.engine);
  }
  std::filesystem::remove_all(folder.GetPath() / "Save");
  EXPECT_EQ(Start(folder.GetPath()).Money().GetAmount(), 12345);
}

TEST(Endings, AClosedTerminalAsksForTheEnd) {
  Ending::Watch();
  EXPECT_FALSE(Ending::IsWanted());
  // If the handler were dropped after the first signal, the second would end the test program.
  for (int i = 0; i < 2; ++i) std::raise(SIGHUP);  // the shell and the system both tell
  EXPECT_TRUE(Ending::IsWanted());
  // The default handling is restored so that the tests after this one can be interrupted as usual.
  for (int signal : {SIGHUP, SIGINT, SIGTERM, SIGPIPE}) std::signal(signal, SIG_DFL);
}

TEST(Endings, ThePlayerLearnsThatNothingIsSaved) {
  TemporaryFolder folder;
  LogCapture log;
  // A plain file of that name prevents a folder from being made there, so writing the save fails.
  WriteFile(folder.GetPath() / "Save", "a file where the folder should be");
  Start game(folder.GetPath());
  game.engine.scenes.FindAll<game::GameSystem>()[0]->SaveSoon();
  game.engine.RunFor(1);
  auto popup = game.engine.scenes.FindAll<ui::OneButtonGenericPopup>();
  ASSERT_EQ(popup.size(), 1u);
  EXPECT_EQ(popup[0]->title.text, game.engine.texts.Get("UI_SAVE_ERROR_TITLE", "UI"));
}

}  // namespace
}  // namespace ambervine::app
