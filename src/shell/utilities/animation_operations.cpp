#include "shell/utilities/animation_operations.h"

#include "engine/container/container.h"
#include "engine/objects/scene_object.h"
#include "shell/utilities/scene_utils.h"

namespace ambervine::shell {

void AudioSource::Play() {
  _player.SetClip(clip);
  _player.Play();
}

void AnimationOperations::PlaySound(std::shared_ptr<const SoundClip> clip) {
  if (!audioSource) return;
  audioSource->clip = std::move(clip);
  audioSource->Play();
}

void AnimationOperations::StopSound() {
  if (audioSource) audioSource->Stop();
}

void AnimationOperations::PlayAudioSource(const std::string& audioSourceName) {
  Ref<SceneObject> object = TransformExtensions::FindChildRecursive(Object(), audioSourceName);
  Ref<AudioSource> source = object ? object->Get<AudioSource>() : nullptr;
  if (!source) return;
  object->SetActive(true);
  source->Play();
}

void AnimationOperations::Show(const std::string& name, bool isShown) {
  if (auto object = TransformExtensions::FindChildRecursive(Object(), name)) {
    object->SetActive(isShown);
  }
}

}  // namespace ambervine::shell
