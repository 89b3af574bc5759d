#include "kernel/time/server_time_controller.h"

#include <algorithm>
#include <cstdint>
#include <limits>

#include "engine/base/clock.h"
#include "engine/base/wall_clock.h"

namespace ambervine::kernel {

void ServerTimeController::SetServerReferenceTime(int unixSeconds) {
  _serverReferenceTime = unixSeconds;
  _localTimeWhenReferenceSetted = static_cast<int>(ToUnixSeconds(_wallClock->UtcNow()));
}

int ServerTimeController::GetDelta() const {
  std::int64_t now = static_cast<int>(ToUnixSeconds(_wallClock->UtcNow()));
  // The server's time stops at the end of its type, whatever the server's clock says.
  using Limits = std::numeric_limits<int>;
  std::int64_t reference = _serverReferenceTime;
  return static_cast<int>(std::clamp(now - _localTimeWhenReferenceSetted,
                                     Limits::min() - std::min<std::int64_t>(reference, 0),
                                     Limits::max() - std::max<std::int64_t>(reference, 0)));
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
