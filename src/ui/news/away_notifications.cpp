/*
 * Makes up to three notices for the time away: the research that ends soonest, the building site
 * that ends soonest, and the limit of the time away. Each is added to _pending as soon as it is
 * known, so an error later on doesn't lose it.
 */
#include "ui/news/away_notifications.h"

#include <limits>
#include <utility>

#include "economy/research/investigations_system.h"
#include "engine/base/log.h"
#include "engine/base/wall_clock.h"
#include "engine/texts/texts.h"
#include "shell/away/away_time.h"
#include "tutorial/tutorial_ports.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

namespace {

constexpr float kLeastSeconds = 60;

/// The least of all times that are worth a notice.
class Soonest {
 public:
  void Take(float seconds) {
    // Of 45, 300 and 120 seconds, 120 stays: 45 is too short to be worth a notice, and 300 is
    // later.
    if (seconds > kLeastSeconds && seconds < _seconds) _seconds = seconds;
  }
  bool Exists() const { return _seconds < std::numeric_limits<float>::max(); }
  float Seconds() const { return _seconds; }

 private:
  float _seconds = std::numeric_limits<float>::max();
};

}  // namespace

/// What can't be found out doesn't spoil what was found before.
std::vector<liveops::PendingNotification> AwayNotifications::GenerateNotifications() {
  _pending.clear();
  Guarded("Notifications", [this] {
    Soonest research, build;
    for (const auto* each : _investigations->AvailableInvestigations()) {
      if (each->IsInProgress()) research.Take(each->RemainingTime());
    }
    if (research.Exists()) Add("INVESTIGATION_ENDED", research.Seconds());
    // Zones are asked whether or not they are being built; a remaining time of 60 seconds or less
    // drops out in Take.
    for (const auto* zone : _zones->All()) build.Take(zone->Build->RemainingTime());
    if (build.Exists()) Add("ZONE_BUILDING_ENDED", build.Seconds());
    // Leaves only the lambda, so the notices added above are still handed out.
    if (!_tutorials->HasRestaurantOpened()) return;  // it earns nothing yet
    int limit = _awayTime->CalculateTimeAwayLimit();
    if (limit >= kLeastSeconds) Add("AWAIT_LIMIT", limit);
  });
  return std::exchange(_pending, {});
}

void AwayNotifications::Add(const std::string& key, double seconds) {
  // Whole milliseconds, the rest cut off: 90.5 seconds give 90500.
  auto delay = std::chrono::milliseconds(static_cast<std::int64_t>(seconds * 1000));
  _pending.push_back({_texts->Get(key + "_TITLE", "NATIVE"), _texts->Get(key + "_TICKER", "NATIVE"),
                      key,
                      liveops::PendingNotification::OutOfQuietHours(_wallClock->UtcNow() + delay,
                                                                    _wallClock->LocalOffset())});
}

}  // namespace ambervine::ui
