#pragma once

#include "engine/records/record.h"

namespace ambervine::core {

/// How large the parts of the editor are, in pixels.
struct PlatformGameEditorSettings {
  float menuBarHeight = 40;
  float menuBarPadding = 5;  // around the bar and the pane
  float menuBarButtonWidth = 100;
  float menuWidth = 250;
  float fontSize = 15;
  float toggleSize = 10;  // between a toggle's edge and its mark

  /// Where the pane begins, and how high it is on such a screen.
  float menuY() const { return menuBarHeight + menuBarPadding; }
  float menuHeight(float screenHeight) const {
    return screenHeight - menuBarHeight - 2 * menuBarPadding;
  }
};
RECORD(PlatformGameEditorSettings);

/// `content/settings/editor.json`: one layout for a phone, and one with room for more.
class GameEditorSettings {
 public:
  PlatformGameEditorSettings desktopUI, mobileUI;

  const PlatformGameEditorSettings& Current() const { return _isDesktop ? desktopUI : mobileUI; }
  void EnableMobileUI() { _isDesktop = false; }
  void EnableDesktopUI() { _isDesktop = true; }

 private:
  bool _isDesktop = false;
};
RECORD(GameEditorSettings);

}  // namespace ambervine::core
