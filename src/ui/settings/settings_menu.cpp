/*
 * Puts texts, pictures and switch positions into the settings menu. The constructor sets what
 * stays the same, and Fill sets what depends on the model. Fill can be called again whenever
 * something changes, as it shows parts as well as hiding them.
 */
#include "ui/settings/settings_menu.h"

#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "ui/services/player_number.h"

namespace ambervine::ui {

void SettingLine::Set(std::string picture, std::string itsName, std::string itsDetail) {
  icon.picture = std::move(picture);
  name.text = std::move(itsName);
  detail.text = std::move(itsDetail);
  // Has to follow the new text, whose emptiness decides it; a line used again with a detail gets
  // its label back.
  detail.SetShown(!detail.text.empty());
}

SettingsMenu::SettingsMenu() {
  _showHeader = _showHeaderWater = _showHeaderEnergy = _showHeaderWarehouse = true;
  for (SettingLine* line : {&music, &sound, &account}) {
    line->toggle.soundOn = "ui_toggle_on";
    line->toggle.soundOff = "ui_toggle_off";
  }
}

void SettingsMenu::Fill(const Model& model) {
  auto text = [this](const char* key) { return _texts->Get(key, "UI"); };
  title.text = text("UI_SETTINGS");
  music.Set("music", text("UI_MUSIC"));
  sound.Set("bell", text("UI_SOUNDS"));
  account.Set("gamepad", text("UI_SETTINGS_CONNECTION"), text("UI_SETTINGS_CONNECTION_DESC"));
  music.toggle.SetOn(model.hasMusic);
  sound.toggle.SetOn(model.hasSounds);
  account.toggle.SetOn(model.isSignedIn);
  account.SetShown(model.hasAccount);
  restore.Set("", text("UI_RESTORE_PURCHASES"));
  restore.SetShown(model.hasStore);
  help.Set("talk", text("UI_HELP"));
  help.SetShown(model.hasHelp);
  // The box goes only when both its buttons do: with help but no store, it stays.
  buttons.SetShown(model.hasStore || model.hasHelp);
  // The id has the same form here as when the controller copies it at a tap.
  player.Set("order_slip",
             core::StringExtensions::Fill(text("UI_PLAYER"), PlayerNumber(model.playerId)));
  version.text = core::StringExtensions::Fill(text("UI_VERSION"), model.version);
}

}  // namespace ambervine::ui
