#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "kernel/data/record_table.h"
#include "kernel/data/records/game_records.h"
#include "kernel/data/records/player_records.h"
#include "kernel/data/records/shop_records.h"

namespace ambervine {
class Assets;
class Container;
class Preferences;
}  // namespace ambervine

namespace ambervine::core {
class IAnalyticsProvider;
}

namespace ambervine::kernel {

class ISecuritySigner;

/// Everything that the game reads and never changes, by kind and id: the tables of the data bundle
/// that a login names. Empty until then. Domains add tables of their own with `GAME_TABLE`.
///
/// `Get...` gives an id's record, or null after a report to analytics. The tables are public:
/// `inApps.Put(id, pack)` and, with `kernel/data/record_table_fields.h`, `ToJson(inApps)`.
class GameStaticModel {
 public:
  GameStaticModel() = default;
  virtual ~GameStaticModel() = default;
  GameStaticModel(const GameStaticModel&) = delete;
  GameStaticModel& operator=(const GameStaticModel&) = delete;

  Table<std::string, std::string> crcList;
  RecordTable<InAppStaticModel> inApps;
  RecordTable<InGameStaticModel> inGames;
  RecordTable<ResourceStaticModel> resources;
  RecordTable<CharacterStaticModel> characters;
  RecordTable<LevelingStaticModel> leveling;
  RecordTable<ItemStaticModel> items;
  RecordTable<BuildingStaticModel> buildings;
  RecordTable<InventoryStaticModel> inventories;
  RecordTable<ConfigurationStaticModel> config;  // one entry, "config"
  RecordTable<GachaSpinStaticModel> spins;
  RecordTable<BundleModel> bundles;
  RecordTable<ArenaStaticModel> arenas;
  RecordTable<QuestGroupStaticModel> questGroups;
  RecordTable<QuestStaticModel> quests;
  RecordTable<ChestStaticModel> chests;

  /// Where a domain's table is held; empty at first.
  std::shared_ptr<void>& FindTable(std::string_view name) { return _tables[name]; }

  /// The id of the player who registered on this device; empty before that.
  std::string LocalUserId() const;
  void SetLocalUserId(const std::string& id);
  /// Somebody has taken the id away since the program began: it wasn't lost.
  bool IsNewPlayerWanted() const { return _isNewPlayerWanted; }

  std::string GetCrc(const std::string& id) const;
  std::shared_ptr<InAppStaticModel> GetInApp(const std::string& id) const;
  std::shared_ptr<InGameStaticModel> GetInGame(const std::string& id) const;
  std::shared_ptr<ResourceStaticModel> GetResource(const std::string& id) const;
  std::shared_ptr<CharacterStaticModel> GetCharacter(const std::string& id) const;
  const RecordTable<LevelingStaticModel>& GetLeveling() const { return leveling; }
  std::shared_ptr<ItemStaticModel> GetItem(const std::string& id) const;
  std::shared_ptr<BuildingStaticModel> GetBuilding(const std::string& id) const;
  std::shared_ptr<InventoryStaticModel> GetInventory(const std::string& id) const;
  std::shared_ptr<ConfigurationStaticModel> GetConfiguration() const;
  std::shared_ptr<GachaSpinStaticModel> GetGachaSpin(const std::string& id) const;
  std::shared_ptr<BundleModel> GetBundleModel(const std::string& id) const;
  std::shared_ptr<ArenaStaticModel> GetArena(const std::string& id) const;
  std::shared_ptr<QuestStaticModel> GetQuest(const std::string& id) const;
  std::shared_ptr<QuestGroupStaticModel> GetQuestGroup(const std::string& id) const;
  std::shared_ptr<ChestStaticModel> GetChest(const std::string& id) const;

  std::vector<ResourceStaticModel*> GetResourcesArray() const;
  /// The first resource that is marked as premium; empty when none is.
  std::string GetPremiumResourceId() const;
  /// Empties every table, those of the domains too.
  void Clear();
  /// Whether everything is there without which no game can start.
  bool CanBePlayed() const { return !resources.empty(); }

  /// Reads a bundle's text onto what is to be filled. Throws `JsonError`.
  using FillBundle = std::function<void(const std::string& text)>;
  /// Takes the bundle from the copy that came with the program or from that of an earlier download,
  /// if one has the checksum. Answers whether it was read.
  bool UseBundleInCache(const FillBundle& fill, const std::string& bundleName,
                        const std::string& crc);
  /// Takes a bundle that was downloaded and keeps it for the next starts. Answers false, and
  /// changes nothing, when its text has another checksum or can't be read.
  bool SetAndSave(const FillBundle& fill, const std::string& bundleName, const std::string& crc,
                  const std::string& content);

 protected:
  /// Reports an id that a table lacks.
  void SendMissingDefinitionError(const std::string& type, const std::string& id) const;

 private:
  template <class T>
  std::shared_ptr<T> Look(const RecordTable<T>& table, const char* type,
                          const std::string& id) const;
  bool Set(const FillBundle& fill, const std::string& text) const;

  std::unordered_map<std::string_view, std::shared_ptr<void>> _tables;
  Inject<Preferences> _preferences;
  bool _isNewPlayerWanted = false;
  Inject<Assets> _assets;
  Inject<ISecuritySigner> _signer;
  Inject<core::IAnalyticsProvider> _analyticsProvider;
};
RECORD(GameStaticModel);

/// Binds the tables of the game data, once the container or its parent has the data themselves.
struct GameTablesInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::kernel
