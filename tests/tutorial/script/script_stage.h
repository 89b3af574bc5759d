/*
 * Gives tests of tutorial scripts an engine with a camera and the services that scripts use.
 * Launch starts a script and leaves it to the test to run the engine, while Play also runs it
 * until the end callback sets isDone. Selection holds the last lock put on touches, and Steps
 * writes down each completed command and each ended script.
 */
#pragma once

#include <string>
#include <vector>

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"
#include "shell/screens/player_aside.h"
#include "tutorial/script/txt_command_engine.h"
#include "tutorial/tutorial_installer.h"
#include "tutorial/tutorial_ports.h"
#include "world/camera/camera_scene.h"
#include "world/camera/camera_service.h"
#include "world/city/city_system.h"
#include "world/effects/world_fx.h"
#include "world/world_ports.h"

namespace ambervine::tutorial {

/// Plays scripts in a small world: a camera, and a record of what the player may touch.
class ScriptStage : public testing::Test {
 protected:
  struct Selection final : world::ISelectService {
    void Lock(const std::string& name) override { locked = name; }
    void Unlock() override { locked.clear(); }
    // Empty when nothing is locked; a new lock replaces the one before.
    std::string locked;
  };
  struct Steps final : ITxtEngineEventListener {
    void OnCommandCompleted(const TxtCommandBase& command, int step,
                            const std::string& id) override {
      heard += id + " " + std::to_string(step) + " from line " +
               std::to_string(command.LineNumber) + "\n";
    }
    void OnTxtFileCompleted(const std::string& id) override { heard += id + " ends\n"; }
    std::string heard;
  };

  ScriptStage() {
    Container& services = engine.Services();
    services.Install<ScriptInstaller>();
    services.Install(world::AddWorldCamera(engine.scenes.Lasting()));
    services.Single<ITutorialsSystem>();
    services.Single<ui::IPlayerAside>();
    services.Single<world::CitySystem>();
    services.Keep(world::WorldFxSettings{});
    services.Instance<world::ISelectService>(selection);
    services.Listener<Steps, ITxtEngineEventListener>();
  }
  void Launch(const std::string& script) {
    // Reset before the launch, so that an end reached during the call isn't lost.
    isDone = false;
    engine.Services().Get<TxtCommandEngine>().Launch(
        script, [this] { isDone = true; }, "script");
  }
  /// Seconds of game time until it ends; -1 when it doesn't end within a minute.
  double Play(const std::string& script) {
    double start = engine.clock.Time();
    Launch(script);
    return engine.RunUntil([this] { return isDone; }) ? engine.clock.Time() - start : -1;
  }
  void Send(const std::string& event) {
    engine.Services().Get<ITxtEventService>().SendEvent(event);
  }
  // The text grows over the whole test; reading it doesn't empty it.
  std::string& Heard() { return engine.Services().Get<Steps>().heard; }

  // Declared before the engine, so that the log also catches what the engine reports while it is
  // built or torn down, and the selection outlives the services that refer to it.
  LogCapture log;
  Selection selection;
  Engine engine;
  bool isDone = false;
};

}  // namespace ambervine::tutorial
