/*
 * Plans reminders when the game is paused and drops them when it goes on. Pausing fills
 * `_scheduled` with the reminders from the settings and with what the bound generators supply. No
 * timer runs here, so ShowDueNotifications has to be called repeatedly to put due entries on the
 * view. The type of the last one shown is kept, and reported as a click on return.
 */
#include "liveops/notifications/local_push_notification_api.h"

#include <algorithm>
#include <utility>

#include "core/analytics/analytics_provider.h"
#include "core/analytics/events.h"
#include "core/log/debug.h"
#include "engine/base/log.h"
#include "engine/base/wall_clock.h"
#include "engine/container/container.h"
#include "engine/texts/texts.h"
#include "engine/view/view.h"
#include "kernel/boot/kernel_settings.h"
#include "kernel/user/user_model.h"

namespace ambervine::liveops {

using std::chrono::days;
using std::chrono::hours;

void LocalPushNotificationApi::OnPause(bool isPaused) {
  // Repeated calls with the same value do nothing; a second pause in a row would otherwise plan
  // everything twice.
  if (isPaused == _notificationsSent) return;
  _notificationsSent = isPaused;
  isPaused ? SendNotifications() : CancelNotifications();
}

void LocalPushNotificationApi::SendNotifications() {
  auto shortest =
      std::chrono::milliseconds(static_cast<int>(_kernelSettings->maxMinimizedDuration * 1000));
  // Has to be set before anything is planned, as SendNotification takes it as the earliest date.
  _returnIsPaidFrom = _wallClock->UtcNow() + shortest;
  CreatePendingPlayNotifications();
  CreatePendingWakeUpNotifications();
  for (const BindingId& id : _container->IdsOf<ILocalPushNotificationGenerator>()) {
    Guarded("Notifications", [&] {
      auto& generator = _container->Get<ILocalPushNotificationGenerator>(id);
      for (auto& notification : generator.GenerateNotifications()) {
        SendNotification(std::move(notification));
      }
    });
  }
}

void LocalPushNotificationApi::CreatePendingPlayNotifications() {
  // Developers see them, too: after as many minutes.
  const std::chrono::minutes unit = core::Debug::isDebugBuild() ? std::chrono::minutes(1) : days(1);
  for (const auto& reminder : _reminders->playNotifications) {
    SendNotification({_texts->Get(reminder.titleKey, "NATIVE"),
                      _texts->Get(reminder.tickerKey, "NATIVE"), reminder.trackingType,
                      _wallClock->UtcNow() + reminder.daysWithoutPlaying * unit});
  }
}

void LocalPushNotificationApi::CreatePendingWakeUpNotifications() {
  // Without a first session there is no day to count from.
  if (_user->first_session <= 0) return;
  auto offset = _wallClock->LocalOffset();
  // Whole days are cut in local time. At an offset of +2 hours, a first session at 23:30 UTC on 1
  // May belongs to 2 May; a reminder for day 1 at hour 18 is then due on 3 May at 16:00 UTC.
  auto firstDay = std::chrono::floor<days>(FromUnixSeconds(_user->first_session) + offset);
  for (const auto& reminder : _reminders->wakeUpNotifications) {
    DateTime date = firstDay + days(reminder.daysFromRegister) + hours(reminder.hour) - offset;
    // Past ones must go here: SendNotification would move them forward and show them after all.
    if (date <= _wallClock->UtcNow()) continue;
    SendNotification({_texts->Get(reminder.titleKey, "NATIVE"),
                      _texts->Get(reminder.tickerKey, "NATIVE"), reminder.trackingType, date});
  }
}

void LocalPushNotificationApi::SendNotification(PendingNotification notification) {
  // Moves early ones instead of dropping them: due after 10 s, with the limit at 60 s, becomes 60
  // s.
  notification.date = std::max(notification.date, _returnIsPaidFrom);
  auto wait = std::chrono::floor<std::chrono::seconds>(notification.date - _wallClock->UtcNow());
  Log::Info("#LocalPush# Sending notification with title " + notification.title + " subtitle " +
            notification.subTitle + ", to be shown in " + std::to_string(wait.count()) + " s");
  _scheduled.push_back(std::move(notification));
}

void LocalPushNotificationApi::ShowDueNotifications() {
  // The loop below stops at the first entry that isn't due, so the order matters. Equal dates keep
  // the order in which they were added.
  std::ranges::stable_sort(_scheduled, {}, &PendingNotification::date);
  while (!_scheduled.empty() && _scheduled.front().date <= _wallClock->UtcNow()) {
    const PendingNotification& due = _scheduled.front();
    _view->ShowNotice(due.title + " " + due.subTitle);
    // Read before the erase, which ends the life of what `due` refers to.
    _shownType = due.trackingType;
    _scheduled.erase(_scheduled.begin());
  }
}

void LocalPushNotificationApi::CancelNotifications() {
  Log::Info("#LocalPush# Canceling previous scheduled notifications.");
  _scheduled.clear();
  _view->HideNotice();
  // Emptied as it is read, so a notice is reported once at most.
  std::string type = std::exchange(_shownType, "");
  if (!type.empty()) {
    _analytics->SendEvent(core::DesignEvent(type, {}, {"NOTIFICATION_CLICK"}));
  }
}

}  // namespace ambervine::liveops
