/*
 * Lets objects of the scene sound by themselves. `ScenePlayer` owns the audio player, and the
 * other two components look it up on their own object to give it a clip. Without a `ScenePlayer`
 * beside them they play nothing.
 */
#include "shell/sounds/ambient_sounds.h"

#include <algorithm>

#include "engine/assets/assets.h"
#include "engine/audio/audio.h"
#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/objects/scene_object.h"

namespace ambervine::shell {

// Defined here because the header only declares `AudioPlayer`, and a `unique_ptr` needs the whole
// type to delete it.
ScenePlayer::ScenePlayer() = default;
ScenePlayer::~ScenePlayer() = default;

void ScenePlayer::OnInject() {
  _player = std::make_unique<AudioPlayer>(*_audio, "EffectsVolume");
}

void ScenePlayer::OnEnable() {
  if (playsOnEnable && _player->Clip()) _player->Play();
}

void ScenePlayer::OnDisable() {
  _player->Stop();
}

void AudioClipFromLibrary::OnStart() {
  Ref<ScenePlayer> player = Object().Get<ScenePlayer>();
  if (!player) return;
  auto clip = _assets->Load<SoundClip>("sounds/" + std::string(NameOf(_sound)));
  if (!clip) return player->SetEnabled(false);
  player->Player().SetClip(clip);
  // `OnEnable` plays only a clip that is there already, so one that is set later has to be started
  // here.
  if (player->playsOnEnable) player->Player().Play();
}

void RandomizeAudioClip::OnStart() {
  if (!onStart) return;
  Randomize();
  Ref<ScenePlayer> player = Object().Get<ScenePlayer>();
  if (player && player->playsOnEnable) player->Player().Play();
}

void RandomizeAudioClip::OnUpdate() {
  _elapsed += _clock->DeltaTime();
  if (_elapsed >= updateDelay) Randomize();
}

void RandomizeAudioClip::Randomize() {
  // The overshoot counts towards the next change: with a delay of 1, 1.25 seconds leave 0.25. At
  // the start it stays 0.
  _elapsed = std::max(_elapsed - updateDelay, 0.0f);
  if (_bag.empty()) _bag = _clips;
  Ref<ScenePlayer> player = Object().Get<ScenePlayer>();
  if (_bag.empty() || !player) return;
  auto picked = _bag.begin() + _random->Range(0, static_cast<int>(_bag.size()));
  player->Player().SetClip(_assets->Load<SoundClip>("sounds/" + *picked));
  _bag.erase(picked);
}

}  // namespace ambervine::shell
