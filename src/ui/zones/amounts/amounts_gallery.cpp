/*
 * Adds the amount menus to the gallery with made-up models, so they can be seen without a zone or
 * a controller. Each entry fills its menu directly, and the flag passed to Fill shows the apply
 * button enabled or disabled.
 */
#include "ui/families.h"
#include "ui/gallery/gallery.h"
#include "ui/zones/amounts/amount_menus.h"

namespace ambervine::ui {

namespace {

// Leaves most at 0 for the entries to set. The amounts make 60 + 40 + 0 + 45 + 30 = 175 of 180, a
// bar that is almost full. Avocado has none and shows the bad text, Salmon is new and shows the
// badge.
AmountMenuModel Limits() {
  return {
      .icon = "warehouse",
      .name = "Storage limits",
      .description = "How much of each good we keep.",
      .applyWarning = {},
      .exitWarning = {},
      .rows = {{.id = "RICE", .name = "Rice", .icon = "rice", .amount = 60},
               {.id = "CUCUMBER", .name = "Cucumber", .icon = "cucumber", .amount = 40},
               {.id = "AVOCADO", .name = "Avocado", .icon = "avocado"},
               {.id = "SALMON", .name = "Salmon", .icon = "salmon", .amount = 45, .isNew = true},
               {.id = "SOYA_PLANT", .name = "Soya", .icon = "soya", .amount = 30}},
      .capacity = 180};
}

// The amounts make 7 + 1 + 2 = 10, exactly the capacity, so the bar is full.
AmountMenuModel Sauces() {
  return {.icon = "sauce_pot",
          .name = "Sauce kettle",
          .description = "How much of each should be in stock?",
          .applyWarning = {},
          .exitWarning = {},
          .rows = {{.id = "SOYA_SAUCE",
                    .name = "Soya sauce",
                    .icon = "dish_soya_sauce",
                    .time = "1m 12s",
                    .amount = 7,
                    .most = 10,
                    .hasRecipe = true},
                   {.id = "CHILLI",
                    .name = "Chilli paste",
                    .icon = "🌶️",
                    .time = "18s",
                    .amount = 1,
                    .most = 10,
                    .hasRecipe = true},
                   {.id = "HONEY",
                    .name = "Honey glaze",
                    .icon = "🍯",
                    .time = "25s",
                    .amount = 2,
                    .most = 10,
                    .hasRecipe = true}},
          .capacity = 10};
}

}  // namespace

void AddAmountScreens(Gallery& gallery) {
  gallery.Add<RestockMenu>("restock", [](RestockMenu& menu) {
    AmountMenuModel model = Limits();
    for (AmountRowModel& row : model.rows) row.most = model.capacity;
    menu.Fill(model, true);
  });
  gallery.Add<RestockMenu>("restock-warehouse", [](RestockMenu& menu) {
    AmountMenuModel model = Limits();
    for (AmountRowModel& row : model.rows) {
      row.most = model.capacity;
      // Set for all rows, but only Avocado, at 0, shows the alarm.
      row.warnsAtZero = true;
    }
    menu.Fill(model, false);
  });
  gallery.Add<ProductionMenu>("production",
                              [](ProductionMenu& menu) { menu.Fill(Sauces(), true); });
  gallery.Add<ProductionMenu>("production-recipe", [](ProductionMenu& menu) {
    menu.Fill(Sauces(), false);
    menu.bubble.parts.Fill(std::vector<Chip::Model>{{"🌶️", "x2"}, {"soya", "x1"}});
    // Needs the rows that Fill has just made. Index 1 is the chilli paste, at whose recipe button
    // the bubble shows.
    menu.bubble.Show(menu.rows[1].recipe);
  });
}

}  // namespace ambervine::ui
