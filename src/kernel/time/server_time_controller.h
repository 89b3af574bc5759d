#pragma once

#include "engine/base/date_time.h"
#include "engine/container/inject.h"
#include "kernel/bus/message_bus.h"

namespace ambervine {
class Clock;
class WallClock;
}  // namespace ambervine

namespace ambervine::kernel {

/// Tells the time in whole Unix seconds.
class ITimeProvider {
 public:
  virtual ~ITimeProvider() = default;
  virtual int Time() const = 0;
};

/// The clock that the game's rules trust: the server's time of the last login, advanced by what the
/// device's clock has run since. Before the first login it is the device's own time.
class ServerTimeController final : public ITimeProvider, public Tickable {
 public:
  /// Published about once a second, on both buses.
  struct SecondElapsedEvent : IMessageBusEvent {
    explicit SecondElapsedEvent(int time) : Time(time) {}
    int Time;  // the server's Unix time
  };

  int ServerReferenceTime() const { return _serverReferenceTime; }
  void SetServerReferenceTime(int unixSeconds);

  /// Seconds that the device's clock has run since the reference was set; negative when it was set
  /// back.
  int GetDelta() const;
  int GetServerTimestamp() const { return _serverReferenceTime + GetDelta(); }
  int Time() const override { return GetServerTimestamp(); }
  DateTime GetServerTime() const { return FromUnixSeconds(GetServerTimestamp()); }
  /// Whole hours that local time is ahead of UTC, cut toward zero.
  int GetHoursDifferenceWithServer() const;

  void Tick() override;

 private:
  Inject<WallClock> _wallClock;
  Inject<Clock> _clock;
  Inject<IMessageBusGlobalSubscriber> _messageBus;
  int _serverReferenceTime = 0;
  int _localTimeWhenReferenceSetted = 0;
  float _timeElapsed = 0;
};

}  // namespace ambervine::kernel
