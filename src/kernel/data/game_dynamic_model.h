#pragma once

#include <string>
#include <vector>

#include "kernel/data/game_variable_model.h"
#include "kernel/data/record_table.h"
#include "kernel/data/records/game_records.h"
#include "kernel/data/records/inbox_model.h"
#include "kernel/data/records/player_records.h"
#include "kernel/data/records/shop_records.h"

namespace ambervine::kernel {

/// What the server keeps of the player, by kind and id, and the remote game variables. One shared
/// instance: every reply with a member "dynamicData" is read onto it. The server is its only
/// source; it is never saved. Records keep their identity while replies update them.
///
/// Each kind of record is a public table: `items.Get(id)` is the record or null, `items.Put(id,
/// item)`, `items.erase(id)` and `items.size()` do what they say, and `ToJson(items)` gives all of
/// it, to whoever includes `kernel/data/record_table_fields.h`.
class GameDynamicModel {
 public:
  GameDynamicModel();
  virtual ~GameDynamicModel() = default;
  GameDynamicModel(const GameDynamicModel&) = delete;
  GameDynamicModel& operator=(const GameDynamicModel&) = delete;

  static constexpr const char* kMainPlayer = "MAIN_PLAYER";
  std::string main_player_id = kMainPlayer;
  RecordTable<PlayerDynamicModel> players{TableReading::Merge};
  RecordTable<CharacterDynamicModel> characters{TableReading::Merge};
  RecordTable<ItemDynamicModel> items{TableReading::Merge};
  RecordTable<BuildingDynamicModel> buildings{TableReading::Merge};
  RecordTable<InventoryDynamicModel> inventories{TableReading::Merge};
  RecordTable<ProgressDynamicModel> progress{TableReading::Merge};  // by template id
  RecordTable<QuestDynamicModel> quests{TableReading::Merge};
  RecordTable<QuestGroupDynamicModel> questGroups{TableReading::Merge};
  RecordTable<StatisticsDynamicModel> statistics{TableReading::Merge};
  RecordTable<SaleDynamicModel> sales{TableReading::Replace};
  RecordTable<IncrementalSaleDynamicModel> incrementalSales{TableReading::Replace};
  RecordTable<ChestDynamicModel> playerChests{TableReading::Merge};
  RecordTable<ChestDynamicModel> freeChests{TableReading::Merge};
  RecordTable<GameVariableModel> gameVariables{TableReading::Merge};
  std::shared_ptr<InBoxModel> inbox;
  std::shared_ptr<FriendModel> friends;
  std::shared_ptr<SuggestedFriendsModel> suggested_friends;

  /// The ids of all characters, without the one that every player starts with.
  std::vector<std::string> Characters() const;
  CharacterDynamicModel* GetMainCharacter() const { return characters.Get(main_player_id); }
  InventoryDynamicModel* GetInventoryByTemplateId(const std::string& templateId) const;
  /// -1 when there is no such progress.
  int GetProgressLevel(const std::string& templateId) const;
  /// Empties the tables and the variables.
  virtual void Clear();

  // Remote game variables: the value, or the default when there is none that can be read.
  std::int64_t GetVariableLong(const std::string& name, std::int64_t defaultValue) const;
  std::string GetVariableString(const std::string& name, const std::string& defaultValue) const;
  DateTime GetVariableDateTime(const std::string& name, DateTime defaultValue) const;
  double GetVariableDouble(const std::string& name, double defaultValue) const;
  std::shared_ptr<const Picture> GetVariableSprite(
      const std::string& name, std::shared_ptr<const Picture> defaultValue) const;
  const RecordTable<GameVariableModel>& GetGameVariables() const { return gameVariables; }
  std::vector<GameVariableModel*> GetVariablesStartingWith(const std::string& prefix) const;
};
RECORD(GameDynamicModel);

}  // namespace ambervine::kernel
