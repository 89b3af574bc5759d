#pragma once

#include "engine/container/inject.h"
#include "engine/tweens/tween.h"
#include "ui/kit/widget.h"

namespace ambervine {
class Tweens;
class View;
}  // namespace ambervine

namespace ambervine::ui {

/// A bubble over what was pressed, within the screen. It is a free part of the screen (`"at": [0,
/// 0]` in its style), and hidden until it is shown.
class InfoPopupWidget : public Widget {
 public:
  InfoPopupWidget();
  /// While it is visible, it only moves.
  void Show(const Widget& target);
  void Hide();
  void HideInstantly();
  /// Again, once its target was moved after the layout.
  virtual void PutOverTarget();
  bool IsVisible() const { return _isVisible; }

 protected:
  /// It grows from its arrow, and shrinks again.
  virtual Tween ShowInternal();
  virtual Tween HideInternal();
  Tween FadeIn();
  Tween FadeOut();
  void OnPlaced() override;
  /// Its arrow, which points at the target wherever the screen's edges let the bubble stand.
  void DrawContent(Painter& painter, const Rect& rect) const override;

  Inject<Tweens> _tweens;

 private:
  void FindPlace();

  ElementGroup& _group = Object().Add<ElementGroup>();
  Inject<View> _view;
  Ref<const Widget> _target;
  float _arrow = -1;  // from its left edge; negative: none
  bool _isVisible = false;
};

/// One that only fades, for what is pressed again and again.
class ContainedInfoPopupWidget : public InfoPopupWidget {
 protected:
  Tween ShowInternal() override;
  Tween HideInternal() override { return FadeOut(); }
};

}  // namespace ambervine::ui
