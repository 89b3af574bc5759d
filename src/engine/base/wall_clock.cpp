/*
 * Tells the date and time, from the system clock or, when simulated, from a fixed start plus the
 * given Clock's running time; shifts are added to both.
 */
#include "engine/base/wall_clock.h"

#include <ctime>

#include "engine/base/clock.h"

namespace ambervine {

using namespace std::chrono;

WallClock::WallClock(const Clock& clock, bool isSimulated)
    : _clock(clock), _isSimulated(isSimulated) {
  if (isSimulated) return;
  std::time_t now = std::time(nullptr);
  std::tm local{};
  localtime_r(&now, &local);
  _offset = minutes(local.tm_gmtoff / 60);
}

DateTime WallClock::UtcNow() const {
  if (!_isSimulated) return time_point_cast<milliseconds>(system_clock::now()) + _shift;
  constexpr DateTime start = sys_days(year(2026) / January / 5) + 9h;  // a Monday
  // A RealTime of 1.5 gives 09:00:01.500 while nothing is shifted.
  return start + milliseconds(static_cast<std::int64_t>(_clock.RealTime() * 1000)) + _shift;
}

minutes WallClock::LocalOffset() const {
  return _offset;
}

}  // namespace ambervine
