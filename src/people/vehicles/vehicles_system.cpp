/*
 * Owns the cars, sends new ones to the car park at a rate that depends on the city, and lends them
 * their views. Tick first erases cars that are to go, then lets WatchStreet hold back those with
 * somebody before them, then makes a new one when its time has come. CreateVehicle is the common
 * way in; the street, the line or a spot follow from who calls it. Views come from a pool that is
 * made on first need.
 */
#include "people/vehicles/vehicles_system.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include <glm/geometric.hpp>

#include "economy/statistics/statistics_system.h"
#include "engine/objects/templates.h"
#include "people/clients/client_controller.h"
#include "people/employees/employees_system.h"
#include "people/person/people_controller.h"
#include "people/person/people_system.h"
#include "people/vehicles/parking_zone.h"
#include "people/vehicles/vehicle_controller.h"
#include "shell/bonuses/bonuses_system.h"
#include "shell/game/game_root.h"
#include "shell/globals/globals_system.h"
#include "shell/walk/unit_walk_system.h"
#include "world/city/city_system.h"
#include "world/city/city_view.h"
#include "zones/zone/zones_system.h"

namespace ambervine::people {

VehiclesSystem::VehiclesSystem() = default;
VehiclesSystem::~VehiclesSystem() = default;

ParkingZoneController* VehiclesSystem::FindParking() const {
  return _zonesSystem->FindFirst<ParkingZoneController>(
      [](const ParkingZoneController& parking) { return parking.IsBuilt(); });
}

// The first row for the city decides; without a city or a row the rate is 0. Each statistic that
// has reached its limit adds its own amount, and the shortest of the three lists sets how many are
// read. A base of 2 with one reached step of 1 and a bonus of 0.5 gives (2 + 1) * 1.5 = 4.5.
float VehiclesSystem::CarsPerMinute() const {
  const world::City* city = _citySystem->CurrentLoadedCity();
  if (!city) return 0;
  for (const auto& [id, row] : *_affluence) {
    if (row["city"].AsText() != city->staticModel.id) continue;
    double affluence = row["clients_per_minute"].AsDouble();
    const auto& statistics = row["modification_stat"].Items();
    const auto& limits = row["modification_stat_value"].Items();
    const auto& more = row["modification_value"].Items();
    for (std::size_t i = 0; i < std::min({statistics.size(), limits.size(), more.size()}); ++i) {
      if (_statistics->GetInt(statistics[i].AsText()) >= limits[i].AsInt()) {
        affluence += more[i].AsDouble();
      }
    }
    float factor = 1 + _bonuses->GetGlobalBonus("MORE_CLIENTS");
    for (const EmployeeController* employee : _employeesSystem->AssignedEmployees()) {
      factor += employee->EmployeeModel().GetTraitValue("MODIFY_CLIENT_GENERATION");
    }
    return static_cast<float>(affluence) * factor;
  }
  return 0;
}

void VehiclesSystem::Tick(float deltaTime) {
  // The list is emptied before the erasing, so ids added while cars are destroyed wait for the
  // next tick.
  for (const std::string& id : std::exchange(_toRemove, {})) _vehicles.erase(id);
  WatchStreet(deltaTime);
  _accumulatedTime += deltaTime;
  if (_accumulatedTime <= _spawnInterval) return;
  ParkingZoneController* parking = FindParking();
  if (!parking || parking->Queue().IsFull()) return;  // the next one comes as soon as it can
  const float carsPerMinute = CarsPerMinute();
  // Also keeps the divisions below from dividing by zero.
  if (carsPerMinute <= 0) {
    _accumulatedTime = 0;
    return;
  }
  // Negative means not worked out yet, as after Dispose: the first car then waits a full interval
  // too. At 4 a minute that is 15 seconds.
  if (_spawnInterval < 0) _spawnInterval = 60 / carsPerMinute;
  if (_accumulatedTime <= _spawnInterval) return;
  _accumulatedTime = 0;
  CreateVehicle(false);
  _spawnInterval = 60 / carsPerMinute;
}

void VehiclesSystem::WatchStreet(float deltaTime) {
  std::vector<std::pair<VehicleController*, Vector3>> driving;
  std::vector<Vector3> cars;  // in the way of others
  for (const auto& [id, car] : _vehicles) {
    // Parked cars are out of the way. Those that stand in line aren't asked to give way, but
    // others must still see them.
    if (!car->View() || car->Phase() == eParkingElementPhase::Parked) continue;
    cars.push_back(car->View()->Position());
    if (car->View()->IsMoving()) driving.emplace_back(car.get(), cars.back());
  }
  if (driving.empty()) return;
  const auto everybody = _people->Find([](const auto&) { return true; });
  std::vector<Vector3> people, near;
  people.reserve(everybody.size());
  for (const PeopleController* person : everybody) {
    if (person->BaseView()) people.push_back(person->BaseView()->Position());
  }
  for (const auto& [car, here] : driving) {
    // Metres from its middle. In line cars stand 2.2 apart.
    auto isInTheWay = [&](const std::vector<Vector3>& others, float from, float to,
                          float halfWidth) {
      // Nobody is missed: the farthest point asked for is 2.6 ahead, and 0.65 around it makes
      // 3.25.
      constexpr float kFar = 5;  // the way ahead is shorter
      near.clear();
      std::ranges::copy_if(others, std::back_inserter(near),
                           [&](const Vector3& other) { return glm::distance(here, other) < kFar; });
      if (near.empty()) return false;
      return std::ranges::any_of(car->WayAhead(from, to), [&](const Vector3& place) {
        return std::ranges::any_of(
            near, [&](const Vector3& other) { return glm::distance(place, other) < halfWidth; });
      });
    };
    // For cars the reach is 1.6 + 0.5 = 2.1, just under the 2.2 between cars in line, so a line
    // doesn't block itself. Starting 1 ahead keeps a car, which is in the list too, from being in
    // its own way on a straight road.
    car->GiveWay(isInTheWay(people, 0.9f, 2.6f, 0.65f) || isInTheWay(cars, 1, 1.6f, 0.5f),
                 deltaTime);
  }
}

void VehiclesSystem::Dispose() {
  // Cars go before the pool: their destructor calls Despawn, and a view given back then still
  // finds it.
  _vehicles.clear();
  _toRemove.clear();
  _accumulatedTime = 0;
  _spawnInterval = -1;
  if (_pool) _pool->Dispose();
  _pool = nullptr;
}

// With true the caller has to place the car. With false it joins the line, or is given up at once
// when there is no car park or no room.
VehicleController& VehiclesSystem::CreateVehicle(bool fromSimulation) {
  std::string id = _dynamicIds->GenerateId("car");
  VehicleController& vehicle = *(_vehicles[id] = _factory.Create(id));
  if (!fromSimulation) OnVehicleCreated(vehicle);
  return vehicle;
}

VehicleController& VehiclesSystem::SpawnVehicle() {
  VehicleController& vehicle = CreateVehicle(true);
  PutInStreet(vehicle);
  return vehicle;
}

void VehiclesSystem::PutInStreet(VehicleController& vehicle) const {
  const world::City* city = _citySystem->CurrentLoadedCity();
  vehicle.Spawn();
  // Without a spawn point the car is in the world but isn't moved to the street.
  if (!city || !city->View || !city->View->VehiclesSpawnPoint) return;
  const Transform place = city->View->VehiclesSpawnPoint->World();
  vehicle.Teleport(place.position, place.rotation);
}

void VehiclesSystem::OnVehicleCreated(VehicleController& vehicle) {
  ParkingZoneController* parking = FindParking();
  PutInStreet(vehicle);
  if (!parking || !vehicle.Enqueue(*parking)) RemoveVehicle(vehicle.Id());
}

// The amount is a total, not an addition: 5 with 3 spots taken makes 2 cars. It is held to the
// number of spots, as the loop could not reach more, and each round counts on TakeSpot to raise
// GetUsedSpots.
void VehiclesSystem::CreateSimulatedVehicles(int amount) {
  ParkingZoneController* parking = FindParking();
  if (!parking) return;
  amount = std::min(amount, parking->GetTotalSpots());
  while (parking->GetUsedSpots() < amount) {
    VehicleController& vehicle = CreateVehicle(true);
    vehicle.Spawn();
    ClientController* client = _clients->SpawnClient();
    vehicle.ParkInInstantly(*parking, parking->TakeSpot(vehicle), client);
    // No client could be made: this car stays parked without one, and no more follow.
    if (!client) return;
    client->SetVehicleData(vehicle);
    client->Navigation->Teleport(Vector3(0), Quaternion(1, 0, 0, 0));
  }
}

Ref<VehicleView> VehiclesSystem::Spawn() {
  constexpr const char* kTemplate = "Vehicles/Car";
  constexpr int kFirstCars = 4;
  // After Dispose the pool is made anew, while a template that is still registered is used again.
  if (!_pool) {
    if (!_templates->Find(kTemplate)) _templates->Register(kTemplate, VehicleView::Build);
    _pool = std::make_unique<core::InternalPool<VehicleView>>(
        *_templates->Find(kTemplate), _game->Root().AddChild("Car_Pool"), kFirstCars);
  }
  Ref<VehicleView> view = _pool->Spawn();
  view->Initialize(*_walkSystem);
  return view;
}

void VehiclesSystem::Despawn(const Ref<VehicleView>& view) {
  // Drops the walk controller before the view goes back; Spawn gives it a new one.
  view->Dispose();
  if (_pool) _pool->Despawn(view);
}

}  // namespace ambervine::people
