#pragma once

#include "ui/effects/resource_effect_target.h"
#include "ui/kit/label.h"
#include "ui/menus/screen.h"

namespace ambervine::economy {
class ICurrencyService;
}

namespace ambervine::shell {
class GameSystem;
class PrettifierService;
}  // namespace ambervine::shell

namespace ambervine::ui {

/// An icon and a number of the header.
class HeaderTab final : public Widget {
 public:
  Icon& icon = Add<Icon>("icon");
  Label& value = Add<Label>("value");
};

/// The upper edge of the screen while the game is played: the player's currencies.
class Header final : public Screen {
 public:
  Header();
  static void AddTo(Scene& scene);
  void OnUpdate() override;

 private:
  Box& _top = Add<Box>("top");
  Box& _tabs = _top.Add<Box>("tabs");
  HeaderTab& _money = _tabs.Add<HeaderTab>("money");
  HeaderTab& _gems = _tabs.Add<HeaderTab>("gems");
  HeaderTab& _tokens = _tabs.Add<HeaderTab>("tokens");

  Inject<shell::GameSystem> _gameSystem;
  Inject<economy::ICurrencyService> _currencies;
  Inject<shell::PrettifierService> _numbers;
  double _shownMoney = -1, _shownTokens = -1;
  int _shownGems = -1;
};

}  // namespace ambervine::ui
