#pragma once

#include <string>

#include "engine/records/value.h"
#include "engine/storage/files.h"

namespace ambervine::server {

/// The tables that designers author: those of game/, which every client gets as one bundle, and
/// those of server/, which stay here.
class GameData {
 public:
  static constexpr const char* kBundleName = "gamedata.json";

  explicit GameData(Path contentFolder);
  /// Reads the tables again when a file has changed. Those before stay when one can't be read: what
  /// players have would be taken for something that the game no longer knows.
  void Refresh();
  /// Else nobody can play.
  bool HasTables() const { return !_tables.IsNone(); }

  /// {"gameData": {"zones": {...}, ...}}
  const std::string& Bundle() const { return _bundle; }
  const std::string& Checksum() const { return _checksum; }
  const Value& Tables() const { return _tables["gameData"]; }
  const Value& Table(std::string_view name) const { return Tables()[name]; }
  /// None when there is no such file in server/.
  const Value& ServerTable(std::string_view name) const { return _serverTables[name]; }

 private:
  std::string StateOfFiles() const;

  Path _game, _server;
  std::string _state;
  std::string _bundle, _checksum;
  Value _tables, _serverTables;
};

}  // namespace ambervine::server
