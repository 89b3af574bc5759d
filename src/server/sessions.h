#pragma once

#include <map>
#include <string>

#include "engine/crypto/crypto.h"

namespace ambervine::server {

enum class SessionState { Valid, Replaced, Unknown };

/// Who is logged in. A player has one session at a time; the last one counts.
class Sessions {
 public:
  std::string Begin(const std::string& playerId) {
    std::string session = crypto::ToHex(crypto::RandomBytes(16));
    _players[session] = playerId;
    _current[playerId] = session;
    return session;
  }
  SessionState Find(const std::string& session, std::string& playerId) const {
    auto found = _players.find(session);
    if (found == _players.end()) return SessionState::Unknown;
    playerId = found->second;
    return _current.at(playerId) == session ? SessionState::Valid : SessionState::Replaced;
  }

 private:
  std::map<std::string, std::string> _players;  // by session
  std::map<std::string, std::string> _current;  // sessions by player
};

}  // namespace ambervine::server
