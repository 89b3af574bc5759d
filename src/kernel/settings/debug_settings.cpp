/*
 * Names the fields of the debug settings for the record system, and passes the network part to the
 * container directly and the assertion part through its installer.
 */
#include "kernel/settings/debug_settings.h"

#include "engine/container/container.h"
#include "engine/records/fields.h"

namespace ambervine::kernel {

RECORD_FIELDS(WebCallJsonEngineSettings, SendDelay, ReceiveDelay, ForceCallReply,
              ForcedCallReplyContent)
RECORD_FIELDS(DebugSettings, WebCallEngineSettings, AssertionSystem)

void DebugSettings::InstallBindings(Container& container) const {
  container.Keep(WebCallEngineSettings);
  container.Install(DiAssertionSystemInstaller{AssertionSystem});
}

}  // namespace ambervine::kernel
