#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/records/value.h"

namespace ambervine::server {

struct Call;

/// The groups that hold the player's batch. The game data have one of each for every city, under
/// names that begin like this.
inline constexpr const char* kUniqueGroup = "UNIQUE_QUESTS_GROUP";
inline constexpr const char* kReusableGroup = "REUSABLE_QUESTS_GROUP";
inline constexpr const char* kRewardGroup = "REWARDS_QUESTS_GROUP";

/// How many quests a batch has.
struct BatchSize {
  std::int64_t unique = 0, everyday = 0;
};

/// A group without quests.
Value NewQuestGroup(const Value& definition);
/// Puts a quest into a group, under an id that no other has had. Both become part of `changes`.
void HandOutQuest(Call& call, const std::string& groupId, const std::string& questId,
                  const std::string& templateId, Value& changes);

/// Puts the player's batch aside when he has gone to another city, and brings the one that he left
/// there. Players of before the stories go on where theirs fits what they have. Each run of an
/// event tells the story of its city anew.
void BringQuestsOfCity(Call& call);
/// Takes a quest out of a batch that waits in another city. None when there is no such quest, or it
/// can't go.
Value TakeWaitingQuest(Call& call, const std::string& groupId, const std::string& questId,
                       const std::function<bool(const Value& quest)>& canGo);
/// The open batch, or else the city's next one: a part of its story, each once, which everyday
/// quests fill up. Answers its groups and quests.
Value NextBatch(Call& call, const BatchSize& size);

}  // namespace ambervine::server
