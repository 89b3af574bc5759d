#pragma once

#include "engine/base/date_time.h"

namespace ambervine {

class Clock;

/// The date and time that the machine shows. In a headless run it starts at a fixed date and
/// follows the frames, so that the run repeats itself.
class WallClock {
 public:
  WallClock(const Clock& clock, bool isSimulated);

  DateTime UtcNow() const;
  /// What the local time is ahead of UTC.
  std::chrono::minutes LocalOffset() const;

  /// Moves the clock, as a player may do with his device's. For tests too.
  void Shift(std::chrono::milliseconds by) { _shift += by; }
  void SetLocalOffset(std::chrono::minutes offset) { _offset = offset; }

 private:
  const Clock& _clock;
  bool _isSimulated;
  std::chrono::milliseconds _shift{0};
  std::chrono::minutes _offset{0};
};

}  // namespace ambervine
