#pragma once

#include <vector>

#include "engine/view/element.h"

namespace ambervine {

class Scenes;

/// An element as it is seen in this frame.
struct SeenElement {
  Element* element;
  Rect rect;  // without scales; on the screen it is `rect * zoom + shift`
  float zoom;
  Vector2 shift;
  float opacity;
  Rect clip;                          // on the screen; nothing of it is seen outside
  bool isTouchable;                   // off: touches fall through
  bool isInteractable;                // off: touches stop here, and nobody hears of them
  const SceneObject* root = nullptr;  // the outermost object with an element
  /// What those around it let be seen, also beside the screen.
  Rect opening{{-kFar, -kFar}, {2 * kFar, 2 * kFar}};
  static constexpr float kFar = 100'000;

  Rect OnScreen() const { return {rect.position * zoom + shift, rect.size * zoom}; }
};

/// Finds all elements that are to be seen, from the lowest to the topmost.
class ElementWalk {
 public:
  enum class Purpose { Draw, Touch };
  static std::vector<SeenElement> Through(const Scenes& scenes, const Vector2& screenSize,
                                          Purpose purpose = Purpose::Draw);
  /// The topmost of them at a point that catches touches, or null.
  static const SeenElement* TopmostAt(const std::vector<SeenElement>& seen, const Vector2& point);

 private:
  struct Root {
    const SceneObject* object;
    SeenElement outside;
  };
  ElementWalk(const Rect& screen, Purpose purpose) : _screen(screen), _purpose(purpose) {}
  void FindRoots(const SceneObject& object, const SeenElement& outside);
  void Walk(const SceneObject& object, SeenElement outside);
  static void EnterGroup(const SceneObject& object, SeenElement& outside);

  Rect _screen;
  Purpose _purpose;
  std::vector<Root> _roots;
  std::vector<SeenElement> _seen;
  std::vector<SeenElement> _lifted;  // of the present root
  int _liftedDepth = 0;
};

}  // namespace ambervine
