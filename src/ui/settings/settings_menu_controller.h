#pragma once

#include "kernel/server/calls.h"
#include "shell/screens/player_aside.h"
#include "ui/settings/settings_menu.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine {
class Preferences;
}  // namespace ambervine

namespace ambervine::core {
class IAuthenticationSystem;
class IHelpSystem;
class IMusicService;
class ISoundService;
}  // namespace ambervine::core

namespace ambervine::kernel {
class RestartManager;
class UserModel;
struct GameSettings;
}  // namespace ambervine::kernel

namespace ambervine::liveops {
class INativeInAppSystem;
}

namespace ambervine::ui {

class DialogPopup;
class IShopUIService;
class OneButtonGenericPopupController;
class WaitingResponsePopupController;

/// Does what the player sets: music, sounds, and the games account that keeps his progress.
class SettingsMenuController final : public AmbervineMenuController<SettingsMenu>,
                                     public IPlayerAside {
 public:
  /// Not while another screen or somebody who speaks covers it: there the lesson goes on.
  bool IsAside() const override;

 protected:
  void InitializeInternal() override;
  void SubscribeToEventsInternal() override;
  void PreShow() override { Refresh(); }

 private:
  void Refresh();
  void CopyPlayerId();
  void OnAccountToggled(bool isOn);
  void SignIn();
  /// Whether the account already belongs to a player; if to none, it gets this one.
  void CheckLink();
  void UpdateLink();
  void Tell(const char* textKey, std::function<void()> onAccept = {});

  Inject<core::IMusicService> _music;
  Inject<core::ISoundService> _sounds;
  Inject<core::IAuthenticationSystem> _authentication;
  Inject<kernel::UserModel> _user;
  Inject<kernel::GameSettings> _settings;
  kernel::Calls _calls;
  Inject<kernel::RestartManager> _restart;
  Inject<OneButtonGenericPopupController> _message;
  Inject<WaitingResponsePopupController> _waiting;
  Inject<core::IHelpSystem> _help;
  Inject<IShopUIService> _shop;
  Inject<liveops::INativeInAppSystem> _store;
  Inject<Preferences> _preferences;
  Inject<Texts> _texts;
  Inject<DialogPopup> _dialog;
};

}  // namespace ambervine::ui
