#pragma once

#include <memory>
#include <string>

#include "core/game/game_service.h"
#include "core/game/kept_records.h"
#include "core/game/save_part.h"
#include "economy/currencies/currency_controller.h"
#include "engine/base/table.h"
#include "engine/container/container.h"
#include "engine/container/factory.h"

namespace ambervine::kernel {
class GameStaticModel;
}

namespace ambervine::economy {

class GemsController;

/// The money that a new player, or one who has just come to a city, has.
class IInitialMoneyService {
 public:
  virtual ~IInitialMoneyService() = default;
  virtual int GetInitialMoney() const { return 0; }
};

/// The player's currencies: money, research tokens, and every other resource that the game data
/// call primary and not premium. The gems are in the server's user record.
class ICurrencyService {
 public:
  virtual ~ICurrencyService() = default;
  static constexpr const char* MONEY_CURRENCY = "money";
  static constexpr const char* GEMS_CURRENCY = "gems";
  static constexpr const char* RESEARCH_TOKENS_CURRENCY = "research_tokens";

  /// Null for an id that has none.
  virtual CurrencyController* GetCurrencyController(const std::string& id) const = 0;
  virtual CurrencyController& MoneyController() const = 0;
  virtual CurrencyController& ResearchTokensController() const = 0;
  virtual int GetGems() const = 0;
};

class CurrencyService final : public ICurrencyService,
                              public core::IGameService,
                              public core::ISavePart {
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
  void LoadSaveModel(const Value& saved) override;
  Value GenerateSaveModel() const override;

 private:
  CurrencyController& Required(const std::string& id) const;
  int GetInitialAmount(const std::string& id) const;

  Inject<kernel::GameStaticModel> _gameData;
  Inject<GemsController> _gems;
  Inject<IInitialMoneyService> _initialMoney;
  Factory<CurrencyController> _currencies;
  Table<std::string, std::unique_ptr<CurrencyController>> _controllers;
  core::KeptRecords _kept;
};

struct CurrencyModuleInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::economy
