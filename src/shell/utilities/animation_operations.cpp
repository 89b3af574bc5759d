/*
 * Turns the text events of an animator into calls on the object that it moves. `OnStart`
 * subscribes, `Call` splits an event into an operation and its argument, and the operation works
 * on a player of its own or on a descendant found by name. Unknown operations and missing objects
 * are passed over in silence.
 */
#include "shell/utilities/animation_operations.h"

#include <utility>

#include "engine/animation/animator.h"
#include "engine/assets/assets.h"
#include "engine/audio/audio.h"
#include "engine/objects/scene_object.h"
#include "engine/view/sight.h"
#include "shell/sounds/ambient_sounds.h"
#include "shell/utilities/scene_utils.h"

namespace ambervine::shell {

void AnimationOperations::OnStart() {
  if (Ref<Animator> animator = Object().Get<Animator>()) {
    _events = animator->OnEvent([this](std::string_view event) { Call(event); });
  }
}

void AnimationOperations::Call(std::string_view event) {
  using Operation = void (AnimationOperations::*)(const std::string&);
  static constexpr std::pair<std::string_view, Operation> kOperations[] = {
      {"PlaySound", &AnimationOperations::PlaySound},
      {"PlayAudioSource", &AnimationOperations::PlayAudioSource},
      {"PlayParticles", &AnimationOperations::PlayParticles},
      {"StopParticles", &AnimationOperations::StopParticles}};
  // The only operation without an argument, so it comes before the search for a space.
  if (event == "StopSound") return StopSound();
  const std::size_t space = event.find(' ');
  if (space == std::string_view::npos) return;
  for (const auto& [name, operation] : kOperations) {
    // Only the first space divides: "PlaySound cooking_chop" calls `PlaySound` with
    // "cooking_chop", and further spaces would belong to the argument.
    if (event.substr(0, space) == name) (this->*operation)(std::string(event.substr(space + 1)));
  }
}

void AnimationOperations::PlaySound(const std::string& clip) {
  const std::optional<float> loudness = FindLoudness(*_view, Object().Position());
  // Out of sight nothing is loaded, and a sound that is already playing goes on.
  if (!loudness) return;
  if (!_player) _player = Object().Add<ScenePlayer>();
  // Otherwise the last clip would sound again whenever the object is enabled.
  _player->playsOnEnable = false;
  _player->Player().SetClip(_assets->Load<SoundClip>("sounds/" + clip));
  _player->Player().decibels = *loudness;
  _player->Player().Play();
}

void AnimationOperations::StopSound() {
  if (_player) _player->Player().Stop();
}

void AnimationOperations::PlayAudioSource(const std::string& audioSourceName) {
  Ref<SceneObject> object = TransformExtensions::FindChildRecursive(Object(), audioSourceName);
  Ref<ScenePlayer> player = object ? object->Get<ScenePlayer>() : nullptr;
  if (!player) return;
  object->SetActive(true);
  // Activating alone isn't enough: the object may have been active before, or its `playsOnEnable`
  // may be off.
  player->Player().Play();
}

void AnimationOperations::Show(const std::string& name, bool isShown) {
  if (auto object = TransformExtensions::FindChildRecursive(Object(), name)) {
    object->SetActive(isShown);
  }
}

}  // namespace ambervine::shell
