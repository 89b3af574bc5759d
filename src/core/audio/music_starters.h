#pragma once

#include <memory>

#include "engine/behaviour/behaviour_action.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
struct SoundClip;
}

namespace ambervine::core {

class IMusicService;

/// Starts the music with its scene.
class PlayMusic final : public Component {
 public:
  std::shared_ptr<const SoundClip> song;  // comes first; none: the songs as they follow

  void OnStart() override;

 private:
  Inject<IMusicService> _music;
};

/// Starts the music from a behaviour graph.
struct PlayMusicUnit final : BehaviourAction {
  void OnEnter() override;

 private:
  Inject<IMusicService> _music;
};
RECORD(PlayMusicUnit);

}  // namespace ambervine::core
