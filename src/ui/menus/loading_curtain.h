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

/// No touch comes past it, not even while the cloths move.
class Cloths final : public Widget {
 public:
  bool CatchesPointers() const override { return true; }

 protected:
  bool OnlyGroups() const override { return true; }
};

/// An awning that falls over one city and rises over the next.
class LoadingCurtain final : public Canvas {
 public:
  LoadingCurtain();
  bool IsVisible() const { return _isVisible; }  // it covers everything
  /// The action runs when it is down; at once, if it was.
  void Show(std::function<void()> onFinished = {});
  void Hide(std::function<void()> onFinished = {});
  Routine ShowCoroutine();
  void Arrange() override;

 private:
  Tween MoveCloths(float from, float to);
  void SetSign(float scale);
  /// Points that the cloths are moved to be out of sight.
  float Height() const;

  Cloths& _cloths = Add<Cloths>("cloths");
  Box& _rod = Add<Box>("rod");
  Box& _sign = Add<Box>("sign");
  Drawing& _mascot = Add<Drawing>("mascot");
  std::vector<Cloth*> _stripes;
  Inject<Tweens> _tweens;
  Inject<View> _view;
  bool _isVisible = false;
};

}  // namespace ambervine::ui
