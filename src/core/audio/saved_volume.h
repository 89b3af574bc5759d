#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine {
class Audio;
class Preferences;
}  // namespace ambervine

namespace ambervine::core {

/// A volume of the mixer, and whether the player has muted it. That is kept on the device, and wins
/// over every change of the volume.
class SavedVolume {
 public:
  /// The key is that of the preferences, and the mixer's parameter: "MusicVolume".
  SavedVolume(std::string key, Preferences& preferences, Audio& audio);

  bool IsMuted() const;
  void SetMuted(bool isMuted);
  float Volume() const { return _volume; }
  void SetVolume(float volume);

  /// Decibels for a volume from 0 to 1.
  static float ConvertVolumeToAttenuation(float volume);

 private:
  std::string _key;
  Preferences& _preferences;
  Audio& _audio;
  float _volume = 1;
};

}  // namespace ambervine::core
