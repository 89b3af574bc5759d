#pragma once

#include <string>

#include "engine/base/math.h"

namespace ambervine::economy {

// What the currencies use of others. A port does nothing until its owner binds the real one.

/// Hears of every change of a currency, after it.
class ICurrencyEventsListener {
 public:
  virtual ~ICurrencyEventsListener() = default;
  virtual void OnCurrencyUpdated(const std::string& /*currencyType*/) {}
};

/// The screens that show balances or prices. They hear of a change before everybody else.
class IUICurrencyEventsListener {
 public:
  virtual ~IUICurrencyEventsListener() = default;
  virtual void OnMoneyUpdated() {}
  virtual void OnResearchTokensUpdated() {}
  virtual void OnGemsSpent() {}
};

/// Coins and the like that fly to the header: only for the eye, the balance has them already. A
/// currency goes by its id in upper case: "MONEY".
class IResourceEffectsService {
 public:
  virtual ~IResourceEffectsService() = default;
  virtual void ShowCurrencyFlightFromWorldPosition(const std::string& /*currencyType*/,
                                                   double /*amount*/, Vector3 /*start*/) {}
  virtual void ShowCurrencyFlightFromUiPoint(const std::string& /*currencyType*/, double /*amount*/,
                                             Vector2 /*start*/) {}
  // Only a burst.
  virtual void ShowCurrencyExplosionFromWorldPosition(const std::string& /*currencyType*/,
                                                      Vector3 /*point*/) {}
  virtual void ShowCurrencyExplosionFromUiPosition(const std::string& /*currencyType*/,
                                                   Vector2 /*point*/) {}
};

class ICurrencyCapacityService {
 public:
  virtual ~ICurrencyCapacityService() = default;
  /// The most that additions fill a currency up to; none when it isn't above 0.
  virtual double CurrencyCapacity(const std::string& /*currencyType*/) const { return -1; }
};

}  // namespace ambervine::economy
