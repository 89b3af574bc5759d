#include "server/storage.h"

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <functional>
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

bool IsMissing(const Path& file) {
  std::error_code error;
  return std::filesystem::status(file, error).type() == std::filesystem::file_type::not_found;
}

/// The file may be whole, but can't be read for now.
bool IsRefusal(int code) {
  switch (code & 0xff) {
    case SQLITE_PERM:
    case SQLITE_BUSY:
    case SQLITE_LOCKED:
    case SQLITE_NOMEM:
    case SQLITE_READONLY:
    case SQLITE_CANTOPEN:
      return true;
    default:
      return false;
  }
}

/// Earlier versions worked in the file itself. When they were killed, this was left beside it.
constexpr const char* kLogs[] = {"-wal", "-journal"};

bool HasLog(const Path& file) {
  return std::ranges::any_of(kLogs,
                             [&](const char* log) { return !IsMissing(file.string() + log); });
}

/// With what its log adds. Only that may need to write something.
sqlite3* OpenAsItStands(const Path& file) {
  std::string uri = "file:";
  for (char letter : file.string()) {
    bool isSpecial = letter == '%' || letter == '?' || letter == '#';
    uri += isSpecial ? "%" + crypto::ToHex({&letter, 1}) : std::string(1, letter);
  }
  uri += HasLog(file) ? "?vfs=unix-none" : "?immutable=1";
  sqlite3* database = nullptr;
  sqlite3_open_v2(uri.c_str(), &database, SQLITE_OPEN_READWRITE | SQLITE_OPEN_URI, nullptr);
  Execute(database, "PRAGMA locking_mode = EXCLUSIVE");  // else it needs an index in a file
  return database;
}

/// Whole, and somebody's.
bool AreRecords(const Path& file) {
  sqlite3* there = OpenAsItStands(file);
  std::string state, players;
  bool are = Ask(there, "PRAGMA integrity_check(1)", state) == SQLITE_OK && state == "ok" &&
             Ask(there, "SELECT COUNT(*) FROM players", players) == SQLITE_OK;
  sqlite3_close(there);
  return are;
}

/// Writes all records of one over those of the other, or none. Answers with SQLite's result code.
int Copy(sqlite3* from, sqlite3* to) {
  sqlite3_backup* backup = sqlite3_backup_init(to, "main", from, "main");
  if (!backup) return SQLITE_CANTOPEN;  // one of them is no file that could be opened
  int result = sqlite3_backup_step(backup, -1);
  int end = sqlite3_backup_finish(backup);
  return result == SQLITE_DONE ? end : result;
}

/// What a file with these records consists of, also in the middle of a transaction.
std::string BytesOf(sqlite3* database) {
  sqlite3_int64 size = 0;
  unsigned char* bytes = sqlite3_serialize(database, "main", &size, 0);
  if (!bytes) throw StorageError(sqlite3_errmsg(database), SQLITE_NOMEM);
  std::string copy(reinterpret_cast<char*>(bytes), static_cast<std::size_t>(size));
  sqlite3_free(bytes);
  // Records from a file with a log say that there is one.
  constexpr std::size_t writerAt = 18, readerAt = 19;
  copy[writerAt] = copy[readerAt] = 1;
  return copy;
}

std::size_t HashOf(const std::string& bytes) {
  return std::hash<std::string>()(bytes);
}

/// A whole copy for when the file is damaged or missing.
Path KeptOf(const Path& file) {
  return file.string() + ".kept";
}

}  // namespace

Storage::Storage(Path file) : _file(std::move(file)) {
  Load();
}

Storage::~Storage() {
  Guarded("The end of the server's records", [this] { LookAfterFile(); });
  sqlite3_close(_database);
}

void Storage::KeepCopy() const {
  if (_file.empty() || !_database || !IsLasting()) return;
  std::string bytes = BytesOf(_database);
  if (ReadFile(KeptOf(_file)) != bytes) WriteFile(KeptOf(_file), bytes);
}

void Storage::Load() {
  // What he had at the last start or end, rather than nothing.
  for (const Path& file : {_file, KeptOf(_file)}) {
    int result = _file.empty() ? SQLITE_EMPTY : Read(file);
    if (result == SQLITE_OK) break;
    if (result == SQLITE_EMPTY) continue;
    std::string reason = sqlite3_errstr(result);
    if (IsRefusal(result)) {
      if (std::exchange(_problem, reason) == reason) return;
      return Log::Error("The server's records can't be read for now: " + reason);
    }
    Log::Error("The server's records are unreadable: " + reason);
    SetAside(file);
  }
  _problem.clear();
  if (!_database) {
    sqlite3_open(":memory:", &_database);
    Update();
  }
  LookAfterFile();
}

/// SQLITE_EMPTY when somebody has removed or emptied the file.
int Storage::Read(const Path& file) {
  auto bytes = ReadFile(file);
  if (!bytes && IsUnreadableForNow(errno)) return SQLITE_CANTOPEN;
  if (bytes ? bytes->empty() : IsMissing(file)) return SQLITE_EMPTY;
  if (!bytes) return SQLITE_IOERR;
  sqlite3* source = OpenAsItStands(file);
  sqlite3_open(":memory:", &_database);
  int result = Copy(source, _database);
  sqlite3_close(source);
  if (result == SQLITE_OK) result = Update();
  if (result != SQLITE_OK) sqlite3_close(std::exchange(_database, nullptr));
  return result;
}

/// Only what is whole.
int Storage::Update() {
  std::string state, version;
  int result = Ask(_database, "PRAGMA integrity_check(1)", state);
  if (result == SQLITE_OK && state != "ok") result = SQLITE_CORRUPT;
  if (result == SQLITE_OK) result = Ask(_database, "PRAGMA user_version", version);
  auto next = static_cast<std::size_t>(std::atoi(version.c_str()));
  for (; result == SQLITE_OK && next < std::size(kSteps); ++next) {
    result = Execute(_database, "BEGIN;" + std::string(kSteps[next]) + ";PRAGMA user_version = " +
                                    std::to_string(next + 1) + ";COMMIT");
  }
  return result == SQLITE_OK ? Execute(_database, kCheck) : result;
}

/// Such as an older copy that is put back during play.
void Storage::KeepForeign() const {
  if (!_written) return;  // it was read from there
  auto there = ReadFile(_file);
  if (!there || HashOf(*there) == _written || !AreRecords(_file)) return;
  WriteFile(_file.string() + ".replaced", *there);
}

void Storage::Write() {
  if (_file.empty()) return;
  KeepForeign();
  const std::string bytes = BytesOf(_database);
  // An old log would be taken for the new file's. At any moment there is a whole copy.
  const bool hasLog = HasLog(_file), isFree = !hasLog || WriteFile(KeptOf(_file), bytes);
  if (hasLog && isFree) {
    std::error_code error;
    for (const char* part : {"", "-wal", "-journal", "-shm"}) {
      std::filesystem::remove(_file.string() + part, error);
    }
  }
  const std::string reason = isFree && WriteFile(_file, bytes) ? "" : std::strerror(errno);
  const std::string before = std::exchange(_problem, reason);
  if (reason.empty()) _written = HashOf(bytes);
  if (reason == before) return;
  if (reason.empty()) return Log::Info("The server's records are in their file again.");
  Log::Error("The server's records can't be written. Until then they are kept in memory only: " +
             reason);
}

void Storage::LookAfterFile() {
  if (!_database) return Load();
  if (_file.empty()) return;
  const std::string bytes = BytesOf(_database);
  if (!IsLasting() || ReadFile(_file) != bytes) {
    Write();
  } else {
    _written = HashOf(bytes);
  }
  KeepCopy();
}

void Storage::Run(const std::function<void()>& work) {
  if (!IsLasting()) LookAfterFile();
  if (!_database) throw StorageError("The records can't be read: " + _problem, SQLITE_CANTOPEN);
  auto execute = [this](const char* sql) {
    int result = Execute(_database, sql);
    if (result != SQLITE_OK) throw StorageError(sqlite3_errmsg(_database), result);
  };
  while (true) {
    const bool wasLasting = IsLasting();
    const int changes = sqlite3_total_changes(_database);
    execute("BEGIN");
    try {
      work();
      if (sqlite3_total_changes(_database) != changes) Write();
    } catch (...) {
      Execute(_database, "ROLLBACK");
      throw;
    }
    if (IsLasting() || !wasLasting) return execute("COMMIT");
    execute("ROLLBACK");  // it may answer otherwise now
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
