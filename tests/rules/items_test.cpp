/*
 * Moves, removes, improves and crafts items between two inventories and checks both the answered
 * code and the resulting places. The fixture fills four record tables, and Belongings works
 * directly on them, so a test can change a record by hand and the next operation sees it. All()
 * writes the places and quantities as one line, which makes an unwanted side effect show up in a
 * plain comparison. An operation that is refused has to leave that line as it was.
 */
#include <gtest/gtest.h>

#include "engine/records/json.h"
#include "kernel/data/record_table_fields.h"
#include "kernel/server/error_codes.h"
#include "rules/items/belongings.h"

namespace ambervine::rules {
namespace {

using kernel::ErrorCodes;

constexpr int kOk = ErrorCodes::ItemsNone;

/// A bag with arrows and wood, and a quiver with more arrows.
class Things : public testing::Test {
 protected:
  Things() {
    // A spear lists wood twice, so one takes 2 + 1 = 3 wood and 1 arrow.
    FillFromJson(R"({
        "ARROW": {"id": "ARROW", "is_stackable": true, "categories": ["WEAPON"],
                  "crafting_materials": ["None"], "crafting_amount": [0]},
        "WOOD": {"id": "WOOD", "categories": ["CRAFTING"], "crafting_materials": ["none"]},
        "SPEAR": {"id": "SPEAR", "categories": ["WEAPON"],
                  "crafting_materials": ["WOOD", "ARROW", "WOOD"], "crafting_amount": [2, 1, 1]},
        "ROPE": {"id": "ROPE", "categories": ["CRAFTING"], "crafting_materials": ["ROPE"],
                 "crafting_amount": [3]}})",
                 itemTypes);
    // A slot group tells which categories crafting may lay at that position: a spear fits the
    // first two slots of the bag but not the third.
    FillFromJson(R"({
        "BAG": {"id": "BAG", "size": [2, 3], "slot_groups": ["ALL", "ALL", "CRAFTING"]},
        "QUIVER": {"id": "QUIVER", "size": [2], "slot_groups": ["WEAPON"]}})",
                 inventoryTypes);
    FillFromJson(R"({"a": {"id": "a", "templateId": "ARROW", "quantity": 10},
                     "b": {"id": "b", "templateId": "ARROW", "quantity": 20},
                     "w": {"id": "w", "templateId": "WOOD", "quantity": 6}})",
                 items);
    FillFromJson(R"({
        "bag": {"id": "bag", "templateId": "BAG",
                "slots": [{"position": 0, "itemId": "a"}, {"position": 1, "itemId": "w"}]},
        "quiver": {"id": "quiver", "templateId": "QUIVER",
                   "slots": [{"position": 0, "itemId": "b"}]}})",
                 inventories);
  }
  /// "bag a10 w6 quiver b20"; a free slot is "-".
  std::string All() {
    std::string all;
    for (const auto& [id, inventory] : inventories) {
      all += (all.empty() ? "" : " ") + id;
      // The slot counts are written out here, so an inventory of another size needs its own
      // number.
      for (int position = 0; position < (id == "bag" ? 3 : 2); ++position) {
        const std::string& item = inventory->GetSlotByPosition(position).itemId;
        all += " " + (item.empty() ? "-" : item + std::to_string(items.Get(item)->quantity));
      }
    }
    return all;
  }
  int Craft(const std::string& id, const std::string& type, int times = 1) {
    return belongings.Craft(id, type, "bag", times, [&] {
      // The quantity is not set, which is why a crafted item shows as "s0".
      items[id] = std::make_shared<kernel::ItemDynamicModel>();
      items[id]->id = id;
      items[id]->templateId = type;
      return id;
    });
  }

  kernel::RecordTable<kernel::ItemStaticModel> itemTypes;
  kernel::RecordTable<kernel::InventoryStaticModel> inventoryTypes;
  kernel::RecordTable<kernel::ItemDynamicModel> items;
  kernel::RecordTable<kernel::InventoryDynamicModel> inventories;
  // Stands after the tables because it is made from them and goes on using them.
  Belongings belongings{itemTypes, inventoryTypes, items, inventories};
};

TEST_F(Things, ChangePlaces) {
  ASSERT_EQ(All(), "bag a10 w6 - quiver b20 -");
  EXPECT_EQ(belongings.Exchange("bag", 0, "quiver", 0), kOk);
  EXPECT_EQ(All(), "bag b20 w6 - quiver a10 -") << "nothing is stacked";
  // Exchanging doesn't look at slot groups: wood may go into a quiver for weapons.
  EXPECT_EQ(belongings.Exchange("bag", 1, "quiver", 1), kOk);
  EXPECT_EQ(All(), "bag b20 - - quiver a10 w6");
  EXPECT_EQ(belongings.Exchange("quiver", 0, "quiver", 1), kOk);
  // A slot exchanged with itself must keep its item; emptying one side before reading the other
  // would lose it.
  EXPECT_EQ(belongings.Exchange("quiver", 1, "quiver", 1), kOk);
  EXPECT_EQ(belongings.Exchange("bag", 0, "bag", 2), kOk);
  EXPECT_EQ(All(), "bag - - b20 quiver w6 a10");
}

TEST_F(Things, StayWhereTheyAreWhenItIsRefused) {
  // Set before the state is noted, so that the item in the quiver can't be moved for want of
  // quantity.
  items.Get("b")->quantity = 0;
  std::string before = All();
  EXPECT_EQ(belongings.Exchange("bag", 0, "sack", 0), ErrorCodes::InventoryInvalidInstanceId);
  // The first slot named has to hold something, even if the second does.
  EXPECT_EQ(belongings.Exchange("bag", 2, "quiver", 0), ErrorCodes::InventoryInvalidSlot);
  EXPECT_EQ(belongings.Exchange("bag", 0, "quiver", 2), ErrorCodes::InventoryInvalidSlot);
  EXPECT_EQ(belongings.Exchange("bag", 0, "bag", -1), ErrorCodes::InventoryInvalidSlot);
  EXPECT_EQ(belongings.Exchange("quiver", 0, "bag", 2), ErrorCodes::ItemsNoQuantity);
  for (int quantity : {-1, 0, 11}) {
    EXPECT_EQ(belongings.Remove("bag", 0, quantity), ErrorCodes::ItemsNoQuantity);
  }
  EXPECT_EQ(belongings.Remove("bag", 2, 1), ErrorCodes::InventoryInvalidSlot);
  EXPECT_EQ(belongings.Improve("x", "bag"), ErrorCodes::ItemsInvalidInstanceId);
  EXPECT_EQ(belongings.Improve("a", "bag"), ErrorCodes::ItemsInvalidOperation);
  EXPECT_EQ(Craft("s", "SHIELD"), ErrorCodes::ItemsInvalidInstanceId);
  EXPECT_EQ(Craft("s", "SPEAR", 0), ErrorCodes::ItemsNoQuantity);
  // Three spears take 9 wood and there are 6. Counting only the first wood entry would ask for 6
  // and let it pass.
  EXPECT_EQ(Craft("s", "SPEAR", 3), ErrorCodes::ItemsCraftingInsufficientItems)
      << "it takes wood twice";
  EXPECT_EQ(belongings.Craft("s", "SPEAR", "quiver", 1, nullptr),
            ErrorCodes::ItemsSourceItemNotFound);
  EXPECT_EQ(All(), before);
  // No record "s" remains from the refused attempts.
  EXPECT_EQ(items.size(), 3u);
}

TEST_F(Things, AreForgottenWhenNothingIsLeft) {
  EXPECT_EQ(belongings.Remove("bag", 0, 4), kOk);
  EXPECT_EQ(All(), "bag a6 w6 - quiver b20 -");
  // Removing the last ones frees the slot and drops the item's record as well.
  EXPECT_EQ(belongings.Remove("bag", 0, 6), kOk);
  EXPECT_EQ(All(), "bag - w6 - quiver b20 -");
  EXPECT_FALSE(items.Get("a"));
}

TEST_F(Things, AreMadeOfOthers) {
  // Of 5 wood 2 are left over, so the wood keeps its slot and the only free one doesn't take
  // weapons. With 3 the wood is used up and its slot becomes free for the spear.
  items.Get("w")->quantity = 5;
  EXPECT_EQ(Craft("s", "SPEAR"), ErrorCodes::InventoryFull) << "the last slot is for materials";
  EXPECT_EQ(All(), "bag a10 w5 - quiver b20 -") << "nothing was used up for it";
  items.Get("w")->quantity = 3;
  EXPECT_EQ(Craft("s", "SPEAR"), kOk);
  EXPECT_EQ(All(), "bag a9 s0 - quiver b20 -") << "it lies where the wood was";

  EXPECT_EQ(belongings.Exchange("bag", 0, "quiver", 0), kOk);
  // Crafting took the used up wood out of the bag but kept its record, unlike Remove, so it can be
  // filled and laid down again.
  items.Get("w")->quantity = 6;
  inventories.Get("bag")->SetSlot(2, "w");
  // Improving costs the same as crafting: together the two calls take 6 wood and 2 arrows, b20 to
  // b18.
  EXPECT_EQ(belongings.Improve("s", "bag"), kOk);
  EXPECT_EQ(Craft("s", "SPEAR"), kOk) << "it has its place";
  EXPECT_EQ(All(), "bag b18 s0 - quiver a9 -");
  EXPECT_EQ(items.Get("s")->level, 1);
}

TEST_F(Things, FindTheirPlaceHoweverItsKindIsWritten) {
  // Groups match whatever their case and the spaces around them, so the spear finds the third
  // slot.
  inventoryTypes.Get("BAG")->slot_groups = {"Head", "Crafting", " weapon "};
  EXPECT_EQ(Craft("s", "SPEAR"), kOk);
  EXPECT_EQ(All(), "bag a9 w3 s0 quiver b20 -");
  // The arrows now replace the spear in the third slot. The last 3 wood are used up, which leaves
  // the first two slots free, and the new spear takes the first.
  inventoryTypes.Get("BAG")->slot_groups = {"All"};
  inventories.Get("bag")->RemoveSlot(0);
  inventories.Get("bag")->SetSlot(2, "a");
  EXPECT_EQ(Craft("t", "SPEAR"), kOk);
  EXPECT_EQ(All(), "bag t0 - a8 quiver b20 -");
}

TEST_F(Things, StayInTheBagWhenTheyAreMadeOfThemselves) {
  items.Get("w")->templateId = "ROPE";
  // Exactly what one rope takes, so the item is used up by its own crafting and still has to keep
  // its slot.
  items.Get("w")->quantity = 3;
  EXPECT_EQ(Craft("w", "ROPE"), kOk);
  EXPECT_EQ(All(), "bag a10 w0 - quiver b20 -");
}

}  // namespace
}  // namespace ambervine::rules
