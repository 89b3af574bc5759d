#pragma once

#include <optional>
#include <string>

#include "engine/storage/files.h"

struct sqlite3;

namespace ambervine::server {

struct PlayerRow {
  std::string id;
  std::string nick;
  std::string device;
  int firstSession = 0;  // Unix seconds
  int lastSession = 0;
  int saveTime = 0;  // of the stored save; 0: none
};

enum class SessionState { Valid, Replaced, Unknown };

/// The server's records. Not safe for several threads at once.
class Database {
 public:
  /// In memory when the path is empty or can't be used. A damaged file is set aside.
  explicit Database(const Path& file);
  ~Database();
  Database(const Database&) = delete;
  Database& operator=(const Database&) = delete;

  /// A new player; ids count up behind the prefix.
  PlayerRow AddPlayer(const std::string& prefix, const std::string& device, int now);
  std::optional<PlayerRow> FindPlayer(const std::string& id);
  void SetNick(const std::string& playerId, const std::string& nick);
  void SetLastSession(const std::string& playerId, int now);

  /// Ends the player's other sessions.
  void AddSession(const std::string& session, const std::string& playerId);
  /// The player of a session, also of one that another has replaced.
  SessionState FindSession(const std::string& session, std::string& playerId);

  void StoreSave(const std::string& playerId, const std::string& name, const std::string& body,
                 int time);
  std::optional<std::string> FindSave(const std::string& playerId, const std::string& name);

 private:
  class Statement;
  /// Answers with SQLite's result code.
  int Open(const std::string& name);
  sqlite3* _database = nullptr;
};

}  // namespace ambervine::server
