/*
 * Describes the requests about inventories, items and characters: the constructor sets the command
 * and the methods add parameters. ItemSystem fills and sends the inventory and item ones. Similar
 * calls differ in details the server sees, such as "time" and "Time", or a quantity sent as text
 * in one and as a number in another, so a method cannot simply be moved from one call to another.
 */
#pragma once

#include <string>

#include "kernel/data/game_dynamic_model.h"
#include "kernel/server/call_base.h"
#include "kernel/user/user_model.h"

namespace ambervine::generic {

// Inventories, items and characters.

struct InventoryCall : kernel::SessionCall {
  Inject<kernel::GameDynamicModel> dynamicData;
  std::string message;
  std::string inventoryId;

  void SourceInventoryId(const std::string& id) { AddParameter("dynamicInventoryId", id); }
  // ItemSystem::Tell calls this on whatever type it sends, before the other parameters are filled
  // in.
  void Time(int seconds) { AddParameter("time", std::to_string(seconds)); }
};
RECORD(InventoryCall);

struct CallMove : InventoryCall {
  CallMove() { command = "/InventoryService/Move"; }
  // ItemSystem::Exchange fills CallMove and CallSwap through one template, so both need this
  // method under this very name. The slot is a position written as text.
  void SoruceSlotID(const std::string& slot) { AddParameter("sourceSlotId", slot); }
  void TargetInventoryId(const std::string& id) { AddParameter("targetInventoryId", id); }
  void TargetSlotID(const std::string& slot) { AddParameter("targetSlotId", slot); }
};
RECORD(CallMove);

// Has no target inventory: both slots are in the one given by SourceInventoryId.
struct CallSwap : InventoryCall {
  CallSwap() { command = "/InventoryService/Swap"; }
  void SoruceSlotID(const std::string& slot) { AddParameter("sourceSlotId", slot); }
  void TargetSlotID(const std::string& slot) { AddParameter("targetSlotId", slot); }
};
RECORD(CallSwap);

struct CallRemove : InventoryCall {
  CallRemove() { command = "/InventoryService/Remove"; }
  void Quantity(int amount) { AddParameter("quantity", std::to_string(amount)); }
  void ItemId(const std::string& id) { AddParameter("dynamicItemId", id); }
};
RECORD(CallRemove);

struct ItemCall : kernel::SessionCall {
  Inject<kernel::UserModel> model;
  Inject<kernel::GameDynamicModel> dynamicData;
  std::string message;

  void Time(int seconds) { AddParameter("Time", std::to_string(seconds)); }
};
RECORD(ItemCall);

struct CallCraftItem : ItemCall {
  CallCraftItem() { command = "Item/Craft"; }
  // The id of the crafted instance, whereas StaticItemId takes the id of its template.
  void DynamicItemId(const std::string& id) { AddParameter("dynamic_id", id); }
  void StaticItemId(const std::string& id) { AddParameter("item", id); }
  void Quantity(int amount) { AddParameter("quantity", amount); }
  void TargetInventory(const std::string& id) { AddParameter("craft_inventory", id); }
};
RECORD(CallCraftItem);

struct CallImproveItem : ItemCall {
  CallImproveItem() { command = "/ItemService/ImproveItem"; }
  void DynamicItemId(const std::string& id) { AddParameter("Id", id); }
};
RECORD(CallImproveItem);

/// Binds the requests above.
struct DIItemServiceInstaller {
  void InstallBindings(Container& container) const;
};

struct CallCharacterEvolve : kernel::SessionCall {
  CallCharacterEvolve() { command = "/CharacterService/EvolveCharacter"; }
  Inject<kernel::GameDynamicModel> dynamicData;
  std::string message;
  std::string id;

  void Time(int seconds) { AddParameter("time", std::to_string(seconds)); }
  // Sets the request's parameter only; the field id is left as it is.
  void Id(const std::string& characterId) { AddParameter("id", characterId); }
};
RECORD(CallCharacterEvolve);

struct DICharacterServiceInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::generic
