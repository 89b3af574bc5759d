#pragma once

#include <span>
#include <unordered_map>

#include "engine/view/element_walk.h"

namespace ambervine {

class Painter;

/// Draws what is seen of the elements that stand under one without a parent, such as a screen. One
/// that opens waits until the pictures in it are made, some in each frame: so it is seen whole, and
/// no frame takes long.
class Rehearsal {
 public:
  using Screen = std::span<const SeenElement>;

  static void Draw(const Screen& screen, Painter& painter);

  void BeginFrame();
  /// Makes some of the pictures of one that opens, which nobody sees yet. Answers whether it can be
  /// drawn.
  bool Prepare(const Screen& screen, Painter& painter);
  /// The part of the time for it that is left in this frame.
  double TimeLeft() const;

 private:
  struct Progress {
    std::size_t rehearsed = 0;  // elements
    int firstFrame = 0, lastFrame = 0;
    bool isReady = false;
  };
  std::unordered_map<const SceneObject*, Progress> _screens;
  double _time = 0;  // milliseconds, left in this frame
  int _frame = 0;
};

}  // namespace ambervine
