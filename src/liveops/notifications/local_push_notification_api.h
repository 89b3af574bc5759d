#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "liveops/notifications/pending_notification.h"
#include "liveops/notifications/reminder_settings.h"

namespace ambervine {
class Container;
class Texts;
class View;
class WallClock;
}  // namespace ambervine
namespace ambervine::core {
class IAnalyticsProvider;
}
namespace ambervine::kernel {
class UserModel;
struct KernelSettings;
}  // namespace ambervine::kernel

namespace ambervine::liveops {

/// While the window is minimised, whatever comes due makes it flash and becomes its title. Nothing
/// does before the time from which on the player is paid for being away: until then the game only
/// stands still.
class LocalPushNotificationApi final : public Component {
 public:
  void OnPause(bool isPaused) override;
  /// To be called now and then while the window is minimised.
  void ShowDueNotifications();

 private:
  void SendNotifications();
  void CancelNotifications();
  void CreatePendingPlayNotifications();
  void CreatePendingWakeUpNotifications();
  void SendNotification(PendingNotification notification);

  Inject<Container> _container;
  Inject<Texts> _texts;
  Inject<View> _view;
  Inject<WallClock> _wallClock;
  Inject<ReminderSettings> _reminders;
  Inject<core::IAnalyticsProvider> _analytics;
  Inject<kernel::KernelSettings> _kernelSettings;
  Inject<kernel::UserModel> _user;

  bool _notificationsSent = false;
  DateTime _returnIsPaidFrom = kZeroDate;
  std::vector<PendingNotification> _scheduled;
  std::string _shownType;  // of the notice that is the window's title
};

}  // namespace ambervine::liveops
