#pragma once

#include "engine/base/date_time.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "kernel/bus/message_bus.h"

namespace ambervine {
class Clock;
class Input;
class WallClock;
}  // namespace ambervine

namespace ambervine::kernel {

class ServerTimeController;
class TaskManager;
class UserModel;
struct KernelSettings;
struct SyncErrorEvent;

/// Restarts the application softly: after too long in the background or asleep, when the server's
/// data and the game's have fallen out of step, or on request. It also runs a group of tasks once
/// after a long time without a touch. What a restart does, its task groups say.
class RestartManager : public Component {
 public:
  Ref<TaskManager> restartTasks;
  Ref<TaskManager> inactivityTasks;

  /// While the store covers the game, say, coming back never restarts it.
  bool isMinimizedCheckDisabled = false;
  bool isInactivityCheckDisabled() const { return _isInactivityCheckDisabled; }
  /// Switching the check on counts as a touch.
  void SetInactivityCheckDisabled(bool isDisabled);

  /// Leaves the inactivity check off until somebody switches it on again.
  void Restart();
  virtual void OnSyncError(const SyncErrorEvent& event);

  void OnInject() override;
  void OnUpdate() override;
  void OnPause(bool isPaused) override;

 private:
  /// A computer that sleeps says nothing: its clock has only gone on from one frame to the next.
  bool HasSleptTooLong();

  Inject<IMessageBusGlobalSubscriber> _messageBus;
  Inject<KernelSettings> _kernelSettings;
  Inject<ServerTimeController> _serverTime{Need::Optional};
  Inject<UserModel> _user{Need::Optional};
  Inject<Clock> _clock;
  Inject<WallClock> _wallClock;
  Inject<Input> _input{Need::Optional};
  Subscription _subscription;
  bool _isInactivityCheckDisabled = true;
  bool _isPaused = false;
  DateTime _pauseTime = kZeroDate;  // server time
  DateTime _lastFrame = kZeroDate;  // by the device's clock
  double _lastTouchTime = 0;        // game time
};

}  // namespace ambervine::kernel
