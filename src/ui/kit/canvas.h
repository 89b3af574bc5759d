#pragma once

#include <optional>

#include "engine/container/inject.h"
#include "ui/kit/widget.h"

namespace ambervine {
class Clock;
class View;
}  // namespace ambervine

namespace ambervine::ui {

class SafeAreaFitter;

/// The outermost widget of whatever stands on the screen by itself. It fills the view, on a tablet
/// its middle, and places its parts anew in every frame that somebody may see.
class Canvas : public Widget {
 public:
  void OnLateUpdate() override;
  /// Places everything now, for whoever must know where it stands.
  virtual void Arrange();
  /// Real time at which what covered it has gone.
  double uncoveredAt = 0;
  /// Where a point of the screen is among its parts.
  Vector2 FromScreen(const Vector2& point) const { return point - position + size / 2.0f; }
  /// Whether the town has room beside a list (see `Style`).
  bool IsWide() const;
  /// The part that stands at a place of the whole window (`ofWindow`), or null.
  Widget* PartOfWindow() const;
  /// Puts the upper left corner of that part somewhere else on the screen, until it is closed.
  void PutPartAt(const Vector2& corner);
  const std::optional<Vector2>& PartCorner() const { return _corner; }
  void OnDisable() override;

 protected:
  /// Points that a tablet leaves free at each side.
  float Beside() const { return _beside; }

 private:
  void KeepHeight(Widget& part);

  float _beside = 0;
  double _emptySince = 0;  // real time
  bool _isLowering = false;
  Inject<Clock> _clock;
  std::optional<Vector2> _corner;
  Inject<SafeAreaFitter> _safeArea;
  Inject<Style> _styles;
  Inject<View> _view;
};

}  // namespace ambervine::ui
