#pragma once

#include "liveops/audio/sounds.h"

namespace ambervine::liveops {

/// What other domains let be heard.
class ISoundService {
 public:
  virtual ~ISoundService() = default;
  virtual void PlaySound(eSound) {}
};

}  // namespace ambervine::liveops
