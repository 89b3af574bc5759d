#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "shell/decks/deck_records.h"

namespace ambervine {
class Random;
}

namespace ambervine::shell {

/// Copies of a card that a deck has beyond its definition, or that it lacks.
struct DeckModification {
  std::string ID;
  std::string CardName;
  int Delta = 0;
};
using DeckModifications = std::vector<std::shared_ptr<const DeckModification>>;

/// Tells what the player's progress changes in the decks.
class IDeckModifierService {
 public:
  virtual ~IDeckModifierService() = default;
  /// Those that are active now.
  virtual DeckModifications GetDeckModifications(const std::string& /*deckId*/) const { return {}; }
};

/// A deck of cards that deals every copy once before it is shuffled again. It has no cards until
/// its first shuffle; a dynamic one none until they are set.
class DeckController {
 public:
  explicit DeckController(DeckStaticModel model) : _staticModel(std::move(model)) {}

  const DeckStaticModel& StaticModel() const { return _staticModel; }
  const std::string& Id() const { return _staticModel.id; }
  bool Dynamic() const { return _staticModel.dynamic; }
  /// The whole deck, drawn cards included.
  const std::vector<std::string>& Cards() const { return _initialValues; }
  int Size() const { return static_cast<int>(_initialValues.size()); }
  /// Those that were applied when the deck was last shuffled.
  const DeckModifications& Modifications() const { return _modifications; }
  /// Whether it is one of these very objects.
  bool IsDeckModificationApplied(const DeckModification& modification) const;

  /// Puts all cards back, with the modifications that are active now.
  void ShuffleDeck();
  /// Only for a dynamic deck.
  void SetCards(std::vector<std::string> cards);
  // The top card; empty when the deck has none.
  std::string PeekCard();
  std::string DrawCard();
  /// The draw pile, the top first.
  std::vector<std::string> GetRemainingCards() const;

  DeckSaveModel GeneratePersistentData() const;
  /// Keeps the pile when the saved cards aren't those of the deck. Saved cards are only counted, so
  /// a restored pile is shuffled: else the rare ones would come first after every start.
  void LoadPersistentData(const DeckSaveModel& saveModel);
  /// Replaces the draw pile; the last card is the top.
  void SetPile(std::vector<std::string> cards) { _shuffledStack = std::move(cards); }

 private:
  void BuildCards();
  void Apply(const DeckModification& modification);

  DeckStaticModel _staticModel;
  std::vector<std::string> _initialValues;
  std::vector<std::string> _shuffledStack;  // the last one is the top
  DeckModifications _modifications;
  Inject<IDeckModifierService> _modifierService;
  Inject<Random> _random;
};

// For logs and developers' panels.

Table<std::string, int> CountCards(const std::vector<std::string>& cards);
/// "[ A x2  B x1  ]"
std::string PrintDeck(const std::vector<std::string>& cards);
/// "+2" or "-2"
std::string FormatDelta(int delta);

}  // namespace ambervine::shell
