/*
 * Carries the settings that have to be filled in before `InstallBindings`, which hands them to the
 * container and to the adverts' installer.
 */
#pragma once

#include "liveops/ads/ad_records.h"
#include "liveops/notifications/reminder_settings.h"
#include "liveops/purchases/time_to_gems_service.h"

namespace ambervine {
class Container;
}

namespace ambervine::liveops {

/// Binds events, offers, purchases and sounds.
struct LiveopsInstaller {
  TimeToGemsService::Settings timeToGems;
  AdMediationSettings adverts;
  ReminderSettings reminders;
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::liveops
