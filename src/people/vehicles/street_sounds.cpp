#include "people/vehicles/street_sounds.h"

#include <glm/geometric.hpp>

#include "core/audio/sound_service.h"
#include "engine/base/clock.h"
#include "engine/view/sight.h"

namespace ambervine::people {

void StreetSounds::Play(const char* clipName, const Vector3& place) {
  constexpr float kNear = -6, kPerMetre = -0.5f;  // decibels
  if (!_sounds || _clock->UnscaledTime() < _silentUntil || !IsInView(*_view, place)) return;
  _silentUntil = _clock->UnscaledTime() + kSecondsBetween;
  const Vector3 listener = _view->MainCamera()->ScreenToGround(_view->Size() / 2.0f);
  _sounds->PlaySofter(clipName, kNear + kPerMetre * glm::distance(place, listener));
}

}  // namespace ambervine::people
