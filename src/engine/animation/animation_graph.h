#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/records/record.h"

namespace ambervine {

class Animator;

/// Something that plays for a time, with named moments in it.
struct AnimationClip {
  struct Event {
    float time = 0;  // seconds from the start
    std::string name;
  };
  float length = 0;  // seconds
  bool loops = false;
  std::vector<Event> events;
};
RECORD(AnimationClip);
RECORD(AnimationClip::Event);

/// Code that an animator state carries. Each animator has a copy of its own.
struct AnimationBehaviour {
  virtual ~AnimationBehaviour() = default;
  virtual std::unique_ptr<AnimationBehaviour> Clone() const = 0;
  virtual void OnEnter(Animator&) {}
  virtual void OnUpdate(Animator&, float /*seconds*/) {}
  virtual void OnExit(Animator&) {}
};
RECORD(AnimationBehaviour);

struct AnimationCondition {
  enum class eMode { True = 0, False = 1, Greater = 2, Less = 3, Equals = 4, NotEqual = 5 };
  std::string parameter;
  eMode mode = eMode::True;  // a trigger counts as true until a transition uses it up
  float value = 0;
};
RECORD(AnimationCondition);

struct AnimationTransition {
  std::string to;
  std::vector<AnimationCondition> conditions;  // all must hold
  /// Also wait until this part of the state has played; negative: don't.
  float exitTime = -1;
  float fadeSeconds = 0;
};
RECORD(AnimationTransition);

struct AnimationState {
  std::string clip;  // by its name in the graph; a missing one has length 0
  float speed = 1;
  std::vector<AnimationTransition> transitions;
  std::vector<std::unique_ptr<AnimationBehaviour>> behaviours;
};
RECORD(AnimationState);

/// What an animator can do: its states, how they follow each other, and the clips they play. Shared
/// by all animators of one kind.
struct AnimationGraph {
  Table<std::string, AnimationClip> clips;
  /// Parameters with their first values; a bool and a trigger are 0 or 1.
  Table<std::string, float> parameters;
  Table<std::string, AnimationState> states;  // the first one is the start
  std::vector<AnimationTransition> fromAnyState;
};
RECORD(AnimationGraph);

}  // namespace ambervine
