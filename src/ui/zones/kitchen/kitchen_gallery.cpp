/*
 * Fills the kitchen's menus with fixed sample data for the gallery, with no services or running
 * game behind the models. Each sample is a name and a function that fills the menu it is given.
 * The oven and the converter share the helpers for the station and its level, and the oven is
 * added once for each state of its dish. The functions run on the widgets' own Fill methods, so
 * the samples follow the same display rules as the real menus.
 */
#include "ui/families.h"
#include "ui/gallery/gallery.h"
#include "ui/zones/kitchen/change_recipe.h"
#include "ui/zones/kitchen/kitchen_converter_menu.h"
#include "ui/zones/kitchen/new_ingredient.h"
#include "ui/zones/kitchen/oven_menu.h"

namespace ambervine::ui {

namespace {

// Only the icon, the name and the description differ between the stations; level, costs and
// attributes are the same for all.
ZoneExpandUIModel Station(const char* icon, const char* name, const char* description) {
  ZoneExpandUIModel model;
  model.icon = icon;
  model.name = name;
  model.description = description;
  model.level = 3;
  model.duration = 480;
  model.buildCosts["MONEY"] = 7500;
  // One list serves both levels, because an attribute carries its present value, its next one and
  // the difference: 12 and +4 make 16.
  model.attributes = model.nextLevelAttributes = {{.Id = "CONVERTER_MAX_AUTO_RESTOCK",
                                                   .Name = "Own stock",
                                                   .Icon = "stock",
                                                   .Value = 12,
                                                   .FormattedValue = Gallery::Amount("12"),
                                                   .NextFormattedValue = "16",
                                                   .DiffFormattedValue = Gallery::Amount("+4")}};
  return model;
}

// Used for any menu derived from ImprovementsMenu. One improvement is at 2 of 4 and can be
// upgraded, the other is at 3 of 3, so both looks are seen side by side.
void FillLevel(ImprovementsMenu& menu, const ZoneExpandUIModel& model) {
  menu.Fill(model);
  menu.FillImprovements({{"price", "money_bag", eZoneImprovementState::UPGRADEABLE, 2, 4},
                         {"speed", "faster", eZoneImprovementState::MAXED, 3, 3}},
                        {}, {});
  // Controllers decide this in their Refresh, which doesn't run here, so the part is shown by
  // hand.
  menu.making.SetShown(true);
}

std::vector<OvenRecipeUIModel> Offers() {
  // The first attribute leaves its third field empty and fills the fourth, while the others fill
  // the third, so both forms of the line appear.
  OvenRecipeUIModel maki{.id = "1",
                         .icon = "dish_maki_kappa",
                         .name = "Cucumber maki",
                         .produceDuration = 8,
                         .ingredients = {{"rice", 1}, {"cucumber", 1}},
                         .attributes = {{"plate", "Portions", "", "4"},
                                        {"coin", "Each", Gallery::Amount("45")},
                                        {"guest", "Demand", "20 %"},
                                        {"happy", "Joy", "+10 %"}},
                         .traits = {{"🥢", "Better portions", "+10 %"}},
                         .produceCost = 60};
  // The copies keep the name, the ingredients and the cost. The ids must differ, since the
  // selection goes by id.
  OvenRecipeUIModel second = maki, third = maki;
  second.id = "2";
  second.icon = "dish_maki_avocado";
  third.id = "3";
  third.icon = "dish_maki_dragon";
  return {maki, second, third};
}

void AddOven(Gallery& gallery) {
  using enum eOvenActiveRecipeState;
  // The five states for which OvenDish::Fill has a text.
  const std::pair<const char*, eOvenActiveRecipeState> states[] = {
      {"oven-empty", NO_RECIPE},
      {"oven-without-cook", NO_EMPLOYEE},
      {"oven-lacks", NO_INGREDIENTS},
      {"oven", COOKING},
      {"oven-ready", FINISHED}};
  for (const auto& [name, state] : states) {
    // The state is captured by value, as the array and the loop variable are gone once AddOven
    // returns.
    gallery.Add<OvenMenu>(name, [state](OvenMenu& menu) {
      FillLevel(menu, Station("🔥", "Oven", "Bakes what you choose, portion by portion."));
      // The three ingredients cover the cases of KitchenIngredient::Fill: rice has 1 of 1 and is
      // full, cucumber has 2 of 3 and a bar at two thirds, avocado has 0 of 2 and an empty bar.
      // They are only seen in the state that lacks ingredients.
      menu.dish.Fill({.state = state,
                      .icon = "dish_maki_kappa",
                      .name = "Cucumber maki",
                      .progress = 0.55f,
                      .remainingTime = 18,
                      .accelerateGemsCost = 1,
                      .ingredients = {{"rice", 1, 1}, {"cucumber", 3, 2}, {"avocado", 2, 0}}});
    });
  }
  for (const char* selected : {"", "1"}) {
    // Only the pointer is captured, which is enough because string literals live as long as the
    // program.
    gallery.Add<ChangeRecipe>(*selected ? "change-recipe" : "change-recipe-none",
                              [selected](ChangeRecipe& menu) { menu.Fill(Offers(), selected); });
  }
}

}  // namespace

void AddKitchenScreens(Gallery& gallery) {
  AddOven(gallery);
  gallery.Add<KitchenConverterMenu>("kitchen-converter", [](KitchenConverterMenu& menu) {
    FillLevel(menu,
              Station("dish_nigiri_sake", "Nigiri counter", "Your cooks make nigiri to order."));
    // Must follow FillLevel: FillStock sets the visibility of the making part again, from whether
    // the level is shown. Rice has a progress of 1 and gets the full look, salmon stays at 0.4.
    menu.FillStock(ConverterStockUIModel{.name = "Salmon nigiri",
                                         .price = Gallery::Amount("108"),
                                         .recipe = {{"rice", 1}, {"salmon", 2}},
                                         .result = {"dish_nigiri_sake", 5, 0.3f},
                                         .ingredients = {{"rice", 12, 1}, {"salmon", 4, 0.4f}},
                                         .isCooking = true,
                                         .progress = 0.4f,
                                         .remainingTime = 9});
  });
  gallery.Add<NewIngredient>("new-ingredient", [](NewIngredient& menu) {
    menu.Fill({.icon = "avocado",
               .name = "Avocado",
               .attributes = {{"clock", "Grows in", "45s"}, {"drop", "Water", "3"}},
               .zoneId = "PATCH",
               .zoneIcon = "garden",
               .zoneName = "Garden"});
  });
}

}  // namespace ambervine::ui
