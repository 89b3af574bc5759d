#pragma once

#include "ui/kit/button.h"
#include "ui/menus/menu.h"

namespace ambervine::kernel {
class UserModel;
}

namespace ambervine::sample {

/// Puts the text of a label where the player can paste it from.
struct CopyToClipboard {
  const ui::Label& label;
  void Copy() const;
};

/// Who plays.
class SettingsMenu final : public ui::Menu {
 public:
  ui::Box& shade = Add<ui::Box>("shade");
  ui::Box& sheet = Add<ui::Box>("sheet");
  ui::Label& playerId = sheet.Add<ui::Label>("playerId");
  ui::TextButton& copy = sheet.Add<ui::TextButton>("copy");
  ui::TextButton& done = sheet.Add<ui::TextButton>("done");
  SettingsMenu();

 protected:
  void SubscribeToEventsInternal() override;
  void PreShow() override;

 private:
  Inject<kernel::UserModel> _user;
};

}  // namespace ambervine::sample
