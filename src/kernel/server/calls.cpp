/*
 * Sends a request made by the factory and tracks through a shared flag whether the last one is
 * still unanswered.
 */
#include "kernel/server/calls.h"

#include "engine/base/if_there.h"
#include "kernel/server/call_factory.h"

namespace ambervine::kernel {

bool Calls::IsWaiting() const {
  auto isWaiting = _isWaiting.lock();
  return isWaiting && *isWaiting;
}

void Calls::SendAny(TypeKey type, const Action& fill, Action onOk, OnFail onFail) const {
  std::shared_ptr<CallBase> call = _factory->Create(type);
  if (!call) {
    if (onFail) onFail(CallBase());
    return;
  }
  if (fill) fill(*call);
  // Once this method returns, only the two call-backs own the flag, so when both are dropped
  // unanswered it dies and IsWaiting turns false.
  auto isWaiting = std::make_shared<bool>(true);
  _isWaiting = isWaiting;
  auto endWith = [&](auto tell) {
    return IfThere(this, [isWaiting, tell = std::move(tell)](CallBase& answered) {
      *isWaiting = false;
      if (tell) tell(answered);
    });
  };
  call->Call(endWith(std::move(onOk)), endWith(std::move(onFail)));
}

}  // namespace ambervine::kernel
