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

  /// At once, whatever that takes.
  static void Draw(const Screen& screen, Painter& painter);

  void BeginFrame();
  void DrawWhenReady(const Screen& screen, Painter& painter);

 private:
  struct Progress {
    std::size_t rehearsed = 0;  // elements
    int firstFrame = 0, lastFrame = 0;
    bool isReady = false;
  };
  bool IsReady(const Screen& screen, Painter& painter);

  std::unordered_map<const SceneObject*, Progress> _screens;
  double _time = 0;  // milliseconds, left in this frame
  int _frame = 0;
};

}  // namespace ambervine
