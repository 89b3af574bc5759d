/*
 * Plays the part of an advert SDK that hands out rewards on a timer. Load asks for a gift, Tick
 * reports it as loaded once the wait is over, and Show gives it, with all three callbacks in one
 * go. The time of the last gift is kept in the preferences.
 */
#include "liveops/ads/gifts_without_film.h"

#include <algorithm>

#include "engine/base/wall_clock.h"
#include "engine/storage/preferences.h"

namespace ambervine::liveops {

namespace {
constexpr const char* kLastGift = "last_gift_at";  // seconds since 1970
}

double GiftsWithoutFilm::Now() const {
  return std::chrono::duration<double>(_clock->UtcNow().time_since_epoch()).count();
}

/// A clock that was put back doesn't make it longer.
double GiftsWithoutFilm::SecondsToNext() const {
  // After 50 seconds 120 - 50 = 70 remain; after 130 the answer is 0.
  double waited = Now() - _preferences->GetInt(kLastGift);
  return waited < 0 ? 0 : std::max(0.0, kSecondsBetween - waited);
}

void GiftsWithoutFilm::Initialize(const std::vector<std::string>&) {
  _isLoading = false;
  onInitialized.Notify();
}

void GiftsWithoutFilm::Load(EAdType type, const std::string&) {
  if (type != EAdType::Rewarded) return;
  _isLoaded = false;
  _isLoading = true;
  // If the wait is already over, Loaded is told before Load returns.
  Tick();
}

void GiftsWithoutFilm::Tick() {
  if (!_isLoading || SecondsToNext() > 0) return;
  _isLoading = false;
  _isLoaded = true;
  Tell(AdCallback::What::Loaded);
}

void GiftsWithoutFilm::Show(EAdType type, const std::string&) {
  if (type != EAdType::Rewarded) return;
  if (!_isLoaded) return Tell(AdCallback::What::DisplayFailed);
  // Spent and stored before anyone is told, so a Load from within a callback begins a full new
  // wait.
  _isLoaded = false;
  _preferences->SetInt(kLastGift, static_cast<int>(Now()));
  Tell(AdCallback::What::Displayed);
  Tell(AdCallback::What::RewardReceived);
  Tell(AdCallback::What::Hidden);
}

}  // namespace ambervine::liveops
