#pragma once

#include <string>

#include "engine/container/inject.h"
#include "shell/screens/ui_ports.h"

namespace ambervine::people {
class IEmployeesSystem;
}

namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::ui {

class NotificationsService;

/// Finds zones that lack somebody or something, and keeps one notice for each such problem.
class ProblemNotificationsService final : public IProblemNotificationsService {
 public:
  void RefreshNotifications() override;

 private:
  void RefreshKitchen();
  void RefreshPatches();
  /// Of the first zone of that type.
  void RefreshStaffOf(const std::string& zoneType);
  void SetProblem(const std::string& zoneId, const char* problem, bool isSolved);

  Inject<NotificationsService> _notices;
  Inject<people::IEmployeesSystem> _employees;
  Inject<zones::IZonesSystem> _zones;
};

}  // namespace ambervine::ui
