#include "kernel/server/calls.h"

#include "kernel/server/call_factory.h"

namespace ambervine::kernel {

void Calls::SendAny(TypeKey type, const Action& fill, Action onOk, OnFail onFail) const {
  std::shared_ptr<CallBase> call = _factory->Create(type);
  if (!call) {
    if (onFail) onFail(CallBase());
    return;
  }
  if (fill) fill(*call);
  call->Call(
      [self = Ref(this), onOk = std::move(onOk)](CallBase& reply) {
        if (self && onOk) onOk(reply);
      },
      [self = Ref(this), onFail = std::move(onFail)](CallBase& failed) {
        if (self && onFail) onFail(failed);
      });
}

}  // namespace ambervine::kernel
