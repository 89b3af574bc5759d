/*
 * Creates a controller for each primary resource that isn't premium, and moves their balances to
 * and from the save. `Initialize` has to run before `LoadSaveModel`, since only existing
 * controllers can take a record. Gems have no controller here: `GetGems` asks `GemsController`.
 */
#include "economy/currencies/currency_service.h"

#include <stdexcept>

#include "economy/currencies/gems_controller.h"
#include "economy/economy_ports.h"
#include "engine/records/json.h"
#include "kernel/data/game_static_model.h"

namespace ambervine::economy {

void CurrencyService::Initialize() {
  _controllers.clear();
  for (const auto& [id, resource] : _gameData->resources) {
    if (resource->premium || !resource->is_primary) continue;
    // Research tokens are the one currency counted in whole units.
    bool isWhole = resource->id == RESEARCH_TOKENS_CURRENCY;
    _controllers[resource->id] =
        _currencies.Create(resource->id, isWhole ? CurrencyController::eAmounts::Whole
                                                 : CurrencyController::eAmounts::Exact);
  }
}

CurrencyController* CurrencyService::GetCurrencyController(const std::string& id) const {
  auto* found = _controllers.Find(id);
  return found ? found->get() : nullptr;
}

// For currencies the game can't do without: a missing one throws instead of giving null.
CurrencyController& CurrencyService::Required(const std::string& id) const {
  CurrencyController* controller = GetCurrencyController(id);
  if (!controller) throw std::runtime_error("The game data have no primary resource " + id);
  return *controller;
}

int CurrencyService::GetGems() const {
  return _gems->GetAmount();
}

int CurrencyService::GetInitialAmount(const std::string& id) const {
  // Money has its own source, which can be bound anew; the others start with the amount in the
  // game data, or 0 for an unknown id.
  if (id == MONEY_CURRENCY) return _initialMoney->GetInitialMoney();
  auto* resource = _gameData->resources.Get(id);
  return resource ? resource->initial : 0;
}

void CurrencyService::LoadSaveModel(const Value& saved) {
  for (auto& [id, controller] : _controllers) {
    // This goes through `SetAmount`, so a starting balance is held to the capacity and reported,
    // while a loaded one is neither.
    if (saved[id].IsNone()) controller->SetAmount(GetInitialAmount(id));
  }
  _kept.Load(saved, [this](const std::string& id, const Value& record) {
    CurrencyController* controller = GetCurrencyController(id);
    if (controller) {
      AmbervineCurrencySaveModel save;
      FillFromSaved(record, save);
      controller->LoadPersistentData(save);
    }
    // Tells `_kept` whether a controller took the record; `GenerateSaveModel` passes its result
    // through `_kept` again.
    return controller != nullptr;
  });
}

Value CurrencyService::GenerateSaveModel() const {
  Value saved{Value::Object()};
  for (const auto& [id, controller] : _controllers) {
    saved.Set(id, ToValue(controller->GeneratePersistentData()));
  }
  return _kept.With(std::move(saved));
}

void CurrencyModuleInstaller::InstallBindings(Container& container) const {
  container.Single<CurrencyService, CurrencyService, ICurrencyService>();
  container.Role<CurrencyService, core::IGameService>("currency");
  container.Role<CurrencyService, core::ISavePart>("currency");
  // Defaults that let the currencies work alone: starting money is 0, effects do nothing, and a
  // capacity of -1 means no limit.
  container.Single<IInitialMoneyService>().AsDefault();
  container.Single<IResourceEffectsService>().AsDefault();
  container.Single<ICurrencyCapacityService>().AsDefault();
  container.Single<GemsController>();
}

}  // namespace ambervine::economy
