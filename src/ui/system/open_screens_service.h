/*
 * Declares the adapter through which code that knows only `IOpenScreens` can ask what is open. It
 * holds no state of its own, so each answer is that of the moment.
 */
#pragma once

#include "engine/container/inject.h"
#include "shell/screens/open_screens.h"

namespace ambervine::ui {

class AmbervineUISystem;
class Menu;
class NavigationService;

class OpenScreensService final : public IOpenScreens {
 public:
  std::string TopMostMenu() const override;
  bool IsVisible(const std::string& menu) const override { return Find(menu) != nullptr; }
  std::string CurrentTab(const std::string& menu) const override;
  bool IsNavigating() const override;

 private:
  /// Null when it isn't visible.
  const Menu* Find(const std::string& name) const;

  Inject<AmbervineUISystem> _system;
  Inject<NavigationService> _navigation;
};

}  // namespace ambervine::ui
