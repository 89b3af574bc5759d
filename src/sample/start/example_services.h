/*
 * Declares the small services and components that the template game binds or puts into its scene.
 * The achievement is known by one name throughout: `TownAchievement` reports progress under it,
 * and the container of the platform turns it into a native id.
 */
#pragma once

#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "generic/achievements/achievement_system.h"
#include "liveops/notifications/pending_notification.h"

namespace ambervine {
class WallClock;
}
namespace ambervine::kernel {
class Kernel;
}

namespace ambervine::sample {

/// Where a game puts the platform's ids of its achievements.
template <const char* kNativeId>
class ExampleAchievements final : public generic::IAchievementsContainer {
 public:
  std::string GetAchivementNativeId(const std::string& name) const override {
    // The name has to equal `TownAchievement::kId`; any other gets an empty id.
    return name == "ACHIEVEMENT_01" ? kNativeId : "";
  }
};
// These are named arrays because a string literal can't be a template argument.
inline constexpr char kAndroidPlaceholder[] = "ANDROID_ACHIEVEMENT_ID";
inline constexpr char kIosPlaceholder[] = "IOS_ACHIEVEMENT_ID";
using AndroidAchievementsContainer = ExampleAchievements<kAndroidPlaceholder>;
using iOSAchievementsContainer = ExampleAchievements<kIosPlaceholder>;

// Both methods bind the same interface, so whoever asks for the container need not know the
// platform.
struct DiAchievementSystemInstallerExampe final : generic::DiAchievementSystemInstaller {
  void InstallAndroidContainer(Container& container) const override {
    container.Single<AndroidAchievementsContainer, generic::IAchievementsContainer>();
  }
  void InstalliOSContainer(Container& container) const override {
    container.Single<iOSAchievementsContainer, generic::IAchievementsContainer>();
  }
};

/// Five new buildings make an achievement, for whoever is signed in.
class TownAchievement final : public Component {
 public:
  static constexpr const char* kId = "ACHIEVEMENT_01";
  void OnCreate() override;

 private:
  Inject<generic::IAchievementSystem> _achievements;
  Inject<kernel::IMessageBus> _messageBus;
  // Kept beside the component, whose `this` the handler uses.
  Subscription _created;
};

/// Says how often the scene is drawn.
class SetupTargetFrameRate final : public Component {
 public:
  // Read once, in `OnCreate`; a later change doesn't reach the kernel.
  int frameRate = 60;
  void OnCreate() override;

 private:
  Inject<kernel::Kernel> _kernel;
};

/// Two notices, soon after the player has left.
class TestNotificationGenerator final : public liveops::ILocalPushNotificationGenerator {
 public:
  std::vector<liveops::PendingNotification> GenerateNotifications() override;

 private:
  Inject<WallClock> _clock;
};

}  // namespace ambervine::sample
