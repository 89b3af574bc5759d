/*
 * Drives the world root through its life with recording services and compares what they wrote down
 * as plain text. The recorders append to one shared string, so the order of calls across several
 * services shows up in a single comparison. The fixture binds them in the game's own container
 * next to the real installer, and the tests then initialise, start, tick, pause and dispose the
 * world by hand. Two further tests cover the delayed rebuild of the walking grid and the lists of
 * names by which domains and save parts are called.
 */
#include "game/system/game_system.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/game/game_service.h"
#include "core/game/save_part.h"
#include "economy/sessions/sessions_system.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "game/save/save_order.h"
#include "game/system/game_installer.h"
#include "game/system/life_order.h"
#include "kernel/server/call_factory.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_model.h"
#include "shell/data/game_static_model.h"
#include "shell/pathfinding/pathfinding_system.h"

namespace ambervine::game {
namespace {

// A global outlives the fixture, so the constructor empties it or one test would read the calls of
// the one before.
std::string heard;

// Marks the phase in front of the name: "+ui " when initialised, "ui " for a tick and "-ui " when
// disposed. The trailing blank is part of the expected text.
struct Recorder final : core::IGameService {
  explicit Recorder(const char* name) : name(name) {}
  void Initialize() override { heard += "+" + name + " "; }
  void Tick(float) override { heard += name + " "; }
  void Dispose() override { heard += "-" + name + " "; }
  const std::string name;
};

struct Ground final : shell::IPathfindingSystem {
  // The version is the number of rebuilds, so it changes exactly when the grid does.
  int GridVersion() const override { return rebuilds; }
  bool IsDirty() const override { return isDirty; }
  void ScheduleRebuild() override { isDirty = true; }
  void Rebuild() override {
    isDirty = false;
    ++rebuilds;
  }
  void RebuildSoon() override { Rebuild(); }
  bool isDirty = false;
  int rebuilds = 0;
};

/// The world root with a few domains that write down what happens to them.
class TheWorld : public testing::Test {
 protected:
  TheWorld() {
    heard.clear();
    Container& services = engine.Services();
    services.Install<shell::GameDataInstaller>();
    services.Single<kernel::UserModel>();
    services.Single<kernel::CallFactory>();
    services.Single<kernel::ServerTimeController>();
    services.Install(AmbervineGameInstaller{engine.assets, world});
    // The id is what the order lists are searched for, so these names must be ones that the lists
    // know.
    for (Recorder* domain : {&clients, &oven, &ui, &salaries}) {
      services.Instance<core::IGameService>(*domain).WithId(domain->name);
    }
    services.Instance<shell::IPathfindingSystem>(ground).Instead();
    services.Instance<economy::ISessionsSystem>(sessions);
  }
  struct Sessions final : economy::ISessionsSystem {
    void AddActiveSessionToCount() override { ++count; }
    int GetSessionCount() const override { return count; }
    int GetDaysSinceFirstSession() const override { return 0; }
    int count = 0;
  };
  // Leaves the world running and drops the "+" entries, so a test hears what happens after the
  // start.
  void Play() {
    world.Initialize();
    world.StartGame();
    heard.clear();
  }

  LogCapture log;
  Recorder clients{"clients"};
  Recorder oven{"oven"};
  Recorder ui{"ui"};
  Recorder salaries{"salaries"};
  Ground ground;
  Sessions sessions;
  // Declared after the recorders, the ground and the sessions, so it is destroyed before them and
  // the objects bound by reference outlive its container.
  Engine engine;
  GameSystem& world = engine.scenes.Main().Create("World").Add<GameSystem>();
};

TEST_F(TheWorld, RunsItsDomainsInOrder) {
  world.Tick(0.1f);
  EXPECT_EQ(heard, "");  // there is nothing to tick yet
  world.Initialize();
  // A second call must not initialise anybody again: the text below has one "+" for each name.
  world.Initialize();
  EXPECT_EQ(std::exchange(heard, ""), "+clients +oven +ui +salaries ");
  world.Tick(0.1f);
  EXPECT_EQ(heard, "");
  world.StartGame();
  EXPECT_EQ(sessions.count, 1);
  world.Tick(0.1f);
  // Ticks follow an order of their own, with ui in front, while disposal below is the initialising
  // order backwards. The exchange empties the text, so the next check starts from nothing.
  EXPECT_EQ(std::exchange(heard, ""), "ui clients oven salaries ");
  world.Pause();
  world.Tick(0.1f);
  EXPECT_EQ(heard, "");
  // Disposal is a routine, so the engine has to run for a moment before its calls can be read.
  engine.routines.Start(world.Dispose());
  engine.RunFor(0.1);
  EXPECT_EQ(std::exchange(heard, ""), "-salaries -ui -oven -clients ");
  EXPECT_FALSE(world.IsInitialized);
  engine.routines.Start(world.Dispose());
  EXPECT_EQ(heard, "");
}

TEST_F(TheWorld, RebuildsDirtyGroundOnceAndAFrameLater) {
  Play();
  ground.ScheduleRebuild();
  world.Tick(0.1f);
  // The ground is still dirty at this second tick, and yet one rebuild is all that may follow.
  world.Tick(0.1f);
  EXPECT_EQ(ground.rebuilds, 0);
  engine.RunFor(0.1);
  EXPECT_EQ(ground.rebuilds, 1);
}

/// Every name under which a domain is bound stands in the lists, or nobody would call it.
TEST_F(TheWorld, KnowsTheNameOfEveryDomain) {
  for (const BindingId& id : engine.Services().IdsOf<core::IGameService>()) {
    auto has = [&](const auto& names) {
      return std::ranges::find(names, id.ToText()) != std::end(names);
    };
    // One list is enough, since a domain may have work in just one of the two phases.
    EXPECT_TRUE(has(kInitializeOrder) || has(kTickOrder)) << id.ToText();
  }
  for (const BindingId& id : engine.Services().IdsOf<core::ISavePart>()) {
    auto has = [&](const auto& names) {
      return std::ranges::find(names, id.ToText()) != std::end(names);
    };
    EXPECT_TRUE(has(kPlayerParts) || has(kCityParts) || has(kLoadedFirst) || has(kPostLoadOrder))
        << id.ToText();
  }
}

}  // namespace
}  // namespace ambervine::game
