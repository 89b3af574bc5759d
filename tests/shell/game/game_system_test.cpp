#include "shell/game/game_system.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "economy/economy_ports.h"
#include "economy/sessions/sessions_system.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "people/people_ports.h"
#include "production/production_ports.h"
#include "shell/data/game_static_model.h"
#include "shell/game/game_installer.h"
#include "shell/pathfinding/pathfinding_system.h"
#include "ui/ui_ports.h"
#include "world/world_ports.h"

namespace ambervine::shell {
namespace {

// Shared by the recorders and alive across tests, so the fixture clears it before each one.
std::string heard;

// Writes "+name " on Initialize, "name " on Tick and "-name " on Dispose, so the order of calls
// can be compared as plain text.
template <class Port>
struct Recorder final : Port {
  explicit Recorder(std::string name) : name(std::move(name)) {}
  void Initialize() override { heard += "+" + name + " "; }
  void Tick(float) override { heard += name + " "; }
  void Dispose() override { heard += "-" + name + " "; }
  std::string name;
};

// A request only raises the flag; Rebuild lowers it and counts, and that count is also the grid's
// version.
struct Ground final : IPathfindingSystem {
  int GridVersion() const override { return rebuilds; }
  bool IsDirty() const override { return isDirty; }
  void ScheduleRebuild() override { isDirty = true; }
  void Rebuild() override {
    isDirty = false;
    ++rebuilds;
  }
  bool isDirty = false;
  int rebuilds = 0;
};

/// The world root with a few domains that write down what happens to them.
class TheWorld : public testing::Test {
 protected:
  // The members are complete by now, so the installer can be given the world, and the ports are
  // bound before a test calls Initialize.
  TheWorld() {
    heard.clear();
    Container& services = engine.Services();
    services.Single<AmbervineGameStaticModel, AmbervineGameStaticModel, kernel::GameStaticModel>();
    services.Install(AmbervineGameInstaller{engine.assets, world});
    services.Instance<people::IClientsGameService>(clients);
    services.Instance<production::IOvenGameService>(oven);
    services.Instance<ui::IUIGameService>(screens);
    services.Instance<economy::ISalariesGameService>(salaries);
    services.Instance<IPathfindingSystem>(ground);
    services.Instance<economy::ISessionsSystem>(sessions);
  }
  struct Sessions final : economy::ISessionsSystem {
    void AddActiveSessionToCount() override { ++count; }
    int GetSessionCount() const override { return count; }
    int GetDaysSinceFirstSession() const override { return 0; }
    int count = 0;
  };
  void Play() {
    world.Initialize();
    world.StartGame();
    heard.clear();
  }

  LogCapture log;
  // This and the other bound objects are declared before the engine and therefore outlive it.
  Recorder<people::IClientsGameService> clients{"clients"};
  Recorder<production::IOvenGameService> oven{"oven"};
  Recorder<ui::IUIGameService> screens{"screens"};
  Recorder<economy::ISalariesGameService> salaries{"salaries"};
  Ground ground;
  Sessions sessions;
  Engine engine;
  GameSystem& world = engine.scenes.Main().Create("World").Add<GameSystem>();
};

TEST_F(TheWorld, RunsItsDomainsInOrder) {
  world.Tick(0.1f);
  EXPECT_EQ(heard, "");  // there is nothing to tick yet
  world.Initialize();
  // The second call must add nothing to the string.
  world.Initialize();
  EXPECT_EQ(std::exchange(heard, ""), "+clients +oven +screens +salaries ");
  // Initialized but not started: the domains stay silent.
  world.Tick(0.1f);
  EXPECT_EQ(heard, "");
  world.StartGame();
  EXPECT_EQ(sessions.count, 1);
  world.Tick(0.1f);
  // The order of ticking is its own: the screens come first, though they were third to be
  // initialized.
  EXPECT_EQ(std::exchange(heard, ""), "screens clients oven salaries ");
  world.Pause();
  world.Tick(0.1f);
  EXPECT_EQ(heard, "");
  // Dispose is a routine, so it needs the engine to run. The domains end in the reverse of the
  // order they began in.
  engine.routines.Start(world.Dispose());
  engine.RunFor(0.1);
  EXPECT_EQ(std::exchange(heard, ""), "-salaries -screens -oven -clients ");
  EXPECT_FALSE(world.IsInitialized);
  engine.routines.Start(world.Dispose());
  EXPECT_EQ(heard, "");
}

TEST_F(TheWorld, RebuildsDirtyGroundOnceAndAFrameLater) {
  Play();
  ground.ScheduleRebuild();
  world.Tick(0.1f);
  // The ground is still dirty on the second tick, yet the two ticks together may lead to one
  // rebuild only.
  world.Tick(0.1f);
  EXPECT_EQ(ground.rebuilds, 0);
  engine.RunFor(0.1);
  EXPECT_EQ(ground.rebuilds, 1);
}

}  // namespace
}  // namespace ambervine::shell
