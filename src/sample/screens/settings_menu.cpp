/*
 * Shows the player's id, the music switch and the sign-in state with its achievement. PreShow
 * resets what a press may have changed, while OnUpdate reads the account and the progress anew, so
 * a late answer appears without a callback to the menu.
 */
#include "sample/screens/settings_menu.h"

#include <cmath>

#include "core/audio/music_service.h"
#include "core/startup/authentication_systems.h"
#include "engine/view/view.h"
#include "kernel/user/user_model.h"
#include "sample/start/example_services.h"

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
  Listen(account, [this] { ChangeAccount(); });
}

/// Nobody else is there than a developer who pretends.
void SettingsMenu::ChangeAccount() {
  // One button does both: signed in, it signs off and stops here.
  if (_account->IsAuthenticated()) return _account->SignOff();
  _account->forceEditorSocial = true;
  // Achievements are initialised once the sign-in has succeeded, not before.
  _account->Authenticate([this](const std::string&) { _achievements->Initialize(); }, nullptr);
}

/// The services answer later.
void SettingsMenu::OnUpdate() {
  const bool isSignedIn = _account->IsAuthenticated();
  account.Set("🎮", isSignedIn ? "Sign out" : "Sign in");
  achievement.SetShown(isSignedIn);
  const double percent = _achievements->GetProgress(TownAchievement::kId);
  // Rounded to whole percent, so 39.6 reads as 40%.
  achievement.text = "Five new buildings: " + std::to_string(std::lround(percent)) + "%";
}

void SettingsMenu::PreShow() {
  playerId.text = _user->id_user;
  // Takes back the "Copied" of an earlier visit.
  copy.Set("📋", "Copy");
  ShowMusic();
}

void SettingsMenu::ShowMusic() {
  music.Set(_music->IsMuted() ? "🔇" : "🔊", "Music");
}

}  // namespace ambervine::sample
