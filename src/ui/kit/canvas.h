#pragma once

#include "engine/container/inject.h"
#include "ui/kit/widget.h"

namespace ambervine {
class View;
}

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

 protected:
  /// Points that a tablet leaves free at each side.
  float Beside() const { return _beside; }

 private:
  float _beside = 0;
  Inject<SafeAreaFitter> _safeArea;
  Inject<Style> _styles;
  Inject<View> _view;
};

}  // namespace ambervine::ui
