/*
 * Starts the music either with a scene, where a given song comes first, or from a behaviour graph,
 * whose action finishes at once.
 */
#include "core/audio/music_starters.h"

#include "core/audio/music_service.h"
#include "engine/records/fields.h"

namespace ambervine::core {

RECORD_DESCRIPTION(PlayMusicUnit) {
  record.DerivesFrom<BehaviourAction>();
}

void PlayMusic::OnStart() {
  if (song) {
    _music->PlayMusicOneShot(song);
  } else {
    _music->PlayMusic();
  }
}

void PlayMusicUnit::OnEnter() {
  _music->PlayMusic();
  Finish();
}

}  // namespace ambervine::core
