#include "sample/screens/settings_menu.h"

#include "engine/view/view.h"
#include "kernel/user/user_model.h"

namespace ambervine::sample {

void CopyToClipboard::Copy() const {
  View::CopyText(label.text);
}

SettingsMenu::SettingsMenu() {
  done.Set("", "OK");
  closeButton = done;
}

void SettingsMenu::SubscribeToEventsInternal() {
  Listen(copy, [this] {
    CopyToClipboard{playerId}.Copy();
    copy.Set("✅", "Copied");
  });
}

void SettingsMenu::PreShow() {
  playerId.text = _user->id_user;
  copy.Set("📋", "Copy");
}

}  // namespace ambervine::sample
