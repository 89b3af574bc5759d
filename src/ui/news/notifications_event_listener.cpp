/*
 * Writes each notice that is created, expires or is dismissed to the log, and passes two event
 * types on to the main menu. Offers are shown and hidden one by one, by their id. Research is
 * instead worked out anew from the notices that are still live, so its creation and its dismissal
 * both end in the same method.
 */
#include "ui/news/notifications_event_listener.h"

#include "engine/base/log.h"
#include "shell/analytics/game_analytics.h"
#include "ui/gifts/vips_ui_models.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/news/notifications_service.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

namespace {

// Both names are compared with the whole event type, case included.
constexpr const char* kVip = "Vip";
constexpr const char* kResearch = "Finished";

void Say(const Notice& notice, const char* what) {
  Log::Info("#Notifications# Notification " + notice.sourceId + " for event " + notice.eventType +
            what);
}

}  // namespace

void NotificationsEventListener::OnNotificationCreated(const Notice& notice) {
  if (notice.eventType == kVip) ShowOffer(notice.sourceId);
  if (notice.eventType == kResearch) ShowResearch();
  Log::Info("#Notifications# Generated notification " + notice.sourceId + " for event " +
            notice.eventType);
}

void NotificationsEventListener::ShowOffer(const std::string& vipId) {
  auto model = _vips->GetVipsNotificationModel(vipId);
  if (!model) {
    Log::Warning("#Notifications# There is nothing to show for the offer " + vipId);
  } else if (AmbervineMainMenu* hud = _uiSystem->MainMenu()) {
    hud->ShowVipsNotification(*model);
  }
  _analytics->SendVideoAnalytic("SHOWN", vipId);
}

void NotificationsEventListener::ShowResearch() {
  AmbervineMainMenu* hud = _uiSystem->MainMenu();
  if (!hud) return;
  // The service changes its list before it calls this class, and keeps it in order of creation, so
  // the last match is the newest one. With A and B live, B shows; once B is dismissed, A shows
  // again.
  auto done = _notices->Find([](const Notice& notice) { return notice.eventType == kResearch; });
  auto model = done.empty() ? std::nullopt : _research->GetInvestigation(done.back().sourceId);
  // Reached when no research notice is live, and also when the newest one has no model.
  if (!model) return hud->HideResearchDone();
  hud->ShowResearchDone(*model);
}

void NotificationsEventListener::OnNotificationExpired(const Notice& notice) {
  Say(notice, " has expired");
}

void NotificationsEventListener::OnNotificationDismissed(const Notice& notice) {
  AmbervineMainMenu* hud = _uiSystem->MainMenu();
  if (hud && notice.eventType == kVip) hud->HideVipNotification(notice.sourceId);
  if (notice.eventType == kResearch) ShowResearch();
  Say(notice, " has been dismissed");
}

}  // namespace ambervine::ui
