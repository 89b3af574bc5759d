#pragma once

#include <string>

#include "engine/container/inject.h"
#include "ui/kit/canvas.h"
#include "ui/kit/label.h"

namespace ambervine {
class Input;
class Tweens;
}  // namespace ambervine

namespace ambervine::ui {

/// A few words at a place of the screen, until the player touches something else or goes back.
class Tooltip final : public Canvas {
 public:
  Label& text = Add<Label>("text");

  Tooltip();
  void Show(std::string words, const Vector2& place);
  void Hide(bool isInstant = false);
  bool IsVisible() const { return _isVisible; }
  void OnUpdate() override;

 protected:
  void OnPlaced() override;

 private:
  Vector2 _place{0, 0};
  bool _isVisible = false;
  bool _isFresh = false;  // the touch that opened it may end now
  Inject<Input> _input;
  Inject<Tweens> _tweens;
};

}  // namespace ambervine::ui
