#pragma once

#include <functional>
#include <string>
#include <vector>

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

/// The device's store.
class INativeInAppSystem {
 public:
  virtual ~INativeInAppSystem() = default;
  /// Whether its packs are known by now.
  virtual bool areNativeInAppsLoaded() const { return false; }
};

/// Offers of packs for a limited time.
class SalesUseCases {
 public:
  virtual ~SalesUseCases() = default;
  virtual bool ShouldSalesBeVisible() const { return false; }
  /// Their ids.
  virtual std::vector<std::string> GetActiveSales() const { return {}; }
};

}  // namespace ambervine::liveops
