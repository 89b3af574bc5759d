#include "economy/missions/quest_rewards.h"

#include <algorithm>

#include "economy/currencies/currency_service.h"
#include "kernel/data/records/game_records.h"

namespace ambervine::economy {

void QuestRewards::OnClaimQuestSuccess(const QuestController& quest,
                                       const generic::QuestClaimCallData*) {
  Pay(quest.GetStaticModel());
}

void QuestRewards::Pay(const kernel::QuestStaticModel& definition, bool isInItsCity) {
  std::size_t count = std::min(definition.reward_resource.size(), definition.reward_amount.size());
  for (std::size_t i = 0; i < count; ++i) {
    if (!isInItsCity && definition.reward_resource[i] == ICurrencyService::MONEY_CURRENCY) continue;
    // Gems have no controller here.
    auto* currency = _currencies->GetCurrencyController(definition.reward_resource[i]);
    if (currency) currency->AddAmount(definition.reward_amount[i]);
  }
}

}  // namespace ambervine::economy
