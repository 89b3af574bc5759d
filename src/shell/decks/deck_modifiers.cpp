/*
 * Turns the game data's modifiers into the modifications of a deck, and reshuffles the affected
 * decks when a statistic changes. A change looks up the decks tied to the statistic and shuffles
 * those whose pile is empty or that lack an active modification; the shuffle itself then asks the
 * modifier service for the current list.
 */
#include "shell/decks/deck_modifiers.h"

#include <algorithm>

#include "engine/base/log.h"
#include "shell/decks/deck_records.h"
#include "shell/decks/deck_system.h"

namespace ambervine::shell {

bool DeckModifiers::IsActive(const DeckModifierStaticModel& modifier) const {
  return _statistics->GetInt(modifier.statistic) >= modifier.value;
}

DeckModifications DeckModifiers::GetDeckModifications(const std::string& deckId) const {
  DeckModifications active;
  for (const auto& [id, modifier] : *_modifiers) {
    if (modifier->deck != deckId || !IsActive(*modifier)) continue;
    // One object per modifier is kept and handed out again, since decks compare by address; a new
    // one each time would look unapplied and reshuffle the deck at every change.
    auto& modification = _modifications[id];
    if (!modification) {
      modification = std::make_shared<DeckModification>(
          DeckModification{modifier->id, modifier->card, modifier->amount});
    }
    active.push_back(modification);
  }
  return active;
}

const std::vector<std::string>& DeckModifiers::DecksModifiedBy(const std::string& statisticId) {
  // An empty result is kept too, so a statistic without modifiers is searched for only once.
  if (const auto* known = _decksByStatistic.Find(statisticId)) return *known;
  std::vector<std::string>& decks = _decksByStatistic[statisticId];
  for (const auto& [id, modifier] : *_modifiers) {
    bool isNew = std::ranges::find(decks, modifier->deck) == decks.end();
    if (modifier->statistic == statisticId && isNew) decks.push_back(modifier->deck);
  }
  return decks;
}

bool DeckModifiers::ShouldBeShuffled(const DeckController& deck) const {
  if (deck.GetRemainingCards().empty()) return true;
  // A dynamic deck never records modifications, so an active one would look new each time.
  return !deck.Dynamic() &&
         std::ranges::any_of(GetDeckModifications(deck.Id()), [&](const auto& modification) {
           return !deck.IsDeckModificationApplied(*modification);
         });
}

void DeckModifiers::ShuffleDecksRelatedToStatistic(const std::string& statisticId) {
  for (const std::string& id : DecksModifiedBy(statisticId)) {
    DeckController* deck = _decks->Find(id);
    if (!deck || !ShouldBeShuffled(*deck)) continue;
    Log::Info("#Debug# Deck " + id + " should be shuffled to apply modifications after statistic " +
              statisticId + " change.");
    deck->ShuffleDeck();
  }
}

}  // namespace ambervine::shell
