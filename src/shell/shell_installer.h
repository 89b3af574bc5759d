#pragma once

#include "shell/clock/time_service.h"

namespace ambervine::shell {

/// Binds what all domains share. The screens' ports are among it: until there are screens, the
/// domains speak to nobody.
struct ShellInstaller {
  TimeService::Settings clock;
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::shell
