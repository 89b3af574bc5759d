#include "tutorial/script/txt_event_service.h"

#include <algorithm>

namespace ambervine::tutorial {

void TxtEventService::RemoveListener(ITxtEventReceiver& receiver) {
  auto found = std::ranges::find(_listeners, &receiver);
  if (found != _listeners.end()) _listeners.erase(found);
}

void TxtEventService::SendEvent(const std::string& name) {
  _history.insert(name);
  for (ITxtEventReceiver* receiver : std::vector(_listeners)) {
    // One of the others may have ended what this one waits for.
    if (std::ranges::find(_listeners, receiver) != _listeners.end()) receiver->OnEvent(name);
  }
}

}  // namespace ambervine::tutorial
