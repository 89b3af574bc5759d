#pragma once

#include <string>

#include "kernel/user/player_call.h"

namespace ambervine::economy {

/// Asks for new quests of several groups, and for the reward of them all.
struct CallUpdateQuestGroups : kernel::PlayerCall {
  CallUpdateQuestGroups() { command = "/Influencers/CreateNew"; }
  void questgroup_unique(const std::string& id) { AddParameter("questgroup_unique", id); }
  void questgroup_dynamic(const std::string& id) { AddParameter("questgroup_dynamic", id); }
  void questgroup_prize(const std::string& id) { AddParameter("questgroup_prize", id); }
  void unique_amount(int amount) { AddParameter("unique_amount", amount); }
  void dynamic_amount(int amount) { AddParameter("dynamic_amount", amount); }
  void player_level(int level) { AddParameter("player_level", level); }
};
RECORD(CallUpdateQuestGroups);

}  // namespace ambervine::economy
