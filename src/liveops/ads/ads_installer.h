#pragma once

#include "liveops/ads/ad_records.h"

namespace ambervine {
class Container;
}

namespace ambervine::liveops {

/// Binds the adverts; their `IMediationSdk` is the application's.
struct AdvertsInstaller {
  AdMediationSettings settings;
  void InstallBindings(Container& container) const;
};

/// Binds the restaurant's videos, and the adverts under them.
struct AdsInstaller {
  AdMediationSettings settings;
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::liveops
