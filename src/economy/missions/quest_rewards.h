#pragma once

#include <string>

#include "economy/quests/quest_system.h"
#include "engine/base/ref.h"
#include "engine/base/table.h"
#include "engine/container/inject.h"

namespace ambervine::economy {

class ICurrencyService;

/// Adds what a claimed quest brings. The server has paid the gems.
class QuestRewards final : public Referable, public IQuestsClaimEventsListener {
 public:
  void OnClaimQuestSuccess(const QuestController& quest,
                           const generic::QuestClaimCallData*) override;
  /// Money stays in the city in which it was earned. Answers what the player got, by currency.
  Table<std::string, double> Pay(const kernel::QuestStaticModel& definition,
                                 bool isInItsCity = true);

 private:
  Inject<ICurrencyService> _currencies;
};

}  // namespace ambervine::economy
