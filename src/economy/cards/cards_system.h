/*
 * Joins the fixed data of a card with the player's progress on it. A `CardController` stores
 * neither level nor fragments: it asks its token entity each time, so the two can't drift apart.
 * `CardsSystem` makes the controllers in `Initialize`, owns them, and finds them by id or by a
 * filter.
 */
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "economy/tokens/token_entities_system.h"
#include "engine/base/enum_names.h"
#include "engine/base/table.h"
#include "engine/container/factory.h"
#include "engine/container/inject.h"

namespace ambervine::shell {
class IBonusesSystem;
}

namespace ambervine::economy {

struct CardGameStaticModel;

// The names matter as much as the values: the constructor compares them with the rarity text of
// the row, so a new rarity has to be added to `ENUM_NAMES` too.
enum class eCardRarity { COMMON = 0, RARE = 1, EPIC = 2, LEGENDARY = 3 };
ENUM_NAMES(eCardRarity, COMMON, RARE, EPIC, LEGENDARY);

/// A collectible. Its level and fragments are those of a token entity; from level 1 on it gives a
/// bonus.
class CardController final {
 public:
  CardController(std::shared_ptr<const CardGameStaticModel> row, TokenEntityController& entity);

  const CardGameStaticModel& StaticModel() const { return *_static; }
  const std::string& Id() const;
  eCardRarity Rarity() const { return _rarity; }
  int Level() const { return _entity.Level(); }
  int MaxLevel() const { return _entity.MaxLevel(); }
  bool IsAtMaxLevel() const { return _entity.IsAtMaxLevel(); }
  int Tokens() const { return _entity.Tokens(); }
  int GetRequiredFragmentsAtLevel(int level) const;
  float GetCurrentProgress() const { return _entity.GetCurrentProgress(); }
  TokenEntityController::State CalculatePreviousData(int received) const {
    return _entity.CalculatePreviousData(received);
  }
  float GetBonusForLevel(int level) const;
  /// Gives the bonus of the current level.
  void RefreshBonuses() const;

 private:
  Inject<shell::IBonusesSystem> _bonuses;
  std::shared_ptr<const CardGameStaticModel> _static;
  // Not owned: the entity has to outlive the card.
  TokenEntityController& _entity;
  eCardRarity _rarity = eCardRarity::COMMON;
};

class CardsSystem final : public core::IGameService {
 public:
  using Filter = std::function<bool(const CardController&)>;

  // Starts from an empty table, so it can run again, but pointers from earlier searches are then
  // no longer valid.
  void Initialize() override;
  void Dispose() override { _cards.clear(); }
  /// Null, with an error in the log, when there is none.
  CardController* FindCardById(const std::string& id) const;
  CardController* FindFirst(const Filter& filter) const;
  // An empty list when nothing fits. The filter must hold a function, as calling an empty
  // `std::function` throws.
  std::vector<CardController*> Find(const Filter& filter) const;

 private:
  Inject<kernel::GameTable<CardGameStaticModel>> _rows{"cards"};
  Inject<TokenEntitiesSystem> _entities;
  Factory<CardController> _factory;
  Table<std::string, std::unique_ptr<CardController>> _cards;
};

struct CardsModuleInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::economy
