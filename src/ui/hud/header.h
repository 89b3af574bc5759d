#pragma once

#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
class Label;
class Scene;
}  // namespace ambervine

namespace ambervine::economy {
class ICurrencyService;
}

namespace ambervine::shell {
class IGameRoot;
class ITimeService;
class PrettifierService;
}  // namespace ambervine::shell

namespace ambervine::ui {

/// The upper edge of the screen while the game is played: the player's currencies and the time of
/// day.
class Header final : public Component {
 public:
  static void AddTo(Scene& scene);
  void OnUpdate() override;

 private:
  Inject<shell::IGameRoot> _game;
  Inject<economy::ICurrencyService> _currencies;
  Inject<shell::ITimeService> _time;
  Inject<shell::PrettifierService> _numbers;
  Ref<Label> _money, _gems, _researchTokens, _clock;
  double _shownMoney = -1, _shownTokens = -1;
  int _shownGems = -1, _shownTime = -1;
};

}  // namespace ambervine::ui
