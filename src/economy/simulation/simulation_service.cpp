/*
 * Estimates the income of a span of time from averages, without playing it through. The leveling
 * service gives the average price and number of products from the order table of the player's
 * level; the simulation service adds clients per minute, limited by seats and parking, and a
 * factor from the globals. CalculateIncomeForSeconds multiplies them all, so a single 0 makes the
 * income 0. The parts are logged on the way, between a start and an end line.
 */
#include "economy/simulation/simulation_service.h"

#include <algorithm>
#include <numeric>
#include <vector>

#include "core/formatting/number_formatting.h"
#include "economy/level/player_level_system.h"
#include "engine/base/log.h"
#include "engine/container/container.h"
#include "people/clients/clients_system.h"
#include "people/data/people_records.h"
#include "people/vehicles/vehicles_system.h"
#include "production/products/products_service.h"
#include "shell/globals/globals_system.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/zone_attributes.h"
#include "zones/zone/zones_system.h"

namespace ambervine::economy {

namespace {

void Report(const std::string& name, double value) {
  Log::Info("#Simulation# " + name + " = " + core::DoubleExtensions::ToText(value));
}

/// The share that a weight has of all weights.
float ProbabilityOf(std::size_t index, const std::vector<int>& weights) {
  // The start value 0.0f makes the sum a float. Weights of 1 and 3 give the first a share of 0.25.
  float sum = std::accumulate(weights.begin(), weights.end(), 0.0f);
  // An index without a weight, or weights that add up to 0, give 0 instead of a bad read or a
  // division by zero.
  return index < weights.size() && sum != 0 ? static_cast<float>(weights[index]) / sum : 0;
}

}  // namespace

const people::GameLevelingOrderStaticModel* SimulationLevelingService::CurrentOrder() const {
  // At level 3 this looks for "ORDERS_LEVEL_3". Both averages ask for it, so a missing row is
  // logged twice in a calculation and the income is 0.
  std::string id = "ORDERS_LEVEL_" + std::to_string(_playerLevel->CurrentLevel());
  const auto* order = _orders->Get(id);
  if (!order) Log::Error("#Simulation# There is no " + id);
  return order;
}

double SimulationLevelingService::GetAveragePricePerOrders() const {
  const auto* order = CurrentOrder();
  if (!order) return 0;
  // The lists belong together by index, so the shortest one sets the limit. The weights needn't be
  // included: ProbabilityOf gives 0 beyond their end.
  std::size_t count =
      std::min({order->products.size(), order->amountMin.size(), order->amountMax.size()});
  double average = 0;
  for (std::size_t i = 0; i < count; ++i) {
    const std::string& product = order->products[i];
    // A product without a recipe adds nothing, but its weight still counts in the sum, so the
    // shares of the others don't grow.
    if (!_products->GetAvailableRecipeForItem(product)) continue;
    float amount = static_cast<float>(order->amountMin[i] + order->amountMax[i]) * 0.5f;
    float probability = ProbabilityOf(i, order->productWeight);
    double price = _products->GetItemPrice(product);
    Report(product + " probability", static_cast<double>(probability));
    Report(product + " amount", static_cast<double>(amount));
    Report(product + " price", price);
    // At a price of 20, a share of 0.25 and amounts from 1 to 3, so 2 on average, a product adds
    // 10.
    average += price * static_cast<double>(probability) * static_cast<double>(amount);
  }
  return average;
}

float SimulationLevelingService::GetAverageTypesAmount() const {
  const auto* order = CurrentOrder();
  float average = 0;
  // The order is tested in the condition, so that without one the loop doesn't start and the
  // answer is 0.
  for (std::size_t i = 0; order && i < order->typesCount.size(); ++i) {
    // Counts of 1 and 2 with weights of 3 and 1 give 0.75 + 0.5 = 1.25.
    average += static_cast<float>(order->typesCount[i]) * ProbabilityOf(i, order->typesCountWeight);
  }
  return average;
}

int SimulationService::SumUp(const std::string& zoneType, const std::string& attribute) const {
  auto fits = [&](const zones::AmbervineZoneController& zone) {
    return zone.IsBuilt() && zone.Model().staticModel.zoneType == zoneType;
  };
  int sum = 0;
  for (const auto* zone : _zones->Find<zones::AmbervineZoneController>(fits)) {
    // Cut to a whole number for each zone before adding: two zones of 2.5 make 4, not 5.
    sum += static_cast<int>(zone->Attributes->GetAttributePlusBonus(attribute));
  }
  return sum;
}

float SimulationService::GetClientsPerMinute() const {
  int seats = SumUp("Table", "SEATS_AMOUNT");
  int slots = SumUp("Parking", "SLOTS_AMOUNT");
  Report("seats", seats);
  Report("parking slots", slots);
  // Parking only limits when there is some: 12 seats and 8 slots give 8, but 12 seats and no slots
  // give 12.
  auto most = static_cast<float>(slots != 0 && slots < seats ? slots : seats);
  float coming = _clients->ClientsPerMinute() + _vehicles->CarsPerMinute();
  Report("base clients per minute", static_cast<double>(coming));
  // Seats or slots are compared with clients per minute as they are, as if each served one client
  // a minute.
  return std::min(coming, most);
}

float SimulationService::GetFactor() const {
  if (_globals->HasKey("SIMULATION_FACTOR")) return _globals->GetFloat("SIMULATION_FACTOR");
  Log::Error("#SIMULATION# could not get SimulationFactor, using fallback value = 0");
  return 0;
}

double SimulationService::CalculateIncomeForSeconds(int seconds) const {
  Log::Info("#Simulation# start");
  double price = _leveling->GetAveragePricePerOrders();
  auto types = static_cast<double>(_leveling->GetAverageTypesAmount());
  auto clients = static_cast<double>(GetClientsPerMinute());
  auto factor = static_cast<double>(GetFactor());
  // Divided as a float, so 90 seconds are 1.5 minutes and not 1.
  auto minutes = static_cast<double>(static_cast<float>(seconds) / 60);
  // A price of 10, 1.25 types, 8 clients, a factor of 0.5 and 1.5 minutes make 75.
  double income = price * types * clients * factor * minutes;
  Report("average types", types);
  Report("clients per minute", clients);
  // Only the log shows a percentage; the product above uses the plain share.
  Report("factor (%)", factor * 100);
  Report("total", income);
  Log::Info("#Simulation# end");
  return income;
}

void SimulationModuleInstaller::InstallBindings(Container& container) const {
  container.Single<SimulationLevelingService>();
  container.Single<SimulationService, ISimulationService>();
}

}  // namespace ambervine::economy
