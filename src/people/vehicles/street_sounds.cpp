/*
 * Plays a clip for a place that has a loudness in the view, then stays silent for three seconds,
 * whatever is asked for.
 */
#include "people/vehicles/street_sounds.h"

#include "core/audio/sound_service.h"
#include "engine/base/clock.h"
#include "engine/view/sight.h"

namespace ambervine::people {

void StreetSounds::Play(const char* clipName, const Vector3& place) {
  constexpr float kNear = -6;  // decibels
  const std::optional<float> loudness = FindLoudness(*_view, place);
  if (!_sounds || !loudness || _clock->UnscaledTime() < _silentUntil) return;
  // A call that was refused doesn't prolong the silence.
  _silentUntil = _clock->UnscaledTime() + kSecondsBetween;
  _sounds->PlaySofter(clipName, kNear + *loudness);
}

}  // namespace ambervine::people
