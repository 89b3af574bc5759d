#pragma once

#include "engine/base/observable.h"
#include "engine/container/inject.h"
#include "ui/kit/widget.h"

namespace ambervine {
class Clock;
class Tweens;
}  // namespace ambervine

namespace ambervine::ui {

/// Shows a part of its content, which follows the finger and glides on. It takes a drag along its
/// way from the button that was pressed.
class Scroll final : public Widget, public IPointerHandler {
 public:
  Scroll() { clipsChildren = true; }
  bool isSideways = false;
  bool isStill = false;  // no finger moves it
  Signal<> onScrolled;   // by the player

  /// How far the content has moved up, or to the left.
  float Position() const { return _position; }
  void SetPosition(float position);
  /// How far it can move; 0 when everything fits.
  float Range() const { return _range; }
  /// The position at which the part stands at its beginning.
  float TopOf(const Widget& part) const { return MiddleOf(part) - part.size[Axis()] / 2; }
  void MoveTo(float position, float seconds);
  // Until a part of the content stands in its middle, or as near as that gets; at its beginning; or
  // at its end, with so much room behind it.
  void MoveToCenterOf(const Widget& part, float seconds);
  void MoveToTopOf(const Widget& part, float seconds);
  void MoveToBottomOf(const Widget& part, float padding, float seconds);

  bool CatchesPointers() const override { return true; }
  void OnPointerDown(const Pointer& pointer) override;
  void OnPointerDrag(const Pointer& pointer) override;
  void OnPointerUp(const Pointer& pointer) override;
  void OnPointerCancel(const Pointer& pointer) override;
  bool LetsGo(const Pointer& pointer) const override;
  bool TakesDrag(const Vector2& way) const override;
  bool TakesPress(const Pointer& pointer) override;
  bool TakesWheel(float notches) override;
  bool TakesClicks() const override { return false; }
  void OnUpdate() override;

 protected:
  bool OnlyGroups() const override { return true; }
  bool Scrolls() const override { return true; }
  void OnPlaced() override;

 private:
  int Axis() const { return isSideways ? 0 : 1; }
  float Beyond() const;  // how far it is beyond an end; negative before the beginning
  float MiddleOf(const Widget& part) const;  // in the content
  void Follow(float seconds);
  void Glide(float seconds);

  Inject<Clock> _clock;
  Inject<Tweens> _tweens;
  float _position = 0, _range = 0;
  float _speed = 0;  // points a second
  float _moved = 0;  // by the finger since the last frame
  bool _isHeld = false;
};

}  // namespace ambervine::ui
