#pragma once

#include "engine/container/inject.h"
#include "liveops/reviews/review_system.h"

namespace ambervine {
class Preferences;
class Texts;
class View;
}  // namespace ambervine
namespace ambervine::kernel {
struct GameSettings;
}

namespace ambervine::ui {

class TwoButtonsGenericPopupController;

/// Asks the player to rate the game on its page in the store, until he has answered once. Without a
/// page he is never asked.
class ReviewFallback final : public liveops::IReviewFallback {
 public:
  static constexpr const char* kHasReviewed = "HasReviewedTheGame";
  bool ShouldShowReview() const override;
  void RequestReview() override;

 private:
  Inject<Preferences> _preferences;
  Inject<Texts> _texts;
  Inject<TwoButtonsGenericPopupController> _popup;
  Inject<View> _view;
  Inject<kernel::GameSettings> _settings;
};

}  // namespace ambervine::ui
