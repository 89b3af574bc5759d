/*
 * Turns each server error on the message bus into a graph event, from OnEnter until OnExit ends
 * the subscription.
 */
#include "shell/fsm/server_error_event.h"

#include "engine/behaviour/behaviour.h"
#include "engine/behaviour/behaviour_fields.h"
#include "kernel/bus/message_bus.h"
#include "kernel/server/call_events.h"

namespace ambervine::shell {

DERIVED_RECORD_FIELDS(ServerErrorEvent, BehaviourAction, ErrorCode)

void ServerErrorEvent::OnEnter() {
  _subscription = _messageBus->Subscribe<kernel::CallServerErrorEvent>(
      [this](const kernel::CallServerErrorEvent& event) {
        // Set before the event goes out, so whoever reacts to it finds the code.
        if (!ErrorCode.variable.empty()) Owner().SetVariable(ErrorCode.variable, event.ErrorCode);
        SendEvent(EventName);
      });
}

}  // namespace ambervine::shell
