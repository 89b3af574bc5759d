#pragma once

#include <map>
#include <string>

#include "engine/records/value.h"
#include "kernel/server/error_codes.h"

namespace ambervine::server {

class Database;
class GameData;
class Sessions;
struct GameServerOptions;

using kernel::ErrorCodes;

/// One request that the game has made, and what it is answered from. Everything that it writes is
/// stored together, or not at all.
struct Call {
  const Value& data;     // what was sent
  std::string playerId;  // empty where no session is needed
  int now;               // Unix seconds
  Database& database;
  GameData& gameData;
  Sessions& sessions;
  const GameServerOptions& options;
};

struct Route {
  Value (*answer)(Call&);
  bool needsSession = true;
};
/// By the path below "index.php/", without a first "/".
using Routes = std::map<std::string, Route, std::less<>>;

void AddLoginRoutes(Routes& routes);
void AddSaveRoutes(Routes& routes);
void AddUserRoutes(Routes& routes);
void AddQuestRoutes(Routes& routes);
void AddTokenEntityRoutes(Routes& routes);

Value Ok();
Value Refuse(int errorCode);
/// A success that brings the player's record up to date.
Value OkWithPlayer(Call& call);
/// The record as the client keeps it: `UserModel`.
Value PlayerRecord(Call& call);

}  // namespace ambervine::server
