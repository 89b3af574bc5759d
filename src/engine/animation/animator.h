#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/animation_graph.h"
#include "engine/base/observable.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {

class Clock;

/// Plays the states of an animation graph. What is seen is up to whoever draws the object: it reads
/// `Current`. States go by their name, with or without "Base Layer." before it.
class Animator final : public Component {
 public:
  void SetGraph(std::shared_ptr<const AnimationGraph> graph);
  /// Clips that play instead of the graph's clips of the same name.
  void SetOverrides(std::shared_ptr<const Table<std::string, AnimationClip>> clips);
  // Null without any.
  const AnimationGraph* Graph() const { return _graph.get(); }
  const Table<std::string, AnimationClip>* Overrides() const { return _overrides.get(); }
  /// Back to the start state and the first values.
  void Rebind();

  bool HasState(std::string_view state) const;
  /// Switches to a state at once. An unknown one is logged.
  void Play(std::string_view state, float normalizedTime = 0);
  /// Blends to a state; the old one stays the current one until the blend ends.
  void CrossFade(std::string_view state, float seconds);

  // Parameters. A missing one reads as 0; setting it is logged.
  void SetFloat(std::string_view parameter, float value);
  void SetInt(std::string_view parameter, int value) {
    SetFloat(parameter, static_cast<float>(value));
  }
  void SetBool(std::string_view parameter, bool value) { SetFloat(parameter, value ? 1.0f : 0.0f); }
  /// True until a transition uses it up.
  void SetTrigger(std::string_view parameter);
  void ResetTrigger(std::string_view parameter) {
    std::erase(_triggers, parameter);
    SetFloat(parameter, 0);
  }
  float GetFloat(std::string_view parameter) const;
  int GetInt(std::string_view parameter) const { return static_cast<int>(GetFloat(parameter)); }
  bool GetBool(std::string_view parameter) const { return GetFloat(parameter) != 0; }

  struct StateInfo {
    std::string_view name;     // empty without a graph
    float length = 0;          // seconds
    float normalizedTime = 0;  // whole part: how often it has played; the rest: how far it is
    bool Is(std::string_view stateName) const;
  };
  StateInfo Current() const;
  /// The state that a blend leads to; empty without one.
  StateInfo Next() const;
  bool IsBlending() const { return _next.state != nullptr; }

  void SetSpeed(float speed) { _speed = speed; }

  // Told the name of the state or of the clip's event.
  [[nodiscard]] Subscription OnStateEnter(std::function<void(std::string_view)> handler) {
    return _entered.Subscribe(std::move(handler));
  }
  [[nodiscard]] Subscription OnStateExit(std::function<void(std::string_view)> handler) {
    return _exited.Subscribe(std::move(handler));
  }
  [[nodiscard]] Subscription OnEvent(std::function<void(std::string_view)> handler) {
    return _events.Subscribe(std::move(handler));
  }

  void OnUpdate() override;

 private:
  using Behaviours = std::vector<std::unique_ptr<AnimationBehaviour>>;
  struct Playing {
    const std::string* name = nullptr;
    const AnimationState* state = nullptr;
    const AnimationClip* clip = nullptr;
    float normalizedTime = 0;
    bool hasBegun = false;  // it has had an update
    std::shared_ptr<const Behaviours> behaviours;
  };
  Playing Begin(std::string_view state, float normalizedTime);
  /// This animator's own, which last until it is bound anew.
  std::shared_ptr<const Behaviours> BehavioursOf(const AnimationState& state);
  StateInfo InfoOf(const Playing& playing) const;
  void Enter(Playing& playing);
  void Exit(Playing& playing);
  void FinishBlend();
  void Advance(Playing& playing, float seconds);
  const AnimationTransition* FindTransition() const;
  bool Holds(const AnimationTransition& transition) const;
  void UseUpTriggers(const AnimationTransition& transition);

  Inject<Clock> _clock;
  std::shared_ptr<const AnimationGraph> _graph;
  std::shared_ptr<const Table<std::string, AnimationClip>> _overrides;
  Table<std::string, float> _parameters;
  std::vector<std::string> _triggers;  // those that were set
  Playing _current, _next;
  std::map<const AnimationState*, std::shared_ptr<const Behaviours>> _behaviours;
  int _bindings = 0;  // tells a call-back that everything was bound anew under it
  float _blendLeft = 0;
  float _speed = 1;
  bool _isChanged = true;  // a parameter was set since the transitions were last looked at
  Signal<std::string_view> _entered, _exited, _events;
};

}  // namespace ambervine
