#include "economy/missions/task_check_quests.h"

#include "economy/missions/ordered_missions_system.h"
#include "economy/missions/reusable_missions_system.h"
#include "engine/base/if_there.h"

namespace ambervine::economy {

void TaskCheckQuests::DoStart() {
  _orderedMissions->RefreshActiveQuestGroup();
  // The game starts whether the server has quests or not.
  auto complete = IfThere(this, [this] { Complete(); });
  _reusableMissions->TryAskForNewQuests(complete, complete);
}

}  // namespace ambervine::economy
