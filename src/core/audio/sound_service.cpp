/*
 * Plays clips from `sounds/` through one player on "EffectsVolume", and creates that player and
 * the saved volume when they are first needed. A play loads its clip, drops a repeat that comes
 * too soon, and sees that the volume exists before it sounds. Mute and volume calls reach the same
 * saved volume through `Volumes`.
 */
#include "core/audio/sound_service.h"

#include "engine/assets/assets.h"
#include "engine/audio/audio.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/storage/preferences.h"

namespace ambervine::core {

SoundService::SoundService() = default;
// Defined here, where `AudioPlayer` is complete; the header only declares it, and `unique_ptr`
// can't delete an incomplete type.
SoundService::~SoundService() = default;

SavedVolume& SoundService::Volumes() const {
  if (!_volume) _volume = std::make_unique<SavedVolume>("EffectsVolume", *_preferences, *_audio);
  return *_volume;
}

void SoundService::PlaySofter(const std::string& clipName, float decibels) {
  auto clip = _assets->Load<SoundClip>("sounds/" + clipName);
  if (!clip) {
    Log::Error("#Audio# No audio clip with name " + clipName +
               " found in sound settings. Ignoring play operation.");
    return;
  }
  double now = _clock->UnscaledTime();
  const double* last = _startedAt.Find(clipName);
  // A dropped repeat doesn't renew the time. Played at 0.00 s, a clip is ignored at 0.05 and heard
  // again at 0.09.
  if (last && now < *last + kRepeatSeconds) return;
  _startedAt.insert_or_assign(clipName, now);
  // Called only so that the saved volume exists before the first sound.
  Volumes();
  if (!_player) _player = std::make_unique<AudioPlayer>(*_audio, "EffectsVolume");
  _player->PlayOnce(clip, decibels);
}

void SoundService::SetSoundsVolume(float volume) {
  _audio->SetParameter("EffectsVolume", SavedVolume::ConvertVolumeToAttenuation(volume));
}

}  // namespace ambervine::core
