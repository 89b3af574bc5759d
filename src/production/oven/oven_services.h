#pragma once

#include <memory>
#include <string>

#include "engine/container/inject.h"

namespace ambervine::economy {
class IUpdateQuestsService;
}
namespace ambervine::people {
class EmployeeController;
class IAmbervineManagerMultipliersService;
class IEmployeesSystem;
}  // namespace ambervine::people
namespace ambervine::shell {
class IBonusesSystem;
class IGameRoot;
}  // namespace ambervine::shell
namespace ambervine::ui {
class INotificationsService;
}
namespace ambervine::zones {
class ITimedJobSpeedFactorService;
class ZonesBonusProvider;
}  // namespace ambervine::zones

namespace ambervine::production {

class IProductsService;
class OvenRecipeModel;
class OvenSystem;
class OvenZoneController;

/// What research, managers and cooks change of the oven.
class OvenBonusesService final {
 public:
  float GetProduceDurationBonus() const;
  int GetProduceAmountBonus() const;
  double GetSellCostMultiplier() const;
  /// Chance decides anew each time.
  bool IsInstantJob() const;
  /// Negative when the cooks need less.
  int GetLessIngredientsBonus() const;
  std::shared_ptr<zones::ITimedJobSpeedFactorService> CreateSpeedFactor(
      const OvenZoneController& oven) const;
  float GetSpeedFactor(const OvenZoneController& oven) const;

 private:
  std::string OvenId() const;
  float SumOfTraits(const char* effect) const;

  Inject<OvenSystem> _oven;
  Inject<shell::IBonusesSystem> _bonuses;
  Inject<people::IAmbervineManagerMultipliersService> _managers;
  Inject<people::IEmployeesSystem> _employees;
  Inject<zones::ZonesBonusProvider> _zoneBonuses;
};

/// Where finished bakery is sold. No counter takes any yet.
class IOvenCounterService {
 public:
  virtual ~IOvenCounterService() = default;
  virtual bool IsCounterFull() const { return true; }
  virtual void SendToCounter(const OvenRecipeModel& recipe);
};

/// The open screen of the oven.
class IUIOvenEventsListener {
 public:
  virtual ~IUIOvenEventsListener() = default;
  virtual void OnOvenRecipeStartedProducing(const std::string& /*offerId*/) {}
  virtual void OnOvenRecipeFinishedProducing(const std::string& /*offerId*/) {}
  virtual void OnOvenRecipeSentToCounter(const std::string& /*offerId*/) {}
  virtual void OnOvenInputStorageUpdated() {}
};

/// Tells the cook, the screens and the rest of the game what happens at the oven.
class OvenEventsEmitter final {
 public:
  void OnSlotRecipeActivated(int slot) const;
  void OnSlotRecipeDestroyed(int slot) const;
  void OnSlotRecipeStartedProducing(int slot, const OvenRecipeModel& recipe) const;
  void OnSlotRecipeReady(int slot, const OvenRecipeModel& recipe) const;
  void OnSlotRefilled(int slot) const;
  void OnOvenInputStorageUpdated() const;
  void OnRecipeSentToCounter(const OvenRecipeModel& recipe) const;

 private:
  void SendCookToIdle() const;

  Inject<OvenSystem> _oven;
  Inject<people::IEmployeesSystem> _employees;
  Inject<IProductsService> _products;
  Inject<shell::IGameRoot> _game;
  Inject<ui::INotificationsService> _notifications;
  Inject<economy::IUpdateQuestsService> _quests;
  Listeners<IUIOvenEventsListener> _screens;
};

}  // namespace ambervine::production
