#pragma once

#include <string>

#include "engine/records/value.h"

namespace ambervine::server {

struct Call;

/// Everything that the server keeps of the player's game, as the client reads it: tables of records
/// by id (`GameDynamicModel`).
Value DynamicData(Call& call);
/// Stores records. The same value in a reply brings the client up to date; what it doesn't name
/// stays as it is.
void ChangeDynamicData(Call& call, const Value& changes);
/// A success that stores records and tells of them and of the player.
Value OkWithChanges(Call& call, Value changes);
void StoreDynamicData(Call& call, const Value& data);
void SetRecord(Value& data, const std::string& table, const std::string& id, Value record);
/// No reply can tell of it: the client forgets the record by itself, or at its next start.
void RemoveRecord(Call& call, const std::string& table, const std::string& id);

/// Gives a player who has no records yet those that every new player has: server/start.json.
void ProvideStartRecords(Call& call);
/// Removes the quests whose reward was claimed. Clients keep them until the next start.
void ForgetClaimedQuests(Call& call);
/// Quest groups that every player has, also those that are newer than the player, with the quests
/// of the city that he is in.
void ProvideQuestGroups(Call& call);

}  // namespace ambervine::server
