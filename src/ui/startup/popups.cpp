/*
 * Popups for a login that can't go on, on a common base that fades and bounces the sheet. The
 * login popup draws its texts from an error code and answers its buttons with retry events on the
 * message bus; the version popup has fixed texts and opens the store page.
 */
#include "ui/startup/popups.h"

#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "engine/view/view.h"
#include "kernel/bus/events.h"
#include "kernel/server/error_codes.h"
#include "kernel/settings/game_settings.h"
#include "ui/kit/text_localize.h"
#include "ui/menus/ui_animations.h"

namespace ambervine::ui {

namespace {
// Also over the intro, whose order is 1050.
constexpr int kOrder = 1100;  // over the splash screen
constexpr float kSeconds = 0.2f, kBounciness = 1.7f;
}  // namespace

SplashPopup::SplashPopup() {
  Wear("ConnectionError");
  order = kOrder;
}

// The scaling is joined to the fade, so both run together and the whole takes 0.2 seconds, not
// 0.4.
Tween SplashPopup::ShowInternal() {
  UIAnimations animations(*_tweens);
  return _tweens->Sequence()
      .Append(animations.FadeIn(_canvasGroup, kSeconds))
      .Join(animations.BouncyScaleIn(_contentArea, kBounciness, kSeconds));
}

Tween SplashPopup::HideInternal() {
  UIAnimations animations(*_tweens);
  return _tweens->Sequence()
      .Append(animations.FadeOut(_canvasGroup, kSeconds))
      .Join(animations.BouncyScaleOut(_contentArea, kBounciness, kSeconds));
}

LoginErrorPopup::LoginErrorPopup() {
  _picture.picture = "no_signal";
}

void LoginErrorPopup::SetData(int errorCode) {
  // Stays for each code that none of the tests below picks.
  const char* message = "UI_LOGIN_ERROR_MESSAGE";
  if (errorCode == kernel::ErrorCodes::UnexpectedException) message = "UI_UNREADABLE_SAVE_ERROR";
  if (errorCode == kernel::ErrorCodes::ProxyError) message = "UI_PROXY_ERROR";
  if (errorCode == kernel::ErrorCodes::ErrorDownloadingGameData) message = "UI_GAME_DATA_ERROR";
  bool isUnknown = errorCode == kernel::ErrorCodes::UnableToLoadUser;
  if (isUnknown) message = "UI_UNKNOWN_PLAYER_ERROR";
  // Set on each call, shown or not, because the same popup is filled again when another try fails
  // with a different code.
  registerAnew.SetShown(isUnknown);
  registerAnew.Set("", _texts->Get("UI_REGISTER_ANEW", "UI"));
  errorMessageLabel.text = _texts->Get(message, "UI");
  retry.Set("", _texts->Get("UI_DISCONNECTION_ALERT_RETRY_BUTTON", "UI"));
  // Several codes share the general message; the number tells them apart.
  errorCodeLabel.text = core::StringExtensions::Fill(_texts->Get("UI_LOGIN_ERROR_FORMAT", "UI"),
                                                     std::to_string(errorCode));
}

void LoginErrorPopup::SubscribeToEventsInternal() {
  Listen(retry, [this] { _messageBus->Notify(kernel::LoginRetryEvent()); });
  // The argument is all that tells this event from a plain retry.
  Listen(registerAnew, [this] { _messageBus->Notify(kernel::LoginRetryEvent(true)); });
}

NewVersionPopup::NewVersionPopup() {
  _picture.picture = "present";
  // The texts hang on fixed keys, so this popup needs no SetData before it is shown.
  _message.Object().Add<TextLocalize>("UI_NEW_VERSION_MESSAGE");
  _download.label.Object().Add<TextLocalize>("UI_NEW_VERSION_BUTTON");
  _download.icon.SetShown(false);
}

void NewVersionPopup::SubscribeToEventsInternal() {
  Listen(_download, [this] { OnDownloadButtonClicked(); });
}

void NewVersionPopup::OnDownloadButtonClicked() {
  _view->OpenPage(_gameSettings->URL_GOOGLE_PLAY);
}

}  // namespace ambervine::ui
