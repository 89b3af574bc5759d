/*
 * Shows the question about tracking, stores that it was answered, and then calls back whoever
 * asked.
 */
#include "ui/startup/consent.h"

#include <utility>

#include "engine/objects/scenes.h"
#include "engine/storage/preferences.h"
#include "engine/texts/texts.h"
#include "ui/kit/text_localize.h"

namespace ambervine::ui {

namespace {
constexpr const char* kHasAnswered = "HasAnsweredAboutTracking";
}

IdfaConfirmationMenu::IdfaConfirmationMenu() {
  _picture.picture = "megaphone";
  _accept.label.Object().Add<TextLocalize>("UI_TRACKING_OK");
  _accept.icon.SetShown(false);
}

void IdfaConfirmationMenu::SubscribeToEventsInternal() {
  Listen(_accept, [this] { OnButtonClicked(); });
}

void IdfaConfirmationMenu::OnButtonClicked() const {
  // Calls a copy, so the callback may replace _callback while it runs.
  if (auto callback = _callback) callback();
}

void AskingIdfaSystem::ShowMenu(bool showPrevious, const std::function<void()>& onAnswered) {
  // Once answered, the caller is called back at once, unless showPrevious demands the menu again.
  if (_preferences->Has(kHasAnswered) && !showPrevious) return onAnswered();
  _onAnswered = onAnswered;
  if (!_menu) _menu = AddScreen<IdfaConfirmationMenu>(_scenes->Lasting(), "IdfaConfirmationMenu");
  _menu->SetText(_texts->Get("UI_TRACKING_QUESTION", "UI"));
  _menu->SetCallback([this] { OnMenuOk(); });
  _menu->Show();
  _menu->GainFocus();
}

void AskingIdfaSystem::OnMenuOk() {
  _menu->LoseFocus();
  _menu->Hide();
  _preferences->SetInt(kHasAnswered, 1);
  // Emptied before the call, so a callback that opens the menu again keeps its new one.
  if (auto onAnswered = std::exchange(_onAnswered, nullptr)) onAnswered();
}

}  // namespace ambervine::ui
