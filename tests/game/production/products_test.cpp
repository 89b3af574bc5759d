/*
 * Checks what the products service makes of the game data: recipes, their locks and the prices of
 * items. Faulty records are logged and then trimmed or left out, so the rest stays usable. Locks
 * and bonuses are changed between calls on the same service, and each answer has to follow the
 * state at that moment. Prices start from sell_price, with bonuses of the same kind added up and
 * different kinds multiplied.
 */
#include "economy/statistics/statistics_system.h"
#include "game/production/production_fixture.h"
#include "production/data/production_records.h"
#include "production/products/products_repository.h"
#include "production/products/products_service.h"

namespace ambervine::production {
namespace {

using testing::FloatEq;

class Products : public ProductionFixture {
 protected:
  IProductsService& products = Get<IProductsService>();
};

TEST_F(Products, FollowTheGameDataAsFarAsThoseAreRight) {
  auto add = [this](const char* json) {
    auto recipe = std::make_shared<RecipeGameStaticModel>(FromJson<RecipeGameStaticModel>(json));
    Get<kernel::GameTable<RecipeGameStaticModel>>("recipes").Put(recipe->id, recipe);
  };
  add(R"({"id": "SHORT", "output": "SAUCE", "ingredients": ["RICE", "FISH", "GONE"],
          "ingredients_amount": [4, 2]})");
  add(R"({"id": "BAD", "output": "GONE"})");
  add(R"({"id": "LESS", "output": "SAUCE", "ingredients": ["GONE", "FISH"],
          "ingredients_amount": [1, 7]})");
  // Three recipes from the fixture plus SHORT and LESS make five. BAD is left out, since its
  // output doesn't exist.
  EXPECT_EQ(products.Recipes().size(), 5u);
  // The third ingredient has no amount and is no known item. RICE with 4 and FISH with 2 remain.
  EXPECT_EQ(products.GetRecipe("SHORT")->Ingredients.size(), 2u);
  EXPECT_TRUE(log.Has(LogLevel::Error,
                      "Size inconsistency between ingredients_amount and "
                      "ingredients in recipe with id = SHORT"));
  // An unknown ingredient goes together with its own amount. If only the item were dropped, FISH
  // would slip to the 1 that belongs to GONE.
  EXPECT_EQ(products.GetRecipe("LESS")->GetIngredientWithItemId("FISH")->Amount, 7);
  EXPECT_FALSE(products.GetRecipe("BAD"));
  EXPECT_TRUE(log.Has(LogLevel::Error, "#PRODUCTS# could not find recipe output with id = GONE"));
  EXPECT_EQ(products.GetRecipeForItem("SAUCE")->Id, "SAUCE_R") << "the first one";
}

TEST_F(Products, AreUnlockedByWhatTheyAreAndNotByTheirRecipe) {
  locks.locked = {"NIGIRI", "MAKI"};
  EXPECT_FALSE(products.IsRecipeUnlocked("NIGIRI_R"));
  EXPECT_FALSE(products.GetAvailableRecipeForItem("NIGIRI"));
  // RICE goes into NIGIRI and MAKI, and both are locked. SAUCE is free but takes only FISH, so it
  // doesn't count; freeing NIGIRI alone is enough below.
  EXPECT_FALSE(products.HasAnyRecipeUnlockedWithItemAsIngredient("RICE"));
  locks.locked = {"MAKI"};
  EXPECT_TRUE(products.HasAnyRecipeUnlockedWithItemAsIngredient("RICE"));
}

TEST_F(Products, CostMoreWithBonusesAndQuality) {
  EXPECT_EQ(products.GetItemPrice("NIGIRI"), 10);
  auto& bonuses = Get<shell::IBonusesSystem>();
  bonuses.UpdateGlobalBonus("NIGIRI_SELL_PRICE", "test", 0.5f);
  EXPECT_EQ(products.GetItemPrice("NIGIRI"), 15);
  bonuses.UpdateGlobalBonus("WAREHOUSE_SELL_PRICE", "test", 1);
  // The warehouse bonus multiplies the price that already has the item's bonus: 10 * 1.5 * 2 = 30.
  EXPECT_EQ(products.GetItemPriceFromWarehouseSell("NIGIRI"), 30);
  // The next quality brings the first entry of the list, 0.5, again as a factor of its own: 15 *
  // 1.5 = 22.5.
  EXPECT_EQ(products.GetItemNextLevelPrice("NIGIRI"), 22.5);
  EXPECT_EQ(products.GetItemPrice("GONE"), 0);

  // Qualities beyond the lists have the last entry, and those without lists are neutral.
  const AmbervineItemStaticModel& nigiri = *products.GetItem("NIGIRI");
  // The last sell bonus is 1, hence the factor 1 + 1 = 2. Tips are given as the plain bonus, so
  // there neutral is 0, while for the sell factor it is 1.
  EXPECT_THAT(nigiri.GetSellMultiplierForQuality(5), FloatEq(2));
  EXPECT_THAT(nigiri.GetTipBonusForQuality(5), FloatEq(0.25f));
  EXPECT_THAT(nigiri.GetTipBonusForQuality(0), FloatEq(0));
  EXPECT_THAT(products.GetItem("MAKI")->GetSellMultiplierForQuality(3), FloatEq(1));

  // A built station that makes the dish adds its own.
  AddStation("STATION");
  bonuses.UpdateLocalBonus("STATION", "SELL_PRICE", "test", 0.5f);
  // The station's bonus is added to the global one before multiplying: 10 * (1 + 0.5 + 0.5) = 20.
  // As separate factors they would give 22.5.
  EXPECT_EQ(products.GetItemPrice("NIGIRI"), 20);
}

}  // namespace
}  // namespace ambervine::production
