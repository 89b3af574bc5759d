/*
 * Follows up prizes that hold token entities by refreshing the bonus of the matching card.
 * `ProcessGachaPrizes` goes through the whole batch, then tells the screens and asks for a save.
 * An unknown entity or card is logged and doesn't stop the others.
 */
#include "economy/cards/gachas_system.h"

#include "economy/cards/cards_system.h"
#include "economy/data/economy_records.h"
#include "economy/economy_screens.h"
#include "economy/tokens/token_entities_system.h"
#include "engine/base/log.h"
#include "engine/container/container.h"
#include "kernel/data/records/gacha_prizes_model.h"
#include "shell/game/game_root.h"

namespace ambervine::economy {

void AmbervineGachasSystem::ProcessGachaPrizes(
    const std::vector<kernel::GachaPrizesModel>& prizes) const {
  bool hasTokens = false;
  for (const kernel::GachaPrizesModel& prize : prizes) {
    if (prize.Type() != kernel::GachaType::TOKENENTITY) continue;
    hasTokens = true;
    GiveTokenEntity(prize.json);
  }
  // After the loop, so the screens hear once for a batch, with the bonuses already refreshed.
  if (hasTokens) _screens.Tell(&IUIGachaEventsListener::OnTokenEntitiesGiven);
  _game->SaveSoon();
}

void AmbervineGachasSystem::GiveTokenEntity(const std::string& id) const {
  if (!_entities->Get(id)) return Log::Error("Couldn't found token entity with id " + id);
  // Cards are keyed by their own id, so the one with this entity has to be searched for.
  const CardController* card = _cards->FindFirst(
      [&](const CardController& each) { return each.StaticModel().tokenEntityId == id; });
  if (!card) return Log::Error("Couldn't find card with token entity " + id);
  card->RefreshBonuses();
}

void GachasModuleInstaller::InstallBindings(Container& container) const {
  container.Single<AmbervineGachasSystem>();
}

}  // namespace ambervine::economy
