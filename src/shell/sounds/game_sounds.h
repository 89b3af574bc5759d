#pragma once

#include "engine/container/inject.h"
#include "shell/sounds/sounds.h"

namespace ambervine::core {
class ISoundService;
}

namespace ambervine::shell {

/// Plays what the domains let be heard, among the other effects: their volume and mute hold for
/// these too. A game without effects is silent.
class GameSounds final {
 public:
  void PlaySound(eSound sound);

 private:
  Inject<core::ISoundService> _effects{Need::Optional};
};

}  // namespace ambervine::shell
