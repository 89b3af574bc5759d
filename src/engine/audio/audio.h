#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/audio/song_stream.h"
#include "engine/base/table.h"

namespace ambervine {

class Audio;
class Clock;
struct SoundClip;

/// Plays one clip at a time, and any number of short ones over it.
class AudioPlayer {
 public:
  /// The mixer's volume parameter that this player follows, such as "MusicVolume".
  AudioPlayer(Audio& audio, std::string volumeParameter);
  ~AudioPlayer();
  AudioPlayer(const AudioPlayer&) = delete;
  AudioPlayer& operator=(const AudioPlayer&) = delete;

  float decibels = 0;  // louder or softer than its volume, from the next start on

  void SetClip(std::shared_ptr<const SoundClip> clip) { _clip = std::move(clip); }
  const std::shared_ptr<const SoundClip>& Clip() const { return _clip; }
  /// Starts the clip from its beginning.
  void Play();
  void Pause();
  void Resume();
  void Stop();
  bool IsPlaying() const;
  /// Plays another clip once, without disturbing this one.
  /// It may be louder or softer by some decibels.
  void PlayOnce(const std::shared_ptr<const SoundClip>& clip, float byDecibels = 0);

 private:
  friend class Audio;
  Audio& _audio;
  std::string _volumeParameter;
  std::shared_ptr<const SoundClip> _clip;
  int _channel = -1;
  double _endsAt = 0;  // unscaled time; while paused, the seconds that are left
  bool _isActive = false;
  bool _isPaused = false;
};

/// The mixer and the loudspeaker. Without a loudspeaker it only remembers what it was told to play.
/// Whether something still plays follows the clock, so headless runs repeat.
class Audio {
 public:
  Audio(const Clock& clock, bool isAudible);
  ~Audio();
  Audio(const Audio&) = delete;
  Audio& operator=(const Audio&) = delete;

  /// A clip's length in seconds; 0 for none, and for what can't be decoded.
  double Length(const std::shared_ptr<const SoundClip>& clip);

  // Volume parameters, in decibels; 0 is full volume, and what was never set.
  void SetParameter(std::string_view name, float decibels);
  float GetParameter(std::string_view name) const;

  /// Blends the mixer's snapshots ("Main", "Radio") to these weights over the seconds.
  void BlendSnapshots(Table<std::string, float> weights, float seconds);
  float SnapshotWeight(std::string_view name) const;

  /// The names of the clips that were started so far, oldest first; the last hundred.
  const std::vector<std::string>& Played() const { return _played; }

  void Update();

 private:
  friend class AudioPlayer;
  struct Sound;
  Sound& Find(const std::shared_ptr<const SoundClip>& clip);
  Sound* Decode(const std::shared_ptr<const SoundClip>& clip);
  bool OpenDevice();
  /// Drops what nobody needs any more.
  void ForgetSounds();
  /// The channel it plays on, or -1.
  int Start(const std::shared_ptr<const SoundClip>& clip, const std::string& volumeParameter,
            const AudioPlayer* owner, float decibels = 0);
  /// A channel whose sound has ended goes to others.
  bool Owns(const AudioPlayer& player, int channel) const;
  void SetPaused(const AudioPlayer& player, int channel, bool isPaused);
  void Stop(const AudioPlayer& player, int channel);
  void ApplyVolumes();

  const Clock& _clock;
  bool _isAudible;
  std::optional<bool> _hasDevice;  // once it was asked for
  SongStream _songs;
  std::map<std::string, std::unique_ptr<Sound>, std::less<>> _sounds;
  struct Channel {
    std::string volumeParameter;
    const AudioPlayer* owner = nullptr;  // none for what plays once
    float decibels = 0;                  // beside its parameter
  };
  std::map<int, Channel> _channels;
  Table<std::string, float> _parameters;
  Table<std::string, float> _weights{{"Main", 1.0f}, {"Radio", 0.0f}};
  Table<std::string, float> _oldWeights, _newWeights;
  double _blendStart = 0, _blendSeconds = 0;
  bool _isBlending = false;
  std::vector<std::string> _played;
};

}  // namespace ambervine
