#pragma once

#include <memory>
#include <string>

#include "core/audio/saved_volume.h"
#include "engine/base/table.h"

namespace ambervine {
class Assets;
class AudioPlayer;
class Clock;
}  // namespace ambervine

namespace ambervine::core {

/// Plays short sounds by the names of their clips, one over the other.
class ISoundService {
 public:
  virtual ~ISoundService() = default;
  virtual bool IsMuted() const = 0;
  virtual void SetMuted(bool isMuted) = 0;
  virtual float Volume() const = 0;
  virtual void SetVolume(float volume) = 0;
  virtual void PlaySound(const std::string& clipName) = 0;
  /// By some decibels, which are below 0.
  virtual void PlaySofter(const std::string& clipName, float /*decibels*/) { PlaySound(clipName); }
};

/// Its clips are the files of `content/sounds/`. What comes several times at once is heard once.
class SoundService final : public ISoundService {
 public:
  static constexpr double kRepeatSeconds = 0.08;
  SoundService();
  ~SoundService() override;
  bool IsMuted() const override { return Volumes().IsMuted(); }
  void SetMuted(bool isMuted) override { Volumes().SetMuted(isMuted); }
  float Volume() const override { return Volumes().Volume(); }
  void SetVolume(float volume) override { Volumes().SetVolume(volume); }
  void PlaySound(const std::string& clipName) override { PlaySofter(clipName, 0); }
  void PlaySofter(const std::string& clipName, float decibels) override;
  /// For the mixer alone: `Volume` stays, and a mute doesn't hold.
  void SetSoundsVolume(float volume);
  /// From -0.8, which is silent, to 0.2.
  static float ConvertAttenuationToVolume(float attenuation) {
    return (attenuation + 0.8f) * (attenuation + 0.8f);
  }

 private:
  SavedVolume& Volumes() const;

  Inject<Assets> _assets;
  Inject<Audio> _audio;
  Inject<Clock> _clock;
  Inject<Preferences> _preferences;
  mutable std::unique_ptr<SavedVolume> _volume;
  std::unique_ptr<AudioPlayer> _player;
  Table<std::string, double> _startedAt;  // by clip, in unscaled time
};

}  // namespace ambervine::core
