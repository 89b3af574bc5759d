#include "liveops/ads/gifts_without_film.h"

#include <algorithm>

#include "engine/base/clock.h"

namespace ambervine::liveops {

double GiftsWithoutFilm::SecondsToNext() const {
  return std::max(0.0, _nextTime - _clock->RealTime());
}

void GiftsWithoutFilm::Initialize(const std::vector<std::string>&) {
  _isLoading = false;
  onInitialized.Notify();
}

void GiftsWithoutFilm::Load(EAdType type, const std::string&) {
  if (type != EAdType::Rewarded) return;
  _isLoaded = false;
  _isLoading = true;
  Tick();
}

void GiftsWithoutFilm::Tick() {
  if (!_isLoading || _clock->RealTime() < _nextTime) return;
  _isLoading = false;
  _isLoaded = true;
  Tell(AdCallback::What::Loaded);
}

void GiftsWithoutFilm::Show(EAdType type, const std::string&) {
  if (type != EAdType::Rewarded) return;
  if (!_isLoaded) return Tell(AdCallback::What::DisplayFailed);
  _isLoaded = false;
  _nextTime = _clock->RealTime() + kSecondsBetween;
  Tell(AdCallback::What::Displayed);
  Tell(AdCallback::What::RewardReceived);
  Tell(AdCallback::What::Hidden);
}

}  // namespace ambervine::liveops
