/*
 * Exercises the lending of countable things: AddItem raises the stock, TakeOne lends a holder at
 * most one of a kind, and transfers and returns bring pieces back.
 */
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "production/inventory/item_inventory_system.h"

namespace ambervine::production {
namespace {

TEST(ItemInventory, LendsOneOfAKindToEach) {
  LogCapture log;
  ItemInventorySystem inventory;
  EXPECT_FALSE(inventory.TakeOne("KNIFE", "ANA"));
  inventory.AddItem("KNIFE", 2);
  EXPECT_TRUE(inventory.TakeOne("KNIFE", "ANA"));
  EXPECT_TRUE(inventory.TakeOne("KNIFE", "ANA")) << "she has it";
  EXPECT_TRUE(inventory.TakeOne("KNIFE", "BEN"));
  EXPECT_FALSE(inventory.TakeOne("KNIFE", "EVA"));
  // Ana and Ben hold one knife each and Ben may keep only one, so hers goes back to the stock: 0 +
  // 1 = 1. Ana then has nothing left to return.
  inventory.TransferItems("ANA", "BEN");
  EXPECT_EQ(inventory.GetAvailableItemCount("KNIFE"), 1) << "he had one";
  EXPECT_FALSE(inventory.ReturnToInventory("KNIFE", "ANA"));
  inventory.ReturnAllToInventory("BEN");
  EXPECT_EQ(inventory.GetAvailableItemCount("KNIFE"), 2);
}

}  // namespace
}  // namespace ambervine::production
