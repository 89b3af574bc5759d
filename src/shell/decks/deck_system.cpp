/*
 * Owns one controller per deck, passes calls on to it by id, and saves and restores the piles.
 * Initialize has to come first, since loading and lookups find only the decks created there.
 * Static decks have their cards from then on, dynamic ones after PrepareCustomDeck. New saves hold
 * counts per card; the older form with ordered piles is only read.
 */
#include "shell/decks/deck_system.h"

#include "engine/base/log.h"
#include "engine/records/json.h"

namespace ambervine::shell {

void DeckSystem::Initialize() {
  for (DeckStaticModel& model : _staticRepository->GetDeckStaticModels()) {
    std::unique_ptr<DeckController> deck = _factory.Create(std::move(model));
    deck->ShuffleDeck();
    // Read from the controller, as the model has been moved into it; moving the pointer below
    // leaves this reference valid.
    const std::string& id = deck->Id();
    _decks.insert_or_assign(id, std::move(deck));
  }
}

std::vector<std::string> DeckSystem::Decks() const {
  std::vector<std::string> ids;
  for (const auto& [id, deck] : _decks) ids.push_back(id);
  return ids;
}

DeckController* DeckSystem::Find(const std::string& id) const {
  const std::unique_ptr<DeckController>* deck = _decks.Find(id);
  return deck ? deck->get() : nullptr;
}

int DeckSystem::GetDeckSize(const std::string& deckId) const {
  if (const DeckController* deck = Find(deckId)) return deck->Size();
  Log::Error("could not find deck definition with id " + deckId);
  return -1;
}

std::string DeckSystem::PeekCard(const std::string& deckId) {
  if (DeckController* deck = Find(deckId)) return deck->PeekCard();
  Log::Error("Could not find deck with id = " + deckId);
  return "";
}

std::string DeckSystem::DrawCard(const std::string& deckId) {
  if (DeckController* deck = Find(deckId)) return deck->DrawCard();
  Log::Error("Could not find deck with id = " + deckId);
  return "";
}

void DeckSystem::PrepareCustomDeck(const CustomDeckPrepareInfo& createInfo) {
  DeckController* deck = Find(createInfo.deckId);
  if (!deck) return Log::Error("could not find deck definition with id " + createInfo.deckId);
  std::vector<std::string> cards;
  // {A, 2}, {B, 1} becomes A, A, B; a count of zero or less adds nothing.
  for (const CustomDeckCardInfo& info : createInfo.cardsInfo) {
    for (int i = 0; i < info.nCopies; ++i) cards.push_back(info.cardId);
  }
  deck->SetCards(std::move(cards));
}

void DeckSystem::LoadSaveModel(const Value& saved) {
  _kept.Load(saved["decks2"], [this](const std::string& id, const Value& record) {
    DeckController* deck = Find(id);
    if (deck) {
      DeckSaveModel save;
      FillFromSaved(record, save);
      deck->LoadPersistentData(save);
    }
    // True means that the id has a deck, even if that deck refused the saved counts and kept its
    // pile.
    return deck != nullptr;
  });
  // Old piles are used only when there are no counted records, and they keep their saved order.
  if (!saved["decks2"].Members().empty()) return;
  DecksSaveModel old;
  FillFromSaved(saved, old);
  for (const auto& [id, pile] : old.decks) {
    if (DeckController* deck = Find(id)) deck->SetPile(pile);
  }
}

Value DeckSystem::GenerateSaveModel() const {
  DecksSaveModel saveModel;
  for (const auto& [id, deck] : _decks) saveModel.decks2[id] = deck->GeneratePersistentData();
  Value saved = ToValue(saveModel);
  saved.Set("decks2", _kept.With(saved["decks2"]));
  return saved;
}

}  // namespace ambervine::shell
