#pragma once

#include "ui/kit/button.h"
#include "ui/menus/menu.h"

namespace ambervine::core {
class EditorAuthenticationSystem;
class IMusicService;
}  // namespace ambervine::core
namespace ambervine::generic {
class IAchievementSystem;
}
namespace ambervine::kernel {
class UserModel;
}

namespace ambervine::sample {

/// Puts the text of a label where the player can paste it from.
struct CopyToClipboard {
  const ui::Label& label;
  void Copy() const;
};

/// Who plays, whether there is music, and the game services with what the player has achieved
/// there.
class SettingsMenu final : public ui::Menu {
 public:
  ui::Box& shade = Add<ui::Box>("shade");
  ui::Box& sheet = Add<ui::Box>("sheet");
  ui::Label& playerId = sheet.Add<ui::Label>("playerId");
  ui::TextButton& copy = sheet.Add<ui::TextButton>("copy");
  ui::TextButton& music = sheet.Add<ui::TextButton>("music");
  ui::TextButton& account = sheet.Add<ui::TextButton>("account");
  ui::Label& achievement = sheet.Add<ui::Label>("achievement");  // while he is signed in
  ui::TextButton& done = sheet.Add<ui::TextButton>("done");
  SettingsMenu();
  void OnUpdate() override;

 protected:
  void SubscribeToEventsInternal() override;
  void PreShow() override;

 private:
  void ShowMusic();
  void ChangeAccount();

  Inject<core::EditorAuthenticationSystem> _account;
  Inject<generic::IAchievementSystem> _achievements;
  Inject<core::IMusicService> _music;
  Inject<kernel::UserModel> _user;
};

}  // namespace ambervine::sample
