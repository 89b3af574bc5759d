#include "people/vehicles/street_sounds.h"

#include "core/audio/sound_service.h"
#include "engine/base/clock.h"
#include "engine/view/sight.h"

namespace ambervine::people {

void StreetSounds::Play(const char* clipName, const Vector3& place) {
  constexpr float kDecibels = -10;
  if (!_sounds || _clock->UnscaledTime() < _silentUntil || !IsInView(*_view, place)) return;
  _silentUntil = _clock->UnscaledTime() + kSecondsBetween;
  _sounds->PlaySofter(clipName, kDecibels);
}

}  // namespace ambervine::people
