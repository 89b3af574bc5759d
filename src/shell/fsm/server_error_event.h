#pragma once

#include <string>

#include "engine/base/observable.h"
#include "engine/behaviour/behaviour_action.h"
#include "engine/container/inject.h"

namespace ambervine::kernel {
class IMessageBusGlobalSubscriber;
}

namespace ambervine::shell {

/// While its state lasts, each call that the server refuses sends an event to the graph, with the
/// code of the error in a variable.
struct ServerErrorEvent final : BehaviourAction {
  static constexpr const char* EventName = "ServerError";
  GraphValue<int> ErrorCode;  // names the variable
  void OnEnter() override;
  void OnExit() override { _subscription.End(); }

 private:
  Subscription _subscription;
  Inject<kernel::IMessageBusGlobalSubscriber> _messageBus;
};
RECORD(ServerErrorEvent);

}  // namespace ambervine::shell
