/*
 * Turns the player's funnel number into a name from the settings, where the numbers count from 0.
 */
#include "generic/sales/funnel_system.h"

#include "engine/records/fields.h"
#include "kernel/user/user_model.h"
#include "rules/numbers.h"

namespace ambervine::generic {

RECORD_FIELDS(FunnelSettings, funnelNames)

bool FunnelSystem::HasFunnel() const {
  // `std::ssize` is signed, so the comparison needs no conversion to unsigned.
  return _user->funnel >= 0 && _user->funnel < std::ssize(_settings->funnelNames);
}

std::string FunnelSystem::FunnelId() const {
  return rules::EntryAt(_settings->funnelNames, _user->funnel);
}

void FunnelSystemInstaller::InstallBindings(Container& container) const {
  container.Keep(settings);
  container.Single<FunnelSystem>();
}

}  // namespace ambervine::generic
