/*
 * Checks that the item system changes the client's data at once, tells the server and notices when
 * the two differ. The return value is the client's own verdict; the server's comes later through
 * the `tell` call-back or as a SyncErrorEvent. Both are written to `events` in the order they
 * arrive. Tests therefore settle before they read `events`, and ExpectKept logs in again to
 * compare the client's state with the server's.
 */
#include "generic/items/item_system.h"

#include <gtest/gtest.h>

#include "generic/resident.h"
#include "kernel/data/record_table_fields.h"
#include "kernel/server/error_codes.h"

namespace ambervine::generic {
namespace {

using kernel::ErrorCodes;

constexpr int kOk = ErrorCodes::ItemsNone;

class PlayersItems : public testing::Test {
 protected:
  /// Until the server has answered everything.
  void Settle() { player.client.engine.RunFor(0.2); }
  // One text of all that these operations can change, so that a single comparison covers items,
  // slots and resources.
  std::string Everything() {
    return ToJson(player.Data().items) + "\n" + ToJson(player.Data().inventories) + "\n" +
           ToJson(player.User().resources);
  }
  /// What the server has is what the player sees.
  void ExpectKept() {
    Settle();
    // No answer may be left over, so a test that expects some has to take them out of `events`
    // first.
    EXPECT_EQ(events, "");
    std::string before = Everything();
    // The log-in replaces the client's data by the server's, so a change that was made on one side
    // alone would show.
    ASSERT_TRUE(player.client.LogIn());
    EXPECT_EQ(Everything(), before);
  }
  std::string At(const std::string& inventory, int position) {
    return player.Data().inventories.Get(inventory)->GetSlotByPosition(position).itemId;
  }
  int Quantity(const std::string& id) { return player.Data().items.Get(id)->quantity; }
  std::shared_ptr<Item> Find(const std::string& id) {
    return player.client.Get<kernel::IWarehouse<Item>>().Find(id);
  }

  server::TestServer server{{.contentFolder = "content/template", .signingKey = "key"}};
  Resident player{server, DIItemInstaller()};
  ItemSystem& items = player.town.Get<ItemSystem>();
  // The pointer from Find is dropped at once, so this reference holds as long as the warehouse
  // keeps the inventory.
  Inventory& bag = *player.client.Get<kernel::IWarehouse<Inventory>>().Find("PLAYERBASE_1");
  // Must come before `tell` and `restarts`, which both write to it.
  std::string events;  // each call-back and each restart
  std::function<void(bool)> tell = [this](bool isOk) { events += isOk ? "yes " : "no "; };
  Subscription restarts =
      player.client.Get<kernel::IMessageBus>().Subscribe<kernel::SyncErrorEvent>(
          [this](const kernel::SyncErrorEvent& event) {
            events += "restart" + std::to_string(event.ErrorCode) + " ";
          });
};

TEST_F(PlayersItems, LieWhereHeHasPutThem) {
  EXPECT_EQ(items.MoveOrSwap("PLAYERBASE_1", 0, "EQUIPMENT_1", 2), kOk);
  // Arrows and iron change places, so slot 1 holds the iron and slot 2 the arrows when the
  // removals below use them.
  EXPECT_EQ(items.MoveOrSwap("PLAYERBASE_1", 1, "PLAYERBASE_1", 2), kOk);
  // A slot moved onto itself is accepted and still sent, as a Move: with the sword that makes two,
  // beside two swaps.
  EXPECT_EQ(items.MoveOrSwap("PLAYERBASE_1", 2, "PLAYERBASE_1", 2), kOk);
  EXPECT_EQ(items.MoveOrSwap("PLAYERBASE_1", 3, "EQUIPMENT_1", 0), kOk);
  // Takes 12 of the 30 arrows, which leaves the 18 checked below. Taking all 10 pieces of iron
  // empties slot 1 and removes the item.
  EXPECT_EQ(items.Remove("PLAYERBASE_1", 2, 12), kOk);
  EXPECT_EQ(items.Remove("PLAYERBASE_1", 1, 10), kOk);
  EXPECT_FALSE(Find("IRON_1"));
  EXPECT_EQ(items.Remove("PLAYERBASE_1", 1, 1), ErrorCodes::InventoryInvalidSlot);
  ExpectKept();
  EXPECT_EQ(At("EQUIPMENT_1", 2), "SWORD_1");
  EXPECT_EQ(At("EQUIPMENT_1", 0), "PLANK_1");
  EXPECT_EQ(At("PLAYERBASE_1", 3), "HELMET_1");
  EXPECT_EQ(Quantity("ARROW_1"), 18);
  EXPECT_EQ(server.CountOf("InventoryService/Move"), 2);
  EXPECT_EQ(server.CountOf("InventoryService/Swap"), 2);
}

TEST_F(PlayersItems, AreCraftedAndImproved) {
  // The new helmet is in its slot before the server answers, and the price is paid already: 50
  // gold and 3 iron.
  EXPECT_EQ(items.CraftItem("HELMET", bag, tell, 1), kOk);
  std::string helmet = At("PLAYERBASE_1", 5);
  ASSERT_TRUE(Find(helmet));
  EXPECT_EQ(Find(helmet)->Quantity(), 1);
  EXPECT_EQ(player.Amount("gold"), 450);
  EXPECT_EQ(Quantity("IRON_1"), 7);
  Settle();
  // This time the helmet exists, and its quantity stays at 1 until the reply raises it to 2.
  EXPECT_EQ(items.CraftItem("HELMET", bag, tell, 1), kOk);
  EXPECT_EQ(Quantity(helmet), 1) << "the server counts them";
  Settle();
  EXPECT_EQ(Quantity(helmet), 2);
  EXPECT_EQ(items.ImproveItem("SWORD_1", bag, tell), kOk);
  // The slot keeps an ingredient with nothing left, so the second improvement fails for lack of
  // items.
  EXPECT_EQ(At("PLAYERBASE_1", 2), "IRON_1") << "though it is used up";
  EXPECT_EQ(items.ImproveItem("SWORD_1", bag, tell), ErrorCodes::ItemsCraftingInsufficientItems);
  EXPECT_EQ(items.CraftItem("ARROW", bag, tell, 1), ErrorCodes::ItemsInvalidOperation);
  // Changed on the client alone to provoke the refusal. It is set back to 400, which is 500 less
  // two helmets at 50, so that both sides agree in ExpectKept.
  player.User().resources["gold"].Set(10);
  EXPECT_EQ(items.CraftItem(*Find("SWORD_1"), bag, tell, 1),
            ErrorCodes::ItemsCraftingNotEnoughResources);
  player.User().resources["gold"].Set(400);
  Settle();
  // Three accepted operations give three answers; the ones refused by the client don't call
  // `tell`. The exchange also empties `events` for ExpectKept.
  EXPECT_EQ(std::exchange(events, ""), "yes yes yes ");
  ExpectKept();
  EXPECT_EQ(player.Data().items.Get("SWORD_1")->level, 1);
}

TEST_F(PlayersItems, AreCraftedAgainThoughNobodyHasRegisteredThem) {
  std::shared_ptr<Item> helmet = Find("HELMET_1");
  // Takes the helmet out of the warehouse but not out of the player's data, so crafting has to
  // work from the item that it is given.
  player.client.Get<kernel::IWarehouse<Item>>().Unregister("HELMET_1");
  EXPECT_EQ(items.CraftItem(*helmet, bag, tell, 1), kOk);
  Settle();
  EXPECT_EQ(events, "yes ");
  EXPECT_EQ(Quantity("HELMET_1"), 2);
}

TEST_F(PlayersItems, AreReadAnewWhenTheServerHasOthers) {
  auto heard = [&] {
    Settle();
    return std::exchange(events, "");
  };
  // The client now believes in 100 arrows and lets 50 go, but the server has 30 and answers with
  // an error that asks for a restart.
  player.Data().items.Get("ARROW_1")->quantity = 100;
  EXPECT_EQ(items.Remove("PLAYERBASE_1", 1, 50), kOk);
  EXPECT_EQ(heard(), "restart304 ") << "he has 30";
  // The server could spare 10 of its 30, but the client counts 100 - 50 - 10 = 40 left, and the
  // difference is enough for another restart.
  EXPECT_EQ(items.Remove("PLAYERBASE_1", 1, 10), kOk);
  EXPECT_TRUE(heard().starts_with("restart")) << "he thinks that 40 are left";

  for (const char* route : {"InventoryService/Move", "InventoryService/Swap", "Item/Craft",
                            "ItemService/ImproveItem"}) {
    server.SetFault(route, server::Fault::Refusal);
  }
  // The client carries out the move and the refusal arrives later, so the result is looked for in
  // `events` and not in the return value.
  items.MoveOrSwap("PLAYERBASE_1", 0, "EQUIPMENT_1", 2);
  EXPECT_EQ(heard(), "restart3 ");
  items.MoveOrSwap("PLAYERBASE_1", 1, "PLAYERBASE_1", 2);
  EXPECT_EQ(heard(), "restart3 ");
  EXPECT_EQ(items.CraftItem("HELMET", bag, tell, 1), kOk);
  // Crafting announces the restart before it calls back, improving the other way round. The text
  // fixes both orders.
  EXPECT_EQ(heard(), "restart3 no ");
  EXPECT_EQ(items.ImproveItem("HELMET_1", bag, tell), kOk);
  EXPECT_EQ(heard(), "no restart3 ");
}

TEST_F(PlayersItems, AreComparedWithWhatIsExpected) {
  // The level is the one the sword will reach, and the ingredients must match in full: level 2 or
  // a list without the planks is refused.
  EXPECT_TRUE(items.ValidateImproveItem("SWORD_1", 1, {{"IRON_1", 10}, {"PLANK_1", 5}}, bag));
  EXPECT_FALSE(items.ValidateImproveItem("SWORD_1", 2, {{"IRON_1", 10}, {"PLANK_1", 5}}, bag));
  EXPECT_FALSE(items.ValidateImproveItem("SWORD_1", 1, {{"IRON_1", 10}}, bag));
  // Starts after the improvements, so the text below holds the messages of the crafting checks
  // alone.
  LogCapture log;
  EXPECT_TRUE(items.ValidateCraftItem("SWORD", {{"IRON_1", 10}, {"PLANK_1", 5}}, bag, 500, 0));
  EXPECT_FALSE(items.ValidateCraftItem("HELMET", {}, bag, 500, 0));
  // The ingredients are wrong here too, but the log names just the gold: the first mismatch ends
  // the check.
  EXPECT_FALSE(items.ValidateCraftItem("SWORD", {}, bag, 400, 0));
  EXPECT_FALSE(items.ValidateCraftItem("SWORD", {{"IRON_1", 10}}, bag, 500, 0));
  std::string said;
  for (const LogCapture::Entry& entry : log.Entries()) said += entry.message + "\n";
  EXPECT_EQ(said,
            "#ItemSystem#  null item HELMET\n"
            "#ItemSystem#  resource amount not match -->gold\n"
            "#ItemSystem#  item quantity not match -> PLANK\n");
}

}  // namespace
}  // namespace ambervine::generic
