#pragma once

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::economy {

class CurrencyController;
class GemsController;
class ICurrencyService;
class IResourceEffectsService;
class ITipJarSystem;

/// The developers' panel "Currencies": money and research tokens for nothing.
class CurrencyShortcuts final : public DeveloperPanel {
 public:
  CurrencyShortcuts() : DeveloperPanel("Currencies") {}

  double amount = 10;  // that one click adds

  void AddMoney() const;
  void AddResearchTokens() const;
  void ClearMoney() const;
  /// Into the jar of the dining room, for the player to collect.
  void AddTip() const;
  // From the middle of the screen.
  void AddMoneyWithEffects() const;
  void AddTokensWithEffects() const;
  void AddGemsWithEffects() const;
  void SpendGems() const;

 private:
  void Draw() override;
  /// How much of it there ever was, and since the player last asked.
  static void DrawSums(const char* name, CurrencyController& currency);

  Inject<ICurrencyService> _currencies;
  Inject<GemsController> _gems;
  Inject<IResourceEffectsService> _effects;
  Inject<ITipJarSystem> _tipJars;
};

}  // namespace ambervine::economy
