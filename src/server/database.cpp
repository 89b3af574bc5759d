#include "server/database.h"

#include <stdexcept>
#include <string_view>
#include <utility>

#include <sqlite3.h>

#include "engine/base/log.h"

namespace ambervine::server {

/// One prepared statement, used once.
class Database::Statement {
 public:
  Statement(sqlite3* database, const char* sql) : _database(database) {
    if (sqlite3_prepare_v2(database, sql, -1, &_statement, nullptr) != SQLITE_OK) Fail();
  }
  ~Statement() { sqlite3_finalize(_statement); }
  Statement(const Statement&) = delete;
  Statement& operator=(const Statement&) = delete;

  Statement& Bind(const std::string& text) {
    sqlite3_bind_text(_statement, ++_bound, text.data(), static_cast<int>(text.size()),
                      SQLITE_TRANSIENT);
    return *this;
  }
  Statement& Bind(int number) {
    sqlite3_bind_int(_statement, ++_bound, number);
    return *this;
  }
  /// Answers whether there is a row (more).
  bool Step() {
    int result = sqlite3_step(_statement);
    if (result != SQLITE_ROW && result != SQLITE_DONE) Fail();
    return result == SQLITE_ROW;
  }
  std::string Text(int column) const {
    auto* text = reinterpret_cast<const char*>(sqlite3_column_text(_statement, column));
    return text ? std::string(text,
                              static_cast<std::size_t>(sqlite3_column_bytes(_statement, column)))
                : std::string();
  }
  int Number(int column) const { return sqlite3_column_int(_statement, column); }

 private:
  [[noreturn]] void Fail() const { throw std::runtime_error(sqlite3_errmsg(_database)); }
  sqlite3* _database;
  sqlite3_stmt* _statement = nullptr;
  int _bound = 0;
};

Database::Database(const Path& file) {
  if (file.empty()) {
    Open(":memory:");
    return;
  }
  std::error_code error;
  std::filesystem::create_directories(file.parent_path(), error);
  int result = Open(file.string());
  if (result == SQLITE_NOTADB || result == SQLITE_CORRUPT) {
    SetAside(file);
    for (const char* part : {"-wal", "-shm"}) {
      std::filesystem::remove(file.string() + part, error);
    }
    result = Open(file.string());
  }
  if (result == SQLITE_OK) return;
  Log::Error("Unable to use the server's records: " + std::string(sqlite3_errstr(result)));
  Open(":memory:");
}

int Database::Open(const std::string& name) {
  sqlite3_close(std::exchange(_database, nullptr));
  int result = sqlite3_open(name.c_str(), &_database);
  sqlite3_busy_timeout(_database, 5000);  // another program may be writing
  for (const char* sql :
       {"PRAGMA journal_mode = WAL",
        "CREATE TABLE IF NOT EXISTS players (number INTEGER PRIMARY KEY, id TEXT UNIQUE, nick "
        "TEXT, device TEXT, first_session INTEGER, last_session INTEGER)",
        "CREATE TABLE IF NOT EXISTS sessions (session TEXT PRIMARY KEY, player TEXT, "
        "is_replaced INTEGER DEFAULT 0)",
        "CREATE TABLE IF NOT EXISTS saves (player TEXT, name TEXT, body TEXT, time INTEGER, "
        "PRIMARY KEY (player, name))"}) {
    if (result == SQLITE_OK) result = sqlite3_exec(_database, sql, nullptr, nullptr, nullptr);
  }
  if (result != SQLITE_OK) return result;
  auto tell = [](void* isWhole, int, char** values, char**) {
    *static_cast<bool*>(isWhole) = values[0] && std::string_view(values[0]) == "ok";
    return 0;
  };
  bool isWhole = false;
  result = sqlite3_exec(_database, "PRAGMA quick_check(1)", tell, &isWhole, nullptr);
  return result == SQLITE_OK && !isWhole ? SQLITE_CORRUPT : result;
}

Database::~Database() {
  sqlite3_close(_database);
}

PlayerRow Database::AddPlayer(const std::string& prefix, const std::string& device, int now) {
  Statement(_database, "INSERT INTO players (device, first_session, last_session) VALUES (?, ?, ?)")
      .Bind(device)
      .Bind(now)
      .Bind(now)
      .Step();
  auto number = static_cast<int>(sqlite3_last_insert_rowid(_database));
  PlayerRow row{prefix + std::to_string(100000 + number),
                "Chef" + std::to_string(number),
                device,
                now,
                now,
                0};
  Statement(_database, "UPDATE players SET id = ?, nick = ? WHERE number = ?")
      .Bind(row.id)
      .Bind(row.nick)
      .Bind(number)
      .Step();
  return row;
}

std::optional<PlayerRow> Database::FindPlayer(const std::string& id) {
  Statement found(_database,
                  "SELECT id, nick, device, first_session, last_session, "
                  "(SELECT MAX(time) FROM saves WHERE player = id) FROM players WHERE id = ?");
  if (!found.Bind(id).Step()) return std::nullopt;
  return PlayerRow{found.Text(0),   found.Text(1),   found.Text(2),
                   found.Number(3), found.Number(4), found.Number(5)};
}

void Database::SetNick(const std::string& playerId, const std::string& nick) {
  Statement(_database, "UPDATE players SET nick = ? WHERE id = ?").Bind(nick).Bind(playerId).Step();
}

void Database::SetLastSession(const std::string& playerId, int now) {
  Statement(_database, "UPDATE players SET last_session = ? WHERE id = ?")
      .Bind(now)
      .Bind(playerId)
      .Step();
}

void Database::AddSession(const std::string& session, const std::string& playerId) {
  Statement(_database, "UPDATE sessions SET is_replaced = 1 WHERE player = ?")
      .Bind(playerId)
      .Step();
  Statement(_database, "INSERT INTO sessions (session, player) VALUES (?, ?)")
      .Bind(session)
      .Bind(playerId)
      .Step();
}

SessionState Database::FindSession(const std::string& session, std::string& playerId) {
  Statement found(_database, "SELECT player, is_replaced FROM sessions WHERE session = ?");
  if (!found.Bind(session).Step()) return SessionState::Unknown;
  playerId = found.Text(0);
  return found.Number(1) ? SessionState::Replaced : SessionState::Valid;
}

void Database::StoreSave(const std::string& playerId, const std::string& name,
                         const std::string& body, int time) {
  Statement(_database,
            "INSERT OR REPLACE INTO saves (player, name, body, time) VALUES (?, ?, ?, ?)")
      .Bind(playerId)
      .Bind(name)
      .Bind(body)
      .Bind(time)
      .Step();
}

std::optional<std::string> Database::FindSave(const std::string& playerId,
                                              const std::string& name) {
  Statement found(_database, "SELECT body FROM saves WHERE player = ? AND name = ?");
  if (!found.Bind(playerId).Bind(name).Step()) return std::nullopt;
  return found.Text(0);
}

}  // namespace ambervine::server
