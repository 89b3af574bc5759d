#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/ref.h"
#include "engine/container/container.h"
#include "generic/achievements/platform_achievements.h"
#include "kernel/bus/message_bus.h"

namespace ambervine::generic {

/// Knows the platform's own ids of the game's achievements.
class IAchievementsContainer {
 public:
  virtual ~IAchievementsContainer() = default;
  /// Empty for an achievement that this platform lacks.
  virtual std::string GetAchivementNativeId(const std::string& name) const = 0;
};

struct AchievementEvent : kernel::IMessageBusEvent {
  AchievementEvent(std::string id, std::string nativeId)
      : Id(std::move(id)), NativeId(std::move(nativeId)) {}
  std::string Id;
  std::string NativeId;  // the platform's
};

struct AchievementUnlockedEvent final : AchievementEvent {
  using AchievementEvent::AchievementEvent;
};

struct AchievementProgressUpdatedEvent final : AchievementEvent {
  AchievementProgressUpdatedEvent(std::string id, std::string nativeId, int delta)
      : AchievementEvent(std::move(id), std::move(nativeId)), ProgressDelta(delta) {}
  int ProgressDelta;
};

/// The player's achievements at the platform's game services, by the game's own ids. What the
/// platform confirms is told on the message bus. While nobody is signed in, there are none.
class IAchievementSystem : public Initializable {
 public:
  // These answer from what was loaded last.
  virtual bool IsUnlocked(const std::string& id) const = 0;
  // Each answers whether it has asked the platform.
  virtual bool Unlock(const std::string& id) = 0;
  virtual bool AddProgress(const std::string& id, int delta) = 0;
  /// In percent.
  virtual double GetProgress(const std::string& id) const = 0;
  virtual const PlatformAchievement* FindAchievement(const std::string& id) const = 0;
};

/// What all platforms have in common.
class AchievementSystem : public IAchievementSystem, public Referable {
 public:
  /// Asks the platform for them; again once somebody has signed in.
  void Initialize() override { RefreshAchievements(); }
  bool IsUnlocked(const std::string& id) const override;
  bool Unlock(const std::string& id) override;
  bool AddProgress(const std::string& id, int delta) override;
  double GetProgress(const std::string& id) const override;
  const PlatformAchievement* FindAchievement(const std::string& id) const override;

 protected:
  virtual void SendProgress(const std::string& nativeId, int delta,
                            PlatformAchievements::OnReported onReported) = 0;

  Inject<PlatformAchievements> _platform;

 private:
  /// Loads them anew; what follows runs only after a success.
  void RefreshAchievements(std::function<void()> onRefreshed = nullptr);
  /// The platform's id, or empty when there is nothing to ask it for.
  std::string FindNativeId(const std::string& id) const;

  Inject<IAchievementsContainer> _container;
  Inject<kernel::IMessageBus> _messageBus;
  std::optional<std::vector<PlatformAchievement>> _achievements;
};

/// Adds steps to what was reached.
class AndroidAchievementSystem final : public AchievementSystem {
 protected:
  void SendProgress(const std::string& nativeId, int delta,
                    PlatformAchievements::OnReported onReported) override {
    _platform->Increment(nativeId, delta, std::move(onReported));
  }
};

/// Takes the given progress as the percentage that is reached.
class iOSAchievementSystem final : public AchievementSystem {
 protected:
  void SendProgress(const std::string& nativeId, int delta,
                    PlatformAchievements::OnReported onReported) override {
    _platform->ReportProgress(nativeId, delta, std::move(onReported));
  }
};

/// A game derives its own installer, which binds the tables of its achievements.
class DiAchievementSystemInstaller {
 public:
  virtual ~DiAchievementSystemInstaller() = default;
  virtual void InstallBindings(Container& container) const {
    InstallAndroidSystem(container);
    InstallAndroidContainer(container);
  }
  virtual void InstallAndroidContainer(Container& container) const = 0;
  virtual void InstalliOSContainer(Container& container) const = 0;

 protected:
  void InstallAndroidSystem(Container& container) const {
    Install<AndroidAchievementSystem>(container);
  }
  void InstalliOSystem(Container& container) const { Install<iOSAchievementSystem>(container); }

 private:
  template <class T>
  static void Install(Container& container) {
    container.Defaults<PlatformAchievements>();
    container.Single<T, T, IAchievementSystem>();
  }
};

}  // namespace ambervine::generic
