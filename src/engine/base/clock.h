#pragma once

#include <cstdint>

namespace ambervine {

/// The time of the running frame, in seconds. Only the engine advances it.
///
/// Game time follows the time scale and stands still at 0; unscaled time ignores the scale; real
/// time is that of the wall. A headless run advances all three by the fixed step, so it repeats.
class Clock {
 public:
  static constexpr float kFixedStep = 1.0f / 60;
  /// Longer frames (a stalled machine, a debugger) count as this long in game time.
  static constexpr double kLongestFrame = 1.0 / 3;

  float DeltaTime() const { return static_cast<float>(_deltaTime); }
  float UnscaledDeltaTime() const { return static_cast<float>(_unscaledDeltaTime); }
  /// Game time since the start.
  double Time() const { return _time; }
  double UnscaledTime() const { return _unscaledTime; }
  /// Seconds of the wall clock since the start; in a headless run the same as unscaled time.
  double RealTime() const { return _realTime; }
  std::int64_t FrameNumber() const { return _frame; }

  float TimeScale() const { return _timeScale; }
  void SetTimeScale(float scale) { _timeScale = scale < 0 ? 0 : scale; }

  /// Begins a frame that lasts `realSeconds`.
  void Advance(double realSeconds) {
    _realTime += realSeconds;
    _unscaledDeltaTime = realSeconds < kLongestFrame ? realSeconds : kLongestFrame;
    _deltaTime = _unscaledDeltaTime * _timeScale;
    _unscaledTime += _unscaledDeltaTime;
    _time += _deltaTime;
    ++_frame;
  }

 private:
  double _deltaTime = 0, _unscaledDeltaTime = 0;
  double _time = 0, _unscaledTime = 0, _realTime = 0;
  std::int64_t _frame = 0;
  float _timeScale = 1;
};

}  // namespace ambervine
