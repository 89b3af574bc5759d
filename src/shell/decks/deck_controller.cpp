/*
 * Builds a deck's card list from its definition and modifications, deals from a shuffled copy of
 * it, and turns the pile into counts for a save and back. `_initialValues` holds the whole deck,
 * while `_shuffledStack` holds what is left and is drawn from its back. The deck has to be
 * shuffled before a save is loaded, because loading compares the save with the built list.
 */
#include "shell/decks/deck_controller.h"

#include <algorithm>

#include "core/collections/extensions.h"
#include "engine/base/log.h"
#include "engine/base/random.h"

namespace ambervine::shell {

namespace {

// With amounts {2, 0} and three cards the copies are 2, 0 and 1; with {0} alone each card gets 1.
int CopiesOf(const DeckStaticModel& model, std::size_t card) {
  if (card >= model.amount.size()) return 1;
  const int copies = model.amount[card];
  return copies == 0 && model.amount.size() == 1 ? 1 : copies;
}

// A negative count adds nothing; cast without the clamp it would become a huge size.
void Append(std::vector<std::string>& cards, const std::string& card, int copies) {
  cards.insert(cards.end(), static_cast<std::size_t>(std::max(copies, 0)), card);
}

/// Takes the saved cards out of the counted ones. Answers false when there aren't as many.
bool TakeOut(Table<std::string, int>& counts, const Table<std::string, int>& saved) {
  // After a false, counts lowered so far stay lowered, so the caller has to pass a table it can
  // throw away.
  for (const auto& [card, copies] : saved) {
    int* count = counts.Find(card);
    if (!count || copies < 0 || *count < copies) return false;
    *count -= copies;
    if (*count == 0) counts.erase(card);
  }
  return true;
}

}  // namespace

void DeckController::ShuffleDeck() {
  // A dynamic deck keeps the cards from SetCards; building would replace them with the
  // definition's.
  if (!Dynamic()) BuildCards();
  _shuffledStack = core::EnumerableExtensions::Shuffle(_initialValues, *_random);
}

void DeckController::BuildCards() {
  _initialValues.clear();
  for (std::size_t i = 0; i < _staticModel.cards.size(); ++i) {
    Append(_initialValues, _staticModel.cards[i], CopiesOf(_staticModel, i));
  }
  // Cleared first, so the check below only skips an object that the service lists twice in this
  // pass.
  _modifications.clear();
  for (const auto& modification : _modifierService->GetDeckModifications(Id())) {
    if (IsDeckModificationApplied(*modification)) continue;
    Apply(*modification);
    _modifications.push_back(modification);
  }
}

void DeckController::Apply(const DeckModification& modification) {
  Append(_initialValues, modification.CardName, modification.Delta);
  // A Delta of -2 takes out up to two copies and stops early when none is left; a positive one was
  // appended above and skips the loop.
  for (int i = modification.Delta; i < 0; ++i) {
    auto found = std::ranges::find(_initialValues, modification.CardName);
    if (found == _initialValues.end()) return;
    _initialValues.erase(found);
  }
}

bool DeckController::IsDeckModificationApplied(const DeckModification& modification) const {
  return std::ranges::any_of(_modifications,
                             [&](const auto& applied) { return applied.get() == &modification; });
}

void DeckController::SetCards(std::vector<std::string> cards) {
  if (!Dynamic()) return Log::Error("deck with id " + Id() + " is not dynamic");
  _initialValues = std::move(cards);
  ShuffleDeck();
}

std::string DeckController::PeekCard() {
  // The reshuffle waits for the next look at an empty pile, not the last draw, so modifications
  // that became active in between get in.
  if (_shuffledStack.empty()) ShuffleDeck();
  return _shuffledStack.empty() ? "" : _shuffledStack.back();
}

std::string DeckController::DrawCard() {
  std::string card = PeekCard();
  if (!_shuffledStack.empty()) _shuffledStack.pop_back();
  return card;
}

std::vector<std::string> DeckController::GetRemainingCards() const {
  return {_shuffledStack.rbegin(), _shuffledStack.rend()};
}

DeckSaveModel DeckController::GeneratePersistentData() const {
  if (_initialValues.empty()) return {};
  DeckSaveModel saved{CountCards(_shuffledStack), CountCards(_initialValues)};
  for (const auto& [card, copies] : saved.cardsToDraw) {
    int* count = saved.discardedCards.Find(card);
    if (!count) continue;
    *count -= copies;
    if (*count <= 0) saved.discardedCards.erase(card);
  }
  return saved;
}

void DeckController::LoadPersistentData(const DeckSaveModel& saveModel) {
  if (_initialValues.empty()) return;
  Table<std::string, int> counts = CountCards(_initialValues);
  // Drawn and undrawn cards must add up to exactly the deck. A x2, B x1 fits a save with A x1 to
  // draw and A x1, B x1 discarded; one more B in the deck leaves a count over, and the present
  // pile stays.
  if (!TakeOut(counts, saveModel.cardsToDraw) || !TakeOut(counts, saveModel.discardedCards) ||
      !counts.empty()) {
    return;
  }
  std::vector<std::string> pile;
  for (const auto& [card, copies] : saveModel.cardsToDraw) Append(pile, card, copies);
  _shuffledStack = core::EnumerableExtensions::Shuffle(pile, *_random);
}

Table<std::string, int> CountCards(const std::vector<std::string>& cards) {
  Table<std::string, int> counts;
  for (const std::string& card : cards) ++counts[card];
  return counts;
}

std::string PrintDeck(const std::vector<std::string>& cards) {
  std::string text = "[ ";
  for (const auto& [card, copies] : CountCards(cards)) {
    text += card + " x" + std::to_string(copies) + "  ";
  }
  return text + "]";
}

std::string FormatDelta(int delta) {
  return (delta > 0 ? "+" : "") + std::to_string(delta);
}

}  // namespace ambervine::shell
