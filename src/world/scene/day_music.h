#pragma once

#include <string>

#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine::core {
class IMusicService;
}

namespace ambervine::liveops {
class RotatingEventsUseCases;
}

namespace ambervine::shell {
class ITimeService;
}

namespace ambervine::world {

/// Gives the world the music of the game's hour, and festivals theirs.
class DayMusic final : public Component {
 public:
  void OnUpdate() override;

 private:
  std::string SongNow() const;

  std::string _song;  // the one that plays
  Inject<core::IMusicService> _music;
  Inject<liveops::RotatingEventsUseCases> _festivals;
  Inject<shell::ITimeService> _time;
};

}  // namespace ambervine::world
