/*
 * Empties the registries and fills them again from the player's data and the game data, so that no
 * model of an earlier login stays. The order of the fills matters: inventories go in before the
 * characters that look for them, and characters before the players that link to them. The optional
 * sales and seasons systems refresh their own registries last, and then the task completes within
 * the same call.
 */
#include "generic/model/task_init_warehouses.h"

#include "generic/model/fill_warehouse.h"
#include "generic/sales/sales_system.h"
#include "generic/seasons/season_system.h"
#include "kernel/data/game_dynamic_model.h"

namespace ambervine::generic {

void TaskInitWarehouses::DoStart() {
  using Data = kernel::GameStaticModel;
  const Data& data = *_gameData;
  const kernel::GameDynamicModel& own = *_playerData;

  _buildings->Clear();
  _inventories->Clear();
  _items->Clear();
  _players->Clear();
  _arenas->Clear();
  _progress->Clear();
  _characters->Clear();
  _incrementalSales->Clear();
  _chests->Clear();

  FillWarehouse(*_buildings, own.buildings, data, &Data::GetBuilding, _newBuildings);
  FillWarehouse(*_items, own.items, data, &Data::GetItem, _newItems);
  FillWarehouse(*_inventories, own.inventories, data, &Data::GetInventory, _newInventories);

  // They look for their inventories. The main one comes last.
  auto characters = own.characters;
  // Works on a copy of the table, so the player's data keep their order. The record is copied out
  // before the erase, which would leave the pointer dangling; adding it again puts it at the end.
  // Without a record for the main id the order stays as it is.
  if (auto* held = characters.Find(own.main_player_id)) {
    auto mainCharacter = *held;
    characters.erase(own.main_player_id);
    characters[own.main_player_id] = std::move(mainCharacter);
  }
  FillWarehouse(*_characters, characters, data, &Data::GetCharacter, *_newCharacters);
  FillWarehouse(*_players, own.players,
                [](const auto& player) { return std::make_shared<Player>(player); });

  FillWarehouse(*_arenas, data.arenas,
                [](const auto& arena) { return std::make_shared<Arena>(arena); });
  FillWarehouse(*_progress, own.progress,
                [](const auto& progress) { return std::make_shared<generic::Progress>(progress); });
  // These records serve as their own models, so the function hands them on unwrapped.
  FillWarehouse(*_incrementalSales, own.incrementalSales, [](const auto& sale) { return sale; });
  FillWarehouse(*_chests, own.playerChests, data, &Data::GetChest, _newChests);
  FillWarehouse(*_chests, own.freeChests, data, &Data::GetChest, _newChests);
  if (_sales) _sales->RefreshWarehouses();
  if (_seasons) _seasons->RefreshWarehouses();
  Complete();
}

}  // namespace ambervine::generic
