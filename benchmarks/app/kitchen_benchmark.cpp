/*
 * Measures the world tick of the first city while a chosen number of cooks work at a chosen number
 * of converter stations. The order system is first replaced by one that reports the same large
 * order to each station. Then the static records of the stations are filled in from JSON, the
 * zones are created and stocked, and the cooks are hired and spread over them. FirstCity::Measure
 * runs the frames and ticks on that state.
 */
#include "app/first_city.h"
#include "engine/records/json.h"
#include "people/employees/employees_system.h"
#include "people/orders/orders_system.h"
#include "production/converters/converter_zone_controller.h"
#include "production/converters/converters_service.h"
#include "shell/data/game_static_model.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

constexpr const char* kNigiri = "S01_KITCHEN_CONVERTER__NIGIRI";

/// There is always more to cook.
struct Orders final : people::IOrdersSystem {
  std::vector<people::SubOrderItemModel> GetPendingSubOrdersForConverterId(
      const std::string&) const override {
    // Nothing is subtracted between calls, so the demand stays at 100000 however much is cooked.
    return {{"NIGIRI_HUMBLE", 100000}};
  }
};

/// The first city with so many cooks at so many more stations.
void KitchenTick(benchmark::State& state) {
  // Declared before the city, so the city and its services are destroyed first, while this object
  // still exists.
  Orders orders;
  FirstCity city;
  Container& services = city.Services();
  services.Instance<people::IOrdersSystem>(orders).Instead();
  auto& zones = services.Get<zones::IZonesSystem>();
  auto& staff = services.Get<people::IEmployeesSystem>();
  auto cooks = static_cast<int>(state.range(0)), stations = static_cast<int>(state.range(1));
  // They know the recipes of the first station and stand where it does.
  std::vector<std::string> ids{kNigiri};
  // For 100 stations the list is kNigiri followed by STATION_1 to STATION_99.
  for (int i = 1; i < stations; ++i) ids.push_back("STATION_" + std::to_string(i));
  std::string rows;
  for (const std::string& id : ids) {
    rows += (rows.empty() ? "\"" : ", \"") + id + R"(": {"id": ")" + id +
            R"(", "recipe_ids": ["NIGIRI_HUMBLE_RECIPE"], "converter_type": "ON_DEMAND"})";
  }
  FillFromJson("{\"converters\": {" + rows + "}}", services.Get<shell::AmbervineGameStaticModel>());
  services.Single<production::ConverterRepository>().Instead();
  for (const std::string& id : ids) {
    zones::ZoneController* station = zones.Create(id, "NIGIRI_STATION");
    station->Model().level = 1;
    auto* converter = dynamic_cast<production::ConverterZoneController*>(station);
    converter->StorageSub->InputContainer->RawData.AddAmount("RICE", 5000);
  }
  for (int i = 0; i < cooks; ++i) {
    // Cooks go round the stations in turn: with 300 cooks and 100 stations, cook 205 goes to
    // ids[5] and each station gets three.
    staff.AssociateToZone(staff.HireEmployee(*staff.CreateEmployee(false)), ids[i % ids.size()]);
  }
  city.Measure(state);
}
BENCHMARK(KitchenTick)
    ->ArgNames({"cooks", "stations"})
    ->Args({0, 1})
    ->Args({300, 100})
    ->Iterations(2000)
    ->Unit(benchmark::kMicrosecond)
    ->UseManualTime();

}  // namespace
}  // namespace ambervine::app
