#include "engine/audio/audio.h"

#include <SDL_mixer.h>
#include <gtest/gtest.h>

#include "engine/assets/assets.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/storage/files.h"

namespace ambervine {
namespace {

/// So many seconds of silence as a WAV file.
std::shared_ptr<SoundClip> Silence(std::string name, int seconds) {
  auto number = [](std::uint32_t value, int size) {
    std::string bytes;
    for (int i = 0; i < size; ++i) bytes += static_cast<char>(value >> (8 * i));
    return bytes;
  };
  std::string samples(static_cast<std::size_t>(seconds) * 8000, '\x80');
  std::string wave = "WAVEfmt " + number(16, 4) + number(1, 2) + number(1, 2) + number(8000, 4) +
                     number(8000, 4) + number(1, 2) + number(8, 2) + "data" +
                     number(static_cast<std::uint32_t>(samples.size()), 4) + samples;
  auto size = static_cast<std::uint32_t>(wave.size());
  return std::make_shared<SoundClip>(SoundClip{name, name, "RIFF" + number(size, 4) + wave});
}

class Sounds : public testing::Test {
 protected:
  void RunFor(double seconds) {
    for (; seconds > 1e-9; seconds -= 0.25) {
      clock.Advance(0.25);
      audio.Update();
    }
  }
  Clock clock;
  Audio audio{clock, false};
};

TEST_F(Sounds, WithoutALoudspeakerTheClockTellsWhatPlays) {
  AudioPlayer player(audio, "MusicVolume");
  player.Play();
  EXPECT_FALSE(player.IsPlaying()) << "it has no clip";

  player.SetClip(Silence("song", 2));
  player.Play();
  player.PlayOnce(Silence("bell", 1));
  RunFor(1);
  player.Pause();
  RunFor(5);
  EXPECT_FALSE(player.IsPlaying());
  player.Resume();
  EXPECT_TRUE(player.IsPlaying());
  RunFor(1);
  EXPECT_FALSE(player.IsPlaying());
  EXPECT_EQ(audio.Played(), (std::vector<std::string>{"song", "bell"}));
}

TEST_F(Sounds, SnapshotsBlendOverTime) {
  audio.BlendSnapshots({{"Main", 0.0f}, {"Radio", 1.0f}}, 0);
  EXPECT_EQ(audio.SnapshotWeight("Radio"), 1);
  audio.BlendSnapshots({{"Main", 1.0f}, {"Radio", 0.0f}}, 2);
  RunFor(1);
  EXPECT_FLOAT_EQ(audio.SnapshotWeight("Radio"), 0.5f);
  RunFor(3);
  EXPECT_EQ(audio.SnapshotWeight("Main"), 1);
}

TEST_F(Sounds, KnowTheLengthOfAnOggFile) {
  auto bytes = ReadFile(FindContentFolder() / "sounds" / "money_arrives.ogg");
  ASSERT_TRUE(bytes);
  EXPECT_NEAR(audio.Length(std::make_shared<SoundClip>(SoundClip{"coins", "coins", *bytes})), 0.403,
              0.001);
  bytes->resize(40);  // within its first header
  LogCapture log;
  EXPECT_EQ(audio.Length(std::make_shared<SoundClip>(SoundClip{"cut", "cut", *bytes})), 0);
}

TEST_F(Sounds, WhatCannotBeDecodedHasNoLength) {
  LogCapture log;
  EXPECT_EQ(audio.Length(nullptr), 0);
  EXPECT_EQ(audio.Length(std::make_shared<SoundClip>(SoundClip{"bad", "bad", "noise"})), 0);
  EXPECT_TRUE(log.Has(LogLevel::Error, "bad"));
}

TEST(Songs, AreDecodedAsTheyPlay) {
  SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
  Clock clock;
  Audio audio(clock, true);
  AudioPlayer music(audio, "MusicVolume"), other(audio, "EffectsVolume");
  auto load = [](const char* name) {
    return std::make_shared<SoundClip>(SoundClip{
        name, name, ReadFile(FindContentFolder() / (name + std::string(".ogg"))).value()});
  };
  music.SetClip(load("music/day"));
  music.Play();
  EXPECT_TRUE(Mix_PlayingMusic()) << "not as a sound that is decoded whole";
  other.SetClip(load("sounds/money_arrives"));
  other.Play();
  other.Stop();
  EXPECT_TRUE(Mix_PlayingMusic());
  audio.SetParameter("MusicVolume", -20);
  EXPECT_EQ(Mix_VolumeMusic(-1), 12) << "a tenth";
  music.Pause();
  EXPECT_TRUE(Mix_PausedMusic());
  music.Resume();
  music.SetClip(load("music/evening"));
  music.Play();
  EXPECT_TRUE(Mix_PlayingMusic() && !Mix_PausedMusic());
  music.Stop();
  EXPECT_FALSE(Mix_PlayingMusic());
}

}  // namespace
}  // namespace ambervine
