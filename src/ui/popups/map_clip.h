#pragma once

#include "engine/container/inject.h"
#include "ui/kit/drawing.h"

namespace ambervine {
class Clock;
class Input;
}  // namespace ambervine

namespace ambervine::ui {

/// Shows without a word how the map is moved and enlarged: one finger drags it to and fro, then two
/// pull it apart, or the wheel of a mouse turns, and so on.
class MapClip final : public Widget {
 public:
  static constexpr const char* kTemplate = "Ambervine/Gifs/Map";

  MapClip();
  void OnUpdate() override;

 protected:
  void OnPlaced() override;

 private:
  /// Its tip lies on a point of the map, and goes with that.
  void Put(Drawing& hand, const Vector2& point) const;

  Box& _map = Add<Box>("map");
  Drawing& _finger = Add<Drawing>("finger");
  Drawing& _second = Add<Drawing>("second");
  Drawing& _mouse = Add<Drawing>("mouse");
  Inject<Clock> _clock;
  Inject<Input> _input;
  float _seconds = 0;
  float _shift = 0, _zoom = 1;  // the map's
};

}  // namespace ambervine::ui
