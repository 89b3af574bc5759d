#pragma once

#include <string>

#include "engine/container/container.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "kernel/boot/task.h"
#include "kernel/server/calls.h"

namespace ambervine::kernel {
class GameDynamicModel;
class GameStaticModel;
class UserController;
class UserModel;
}  // namespace ambervine::kernel

namespace ambervine::core {

class AppAnalyticsProvider;
class AttributionAnalyticsProvider;
class IAnalyticsProvider;
class PushMessagingController;
struct AnalyticsSettings;

/// During the very first session, asks the server again and again where the install came from,
/// until the player's record names a campaign or the time that the server allows is over.
class AttributionSystem final : public Component {
 public:
  static constexpr const char* TRY_TO_ATTRIBUTE_GAME_VARIABLE = "try_to_attribute";  // seconds
  static constexpr int kSecondsBetweenTries = 30;

  void Initialize();
  void Dispose();

 private:
  Routine TryDoingAttribution();

  Inject<kernel::UserModel> _userModel;
  Inject<kernel::GameDynamicModel> _gameDynamicModel;
  kernel::Calls _calls;
  Inject<AttributionAnalyticsProvider> _attributionProvider;
  RoutineHandle _tries;
};

class TaskInitializeAttribution final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  Inject<AttributionAnalyticsProvider> _attributionProvider;
};

class TaskStartAttribution final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  Inject<AttributionAnalyticsProvider> _attributionProvider;
};

/// Completes when the service has answered.
class TaskInitializePushMessaging final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  Inject<PushMessagingController> _controller;
};

/// Tells every analytics service who plays, and once a day the app's analytics what he has.
class TaskTrackAppLaunch final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  void SendResources();

  Inject<IAnalyticsProvider> _analyticsProvider;
  Inject<AppAnalyticsProvider> _appAnalytics;
  Inject<AnalyticsSettings> _settings;
  Inject<kernel::GameStaticModel> _gameData;
  Inject<kernel::UserController> _userController;
  Inject<kernel::UserModel> _user;
};

/// Looks for the install's origin when this is the very first session.
class TaskAttribution final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  Inject<AttributionSystem> _attributionSystem;
  Inject<kernel::GameDynamicModel> _gameDynamicModel;
};

/// What attribution reports tell of the player; 0 for what the server doesn't know.
class AttributionStatisticsCollector {
 public:
  float GetFirstVersion() const { return Float("FIRST_CLIENT_VERSION"); }
  int GetTotalPurchases() const { return Int("TOTAL_PURCHASES"); }
  int GetTotalSessions() const { return Int("NUM_SESSIONS"); }
  int GetBoughtGems() const { return Int("BOUGHT_gems"); }
  int GetEarnedGems() const { return Int("EARNED_gems"); }
  int GetSpentGems() const { return Int("SPENT_gems"); }
  int GetAdsViewed() const { return Int("VIEWED_ADS"); }
  float GetTotalUsd() const { return Float("TOTAL_USD"); }

 private:
  int Int(const std::string& statistic) const;
  float Float(const std::string& statistic) const;
  Inject<kernel::GameDynamicModel> _gameDynamicModel;
};

class AttributionPlayerTagCollector {
 public:
  std::string GetPlayerTag1() const;
  std::string GetPlayerTag2() const { return {}; }
  std::string GetPlayerTag3() const { return {}; }
  std::string GetPlayerTag4() const { return {}; }

 private:
  Inject<kernel::UserModel> _player;
};

}  // namespace ambervine::core
