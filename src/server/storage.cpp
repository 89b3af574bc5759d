#include "server/storage.h"

#include <string_view>
#include <utility>

#include <sqlite3.h>

#include "engine/base/log.h"
#include "engine/crypto/crypto.h"

namespace ambervine::server {

namespace {

/// Each brings the tables from its index to the next version. Never change one: add another.
constexpr const char* kSteps[] = {
    // Files without a version have these tables already.
    "CREATE TABLE IF NOT EXISTS players (number INTEGER PRIMARY KEY, id TEXT UNIQUE, nick TEXT, "
    "device TEXT, first_session INTEGER, last_session INTEGER);"
    "CREATE TABLE IF NOT EXISTS saves (player TEXT, name TEXT, body TEXT, time INTEGER, "
    "PRIMARY KEY (player, name))",

    // What else a player has, as JSON. Sessions don't outlive the server; a save has a time.
    "CREATE TABLE player_data (player TEXT, name TEXT, value TEXT, PRIMARY KEY (player, name));"
    "DROP TABLE IF EXISTS sessions;"
    "UPDATE saves SET time = 1 WHERE time < 1",

    // What players were answered, by the ids of their requests.
    "CREATE TABLE answers (number INTEGER PRIMARY KEY, player TEXT, request TEXT, answer TEXT, "
    "UNIQUE (player, request))",
};

/// Fails when the tables aren't what this program reads and writes.
constexpr const char* kCheck =
    "SELECT number, id, nick, device, first_session, last_session FROM players LIMIT 0;"
    "SELECT player, name, body, time FROM saves LIMIT 0;"
    "SELECT player, name, value FROM player_data LIMIT 0;"
    "SELECT number, player, request, answer FROM answers LIMIT 0";

int Execute(sqlite3* database, const std::string& sql) {
  return sqlite3_exec(database, sql.c_str(), nullptr, nullptr, nullptr);
}

/// The first value that the statement gives.
int Ask(sqlite3* database, const char* sql, std::string& answer) {
  auto tell = [](void* text, int, char** values, char**) {
    if (values[0]) *static_cast<std::string*>(text) = values[0];
    return 0;
  };
  return sqlite3_exec(database, sql, tell, &answer, nullptr);
}

/// The file is there, but this program may not use it as it wants to, or not now.
bool IsRefusal(int code) {
  switch (code & 0xff) {
    case SQLITE_PERM:
    case SQLITE_BUSY:
    case SQLITE_LOCKED:
    case SQLITE_READONLY:
    case SQLITE_IOERR:
    case SQLITE_FULL:
    case SQLITE_CANTOPEN:
      return true;
    default:
      return false;
  }
}

/// Without its log, whoever may be writing.
sqlite3* OpenAsItStands(const Path& file) {
  std::string uri = "file:";
  for (char letter : file.string()) {
    bool isSpecial = letter == '%' || letter == '?' || letter == '#';
    uri += isSpecial ? "%" + crypto::ToHex({&letter, 1}) : std::string(1, letter);
  }
  sqlite3* database = nullptr;
  sqlite3_open_v2((uri + "?immutable=1").c_str(), &database, SQLITE_OPEN_READONLY | SQLITE_OPEN_URI,
                  nullptr);
  return database;
}

/// Needs no room on the disk, but the file for itself.
sqlite3* OpenAlone(const Path& file) {
  sqlite3* database = nullptr;
  sqlite3_open_v2(file.c_str(), &database, SQLITE_OPEN_READWRITE, nullptr);
  Execute(database, "PRAGMA locking_mode = EXCLUSIVE");
  return database;
}

/// Writes all records of one over those of the other, or none.
bool Copy(sqlite3* from, sqlite3* to) {
  sqlite3_backup* backup = sqlite3_backup_init(to, "main", from, "main");
  if (!backup) return false;
  bool isDone = sqlite3_backup_step(backup, -1) == SQLITE_DONE;
  return sqlite3_backup_finish(backup) == SQLITE_OK && isDone;
}

}  // namespace

Storage::Storage(Path file) : _file(std::move(file)) {
  std::error_code error;
  if (!_file.empty()) std::filesystem::create_directories(_file.parent_path(), error);
  int result = Open();
  if (result != SQLITE_OK && !IsRefusal(result)) {
    BeginAnew(result);
  } else if (result != SQLITE_OK) {
    GoOnInMemory(sqlite3_errmsg(_database));
  }
}

void Storage::BeginAnew(int reason) {
  Log::Error("The server's records are unreadable: " + std::string(sqlite3_errstr(reason)));
  sqlite3_close(std::exchange(_database, nullptr));
  if (!_file.empty()) SetAside(_file);
  std::error_code error;
  for (const char* part : {"-wal", "-shm"}) {
    std::filesystem::remove(_file.string() + part, error);
  }
  if (Open() != SQLITE_OK) GoOnInMemory(sqlite3_errmsg(_database));
}

Storage::~Storage() {
  GoBackToFile();
  sqlite3_close(_database);
}

int Storage::Open() {
  sqlite3_close(std::exchange(_database, nullptr));
  int result = sqlite3_open(_file.empty() ? ":memory:" : _file.c_str(), &_database);
  if (result != SQLITE_OK) return result;
  Configure();
  std::string state;
  result = Ask(_database, "PRAGMA integrity_check(1)", state);
  if (result == SQLITE_OK && state != "ok") result = SQLITE_CORRUPT;
  return result == SQLITE_OK ? Update() : result;
}

void Storage::Configure() {
  sqlite3_busy_timeout(_database, 1000);  // another program may be writing
  Execute(_database, "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL");
}

int Storage::Update() {
  std::string version;
  int result = Ask(_database, "PRAGMA user_version", version);
  for (auto next = static_cast<std::size_t>(std::atoi(version.c_str()));
       result == SQLITE_OK && next < std::size(kSteps); ++next) {
    result =
        Execute(_database, "BEGIN IMMEDIATE;" + std::string(kSteps[next]) +
                               ";PRAGMA user_version = " + std::to_string(next + 1) + ";COMMIT");
    if (result != SQLITE_OK) Execute(_database, "ROLLBACK");
  }
  return result == SQLITE_OK ? Execute(_database, kCheck) : result;
}

void Storage::GoOnInMemory(const std::string& reason) {
  Log::Error(
      "The server's records can't be written. Until they can be, they are kept in memory only: " +
      reason);
  _isLasting = false;
  sqlite3* source = std::exchange(_database, nullptr);
  const Path file = _file.empty() ? _refusedFile : _file;
  _file.clear();
  auto take = [this](sqlite3* from) {
    sqlite3_close(std::exchange(_database, nullptr));
    sqlite3_open(":memory:", &_database);
    bool isTaken = Copy(from, _database) && Update() == SQLITE_OK;
    sqlite3_close(from);
    return isTaken;
  };
  std::error_code error;
  bool isNew = std::filesystem::status(file, error).type() == std::filesystem::file_type::not_found;
  bool isTaken = take(source) || take(OpenAlone(file));
  // Fewer records than the file has never replace them.
  _refusedFile = isTaken || isNew ? file : Path();
  if (!isTaken && !take(OpenAsItStands(file))) Open();
}

/// The folder is locked for one game: what the file has, memory has too.
void Storage::GoBackToFile() {
  if (_refusedFile.empty()) return;
  sqlite3* file = nullptr;
  if (sqlite3_open(_refusedFile.c_str(), &file) != SQLITE_OK || !Copy(_database, file)) {
    sqlite3_close(file);
    return;
  }
  sqlite3_close(std::exchange(_database, file));
  Configure();
  _file = std::exchange(_refusedFile, Path());
  _isLasting = true;
  Log::Info("The server's records are in their file again.");
}

void Storage::Run(const std::function<void()>& work) {
  auto execute = [this](const char* sql) {
    int result = Execute(_database, sql);
    if (result != SQLITE_OK) throw StorageError(sqlite3_errmsg(_database), result);
  };
  GoBackToFile();
  for (bool isAgain = false;; isAgain = true) {
    int reason = SQLITE_OK;
    std::string problem;
    try {
      execute("BEGIN IMMEDIATE");
      work();
      return execute("COMMIT");
    } catch (const StorageError& error) {
      Execute(_database, "ROLLBACK");
      problem = error.what();
      reason = error.code & 0xff;
      bool isDamaged = reason == SQLITE_CORRUPT || reason == SQLITE_NOTADB;
      if (isAgain || (!isDamaged && !IsRefusal(reason))) throw;
    } catch (...) {
      Execute(_database, "ROLLBACK");
      throw;
    }
    if (IsRefusal(reason)) {
      GoOnInMemory(problem);
    } else {
      BeginAnew(reason);
    }
  }
}

// Statements

Storage::Statement::Statement(Storage& storage, const char* sql) : _database(storage._database) {
  int result = sqlite3_prepare_v2(_database, sql, -1, &_statement, nullptr);
  if (result != SQLITE_OK) throw StorageError(sqlite3_errmsg(_database), result);
}

Storage::Statement::~Statement() {
  sqlite3_finalize(_statement);
}

Storage::Statement& Storage::Statement::Bind(const std::string& text) {
  sqlite3_bind_text(_statement, ++_bound, text.data(), static_cast<int>(text.size()),
                    SQLITE_TRANSIENT);
  return *this;
}

Storage::Statement& Storage::Statement::Bind(int number) {
  sqlite3_bind_int(_statement, ++_bound, number);
  return *this;
}

bool Storage::Statement::Step() {
  int result = sqlite3_step(_statement);
  if (result == SQLITE_ROW || result == SQLITE_DONE) return result == SQLITE_ROW;
  throw StorageError(sqlite3_errmsg(_database), result);
}

std::string Storage::Statement::Text(int column) const {
  auto* text = reinterpret_cast<const char*>(sqlite3_column_text(_statement, column));
  return text
             ? std::string(text, static_cast<std::size_t>(sqlite3_column_bytes(_statement, column)))
             : std::string();
}

int Storage::Statement::Number(int column) const {
  return sqlite3_column_int(_statement, column);
}

}  // namespace ambervine::server
