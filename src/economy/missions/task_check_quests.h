#pragma once

#include "kernel/boot/task.h"

namespace ambervine::economy {

class OrderedMissionsSystem;
class ReusableMissionsSystem;

/// Puts quests on show once everything was loaded.
class TaskCheckQuests final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  Inject<OrderedMissionsSystem> _orderedMissions;
  Inject<ReusableMissionsSystem> _reusableMissions;
};

}  // namespace ambervine::economy
