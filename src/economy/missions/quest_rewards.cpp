/*
 * Turns the resource lists in a quest's definition into currency and reports the amounts.
 */
#include "economy/missions/quest_rewards.h"

#include <algorithm>

#include "economy/currencies/currency_service.h"
#include "kernel/data/records/game_records.h"

namespace ambervine::economy {

void QuestRewards::OnClaimQuestSuccess(const QuestController& quest,
                                       const generic::QuestClaimCallData*) {
  Pay(quest.GetStaticModel());
}

Table<std::string, double> QuestRewards::Pay(const kernel::QuestStaticModel& definition,
                                             bool isInItsCity) {
  Table<std::string, double> paid;
  // The two lists belong together by index; whatever the longer one has in excess is ignored.
  std::size_t count = std::min(definition.reward_resource.size(), definition.reward_amount.size());
  for (std::size_t i = 0; i < count; ++i) {
    // Money that is held back is missing from the answer too.
    if (!isInItsCity && definition.reward_resource[i] == ICurrencyService::MONEY_CURRENCY) continue;
    // Gems have no controller here.
    auto* currency = _currencies->GetCurrencyController(definition.reward_resource[i]);
    if (currency) currency->AddAmount(definition.reward_amount[i]);
    // Sums up, so a currency listed twice with 100 and 50 shows 150.
    paid[definition.reward_resource[i]] += definition.reward_amount[i];
  }
  return paid;
}

}  // namespace ambervine::economy
