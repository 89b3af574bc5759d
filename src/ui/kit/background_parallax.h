#pragma once

#include "engine/container/inject.h"
#include "ui/kit/label.h"

namespace ambervine {
class Clock;
}

namespace ambervine::ui {

/// A pattern of one picture, or of dots, that drifts behind everything, for ever.
class BackgroundParallax final : public Widget {
 public:
  std::string picture;        // empty: dots
  Vector2 tile{90, 90};       // points from one to the next
  Vector2 speed{0.1f, 0.1f};  // tiles a second

  /// Where the pattern has come to, from 0 to 1 on both axes.
  const Vector2& Offset() const { return _offset; }
  void Tick(float deltaTime);
  void ChangeColor(const Color& color) { tint = color; }
  void OnUpdate() override;

 protected:
  void DrawContent(Painter& painter, const Rect& rect) const override;

 private:
  Vector2 _offset{0, 0};
  Inject<Clock> _clock;
};

}  // namespace ambervine::ui
