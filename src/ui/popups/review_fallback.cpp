/*
 * Asks for a review through the popup with two buttons. Either answer sets the preference to 1,
 * after which ShouldShowReview returns false. RequestReview doesn't look at the preference or the
 * page itself, so that check has to come before it.
 */
#include "ui/popups/review_fallback.h"

#include "engine/storage/preferences.h"
#include "engine/texts/texts.h"
#include "engine/view/view.h"
#include "kernel/settings/game_settings.h"
#include "ui/popups/generic_popups.h"

namespace ambervine::ui {

bool ReviewFallback::ShouldShowReview() const {
  return !_settings->URL_GOOGLE_PLAY.empty() && _preferences->GetInt(kHasReviewed) == 0;
}

void ReviewFallback::RequestReview() {
  auto text = [this](const char* key) { return _texts->Get(key, "UI"); };
  _popup->ShowMenu(
      text("UI_REVIEW_TITLE"), text("UI_REVIEW_DESC"), text("UI_REVIEW_RATE"),
      text("UI_REVIEW_REJECT"),
      [this] {
        _view->OpenPage(_settings->URL_GOOGLE_PLAY);
        _preferences->SetInt(kHasReviewed, 1);
      },
      [this] { _preferences->SetInt(kHasReviewed, 1); });
}

}  // namespace ambervine::ui
