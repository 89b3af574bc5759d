#include "zones/room/product_displays.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"

namespace ambervine::zones {
namespace {

TEST(ProductDisplays, ClientsTakeWhatTheyReserved) {
  LogCapture log;
  CounterProductsDisplays counter;
  CounterProductDisplay& display = counter.displaySlots.emplace_back();
  EXPECT_TRUE(counter.HasFreeSlots());
  display.SetProduct(std::make_shared<CounterProductModel>(CounterProductModel{"TEA"}), 5);
  EXPECT_FALSE(counter.HasFreeSlots());
  ASSERT_EQ(counter.FindDisplay("TEA"), &display);

  EXPECT_TRUE(display.Reserve(1, 3));
  EXPECT_FALSE(display.Reserve(2, 3));
  EXPECT_TRUE(log.Has(LogLevel::Error, "#COUNTER# product amount not enough, expected 3"));
  EXPECT_TRUE(display.Reserve(2, 2));
  EXPECT_EQ(display.AvailableAmount(), 0);
  EXPECT_FALSE(display.TakeAll(3));  // has reserved nothing

  EXPECT_TRUE(display.TakeAll(1));
  EXPECT_EQ(display.TotalAmount(), 2);
  auto last = display.TakeAll(2);
  ASSERT_TRUE(last);
  EXPECT_EQ(last->id, "TEA");
  EXPECT_TRUE(counter.HasFreeSlots());
}

TEST(ProductDisplays, ReservationsAreNotSaved) {
  CounterProductDisplay display, loaded, empty;
  display.SetProduct(
      std::make_shared<CounterProductModel>(CounterProductModel{"TEA", "ITEM_TEA", "DRINKS", 7}),
      4);
  display.Reserve(1, 3);
  loaded.LoadSaveModel(display.GenerateSaveModel());
  EXPECT_EQ(loaded.AvailableAmount(), 4);
  EXPECT_EQ(loaded.GetProduct()->sellCost, 7);
  loaded.CancelReservation(1);  // has none
  EXPECT_FALSE(empty.GenerateSaveModel().product);
}

}  // namespace
}  // namespace ambervine::zones
