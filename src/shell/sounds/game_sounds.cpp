/*
 * Hands a sound to the effects by its enumerator's name, if there are effects.
 */
#include "shell/sounds/game_sounds.h"

#include <string>

#include "core/audio/sound_service.h"

namespace ambervine::shell {

void GameSounds::PlaySound(eSound sound) {
  if (_effects) _effects->PlaySound(std::string(NameOf(sound)));
}

}  // namespace ambervine::shell
