/*
 * Measures the world tick of the first city with a given number of guests, waiters and cooks.
 * Tables and counters are built to their highest level and staff is hired first. The same prepare
 * step then runs in the warm-up and before each measured frame, so that rice and guests are topped
 * up throughout.
 */
#include "app/first_city.h"
#include "people/clients/client_controller.h"
#include "people/employees/employees_system.h"
#include "production/converters/converter_zone_controller.h"
#include "zones/room/counter.h"
#include "zones/room/hall.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

/// The first city with so many guests, of whom new ones come as others leave, and all its tables.
void RoomTick(benchmark::State& state) {
  constexpr double kWarmUp = 30;  // seconds, until everybody has something to do
  FirstCity city;
  auto& zones = city.Get<zones::IZonesSystem>();
  auto& staff = city.Get<people::IEmployeesSystem>();
  auto& guests = city.Get<people::IClientsSystem>();
  auto isWanted = [](const zones::AmbervineZoneController& zone) {
    return dynamic_cast<const zones::TableZoneController*>(&zone) ||
           dynamic_cast<const zones::CounterZoneController*>(&zone);
  };
  for (auto* zone : zones.Find<zones::AmbervineZoneController>(isWanted)) {
    while (!zone->IsAtMaxLevel()) zone->BuildInstantly();
  }
  // This one station gets all the cooks hired here, and its rice is what prepare refills.
  auto* station = zones.FindFirst<production::ConverterZoneController>(
      [](const auto& each) { return each.IsBuilt(); });
  auto* room = zones.FindFirst<zones::ClientsHallZoneController>([](const auto&) { return true; });
  auto hire = [&](const zones::ZoneController& zone, std::int64_t count) {
    const std::string& id = zone.Model().id;
    // People already at the zone count too: where two work and 15 are wanted, 13 are hired.
    while (std::ssize(staff.FindEmployeesAtZone(id)) < count) {
      staff.AssociateToZone(staff.HireEmployee(*staff.CreateEmployee(false)), id);
    }
  };
  hire(*room, state.range(1));
  hire(*station, state.range(2));
  auto prepare = [&] {
    // Sets the amount instead of adding to it, so the stock does not pile up over the iterations.
    station->StorageSub->InputContainer->RawData.SetAmount("RICE", 100, false);
    // Also ends when SpawnClient refuses, so there may be fewer guests than asked for.
    while (std::ssize(guests.Clients()) < state.range(0) && guests.SpawnClient()) {
    }
  };
  for (double time = 0; time < kWarmUp; time += 1) {
    prepare();
    city.engine.RunFor(1);
  }
  city.Measure(state, prepare);
}
BENCHMARK(RoomTick)
    ->ArgNames({"guests", "waiters", "cooks"})
    ->Args({0, 1, 1})
    ->Args({60, 15, 10})
    ->Args({2475, 15, 10})
    ->Iterations(1000)
    ->Unit(benchmark::kMicrosecond)
    ->UseManualTime();

}  // namespace
}  // namespace ambervine::app
