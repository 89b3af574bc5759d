#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine::shell {
class IAnalyticsService;
}

namespace ambervine::ui {

class AmbervineUISystem;
class IVipsUIModelsService;
class InvestigationsUIModelService;
class NotificationsService;
struct Notice;

/// Logs what becomes of the notices. One about a video's offer ("Vip") or about research
/// ("Finished") also shows on the main menu.
class NotificationsEventListener final {
 public:
  void OnNotificationCreated(const Notice& notice);
  void OnNotificationExpired(const Notice& notice);
  void OnNotificationDismissed(const Notice& notice);

 private:
  void ShowOffer(const std::string& vipId);
  /// The last one that the player hasn't seen, if any.
  void ShowResearch();

  Inject<AmbervineUISystem> _uiSystem;
  Inject<IVipsUIModelsService> _vips;
  Inject<NotificationsService> _notices;
  Inject<InvestigationsUIModelService> _research;
  Inject<shell::IAnalyticsService> _analytics;
};

}  // namespace ambervine::ui
