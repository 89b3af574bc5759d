#pragma once

#include <functional>
#include <string>

#include "engine/base/math.h"
#include "engine/objects/component.h"
#include "engine/view/painter.h"

namespace ambervine {

struct Pointer;

/// A rectangle of the interface. Its edges hang between two anchors of the parent element (of the
/// screen, without one): 0 is the parent's left or upper edge, 1 the other. The object's local
/// scale works around the pivot. What stands later in the tree is drawn over what stands before.
class Element : public Component {
 public:
  Vector2 anchorMin{0, 0};
  Vector2 anchorMax{0, 0};
  Vector2 pivot{0, 0};     // the point of the element, from 0 to 1, that `position` places
  Vector2 position{0, 0};  // points from the anchors' middle
  Vector2 size{0, 0};      // in addition to what lies between the anchors
  int order = 0;           // among elements without a parent; the highest is on top

  Rect GetRect(const Vector2& screenSize) const;
  /// Fills the parent.
  void Stretch();

  virtual void Draw(Painter& /*painter*/, const Rect& /*rect*/) const {}
  /// Whether a touch stops here.
  virtual bool CatchesPointers() const { return false; }
};

/// Holds for all elements of its object and below it.
class ElementGroup final : public Component {
 public:
  float opacity = 1;
  bool blocksPointers = true;  // off: touches fall through
  bool isInteractable = true;  // off: touches stop here, and nobody hears of them

  /// The product of the groups that an element is in.
  static float OpacityOf(const Element& element);
  /// Whether a flag is on in all groups that an element is in.
  static bool All(const Element& element, bool ElementGroup::*flag);
};

class Panel : public Element {
 public:
  Color color{0, 0, 0, 0.6f};
  float radius = 0;
  void Draw(Painter& painter, const Rect& rect) const override;
  bool CatchesPointers() const override { return color.a > 0; }
};

class Label final : public Element {
 public:
  std::string text;
  float height = 18;
  Color color{1, 1, 1, 1};
  Align align = Align::Center;
  void Draw(Painter& painter, const Rect& rect) const override;
};

/// An emoji, or a picture of the content.
class Image final : public Element {
 public:
  std::string emoji;
  std::shared_ptr<const Picture> picture;
  Color color{1, 1, 1, 1};
  void Draw(Painter& painter, const Rect& rect) const override;
  bool CatchesPointers() const override { return true; }
};

class ProgressBar final : public Panel {
 public:
  float value = 0;  // from 0 to 1
  Color fill{0.95f, 0.7f, 0.25f, 1};
  void Draw(Painter& painter, const Rect& rect) const override;
};

/// A component that wants the touches of its element, or of an element below it.
class IPointerHandler {
 public:
  virtual ~IPointerHandler() = default;
  virtual void OnPointerDown(const Pointer&) {}
  virtual void OnPointerDrag(const Pointer&) {}
  virtual void OnPointerUp(const Pointer&) {}
  /// Pressed and released on elements whose touches it gets.
  virtual void OnPointerClick(const Pointer&) {}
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
