#pragma once

#include "economy/currencies/currency_ports.h"
#include "economy/economy_screens.h"
#include "engine/container/inject.h"
#include "liveops/bonuses/timed_bonuses_system.h"
#include "production/water/water_system.h"
#include "world/builders/builders.h"
#include "zones/storage/transfer_container_system.h"

namespace ambervine::ui {

class AmbervineUISystem;
class ISalariesUIService;

/// Tells the header, the open menus and the main menu of money that comes or goes.
class UICurrencyEventsListener final : public economy::IUICurrencyEventsListener {
 public:
  void OnMoneyUpdated() override;
  void OnResearchTokensUpdated() override;
  void OnGemsSpent() override;

 private:
  Inject<AmbervineUISystem> _uiSystem;
};

/// Shows what was paid to the staff, and who leaves when that was too little.
class UISalariesEventsListener final : public economy::IUISalariesEventsListener {
 public:
  void OnSalariesPaid(double paid, double total) override;
  void OnNonPaymentTriggered() override;

 private:
  Inject<AmbervineUISystem> _uiSystem;
  Inject<ISalariesUIService> _salaries;
};

/// Shows in the header how many builders are idle.
class UIBuildersListener final : public world::IUIBuildersListener {
 public:
  void OnBuildersChanged() override;

 private:
  Inject<AmbervineUISystem> _uiSystem;
};

/// Shows how long each bonus lasts.
class TimedBonusesEventsEmitter final : public liveops::ITimedBonusesEventsEmitter {
 public:
  void OnTimedBonusStarted(const std::string& bonusId) override;
  void OnTimedBonusFinished(const std::string& bonusId) override;

 private:
  Inject<AmbervineUISystem> _uiSystem;
};

/// Keeps the header's bars up to date, and tells the open screens what zones store.
class UIStorageEventsListener final : public zones::IUIStorageEventsListener,
                                      public production::IWaterEventsListener {
 public:
  void OnZoneStorageUpdated(const std::string& zoneId, const std::string& zoneType) override;
  void OnValueChange() override;

 private:
  Inject<AmbervineUISystem> _uiSystem;
};

}  // namespace ambervine::ui
