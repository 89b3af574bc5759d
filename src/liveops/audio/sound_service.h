#pragma once

#include "engine/container/inject.h"
#include "liveops/liveops_ports.h"

namespace ambervine::core {
class ISoundService;
}

namespace ambervine::liveops {

/// Plays the sounds of the game among the other effects: their volume and mute hold for these too.
/// A game without effects is silent.
class SoundService final : public ISoundService {
 public:
  void PlaySound(eSound sound) override;

 private:
  Inject<core::ISoundService> _effects{Need::Optional};
};

}  // namespace ambervine::liveops
