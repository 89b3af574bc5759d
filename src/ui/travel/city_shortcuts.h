#pragma once

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::world {
class CitySystem;
}

namespace ambervine::ui {

class TravelUIService;

/// The developers' panel "Cities": to other ones, for nothing.
class CityShortcuts final : public DeveloperPanel {
 public:
  CityShortcuts() : DeveloperPanel("Cities") {}

 private:
  void Draw() override;
  void ToggleMainEventCity();

  Inject<TravelUIService> _travel;
  Inject<world::CitySystem> _cities;
};

}  // namespace ambervine::ui
