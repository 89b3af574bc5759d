#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/storage/files.h"

namespace ambervine::server {

struct GameServerOptions {
  Path database;                      // in memory when it is empty
  Path contentFolder = "content";     // with game/ and, maybe, server/; see `GameData`
  std::string signingKey;             // that requests must be signed with
  float requiredVersion = 0;          // older clients are told to update
  int port = 0;                       // any free one
  std::function<int()> now;           // Unix seconds; the machine's clock when it is empty
  std::optional<std::uint64_t> seed;  // of what is drawn; without it nobody can tell in advance
  /// A player whose records were lost may log in with his id, for a server of one's own.
  bool bringsPlayersBack = false;
  /// Packs for real money are given to whoever says that he has paid: for tests and for practice.
  bool sellsWithoutProof = false;
};

/// A small game server for development and tests: real HTTP on the loopback address, with its
/// records in SQLite. It answers the requests that the client makes (`routes.h`), and refuses what
/// is signed wrongly, too old, or sent with a session that is over.
class GameServer {
 public:
  explicit GameServer(GameServerOptions options);
  ~GameServer();
  GameServer(const GameServer&) = delete;
  GameServer& operator=(const GameServer&) = delete;

  /// The address that client settings begin with: "http://127.0.0.1:port/secret/". Only who was
  /// told it is answered.
  std::string Address() const;
  std::string BucketAddress() const { return Address() + "bucket/"; }
  std::string GeoIpAddress() const { return Address() + "geoip"; }

 private:
  struct State;
  std::unique_ptr<State> _state;
};

}  // namespace ambervine::server
