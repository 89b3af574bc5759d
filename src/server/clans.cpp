/*
 * Keeps clans and who is in them as two sets of records that must agree: the clan lists its
 * members, and each player's membership names his clan. EnterClan and ExitClan change both,
 * storing the membership first and then the clan. The membership outlives the stay, since its
 * dates decide when he may join again. ClanRecords and TellClan turn what is stored into what the
 * client reads.
 */
#include "server/clans.h"

#include <algorithm>

#include "engine/records/json.h"
#include "kernel/data/records/game_records.h"
#include "rules/clans/join_delay.h"
#include "rules/numbers.h"
#include "server/database.h"
#include "server/dynamic_data.h"
#include "server/game_data.h"
#include "server/rankings.h"
#include "server/routes.h"

namespace ambervine::server {

static constexpr const char* kClan = "clan";              // by the clan's id
static constexpr const char* kMembership = "membership";  // by the player's
// Stands in a membership once the player is out. TellClan passes it on as it is, while ClanIdOf
// turns it into an empty id.
static constexpr const char* kNone = "none";

Value FindClan(Call& call, const std::string& id) {
  return call.database.FindData(id, kClan);
}

Value::List AllClans(Call& call) {
  Value::List clans;
  Value stored = call.database.AllData(kClan);
  for (const auto& [id, clan] : stored.Members()) clans.push_back(clan);
  return clans;
}

void StoreClan(Call& call, const Value& clan) {
  bool isGone = clan["members"].Items().empty();
  // An empty clan is overwritten with None, which FindClan answers as no clan and AllClans leaves
  // out.
  call.database.StoreData(clan["id"].AsText(), kClan, isGone ? Value() : clan);
}

Value ClanRecords(Call& call, const Value::List& clans) {
  Value records = Value::Object();
  for (const Value& clan : clans) {
    Value members = Value::Object();
    for (const Value& id : clan["members"].Items()) {
      Call ofMember = call;
      // DynamicData takes the player from the call, so each member is read through a copy that
      // bears his id.
      ofMember.playerId = id.AsText();
      auto player = call.database.FindPlayer(ofMember.playerId);
      Value member;
      member.Set("id", id);
      member.Set("nick", player ? player->nick : "");
      member.Set("elo", EloOf(ofMember, ofMember.playerId));
      member.Set("level", DynamicData(ofMember)["characters"]["MAIN_PLAYER"]["level"].AsInt());
      members.Set(ofMember.playerId, std::move(member));
    }
    Value record = clan;
    record.Set("membersCount", clan["members"].Items().size());
    record.Set("maxMembers", call.gameData.Table("config")["config"]["clan_max_members"]);
    record.Set("members", std::move(members));
    records.Set(clan["id"].AsText(), std::move(record));
  }
  return records;
}

std::string ClanIdOf(Call& call, const std::string& playerId) {
  std::string id = call.database.FindData(playerId, kMembership)["clanId"].AsText();
  return id == kNone ? "" : id;
}

void EnterClan(Call& call, Value clan) {
  Value membership = call.database.FindData(call.playerId, kMembership);
  membership.Set("clanId", clan["id"]);
  call.database.StoreData(call.playerId, kMembership, membership);
  Value members = clan["members"];
  // Goes last, because ExitClan takes the front of the list as the one who came first.
  members.Append(call.playerId);
  clan.Set("members", std::move(members));
  StoreClan(call, clan);
}

Value ExitClan(Call& call, Value clan, const std::string& playerId, WayOut way) {
  Value membership = call.database.FindData(playerId, kMembership);
  membership.Set("clanId", kNone);
  membership.Set(way == WayOut::Leaves ? "clanLeaveDate" : "clanExpelDate", call.now);
  call.database.StoreData(playerId, kMembership, membership);
  Value::List members = clan["members"].Items();
  std::erase(members, Value(playerId));
  // Runs after the erase, so that front() is the next in line: with members A, B, C and leader A,
  // B leads. It must come before the list is moved into the clan.
  if (clan["leaderId"].AsText() == playerId) {
    clan.Set("leaderId", members.empty() ? Value("") : members.front());
  }
  clan.Set("members", std::move(members));
  StoreClan(call, clan);
  return clan;
}

int TimeToJoin(Call& call) {
  kernel::ConfigurationStaticModel configuration;
  FillFromValue(call.gameData.Table("config")["config"], configuration);
  Value membership = call.database.FindData(call.playerId, kMembership);
  return rules::RemainingTimeToJoin(configuration,
                                    rules::Limited(membership["clanLeaveDate"].AsInt()),
                                    rules::Limited(membership["clanExpelDate"].AsInt()), call.now);
}

void TellClan(Call& call, Value& user) {
  Value membership = call.database.FindData(call.playerId, kMembership);
  if (membership.IsNone()) return;
  // For a player who is out this looks up an empty id, and the name and visuals go out empty
  // beside the dates.
  Value clan = FindClan(call, ClanIdOf(call, call.playerId));
  user.Set("clanId", membership["clanId"]);
  user.Set("clanName", clan["name"].AsText());
  user.Set("clanVisuals", clan.IsNone() ? Value::Object() : clan["visuals"]);
  user.Set("clanLeaveDate", membership["clanLeaveDate"].AsInt());
  user.Set("clanExpelDate", membership["clanExpelDate"].AsInt());
}

}  // namespace ambervine::server
