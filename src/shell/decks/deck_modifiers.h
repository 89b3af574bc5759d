#pragma once

#include <memory>
#include <string>
#include <vector>

#include "economy/statistics/statistics_system.h"
#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "kernel/data/record_table.h"
#include "shell/decks/deck_controller.h"

namespace ambervine::shell {

class IDeckSystem;
struct DeckModifierStaticModel;

/// The game data's changes of decks. Each is active from the moment when its statistic has reached
/// a value; the deck is shuffled again then.
class DeckModifiers final : public IDeckModifierService, public economy::IDecksShufflerService {
 public:
  DeckModifications GetDeckModifications(const std::string& deckId) const override;
  void ShuffleDecksRelatedToStatistic(const std::string& statisticId) override;

 private:
  bool IsActive(const DeckModifierStaticModel& modifier) const;
  const std::vector<std::string>& DecksModifiedBy(const std::string& statisticId);
  bool ShouldBeShuffled(const DeckController& deck) const;

  Inject<kernel::GameTable<DeckModifierStaticModel>> _modifiers{"decksModifiers"};
  Inject<economy::StatisticsSystem> _statistics;
  Inject<IDeckSystem> _decks;
  Table<std::string, std::vector<std::string>> _decksByStatistic;
  /// A deck knows the modifications that it has by these very objects.
  mutable Table<std::string, std::shared_ptr<const DeckModification>> _modifications;
};

}  // namespace ambervine::shell
