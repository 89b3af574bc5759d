#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/tweens/tween.h"
#include "ui/kit/canvas.h"
#include "ui/kit/drawing.h"
#include "ui/kit/label.h"

namespace ambervine {
class Texts;
class Tweens;
}  // namespace ambervine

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
  bool IsVisible() const { return _state == eState::Down; }  // it covers everything
  bool IsAway() const { return _state == eState::Away; }
  /// The action runs when it is down; at once, if it was. One that rises falls again.
  void Show(std::function<void()> onFinished = {});
  /// One that isn't down yet is away at once.
  void Hide(std::function<void()> onFinished = {});
  Routine ShowCoroutine();
  /// Names the city that comes next below the sign; an empty id names none.
  void SetCity(const std::string& cityId);
  void Arrange() override;

 private:
  enum class eState { Away, Falls, Down, Rises };
  void HangCloths();
  /// From where they are.
  Tween MoveCloths(float to);
  void SetSign(float scale);
  /// Points that the cloths are moved to be out of sight.
  float Height() const;

  Cloths& _cloths = Add<Cloths>("cloths");
  Box& _rod = Add<Box>("rod");
  Box& _sign = Add<Box>("sign");
  Drawing& _mascot = Add<Drawing>("mascot");
  Box& _plate = Add<Box>("plate");
  Label& _name = _plate.Add<Label>("name");
  Label& _line = _plate.Add<Label>("line");
  std::vector<Cloth*> _stripes;  // those beyond a window that has become smaller stay
  float _clothWidth = 0;
  Inject<Texts> _texts;
  Inject<Tweens> _tweens;
  Inject<View> _view;
  eState _state = eState::Away;
};

}  // namespace ambervine::ui
