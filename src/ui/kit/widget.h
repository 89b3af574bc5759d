#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/objects/scene_object.h"
#include "engine/view/element.h"
#include "ui/kit/look.h"

namespace ambervine::ui {

class Style;
class StyleNames;

/// A piece of a screen. Its parts are members that make themselves:
///
///     Label& _name = Add<Label>("name");
///
/// What it shows are plain members, set at any time. How that looks is said in `content/style/`,
/// and where it stands is worked out anew in every frame by the screen around it. So animate
/// `offset`, the object's scale and the opacity of a group, never `position` or `size`.
class Widget : public Element {
 public:
  Widget();
  ~Widget() override;

  State state = State::None;   // none: that of the widget around
  bool looksDisabled = false;  // whatever its state is, unless it is locked
  Color tint{0, 0, 0, 0};      // a fill that the content brings, such as a crop's colour
  /// Instead of what it needs. A negative one takes from the gap beside it, too.
  std::optional<float> width, height;
  float leastHeight = 0;
  bool isLit = false;  // a ring around it says that the player is there with his keys
  /// For animations: how much it takes of the width that it would need, or of that which growing
  /// parts share.
  float growth = 1;

  template <class T, class... Args>
  T& Add(std::string name, Args&&... args) {
    return Object().AddChild(std::move(name)).template Add<T>(std::forward<Args>(args)...);
  }
  /// Looks also like this entry of the style, instead of the one before. An empty name takes it
  /// off.
  void Wear(std::string_view name);
  /// A hidden part takes no room.
  void SetShown(bool isShown) { Object().SetActive(isShown); }
  bool IsShown() const { return Object().IsActive(); }

  /// Its own state, or that of the nearest one around it that has any.
  State ShownState() const;

  /// The widget that this one is a part of, or null.
  Widget* Whole() const { return _whole; }
  const std::vector<Widget*>& Parts() const { return _parts; }
  /// As it was at the last layout.
  const Look& GetLook() const { return *_look; }

  void Draw(Painter& painter, const Rect& rect) const override;
  bool CatchesPointers() const override { return _look->HasFace() || tint.a > 0; }

 protected:
  /// Parts of one that only groups take their style names from the widget around it.
  virtual bool OnlyGroups() const { return false; }
  virtual bool IsPressed() const { return false; }
  /// What it needs for itself, beside its parts, when there is so much width.
  virtual Vector2 MeasureContent(float /*width*/) const { return {0, 0}; }
  virtual void DrawContent(Painter& /*painter*/, const Rect& /*rect*/) const {}
  /// Whether its parts may need more room than it has.
  virtual bool Scrolls() const { return false; }
  /// After its parts were placed.
  virtual void OnPlaced() {}

  virtual Color FaceColor() const { return tint.a > 0 ? tint : _look->fill; }

  Style& GetStyle() const { return *_style; }
  /// The rectangle within its edge, where the fill is, and its radius.
  Rect Face(const Rect& rect, float* radius = nullptr) const;

 private:
  friend class Layout;
  struct Clothes {
    Style& style;
    StyleNames* owner;
    State state;
    bool isPressed;
  };
  void Dress(const Clothes& around);

  Widget* _whole;
  std::vector<Widget*> _parts;
  std::string _part;  // what it is called in the style; the object's name may change
  std::string _worn;
  StyleNames* _names = nullptr;
  const StyleNames* _ownerNames = nullptr;
  Style* _style = nullptr;
  const Look* _look;
};

/// Only groups its parts.
class Box final : public Widget {
 protected:
  bool OnlyGroups() const override { return true; }
};

}  // namespace ambervine::ui
