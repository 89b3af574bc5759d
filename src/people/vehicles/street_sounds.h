#pragma once

#include "engine/base/math.h"
#include "engine/container/inject.h"

namespace ambervine {
class Clock;
class View;
}  // namespace ambervine
namespace ambervine::core {
class ISoundService;
}

namespace ambervine::people {

/// What is heard of the cars: softly, now and then, and only of those that are seen.
class StreetSounds final {
 public:
  static constexpr double kSecondsBetween = 3;
  void Play(const char* clipName, const Vector3& place);

 private:
  double _silentUntil = 0;
  Inject<Clock> _clock;
  Inject<View> _view;
  Inject<core::ISoundService> _sounds{Need::Optional};
};

}  // namespace ambervine::people
