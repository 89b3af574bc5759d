#include "kernel/time/server_time_controller.h"

#include "engine/base/clock.h"
#include "engine/base/wall_clock.h"

namespace ambervine::kernel {

void ServerTimeController::SetServerReferenceTime(int unixSeconds) {
  _serverReferenceTime = unixSeconds;
  _localTimeWhenReferenceSetted = static_cast<int>(ToUnixSeconds(_wallClock->UtcNow()));
}

int ServerTimeController::GetDelta() const {
  return static_cast<int>(ToUnixSeconds(_wallClock->UtcNow())) - _localTimeWhenReferenceSetted;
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
