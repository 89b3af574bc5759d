#pragma once

#include "generic/chests/chest_system.h"

namespace ambervine::sample {

/// Opens the player's chests one by one: those that are free, then the others, after a wait or for
/// gems.
class NextChest {
 public:
  /// Null when there is none.
  const kernel::ChestDynamicModel* Find() const;
  void Open(const generic::ChestSystem::OnChestSuccess& onSuccess,
            const generic::ChestSystem::OnChestError& onError);

 private:
  Inject<generic::ChestSystem> _chests;
  Inject<kernel::GameDynamicModel> _playerData;
};

}  // namespace ambervine::sample
