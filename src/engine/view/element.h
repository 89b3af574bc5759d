#pragma once

#include <functional>
#include <string>

#include "engine/base/math.h"
#include "engine/objects/component.h"
#include "engine/view/rect.h"

namespace ambervine {

class Painter;
struct Pointer;

/// A rectangle of the interface; an object has one at the most. Its edges hang between two anchors
/// of the parent element (of the screen, without one): 0 is the parent's left or upper edge, 1 the
/// other. The object's local scale works around the pivot, on all that is inside, too. What stands
/// later in the tree is drawn over what stands before.
class Element : public Component {
 public:
  Element();
  ~Element() override;

  Vector2 anchorMin{0, 0};
  Vector2 anchorMax{0, 0};
  Vector2 pivot{0, 0};          // the point of the element, from 0 to 1, that `position` places
  Vector2 position{0, 0};       // points from the anchors' middle
  Vector2 size{0, 0};           // in addition to what lies between the anchors
  Vector2 offset{0, 0};         // for animations: moves it away from there
  Vector2 contentOffset{0, 0};  // moves all that is inside
  int order = 0;                // among elements without a parent; the highest is on top
  bool isLifted = false;        // stands over all others of its root, and nothing clips it
  bool clipsChildren = false;
  /// Draws it and all that is inside smaller, around its pivot. Touches and whoever asks for its
  /// place don't notice.
  float shrunkTo = 1;

  /// Where it stands on the screen.
  Rect GetRect(const Vector2& screenSize) const;
  /// Fills the parent.
  void Stretch();
  /// The element around this one, or null.
  Element* Around() const;

  virtual void Draw(Painter& /*painter*/, const Rect& /*rect*/) const {}
  /// Whether a touch stops here.
  virtual bool CatchesPointers() const { return false; }

 private:
  friend class ElementWalk;
  /// Within the rectangle of the parent, both without scales.
  Rect RectIn(const Rect& parent) const;
};

/// Holds for all elements of its object and below it. An object has one at the most.
class ElementGroup final : public Component {
 public:
  ElementGroup();
  ~ElementGroup() override;

  float opacity = 1;
  bool blocksPointers = true;  // off: touches fall through
  bool isInteractable = true;  // off: touches stop here, and nobody hears of them
};

/// A component that wants the touches of its element, or of an element below it.
class IPointerHandler {
 public:
  virtual ~IPointerHandler() = default;
  virtual void OnPointerDown(const Pointer&) {}
  virtual void OnPointerDrag(const Pointer&) {}
  virtual void OnPointerUp(const Pointer&) {}
  /// Instead of `OnPointerUp`: somebody else takes the touch, or the screen no longer listens.
  virtual void OnPointerCancel(const Pointer&) {}
  /// Pressed and released on elements whose touches it gets.
  virtual void OnPointerClick(const Pointer&) {}
  /// A touch that was dragged here ends, after it began on another object. Asked from the inside
  /// out until one takes it.
  virtual bool OnPointerDrop(const Pointer&, SceneObject& /*dragged*/) { return false; }
  /// What has come where a finger has just tapped doesn't count for so many seconds: presses there
  /// are hasty, since they may still mean what was there before.
  virtual double RestsFor() const { return 0; }
  /// It costs something, and nobody can have seen that yet: presses on it are hasty, wherever the
  /// finger was.
  virtual bool HasJustCome() const { return false; }
  /// What a click does, where that changes: with another meaning it is another thing.
  virtual std::string Meaning() const { return {}; }
  /// Off: a tap on it is one on nothing.
  virtual bool TakesClicks() const { return true; }

  /// Whether this touch is a drag by now, which one above may take. Asked until it agrees.
  virtual bool LetsGo(const Pointer& pointer) const;
  /// Whether it takes over a drag that began on something within it. Asked once.
  virtual bool TakesDrag(const Vector2& /*way*/) const { return false; }
  /// Asked before anything within it hears of a press; if it agrees, only it hears of the touch.
  virtual bool TakesPress(const Pointer&) { return false; }
  /// Whether it uses a turn of the wheel over it.
  virtual bool TakesWheel(float /*notches*/) { return false; }
};

/// Decides which objects with an `IPointerHandler` hear of touches.
class IPointerFilter {
 public:
  virtual ~IPointerFilter() = default;
  virtual bool IsClickable(const SceneObject& object) const = 0;
  /// Before an object hears of a tap; null: nothing there does. The answer, if any, is called
  /// after.
  virtual std::function<void()> OnTap(const SceneObject* object) = 0;
};

}  // namespace ambervine
