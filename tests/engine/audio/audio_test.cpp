/*
 * Checks playback at three levels: players that follow a clock without a loudspeaker, a song
 * stream read sample by sample, and the SDL mixer with its dummy driver. In the first, time passes
 * by advancing the clock and updating the audio in small steps. In the second, reading samples is
 * what moves the song on, so positions can be computed exactly. The mixer runs in real time, so
 * those tests poll it with a limit on the wait.
 */
#include "engine/audio/audio.h"

#include <algorithm>
#include <atomic>
#include <cmath>
#include <cstdlib>

#include <SDL.h>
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
  // Writes a number with its lowest byte first, as WAV files need it: 8000 is 0x1F40 and becomes
  // 40 1F 00 00 in four bytes.
  auto number = [](std::uint32_t value, int size) {
    std::string bytes;
    for (int i = 0; i < size; ++i) bytes += static_cast<char>(value >> (8 * i));
    return bytes;
  };
  // Samples of 8 bits are unsigned in a WAV file, so silence is the middle value 0x80 and not
  // zero. At 8000 samples a second, two seconds take 16000 bytes.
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
    // Counts down in quarter seconds, so RunFor(1) updates the audio four times. The small bound
    // keeps a remainder from rounding from adding another step.
    for (; seconds > 1e-9; seconds -= 0.25) {
      clock.Advance(0.25);
      audio.Update();
    }
  }
  // The audio is built from the clock, so the clock must be declared before it.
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
  // After this second the bell is over and the song has one second left. The five seconds of the
  // pause must not use it up, so the song ends only after the second that follows Resume.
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
  // Halfway through the two seconds Radio has gone from 1 to 0.5. The three seconds after that run
  // past the end of the blend, where Main has to stay at exactly 1.
  audio.BlendSnapshots({{"Main", 1.0f}, {"Radio", 0.0f}}, 2);
  RunFor(1);
  EXPECT_FLOAT_EQ(audio.SnapshotWeight("Radio"), 0.5f);
  RunFor(3);
  EXPECT_EQ(audio.SnapshotWeight("Main"), 1);
}

TEST_F(Sounds, KnowTheLengthOfAnOggFile) {
  auto bytes = ReadFile(FindContentFolder() / "sounds" / "money_arrives.ogg");
  ASSERT_TRUE(bytes);
  EXPECT_NEAR(audio.Length(std::make_shared<SoundClip>(SoundClip{"coins", "coins", *bytes})), 0.400,
              0.001);
  bytes->resize(40);  // within its first header
  LogCapture log;
  EXPECT_EQ(audio.Length(std::make_shared<SoundClip>(SoundClip{"cut", "cut", *bytes})), 0);
}

TEST_F(Sounds, WhatCannotBeDecodedHasNoLength) {
  // Having no clip is an ordinary case with length 0, while bytes that cannot be decoded also log
  // an error that names the clip.
  LogCapture log;
  EXPECT_EQ(audio.Length(nullptr), 0);
  EXPECT_EQ(audio.Length(std::make_shared<SoundClip>(SoundClip{"bad", "bad", "noise"})), 0);
  EXPECT_TRUE(log.Has(LogLevel::Error, "bad"));
}

std::shared_ptr<const SoundClip> Load(const char* name) {
  return std::make_shared<const SoundClip>(
      SoundClip{name, name, ReadFile(FindContentFolder() / (name + std::string(".ogg"))).value()});
}

// Reads a song as the loudspeaker would and measures how far neighbouring samples lie apart, since
// a click is heard where that step is large.
class Songs : public testing::Test {
 protected:
  /// Answers the largest step between two samples of a side.
  int Read(double seconds) {
    int largest = 0;
    // Reads at most kFrames frames at once, and the last round takes the rest: 2500 frames are
    // read as 1000, 1000 and 500.
    for (auto left = std::lround(seconds * SongStream::kFrequency); left > 0; left -= kFrames) {
      std::int16_t samples[2 * kFrames];
      songs.Read(samples, static_cast<int>(std::min<long>(left, kFrames)));
      // A frame holds one sample for each of the two sides, so steps of two stay on the first
      // side.
      for (int i = 0; i < 2 * std::min<long>(left, kFrames); i += 2) {
        largest = std::max(largest, std::abs(samples[i] - _last));
        // Kept between calls, so that a jump at the border between two reads is measured too.
        _last = samples[i];
      }
    }
    return largest;
  }
  int Last() const { return _last; }

  SongStream songs;
  const std::shared_ptr<const SoundClip> song = Load("music/success");
  // The length of the song in frames, divided by the frequency to give seconds. It has to match
  // the file loaded above.
  const double length = 254200.0 / SongStream::kFrequency;

 private:
  static constexpr int kFrames = 1000;
  int _last = 0;
};

TEST_F(Songs, BeginWhereTheLastOneEnds) {
  songs.Play(song);
  Read(length - 0.1);
  // Stopping and starting again at once must not cut the first round. Both rounds together last
  // twice the length, of which twice the length less 0.1 seconds has been read after the next
  // Read.
  songs.Stop();
  songs.Play(song);
  Read(length);
  EXPECT_TRUE(songs.IsPlaying()) << "a tenth of a second is left";
  Read(0.11);
  EXPECT_FALSE(songs.IsPlaying());
}

TEST_F(Songs, WaitForWhatIsLeftOfTheLastOne) {
  songs.Play(song);
  Read(length - 0.6);  // a loudspeaker may begin late
  // The first round still has 0.6 seconds to go, and the second must follow it in full. The next
  // Read stops 0.05 seconds before the end of both, and the 0.06 after it pass that end.
  songs.Play(song);
  Read(0.6 + length - 0.05);
  EXPECT_TRUE(songs.IsPlaying());
  Read(0.06);
  EXPECT_FALSE(songs.IsPlaying());
}

TEST_F(Songs, AreNeverCutInAWave) {
  songs.Play(song);
  // The largest step of the song while it plays undisturbed is the measure for pausing, resuming
  // and stopping. The check below it makes sure that the song was loud enough for the comparison
  // to mean something.
  const int usual = Read(3);
  ASSERT_GT(usual, 100);
  for (int i = 0; i < 20; ++i) {
    songs.SetPaused(true);
    EXPECT_LE(Read(0.1), usual);
    // A tenth of a second is enough for the sound to fade to full silence.
    EXPECT_EQ(Last(), 0);
    songs.SetPaused(false);
    // The stretch grows from 30 to 49 milliseconds, so that each pause meets the wave at another
    // place.
    EXPECT_LE(Read(0.03 + 0.001 * i), usual);
  }
  songs.Stop();
  EXPECT_LE(Read(0.1), usual);
  EXPECT_FALSE(songs.IsPlaying());
}

TEST(Mixer, HasAChannelForSongs) {
  // The dummy driver lets the mixer open a device on a computer without sound, and it must be
  // chosen before the audio is made.
  SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
  Clock clock;
  Audio audio(clock, true);
  AudioPlayer music(audio, "MusicVolume"), other(audio, "EffectsVolume");
  music.SetClip(Load("music/day"));
  music.Play();
  // With -1 the mixer counts all its channels. The song plays without occupying one, while the
  // typing sound below takes exactly one.
  EXPECT_EQ(Mix_Playing(-1), 0) << "not as a sound that is decoded whole";
  other.SetClip(Load("sounds/dialog_typing"));
  other.Play();
  EXPECT_EQ(Mix_Playing(-1), 1);
  other.Stop();
  // Waits for the fade in steps of 10 milliseconds, for about five seconds at most, so that a
  // sound that never ends fails the test instead of hanging it.
  for (int i = 0; i < 500 && Mix_Playing(-1) > 0; ++i) SDL_Delay(10);
  EXPECT_EQ(Mix_Playing(-1), 0) << "it ends softly, but soon";
  EXPECT_TRUE(music.IsPlaying());
}

TEST(Mixer, PlaysASoundWholeThatStartsAgainAfterItsEnd) {
  SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
  Clock clock;
  Audio audio(clock, true);
  AudioPlayer player(audio, "EffectsVolume");
  player.SetClip(Load("sounds/money_arrives"));
  // The mixer calls measure from its own audio thread while the test waits, so the sum has to be
  // atomic.
  std::atomic<long long> loudness = 0;
  auto measure = [](void* sum, Uint8* stream, int length) {
    // The stream comes as bytes, but its samples are read as 16 bits wide, hence half as many.
    const auto* samples = reinterpret_cast<const std::int16_t*>(stream);
    for (int i = 0; i < length / 2; ++i) {
      *static_cast<std::atomic<long long>*>(sum) += std::abs(samples[i]);
    }
  };
  long long heard[3] = {};
  for (long long& each : heard) {
    loudness = 0;
    Mix_SetPostMix(measure, &loudness);  // the first samples are the loudest
    player.Play();
    for (int i = 0; i < 500 && Mix_Playing(-1) > 0; ++i) SDL_Delay(10);
    // The hook is taken away before the sum is read, so that nothing is added to it any more.
    Mix_SetPostMix(nullptr, nullptr);
    each = loudness;
  }
  ASSERT_GT(heard[0], 0);
  // Each repetition must be about as loud as the first. The tolerance is a fifth, because the sums
  // are taken from sound mixed in real time.
  EXPECT_NEAR(static_cast<double>(heard[1]) / static_cast<double>(heard[0]), 1, 0.2);
  EXPECT_NEAR(static_cast<double>(heard[2]) / static_cast<double>(heard[0]), 1, 0.2);
}

}  // namespace
}  // namespace ambervine
