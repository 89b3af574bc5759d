#pragma once

#include <cstdint>
#include <memory>

#include "engine/assets/asset_bundles.h"
#include "engine/assets/assets.h"
#include "engine/audio/audio.h"
#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/base/wall_clock.h"
#include "engine/container/container.h"
#include "engine/net/http.h"
#include "engine/objects/scenes.h"
#include "engine/objects/templates.h"
#include "engine/routines/routines.h"
#include "engine/scenery/icons.h"
#include "engine/scenery/model_maker.h"
#include "engine/scenery/people_artist.h"
#include "engine/space/ways.h"
#include "engine/storage/file_writer.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "engine/view/gestures.h"
#include "engine/view/input.h"
#include "engine/view/stage.h"
#include "engine/view/view.h"

namespace ambervine {

struct EngineOptions {
  std::uint64_t seed = 1;
  /// Where preferences and saves live. A fresh temporary folder when it is empty.
  Path dataFolder;
  Path contentFolder = FindContentFolder();
  /// Without a player: nothing sounds, the date is made up, and each frame waits for the servers'
  /// replies and for the disk.
  bool isHeadless = true;
};

/// Everything that the game stands on, and the order of a frame. Its parts are services of the
/// application's container: the game reaches them with `Inject<Clock>` and the like.
class Engine {
 public:
  explicit Engine(EngineOptions options = {});
  ~Engine();

  /// The application's container, which every scene inherits.
  Container& Services() { return _services; }
  /// The persistent data folder.
  const Path& DataFolder() const { return _options.dataFolder; }
  std::uint64_t Seed() const { return _options.seed; }

 private:
  std::unique_ptr<TemporaryFolder> _temporaryFolder;
  EngineOptions _options;
  Container _services;

 public:
  Clock clock;
  WallClock wallClock;
  Random random;
  FileWriter files;
  Preferences preferences;
  Assets assets;
  Texts texts;
  Http http;
  AssetBundles assetBundles;
  Audio audio;
  Routines routines;
  Tweens tweens;
  Templates templates;
  Scenes scenes;
  Ways ways;
  Input input;
  Gestures gestures;
  ModelMaker models;
  PeopleArtist peopleArtist;
  Icons icons;
  Stage stage;
  View view;

  /// Runs one frame that lasts so many seconds of real time.
  void Frame(double seconds = Clock::kFixedStep);
  /// Runs frames of the fixed step for so many seconds.
  void RunFor(double seconds);
  /// Runs frames until the condition holds, for so many seconds at the most. Answers whether it
  /// holds.
  bool RunUntil(const std::function<bool()>& condition, double seconds = 60);

 private:
  double _fixedTime = 0;
};

}  // namespace ambervine
