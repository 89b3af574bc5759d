/*
 * Declares the combat log request, whose constructor sets only the command; the parameters follow
 * in OnInject because they are read from injected members.
 */
#pragma once

#include "kernel/server/call_base.h"

namespace ambervine::kernel {
class ServerTimeController;
class UserModel;
}  // namespace ambervine::kernel

namespace ambervine::generic {

struct CallRefreshCombatLog : kernel::CallBase {
  CallRefreshCombatLog() { command = "CombatLog/RefreshData"; }
  void OnInject() override;

 private:
  Inject<kernel::UserModel> _player;
  Inject<kernel::ServerTimeController> _serverTime;
};
RECORD(CallRefreshCombatLog);

}  // namespace ambervine::generic
