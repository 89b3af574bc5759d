#pragma once

#include <cstdint>
#include <memory>
#include <mutex>

namespace ambervine {

struct SoundClip;

/// Decodes songs as they play. One that is started shortly before the end of another begins at its
/// very last sample; otherwise songs begin and end softly, since a wave that is cut cracks.
class SongStream {
 public:
  static constexpr int kFrequency = 44100;
  /// So many seconds before its end a song isn't stopped any more.
  static constexpr double kLastPart = 0.3;

  SongStream();
  ~SongStream();

  /// Answers whether it can be played: an Ogg Vorbis file with two channels of the frequency.
  static bool CanPlay(const std::shared_ptr<const SoundClip>& clip);

  /// Ends the one that plays.
  void Play(const std::shared_ptr<const SoundClip>& clip);
  void Stop();
  void SetPaused(bool isPaused);
  /// From 0 to 1.
  void SetVolume(float volume);
  bool IsPlaying() const;

  /// Writes the next samples: a left and a right one for each frame. On any thread.
  void Read(std::int16_t* samples, int frames);

 private:
  struct Song;
  void End();

  mutable std::mutex _mutex;  // guards all below
  std::unique_ptr<Song> _song, _next;
  bool _isEnding = false;  // the song is stopped as soon as it is silent
  bool _isPaused = false;
  float _volume = 1;  // to be reached
  float _gain = 0;
};

}  // namespace ambervine
