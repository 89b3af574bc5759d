/*
 * Keeps a stack of creators for each request type. The one added last makes the requests, and
 * removing it brings back the one before. Creators are held as bare pointers, so each must be
 * removed before it dies.
 */
#include "kernel/server/call_factory.h"

#include <string>

#include "engine/base/log.h"

namespace ambervine::kernel {

void CallFactory::Add(TypeKey type, const ICallCreator& creator, bool ignoreOverwrite) {
  auto& creators = _creators[type];
  if (!creators.empty() && !ignoreOverwrite) {
    Log::Warning("Overwriting call: CallFactory already contains " + std::string(type->name) +
                 " registered call type.");
  }
  creators.push_back(&creator);
}

void CallFactory::Remove(TypeKey type, const ICallCreator& creator) {
  std::erase(_creators[type], &creator);
}

std::shared_ptr<CallBase> CallFactory::Create(TypeKey type) const {
  auto found = _creators.find(type);
  if (found == _creators.end() || found->second.empty()) {
    Log::Error("CallFactory::Create doesn't contains definition for " + std::string(type->name) +
               ". Bind it with BindCalls, in a container that is started.");
    return nullptr;
  }
  std::shared_ptr<CallBase> call = found->second.back()->CreateCall(*_application);
  // Comes before SendAny lets its fill set the parameters of the new request.
  call->OnInject();
  return call;
}

}  // namespace ambervine::kernel
