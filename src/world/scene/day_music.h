#pragma once

#include <string>
#include <vector>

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

/// Gives the world the music of the game's hour, and festivals theirs. It rests with the game.
class DayMusic final : public Component {
 public:
  void OnUpdate() override;
  void OnPause(bool isPaused) override;

 private:
  std::vector<std::string> SongsNow() const;

  std::vector<std::string> _songs;  // that play in turns
  Inject<core::IMusicService> _music;
  Inject<liveops::RotatingEventsUseCases> _festivals;
  Inject<shell::ITimeService> _time;
};

}  // namespace ambervine::world
