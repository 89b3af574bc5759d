#pragma once

#include "engine/container/container.h"

namespace ambervine {
class WallClock;
}
namespace ambervine::kernel {
class RestartManager;
}
namespace ambervine::liveops {
class IRotatingEventsSystem;
}
namespace ambervine::shell {
class IGameRoot;
}
namespace ambervine::ui {
class TravelUIService;
}
namespace ambervine::world {
class CitySystem;
}

namespace ambervine::app {

/// Takes a new player to the festival as soon as there is one for him: on Friday, while games
/// without a window begin on a Monday.
class FestivalTrip final : public Tickable {
 public:
  void Tick() override;

 private:
  Inject<WallClock> _wallClock;
  Inject<kernel::RestartManager> _restart;
  Inject<liveops::IRotatingEventsSystem> _events;
  Inject<shell::IGameRoot> _game;
  Inject<ui::TravelUIService> _travel;
  Inject<world::CitySystem> _cities;
  bool _hasWaited = false;
};

}  // namespace ambervine::app
