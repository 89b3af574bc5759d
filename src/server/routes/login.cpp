/*
 * Begins sessions for new and returning players, and hands out the tables of the game data.
 * Register finds or adds a player and Login loads one by id; both set `call.playerId` before the
 * helpers that work on that player, and both end in Welcome, which builds the whole reply that the
 * game starts from. Neither goes on while the game data has no tables. PlayerRecord, which
 * describes the player in that reply, is open to other files too.
 */
#include "server/advertising.h"
#include "server/clans.h"
#include "server/database.h"
#include "server/dynamic_data.h"
#include "server/friends.h"
#include "server/game_data.h"
#include "server/game_server.h"
#include "server/links.h"
#include "server/rankings.h"
#include "server/resources.h"
#include "server/rotating_events.h"
#include "server/routes.h"
#include "server/sessions.h"

namespace ambervine::server {

namespace {

constexpr const char* kEntryPoint = "index";

/// What login and registration answer: a new session and everything that the game starts with.
Value Welcome(Call& call, bool isFirstOfDay) {
  // Goes first, so that the dynamic data read below already holds the new groups.
  ProvideQuestGroups(call);
  Value bundle;
  bundle.Set("bundleName", GameData::kBundleName);
  bundle.Set("crc", call.gameData.Checksum());
  Value reply = Ok();
  reply.Set("session", call.sessions.Begin(call.playerId));
  reply.Set("time_reference", call.now);
  reply.Set("gameDataBundle", std::move(bundle));
  reply.Set("player", PlayerRecord(call));
  Value data = DynamicData(call);
  data.Set("rotatingEvent", LatestEvent(call));
  // This member and the clans, friends and ranking below are left out of the reply when there is
  // no source for them.
  if (const Value& variables = call.gameData.ServerTable("gameVariables"); variables.IsObject()) {
    data.Set("gameVariables", variables);
  }
  if (Value clan = FindClan(call, ClanIdOf(call, call.playerId)); !clan.IsNone()) {
    data.Set("clans", ClanRecords(call, {clan}));
  }
  if (!call.database.FindData(call.playerId, kFriends).IsNone()) {
    data.Set("friends", FriendRecords(call));
  }
  reply.Set("dynamicData", std::move(data));
  reply.Set("first_session_of_day", isFirstOfDay);
  if (!call.gameData.Table("arenas").IsNone()) reply.Set("rankingData", RankingData(call));
  return reply;
}

// Registration passes 0, which only makes the record, and a login passes 1: the first login after
// registering takes the count from 0 to 1.
void CountSession(Call& call, int more) {
  constexpr const char* id = "NUM_SESSIONS";
  Value record = DynamicData(call)["statistics"][id], changes;
  record.Set("id", id);
  record.Set("int_value", record["int_value"].AsInt() + more);
  SetRecord(changes, "statistics", id, std::move(record));
  ChangeDynamicData(call, changes);
}

/// Who hasn't heard the answer asks again under the same id, and is still one player.
Value Register(Call& call) {
  constexpr const char* kRegistration = "registration";  // the player, by the request's id
  constexpr std::size_t longest = 100;                   // bytes
  call.gameData.Refresh();
  if (!call.gameData.HasTables()) return Refuse(ErrorCodes::ErrorDownloadingGameData);
  const std::string request = call.data["request_id"].AsText();
  // An id that is empty or longer than 100 bytes isn't stored, so asking again with it won't find
  // the player that way.
  const bool isKept = !request.empty() && request.size() <= longest;
  if (isKept) call.playerId = call.database.FindData(request, kRegistration).AsText();
  // On a computer of one's own, both files that tell who he is may be lost: his game is here.
  if (call.playerId.empty() && call.options.bringsPlayersBack && !call.data["new"].AsBool()) {
    call.playerId = call.database.LastPlayerWithSave();
  }
  // Reached by a repeated request as well as by a player brought back. Neither gets the start
  // records a second time.
  if (call.database.FindPlayer(call.playerId)) return Welcome(call, true);
  call.playerId = call.database.AddPlayer(kEntryPoint, call.data["device"].AsText(), call.now).id;
  // Stored under the request's id where a player's id usually stands, which is how the lookup
  // above finds it.
  if (isKept) call.database.StoreData(request, kRegistration, call.playerId);
  ProvideStartRecords(call);
  CountSession(call, 0);
  return Welcome(call, true);
}

Value Login(Call& call) {
  std::string id = call.data["id_user"].AsText();
  auto player = call.database.FindPlayer(id);
  // Remembered because a player who is brought back needs the start records below, while one who
  // was found has them.
  bool isBack = !player && call.options.bringsPlayersBack;
  if (isBack) player = call.database.BringBack(kEntryPoint, id, call.now);
  if (!player) return Refuse(ErrorCodes::UnableToLoadUser);
  call.gameData.Refresh();
  if (!call.gameData.HasTables()) return Refuse(ErrorCodes::ErrorDownloadingGameData);
  call.playerId = player->id;
  if (isBack) ProvideStartRecords(call);
  CountSession(call, 1);
  // Compares whole days, so a last session at 86399 and a login at 86400 count as two days. It has
  // to be reckoned before the time of the last session is overwritten.
  bool isFirstOfDay = player->lastSession / 86400 != call.now / 86400;
  call.database.SetLastSession(player->id, call.now);
  // The clock was ahead then.
  if (player->firstSession > call.now) call.database.SetFirstSession(player->id, call.now);
  return Welcome(call, isFirstOfDay);
}

Value RefreshGameData(Call& call) {
  Value reply = Ok();
  reply.Set("gameData", call.gameData.Tables());
  return reply;
}

}  // namespace

Value PlayerRecord(Call& call) {
  auto player = call.database.FindPlayer(call.playerId);
  Value user;
  // An unknown player gives a Value without members and no refusal, so a caller that minds has to
  // check.
  if (!player) return user;
  user.Set("id_user", player->id);
  user.Set("nick", player->nick);
  user.Set("device", player->device);
  user.Set("resources", Resources(call));
  user.Set("elo", EloOf(call, player->id));
  if (Value links = call.database.FindData(player->id, kLinks); !links.IsNone()) {
    user.Set("social_network_data", std::move(links));
  }
  user.Set("first_session", player->firstSession);
  user.Set("data_save_time", player->saveTime);
  TellClan(call, user);
  TellAttribution(call, user);
  return user;
}

const AddRoutes loginRoutes{{"User/Register", Register, false},
                            {"User/Login", Login, false},
                            {"GameData/Refresh", RefreshGameData}};

}  // namespace ambervine::server
