/*
 * Declares the task that turns login data into models. It takes its sources, the registries to
 * fill and the factories by injection, and DoStart does the whole work, so the task keeps no state
 * of its own between runs.
 */
#pragma once

#include "engine/container/factory.h"
#include "generic/model/arena.h"
#include "generic/model/building.h"
#include "generic/model/chest_model.h"
#include "generic/model/progress.h"
#include "generic/model/warehouses.h"
#include "kernel/boot/task.h"

namespace ambervine::generic {

class SalesSystem;
class SeasonSystem;

/// Fills the registries with models of what the last login brought.
class TaskInitWarehouses final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  template <class T>
  using Registry = Inject<kernel::IWarehouse<T>>;

  Inject<kernel::GameStaticModel> _gameData;
  Inject<kernel::GameDynamicModel> _playerData;
  Registry<Building> _buildings;
  Registry<Item> _items;
  Registry<Inventory> _inventories;
  Registry<Character> _characters;
  Registry<Player> _players;
  Registry<Arena> _arenas;
  Registry<generic::Progress> _progress;
  Registry<kernel::IncrementalSaleDynamicModel> _incrementalSales;
  Registry<ChestModel> _chests;
  Factory<Building> _newBuildings;
  Factory<Item> _newItems;
  Factory<Inventory> _newInventories;
  Factory<ChestModel> _newChests;
  // Characters come from a class of their own and not from a plain Factory, so DoStart
  // dereferences this one to pass it on.
  Inject<CharacterFactory> _newCharacters;
  // This and the seasons may be unbound; DoStart tests both before use.
  Inject<SalesSystem> _sales{Need::Optional};
  Inject<SeasonSystem> _seasons{Need::Optional};
};

}  // namespace ambervine::generic
