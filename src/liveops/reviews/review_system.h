#pragma once

#include "engine/container/container.h"
#include "engine/container/inject.h"

namespace ambervine::liveops {

/// Asks the player what he thinks of the game.
class IReviewSystem {
 public:
  virtual ~IReviewSystem() = default;
  /// Makes the store's form ready; done at the start.
  virtual void PrepareReview() {}
  virtual void RequestReview() {}
};

/// The form of the device's store. A desktop has none.
class IReviewController {
 public:
  virtual ~IReviewController() = default;
  virtual void PrepareReview() {}
  /// Whether the form has come up.
  virtual bool RequestReview() { return false; }
};

/// Takes its place, until the player has answered.
class IReviewFallback {
 public:
  virtual ~IReviewFallback() = default;
  virtual bool ShouldShowReview() const { return false; }
  virtual void RequestReview() {}
};

class ReviewSystem final : public IReviewSystem, public Initializable {
 public:
  void Initialize() override { PrepareReview(); }
  void PrepareReview() override { _controller->PrepareReview(); }
  void RequestReview() override {
    if (_controller->RequestReview()) return;
    if (_fallback->ShouldShowReview()) _fallback->RequestReview();
  }

 private:
  Inject<IReviewController> _controller;
  Inject<IReviewFallback> _fallback;
};

}  // namespace ambervine::liveops
