#pragma once

namespace ambervine::core {

/// How large the parts of the editor are, in pixels.
struct PlatformGameEditorSettings {
  float menuBarHeight = 40;
  float menuBarPadding = 5;  // around the bar and the pane
  float menuBarButtonWidth = 100;
  float menuWidth = 250;
  float fontSize = 15;

  /// Where the pane begins, and how high it is on such a screen.
  float menuY() const { return menuBarHeight + menuBarPadding; }
  float menuHeight(float screenHeight) const {
    return screenHeight - menuBarHeight - 2 * menuBarPadding;
  }
};

}  // namespace ambervine::core
