/*
 * Loads the JSON tables of two folders into memory and notices when their files change. Refresh
 * compares a text made of the files' names, write times and sizes with that of its last attempt;
 * only when it differs are both folders parsed and the tables, bundle and checksum replaced
 * together. References to tables must not be kept across a Refresh.
 */
#include "server/game_data.h"

#include <map>
#include <optional>
#include <utility>

#include "engine/base/log.h"
#include "engine/crypto/crypto.h"
#include "engine/records/json.h"

namespace ambervine::server {

namespace {

/// None when one of them can't be read.
std::optional<Value> ReadTables(const Path& folder) {
  std::error_code error;
  // Sorted by name, so that the bundle and its checksum don't depend on the order in which the
  // folder lists its files.
  std::map<std::string, Value> tables;
  bool isWhole = true;
  for (const auto& file : std::filesystem::directory_iterator(folder, error)) {
    if (file.path().extension() != ".json") continue;
    try {
      tables[file.path().stem().string()] = FromJson<Value>(ReadFile(file.path()).value_or(""));
    } catch (const JsonError& wrong) {
      Log::Error("The game data " + file.path().string() + ": " + wrong.what());
      // The loop goes on after a broken file, so that one attempt logs all of them.
      isWhole = false;
    }
  }
  if (!isWhole) return std::nullopt;
  Value all = Value::Object();
  for (auto& [name, table] : tables) all.Set(name, std::move(table));
  return all;
}

}  // namespace

GameData::GameData(Path contentFolder)
    : _game(contentFolder / "game"), _server(contentFolder / "server") {
  Refresh();
}

std::string GameData::StateOfFiles() const {
  std::map<std::string, std::string> states;
  std::error_code error;
  for (const Path& folder : {_game, _server}) {
    for (const auto& file : std::filesystem::directory_iterator(folder, error)) {
      auto written = file.last_write_time(error).time_since_epoch().count();
      states[file.path().string()] =
          std::to_string(written) + "/" + std::to_string(file.file_size(error));
    }
  }
  // This start keeps the text from being empty, so it differs from the initial _state and the
  // first Refresh reads even empty folders.
  std::string all = "files:";
  for (const auto& [name, state] : states) all += name + "=" + state + ";";
  return all;
}

void GameData::Refresh() {
  std::string state = StateOfFiles();
  if (state == _state) return;
  // Kept before reading, so files that can't be parsed are tried and logged once, not at each
  // Refresh until somebody changes them.
  _state = std::move(state);
  std::optional<Value> game = ReadTables(_game), server = ReadTables(_server);
  if (!game || !server) return;
  _tables.Set("gameData", *std::move(game));
  _serverTables = *std::move(server);
  _bundle = ToJson(_tables);
  _checksum = crypto::Md5Hex(_bundle);
}

}  // namespace ambervine::server
