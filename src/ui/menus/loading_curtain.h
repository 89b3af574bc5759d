#pragma once

#include <functional>
#include <vector>

#include "engine/tweens/tween.h"
#include "ui/kit/canvas.h"
#include "ui/kit/drawing.h"

namespace ambervine {
class Tweens;
}

namespace ambervine::ui {

class Cloth final : public Widget {};

/// An awning that falls over one city and rises over the next.
class LoadingCurtain final : public Canvas {
 public:
  LoadingCurtain();
  bool IsVisible() const { return _isVisible; }  // it covers everything
  /// The action runs when it is down; at once, if it was.
  void Show(std::function<void()> onFinished = {});
  void Hide(std::function<void()> onFinished = {});
  Routine ShowCoroutine();
  Routine HideCoroutine();

 private:
  Tween MoveCloths(float from, float to);
  void SetSign(float scale);

  Box& _cloths = Add<Box>("cloths");
  Box& _rod = Add<Box>("rod");
  Box& _sign = Add<Box>("sign");
  Drawing& _mascot = Add<Drawing>("mascot");
  std::vector<Cloth*> _stripes;
  Inject<Tweens> _tweens;
  bool _isVisible = false;
};

}  // namespace ambervine::ui
