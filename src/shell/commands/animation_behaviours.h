#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/animation_graph.h"
#include "engine/base/random.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
class View;
}

namespace ambervine::shell {

// What animator states do when they begin and end. Objects go by their name, at or below that of
// the animator.

class IAnimationFinishedListener {
 public:
  virtual ~IAnimationFinishedListener() = default;
  virtual void OnAnimationFinished() = 0;
};

/// Tells the listeners on the animator's object, or else those above it, that the state has ended.
struct AnimationFinishedInformer final : AnimationBehaviour {
  std::unique_ptr<AnimationBehaviour> Clone() const override;
  void OnExit(Animator& animator) override;
};
RECORD(AnimationFinishedInformer);

struct ShowChildObjects final : AnimationBehaviour {
  std::vector<std::string> objectNames;
  bool hideOnExit = true;
  std::unique_ptr<AnimationBehaviour> Clone() const override;
  void OnEnter(Animator& animator) override;
  void OnExit(Animator& animator) override;
};
RECORD(ShowChildObjects);

/// Switches off what stands directly in these objects.
struct DisableChildObjects final : AnimationBehaviour {
  std::vector<std::string> parentObjectNames;
  std::unique_ptr<AnimationBehaviour> Clone() const override;
  void OnEnter(Animator& animator) override;
};
RECORD(DisableChildObjects);

/// Switches objects on or off when the state begins and when it ends: all of a name.
struct SwitchChildObjects final : AnimationBehaviour {
  enum class eAction { Nothing = 0, Enable = 1, Disable = 2 };
  struct Child {
    std::string objectName;
    eAction onEnter = eAction::Nothing, onExit = eAction::Nothing;
  };
  std::vector<Child> children;
  std::unique_ptr<AnimationBehaviour> Clone() const override;
  void OnEnter(Animator& animator) override;
  void OnExit(Animator& animator) override;
};
RECORD(SwitchChildObjects);
RECORD(SwitchChildObjects::Child);

/// Sets a parameter to a random whole number, both ends included.
struct RandomizeValueBehaviour final : AnimationBehaviour {
  bool _onEnter = false;
  bool _onExit = false;
  bool _onUpdate = false;
  std::string _parameterName;
  int _min = 0;
  int _max = 0;
  float _delay = 0;  // seconds between two updates
  float _timeElapsed = 0;
  std::unique_ptr<AnimationBehaviour> Clone() const override;
  void OnEnter(Animator& animator) override;
  void OnUpdate(Animator& animator, float seconds) override;
  void OnExit(Animator& animator) override;

 private:
  void Randomize(Animator& animator) const;
};
RECORD(RandomizeValueBehaviour);

/// Turns its object as the main camera is turned, once, when it is enabled.
class FaceCamera final : public Component {
 public:
  void OnEnable() override;

 private:
  Inject<View> _view;
};

}  // namespace ambervine::shell
