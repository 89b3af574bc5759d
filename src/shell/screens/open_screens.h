#pragma once

#include <string>

namespace ambervine::ui {

/// What the player has before him, for those below the screens. Menus go by the names of their
/// objects, such as "QuestsMenu".
class IOpenScreens {
 public:
  virtual ~IOpenScreens() = default;
  /// Empty when no menu is open. One counts from when it is asked for.
  virtual std::string TopMostMenu() const { return ""; }
  bool IsAnyMenuOpen() const { return !TopMostMenu().empty(); }
  /// Whatever is on top of it.
  virtual bool IsVisible(const std::string& /*menu*/) const { return false; }
  /// The id of the chosen tab, such as "Recipe"; empty for a menu without tabs.
  virtual std::string CurrentTab(const std::string& /*menu*/) const { return ""; }
  /// Whether the player is being led from one screen to another.
  virtual bool IsNavigating() const { return false; }
};

}  // namespace ambervine::ui
