#pragma once

#include <string>
#include <string_view>

#include "engine/base/observable.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
class Assets;
class View;
}  // namespace ambervine

namespace ambervine::shell {

class ScenePlayer;

/// What the animator beside it calls by the events of its clips, such as "PlaySound cooking_chop":
/// sounds, and what stands below its object by name. Names that aren't there do nothing.
class AnimationOperations final : public Component {
 public:
  /// A clip of `content/sounds/`. Out of the player's sight it isn't heard.
  void PlaySound(const std::string& clip);
  void StopSound();
  /// The `ScenePlayer` of that object.
  void PlayAudioSource(const std::string& audioSourceName);
  /// Particles are objects that are seen while they are active.
  void PlayParticles(const std::string& particleName) { Show(particleName, true); }
  void StopParticles(const std::string& particleName) { Show(particleName, false); }

  void OnStart() override;

 private:
  /// An event that is none of these operations is for somebody else.
  void Call(std::string_view event);
  void Show(const std::string& name, bool isShown);

  Inject<Assets> _assets;
  Inject<View> _view;
  Ref<ScenePlayer> _player;  // from the first sound on
  Subscription _events;
};

}  // namespace ambervine::shell
