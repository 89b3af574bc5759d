/*
 * Checks the income worked out for a stretch of time from guests, seats, parking and the average
 * order. The fixture replaces the clients system with a constant 4 guests a minute and makes both
 * products available. The test then builds zones and withdraws a product, and compares the result
 * with the formula written out.
 */
#include "economy/economy_world.h"
#include "economy/simulation/simulation_service.h"
#include "people/clients/clients_system.h"

namespace ambervine::economy {
namespace {

struct Guests final : people::IClientsSystem {
  float ClientsPerMinute() const override { return 4; }
};

class Simulation : public EconomyWorld {
 protected:
  Simulation() {
    engine.Services().Instance<people::IClientsSystem>(guests).Instead();
    GameData(R"({
      "globals": {"SIMULATION_FACTOR": {"id": "SIMULATION_FACTOR", "floatValue": 0.5}},
      "zones": {"TABLE": {"id": "TABLE", "zoneType": "Table", "maxLevel": 2},
                "PARKING": {"id": "PARKING", "zoneType": "Parking", "maxLevel": 1}},
      "zoneAttributes": {"SEATS_AMOUNT": {"id": "SEATS_AMOUNT"},
                         "SLOTS_AMOUNT": {"id": "SLOTS_AMOUNT"}},
      "zonesProgress": {
        "1": {"id": "1", "owner": "TABLE", "level": 1, "attributes": ["SEATS_AMOUNT"],
              "values": [10], "visibleAttributes": [true]},
        "2": {"id": "2", "owner": "PARKING", "level": 1, "attributes": ["SLOTS_AMOUNT"],
              "values": [3], "visibleAttributes": [true]}},
      "kitchenItems": {"A": {"id": "A", "sell_price": 10, "quality_sell_bonus": [1]},
                       "B": {"id": "B", "sell_price": 5, "quality_sell_bonus": [1]}},
      "recipes": {"A": {"id": "A", "output": "A"}, "B": {"id": "B", "output": "B"}},
      "productsRequirements": {"1": {"id": "1", "owner_id": "B", "level": 1, "type": "Statistic",
                                     "required_id": "B", "required_level": 1}},
      "levelingOrders": {"ORDERS_LEVEL_1": {"id": "ORDERS_LEVEL_1", "products": ["A", "B"],
        "product_weight": [1, 3], "amount_min": [1, 2], "amount_max": [3, 2],
        "type_count": [1, 2], "type_count_weight": [1, 1]}}})");
    Life("requirements").Initialize();
    Get<StatisticsSystem>().SetInt("B", 1);
  }
  // 120 seconds are the factor 2, in minutes, at the end of the expected products.
  double Income() { return Get<ISimulationService>().CalculateIncomeForSeconds(120); }
  // Level 1 is needed because the seats and slots are given in the progress rows for that level.
  void Build(const char* kind) { Get<zones::IZonesSystem>().Create(kind, kind)->Model().level = 1; }
  Guests guests;
};

TEST_F(Simulation, EarnsWhatTheGuestsWhoFindASeatWouldPay) {
  EXPECT_EQ(Income(), 0) << "there is no seat";
  Build("TABLE");
  // Both products average 2 pieces, so A is worth 20 and B 10; weighted 1 to 3 that is (20 + 30) /
  // 4 = 12.5. Orders average 1.5 types, and 0.5 is SIMULATION_FACTOR.
  EXPECT_DOUBLE_EQ(Income(), 12.5 * 1.5 * 4 * 0.5 * 2);
  Get<StatisticsSystem>().SetInt("B", 0);  // nobody can make it any more
  // B earns nothing now, but its weight still counts: 20 / 4 = 5.
  EXPECT_DOUBLE_EQ(Income(), 5 * 1.5 * 4 * 0.5 * 2);
  Build("PARKING");
  // The 3 parking slots now cap the 4 guests. Without any parking zone there was no such cap,
  // whereas a missing table meant no income.
  EXPECT_DOUBLE_EQ(Income(), 5 * 1.5 * 3 * 0.5 * 2);
}

}  // namespace
}  // namespace ambervine::economy
