/*
 * Resolves the links between models by id and binds the registries in the container. Each
 * ResolveReferences returns true when nothing is left to find and false when a link is still
 * missing. Characters and players look in the registry of characters, while sales take their pack
 * straight from the game data.
 */
#include "generic/model/warehouses.h"

#include "engine/container/container.h"
#include "generic/model/arena.h"
#include "generic/model/building.h"
#include "generic/model/chest_model.h"
#include "generic/model/progress.h"
#include "kernel/data/game_dynamic_model.h"
#include "kernel/data/game_static_model.h"

namespace ambervine::generic {

using kernel::DataWarehouse, kernel::IWarehouse;

// Gives -1 for an unknown character, which keeps it apart from level 0, the lowest that a
// character has.
int CharacterWarehouse::GetLevel(const std::string& characterId) const {
  auto character = Find(characterId);
  return character ? character->Level() : -1;
}

bool CharacterWarehouse::ResolveReferences(Character& character) {
  const std::string& target = character.Template().evolution_target;
  // A character that evolves into nothing counts as resolved.
  if (target.empty()) return true;
  character.SetEvolutionTarget(Find(target));
  return character.EvolutionTarget() != nullptr;
}

bool PlayerWarehouse::ResolveReferences(Player& player) {
  // Cleared first, so that resolving again doesn't add the same characters twice. Those found are
  // kept even when others are missing: with two found of three ids the list holds two and the
  // result is false.
  player.OwnedCharacters.clear();
  for (const std::string& id : player.Data().ownedCharactersId) {
    if (auto character = _characters->Find(id)) player.OwnedCharacters.push_back(character);
  }
  return player.OwnedCharacters.size() == player.Data().ownedCharactersId.size();
}

bool SalesWarehouse::ResolveReferences(Sale& sale) {
  // A sale without a pack is complete as it is. Its InApp stays null, which Price reads as 0 and
  // IsWarehouseFilled as false.
  if (sale.InAppId().empty()) return true;
  sale.InApp = _gameData->GetInApp(sale.InAppId());
  return sale.InApp != nullptr;
}

void DIGameDataInstaller::InstallBindings(Container& container) const {
  container.Single<kernel::GameStaticModel>().AtOnce();
  container.Single<kernel::GameDynamicModel>().AtOnce();
  container.Install<kernel::GameTablesInstaller>();
}

void DIWarehousesInstaller::InstallBindings(Container& container) const {
  // The first argument is the class to make and the others are the types it is found by, which is
  // why the class stands here twice.
  container.Single<DataWarehouse<Building>, DataWarehouse<Building>, IWarehouse<Building>>();
  container.Single<DataWarehouse<Item>, DataWarehouse<Item>, IWarehouse<Item>>();
  container.Single<DataWarehouse<Inventory>, DataWarehouse<Inventory>, IWarehouse<Inventory>>();
  container.Single<DataWarehouse<ChestModel>, DataWarehouse<ChestModel>, IWarehouse<ChestModel>>();
  container.Single<DataWarehouse<Arena>, DataWarehouse<Arena>, IWarehouse<Arena>>();
  container.Single<DataWarehouse<Progress>, DataWarehouse<Progress>, IWarehouse<Progress>>();
  container.Single<DataWarehouse<kernel::IncrementalSaleDynamicModel>,
                   DataWarehouse<kernel::IncrementalSaleDynamicModel>,
                   IWarehouse<kernel::IncrementalSaleDynamicModel>>();
  // The same object also answers as ICharacterLevels, so levels are read from the registry that
  // holds the characters.
  container.Single<CharacterWarehouse, DataWarehouse<Character>, IWarehouse<Character>,
                   kernel::ICharacterLevels>();
  container.Single<PlayerWarehouse, DataWarehouse<Player>, IWarehouse<Player>>();
  container.Single<SalesWarehouse, DataWarehouse<Sale>, IWarehouse<Sale>>();
  container.Single<CharacterFactory>();
}

}  // namespace ambervine::generic
