/*
 * Registers the fields of the player's records with the engine's record layer and implements the
 * slot list of an inventory. That list is sparse and unsorted, so lookups scan it and fall back to
 * one shared null slot. Writers match by position, which keeps a position from getting a second
 * entry.
 */
#include "kernel/data/records/player_records.h"

#include <algorithm>

#include "engine/records/fields.h"

namespace ambervine::kernel {

RECORD_FIELDS(PlayerDynamicModel, ownedCharactersId, ownedItemsId, ownedBuildingsId)
RECORD_FIELDS(CharacterStaticModel, id, name, view, rarity, max_level, evolution_items,
              evolution_quantity, evolution_resources, evolution_amounts, evolution_target,
              experience_required, exp_curve, hp, hp_curve)
RECORD_FIELDS(LevelingStaticModel, id, curve)
RECORD_FIELDS(CharacterDynamicModel, id, templateId, level, xp, fragments, current_health,
              equipped_items, inventories)
RECORD_FIELDS(ItemStaticModel, id, type, is_stackable, stack_size, categories, definition_key,
              stats_modified, stats_modified_values, crafting_materials, crafting_amount,
              crafting_stats, crafting_stats_amount, crafting_currency, crafting_cost,
              find_in_levels, sell_price)
RECORD_FIELDS(ItemDynamicModel, id, templateId, level, quantity, stats_modified,
              stats_modified_values, inventory)
RECORD_FIELDS(InventoryStaticModel, id, affect_owner, size, upgrade_resource, upgrade_cost,
              slot_groups)
RECORD_FIELDS(Slot, position, itemId)
RECORD_FIELDS(InventoryDynamicModel, id, templateId, level, slots)
RECORD_FIELDS(BuildingStaticModel, id, name, width, height, category, worker_required,
              build_resource_1, build_cost_1, build_resource_2, build_cost_2, build_duration,
              experience_reward, main_building_requeriment, max_per_main_building_level,
              resource_produced, resource_production, resource_storage, boost_cost, boost_duration,
              boost_factor, produce_when_full)
RECORD_FIELDS(BuildingDynamicModel, id, templateId, level, storedResources, lastProductionTime,
              startBuildTime, bIsBuilding, bIsBoosted, boostStartTime, position, productionRest)
RECORD_FIELDS(Friend, Nick, Avatar, Level, LastConnection, todayGifted)
RECORD_FIELDS(FriendModel, friends, last_refresh, friendsCount)
RECORD_FIELDS(SuggestedFriendsModel, friends, last_refresh, friendsCount)

const Slot& InventoryDynamicModel::GetSlotByPosition(int position) const {
  // The reference points into the vector, so a later SetSlot that appends or a RemoveSlot can
  // leave it dangling; copy the slot to keep it. With slots at 0 and 4, position 2 yields the null
  // slot, whose position is -1.
  auto found = std::find_if(slots.begin(), slots.end(),
                            [&](const Slot& slot) { return slot.position == position; });
  return found == slots.end() ? Slot::NullSlot : *found;
}

const Slot& InventoryDynamicModel::GetSlotByItemId(const std::string& itemId) const {
  // The first match in list order wins when an item sits in several slots.
  auto found = std::find_if(slots.begin(), slots.end(),
                            [&](const Slot& slot) { return slot.itemId == itemId; });
  return found == slots.end() ? Slot::NullSlot : *found;
}

void InventoryDynamicModel::SetSlot(int position, const std::string& itemId) {
  for (Slot& slot : slots) {
    // Overwriting in place keeps one entry per position: with {2, "a"} stored, SetSlot(2, "b")
    // leaves only {2, "b"}, and the count stays 1.
    if (slot.position == position) {
      slot.itemId = itemId;
      return;
    }
  }
  slots.push_back({position, itemId});
}

void InventoryDynamicModel::RemoveSlot(int position) {
  // A position without an entry leaves the list unchanged.
  std::erase_if(slots, [&](const Slot& slot) { return slot.position == position; });
}

void InventoryDynamicModel::SetOrRemoveSlot(int position, const std::string& itemId) {
  // Clearing through removal keeps Count() equal to the occupied slots, because SetSlot would
  // store an empty id as an entry.
  if (itemId.empty()) {
    RemoveSlot(position);
  } else {
    SetSlot(position, itemId);
  }
}

}  // namespace ambervine::kernel
