#pragma once

#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
class View;
}

namespace ambervine::economy {

class ICurrencyService;
class IResourceEffectsService;

/// The developers' panel "Currencies": money and research tokens for nothing.
class CurrencyShortcuts final : public Component {
 public:
  double amount = 10;  // that one click adds

  void AddMoney() const;
  void AddResearchTokens() const;
  void ClearMoney() const;
  // From the middle of the screen.
  void AddMoneyWithEffects() const;
  void AddTokensWithEffects() const;
  void AddGemsWithEffects() const;

  void OnCreate() override;
  void OnDestroy() override;

 private:
  void Draw();

  Inject<View> _view;
  Inject<ICurrencyService> _currencies;
  Inject<IResourceEffectsService> _effects;
};

}  // namespace ambervine::economy
