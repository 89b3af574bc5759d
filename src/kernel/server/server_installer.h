#pragma once

#include "engine/container/container.h"
#include "kernel/server/core_server_settings.h"

namespace ambervine::kernel {

/// Everything between the game and its server.
struct DICoreServerInstaller {
  CoreServerSettings settings;
  bool BindUserModel = true;  // off when the game binds a user record of its own
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::kernel
