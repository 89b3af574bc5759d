/*
 * Plays each sound that eSound names through the sound service and expects as many played sounds
 * as names and no logged error, so a new name that plays nothing or logs an error fails here.
 */
#include <gtest/gtest.h>

#include "core/audio/audio_installer.h"
#include "engine/audio/audio.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "liveops/audio/sound_service.h"

namespace ambervine::liveops {
namespace {

TEST(Sounds, AreThereToBeHeard) {
  LogCapture log;
  Engine engine;
  engine.Services().Install<core::AudioInstaller>();
  engine.Services().Single<SoundService, ISoundService>();
  auto& sounds = engine.Services().Get<ISoundService>();
  const auto all = EnumNamesOf(static_cast<const eSound*>(nullptr));
  for (const auto& [name, sound] : all) sounds.PlaySound(sound);
  EXPECT_EQ(engine.audio.Played().size(), all.size());
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

}  // namespace
}  // namespace ambervine::liveops
