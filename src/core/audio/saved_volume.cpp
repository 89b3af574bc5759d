/*
 * Keeps a mute setting in the preferences and sends the volume to the audio parameter of the same
 * key. Only SetMuted writes the setting; while it is muted, SetVolume sends 0 whatever it is
 * given.
 */
#include "core/audio/saved_volume.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/audio.h"
#include "engine/storage/preferences.h"

namespace ambervine::core {

SavedVolume::SavedVolume(std::string key, Preferences& preferences, Audio& audio)
    : _key(std::move(key)), _preferences(preferences), _audio(audio) {
  SetVolume(_preferences.GetFloat(_key, 1));
}

bool SavedVolume::IsMuted() const {
  return _preferences.GetFloat(_key, 1) <= 0;
}

void SavedVolume::SetMuted(bool isMuted) {
  // Stored first, because SetVolume asks IsMuted; otherwise unmuting would still give 0.
  _preferences.SetFloat(_key, isMuted ? 0.0f : 1.0f);
  SetVolume(isMuted ? 0.0f : 1.0f);
}

void SavedVolume::SetVolume(float volume) {
  _volume = IsMuted() ? 0 : volume;
  _audio.SetParameter(_key, ConvertVolumeToAttenuation(_volume));
}

float SavedVolume::ConvertVolumeToAttenuation(float volume) {
  // The 0.001 keeps the logarithm finite at volume 0.
  return 20 * std::log(0.001f + 0.999f * std::clamp(volume, 0.0f, 1.0f));
}

}  // namespace ambervine::core
