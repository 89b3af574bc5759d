/*
 * Connects the settings menu with audio, account, store and help: Refresh fills it from their
 * present state, and the listeners pass taps on to them. Switching the account on starts a chain
 * in which each step begins in the callback of the one before: authentication, a check for an
 * existing link, and the making of a link if there is none. A new link ends in a restart once the
 * player accepts the message.
 */
#include "ui/settings/settings_menu_controller.h"

#include <algorithm>

#include "core/audio/music_service.h"
#include "core/audio/sound_service.h"
#include "core/startup/authentication_system.h"
#include "core/support/customer_support.h"
#include "engine/base/log.h"
#include "engine/records/json.h"
#include "engine/storage/preferences.h"
#include "engine/texts/texts.h"
#include "engine/view/view.h"
#include "kernel/boot/restart_manager.h"
#include "kernel/server/error_codes.h"
#include "kernel/settings/game_settings.h"
#include "kernel/user/user_calls.h"
#include "kernel/user/user_model.h"
#include "liveops/purchases/native_in_apps.h"
#include "ui/dialog/dialog_popup.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/popups/generic_popups.h"
#include "ui/services/player_number.h"
#include "ui/shop/shop_ui_service.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

// A dialog that takes all taps rules this out at once. A menu that has left the stack still counts
// while it is seen or in transition. One that is on the stack counts when it is the topmost, or
// when the topmost must be answered.
bool SettingsMenuController::IsAside() const {
  if (_dialog->TakesAllTaps()) return false;
  const auto& open = _uiSystem->MenusStack();
  // The stack holds Refs, so each is turned into its pointer by Get before it is compared with
  // this menu's.
  const bool isOpen = std::ranges::find(open, &*menu, &Ref<ui::Menu>::Get) != open.end();
  if (!isOpen) return menu->IsVisible() || menu->IsTransitioning();  // it still goes
  const ui::Menu* top = _uiSystem->TopMostMenu();
  return top == &*menu || top->MustBeAnswered();
}

void SettingsMenuController::InitializeInternal() {
  _uiSystem->MainMenu()->SetOpener("settings", [this] {
    // Who taps at what somebody says doesn't mean the settings below.
    if (!_dialog->Covers(_uiSystem->MainMenu()->GetButton("settings"))) ShowMenu();
  });
}

void SettingsMenuController::Refresh() {
  // The services keep whether they are muted, the switches whether they are on, so the value is
  // turned round here and again in the listeners.
  menu->Fill({.hasMusic = !_music->IsMuted(),
              .hasSounds = !_sounds->IsMuted(),
              .isSignedIn = _preferences->GetInt("HasBeenAuthenticated") != 0,
              .hasAccount = _authentication->IsThere(),
              .hasStore = _store->areNativeInAppsLoaded(),
              .hasHelp = _help->IsThere(),
              .playerId = _user->id_user,
              .version = ToJson(_settings->APP_VERSION)});
}

void SettingsMenuController::SubscribeToEventsInternal() {
  Listen(menu->music.toggle.onChanged, [this](bool isOn) { _music->SetMuted(!isOn); });
  Listen(menu->sound.toggle.onChanged, [this](bool isOn) { _sounds->SetMuted(!isOn); });
  Listen(menu->account.toggle.onChanged, [this](bool isOn) { OnAccountToggled(isOn); });
  Listen(menu->restore, [this] { _shop->RestorePurchases(); });
  Listen(menu->help, [this] { _help->ShowFAQS(); });
  Listen(menu->player, [this] { CopyPlayerId(); });
}

void SettingsMenuController::CopyPlayerId() {
  View::CopyText(PlayerNumber(_user->id_user));
  auto text = [this](const char* key) { return _texts->Get(key, "UI"); };
  _message->ShowMenu(text("UI_EXCLAMATION_WARNING"), text("UI_PLAYER_ID_COPIED_DESC"),
                     text("UI_BUTTON_ACCEPT"));
}

void SettingsMenuController::OnAccountToggled(bool isOn) {
  Log::Info(isOn ? "#SAVEPROGRESS# Authenticating..." : "#SAVEPROGRESS# Loging off...");
  // Signing off needs neither the waiting popup nor a call to the server from here.
  if (!isOn) return _authentication->SignOff();
  // The popup is asked for before signing in begins, and both outcomes of SignIn hide it again.
  _waiting->ShowMenu().Call([this] { SignIn(); });
}

void SettingsMenuController::SignIn() {
  _authentication->Authenticate(
      [this](const std::string&) {
        _waiting->HideMenu();
        // The menu is filled before the link is checked, so the switch doesn't wait for the
        // server's answer.
        Refresh();
        CheckLink();
      },
      [this](const std::string& error) {
        _waiting->HideMenu();
        Log::Info("OnSocialConnectButtonClick Authenticate error: " + error);
        // The player has already turned the switch on; filling the menu again sets it to what the
        // preferences say.
        Refresh();
      });
}

void SettingsMenuController::CheckLink() {
  // Success means here that a link exists, so there is nothing left to do but to tell the player.
  // The way on to a new link leads through the failure callback.
  _calls.Send<kernel::CallCheckLink>(
      [this](auto& call) { call.Id(_authentication->GetUserId()); },
      [this](auto&) { Tell("UI_SETTINGS_ALREADY_LINKED_MESSAGE"); },
      [this](const kernel::CallBase& failed) {
        Log::Info("CheckLink error: " + std::to_string(failed.errorCode));
        // Only this error shows that there is no link. After any other, none is made.
        if (failed.errorCode == kernel::ErrorCodes::SocialNetworkLinkDoesNotExist) UpdateLink();
      });
}

void SettingsMenuController::UpdateLink() {
  _calls.Send<kernel::CallUpdateLink>(
      [this](auto& call) {
        // Two ids go along: the player's in the game, and that of the account he has signed in
        // with.
        call.IdUser(_user->id_user);
        call.Id(_authentication->GetUserId());
        call.SocialNetwork(_authentication->SocialNetworkName());
      },
      [this](auto&) {
        // The restart is handed over as what follows the player's accept, so he can read the
        // message first.
        Tell("UI_SETTINGS_SUCCESS_LINKED_MESSAGE", [this] { _restart->Restart(); });
      },
      [this](const kernel::CallBase&) { Tell("UI_SETTINGS_FAIL_LINKED_MESSAGE"); });
}

void SettingsMenuController::Tell(const char* textKey, std::function<void()> onAccept) {
  auto text = [this](const char* key) { return _texts->Get(key, "UI"); };
  // Callers pass a key and not a text; the title and the button are the same for every outcome.
  _message->ShowMenu(text("UI_SETTINGS_CONNECTION"), text(textKey), text("UI_BUTTON_ACCEPT"),
                     std::move(onAccept));
}

}  // namespace ambervine::ui
