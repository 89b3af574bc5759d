#pragma once

#include "core/game/game_service.h"

namespace ambervine::world {

// What the world root uses of cameras, selection and effects. A port does nothing until its owner
// binds the real one.

struct IAmbervineCameraGameService : core::IGameService {};
struct IParticleEffectsGameService : core::IGameService {};
struct ISelectService : core::IGameService {};
struct IBuildersGameService : core::IGameService {
  virtual void StartService() {}
};

}  // namespace ambervine::world
