/*
 * Adds the user's id and the server's timestamp to the combat log request, both read from injected
 * objects.
 */
#include "generic/combatlog/combat_log_call.h"

#include "engine/records/injected_fields.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_model.h"

namespace ambervine::generic {

DERIVED_RECORD_FIELDS(CallRefreshCombatLog, kernel::CallBase)

void CallRefreshCombatLog::OnInject() {
  AddParameter("id_user", _player->id_user);
  AddParameter("time", _serverTime->GetServerTimestamp());
}

}  // namespace ambervine::generic
