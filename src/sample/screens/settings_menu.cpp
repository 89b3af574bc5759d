#include "sample/screens/settings_menu.h"

#include "core/audio/music_service.h"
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
  Listen(music, [this] {
    _music->SetMuted(!_music->IsMuted());
    ShowMusic();
  });
}

void SettingsMenu::PreShow() {
  playerId.text = _user->id_user;
  copy.Set("📋", "Copy");
  ShowMusic();
}

void SettingsMenu::ShowMusic() {
  music.Set(_music->IsMuted() ? "🔇" : "🔊", "Music");
}

}  // namespace ambervine::sample
