#pragma once

#include "generic/chests/chest_system.h"

namespace ambervine::sample {

/// Opens the player's chests one by one: those that are free, then the others for gems.
class NextChest {
 public:
  void Open(const generic::ChestSystem::OnChestSuccess& onSuccess,
            const generic::ChestSystem::OnChestError& onError);
  bool IsThere() const;

 private:
  Inject<generic::ChestSystem> _chests;
  Inject<kernel::GameDynamicModel> _playerData;
};

}  // namespace ambervine::sample
