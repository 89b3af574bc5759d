/*
 * Picks the next chest and opens it in the way that fits its state. Find and Open choose in the
 * same order, so Open takes the chest that Find showed as long as the tables haven't changed in
 * between. Without a chest, Open does nothing and calls neither callback.
 */
#include "sample/chests/next_chest.h"

#include "kernel/data/game_dynamic_model.h"

namespace ambervine::sample {

const kernel::ChestDynamicModel* NextChest::Find() const {
  for (const auto* chests : {&_playerData->freeChests, &_playerData->playerChests}) {
    if (!chests->empty()) return chests->begin()->second.get();
  }
  return nullptr;
}

void NextChest::Open(const generic::ChestSystem::OnChestSuccess& onSuccess,
                     const generic::ChestSystem::OnChestError& onError) {
  if (!_playerData->freeChests.empty()) {
    std::string id = _playerData->freeChests.begin()->first;
    _chests->FinishOpenFree(id, onSuccess, onError);
  } else if (!_playerData->playerChests.empty()) {
    const auto& [index, chest] = *_playerData->playerChests.begin();
    // Copies, so the arguments stay valid even if the call removes the chest from its table.
    std::string id = chest->id, place = index;
    if (!chest->isOpening) {
      _chests->OpenInstantly(id, place, onSuccess, onError);
    } else if (_chests->GetOpenTimeLeft(*chest).count() > 0) {
      _chests->FinishOpenInstantly(id, place, onSuccess, onError);
    } else {
      _chests->FinishOpen(id, place, onSuccess, onError);
    }
  }
}

}  // namespace ambervine::sample
