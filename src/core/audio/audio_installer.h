/*
 * Binds the sound and music services to their interfaces, so that others can inject these without
 * knowing the classes.
 */
#pragma once

#include "core/audio/music_service.h"
#include "core/audio/sound_service.h"
#include "engine/container/container.h"

namespace ambervine::core {

struct AudioInstaller {
  void InstallBindings(Container& container) const {
    container.Single<SoundService, ISoundService>();
    container.Single<MusicService, IMusicService>();
  }
};

}  // namespace ambervine::core
