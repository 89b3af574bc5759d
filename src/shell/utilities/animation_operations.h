#pragma once

#include <memory>
#include <string>

#include "engine/audio/audio.h"
#include "engine/container/container.h"
#include "engine/objects/component.h"

namespace ambervine::shell {

/// A sound that belongs to an object.
class AudioSource final : public Component {
 public:
  std::shared_ptr<const SoundClip> clip;
  void Play();
  void Stop() { _player.Stop(); }
  bool IsPlaying() const { return _player.IsPlaying(); }

 private:
  AudioPlayer _player{detail::ContainerUnderConstruction().Get<Audio>(), "SoundVolume"};
};

/// What animations start on their object: sounds of its own, and what stands below it by name.
/// Names that aren't there do nothing.
class AnimationOperations final : public Component {
 public:
  Ref<AudioSource> audioSource;

  void PlaySound(std::shared_ptr<const SoundClip> clip);
  void StopSound();
  void PlayAudioSource(const std::string& audioSourceName);
  /// Particles are objects that are seen while they are active.
  void PlayParticles(const std::string& particleName) { Show(particleName, true); }
  void StopParticles(const std::string& particleName) { Show(particleName, false); }

 private:
  void Show(const std::string& name, bool isShown);
};

}  // namespace ambervine::shell
