#pragma once

#include "ui/kit/button.h"
#include "ui/menus/menu.h"

namespace ambervine::core {
class IMusicService;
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

/// Who plays, and whether there is music.
class SettingsMenu final : public ui::Menu {
 public:
  ui::Box& shade = Add<ui::Box>("shade");
  ui::Box& sheet = Add<ui::Box>("sheet");
  ui::Label& playerId = sheet.Add<ui::Label>("playerId");
  ui::TextButton& copy = sheet.Add<ui::TextButton>("copy");
  ui::TextButton& music = sheet.Add<ui::TextButton>("music");
  ui::TextButton& done = sheet.Add<ui::TextButton>("done");
  SettingsMenu();

 protected:
  void SubscribeToEventsInternal() override;
  void PreShow() override;

 private:
  void ShowMusic();

  Inject<core::IMusicService> _music;
  Inject<kernel::UserModel> _user;
};

}  // namespace ambervine::sample
