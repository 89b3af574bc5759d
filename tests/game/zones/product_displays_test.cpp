/*
 * Follows products on the counter's displays from stocking through reservation to taking, and then
 * through a save. A reservation lowers the available amount at once, while the total drops when
 * the client takes his share. A display is free again when its last piece is gone.
 */
#include "zones/room/product_displays.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"

namespace ambervine::zones {
namespace {

TEST(ProductDisplays, ClientsTakeWhatTheyReserved) {
  LogCapture log;
  Engine engine;
  // An empty template will do, as the test counts children and does not look at them.
  engine.templates.Register("looks/display_drinks", [](SceneObject&) {});
  SceneObject& place = engine.scenes.Main().Create("Display");
  // Lets a frame pass before counting, so that changes to the look have taken effect.
  auto isSeen = [&] {
    engine.Frame();
    return place.ChildCount() == 1;
  };
  CounterProductsDisplays counter;
  auto tea = std::make_shared<CounterProductModel>(CounterProductModel{"TEA", "", "DRINKS"});
  counter.AssignProductToFirstEmptySlot(tea, 5);
  EXPECT_TRUE(
      log.Has(LogLevel::Error, "cant add a product to he counter because there are no free slots"));
  CounterProductDisplay& display = counter.CreateDisplay();
  display.BindView(place.Add<ProductDisplayView>());
  EXPECT_FALSE(display.Reserve(1, 1)) << "nothing is there yet";
  EXPECT_TRUE(counter.HasFreeSlots());
  counter.AssignProductToFirstEmptySlot(tea, 5);
  EXPECT_FALSE(counter.HasFreeSlots());
  EXPECT_TRUE(isSeen());
  ASSERT_EQ(counter.FindDisplay("TEA"), &display);

  // Of 5 pieces client 1 holds 3, which leaves 2. The request for 3 is refused as a whole and
  // reserves nothing, so client 2 can still have 2.
  EXPECT_TRUE(display.Reserve(1, 3));
  EXPECT_FALSE(display.Reserve(2, 3));
  EXPECT_TRUE(log.Has(LogLevel::Error, "#COUNTER# product amount not enough, expected 3"));
  EXPECT_TRUE(display.Reserve(2, 2));
  EXPECT_EQ(display.AvailableAmount(), 0);
  EXPECT_FALSE(display.TakeAll(3));  // has reserved nothing

  EXPECT_TRUE(display.TakeAll(1));
  EXPECT_EQ(display.TotalAmount(), 2);
  // The product is returned even though this call empties the display.
  auto last = display.TakeAll(2);
  ASSERT_TRUE(last);
  EXPECT_EQ(last->id, "TEA");
  EXPECT_TRUE(counter.HasFreeSlots());
  EXPECT_FALSE(isSeen());
}

TEST(ProductDisplays, ReservationsAreNotSaved) {
  CounterProductDisplay display, loaded, empty;
  display.SetProduct(
      std::make_shared<CounterProductModel>(CounterProductModel{"TEA", "ITEM_TEA", "DRINKS", 7}),
      4);
  display.Reserve(1, 3);
  loaded.LoadSaveModel(display.GenerateSaveModel());
  // All 4 are available again, although 3 were reserved when the model was made.
  EXPECT_EQ(loaded.AvailableAmount(), 4);
  EXPECT_EQ(loaded.GetProduct()->sellCost, 7);
  loaded.CancelReservation(1);  // has none
  EXPECT_FALSE(empty.GenerateSaveModel().product);
}

}  // namespace
}  // namespace ambervine::zones
