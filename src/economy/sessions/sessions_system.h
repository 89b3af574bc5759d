#pragma once

#include "engine/container/container.h"
#include "engine/container/inject.h"

namespace ambervine {
class Preferences;
}

namespace ambervine::kernel {
class ServerTimeController;
class UserModel;
}  // namespace ambervine::kernel

namespace ambervine::economy {

/// Counts how often the game was started on this device, and the days that it has been played.
class ISessionsSystem {
 public:
  virtual ~ISessionsSystem() = default;
  virtual void AddActiveSessionToCount() = 0;
  virtual int GetSessionCount() const = 0;
  /// Whole UTC days; 0 on the first one.
  virtual int GetDaysSinceFirstSession() const = 0;
};

class SessionsSystem final : public ISessionsSystem {
 public:
  static constexpr const char* SESSION_COUNT_KEY = "Vorrin_SessionCount";
  static constexpr int ONE_DAY_IN_SECONDS = 86400;

  void AddActiveSessionToCount() override;
  int GetSessionCount() const override;
  int GetDaysSinceFirstSession() const override;

 private:
  bool IsFirstSession() const;

  Inject<Preferences> _preferences;
  Inject<kernel::UserModel> _user;
  Inject<kernel::ServerTimeController> _serverTime;
};

struct SessionsInstaller {
  void InstallBindings(Container& container) const {
    container.Single<SessionsSystem, ISessionsSystem>();
  }
};

}  // namespace ambervine::economy
