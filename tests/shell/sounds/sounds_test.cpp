/*
 * Plays sounds through the engine and reads back which clips were played. One test goes through
 * the names of eSound, the other puts players into a scene whose clips come from the library or
 * from a shuffled list.
 */
#include <set>
#include <string>
#include <vector>

#include <gtest/gtest.h>

#include "core/audio/audio_installer.h"
#include "engine/audio/audio.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/objects/scene.h"
#include "engine/objects/scenes.h"
#include "shell/sounds/ambient_sounds.h"
#include "shell/sounds/game_sounds.h"

namespace ambervine::shell {
namespace {

TEST(Sounds, AreThereToBeHeard) {
  LogCapture log;
  Engine engine;
  engine.Services().Install<core::AudioInstaller>();
  engine.Services().Single<GameSounds>();
  auto& sounds = engine.Services().Get<GameSounds>();
  // The null pointer carries only the type, by which the right list of names is chosen.
  const auto all = EnumNamesOf(static_cast<const eSound*>(nullptr));
  for (const auto& [name, sound] : all) sounds.PlaySound(sound);
  // One clip for each name and no error: a sound added to the enum without a clip fails here.
  EXPECT_EQ(engine.audio.Played().size(), all.size());
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST(Sounds, OfAPlaceComeFromTheLibraryAndVary) {
  Engine engine;
  Scene& scene = engine.scenes.Lasting();
  SceneObject& pond = scene.Create("Pond");
  pond.Add<ScenePlayer>();
  pond.Add<AudioClipFromLibrary>(eSound::QuestClaimed);
  engine.Frame();
  EXPECT_EQ(engine.audio.Played(), std::vector<std::string>{"QuestClaimed"});

  SceneObject& birds = scene.Create("Birds");
  auto& player = birds.Add<ScenePlayer>();
  birds.Add<RandomizeAudioClip>(
      std::vector<std::string>{"PopupOpen", "PopupClose", "QuestClaimed"});
  engine.Frame();
  for (int round = 0; round < 3; ++round) {
    // A new set for each round: it reaches 3 only if no clip came twice among the three looks, a
    // second apart.
    std::set<std::string> heard;
    for (int i = 0; i < 3; ++i) {
      heard.insert(player.Player().Clip()->name);
      engine.RunFor(1);
    }
    EXPECT_EQ(heard.size(), 3u) << "each once before any comes again";
  }
}

}  // namespace
}  // namespace ambervine::shell
