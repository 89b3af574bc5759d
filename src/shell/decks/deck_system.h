#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "core/game/kept_records.h"
#include "core/game/save_part.h"
#include "engine/base/table.h"
#include "engine/container/container.h"
#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "shell/decks/deck_controller.h"

namespace ambervine::shell {

class IDeckStaticRepository {
 public:
  virtual ~IDeckStaticRepository() = default;
  virtual std::vector<DeckStaticModel> GetDeckStaticModels() const { return {}; }
};

struct CustomDeckCardInfo {
  std::string cardId;
  int nCopies = 0;
};

/// The cards of a dynamic deck.
struct CustomDeckPrepareInfo {
  std::string deckId;
  std::vector<CustomDeckCardInfo> cardsInfo;
};

/// Random choices that feel fair: each is a card of a named deck, and every card of a deck comes up
/// once before the deck is shuffled again.
class IDeckSystem {
 public:
  virtual ~IDeckSystem() = default;
  /// The ids of all decks.
  virtual std::vector<std::string> Decks() const = 0;
  /// Null when there is none. It lives until `Dispose`.
  virtual DeckController* Find(const std::string& id) const = 0;
  /// How many cards the whole deck has; -1, with an error in the log, for an unknown deck.
  virtual int GetDeckSize(const std::string& deckId) const = 0;
  // The top card. Empty for a deck without cards and, with an error in the log, for an unknown one.
  virtual std::string PeekCard(const std::string& deckId) = 0;
  virtual std::string DrawCard(const std::string& deckId) = 0;
  virtual void PrepareCustomDeck(const CustomDeckPrepareInfo& createInfo) = 0;
};

class DeckSystem final : public IDeckSystem, public core::IGameService, public core::ISavePart {
 public:
  void Initialize() override;
  void Dispose() override { _decks.clear(); }

  std::vector<std::string> Decks() const override;
  DeckController* Find(const std::string& id) const override;
  int GetDeckSize(const std::string& deckId) const override;
  std::string PeekCard(const std::string& deckId) override;
  std::string DrawCard(const std::string& deckId) override;
  void PrepareCustomDeck(const CustomDeckPrepareInfo& createInfo) override;
  void LoadSaveModel(const Value& saved) override;
  Value GenerateSaveModel() const override;

 private:
  Table<std::string, std::unique_ptr<DeckController>> _decks;
  core::KeptRecords _kept;
  Inject<IDeckStaticRepository> _staticRepository;
  Factory<DeckController> _factory;
};

struct DeckModuleInstaller {
  void InstallBindings(Container& container) const {
    container.Single<DeckSystem, DeckSystem, IDeckSystem>();
    container.Role<DeckSystem, core::IGameService>("decks");
    container.Role<DeckSystem, core::ISavePart>("decks");
    container.Single<IDeckStaticRepository>().AsDefault();
    container.Single<IDeckModifierService>().AsDefault();
  }
};

}  // namespace ambervine::shell
