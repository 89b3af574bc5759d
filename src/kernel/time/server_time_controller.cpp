#include "kernel/time/server_time_controller.h"

#include <algorithm>
#include <cstdint>
#include <limits>

#include "engine/base/clock.h"
#include "engine/base/wall_clock.h"

namespace ambervine::kernel {

// The server's time stays between 0 and the end of its type, whatever the clocks say: so the time
// between two moments can always be told.

void ServerTimeController::SetServerReferenceTime(int unixSeconds) {
  _serverReferenceTime = std::max(unixSeconds, 0);
  _localTimeWhenReferenceSetted = static_cast<int>(ToUnixSeconds(_wallClock->UtcNow()));
}

int ServerTimeController::GetDelta() const {
  std::int64_t now = static_cast<int>(ToUnixSeconds(_wallClock->UtcNow()));
  return static_cast<int>(
      std::clamp<std::int64_t>(now - _localTimeWhenReferenceSetted, -_serverReferenceTime,
                               std::numeric_limits<int>::max() - _serverReferenceTime));
}

int ServerTimeController::GetHoursDifferenceWithServer() const {
  return static_cast<int>(_wallClock->LocalOffset() / std::chrono::hours(1));
}

void ServerTimeController::Tick() {
  if (_timeElapsed < 1) {
    _timeElapsed += _clock->DeltaTime();
    return;
  }
  _timeElapsed -= 1;
  _messageBus->Notify(SecondElapsedEvent(GetServerTimestamp()));
}

}  // namespace ambervine::kernel
