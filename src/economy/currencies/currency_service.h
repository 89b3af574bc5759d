#pragma once

#include <memory>
#include <string>

#include "economy/currencies/currency_controller.h"
#include "economy/economy_ports.h"
#include "engine/base/table.h"
#include "engine/container/container.h"
#include "engine/container/factory.h"

namespace ambervine::kernel {
class GameStaticModel;
class UserModel;
}  // namespace ambervine::kernel

namespace ambervine::economy {

using CurrencySaves = Table<std::string, AmbervineCurrencySaveModel>;  // by currency

/// The money that a new player, or one who has just come to a city, has.
class IInitialMoneyService {
 public:
  virtual ~IInitialMoneyService() = default;
  virtual int GetInitialMoney() const { return 0; }
};

/// The currencies' part in loading and saving.
class IGameCurrencySaveService {
 public:
  virtual ~IGameCurrencySaveService() = default;
  virtual void LoadSaveModel(const CurrencySaves& saves) = 0;
  virtual CurrencySaves GenerateSaveModel() const = 0;
};

/// The player's currencies: money, research tokens, and every other resource that the game data
/// call primary and not premium. The gems are in the server's user record.
class ICurrencyService : public ICurrencyGameService, public IGameCurrencySaveService {
 public:
  static constexpr const char* MONEY_CURRENCY = "money";
  static constexpr const char* GEMS_CURRENCY = "gems";
  static constexpr const char* RESEARCH_TOKENS_CURRENCY = "research_tokens";

  /// Null for an id that has none.
  virtual CurrencyController* GetCurrencyController(const std::string& id) const = 0;
  virtual CurrencyController& MoneyController() const = 0;
  virtual CurrencyController& ResearchTokensController() const = 0;
  virtual int GetGems() const = 0;
};

class CurrencyService final : public ICurrencyService {
 public:
  void Initialize() override;
  void Dispose() override { _controllers.clear(); }
  CurrencyController* GetCurrencyController(const std::string& id) const override;
  CurrencyController& MoneyController() const override { return Required(MONEY_CURRENCY); }
  CurrencyController& ResearchTokensController() const override {
    return Required(RESEARCH_TOKENS_CURRENCY);
  }
  int GetGems() const override;
  /// A currency that the save lacks begins as for a new player.
  void LoadSaveModel(const CurrencySaves& saves) override;
  CurrencySaves GenerateSaveModel() const override;

 private:
  CurrencyController& Required(const std::string& id) const;
  int GetInitialAmount(const std::string& id) const;

  Inject<kernel::GameStaticModel> _gameData;
  Inject<kernel::UserModel> _user;
  Inject<IInitialMoneyService> _initialMoney;
  Factory<CurrencyController> _currencies;
  Table<std::string, std::unique_ptr<CurrencyController>> _controllers;
};

struct CurrencyModuleInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::economy
