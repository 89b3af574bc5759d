#pragma once

#include <memory>
#include <string>
#include <vector>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "economy/currencies/currency_service.h"
#include "economy/economy_installer.h"
#include "economy/sessions/sessions_system.h"
#include "economy/statistics/statistics_system.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/objects/scene.h"
#include "engine/records/json.h"
#include "kernel/analytics_recorder.h"
#include "kernel/boot/kernel_settings.h"
#include "kernel/boot/task.h"
#include "kernel/server/core_server_settings.h"
#include "kernel/server/server_installer.h"
#include "kernel/server/web_call_engine.h"
#include "kernel/settings/game_settings.h"
#include "liveops/liveops_installer.h"
#include "liveops/scripted_store.h"
#include "people/people_installer.h"
#include "production/production_installer.h"
#include "shell/data/game_static_model.h"
#include "shell/game/game_root.h"
#include "shell/shell_installer.h"
#include "tutorial/tutorial_installer.h"
#include "world/city/city_system.h"
#include "world/city/city_view.h"
#include "world/world_installer.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/zones_installer.h"
#include "zones/zone/zones_system.h"

namespace ambervine::economy {

/// The server, as a test answers for it.
struct Server final : kernel::IWebCallEngine {
  std::vector<std::shared_ptr<kernel::CallBase>> calls;  // not answered yet
  void AddNewCall(std::shared_ptr<kernel::CallBase> call) override {
    calls.push_back(std::move(call));
  }
  void InitEngine() override {}
  void Stop() override {}

  /// The route of the oldest request; empty without one.
  std::string Asked() const { return calls.empty() ? "" : calls.front()->command; }
  // Needs a waiting request, since front() of an empty vector is undefined. Text comes without its
  // quotes and other values as JSON, so an amount of 20 reads "20".
  std::string Parameter(const char* name) const {
    const Value& value = calls.front()->callParameters()[name];
    return value.IsText() ? value.AsText() : ToJson(value);
  }
  // The request leaves the queue before its result is processed, so a request that a callback
  // sends meanwhile lines up behind the older ones and isn't erased by mistake.
  void Answer(const std::string& reply) {
    auto call = calls.front();
    calls.erase(calls.begin());
    FillFromJson(reply, *call);
    call->ProcessResult();
  }
  void Refuse() { Answer(R"({"result": 2, "errorCode": 1})"); }
};

// Save requests are only noted as words in their order; nothing is written.
struct Game final : shell::IGameRoot {
  explicit Game(Engine& engine) : root(engine.scenes.Main().Create("Game")) {}
  bool IsPlaying() const override { return true; }
  void SaveSoon() override { saved += "soon "; }
  void SaveNow() override { saved += "now "; }
  SaveHold HoldSaves() override { return nullptr; }
  void SaveJourney() override {}
  void Pause() override {}
  SceneObject& Root() override { return root; }
  SceneObject& root;
  std::string saved;
};

/// The whole economy among the other domains, with game data, zones and a server that tests set.
class EconomyWorld : public testing::Test {
 protected:
  EconomyWorld() : game(engine) {
    Container& services = engine.Services();
    services.Install<kernel::DIMessageBusInstaller>();
    services.Install<shell::GameDataInstaller>();
    services.Install(kernel::DICoreServerInstaller{});
    services.Keep(kernel::KernelSettings());
    services.Keep(kernel::GameSettings());
    services.Keep(kernel::TaskManagerSettings());
    services.Install<SessionsInstaller>();
    // The test server takes the place of the web call engine, so requests end up in its calls and
    // wait there.
    services.Instance<kernel::IWebCallEngine>(server).Instead();
    services.Instance<core::IAnalyticsProvider>(analytics);
    services.Instance<shell::IGameRoot>(game);
    services.Instance<liveops::IDeviceStore>(store);
    services.Install<shell::ShellInstaller>();
    services.Install<zones::ZonesInstaller>();
    services.Install<people::PeopleInstaller>();
    services.Install<production::ProductionInstaller>();
    services.Install<EconomyInstaller>();
    services.Install<world::WorldInstaller>();
    services.Install<tutorial::TutorialInstaller>();
    services.Install<liveops::LiveopsInstaller>();
    services.Start();
    // GoTo() counts the cities by the number in their ids: 3 is LOMERRY_03, the only one for
    // events.
    GameData(R"({"resources": {
        "money": {"id": "money", "is_primary": true},
        "research_tokens": {"id": "research_tokens", "is_primary": true}},
      "cities": {
        "VANTRY_01": {"id": "VANTRY_01", "sceneName": "city"},
        "PELLAVY_02": {"id": "PELLAVY_02", "sceneName": "city"},
        "LOMERRY_03": {"id": "LOMERRY_03", "sceneName": "city", "isEvent": true}},
      "zones": {"HALL": {"id": "HALL", "zoneType": "Room", "maxLevel": 9}}})");
    engine.scenes.Register("city", {[](Scene& scene) {
                             SceneObject& city = scene.Create("City");
                             city.SetTag(world::CitySystem::CITY_TAG);
                             city.Add<world::CityView>();
                           }});
    Get<world::CitySystem>().Initialize();
    Life("currency").Initialize();
    GoTo(1);
  }

  // Loading is a routine, so the engine has to run until the city is current; without that a test
  // would go on in the old one.
  void GoTo(int cityLevel) {
    engine.routines.Start(Get<world::CitySystem>().LoadCity(cityLevel));
    engine.RunUntil([&] { return Get<world::CitySystem>().IsCurrentCity(cityLevel); });
  }

  // Records and fields that the JSON doesn't name keep their values, so a test may add a single
  // field to a record. A list that is named is replaced.
  void GameData(const std::string& json) { FillFromJson(json, Get<kernel::GameStaticModel>()); }
  void ServerData(const std::string& json) { FillFromJson(json, Get<kernel::GameDynamicModel>()); }
  template <class T>
  T& Get() {
    return engine.Services().Get<T>();
  }
  core::IGameService& Life(const char* name) {
    return engine.Services().Get<core::IGameService>(std::string(name));
  }
  core::ISavePart& Part(const char* name) {
    return engine.Services().Get<core::ISavePart>(std::string(name));
  }
  /// The same part of the document in a game that starts anew.
  void SaveAndLoad(const char* name) {
    // The save is taken before Dispose() and goes through text, so only what fits into JSON comes
    // back.
    Value saved = FromJson<Value>(ToJson(Part(name).GenerateSaveModel()));
    Life(name).Dispose();
    Life(name).Initialize();
    Part(name).LoadSaveModel(saved);
  }
  // The id names the zone, while its definition is always HALL. The level is set straight on the
  // model, without LevelUp().
  zones::ZoneController& Zone(const std::string& id, int level) {
    zones::ZoneController& zone = *Get<zones::IZonesSystem>().Create(id, "HALL");
    zone.Model().level = level;
    return zone;
  }
  CurrencyController& Money() { return Get<ICurrencyService>().MoneyController(); }

  // Members are built in this order: the engine has to stand before the game, whose constructor
  // creates an object in its main scene. The log comes first and so outlives the engine.
  LogCapture log;
  Engine engine;
  Server server;
  liveops::ScriptedStore store;
  AnalyticsRecorder analytics;
  Game game;
};

}  // namespace ambervine::economy
