#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "shell/screens/ui_ports.h"

namespace ambervine::tutorial {
class ITutorialProgressService;
}

namespace ambervine::ui {

class NotificationsEventListener;

/// A short-lived fact about something, or a problem that stands until it is solved.
struct Notice {
  std::string sourceId;
  std::string eventType;  // "BuildFinished", "NoEmployeeProblem"
  float duration = 0;     // seconds; 0: until it is dismissed
  float remainingTime = 0;
  bool IsProblem() const;
  bool HasExpirationTime() const { return duration > 0; }
};

/// The notices of the game. None is made before the first tutorial is done.
class NotificationsService final : public INotificationsService {
 public:
  bool AreNotificationsEnabled() const override;
  void EnableNotifications(bool areEnabled) { _areEnabled = areEnabled; }
  void Initialize();
  void Tick(float deltaTime);

  void Notify(const std::string& sourceId, const std::string& eventType) override;
  void NotifyWithTimeOut(const std::string& sourceId, const std::string& eventType, float seconds);
  bool Dismiss(const std::string& sourceId, const std::string& eventType) override;

  using Filter = std::function<bool(const Notice&)>;
  /// Answers whether there was one.
  bool DismissFirst(const Filter& filter);
  void DismissAll(const Filter& filter);
  std::vector<Notice> Find(const Filter& filter) const;
  const std::vector<Notice>& Live() const { return _notices; }

 private:
  Inject<NotificationsEventListener> _listener;
  Inject<tutorial::ITutorialProgressService> _tutorials;
  std::vector<Notice> _notices;
  bool _areEnabled = false;
};

}  // namespace ambervine::ui
