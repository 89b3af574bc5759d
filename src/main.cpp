/*
 * Starts the program: reads the options, settles and locks the data folder, builds the engine,
 * then starts the template game, the whole game or a single scene and runs it. The exit status is
 * 0 after a good run, 1 after a bad one, 2 when the folder is refused or the scene doesn't load,
 * and what ReadOptions set when it gives no options.
 */
#include <cstdio>
#include <random>

#include "app/application.h"
#include "app/ending.h"
#include "app/game_editor_register.h"
#include "app/program.h"
#include "core/formatting/language_util.h"
#include "engine/base/printed_log.h"
#include "engine/engine.h"
#include "engine/view/overlay.h"
#include "sample/start/template_game.h"
#include "tutorial/guide/tutorial_progress_service.h"

using namespace ambervine;

static int Run(Engine& engine, const app::Options& options) {
  bool isWell =
      options.isHeadless ? app::RunHeadless(engine, options) : app::RunInWindow(engine, options);
  return isWell ? 0 : 1;
}

int main(int count, char** arguments) {
  int status = 0;
  auto options = app::ReadOptions(count, arguments, status);
  if (!options) return status;
  PrintLogFrom(options->lowestPrinted);

  // This comes before the folder and the seed are chosen, so a run that falls back to headless
  // gets the temporary folder and the fixed seed too.
  if (!options->isHeadless && !View::HasDisplay()) {
    std::puts("There is no display, so this runs without a window.");
    options->isHeadless = true;
  }
  // Declared ahead of the lock and the engine, so it is destroyed after both of them.
  std::optional<TemporaryFolder> temporaryFolder;  // no run that nobody sees touches the player's
  if (options->dataFolder.empty()) {
    options->dataFolder =
        options->isHeadless ? temporaryFolder.emplace().GetPath() : UserDataFolder();
  }
  FolderLock lock(options->dataFolder);
  if (lock.IsRefused()) {
    std::fprintf(stderr, "Ambervine already runs with the data in %s\n",
                 options->dataFolder.c_str());
    return 2;
  }

  app::Ending::Watch();
  // Without a seed in the options, headless runs start from 1 and so draw alike, while runs in a
  // window differ.
  std::uint64_t seed = options->isHeadless ? 1 : std::random_device()();
  bool isTemplate = options->scene == sample::TemplateGame::kScene;
  Engine engine({.seed = options->seed.value_or(seed),
                 .dataFolder = isTemplate ? options->dataFolder / "template" : options->dataFolder,
                 .isHeadless = options->isHeadless});
  engine.view.GetOverlay().SetOpensWithKey(options->isDeveloper);
  if (options->device) engine.view.ShowAsOn(*options->device);
  if (isTemplate) {
    sample::TemplateGame game(engine);
    app::AddGameEditor(engine);
    game.Start();
    return Run(engine, *options);
  }
  app::Application application(engine, options->hasStore);
  engine.Services().Keep(tutorial::NewPlayers{.haveTutorials = !options->isHeadless});
  app::AddGameEditor(engine);
  if (options->scene.empty()) {
    application.Start();
  } else {
    using core::LanguageUtil;
    // This path skips application.Start(), so the language is chosen here, before the scene loads.
    engine.texts.SwitchLanguage(LanguageUtil::GetLanguageCode(LanguageUtil::GetDeviceLanguage()));
    if (!engine.scenes.Load(options->scene, LoadMode::Replace)) return 2;
  }

  return Run(engine, *options);
}
