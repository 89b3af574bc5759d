#pragma once

#include <functional>
#include <string>

#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "engine/routines/routine.h"
#include "generic/achievements/platform_achievements.h"

namespace ambervine {
class Preferences;
class Routines;
}  // namespace ambervine
namespace ambervine::core {
class IAuthenticationSystem;
}

namespace ambervine::generic {

/// Stands in for the platform's game services where there are none: it keeps the achievements of
/// whoever is signed in among the preferences. Each step is a percent.
class KeptAchievements final : public PlatformAchievements {
 public:
  bool IsSignedIn() const override;
  void Load(OnLoaded onLoaded) override;
  void ReportProgress(const std::string& nativeId, double percent, OnReported onReported) override;
  void Increment(const std::string& nativeId, int steps, OnReported onReported) override;

 private:
  using Percents = Table<std::string, double>;  // by the platform's id
  Percents Read() const;
  std::string Key() const;
  /// Services answer later.
  static Routine Answer(std::function<void()> answer);

  Inject<core::IAuthenticationSystem> _authentication;
  Inject<Preferences> _preferences;
  Inject<Routines> _routines;
};

}  // namespace ambervine::generic
