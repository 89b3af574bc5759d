/*
 * Builds one controller for each card row whose token entity is known, and passes the bonus of its
 * current level on to the bonuses system. `CardsSystem` owns the controllers and hands out plain
 * pointers, which the next `Initialize` or `Dispose` makes stale. The token entities have to be
 * there before `Initialize`.
 */
#include "economy/cards/cards_system.h"

#include <algorithm>
#include <utility>

#include "economy/data/economy_records.h"
#include "engine/base/log.h"
#include "engine/container/container.h"
#include "shell/bonuses/bonuses_system.h"

namespace ambervine::economy {

CardController::CardController(std::shared_ptr<const CardGameStaticModel> row,
                               TokenEntityController& entity)
    : _static(std::move(row)), _entity(entity) {
  // The match is exact, so "rare" is not RARE. Without a match the card stays COMMON.
  for (const auto& [name, rarity] : EnumNamesOf(&_rarity)) {
    if (name != _static->rarity) continue;
    _rarity = rarity;
    return;
  }
  Log::Error("Couldn't parse card type " + _static->rarity);
}

const std::string& CardController::Id() const {
  return _static->id;
}

int CardController::GetRequiredFragmentsAtLevel(int level) const {
  const std::vector<int>& tokens = _entity.StaticModel().levelUpTokens;
  if (tokens.empty()) return 0;
  // The level itself is the index: of {5, 10, 20}, level 0 takes 5 and level 7 takes 20.
  return tokens[static_cast<std::size_t>(
      std::clamp(level, 0, static_cast<int>(tokens.size()) - 1))];
}

float CardController::GetBonusForLevel(int level) const {
  const std::vector<float>& values = _static->bonusValue;
  // Level 1 is the first entry: of {1.5, 2}, level 5 gives 2. A negative level must leave here, or
  // the cast would make it huge and pick the last bonus.
  if (level < 1 || values.empty()) return 0;
  return values[std::min(static_cast<std::size_t>(level), values.size()) - 1];
}

void CardController::RefreshBonuses() const {
  if (Level() == 0) return;
  _bonuses->UpdateGlobalBonus(_static->bonusId, Id(), GetBonusForLevel(Level()));
}

void CardsSystem::Initialize() {
  _cards.clear();
  for (const auto& [id, row] : *_rows) {
    TokenEntityController* entity = _entities->Get(row->tokenEntityId);
    if (!entity) {
      Log::Error("Couldn't find token entity with id " + row->tokenEntityId);
      continue;
    }
    auto& card = _cards[row->id] = _factory.Create(row, *entity);
    card->RefreshBonuses();
  }
}

CardController* CardsSystem::FindCardById(const std::string& id) const {
  if (const auto* found = _cards.Find(id)) return found->get();
  Log::Error("#CARDS# could not find any card with id = " + id);
  return nullptr;
}

// The filter sees every card, even after a match. Finding none is no error here, unlike in
// `FindCardById`.
CardController* CardsSystem::FindFirst(const Filter& filter) const {
  std::vector<CardController*> found = Find(filter);
  return found.empty() ? nullptr : found[0];
}

std::vector<CardController*> CardsSystem::Find(const Filter& filter) const {
  std::vector<CardController*> found;
  for (const auto& [id, card] : _cards) {
    if (filter(*card)) found.push_back(card.get());
  }
  return found;
}

void CardsModuleInstaller::InstallBindings(Container& container) const {
  container.Single<CardsSystem>();
  container.Role<CardsSystem, core::IGameService>("cards");
}

}  // namespace ambervine::economy
