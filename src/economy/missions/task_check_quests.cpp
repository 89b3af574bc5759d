#include "economy/missions/task_check_quests.h"

#include "economy/missions/ordered_missions_system.h"
#include "economy/missions/reusable_missions_system.h"

namespace ambervine::economy {

void TaskCheckQuests::DoStart() {
  _orderedMissions->RefreshActiveQuestGroup();
  // The game starts whether the server has quests or not.
  auto complete = [task = Ref<TaskCheckQuests>(this)] {
    if (task) task->Complete();
  };
  _reusableMissions->TryAskForNewQuests(complete, complete);
}

}  // namespace ambervine::economy
