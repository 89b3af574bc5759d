#pragma once

#include <string>
#include <vector>

#include "engine/container/container.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"

namespace ambervine::kernel {
class UserModel;
}

namespace ambervine::generic {

/// `content/template/settings/funnel.json`.
struct FunnelSettings {
  std::vector<std::string> funnelNames;  // by the number that the server gives the player
};
RECORD(FunnelSettings);

/// Names the way by which the player came to the game.
class FunnelSystem {
 public:
  bool HasFunnel() const;
  /// Empty without one.
  std::string FunnelId() const;

 private:
  Inject<FunnelSettings> _settings;
  Inject<kernel::UserModel> _user;
};

struct FunnelSystemInstaller {
  FunnelSettings settings;
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::generic
