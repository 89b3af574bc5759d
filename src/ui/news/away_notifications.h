#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "liveops/notifications/pending_notification.h"

namespace ambervine {
class Texts;
class WallClock;
}  // namespace ambervine

namespace ambervine::economy {
class IInvestigationsSystem;
}

namespace ambervine::shell {
class IAwayTimeService;
}

namespace ambervine::tutorial {
class ITutorialProgressService;
}

namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::ui {

/// Research and a building site that will be finished, and the hour from which on nothing is earned
/// any more.
class AwayNotifications final : public liveops::ILocalPushNotificationGenerator {
 public:
  std::vector<liveops::PendingNotification> GenerateNotifications() override;

 private:
  /// By the first part of its texts' keys.
  void Add(const std::string& key, double seconds);

  std::vector<liveops::PendingNotification> _pending;
  Inject<Texts> _texts;
  Inject<WallClock> _wallClock;
  Inject<economy::IInvestigationsSystem> _investigations;
  Inject<shell::IAwayTimeService> _awayTime;
  Inject<tutorial::ITutorialProgressService> _tutorials;
  Inject<zones::IZonesSystem> _zones;
};

}  // namespace ambervine::ui
