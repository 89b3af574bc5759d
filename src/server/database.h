#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/records/value.h"
#include "server/storage.h"

namespace ambervine::server {

struct PlayerRow {
  std::string id;
  std::string nick;
  std::string device;
  int firstSession = 0;  // Unix seconds
  int lastSession = 0;
  int saveTime = 0;  // of the stored save; 0: none
};

/// The players, and what the server keeps of each.
class Database : public Storage {
 public:
  using Storage::Storage;

  /// A new player; ids count up behind the prefix.
  PlayerRow AddPlayer(const std::string& prefix, const std::string& device, int now);
  /// A player whose records were lost: he stays who he is. None when the id isn't one of these.
  std::optional<PlayerRow> BringBack(const std::string& prefix, const std::string& id, int now);
  std::optional<PlayerRow> FindPlayer(const std::string& id);
  /// Empty when there is none.
  std::string LastPlayerWithSave();
  /// Two players never have one nick.
  std::optional<PlayerRow> FindPlayerByNick(const std::string& nick);
  /// In the order in which they registered.
  std::vector<std::string> PlayerIds();
  void SetNick(const std::string& playerId, const std::string& nick);
  void SetFirstSession(const std::string& playerId, int time);
  void SetLastSession(const std::string& playerId, int now);

  void StoreSave(const std::string& playerId, const std::string& name, const std::string& body,
                 int time);
  std::optional<std::string> FindSave(const std::string& playerId, const std::string& name);

  /// None when there is nothing of that name.
  Value FindData(const std::string& playerId, const std::string& name);
  /// Everything that is kept under a name, by whom it belongs to.
  Value AllData(const std::string& name);
  void StoreData(const std::string& playerId, const std::string& name, const Value& value);
  /// Counts up with each `StoreData`.
  int Changes() const { return _changes; }

  /// What a player was answered. The last ones of each player are kept.
  void KeepAnswer(const std::string& playerId, const std::string& requestId, const Value& answer);
  std::optional<Value> FindAnswer(const std::string& playerId, const std::string& requestId);

 private:
  PlayerRow Add(int number, const std::string& id, const std::string& device, int now);

  int _changes = 0;
};

}  // namespace ambervine::server
