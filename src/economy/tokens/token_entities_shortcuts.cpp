/*
 * Lists each token entity with its level and tokens, and offers buttons to raise the level with
 * tokens or with gems. Both ways share two callbacks: success logs and refreshes a card's bonuses,
 * failure logs an error. The list is read anew on every draw, so a changed level shows without
 * further work here.
 */
#include "economy/tokens/token_entities_shortcuts.h"

#include <imgui.h>

#include "economy/cards/cards_system.h"
#include "economy/data/economy_records.h"
#include "economy/tokens/token_entities_system.h"
#include "engine/base/log.h"

namespace ambervine::economy {

void TokenEntitiesShortcuts::LevelUp(const std::string& id, bool forGems) const {
  auto succeed = [this](const std::string& which) { OnLevelUp(which); };
  auto fail = [](const std::string& which) {
    Log::Error("#Token Entity# Error leveling up token entity " + which);
  };
  if (forGems) return _entities->PremiumLevelUp(id, succeed, fail);
  _entities->LevelUp(id, succeed, fail);
}

void TokenEntitiesShortcuts::OnLevelUp(const std::string& id) const {
  Log::Answer("#Token Entity# Level up token entity " + id);
  // A card refers to its entity by tokenEntityId, so the cards are searched for it. The first
  // match is refreshed; without one, the level-up is merely logged.
  const CardController* card = _cards->FindFirst(
      [&](const CardController& one) { return one.StaticModel().tokenEntityId == id; });
  if (card) card->RefreshBonuses();
}

void TokenEntitiesShortcuts::ShowAll() const {
  for (const TokenEntityController* entity : _entities->Find()) {
    Log::Answer("#TokenEntities# Token Info " + entity->Id() +
                " \nlevel = " + std::to_string(entity->Level()) +
                " \ntokens amount = " + std::to_string(entity->Tokens()));
  }
}

void TokenEntitiesShortcuts::Draw() {
  for (const TokenEntityController* entity : _entities->Find()) {
    const std::string& id = entity->Id();
    // The buttons have the same labels in every row, so the entity's id keeps them apart for
    // ImGui.
    ImGui::PushID(id.c_str());
    // At the highest level TokensNeededToReach would return the highest int, so 0 is shown
    // instead.
    ImGui::Text("%s: level %d of %d, %d tokens, %d more for the next", id.c_str(), entity->Level(),
                entity->MaxLevel(), entity->Tokens(),
                entity->IsAtMaxLevel() ? 0 : entity->TokensNeededToReach(entity->Level() + 1));
    if (!entity->IsAtMaxLevel()) {
      if (ImGui::Button("Level up")) LevelUp(id, false);
      ImGui::SameLine();
      if (ImGui::Button("Buy a level")) LevelUp(id, true);
    }
    ImGui::PopID();
  }
  if (ImGui::Button("Log them all")) ShowAll();
}

}  // namespace ambervine::economy
