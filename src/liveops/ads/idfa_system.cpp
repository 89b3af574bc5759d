/*
 * Asks for consent to tracking in three steps: the device decides whether to ask at all, then the
 * server, then the player. Each step that says no completes the task at once.
 */
#include "liveops/ads/idfa_system.h"

#include "engine/base/if_there.h"
#include "engine/records/fields.h"
#include "kernel/server/call_factory.h"

namespace ambervine::liveops {

DERIVED_RECORD_FIELDS(CallAdvertisingTrackingRequest, kernel::CallBase, showPrevious, isEnabled)

void TaskIDFATracking::DoStart() {
  if (!_idfaSystem->ShouldShowMenu()) return Complete();
  _calls.Send<CallAdvertisingTrackingRequest>(
      nullptr, [this](auto& reply) { OnServerResponsed(reply); },
      [this](const kernel::CallBase&) { Complete(); });
}

void TaskIDFATracking::OnServerResponsed(const CallAdvertisingTrackingRequest& reply) {
  if (!reply.isEnabled) return Complete();
  // The answer may come late; IfThere ties the call-back to this task.
  _idfaSystem->ShowMenu(reply.showPrevious, IfThere(this, [this] { Complete(); }));
}

void IdfaInstaller::InstallBindings(Container& container) const {
  container.Defaults<IdfaSystem>();
  kernel::BindCalls<CallAdvertisingTrackingRequest>(container);
}

}  // namespace ambervine::liveops
