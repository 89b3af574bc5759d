/*
 * Sends crafting and inventory requests that the client would not make, and checks that the server
 * refuses each with the right code. Stocks and prices come from the template content, and craft
 * keeps its last reply so that the test can look at the player and the items afterwards.
 */
#include <gtest/gtest.h>

#include "kernel/server/error_codes.h"
#include "server/caller.h"

namespace ambervine::server {
namespace {

using kernel::ErrorCodes;

TEST(ItemRoutes, RefuseWhoAsksPastTheClientsChecks) {
  GameServer server({.contentFolder = "content/template"});
  Caller caller(server);
  caller.LogIn();
  Value reply;
  auto craft = [&](const char* id, const char* item, int quantity) {
    Value data;
    data.Set("dynamic_id", id);
    data.Set("item", item);
    data.Set("craft_inventory", "PLAYERBASE_1");
    data.Set("quantity", quantity);
    reply = caller.Ask("Item/Craft", data);
    return reply["result"].AsInt() == 1 ? 0 : reply["errorCode"].AsInt();
  };
  EXPECT_EQ(craft("", "HELMET", 1), ErrorCodes::ItemsInvalidInstanceId);
  EXPECT_EQ(craft("SWORD_1", "HELMET", 1), ErrorCodes::ItemsInvalidInstanceId)
      << "a sword for the price of a helmet";
  EXPECT_EQ(craft("H", "HELMET", -1), ErrorCodes::ItemsNoQuantity);
  // Eleven already fail on resources. Four can be paid for but lack ingredients, and three are the
  // most that work.
  EXPECT_EQ(craft("H", "HELMET", 11), ErrorCodes::ItemsCraftingNotEnoughResources);
  EXPECT_EQ(craft("H", "HELMET", 4), ErrorCodes::ItemsCraftingInsufficientItems);
  EXPECT_EQ(craft("H", "HELMET", 3), 0);
  EXPECT_EQ(reply["player"]["resources"]["gold"].AsInt(), 350) << "each has its price";
  EXPECT_EQ(reply["dynamicData"]["items"]["H"]["quantity"].AsInt(), 3);
  EXPECT_EQ(reply["dynamicData"]["items"]["IRON_1"]["quantity"].AsInt(), 1);

  auto remove = [&](const char* quantity) {
    Value data;
    data.Set("dynamicInventoryId", "PLAYERBASE_1");
    data.Set("dynamicItemId", "ARROW_1");
    data.Set("quantity", quantity);
    return caller.Ask("InventoryService/Remove", data)["errorCode"].AsInt();
  };
  // The quantity is sent as text, so a negative, an empty and a too large one are tried; all get
  // the same code.
  for (const char* quantity : {"-5", "", "31"}) {
    EXPECT_EQ(remove(quantity), ErrorCodes::ItemsNoQuantity) << quantity;
  }
  // Carries nothing but the version and session that Caller adds.
  EXPECT_EQ(caller.Ask("InventoryService/Move", {})["errorCode"].AsInt(),
            ErrorCodes::InventoryInvalidInstanceId);
}

}  // namespace
}  // namespace ambervine::server
