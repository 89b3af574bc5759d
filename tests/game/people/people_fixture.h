/*
 * Starts the whole game for a test: services, the content tables, ground to walk on and two
 * kitchens. The order in the constructor matters: stubs and the carrier kind are registered and
 * the tables filled before the world is initialised and started, and the kitchens are added once
 * it runs. Tests then use the people and staff systems it leaves behind, or fetch other services
 * with Service.
 */
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "economy/sessions/sessions_system.h"
#include "engine/assets/content.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "engine/space/ground.h"
#include "engine/space/ways.h"
#include "game/system/game_installer.h"
#include "game/system/game_system.h"
#include "kernel/analytics_recorder.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_model.h"
#include "liveops/ads/videos_system.h"
#include "people/employees/delivery_man_controller.h"
#include "people/employees/employees_system.h"
#include "people/game/ambervine_people_system.h"
#include "people/game/ambervine_people_view.h"
#include "people/game/people_kinds.h"
#include "shell/data/game_static_model.h"
#include "shell/game/game_root.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/game/zone_places.h"
#include "zones/storage/storage_container.h"
#include "zones/zone/zones_system.h"

namespace ambervine::people {

/// Carries what it is given.
struct Carrier final : DeliveryManController {
  using DeliveryManController::DeliveryManController;
  zones::SlotController* DeliveryManSlot() const override { return nullptr; }
  zones::SlotController* PickUpSlot() const override { return nullptr; }
  int GetBaseGlobalStorageCapacity() const override {
    return Attributes->CarryCapacityRawMaterial();
  }
};

/// The whole game with its data, an open place to walk on, and a kitchen where carriers work.
class PeopleFixture : public testing::Test {
 protected:
  PeopleFixture() {
    Container& services = engine.Services();
    services.Install<shell::GameDataInstaller>();
    services.Single<kernel::UserModel>();
    services.Single<kernel::ServerTimeController>();
    services.Single<liveops::IVideosSystem>();
    services.Install(game::AmbervineGameInstaller{engine.assets, world});
    services.Instance<economy::ISessionsSystem>(sessions);
    services.Instance<core::IAnalyticsProvider>(analytics);
    services.Instance<shell::IGameRoot>(root).Instead();
    // Makes whoever works in a kitchen a Carrier; the staff tests cast to it.
    services.Get<PeopleKinds>().Add<Carrier, EmployeeModel>(eAmbervinePeopleType::CONVERTER_WORKER);
    Value tables = Value::Object();
    for (const std::string& file : engine.assets.List("game")) {
      // A key is what follows the first slash: "game/decks" would go in as "decks". With no slash
      // find gives npos, npos + 1 wraps to 0 and the whole name is kept.
      tables.Set(file.substr(file.find('/') + 1), LoadContent<Value>(engine.assets, file));
    }
    FillFromJson(ToJson(tables), services.Get<shell::AmbervineGameStaticModel>());
    // worker_type picks the kind of person an employee becomes there: KITCHEN makes a
    // CONVERTER_WORKER and SHED a FARMER.
    FillFromJson(R"({"zones": {
        "KITCHEN": {"id": "KITCHEN", "zoneType": "Kitchen", "controller_type": "Converter",
                    "worker_type": "CONVERTER_WORKER", "maxLevel": 1, "initial": true},
        "SHED": {"id": "SHED", "zoneType": "Kitchen", "controller_type": "Converter",
                 "worker_type": "FARMER", "maxLevel": 1, "initial": true}}})",
                 services.Get<shell::AmbervineGameStaticModel>());
    engine.scenes.Main().Create("Ground").Add<WalkableGround>(Vector2(40, 40));
    engine.Frame();
    // The scan needs the ground in place, and has to be done before the game starts and people
    // look for a way.
    services.Get<Ways>().Scan();
    world.Initialize();
    world.StartGame();
    people = &services.Get<IAmbervinePeopleSystem>();
    staff = &services.Get<IEmployeesSystem>();
    for (const char* id : {"KITCHEN_A", "KITCHEN_B"}) AddKitchen(id);
  }

  void AddKitchen(const std::string& id, const std::string& kind = "KITCHEN") {
    zones::ZoneController* zone = engine.Services().Get<zones::IZonesSystem>().Create(id, kind);
    zone->Model().level = 1;
    SceneObject& object = engine.scenes.Main().Create(id);
    auto& view = object.Add<zones::AmbervineZoneView>();
    zones::PlacesRecord places;
    // The one place given to the zone; tests reach it as slot 0. Places are added before the view
    // is initialised, and the view is initialised before the zone binds to it.
    zones::SlotRecord& spawn = places.slots.emplace_back();
    spawn.type = zones::eSlotType::SPAWN;
    spawn.place = {3, 0, 4};
    AddPlaces(object, view, places);
    view.Initialize();
    zone->BindView(&view);
  }
  /// A guest in the world.
  AmbervinePeopleController& AddPerson() {
    AmbervinePeopleController* person = people->CreateController(eAmbervinePeopleType::EMPLOYEE);
    person->SpawnInWorld();
    return *person;
  }
  EmployeeController& Hire() {
    // HireEmployee answers an id, which can differ from the candidate's, hence the lookup. Look
    // the person up again after giving them work: a cook is of another class and so another
    // controller.
    return *staff->Find(staff->HireEmployee(*staff->CreateEmployee(false)));
  }
  template <class T>
  T& Service() {
    return engine.Services().Get<T>();
  }

  struct Sessions final : economy::ISessionsSystem {
    void AddActiveSessionToCount() override {}
    int GetSessionCount() const override { return 1; }
    int GetDaysSinceFirstSession() const override { return 0; }
  };
  /// Nothing is saved.
  struct NoSaves final : shell::IGameRoot {
    explicit NoSaves(PeopleFixture& fixture) : fixture(fixture) {}
    bool IsPlaying() const override { return true; }
    void SaveSoon() override {}
    void SaveNow() override {}
    SaveHold HoldSaves() override { return nullptr; }
    void SaveJourney() override {}
    void Pause() override {}
    // Reads world through the fixture, where it is set up after this stub; nothing may ask for the
    // root before that.
    SceneObject& Root() override { return fixture.world.Object(); }
    PeopleFixture& fixture;
  };
  // The order counts: log and stubs are built before the engine that refers to them and go after
  // it, and world follows the engine because it is made in the engine's scene.
  LogCapture log;
  Sessions sessions;
  AnalyticsRecorder analytics;
  NoSaves root{*this};
  Engine engine;
  game::GameSystem& world = engine.scenes.Main().Create("World").Add<game::GameSystem>();
  IAmbervinePeopleSystem* people;
  IEmployeesSystem* staff;
};

}  // namespace ambervine::people
