#pragma once

#include "engine/container/inject.h"
#include "shell/sounds/sounds.h"

namespace ambervine::core {
class ISoundService;
}

namespace ambervine::shell {

/// What the domains let be heard.
class IGameSounds {
 public:
  virtual ~IGameSounds() = default;
  virtual void PlaySound(eSound) {}
};

/// Plays the sounds of the game among the other effects: their volume and mute hold for these too.
/// A game without effects is silent.
class GameSounds final : public IGameSounds {
 public:
  void PlaySound(eSound sound) override;

 private:
  Inject<core::ISoundService> _effects{Need::Optional};
};

}  // namespace ambervine::shell
