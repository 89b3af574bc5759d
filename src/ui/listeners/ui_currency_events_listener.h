#pragma once

#include "economy/currencies/currency_ports.h"
#include "engine/container/inject.h"
#include "shell/screens/ui_ports.h"

namespace ambervine::ui {

class AmbervineUISystem;

/// Tells the header, the open menus and the main menu of money that comes or goes.
class UICurrencyEventsListener final : public economy::IUICurrencyEventsListener {
 public:
  void OnMoneyUpdated() override;
  void OnResearchTokensUpdated() override;

 private:
  Inject<AmbervineUISystem> _uiSystem;
};

/// What zones tell the screens.
class ZoneMenus final : public IZoneMenus {
 public:
  void RefreshHud() override;
  void RefreshEnergy() override;

 private:
  Inject<AmbervineUISystem> _uiSystem;
};

}  // namespace ambervine::ui
