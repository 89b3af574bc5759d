/*
 * Passes a sound's enum name to the effects service, when there is one.
 */
#include "liveops/audio/sound_service.h"

#include <string>

#include "core/audio/sound_service.h"

namespace ambervine::liveops {

void SoundService::PlaySound(eSound sound) {
  if (_effects) _effects->PlaySound(std::string(NameOf(sound)));
}

}  // namespace ambervine::liveops
