#include "liveops/audio/sound_service.h"

#include <string>

#include "core/audio/sound_service.h"

namespace ambervine::liveops {

void SoundService::PlaySound(eSound sound) {
  if (_effects) _effects->PlaySound(std::string(NameOf(sound)));
}

float SoundService::Volume() const {
  return _effects ? _effects->Volume() : 1;
}

void SoundService::SetVolume(float volume) {
  if (_effects) _effects->SetVolume(volume);
}

}  // namespace ambervine::liveops
