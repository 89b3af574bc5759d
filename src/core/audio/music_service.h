#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/audio/saved_volume.h"
#include "engine/audio/audio.h"
#include "engine/container/inject.h"
#include "engine/tweens/tween.h"

namespace ambervine {
class Assets;
class Random;
class Tweens;
}  // namespace ambervine

namespace ambervine::core {

/// Music in the background: one song after the other. What interrupts one fades in.
class IMusicService {
 public:
  virtual ~IMusicService() = default;
  virtual bool IsMuted() const = 0;
  virtual void SetMuted(bool isMuted) = 0;
  virtual float Volume() const = 0;
  virtual void SetVolume(float volume) = 0;
  /// By the names of their files. They count from the next one on.
  virtual void SetSongs(std::vector<std::string> names) = 0;
  virtual void PlayMusic() = 0;
  /// Then the songs go on.
  virtual void PlayMusicOneShot(std::shared_ptr<const SoundClip> clip) = 0;
  virtual void PauseMusic() = 0;
  virtual void ResumeMusic() = 0;
  virtual void StopMusic() = 0;
};

/// Songs are files of `content/music/`.
class MusicService final : public IMusicService {
 public:
  bool IsMuted() const override { return Volumes().IsMuted(); }
  void SetMuted(bool isMuted) override { Volumes().SetMuted(isMuted); }
  float Volume() const override { return Volumes().Volume(); }
  void SetVolume(float volume) override { Volumes().SetVolume(volume); }
  void SetSongs(std::vector<std::string> names) override;
  void PlayMusic() override;
  void PlayMusicOneShot(std::shared_ptr<const SoundClip> clip) override;
  void PauseMusic() override;
  void ResumeMusic() override;
  void StopMusic() override;

 private:
  SavedVolume& Volumes() const;
  AudioPlayer& Player();
  std::shared_ptr<const SoundClip> TakeNextSong();
  /// It begins after so many seconds, when the last one has ended.
  void PlaySong(const std::shared_ptr<const SoundClip>& clip, double wait = 0);

  Inject<Assets> _assets;
  Inject<Audio> _audio;
  Inject<Preferences> _preferences;
  Inject<Random> _random;
  Inject<Tweens> _tweens;
  mutable std::unique_ptr<SavedVolume> _volume;
  std::unique_ptr<AudioPlayer> _player;
  std::vector<std::string> _songs;
  std::size_t _songIndex = 0;
  Tween _nextSong;  // starts the next one when this one has ended
  Tween _crossFade;
};

}  // namespace ambervine::core
