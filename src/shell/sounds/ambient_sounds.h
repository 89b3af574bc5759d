#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "shell/sounds/sounds.h"

namespace ambervine {
class Assets;
class Audio;
class AudioPlayer;
class Clock;
class Random;
struct SoundClip;
}  // namespace ambervine

namespace ambervine::shell {

/// Plays a clip among the other effects as long as its object is there.
class ScenePlayer final : public Component {
 public:
  ScenePlayer();
  ~ScenePlayer() override;
  bool playsOnEnable = true;

  AudioPlayer& Player() const { return *_player; }
  void OnInject() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  Inject<Audio> _audio;
  std::unique_ptr<AudioPlayer> _player;
};

/// Gives the player on its object the clip of a sound of the game.
class AudioClipFromLibrary final : public Component {
 public:
  explicit AudioClipFromLibrary(eSound sound) : _sound(sound) {}
  void OnStart() override;

 private:
  Inject<Assets> _assets;
  eSound _sound;
};

/// Gives the player on its object another clip now and then: each once before any comes again.
class RandomizeAudioClip final : public Component {
 public:
  /// The names of clips in `content/sounds/`.
  explicit RandomizeAudioClip(std::vector<std::string> clips) : _clips(std::move(clips)) {}
  bool onStart = true;
  float updateDelay = 1;  // seconds

  void OnStart() override;
  void OnUpdate() override;

 private:
  void Randomize();

  Inject<Assets> _assets;
  Inject<Clock> _clock;
  Inject<Random> _random;
  std::vector<std::string> _clips, _bag;
  float _elapsed = 0;
};

}  // namespace ambervine::shell
