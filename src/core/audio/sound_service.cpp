#include "core/audio/sound_service.h"

#include "engine/assets/assets.h"
#include "engine/audio/audio.h"
#include "engine/base/log.h"
#include "engine/storage/preferences.h"

namespace ambervine::core {

SoundService::SoundService() = default;
SoundService::~SoundService() = default;

SavedVolume& SoundService::Volumes() const {
  if (!_volume) _volume = std::make_unique<SavedVolume>("EffectsVolume", *_preferences, *_audio);
  return *_volume;
}

void SoundService::PlaySound(const std::string& clipName) {
  auto clip = _assets->Load<SoundClip>("sounds/" + clipName);
  if (!clip) {
    Log::Error("#Audio# No audio clip with name " + clipName +
               " found in sound settings. Ignoring play operation.");
    return;
  }
  Volumes();
  if (!_player) _player = std::make_unique<AudioPlayer>(*_audio, "EffectsVolume");
  _player->PlayOnce(clip);
}

void SoundService::SetSoundsVolume(float volume) {
  _audio->SetParameter("EffectsVolume", SavedVolume::ConvertVolumeToAttenuation(volume));
}

}  // namespace ambervine::core
