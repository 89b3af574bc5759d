#pragma once

#include "engine/container/container.h"
#include "engine/container/inject.h"
#include "liveops/ads/mediation_sdk.h"

namespace ambervine {
class Preferences;
class WallClock;
}  // namespace ambervine

namespace ambervine::liveops {

/// A desktop shows no adverts. What a video would bring is a gift: one is there at once, and two
/// minutes after each the next. Neither a journey nor a new start brings one sooner.
class GiftsWithoutFilm final : public IMediationSdk, public Tickable {
 public:
  static constexpr double kSecondsBetween = 120;  // of the wall clock

  bool HasFilm() const override { return false; }
  double SecondsToNext() const override;
  void Initialize(const std::vector<std::string>& adUnitIds) override;
  void Load(EAdType type, const std::string& adUnitId) override;
  void Show(EAdType type, const std::string& adUnitId) override;
  void Tick() override;

 private:
  void Tell(AdCallback::What what) { onCallback.Notify({EAdType::Rewarded, what}); }

  double Now() const;

  Inject<Preferences> _preferences;
  Inject<WallClock> _clock;
  bool _isLoading = false;
  bool _isLoaded = false;
};

}  // namespace ambervine::liveops
