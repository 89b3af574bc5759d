#pragma once

#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "engine/base/ref.h"
#include "engine/container/container.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"

namespace ambervine::kernel {
class ICallGeoIp;
class ServerTimeController;
}  // namespace ambervine::kernel

namespace ambervine::shell {

// Times of day and durations of the game are unified: hour * 100 + minute, so 9:05 is 905. A day is
// 2400.

/// A part of every day. Its ends don't belong to it, and it never goes past midnight.
struct TimeSchedule {
  int startTime = 0;
  int finishTime = 0;
  bool ValidateFinishTime(int finish) const { return startTime < finish; }
  bool Contains(int unifiedTime) const {
    return startTime < unifiedTime && unifiedTime < finishTime;
  }
};

/// A scene component that is on at certain times of the day. It keeps `IsOnSchedule` itself: true
/// from a start on, false from a finish on.
class ITimeScheduled {
 public:
  virtual ~ITimeScheduled() = default;
  virtual std::vector<TimeSchedule> Schedule() const = 0;
  virtual bool IsOnSchedule() const = 0;
  // Called by who registers and unregisters it.
  virtual void Initialize() = 0;
  virtual void Dispose() = 0;
  virtual void OnTimeScheduleStart(int unifiedTime) = 0;
  virtual void OnTimeScheduleFinish(int unifiedTime) = 0;
};

/// Hears once a tick of each counter that has changed.
class ITimeEventsListener {
 public:
  virtual ~ITimeEventsListener() = default;
  virtual void OnGameMinuteElapsed(int /*unifiedTime*/) {}
  virtual void OnGameHourElapsed(int /*unifiedTime*/) {}
  virtual void OnGameDayElapsed(int /*unifiedTime*/) {}
};

/// The game's own time of day, which runs much faster than real time.
class ITimeService {
 public:
  virtual ~ITimeService() = default;
  /// The server's time, in Unix seconds.
  virtual int RealTime() const = 0;
  /// The time of day.
  virtual int GameTime() const = 0;
  /// How far the day has come, from 0 to 1: for what looks different by day and by night.
  virtual float CyclePosition() const = 0;
  /// Begins again on the first day. Everybody hears of it at the next tick.
  virtual void SetGameTime(int unifiedTime) = 0;
  virtual void AdvanceGameTime(int gameMinutes) = 0;
  /// "21:05", or "09:05 PM" where the player's country writes it so.
  virtual std::string ToReadableGameTime(int gameTime) const = 0;
  /// A component that is destroyed needs no `Unregister`.
  virtual void Register(Ref<ITimeScheduled> timeScheduled) = 0;
  virtual void Unregister(const Ref<ITimeScheduled>& timeScheduled) = 0;
  virtual int ConvertFromRealDurationToUnifiedDuration(float realDurationInSeconds) const = 0;
  virtual float ConvertUnifiedDurationToRealSeconds(int unifiedDuration) const = 0;
};

class TimeService final : public ITimeService, public core::IGameService {
 public:
  static constexpr int UNIFIED_MINUTE = 1;
  static constexpr int UNIFIED_HOUR = 100;
  static constexpr int UNIFIED_DAY = 2400;
  static constexpr int SECONDS_IN_DAY = 86400;
  static constexpr int SECONDS_IN_HOUR = 3600;
  static constexpr int SECONDS_IN_MINUTE = 60;
  static constexpr int MINUTES_IN_HOUR = 60;

  /// `content/settings/clock.json`
  struct Settings {
    int realSecondsForGameHour = 15;
    int sunriseUnifiedTime = 600;
    int midnightUnifiedTime = 0;
    std::vector<std::string> countryCodesWithAMPMFormat;
    bool Is24HoursFormatCountry(const std::string& countryCode) const;
  };

  int RealTime() const override;
  int GameTime() const override { return ConvertToUnifiedTime(_hour, _minutes); }
  float CyclePosition() const override { return _cyclePosition; }
  void Tick(float deltaTime) override;
  void SetGameTime(int unifiedTime) override;
  void AdvanceGameTime(int gameMinutes) override { Advance(gameMinutes * SECONDS_IN_MINUTE); }
  std::string ToReadableGameTime(int gameTime) const override;
  void Register(Ref<ITimeScheduled> timeScheduled) override;
  void Unregister(const Ref<ITimeScheduled>& timeScheduled) override;
  int ConvertFromRealDurationToUnifiedDuration(float realDurationInSeconds) const override;
  float ConvertUnifiedDurationToRealSeconds(int unifiedDuration) const override;

  int Day() const { return _day; }
  int Hour() const { return _hour; }
  int Minutes() const { return _minutes; }
  // By the last tick.
  bool HasGameMinuteElapsed() const { return _hasGameMinuteElapsed; }
  bool HasGameHourElapsed() const { return _hasGameHourElapsed; }
  bool HasGameDayElapsed() const { return _hasGameDayElapsed; }

  struct Units {
    int days = 0, hours = 0, minutes = 0;
    friend bool operator==(const Units&, const Units&) = default;
  };
  Units ConvertFromRealDurationToSeparateUnits(float realDurationInSeconds) const;
  /// Of a time or a duration; whole days count as hours.
  static Units ConvertFromUnifiedTime(int singleTime);

  static int ConvertToUnifiedTime(int hour, int minute) {
    return ConvertToUnifiedDuration(hour, minute) % UNIFIED_DAY;
  }
  static int ConvertToUnifiedDuration(int hour, int minute) { return hour * UNIFIED_HOUR + minute; }
  static int ConvertToDays(int seconds) { return seconds / SECONDS_IN_DAY; }
  /// From a time of day to when it is next the other.
  static int CalculateDuration(int fromUnifiedTime, int toUnifiedTime);
  static int AddUnifiedDurationToTime(int unifiedTime, int unifiedDuration) {
    return AddDurationToDuration(unifiedTime, unifiedDuration) % UNIFIED_DAY;
  }
  static int AddDurationToDuration(int durationA, int durationB);
  /// Never below 0.
  static int SubstractDurationToDuration(int durationA, int durationB);

  static std::string ToReadable24HoursFormat(int unifiedTime);
  static std::string ToReadable24HoursFormat(int hour, int minutes);
  static std::string ToReadableAMPMFormat(int unifiedTime);
  /// With -1 minutes only the hour: "07 AM".
  static std::string HourToAMPM(int hour, int minutes);

 private:
  void Advance(double gameSeconds);
  void CheckScheduledElements();
  float RealTimeToGameTimeFactor() const;

  Inject<Settings> _settings;
  Inject<kernel::ServerTimeController> _serverTime;
  Inject<ITimeEventsListener> _listener;
  Inject<kernel::ICallGeoIp> _geoIp;
  std::vector<Ref<ITimeScheduled>> _timeScheduledElements;
  double _daySecondsElapsed = 0;  // game seconds since the first day began
  int _day = 0, _hour = 0, _minutes = 0;
  float _cyclePosition = 0;
  bool _hasGameMinuteElapsed = false, _hasGameHourElapsed = false, _hasGameDayElapsed = false;
};
RECORD(TimeService::Settings);

struct ClockInstaller {
  TimeService::Settings settings;

  void InstallBindings(Container& container) const {
    container.Keep(settings);
    container.Single<TimeService, TimeService, ITimeService>();
    container.Role<TimeService, core::IGameService>("time");
    container.Single<ITimeEventsListener>().AsDefault();
  }
};

}  // namespace ambervine::shell
