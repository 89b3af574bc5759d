/*
 * Holds the game's definitions in tables by id and fills them from a data bundle whose checksum is
 * checked first. A bundle comes from the built-in assets, from the copy in the preferences or from
 * a download, which then becomes that copy. Other code can add tables through a registry, and
 * these take part in describing, binding and clearing. The id of the local player is kept in the
 * same preferences.
 */
#include "kernel/data/game_static_model.h"

#include "core/analytics/analytics_provider.h"
#include "core/analytics/events.h"
#include "engine/assets/assets.h"
#include "engine/base/log.h"
#include "engine/storage/preferences.h"
#include "kernel/data/game_table.h"
#include "kernel/data/record_table_fields.h"
#include "kernel/server/security_signer.h"

namespace ambervine::kernel {

namespace {

// A static inside a function is built at its first use, so tables can register during static
// initialisation, whatever the order of the source files.
std::vector<GameTableType>& GameTables() {
  static std::vector<GameTableType> types;
  return types;
}

}  // namespace

// The constant result lets a call initialise a namespace-level variable, which is how code can
// register before main runs.
bool RegisterGameTable(const GameTableType& type) {
  GameTables().push_back(type);
  return true;
}

RECORD_DESCRIPTION(GameStaticModel) {
  ADD_RECORD_FIELDS(GameStaticModel, crcList, inApps, inGames, resources, characters, leveling,
                    items, buildings, inventories, config, spins, bundles, arenas, questGroups,
                    quests, chests)
  record.Strict();  // half a table would be worse than none
  // Covers just the tables registered by the time this runs, so registration has to come first.
  for (const GameTableType& table : GameTables()) table.describe(record);
}

void GameTablesInstaller::InstallBindings(Container& container) const {
  for (const GameTableType& table : GameTables()) table.bind(container);
}

namespace {
// Keys of the preferences.
constexpr const char* kLocalUserId = "lpid";
constexpr const char* kFormerUserIds = "lpids";  // whose gems the server may still have
constexpr const char* kBundleName = "gdbn";
constexpr const char* kBundleChecksum = "gdc";
constexpr const char* kBundleContent = "gdf";
}  // namespace

/// A broken id is one that no server knows, and not none: else the player would be a new one
/// unasked.
std::string GameStaticModel::LocalUserId() const {
  if (!_preferences->Has(kLocalUserId)) return "";
  // The number is the fallback for an id that wasn't stored as text: 42 comes back as "42".
  return _preferences->GetText(kLocalUserId, std::to_string(_preferences->GetInt(kLocalUserId)));
}
// Reads the old id before overwriting it and appends it to the former ones, separated by a space.
// Going from "7" to "9" and then to an empty id leaves "7 9" as former ids and raises the flag for
// a new player. Setting the same id again adds nothing.
void GameStaticModel::SetLocalUserId(const std::string& id) {
  std::string before = LocalUserId();
  if (!before.empty() && before != id) {
    std::string all = _preferences->GetText(kFormerUserIds);
    _preferences->SetText(kFormerUserIds, all.empty() ? before : all + " " + before);
  }
  _preferences->SetText(kLocalUserId, id);
  _isNewPlayerWanted = id.empty();
}

// Looking up

void GameStaticModel::SendMissingDefinitionError(const std::string& type,
                                                 const std::string& id) const {
  std::string message = "Missing static of type " + type + " with id " + id;
  _analyticsProvider->SendEvent(
      core::ErrorEvent("MISSING_STATIC", core::ErrorEvent::ESeverity::Critical, message));
  Log::Error(message);
}

// A miss gives null, after an error in the log and a critical analytics event, and does so again
// at each call. Use the getters built on this for ids that ought to exist, and check the result.
template <class T>
std::shared_ptr<T> GameStaticModel::Look(const RecordTable<T>& table, const char* type,
                                         const std::string& id) const {
  if (const std::shared_ptr<T>* found = table.Find(id)) return *found;
  SendMissingDefinitionError(type, id);
  return nullptr;
}

// Checksums are plain strings rather than shared records, so Look doesn't fit; a miss is reported
// the same way but gives an empty text.
std::string GameStaticModel::GetCrc(const std::string& id) const {
  if (const std::string* crc = crcList.Find(id)) return *crc;
  SendMissingDefinitionError("Crc", id);
  return {};
}
std::shared_ptr<InAppStaticModel> GameStaticModel::GetInApp(const std::string& id) const {
  return Look(inApps, "InApp", id);
}
std::shared_ptr<InGameStaticModel> GameStaticModel::GetInGame(const std::string& id) const {
  return Look(inGames, "InGame", id);
}
std::shared_ptr<ResourceStaticModel> GameStaticModel::GetResource(const std::string& id) const {
  return Look(resources, "Resource", id);
}
std::shared_ptr<CharacterStaticModel> GameStaticModel::GetCharacter(const std::string& id) const {
  return Look(characters, "Character", id);
}
std::shared_ptr<ItemStaticModel> GameStaticModel::GetItem(const std::string& id) const {
  return Look(items, "Item", id);
}
std::shared_ptr<BuildingStaticModel> GameStaticModel::GetBuilding(const std::string& id) const {
  return Look(buildings, "Building", id);
}
std::shared_ptr<InventoryStaticModel> GameStaticModel::GetInventory(const std::string& id) const {
  return Look(inventories, "Inventory", id);
}
std::shared_ptr<ConfigurationStaticModel> GameStaticModel::GetConfiguration() const {
  // This table is read under one fixed key, so callers need no id.
  return Look(config, "Configuration", "config");
}
std::shared_ptr<GachaSpinStaticModel> GameStaticModel::GetGachaSpin(const std::string& id) const {
  return Look(spins, "Spin", id);
}
std::shared_ptr<BundleModel> GameStaticModel::GetBundleModel(const std::string& id) const {
  return Look(bundles, "Bundle", id);
}
std::shared_ptr<ArenaStaticModel> GameStaticModel::GetArena(const std::string& id) const {
  return Look(arenas, "Arena", id);
}
std::shared_ptr<QuestStaticModel> GameStaticModel::GetQuest(const std::string& id) const {
  return Look(quests, "Quest", id);
}
std::shared_ptr<QuestGroupStaticModel> GameStaticModel::GetQuestGroup(const std::string& id) const {
  return Look(questGroups, "QuestGroup", id);
}
std::shared_ptr<ChestStaticModel> GameStaticModel::GetChest(const std::string& id) const {
  return Look(chests, "Chest", id);
}

std::vector<ResourceStaticModel*> GameStaticModel::GetResourcesArray() const {
  std::vector<ResourceStaticModel*> all;
  for (const auto& [id, resource] : resources) all.push_back(resource.get());
  return all;
}

// The first premium resource in table order wins; without one the result is empty.
std::string GameStaticModel::GetPremiumResourceId() const {
  for (const auto& [id, resource] : resources) {
    if (resource && resource->premium) return resource->id;
  }
  return {};
}

void GameStaticModel::Clear() {
  crcList.clear();
  inApps.clear();
  inGames.clear();
  resources.clear();
  characters.clear();
  leveling.clear();
  items.clear();
  buildings.clear();
  inventories.clear();
  config.clear();
  spins.clear();
  bundles.clear();
  arenas.clear();
  questGroups.clear();
  quests.clear();
  chests.clear();
  // Registered tables live outside this class's own fields, so each one brings the function that
  // empties it.
  for (const GameTableType& table : GameTables()) table.clear(*this);
}

// The data bundle

bool GameStaticModel::Set(const FillBundle& fill, const std::string& text) const {
  // Exceptions derived from std::exception become false, which both callers pass on as their own
  // failure; others go through.
  try {
    fill(text);
    return true;
  } catch (const std::exception& error) {
    Log::Error("UNABLE TO DESERIALIZE GAME STATIC DATA CONTENT. FORCING RELOAD. " +
               std::string(error.what()));
    return false;
  }
}

// Tries the built-in asset first, then the saved copy. For the name "static" and checksum "ab12"
// the asset is "static-ab12" under data_bundles. False means that neither could be used and the
// caller has to get the bundle elsewhere.
bool GameStaticModel::UseBundleInCache(const FillBundle& fill, const std::string& bundleName,
                                       const std::string& crc) {
  auto path = PathWithin("data_bundles", bundleName + "-" + crc);  // the server chose the name
  auto builtIn = path ? _assets->Load<TextAsset>(path->string()) : nullptr;
  // A built-in text with another checksum falls through to the saved copy. One that matches but
  // can't be read ends the search, as a copy with the same checksum would hold the same text.
  if (builtIn && _signer->Md5(builtIn->text) == crc) {
    Log::Info("Using GameData from file cache! " + bundleName);
    return Set(fill, builtIn->text);
  }
  if (_preferences->GetText(kBundleName) != bundleName ||
      _preferences->GetText(kBundleChecksum) != crc) {
    return false;
  }
  std::string content = _preferences->GetLongText(kBundleContent);
  // The stored checksum only says what the content should be. Name, checksum and content are
  // written one after another, so an interrupted save can leave them out of step; hashing the
  // content again reveals that.
  std::string local = _signer->Md5(content);
  if (local != crc) {
    Log::Warning("GameData cache file wrong CRC. Local=" + local + " Remote=" + crc +
                 " Requesting a new file.");
    return false;
  }
  Log::Info("Using GameData from cache! " + bundleName);
  return Set(fill, content);
}

bool GameStaticModel::SetAndSave(const FillBundle& fill, const std::string& bundleName,
                                 const std::string& crc, const std::string& content) {
  std::string local = _signer->Md5(content);
  if (local != crc) {
    Log::Error("The downloaded GameData " + bundleName + " has a wrong CRC. Local=" + local +
               " Remote=" + crc);
    return false;
  }
  // Reading comes before saving, so content that can't be read doesn't replace the copy from an
  // earlier run. There is room for one bundle: a new one overwrites the last.
  if (!Set(fill, content)) return false;
  _preferences->SetText(kBundleName, bundleName);
  _preferences->SetText(kBundleChecksum, local);
  _preferences->SetLongText(kBundleContent, content);
  Log::Info("New game data used and saved for next boot ups " + bundleName);
  return true;
}

}  // namespace ambervine::kernel
