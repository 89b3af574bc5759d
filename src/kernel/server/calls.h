#pragma once

#include <functional>
#include <memory>
#include <utility>

#include "engine/base/ref.h"
#include "engine/base/type_key.h"
#include "engine/container/inject.h"

namespace ambervine::kernel {

class CallBase;
class CallFactory;

/// Asks the game server. A member of whoever asks, so that no answer reaches somebody who has gone:
///
///     Calls _calls;
///     _calls.Send<CallUsePremium>([=](auto& call) { call.amount(price); },
///                                 [this](CallUsePremium&) { Open(); },
///                                 [this](const CallBase& failed) { Tell(failed.errorCode); });
class Calls final : public Referable {
 public:
  using OnFail = std::function<void(const CallBase& failed)>;

  /// Makes a request, lets `fill` set its parameters, and sends it. Then one of the call-backs
  /// runs, once; for a type that nobody has bound, the second one at once. Each of the three may be
  /// missing.
  template <class T>
  void Send(const std::function<void(T& call)>& fill, std::function<void(T& reply)> onOk = nullptr,
            OnFail onFail = nullptr) const {
    Action fillAny, onOkAny;
    if (fill) fillAny = [&fill](CallBase& call) { fill(static_cast<T&>(call)); };
    if (onOk) {
      onOkAny = [onOk = std::move(onOk)](CallBase& reply) { onOk(static_cast<T&>(reply)); };
    }
    SendAny(KeyOf<T>(), fillAny, std::move(onOkAny), std::move(onFail));
  }
  /// Whether the last request is still to be answered. One that a restart has dropped isn't.
  bool IsWaiting() const;

 private:
  using Action = std::function<void(CallBase&)>;
  void SendAny(TypeKey type, const Action& fill, Action onOk, OnFail onFail) const;

  Inject<CallFactory> _factory;
  mutable std::weak_ptr<const bool> _isWaiting;  // held by the last request
};

}  // namespace ambervine::kernel
