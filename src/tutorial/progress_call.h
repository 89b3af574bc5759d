#pragma once

#include <string>

#include "kernel/data/game_dynamic_model.h"
#include "kernel/server/call_base.h"

namespace ambervine::tutorial {

/// Tells the server how far the player has come.
struct CallProgressSet : kernel::CallSessionBinded {
  CallProgressSet() { command = "Progress/Set"; }
  Inject<kernel::GameDynamicModel> dynamicData;
  void chapter(const std::string& id) { AddParameter("chapter", id); }
  void currentLevel(int level) { AddParameter("current_level", level); }
};
RECORD(CallProgressSet);

}  // namespace ambervine::tutorial
