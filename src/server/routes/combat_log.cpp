#include "server/routes.h"

namespace ambervine::server {

namespace {

/// Nobody proves here who he is, so this tells nothing of anybody.
Value RefreshCombatLog(Call&) {
  return Ok();
}

}  // namespace

const AddRoutes combatLogRoutes{{"CombatLog/RefreshData", RefreshCombatLog, false}};

}  // namespace ambervine::server
