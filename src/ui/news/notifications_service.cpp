#include "ui/news/notifications_service.h"

#include <algorithm>

#include "core/text/string_extensions.h"
#include "engine/base/log.h"
#include "tutorial/tutorial_ports.h"

namespace ambervine::ui {

namespace {
void Say(const Notice& notice, const char* what) {
  Log::Info("#Notifications# Notification " + notice.sourceId + " for event " + notice.eventType +
            what);
}
}  // namespace

bool Notice::IsProblem() const {
  return core::StringExtensions::ToLower(eventType).find("problem") != std::string::npos;
}

bool NotificationsService::AreNotificationsEnabled() const {
  return _areEnabled && _tutorials->IsCompleted("NEW_TUT_INITIAL_3");
}

void NotificationsService::Initialize() {
  _notices.clear();
  _areEnabled = false;
}

void NotificationsService::Tick(float deltaTime) {
  for (Notice& notice : _notices) {
    if (notice.HasExpirationTime()) notice.remainingTime -= deltaTime;
  }
  std::erase_if(_notices, [](const Notice& notice) {
    bool hasExpired = notice.HasExpirationTime() && notice.remainingTime <= 0;
    if (hasExpired) Say(notice, " has expired");
    return hasExpired;
  });
}

void NotificationsService::Notify(const std::string& sourceId, const std::string& eventType) {
  NotifyWithTimeOut(sourceId, eventType, 0);
}

void NotificationsService::NotifyWithTimeOut(const std::string& sourceId,
                                             const std::string& eventType, float seconds) {
  if (!AreNotificationsEnabled()) return;
  Notice notice{sourceId, eventType, seconds, seconds};
  if (notice.IsProblem()) notice.duration = notice.remainingTime = 0;
  _notices.push_back(notice);
  Log::Info("#Notifications# Generated notification " + sourceId + " for event " + eventType);
}

bool NotificationsService::Dismiss(const std::string& sourceId, const std::string& eventType) {
  auto found = std::ranges::find_if(_notices, [&](const Notice& notice) {
    return notice.sourceId == sourceId && notice.eventType == eventType;
  });
  if (found == _notices.end()) return false;
  Say(*found, " has been dismissed");
  _notices.erase(found);
  return true;
}

}  // namespace ambervine::ui
