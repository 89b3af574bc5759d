#pragma once

#include "engine/container/inject.h"
#include "ui/kit/widget.h"

namespace ambervine {
class Tweens;
}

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
  bool IsVisible() const { return _isVisible; }

 protected:
  void OnPlaced() override;
  /// Its arrow, which points at the target wherever the screen's edges let the bubble stand.
  void DrawContent(Painter& painter, const Rect& rect) const override;

 private:
  void ScaleTo(float scale, bool isComing);

  ElementGroup& _group = Object().Add<ElementGroup>();
  Inject<Tweens> _tweens;
  Ref<const Widget> _target;
  float _arrow = -1;  // from its left edge; negative: none
  bool _isVisible = false;
};

}  // namespace ambervine::ui
