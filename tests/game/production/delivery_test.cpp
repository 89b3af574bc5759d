/*
 * Sends two deliveries to a warehouse with room for five and checks that the refusal of the first
 * is forgotten after the second.
 */
#include "game/production/production_fixture.h"
#include "liveops/ads/videos_system.h"
#include "production/delivery/delivery_system.h"
#include "zones/warehouse/warehouse_controller.h"

namespace ambervine::production {
namespace {

TEST_F(ProductionFixture, ALorryWasRefusedUntilAnotherCouldUnload) {
  engine.Services().Single<liveops::IVideosSystem>();
  auto* warehouse = dynamic_cast<zones::WarehouseController*>(
      Get<zones::IZonesSystem>().Create("WAREHOUSE", "WAREHOUSE"));
  warehouse->Model().level = 1;
  Get<shell::IBonusesSystem>().UpdateLocalBonus("WAREHOUSE", "STORAGE_AMOUNT", "test", 5);
  auto& lorries = Get<DeliverySystem>();
  auto deliver = [&](const char* item, int amount) {
    lorries.AddPackage(item, amount);
    // Lasts a second longer than coming and leaving, so each lorry is gone before the next
    // package.
    engine.RunFor(DeliverySystem::COMING_DURATION + DeliverySystem::LEAVING_DURATION + 1);
  };
  deliver("RICE", 7);
  EXPECT_EQ(lorries.Refused(), "RICE");
  // Four rice leave one place, just enough for the fish.
  warehouse->SetAmount("RICE", 4, false);
  deliver("FISH", 1);
  EXPECT_TRUE(warehouse->IsFull());
  EXPECT_EQ(lorries.Refused(), "")
      << "that lorry is gone, and the last one brought nothing in vain";
}

}  // namespace
}  // namespace ambervine::production
