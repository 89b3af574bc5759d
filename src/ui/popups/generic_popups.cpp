/*
 * Fills and closes the popups for a message, a question, a connection error and a wait for a
 * response. In the first two, Fill stores the callbacks beside the texts, and a button first hides
 * the menu and then runs its callback through Then. The waiting popup times its own look instead:
 * it is there at once but is seen only after a delay, so a quick response shows nothing.
 */
#include "ui/popups/generic_popups.h"

#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "kernel/server/error_codes.h"
#include "ui/kit/text_localize.h"

namespace ambervine::ui {

namespace {

/// Who asks.
PortraitLook Speaker() {
  PortraitLook look;
  look.hair = "bun";
  look.hat = "cap";
  return look;
}

// Takes the callback out of its field at once, not when the result is run. A second tap during the
// hiding therefore finds an empty field, and a Fill in the meantime can't swap the callback that
// is still to run.
std::function<void()> Then(std::function<void()>& action) {
  return [action = std::exchange(action, nullptr)] {
    if (action) action();
  };
}

}  // namespace

OneButtonGenericPopup::OneButtonGenericPopup() {
  Wear("OneButtonPopup");
  speaker.Set(Speaker());
}

void OneButtonGenericPopup::SetData(std::string itsTitle, std::string description,
                                    std::string button) {
  title.text = std::move(itsTitle);
  text.text = std::move(description);
  accept.Set("", std::move(button));
}

void OneButtonGenericPopupController::ShowMenu(std::string title, std::string description,
                                               std::string button, std::function<void()> onAccept) {
  ShowInTurn({std::move(title), std::move(description), std::move(button), std::move(onAccept)});
}

void OneButtonGenericPopupController::Fill(OneButtonGenericPopup::Message message) {
  _onAccept = std::move(message.onAccept);
  menu->SetData(std::move(message.title), std::move(message.text), std::move(message.button));
}

void OneButtonGenericPopupController::SubscribeToEventsInternal() {
  Listen(menu->accept, [this] { HideMenu().Call(Then(_onAccept)); });
}

void OneButtonGenericPopupController::PreHide() {
  // The field is emptied as this runs, so the callback is called once for each time it is set.
  Then(_onPreHide)();
}

TwoButtonsGenericPopup::TwoButtonsGenericPopup() {
  Wear("TwoButtonPopup");
  speaker.Set(Speaker());
}

void TwoButtonsGenericPopupController::ShowMenu(std::string title, std::string description,
                                                std::string accept, std::string decline,
                                                std::function<void()> onAccept,
                                                std::function<void()> onDecline) {
  Ask({std::move(title), std::move(description), std::move(accept), std::move(decline),
       std::move(onAccept), std::move(onDecline)});
}

void TwoButtonsGenericPopupController::Fill(TwoButtonsGenericPopup::Question question) {
  _onAccept = std::move(question.onAccept);
  _onDecline = std::move(question.onDecline);
  menu->title.text = std::move(question.title);
  menu->text.text = std::move(question.text);
  menu->accept.Set("", std::move(question.accept));
  // Both flags are written for each question, so none is left over from the one before.
  menu->accept.isAboutGems = question.isAboutGems;
  menu->accept.isFinal = question.isFinal;
  menu->decline.Set("", std::move(question.decline));
}

void TwoButtonsGenericPopupController::SubscribeToEventsInternal() {
  Listen(menu->accept, [this] { HideMenu().Call(Then(_onAccept)); });
  Listen(menu->decline, [this] { HideMenu().Call(Then(_onDecline)); });
}

ConnectionErrorPopup::ConnectionErrorPopup() {
  Wear("ConnectionError");
  picture.picture = "no_signal";
  closeButton = accept;
}

void ConnectionErrorPopupController::SetDataAndShow(int errorCode) {
  // Only a proxy error has a text of its own; any other code gets the login message, and the
  // number is shown in both cases.
  bool isProxy = errorCode == kernel::ErrorCodes::ProxyError;
  menu->title.text = _texts->Get("UI_NO_CONNECTION", "UI");
  menu->text.text = _texts->Get(isProxy ? "UI_PROXY_ERROR" : "UI_LOGIN_ERROR_MESSAGE", "UI");
  menu->code.text = core::StringExtensions::Fill(_texts->Get("UI_LOGIN_ERROR_FORMAT", "UI"),
                                                 std::to_string(errorCode));
  menu->accept.Set("", _texts->Get("UI_BUTTON_ACCEPT", "UI"));
  ShowMenu();
}

WaitingResponsePopup::WaitingResponsePopup() {
  Wear("WaitingPopup");
  picture.picture = "hourglass";
  text.Object().Add<TextLocalize>("UI_ONE_MOMENT");
  around.state = State::Disabled;  // it only catches touches
  _ignoreHeader = true;
}

void WaitingResponsePopup::SetSeen(bool isSeen) {
  shade.SetShown(isSeen);
  sheet.SetShown(isSeen);
}

Tween WaitingResponsePopup::ShowInternal() {
  return _tweens->Sequence().OnRealTime().Call([this] {
    ShowInstantlyInternal();
    SetSeen(false);
    // The target lets the hide methods cancel this call through KillAllOf; otherwise the popup
    // could become visible after it was closed.
    _tweens->CallAfter(kUnseenSeconds, [this] { SetSeen(true); }).SetTarget(this).OnRealTime();
  });
}

Tween WaitingResponsePopup::HideInternal() {
  _tweens->KillAllOf(this);
  // While the shade hasn't been shown yet, there is nothing to animate away, but the unseen popup
  // stays 0.3 seconds longer to catch touches.
  if (shade.IsShown()) return AmbervineMenu::HideInternal();
  constexpr double kDoubleTap = 0.3;  // the second one isn't meant for what comes next
  return _tweens->Sequence().OnRealTime().Wait(kDoubleTap).Call([this] {
    HideInstantlyInternal();
  });
}

void WaitingResponsePopup::HideInstantlyInternal() {
  // Needed here too, for a hide that doesn't come through HideInternal.
  _tweens->KillAllOf(this);
  AmbervineMenu::HideInstantlyInternal();
}

}  // namespace ambervine::ui
