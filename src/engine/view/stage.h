#pragma once

#include <vector>

#include "engine/base/math.h"

namespace ambervine {

class Camera;
class Clock;
class Drawable;
class Mark;

/// What can be seen of the world now. Drawables and cameras come and go by themselves.
class Stage {
 public:
  explicit Stage(const Clock& clock) : _clock(clock) {}

  /// The colour of the hour. Everything but the signs is multiplied by it.
  Color daylight{1, 1, 1, 1};

  const std::vector<Drawable*>& Drawables() const { return _drawables; }
  /// What lies over the world; they don't count as drawables.
  const std::vector<Mark*>& Marks() const { return _marks; }
  /// How often a drawable came or went.
  int Changes() const { return _changes; }
  const std::vector<Camera*>& Cameras() const { return _cameras; }
  /// The first one that draws on the screen; null without any.
  Camera* MainCamera() const;
  /// For what moves by itself, in seconds.
  double Time() const;

  void Enter(Drawable& drawable);
  void Leave(Drawable& drawable);
  void Enter(Mark& mark) { _marks.push_back(&mark); }
  void Leave(Mark& mark) { std::erase(_marks, &mark); }
  void Enter(Camera& camera) { _cameras.push_back(&camera); }
  void Leave(Camera& camera) { std::erase(_cameras, &camera); }

 private:
  const Clock& _clock;
  std::vector<Drawable*> _drawables;
  std::vector<Mark*> _marks;
  std::vector<Camera*> _cameras;
  int _changes = 0;
};

}  // namespace ambervine
