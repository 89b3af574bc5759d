#pragma once

#include <string>

#include "engine/records/value.h"

namespace ambervine::server {

struct Call;

// A clan as it is stored: "id", "name", "description", "leaderId", "visuals", and "members", the
// ids of its players in the order in which they came. A clan without members is gone.

/// None when there is no such clan.
Value FindClan(Call& call, const std::string& id);
Value::List AllClans(Call& call);
void StoreClan(Call& call, const Value& clan);
/// Clans by id as the client reads them, each with all that it has.
Value ClanRecords(Call& call, const Value::List& clans);

/// Empty when he is in none.
std::string ClanIdOf(Call& call, const std::string& playerId);
void EnterClan(Call& call, Value clan);
enum class WayOut { Leaves, IsExpelled };
/// When the leader goes, the one who has been there longest follows him. Answers the clan without
/// the member.
Value ExitClan(Call& call, Value clan, const std::string& playerId, WayOut way);
/// Seconds until the player may join another clan.
int TimeToJoin(Call& call);

/// Adds to the player's record what it says of his clan.
void TellClan(Call& call, Value& user);

}  // namespace ambervine::server
