/*
 * Watches for reasons to restart: a sync error from the bus, a long gap between two frames and a
 * long pause. All of them end in `Restart`, which starts `restartTasks`. `OnUpdate` also measures
 * the time since the last touch, but that starts `inactivityTasks` instead. The three time stamps
 * come from different clocks and must not be compared with each other.
 */
#include "kernel/boot/restart_manager.h"

#include <utility>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/wall_clock.h"
#include "engine/view/input.h"
#include "kernel/boot/kernel_settings.h"
#include "kernel/boot/task_manager.h"
#include "kernel/bus/events.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_model.h"

namespace ambervine::kernel {

void RestartManager::OnInject() {
  _subscription = _messageBus->SubscribeToGlobalBus<SyncErrorEvent>(
      [this](const SyncErrorEvent& event) { OnSyncError(event); });
}

void RestartManager::OnSyncError(const SyncErrorEvent&) {
  Log::Error("Sync Error event received");
  Restart();
}

void RestartManager::SetInactivityCheckDisabled(bool isDisabled) {
  _isInactivityCheckDisabled = isDisabled;
  if (!isDisabled) _lastTouchTime = _clock->Time();
}

void RestartManager::Restart() {
  isMinimizedCheckDisabled = false;
  _isInactivityCheckDisabled = true;
  restartTasks->StartTasks();
}

bool RestartManager::HasSleptTooLong() {
  // The stamp moves on even while the check is disabled, so that enabling it later doesn't count
  // the time before. With a limit of 60, frames at 100 and 170 seconds are 70 apart and restart
  // the game; a first frame has no predecessor and never does.
  DateTime before = std::exchange(_lastFrame, _wallClock->UtcNow());
  return !isMinimizedCheckDisabled && before != kZeroDate &&
         std::chrono::duration<float>(_lastFrame - before).count() >=
             _kernelSettings->maxMinimizedDuration;
}

void RestartManager::OnUpdate() {
  if (HasSleptTooLong()) {
    Log::Info("Awake after too long");
    return Restart();
  }
  if (!_user || _isInactivityCheckDisabled) return;
  if (_input && (_input->WasPressed() || _input->WasReleased())) {
    _lastTouchTime = _clock->Time();
    return;
  }
  // A held touch doesn't renew `_lastTouchTime`; its release does, in the branch above.
  if ((_input && _input->IsHeld()) || _user->isTutorialRunning) return;
  if (_clock->Time() - _lastTouchTime < _kernelSettings->maxInactivityDuration) return;
  // Switched off before the tasks start, or each following frame would start them again.
  _isInactivityCheckDisabled = true;
  inactivityTasks->StartTasks();
}

void RestartManager::OnPause(bool isPaused) {
  if (!_serverTime || isPaused == _isPaused) return;
  _isPaused = isPaused;
  // Renewed on both edges, so that the next `HasSleptTooLong` doesn't count the same pause a
  // second time. Without server time the method has returned already, and the gap between frames
  // still shows the absence.
  _lastFrame = _wallClock->UtcNow();
  DateTime now = _serverTime->GetServerTime();
  auto describe = [&](const char* what) {
    Log::Info(std::string(what) + " at " + std::to_string(ToUnixSeconds(now)) + ", paused at " +
              std::to_string(ToUnixSeconds(_pauseTime)) + ", the limit is " +
              std::to_string(_kernelSettings->maxMinimizedDuration) + " seconds");
  };
  if (isPaused) {
    _pauseTime = now;
    return describe("Into the background");
  }
  bool wasAwayTooLong = _pauseTime != kZeroDate &&
                        static_cast<float>(ToUnixSeconds(now) - ToUnixSeconds(_pauseTime)) >=
                            _kernelSettings->maxMinimizedDuration;
  if (!isMinimizedCheckDisabled && wasAwayTooLong) {
    describe("Back after too long");
    Restart();
  } else {
    _lastTouchTime = _clock->Time();  // time away is no inactivity
  }
}

}  // namespace ambervine::kernel
