/*
 * Checks how achievements travel between the game and a platform's game services. Most tests use a
 * fake platform that queues its answers, so they can look at the system before and after a reply.
 * What was asked of the platform and what the message bus told are both gathered as text and
 * compared in order. The last test puts the real KeptAchievements in the fake's place and plays
 * several sessions on one folder.
 */
#include "generic/achievements/achievement_system.h"

#include <deque>

#include <gtest/gtest.h>

#include "core/startup/authentication_systems.h"
#include "engine/engine.h"
#include "generic/achievements/kept_achievements.h"

namespace ambervine::generic {
namespace {

/// Game services that answer when `Answer` is called. Each step is a percent.
class Platform final : public PlatformAchievements {
 public:
  bool IsSignedIn() const override { return isSignedIn; }
  void Load(OnLoaded onLoaded) override {
    sent += "load ";
    // Whether it is broken, and what it has, is read when the answer runs, not when the question
    // comes. A test can therefore change both in between.
    _answers.push_back(
        [this, onLoaded] { onLoaded(isBroken ? std::nullopt : std::optional(all)); });
  }
  void ReportProgress(const std::string& id, double percent, OnReported onReported) override {
    sent += id + "=" + std::to_string(int(percent)) + " ";
    Set(percent, std::move(onReported));
  }
  void Increment(const std::string& id, int steps, OnReported onReported) override {
    sent += id + "+" + std::to_string(steps) + " ";
    // The sum is made at once, from what the platform has confirmed so far. Two increments sent
    // before an answer would both start from the same value.
    Set(all[0].percentCompleted + steps, std::move(onReported));
  }
  /// Answers everything, also what is asked for meanwhile; tells what was sent since the last time.
  std::string Answer() {
    while (!_answers.empty()) {
      auto answer = std::move(_answers.front());
      // Taken off the queue before it runs, because an answer may ask for more and so add to the
      // queue. The loop ends when nothing new has come.
      _answers.pop_front();
      answer();
    }
    return std::exchange(sent, "");
  }

  std::vector<PlatformAchievement> all{{"n1"}};
  bool isSignedIn = true, isBroken = false;
  std::string sent;

 private:
  void Set(double percent, OnReported onReported) {
    // The percent is copied into the answer. A broken platform leaves its record as it was and
    // reports failure; otherwise 100 or more also marks the achievement as unlocked.
    _answers.push_back([=, this] {
      if (!isBroken) all[0] = {"n1", percent >= 100, percent};
      onReported(!isBroken);
    });
  }
  std::deque<std::function<void()>> _answers;
};

struct Ids final : IAchievementsContainer {
  std::string GetAchivementNativeId(const std::string& name) const override {
    // Only FIRST exists on the platform. An empty native id is how the system learns that there is
    // none.
    return name == "FIRST" ? "n1" : "";
  }
};
struct AndroidInstaller : DiAchievementSystemInstaller {
  void InstallAndroidContainer(Container& container) const override {
    container.Single<Ids, IAchievementsContainer>();
  }
  void InstalliOSContainer(Container& container) const override {
    InstallAndroidContainer(container);
  }
};
struct PhoneInstaller final : AndroidInstaller {
  void InstallBindings(Container& container) const override {
    // Takes the iOS system, with the same ids as on Android, so the two kinds of progress can be
    // compared on one fake platform.
    InstalliOSystem(container);
    InstalliOSContainer(container);
  }
};

class Achievements : public testing::Test {
 protected:
  // The platform and the bus must be in the container before the services start, and a test has to
  // set up the platform before it calls this. A signed-in platform is asked to load at the start.
  template <class Installer>
  IAchievementSystem& Start() {
    services.Install<kernel::DIMessageBusInstaller>();
    services.Instance<PlatformAchievements>(platform);
    services.Install<Installer>();
    services.Start();
    auto& bus = services.Get<kernel::IMessageBus>();
    _unlocked = bus.Subscribe<AchievementUnlockedEvent>(
        [this](const auto& event) { events += event.Id + "/" + event.NativeId + " "; });
    _progress = bus.Subscribe<AchievementProgressUpdatedEvent>(
        [this](const auto& event) { events += "+" + std::to_string(event.ProgressDelta) + " "; });
    return services.Get<IAchievementSystem>();
  }
  Platform platform;
  Container services;
  std::string events;

 private:
  Subscription _unlocked, _progress;
};

// A report that succeeds is followed by a new load, from which the progress is read. When 60 and
// 40 make 100, the system itself sends the unlocking, n1=100, and the event for it comes after
// both progress events.
TEST_F(Achievements, AFullOneIsUnlocked) {
  auto& system = Start<AndroidInstaller>();
  EXPECT_EQ(platform.Answer(), "load ");
  EXPECT_TRUE(system.AddProgress("FIRST", 60));
  EXPECT_EQ(system.GetProgress("FIRST"), 0) << "nothing is confirmed yet";
  EXPECT_EQ(platform.Answer(), "n1+60 load ");
  EXPECT_EQ(system.GetProgress("FIRST"), 60);
  EXPECT_FALSE(system.IsUnlocked("FIRST"));
  system.AddProgress("FIRST", 40);
  EXPECT_EQ(platform.Answer(), "n1+40 load n1=100 load ");
  EXPECT_TRUE(system.IsUnlocked("FIRST"));
  EXPECT_EQ(events, "+60 +40 FIRST/n1 ");
}

TEST_F(Achievements, SomePlatformsTakeProgressAsWhatIsReached) {
  auto& system = Start<PhoneInstaller>();
  // The second 30 replaces the first here, so the progress stays 30. With increments it would be
  // 60.
  for (int i = 0; i < 2; ++i) {
    system.AddProgress("FIRST", 30);
    platform.Answer();
  }
  EXPECT_EQ(system.GetProgress("FIRST"), 30);
}

TEST_F(Achievements, NothingIsSentWithoutAPlayerOrAnAchievement) {
  platform.isSignedIn = false;
  auto& system = Start<AndroidInstaller>();
  EXPECT_FALSE(system.Unlock("FIRST"));
  platform.isSignedIn = true;
  // Neither an empty name nor SECOND has a native id, so each call returns false and all three are
  // tried. Not even a load was sent, as nobody was signed in at the start.
  EXPECT_FALSE(system.Unlock("") || system.Unlock("SECOND") || system.AddProgress("SECOND", 1));
  EXPECT_EQ(platform.Answer(), "");
}

TEST_F(Achievements, ARefusalChangesNothing) {
  platform.all = {{"n1", true, 100}};
  auto& system = Start<AndroidInstaller>();
  EXPECT_FALSE(system.IsUnlocked("FIRST")) << "nothing is loaded yet";
  platform.Answer();
  platform.isBroken = true;
  // True means that the request went out, not that it was accepted. The refusal brings no new load
  // and no event, and the unlocked state loaded before remains.
  EXPECT_TRUE(system.Unlock("FIRST"));
  EXPECT_EQ(platform.Answer(), "n1=100 ");
  EXPECT_TRUE(system.IsUnlocked("FIRST"));
  EXPECT_EQ(events, "");
}

TEST(KeptAchievements, BelongToWhoeverIsSignedIn) {
  TemporaryFolder folder;
  // One session: a new engine on the same folder, so that only what was written there carries
  // over. The folder is made outside and outlives them all.
  auto play = [&](const char* who, int steps) {
    Engine engine({.dataFolder = folder.GetPath()});
    Container& services = engine.Services();
    services.Install<kernel::DIMessageBusInstaller>();
    services.Single<core::EditorAuthenticationSystem, core::EditorAuthenticationSystem,
                    core::IAuthenticationSystem>();
    services.Single<KeptAchievements, PlatformAchievements>();
    services.Install<AndroidInstaller>();
    services.Start();
    auto& achievements = services.Get<IAchievementSystem>();
    EXPECT_FALSE(achievements.AddProgress("FIRST", steps)) << "nobody is signed in";
    auto& account = services.Get<core::EditorAuthenticationSystem>();
    account.forceEditorSocial = true;
    account.forcedEditorSocialUserId = who;
    account.Authenticate(nullptr, nullptr);
    EXPECT_TRUE(achievements.AddProgress("FIRST", steps));
    // The answers arrive while the engine runs; asking right away would be too early.
    engine.RunFor(0.2);
    return std::pair{achievements.GetProgress("FIRST"), achievements.IsUnlocked("FIRST")};
  };
  EXPECT_EQ(play("ana", 60), std::pair(60.0, false));
  EXPECT_EQ(play("bo", 30), std::pair(30.0, false));
  // Ana's 60 from her first session is still there, and 60 more is capped at 100, which unlocks
  // it. Bo's 30 has not been added to hers.
  EXPECT_EQ(play("ana", 60), std::pair(100.0, true));
}

}  // namespace
}  // namespace ambervine::generic
