/*
 * Keeps the number of sessions in the preferences and reckons days from the server's time and the
 * user's first session.
 */
#include "economy/sessions/sessions_system.h"

#include "engine/storage/preferences.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_model.h"

namespace ambervine::economy {

bool SessionsSystem::IsFirstSession() const {
  return _user->isfirstSessionOfDay && GetDaysSinceFirstSession() == 0;
}

int SessionsSystem::GetSessionCount() const {
  // Without a stored count, a user from an earlier day is taken to have had one session, so the
  // next is number 2.
  return _preferences->GetInt(SESSION_COUNT_KEY, IsFirstSession() ? 0 : 1);
}

void SessionsSystem::AddActiveSessionToCount() {
  _preferences->SetInt(SESSION_COUNT_KEY, GetSessionCount() + 1);
}

int SessionsSystem::GetDaysSinceFirstSession() const {
  // Divides before subtracting, so midnight counts and not 24 hours: from 23:59 to 00:01 is 1 day.
  return _serverTime->GetServerTimestamp() / ONE_DAY_IN_SECONDS -
         _user->first_session / ONE_DAY_IN_SECONDS;
}

}  // namespace ambervine::economy
