#pragma once

#include "ui/zones/menu/improvements_menu.h"

namespace ambervine::ui {

/// The screen of one plot of a garden.
class PlotMenu final : public ImprovementsMenu {};

class PlotMenuController final : public ImprovementsMenuControllerOf<PlotMenu> {
 public:
  void TryRefresh() {
    if (menu->IsVisible()) Refresh();
  }
};

}  // namespace ambervine::ui
