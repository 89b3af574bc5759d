#pragma once

#include <string>
#include <vector>

#include "engine/base/observable.h"
#include "engine/base/table.h"
#include "engine/records/record.h"

namespace ambervine::kernel {

/// What the server keeps of the player's own character sheet.
struct PlayerDynamicModel {
  std::vector<std::string> ownedCharactersId;
  std::vector<std::string> ownedItemsId;
  std::vector<std::string> ownedBuildingsId;
};
RECORD(PlayerDynamicModel);

struct CharacterStaticModel {
  std::string id;
  std::string name;
  std::string view;
  int rarity = 0;
  int max_level = 0;
  std::vector<std::string> evolution_items;
  std::vector<int> evolution_quantity;
  std::vector<std::string> evolution_resources;
  std::vector<int> evolution_amounts;
  std::string evolution_target;  // the character that this one becomes
  std::vector<int> experience_required;
  std::string exp_curve;
  std::vector<int> hp;  // at the bottom and at the top of its curve
  std::string hp_curve;

  /// Without a list, ten that are empty.
  std::vector<std::string> EvolutionResources() const {
    return evolution_resources.empty() ? std::vector<std::string>(10) : evolution_resources;
  }
};
RECORD(CharacterStaticModel);

struct LevelingStaticModel {
  std::string id;
  std::vector<float> curve;
};
RECORD(LevelingStaticModel);

struct CharacterDynamicModel {
  std::string id;
  std::string templateId;
  Observable<int> level{0};
  Observable<int> xp{0};
  int fragments = 0;
  int current_health = 0;
  std::vector<std::string> equipped_items;
  std::vector<std::string> inventories;
};
RECORD(CharacterDynamicModel);

struct ItemStaticModel {
  std::string id;
  std::string type;
  bool is_stackable = false;
  int stack_size = 0;
  std::vector<std::string> categories;
  std::string definition_key;
  std::vector<std::string> stats_modified;
  std::vector<std::string> stats_modified_values;
  std::vector<std::string> crafting_materials;
  std::vector<int> crafting_amount;
  std::vector<std::string> crafting_stats;
  std::vector<int> crafting_stats_amount;
  std::string crafting_currency;
  int crafting_cost = 0;
  std::vector<std::string> find_in_levels;
  std::vector<int> sell_price;

  int SellPrice() const { return sell_price.empty() ? 0 : sell_price.front(); }
};
RECORD(ItemStaticModel);

struct ItemDynamicModel {
  std::string id;
  std::string templateId;
  int level = 0;  // 0 for the first level
  int quantity = 0;
  std::vector<std::string> stats_modified;
  std::vector<std::string> stats_modified_values;
  std::string inventory;
};
RECORD(ItemDynamicModel);

struct InventoryStaticModel {
  std::string id;
  bool affect_owner = false;
  std::vector<int> size;  // by level
  std::string upgrade_resource;
  std::vector<int> upgrade_cost;
  std::vector<std::string> slot_groups;
};
RECORD(InventoryStaticModel);

struct Slot {
  int position = -1;
  std::string itemId;
  static const Slot NullSlot;  // one that isn't there
};
RECORD(Slot);
inline const Slot Slot::NullSlot;

struct InventoryDynamicModel {
  std::string id;
  std::string templateId;
  int level = 0;
  std::vector<Slot> slots;  // the occupied ones, one for a position

  // Both answer `Slot::NullSlot` when there is none.
  const Slot& GetSlotByPosition(int position) const;
  const Slot& GetSlotByItemId(const std::string& itemId) const;
  void SetSlot(int position, const std::string& itemId);
  void RemoveSlot(int position);
  /// An empty id removes the slot.
  void SetOrRemoveSlot(int position, const std::string& itemId);
  int Count() const { return static_cast<int>(slots.size()); }
};
RECORD(InventoryDynamicModel);

/// Per-level lists begin with the first construction.
struct BuildingStaticModel {
  std::string id;
  std::string name;
  int width = 0, height = 0;
  std::string category;
  std::string worker_required;  // or "none"
  std::vector<std::string> build_resource_1;
  std::vector<int> build_cost_1;
  std::vector<std::string> build_resource_2;
  std::vector<int> build_cost_2;
  std::vector<int> build_duration;  // seconds
  std::vector<int> experience_reward;
  std::vector<int> main_building_requeriment;
  std::vector<int> max_per_main_building_level;
  std::vector<std::string> resource_produced;
  std::vector<int> resource_production;  // units an hour
  std::vector<int> resource_storage;
  std::vector<int> boost_cost;
  int boost_duration = 0;  // seconds
  double boost_factor = 0;
  bool produce_when_full = false;
};
RECORD(BuildingStaticModel);

/// Times are whole seconds of the rules' clock; flags are 0 or 1.
struct BuildingDynamicModel {
  std::string id;
  std::string templateId;
  int level = 0;  // -1 until the first construction completes
  int storedResources = 0;
  int lastProductionTime = 0;
  double productionRest = 0;  // made before that and not handed out; in 3600ths of a unit
  int startBuildTime = 0;
  int bIsBuilding = 0;
  int bIsBoosted = 0;
  int boostStartTime = 0;
  int position = 0;
};
RECORD(BuildingDynamicModel);

// Friends

struct Friend {
  std::string Nick;
  std::string Avatar;
  int Level = 0;
  int LastConnection = 0;
  bool todayGifted = false;
};
RECORD(Friend);

struct FriendModel {
  Table<std::string, Friend> friends;  // by nick
  int last_refresh = 0;
  Observable<int> friendsCount{0};

  const Friend* GetFriendByNick(const std::string& nick) const { return friends.Find(nick); }
};
RECORD(FriendModel);

struct SuggestedFriendsModel {
  Table<std::string, Friend> friends;
  int last_refresh = 0;
  Observable<int> friendsCount{0};
};
RECORD(SuggestedFriendsModel);

}  // namespace ambervine::kernel
