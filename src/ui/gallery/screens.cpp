#include "ui/gallery/gallery.h"
#include "ui/popups/generic_popups.h"
#include "ui/settings/settings_menu.h"
#include "ui/startup/popups.h"
#include "ui/startup/splash_screen.h"

namespace ambervine::ui {

void AddScreens(Gallery& gallery) {
  gallery.Add<SettingsMenu>("settings", [](SettingsMenu& menu) {
    menu.Fill({.hasSounds = false, .isSignedIn = true, .playerId = "482 913", .version = "1.4.0"});
  });
  gallery.Add<OneButtonGenericPopup>("one-button-popup", [](OneButtonGenericPopup& popup) {
    popup.SetData("Heads up!", "Your player number is copied. Paste it when you write to us.", "OK");
  });
  gallery.Add<TwoButtonsGenericPopup>("two-buttons-popup", [](TwoButtonsGenericPopup& popup) {
    popup.title.text = "Leaving?";
    popup.text.text = "We keep cooking until you are back.";
    popup.accept.Set("", "Yes");
    popup.decline.Set("", "No");
  });
}

}  // namespace ambervine::ui
