/*
 * Plays the life of cars at a parking zone: they drive in, take a spot, let a client out, earn
 * money and leave. The fixture builds the zone with its view, and the tests step the engine with
 * Frame, RunFor or RunUntil until the expected state shows. VehiclesSystem makes the cars, the
 * parking controller hands out spots and paths, and the clients service holds those who got out;
 * removing a client frees his car to go. The last test stands apart, with an Engine of its own for
 * the street sounds.
 */
#include <algorithm>
#include <vector>

#include <glm/geometric.hpp>
#include <gmock/gmock.h>

#include "core/audio/audio_installer.h"
#include "economy/currencies/currency_service.h"
#include "economy/statistics/statistics_system.h"
#include "engine/engine.h"
#include "engine/view/camera.h"
#include "engine/view/marks.h"
#include "game/people/people_fixture.h"
#include "people/managers/managers_system.h"
#include "people/vehicles/parking_zone.h"
#include "people/vehicles/street_sounds.h"
#include "people/vehicles/vehicle_controller.h"
#include "people/vehicles/vehicles_system.h"
#include "shell/globals/globals_system.h"
#include "zones/game/zones_persistence.h"

namespace ambervine::people {
namespace {

class Vehicles : public PeopleFixture {
 protected:
  // The service behind cars is fetched before this body runs, since default member initializers
  // come first; parking has no value until the zone is created here. The view is initialized
  // before it is bound, and bound before the current level is shown.
  Vehicles() {
    parking = dynamic_cast<ParkingZoneController*>(
        Service<zones::IZonesSystem>().Create("S01_PARKING", "PARKING"));
    parking->Model().level = 1;
    SceneObject& object = engine.scenes.Main().Create("S01_PARKING");
    auto& view = zones::AddZoneView(object, "PARKING", "parking");
    view.Initialize();
    parking->BindView(&view);
    parking->ShowViewCurrentLevel();
  }
  VehiclesSystem& cars = Service<VehiclesSystem>();
  ParkingZoneController* parking;
};

TEST_F(Vehicles, BringTheirClientAndTakeHimHome) {
  ASSERT_EQ(parking->GetTotalSpots(), 18);
  VehicleController& car = cars.CreateVehicle(false);
  auto& clients = Service<IClientsSystem>();
  ASSERT_TRUE(engine.RunUntil([&] { return !clients.Clients().empty(); }, 60));
  EXPECT_EQ(car.Phase(), eParkingElementPhase::Parked);
  EXPECT_EQ(parking->GetParkedSpots(), 1);
  EXPECT_LT(glm::distance(clients.Clients()[0]->Position(), car.WalkPoint()), 0.5f);
  EXPECT_EQ(parking->GetPassengersAmount(), 1);
  const int spot = parking->GetSpotWithPassenger(clients.Clients()[0]->Id());
  EXPECT_EQ(parking->ToWorld(parking->PlaceOf(spot).walk), car.WalkPoint());
  double before = Service<economy::ICurrencyService>().MoneyController().GetAmount();
  // In 41 seconds two coins are due. The payments needn't start with this wait, so one less or one
  // more is accepted.
  engine.RunFor(41);  // a coin every 20 seconds
  double paid = Service<economy::ICurrencyService>().MoneyController().GetAmount() - before;
  EXPECT_GE(paid, 1);
  EXPECT_LE(paid, 3);
  // The client may have gone by himself during the 41 seconds, so he is only sent back if he is
  // still there.
  if (!clients.Clients().empty()) {
    ClientController& client = *clients.Clients()[0];
    // The passenger is handed to the car while the reference is still good; RemoveClient comes
    // after.
    car.ReEnterPassenger(client);
    clients.RemoveClient(client);
    // The two waits enclose the delay before the car moves: still parked after 1.4 seconds, on its
    // way out after 1.6.
    engine.RunFor(1.4);
    EXPECT_EQ(car.Phase(), eParkingElementPhase::Parked) << "he fastens his seat belt";
    engine.RunFor(0.2);
    EXPECT_EQ(car.Phase(), eParkingElementPhase::ParkOut);
  }
  EXPECT_TRUE(engine.RunUntil([&] { return cars.Count() == 0; }, 60));
  EXPECT_EQ(parking->GetUsedSpots(), 0);
}

TEST_F(Vehicles, StopForWhoeverIsInTheirWay) {
  VehicleController& car = cars.CreateVehicle(false);
  auto& clients = Service<IClientsSystem>();
  ClientController& guest = *clients.SpawnClient();
  // The path starts at the given position, here the origin, so half of its second point is the
  // middle of the first leg.
  const Vector3 crossing = parking->CreatePathToEnterParkingSpot(0, Vector3(0)).at(1) / 2.0f;
  float nearest = 10;
  for (int frame = 0; frame < 180; ++frame) {
    // Repeated before each frame, so that the guest can't walk out of the way.
    guest.Navigation->Teleport(crossing, Quaternion(1, 0, 0, 0));
    engine.Frame();
    nearest = std::min(nearest, glm::distance(car.View()->Position(), crossing));
  }
  // Both bounds are needed: nearest starts at 10, so a car that never came would pass the first
  // one alone.
  EXPECT_GT(nearest, 1.2f);
  EXPECT_LT(nearest, 3);
  clients.RemoveClient(guest);
  EXPECT_TRUE(engine.RunUntil([&] { return car.Phase() == eParkingElementPhase::Parked; }, 30));
}

TEST_F(Vehicles, DriveAndAreLeftThroughTheLaneOfTheirSpot) {
  using Way = std::vector<Vector3>;
  // No two points of the ways and lanes are alike, so a wrong lane or a swapped "in" and "out"
  // shows up in the paths below.
  zones::PlacesRecord places;
  places.parking = FromJson<ParkingRecord>(R"({
      "ways": [[1, 0, 0]], "exit": [[2, 0, 0]],
      "lanes": [{"in": [3, 0, 0], "out": [4, 0, 0], "walkway": [[5, 0, 0]],
                 "spots": [{"in": [6, 0, 0], "out": [7, 0, 0], "walk": [8, 0, 0]}]},
                {"in": [13, 0, 0], "out": [14, 0, 0], "walkway": [[15, 0, 0]],
                 "spots": [{"in": [16, 0, 0], "out": [17, 0, 0], "walk": [18, 0, 0]}]}],
      "underground": {"in": [9, 0, 0], "out": [9, 0, 1], "walk": [9, 0, 2]}})");
  parking->AmbervineView()->TakePlaces(places);
  const Vector3 car{0, 0, 0}, way{1, 0, 0}, out{2, 0, 0};
  // Spots are numbered on through the lanes: 0 is in the first, 1 in the second, and from 2 on
  // they are underground.
  EXPECT_EQ(parking->CreatePathToEnterParkingSpot(1, car), (Way{car, way, {13, 0, 0}, {16, 0, 0}}));
  EXPECT_EQ(parking->CreatePathToExitParking(1), (Way{{17, 0, 0}, {14, 0, 0}, out}));
  EXPECT_EQ(parking->CreatePathFromSpotToSideway(1), (Way{{18, 0, 0}, {15, 0, 0}}));
  EXPECT_TRUE(parking->CreatePathToEnterParkingSpot(-1, car).empty());
  EXPECT_FALSE(parking->IsUnderground(1));
  EXPECT_TRUE(parking->IsUnderground(2));
  // An underground car starts at the underground "out" and joins the road through the "out" of the
  // first lane.
  EXPECT_EQ(parking->CreatePathToExitParking(2), (Way{{9, 0, 1}, {4, 0, 0}, out}));
}

TEST_F(Vehicles, PayMoreWithAManagerForMoney) {
  FillFromJson(R"({"managers": {"LEO": {"id": "LEO", "type": "MONEY", "value": 0.5}}})",
               Service<shell::AmbervineGameStaticModel>());
  cars.CreateSimulatedVehicles(5);
  double alone = parking->CalculateMoneyPerSecond();
  Service<IManagersSystem>().HireManager("LEO");
  // With nothing earned, 1.5 times as much would be nothing too, and the next check would prove
  // little.
  EXPECT_GT(alone, 0);
  EXPECT_NEAR(parking->CalculateMoneyPerSecond(), 1.5 * alone, 1e-4);
}

TEST_F(Vehicles, AreSeenInTheSpotsThatThereAre) {
  cars.CreateSimulatedVehicles(18);
  engine.RunFor(0.1);
  std::vector<float> seen;
  for (const auto& view : engine.scenes.FindAll<VehicleView>()) {
    Ref<SceneObject> body = view->Object().Find("pt_body");
    if (body->IsActive()) seen.push_back(body->Position().x);
    EXPECT_FALSE(view->IsEngineOn());
  }
  // Sorted because the check compares position by position, and the views come in no promised
  // order. It also fails if more or fewer than four bodies are active.
  std::ranges::sort(seen);
  EXPECT_THAT(seen, testing::Pointwise(testing::FloatNear(0.01f), {-0.75f, 0.2f, 1.15f, 2.1f}))
      << "the others are below the ground";
}

TEST_F(Vehicles, HaveAPlaceThatSavesKnowByTwoNames) {
  constexpr const char* name =
      "Brenvale.Ambervine.Domains.Parking.Persistence.ParkingPersistentData, "
      "Brenvale.Ambervine.Domains.Parking.Persistence";
  auto& zones = Service<zones::ZonesPersistence>();
  Value saved = zones.GenerateSaveModel();
  Value record = saved["S01_PARKING"];
  EXPECT_EQ(record["$type"].AsText(), name);
  for (const char* type : {name, "ambervine::people::ParkingPersistentData"}) {
    record.Set("$type", type);
    saved.Set("S01_PARKING", record);
    // The level is spoiled before each load, so a type name that isn't recognised can't pass with
    // the old value.
    parking->Model().level = 0;
    zones.LoadSaveModel(saved);
    EXPECT_EQ(parking->Model().level, 1) << type;
  }
}

TEST_F(Vehicles, FillThePlaceAfterALoadAndLeaveWithoutLostClients) {
  cars.CreateSimulatedVehicles(5);
  // The second call adds no cars: five stay parked, and 18 - 5 leaves the 13 on the sign.
  cars.CreateSimulatedVehicles(5);
  EXPECT_EQ(parking->GetParkedSpots(), 5);
  const Ref<Sign> usage = parking->AmbervineView()->Object().GetInChildren<Sign>();
  EXPECT_EQ(usage->text, "13") << "what is free";
  auto& clients = Service<IClientsSystem>();
  ASSERT_EQ(clients.Clients().size(), 5u);
  for (ClientController* client : clients.Clients()) clients.RemoveClient(*client);
  EXPECT_TRUE(engine.RunUntil([&] { return cars.Count() == 0; }, 60));
  cars.CreateSimulatedVehicles(99);
  EXPECT_EQ(clients.Clients().size(), 18u) << "no more than have a place";
}

TEST_F(Vehicles, LeaveHoweverManyOthersCome) {
  std::vector<Ref<VehicleController>> waiting;
  // Fills all but two spots with cars that have no passenger to wait for, which leaves room for
  // newcomers to compete with them.
  while (parking->GetAvailableSpots() > 2) {
    VehicleController& car = *waiting.emplace_back(cars.CreateVehicle(true));
    car.Spawn();
    car.ParkInInstantly(*parking, parking->TakeSpot(car), nullptr);
  }
  auto& clients = Service<IClientsSystem>();
  const bool haveLeft = engine.RunUntil(
      [&] {
        EXPECT_GT(parking->GetAvailableSpots(), 0) << "they take turns";
        // Whoever comes goes back at once.
        for (ClientController* client : clients.Clients()) clients.RemoveClient(*client);
        if (!parking->Queue().IsFull()) cars.CreateVehicle(false);
        // A Ref compares equal to null once its car is gone, so this holds when the last of the
        // waiting cars has left.
        return std::ranges::none_of(waiting, [](const auto& car) { return car != nullptr; });
      },
      600);
  EXPECT_TRUE(haveLeft);
}

TEST(StreetSounds, AreFewAndOfCarsThatAreSeen) {
  Engine engine;
  engine.Services().Install<core::AudioInstaller>();
  engine.Services().Single<StreetSounds>();
  engine.scenes.Lasting().Create("Camera").Add<Camera>().LookAt({0, 0, 0});
  auto& street = engine.Services().Get<StreetSounds>();
  street.Play("car_door", {0, 0, 0});
  street.Play("car_engine_on", {1, 0, 0});
  engine.RunFor(StreetSounds::kSecondsBetween + 0.1);
  // Of four requests two are heard. The one 500 units away is missing, and "car_engine_on" is
  // asked for twice but listed once.
  street.Play("car_engine_off", {500, 0, 0});
  street.Play("car_engine_on", {1, 0, 0});
  EXPECT_THAT(engine.audio.Played(), testing::ElementsAre("car_door", "car_engine_on"));
}

}  // namespace
}  // namespace ambervine::people
