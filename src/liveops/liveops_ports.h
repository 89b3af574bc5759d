#pragma once

#include "liveops/audio/sounds.h"

namespace ambervine::liveops {

// What other domains use of the live operations. A port does nothing until
// its owner binds the real one.

class ISoundService {
 public:
  virtual ~ISoundService() = default;
  virtual void PlaySound(eSound) {}
};

/// Asks the player what he thinks of the game.
class IReviewSystem {
 public:
  virtual ~IReviewSystem() = default;
  virtual void RequestReview() {}
};

}  // namespace ambervine::liveops
