#pragma once

#include <functional>
#include <optional>
#include <stdexcept>
#include <string>

#include "engine/storage/files.h"

struct sqlite3;
struct sqlite3_stmt;

namespace ambervine::server {

struct StorageError : std::runtime_error {
  StorageError(const std::string& what, int code) : std::runtime_error(what), code(code) {}
  int code;  // SQLite's
};

/// The server's records: tables in memory, and a file that is written whole whenever they have
/// changed. The tables have a version, and each start brings older ones up to date. Not safe for
/// several threads at once.
class Storage {
 public:
  /// In memory only when the path is empty. A file that can't be understood is set aside.
  explicit Storage(Path file);
  ~Storage();
  Storage(const Storage&) = delete;
  Storage& operator=(const Storage&) = delete;

  /// Does the work whole or not at all, and returns when it is on the disk. When that refuses
  /// (read-only, full), the work is done again, knowing it, and the records stay in memory until it
  /// accepts them. Throws while there is a file that can't be read for now: without its records,
  /// every answer would be wrong.
  void Run(const std::function<void()>& work);
  /// To be called now and then. Writes the file when it hasn't all records: the disk has refused
  /// them, or somebody has removed or overwritten it. Other records that he has put there are kept
  /// as "<name>.replaced". A copy for when the file is damaged or missing is "<name>.kept".
  void LookAfterFile();
  /// False while the records are in memory only because the disk refuses.
  bool IsLasting() const { return _problem.empty(); }

  /// One statement, used once.
  class Statement {
   public:
    Statement(Storage& storage, const char* sql);
    ~Statement();
    Statement(const Statement&) = delete;
    Statement& operator=(const Statement&) = delete;

    Statement& Bind(const std::string& text);
    Statement& Bind(int number);
    /// Answers whether there is a row (more).
    bool Step();
    std::string Text(int column) const;
    int Number(int column) const;

   private:
    sqlite3* _database;
    sqlite3_stmt* _statement = nullptr;
    int _bound = 0;
  };

 private:
  void Load();
  /// Both answer with SQLite's result code.
  int Read(const Path& file);
  int Update();
  void Write();
  void KeepForeign() const;
  void KeepCopy() const;

  Path _file;                           // empty: in memory only
  sqlite3* _database = nullptr;         // null while the file can't be read
  std::string _problem;                 // why the records aren't in their file
  std::optional<std::size_t> _written;  // the hash of what was last seen or put there
};

}  // namespace ambervine::server
