/*
 * Runs the game's clock and converts between real seconds, game time and readable text. A single
 * count of game seconds is the source for day, hour, minutes and cycle position, which are worked
 * out anew on each advance. Comparing them with their previous values shows what has elapsed, and
 * that drives first the scheduled elements and then the listener. The conversions depend only on
 * the configured length of a game hour, and the text format on the player's country.
 */
#include "shell/clock/time_service.h"

#include <algorithm>
#include <cmath>

#include "core/formatting/number_formatting.h"
#include "engine/records/fields.h"
#include "kernel/login/geo_ip.h"
#include "kernel/time/server_time_controller.h"

namespace ambervine::shell {

RECORD_FIELDS(TimeService::Settings, realSecondsForGameHour, sunriseUnifiedTime,
              midnightUnifiedTime, countryCodesWithAMPMFormat)

bool TimeService::Settings::Is24HoursFormatCountry(const std::string& countryCode) const {
  // A country that isn't listed, or an unknown one, gets the 24-hour format.
  return std::ranges::find(countryCodesWithAMPMFormat, countryCode) ==
         countryCodesWithAMPMFormat.end();
}

// The running clock

int TimeService::RealTime() const {
  return _serverTime->GetServerTimestamp();
}

float TimeService::RealTimeToGameTimeFactor() const {
  // Game seconds per real second: 15 real seconds for a game hour give 3600 / 15 = 240. The
  // setting must be above 0.
  return static_cast<float>(SECONDS_IN_HOUR) /
         static_cast<float>(_settings->realSecondsForGameHour);
}

void TimeService::Tick(float deltaTime) {
  Advance(static_cast<double>(RealTimeToGameTimeFactor()) * deltaTime);
}

void TimeService::Advance(double gameSeconds) {
  // Kept to find out what changed. A jump over several hours still counts as one change of the
  // hour, and one of exactly 24 hours changes only the day.
  const int previousDay = _day, previousHour = _hour, previousMinutes = _minutes;
  _daySecondsElapsed += gameSeconds;

  // For 90000 seconds the day is 1 and 3600 seconds remain, which makes 01:00.
  _day = static_cast<int>(std::floor(_daySecondsElapsed / SECONDS_IN_DAY));
  const double secondsOfDay = _daySecondsElapsed - static_cast<double>(_day) * SECONDS_IN_DAY;
  const int wholeSeconds = static_cast<int>(secondsOfDay);
  _hour = wholeSeconds / SECONDS_IN_HOUR;
  _minutes = wholeSeconds % SECONDS_IN_HOUR / SECONDS_IN_MINUTE;
  _cyclePosition = static_cast<float>(wholeSeconds) / SECONDS_IN_DAY;

  _hasGameDayElapsed = _day != previousDay;
  _hasGameHourElapsed = _hour != previousHour;
  _hasGameMinuteElapsed = _minutes != previousMinutes;
  // Time and flags are complete by now, so handlers can read them. Elements switch first, so the
  // listener finds them in their new state.
  if (_hasGameDayElapsed || _hasGameHourElapsed || _hasGameMinuteElapsed) CheckScheduledElements();
  if (_hasGameDayElapsed) _listener->OnGameDayElapsed(GameTime());
  if (_hasGameHourElapsed) _listener->OnGameHourElapsed(GameTime());
  if (_hasGameMinuteElapsed) _listener->OnGameMinuteElapsed(GameTime());
}

void TimeService::SetGameTime(int unifiedTime) {
  const Units time = ConvertFromUnifiedTime(unifiedTime);
  // Day, hour and minutes stay as they are until the next advance, and so does GameTime().
  // Changing them here would hide the difference that the advance looks for, and nobody would hear
  // of the jump. 2105 becomes 21 * 3600 + 5 * 60 = 75900 seconds.
  _daySecondsElapsed = time.hours * SECONDS_IN_HOUR + time.minutes * SECONDS_IN_MINUTE;
  _cyclePosition = static_cast<float>(_daySecondsElapsed / SECONDS_IN_DAY);  // seen at once
}

// Scheduled elements

void TimeService::Register(Ref<ITimeScheduled> timeScheduled) {
  // Registering twice has no effect, so no element is handled twice in one check.
  if (std::ranges::find(_timeScheduledElements, timeScheduled) == _timeScheduledElements.end()) {
    _timeScheduledElements.push_back(std::move(timeScheduled));
  }
}

void TimeService::Unregister(const Ref<ITimeScheduled>& timeScheduled) {
  std::erase(_timeScheduledElements, timeScheduled);
}

void TimeService::CheckScheduledElements() {
  // Drops the elements that were destroyed without being unregistered.
  std::erase(_timeScheduledElements, nullptr);
  const int time = GameTime();
  // From the last one, since elements may come and go in their handlers.
  for (std::size_t i = _timeScheduledElements.size(); i-- > 0;) {
    // A handler may have removed several elements, which leaves the index past the end.
    if (i >= _timeScheduledElements.size()) continue;
    // A copy, since a handler that registers something may move the vector's storage.
    const Ref<ITimeScheduled> element = _timeScheduledElements[i];
    if (!element) continue;
    const bool isInside = std::ranges::any_of(
        element->Schedule(), [&](const TimeSchedule& window) { return window.Contains(time); });
    // Handlers run only on a change. This relies on the element updating its own state in them;
    // otherwise it would be called again at the next check.
    if (isInside == element->IsOnSchedule()) continue;
    if (isInside) {
      element->OnTimeScheduleStart(time);
    } else {
      element->OnTimeScheduleFinish(time);
    }
  }
}

// Conversions

int TimeService::ConvertFromRealDurationToUnifiedDuration(float realDurationInSeconds) const {
  const float gameSeconds = RealTimeToGameTimeFactor() * realDurationInSeconds;
  // Begun minutes are dropped. At 15 real seconds an hour, 20 seconds are 4800 game seconds or 80
  // minutes, which gives 120, meaning 1:20.
  const auto minutes = static_cast<int>(std::floor(gameSeconds / SECONDS_IN_MINUTE));
  return ConvertToUnifiedDuration(minutes / MINUTES_IN_HOUR, minutes % MINUTES_IN_HOUR);
}

TimeService::Units TimeService::ConvertFromRealDurationToSeparateUnits(
    float realDurationInSeconds) const {
  Units units =
      ConvertFromUnifiedTime(ConvertFromRealDurationToUnifiedDuration(realDurationInSeconds));
  // The unified value counts days as hours, so they are split off here: 2640 becomes 1 day, 2
  // hours and 40 minutes.
  units.days = units.hours / 24;
  units.hours %= 24;
  return units;
}

float TimeService::ConvertUnifiedDurationToRealSeconds(int unifiedDuration) const {
  const Units duration = ConvertFromUnifiedTime(unifiedDuration);
  const auto realSecondsForGameHour = static_cast<float>(_settings->realSecondsForGameHour);
  // At 15 real seconds an hour, 130 gives 30 / 60 * 15 + 15 = 22.5 seconds.
  return static_cast<float>(duration.minutes) / MINUTES_IN_HOUR * realSecondsForGameHour +
         static_cast<float>(duration.hours) * realSecondsForGameHour;
}

TimeService::Units TimeService::ConvertFromUnifiedTime(int singleTime) {
  return {.hours = singleTime / UNIFIED_HOUR, .minutes = singleTime % UNIFIED_HOUR};
}

int TimeService::CalculateDuration(int fromUnifiedTime, int toUnifiedTime) {
  // An earlier target lies on the next day: from 2200 to 600 is 3000 - 2200, so 800. Equal times
  // give 0, not a whole day.
  if (toUnifiedTime < fromUnifiedTime) toUnifiedTime += UNIFIED_DAY;
  return SubstractDurationToDuration(toUnifiedTime, fromUnifiedTime);
}

int TimeService::AddDurationToDuration(int durationA, int durationB) {
  const Units a = ConvertFromUnifiedTime(durationA), b = ConvertFromUnifiedTime(durationB);
  // Minutes carry over at 60, so plain addition won't do: 150 and 30 make 80 minutes past 1:00,
  // which is 220.
  const int minutes = a.minutes + b.minutes;
  return ConvertToUnifiedDuration(a.hours + b.hours + minutes / MINUTES_IN_HOUR,
                                  minutes % MINUTES_IN_HOUR);
}

int TimeService::SubstractDurationToDuration(int durationA, int durationB) {
  if (durationA < durationB) return 0;
  const Units a = ConvertFromUnifiedTime(durationA), b = ConvertFromUnifiedTime(durationB);
  // Taken in minutes, so that borrowing from the hour works: 1005 less 950 gives 60 + 5 - 50 = 15,
  // where plain subtraction would give 55.
  const int minutes = (a.hours - b.hours) * MINUTES_IN_HOUR + a.minutes - b.minutes;
  return ConvertToUnifiedDuration(minutes / MINUTES_IN_HOUR, minutes % MINUTES_IN_HOUR);
}

// Texts

std::string TimeService::ToReadableGameTime(int gameTime) const {
  return _settings->Is24HoursFormatCountry(_geoIp->geoData().geoplugin_countryCode)
             ? ToReadable24HoursFormat(gameTime)
             : ToReadableAMPMFormat(gameTime);
}

std::string TimeService::ToReadable24HoursFormat(int unifiedTime) {
  const Units time = ConvertFromUnifiedTime(unifiedTime);
  return ToReadable24HoursFormat(time.hours, time.minutes);
}

std::string TimeService::ToReadable24HoursFormat(int hour, int minutes) {
  return core::IntExtensions::ToTwoDigits(hour) + ":" + core::IntExtensions::ToTwoDigits(minutes);
}

std::string TimeService::ToReadableAMPMFormat(int unifiedTime) {
  const Units time = ConvertFromUnifiedTime(unifiedTime);
  return HourToAMPM(time.hours, time.minutes);
}

std::string TimeService::HourToAMPM(int hour, int minutes) {
  // Hours 0 and 12 both show as 12, and 13 as 01. The hour is expected to be from 0 to 23.
  const int shown = hour == 0 ? 12 : hour > 12 ? hour - 12 : hour;
  return core::IntExtensions::ToTwoDigits(shown) +
         (minutes == -1 ? "" : ":" + core::IntExtensions::ToTwoDigits(minutes)) +
         (hour > 11 ? " PM" : " AM");
}

}  // namespace ambervine::shell
