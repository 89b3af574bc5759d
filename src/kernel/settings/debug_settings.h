#pragma once

#include <string>

#include "engine/records/record.h"
#include "kernel/data/assertion_system.h"

namespace ambervine::kernel {

/// How developers see what a slow or broken server does to their screens. Heeded in their builds
/// only, and changed on the editor's page "CoreServer", too.
struct WebCallJsonEngineSettings {
  float SendDelay = 0;          // seconds before each request is sent
  float ReceiveDelay = 0;       // and before its answer is handled
  bool ForceCallReply = false;  // the server does what it is asked, but seems to answer this:
  std::string ForcedCallReplyContent = "NO_CONTENT";
};
RECORD(WebCallJsonEngineSettings);

/// Authored in `content/settings/debug.json`.
struct DebugSettings {
  WebCallJsonEngineSettings WebCallEngineSettings;
  AssertionSystemSettings AssertionSystem;
  void InstallBindings(Container& container) const;
};
RECORD(DebugSettings);

}  // namespace ambervine::kernel
