/*
 * Commands that hold a script back for a time or until an event is sent. The event commands listen
 * only while `Process` runs: the listening object on the routine's frame ends with it, also when
 * the script is stopped.
 */
#include "tutorial/script/wait_commands.h"

#include <algorithm>

#include "tutorial/script/txt_event_service.h"
#include "world/camera/camera_service.h"

namespace ambervine::tutorial {

void TxtCommandWait::Parse(const std::string& line) {
  // A missing number throws, but an unreadable one gives 0 and so no real wait.
  TryParseFloat(Field(GetParsedLine(line), 1), _time);
}

Routine TxtCommandWait::Process() {
  co_await Seconds(_time);
}

void TxtCommandWaitEvent::Parse(const std::string& line) {
  constexpr const char* kCheckHistory = "CHECK_HISTORY";
  auto fields = GetParsedLine(line);
  _event = Field(fields, 1);
  _checksHistory = std::ranges::find(fields, kCheckHistory) != fields.end();
  // In "WAIT_EVENT x CHECK_HISTORY" the third word isn't taken for the lock. Any other word there
  // must be true or false, or the line is left out.
  _locksInput = fields.size() > 2 && fields[2] != kCheckHistory && ToBool(fields[2]);
}

Routine TxtCommandWaitEvent::Process() {
  if (_checksHistory && _events->HasBeenFired(_event)) co_return;
  // Nothing suspends between the look at the history and this line, so no event can slip through
  // in between.
  TxtEventListening listening(*_events, *this);
  if (_locksInput) {
    _camera->Lock();
    _selection->Lock("perritoBonito1234");  // no object has this name
  }
  co_await Until([this] { return _isReached; });
  co_await NextFrame();
}

void TxtCommandWaitMultipleEvents::Parse(const std::string& line) {
  _events = GetParsedLine(line);
  // The first word is the command itself, which must not count as an event.
  _events.erase(_events.begin());
  if (_events.empty()) throw BadLine("it names no event");
}

Routine TxtCommandWaitMultipleEvents::Process() {
  TxtEventListening listening(*_eventService, *this);
  co_await Until([this] { return _isReached; });
  co_await NextFrame();
}

void TxtCommandWaitMultipleEvents::OnEvent(const std::string& name) {
  _isReached |= std::ranges::find(_events, name) != _events.end();
}

}  // namespace ambervine::tutorial
