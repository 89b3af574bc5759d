#pragma once

#include <string>

#include "engine/animation/animator.h"

namespace ambervine {

/// Lets states of the animator beside it play other clips. Those that were replaced before stay so.
class AnimationsChanger final : public Component {
 public:
  /// By the name of the state.
  void ChangeNodeAnimation(const std::string& nodeName, const AnimationClip& clip);
  /// By the name that the clip has in the graph. It holds once they are applied.
  void AddOverride(const std::string& formerClip, const AnimationClip& newClip);
  /// The state plays its own clip again.
  void RemoveOverride(const std::string& formerClip);
  void ApplyOverrides();

  void OnCreate() override;

 private:
  Ref<Animator> _animator;
  Table<std::string, AnimationClip> _overrides;
};

}  // namespace ambervine
