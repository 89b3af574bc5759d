#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/random.h"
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
  Random& random;
};

struct Route {
  std::string_view name;  // the path below "index.php/", without a first "/"
  Value (*answer)(Call&);
  bool needsSession = true;
};

/// The routes of a file, at its end; the server finds them there:
///
///     const AddRoutes jarRoutes{{"TipJar/Buy", BuyJar}, {"TipJar/Sell", SellJar}};
struct AddRoutes {
  AddRoutes(std::initializer_list<Route> routes);
};
std::vector<Route>& AllRoutes();

Value Ok();
Value Refuse(int errorCode);
/// A success that brings the player's record up to date.
Value OkWithPlayer(Call& call);
/// The record as the client keeps it: `UserModel`.
Value PlayerRecord(Call& call);

}  // namespace ambervine::server
