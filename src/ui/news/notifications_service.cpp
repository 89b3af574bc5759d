/*
 * Keeps the live notices in order of creation, counts down those that have a time limit, and tells
 * the listener what becomes of each. The list is always changed first and the listener called
 * afterwards with a copy, so the listener can query or change the list from within its callbacks.
 */
#include "ui/news/notifications_service.h"

#include <algorithm>
#include <iterator>

#include "core/text/string_extensions.h"
#include "tutorial/tutorial_ports.h"
#include "ui/news/notifications_event_listener.h"

namespace ambervine::ui {

bool Notice::IsProblem() const {
  // Matches the word anywhere and in any case, as in "NoEmployeeProblem".
  return core::StringExtensions::ToLower(eventType).find("problem") != std::string::npos;
}

bool NotificationsService::AreNotificationsEnabled() const {
  return _areEnabled && _tutorials->HasRestaurantOpened();
}

void NotificationsService::Initialize() {
  _notices.clear();
  // Notices stay off until EnableNotifications is called after this.
  _areEnabled = false;
}

void NotificationsService::Tick(float deltaTime) {
  for (Notice& notice : _notices) {
    if (notice.HasExpirationTime()) notice.remainingTime -= deltaTime;
  }
  auto hasExpired = [](const Notice& notice) {
    return notice.HasExpirationTime() && notice.remainingTime <= 0;
  };
  if (std::ranges::none_of(_notices, hasExpired)) return;
  // The copies must be taken before the erase, since the listener still needs the expired notices.
  auto expired = Find(hasExpired);
  std::erase_if(_notices, hasExpired);
  for (const Notice& notice : expired) _listener->OnNotificationExpired(notice);
}

void NotificationsService::Notify(const std::string& sourceId, const std::string& eventType) {
  NotifyWithTimeOut(sourceId, eventType, 0);
}

void NotificationsService::NotifyWithTimeOut(const std::string& sourceId,
                                             const std::string& eventType, float seconds) {
  if (!AreNotificationsEnabled()) return;
  Notice notice{sourceId, eventType, seconds, seconds};
  // A problem ignores the time it was given: with 30 seconds it still gets a duration of 0, so
  // Tick leaves it alone until it is dismissed.
  if (notice.IsProblem()) notice.duration = notice.remainingTime = 0;
  _notices.push_back(notice);
  _listener->OnNotificationCreated(notice);
}

std::vector<Notice> NotificationsService::Find(const Filter& filter) const {
  std::vector<Notice> found;
  std::ranges::copy_if(_notices, std::back_inserter(found), filter);
  return found;
}

bool NotificationsService::DismissFirst(const Filter& filter) {
  auto found = std::ranges::find_if(_notices, filter);
  if (found == _notices.end()) return false;
  // Erasing invalidates the iterator, hence the copy.
  Notice notice = *found;
  _notices.erase(found);
  _listener->OnNotificationDismissed(notice);
  return true;
}

void NotificationsService::DismissAll(const Filter& filter) {
  // Each pass searches from the start, because the listener may have changed the list in between.
  while (DismissFirst(filter)) {
  }
}

bool NotificationsService::Dismiss(const std::string& sourceId, const std::string& eventType) {
  return DismissFirst([&](const Notice& notice) {
    return notice.sourceId == sourceId && notice.eventType == eventType;
  });
}

}  // namespace ambervine::ui
