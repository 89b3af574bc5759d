#pragma once

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::world {
class CitySystem;
}

namespace ambervine::ui {

class TravelUIService;

/// The developers' panel "Travel": to other cities, for nothing.
class TravelShortcuts final : public DeveloperPanel {
 public:
  TravelShortcuts() : DeveloperPanel("Travel") {}

 private:
  void Draw() override;

  Inject<TravelUIService> _travel;
  Inject<world::CitySystem> _cities;
};

}  // namespace ambervine::ui
