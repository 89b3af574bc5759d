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

bool IsDamage(int code) {
  return (code & 0xff) == SQLITE_CORRUPT || (code & 0xff) == SQLITE_NOTADB;
}

bool IsMissing(const Path& file) {
  std::error_code error;
  return std::filesystem::status(file, error).type() == std::filesystem::file_type::not_found;
}

constexpr int kPatience = 1000;  // milliseconds, while another program is writing

/// What SQLite keeps beside the file: its log, and an index of that.
constexpr const char* kCompanions[] = {"-wal", "-shm"};

void RemoveCompanions(const Path& file) {
  std::error_code error;
  for (const char* companion : kCompanions) {
    std::filesystem::remove(file.string() + companion, error);
  }
}

/// A whole copy for when the file is damaged.
Path KeptOf(const Path& file) {
  return file.string() + ".kept";
}

int OpenFile(const Path& file, int flags, sqlite3*& database) {
  // They stay read-only when the file was so once, and then nothing can be written ever after.
  std::error_code error;
  for (const char* companion : kCompanions) {
    std::filesystem::permissions(file.string() + companion, std::filesystem::perms::owner_write,
                                 std::filesystem::perm_options::add, error);
  }
  int result = sqlite3_open_v2(file.c_str(), &database, flags, nullptr);
  sqlite3_busy_timeout(database, kPatience);
  // All pages stay in memory: they are what is left when somebody overwrites the file.
  Execute(database,
          "PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA cache_size = -65536");
  return result;
}

/// With what its log adds, and without writing anything, for which there may be no room or right.
sqlite3* OpenAsItStands(const Path& file) {
  std::string uri = "file:";
  for (char letter : file.string()) {
    bool isSpecial = letter == '%' || letter == '?' || letter == '#';
    uri += isSpecial ? "%" + crypto::ToHex({&letter, 1}) : std::string(1, letter);
  }
  uri += IsMissing(file.string() + kCompanions[0]) ? "?immutable=1" : "?vfs=unix-none";
  sqlite3* database = nullptr;
  sqlite3_open_v2(uri.c_str(), &database, SQLITE_OPEN_READONLY | SQLITE_OPEN_URI, nullptr);
  Execute(database, "PRAGMA locking_mode = EXCLUSIVE");
  return database;
}

/// Writes all records of one over those of the other, or none. Answers with SQLite's result code.
int Copy(sqlite3* from, sqlite3* to) {
  sqlite3_backup* backup = sqlite3_backup_init(to, "main", from, "main");
  if (!backup) return SQLITE_CANTOPEN;  // one of them is no file that could be opened
  int result = sqlite3_backup_step(backup, -1);
  int end = sqlite3_backup_finish(backup);
  return result == SQLITE_DONE ? end : result;
}

/// What a file with these records consists of. Empty when they can't be read.
std::string BytesOf(sqlite3* database) {
  sqlite3_int64 size = 0;
  unsigned char* bytes = sqlite3_serialize(database, "main", &size, 0);
  std::string copy(reinterpret_cast<char*>(bytes), bytes ? static_cast<std::size_t>(size) : 0);
  sqlite3_free(bytes);
  return copy;
}

}  // namespace

Storage::Storage(Path file) : _file(std::move(file)) {
  std::error_code error;
  if (!_file.empty()) std::filesystem::create_directories(_file.parent_path(), error);
  Begin();
}

Storage::~Storage() {
  LookAfterFile();
  KeepCopy();
  sqlite3_close(_database);
}

void Storage::KeepCopy() const {
  if (_file.empty() || !_database || !IsLasting()) return;
  std::string bytes = BytesOf(_database);
  if (!bytes.empty() && ReadFile(KeptOf(_file)) != bytes) WriteFile(KeptOf(_file), bytes);
}

void Storage::Begin() {
  // Somebody has removed or emptied them.
  std::error_code error;
  if (!_file.empty() && (IsMissing(_file) || std::filesystem::file_size(_file, error) == 0)) {
    if (auto kept = ReadFile(KeptOf(_file))) {
      RemoveCompanions(_file);
      WriteFile(_file, *kept);
    }
  }
  int result = Open();
  if (result == SQLITE_OK) return KeepCopy();
  IsRefusal(result) ? GoOnInMemory(sqlite3_errstr(result)) : BeginAnew(result);
}

void Storage::BeginAnew(int reason) {
  Log::Error("The server's records are unreadable: " + std::string(sqlite3_errstr(reason)));
  sqlite3_close(std::exchange(_database, nullptr));
  if (!_file.empty()) SetAside(_file);
  RemoveCompanions(_file);
  // What he had at the last start or end, rather than nothing.
  auto kept = _file.empty() ? std::nullopt : ReadFile(KeptOf(_file));
  if (kept && WriteFile(_file, *kept) && Open() == SQLITE_OK) return;
  if (kept) {
    sqlite3_close(std::exchange(_database, nullptr));
    std::error_code error;
    std::filesystem::remove(_file, error);
    RemoveCompanions(_file);
  }
  int result = Open();
  if (result != SQLITE_OK) GoOnInMemory(sqlite3_errstr(result));
}

int Storage::Open() {
  sqlite3_close(std::exchange(_database, nullptr));
  int result = _file.empty()
                   ? sqlite3_open(":memory:", &_database)
                   : OpenFile(_file, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, _database);
  if (result == SQLITE_OK) result = Update();
  if (result == SQLITE_OK) _problem.clear();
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
    result =
        Execute(_database, "BEGIN IMMEDIATE;" + std::string(kSteps[next]) +
                               ";PRAGMA user_version = " + std::to_string(next + 1) + ";COMMIT");
    if (result != SQLITE_OK) Execute(_database, "ROLLBACK");
  }
  if (result == SQLITE_OK) result = Execute(_database, kCheck);
  // This writes in any case: it shows whether the disk refuses, and from the first record in its
  // log on, SQLite knows how long the file is, also when somebody has emptied that.
  return result == SQLITE_OK ? Execute(_database, "PRAGMA user_version = " + std::to_string(next))
                             : result;
}

bool Storage::Take(sqlite3* source) {
  sqlite3_close(std::exchange(_database, nullptr));
  sqlite3_open(":memory:", &_database);
  bool isTaken = Copy(source, _database) == SQLITE_OK;
  sqlite3_close(source);
  return isTaken && Update() == SQLITE_OK;
}

void Storage::GoOnInMemory(const std::string& reason) {
  sqlite3* source = std::exchange(_database, nullptr);
  bool isThere =
      Take(source) || Take(OpenAsItStands(_file)) || (IsMissing(_file) && Update() == SQLITE_OK);
  if (!isThere) sqlite3_close(std::exchange(_database, nullptr));
  if (std::exchange(_problem, reason) == reason) return;
  Log::Error(
      "The server's records can't be " +
      std::string(isThere ? "kept in their file. Until they can be, they are kept in memory only: "
                          : "read for now: ") +
      reason);
}

/// The folder is locked for one game: what the file has, memory has too.
void Storage::GoBackToFile() {
  if (IsLasting()) return;
  if (!_database) return Begin();
  sqlite3* file = nullptr;
  auto write = [&] {
    int result = OpenFile(_file, SQLITE_OPEN_READWRITE, file);
    sqlite3_busy_timeout(file, 0);  // there is always a next time
    if (result == SQLITE_OK) result = Copy(_database, file);
    if (result != SQLITE_OK) sqlite3_close(std::exchange(file, nullptr));
    return result;
  };
  // What is no database any more is replaced by a whole one, in one step.
  if ((IsDamage(write()) || IsMissing(_file)) && WriteFile(_file, BytesOf(_database))) {
    RemoveCompanions(_file);
    write();
  }
  if (!file) return;
  sqlite3_close(std::exchange(_database, file));
  sqlite3_busy_timeout(_database, kPatience);
  _problem.clear();
  Log::Info("The server's records are in their file again.");
}

bool Storage::IsFileAsWritten() const {
  int isAnother = 0;
  sqlite3_file_control(_database, "main", SQLITE_FCNTL_HAS_MOVED, &isAnother);
  if (isAnother) return false;
  sqlite3* file = nullptr;
  sqlite3_open_v2(_file.c_str(), &file, SQLITE_OPEN_READONLY, nullptr);
  bool isSame = BytesOf(file) == BytesOf(_database);
  sqlite3_close(file);
  return isSame;
}

void Storage::LookAfterFile() {
  if (IsLasting() && !_file.empty() && !IsFileAsWritten()) {
    GoOnInMemory("their file was removed or overwritten");
  }
  GoBackToFile();
}

void Storage::Run(const std::function<void()>& work) {
  auto execute = [this](const char* sql) {
    int result = Execute(_database, sql);
    if (result != SQLITE_OK) throw StorageError(sqlite3_errmsg(_database), result);
  };
  GoBackToFile();
  for (bool isAgain = false;; isAgain = true) {
    if (!_database) throw StorageError("The records can't be read: " + _problem, SQLITE_CANTOPEN);
    int reason = SQLITE_OK;
    std::string problem;
    try {
      execute("BEGIN IMMEDIATE");
      work();
      return execute("COMMIT");
    } catch (const StorageError& error) {
      Execute(_database, "ROLLBACK");
      problem = error.what();
      reason = error.code;
      if (isAgain || (!IsDamage(reason) && !IsRefusal(reason))) throw;
    } catch (...) {
      Execute(_database, "ROLLBACK");
      throw;
    }
    IsRefusal(reason) ? GoOnInMemory(problem) : BeginAnew(reason);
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
