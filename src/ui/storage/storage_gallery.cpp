/*
 * Fills the gallery with sample states of the warehouse, suppliers and sell menus, from models
 * written by hand. Warehouse makes a complete panel model and Suppliers changes a copy of it;
 * AddWarehouse and AddSuppliers wrap the models in functions that fill a menu, and
 * AddStorageScreens registers each under its own name. To show another state, vary a model there
 * and add it under a new name.
 */
#include "ui/families.h"
#include "ui/gallery/gallery.h"
#include "ui/storage/sell_menu.h"
#include "ui/storage/suppliers_menu.h"
#include "ui/storage/warehouse_menu.h"

namespace ambervine::ui {

namespace {

using States = BuildZoneWidgetModel::eStates;

// The base of the panel samples: callers pass the state and then change only what differs.
StoragePanelModel Warehouse(States state) {
  StoragePanelModel model;
  model.zone.state = state;
  model.zone.name = "Warehouse";
  model.zone.icon = "warehouse";
  model.zone.level = 3;
  model.zone.buildCosts["MONEY"] = 15000;
  model.zone.accelerateCosts["GEMS"] = 12;
  model.zone.duration = 3600;
  // Nothing is worked out here: the remaining time, the duration and the progress are independent
  // samples, and 0.4 doesn't follow from 174 of 3600.
  model.zone.remainingTime = 174;
  model.zone.progress = 0.4f;
  // The texts come ready formatted, so they have to be kept in step by hand: 250 now, 500 next,
  // +250 between them.
  model.zone.nextLevelAttributes = {{.Id = "STORAGE_AMOUNT",
                                     .Name = "Storage",
                                     .Icon = "box",
                                     .Value = 250,
                                     .FormattedValue = "250",
                                     .NextFormattedValue = "500",
                                     .DiffFormattedValue = "+250"}};
  model.amount = 178;
  model.capacity = 250;
  return model;
}

StoragePanelModel Suppliers(States state) {
  // What isn't overwritten below stays as in the warehouse, such as the costs, the duration and
  // the progress.
  StoragePanelModel model = Warehouse(state);
  model.zone.name = "Suppliers";
  model.zone.icon = "lorry";
  model.zone.level = 1;
  // Replaces the warehouse's single attribute instead of adding to it. Energy use is held as a
  // negative value, while its texts show it without the minus.
  model.zone.nextLevelAttributes = {{.Id = "ENERGY",
                                     .Name = "Energy use",
                                     .Icon = "bolt",
                                     .Value = -2,
                                     .DiffValue = -2,
                                     .FormattedValue = "2",
                                     .DiffFormattedValue = "+2"},
                                    {.Id = "SUPPLIER_AMOUNT",
                                     .Name = "Delivery",
                                     .Icon = "lorry",
                                     .ColorKey = "UI_STAT_SUPPLIER_AMOUNT_POSITIVE",
                                     .Value = 14,
                                     .FormattedValue = "14",
                                     .DiffFormattedValue = "+16"},
                                    {.Id = "SUPPLIER_DURATION",
                                     .Name = "Next truck",
                                     .Icon = "clock",
                                     .Value = 60,
                                     .FormattedValue = "60 s",
                                     .DiffFormattedValue = "-5"}};
  // Equals the sum of the materials that AddSuppliers lists, 6 + 4 + 2, so change them together.
  model.amount = 12;
  model.capacity = 14;
  model.warnsWhenFull = false;
  return model;
}

std::vector<ShelfModel> Shelves() {
  // Sets only the icon, the amount and the lock; the other fields of the good keep their defaults.
  auto good = [](const char* icon, int amount, bool isUnlocked = true) {
    return GoodModel{.icon = icon, .amount = amount, .isUnlocked = isUnlocked};
  };
  // Covers the three cases a shelf can show: goods in stock, an unlocked one that has run out, as
  // the avocado maki, and locked ones with none.
  return {
      {"CROP",
       "Crops",
       {good("rice", 42), good("cucumber", 17), good("avocado", 0, false), good("soya", 0, false)}},
      {"FISH", "Fish", {good("salmon", 23)}},
      {"MANUFACTURED",
       "Dishes",
       {good("dish_nigiri_humble", 31), good("dish_nigiri_kappa", 12), good("dish_nigiri_sake", 28),
        good("dish_maki_kappa", 25), good("dish_maki_avocado", 0),
        good("dish_soya_sauce", 0, false), good("dish_maki_dragon", 0, false)}}};
}

void AddWarehouse(Gallery& gallery, const char* name, const StoragePanelModel& model) {
  // The model is captured by value, because a reference to the caller's temporary would dangle if
  // the gallery fills the menu later.
  gallery.Add<WarehouseMenu>(name, [model](WarehouseMenu& menu) {
    menu.FillZone(model);
    menu.FillGoods(Shelves());
    menu.restock.Set("stock", "Storage limits");
    menu.restock.SetBadge(-1);
  });
}

// The state concerns the zone's panel only; what the delivery shows comes from its own model, so
// the two can be combined freely.
void AddSuppliers(Gallery& gallery, const char* name, const DeliveryModel& delivery,
                  States state = States::MEETS_REQUIREMENTS) {
  gallery.Add<SuppliersMenu>(name, [delivery, state](SuppliersMenu& menu) {
    menu.FillZone(Suppliers(state));
    menu.delivery.Fill(delivery);
    // The last number in each row repeats the capacity of 14 that Suppliers sets.
    menu.materials.Fill(std::vector<MaterialModel>{{"RICE", "Rice", "rice", 6, 14},
                                                   {"CUCUMBER", "Cucumber", "cucumber", 4, 14},
                                                   {"SALMON", "Salmon", "salmon", 2, 14},
                                                   {"AVOCADO", "Avocado", "avocado", 0, 14},
                                                   {"SOYA_PLANT", "Soya", "soya", 0, 14}});
  });
}

}  // namespace

void AddStorageScreens(Gallery& gallery) {
  AddWarehouse(gallery, "warehouse", Warehouse(States::MEETS_REQUIREMENTS));
  AddWarehouse(gallery, "warehouse-building", Warehouse(States::BUILD_IN_PROGRESS));
  // The same state as in the lacking sample below, but with no requirements listed; that list is
  // what tells the two apart.
  AddWarehouse(gallery, "warehouse-highest-level", Warehouse(States::MISSING_REQUIREMENTS));
  StoragePanelModel lacking = Warehouse(States::MISSING_REQUIREMENTS);
  // Full as well, 250 of 250, so one sample shows both the full storage and the missing kitchen.
  lacking.amount = lacking.capacity;
  lacking.zone.requirements = {{.RequirementType = eZoneRequirementType::BUILDING,
                                .RequiredRawType = "Zone",
                                .Name = "Kitchen",
                                .Icon = "kitchen",
                                .RequiredLevel = 3}};
  AddWarehouse(gallery, "warehouse-lacks", lacking);
  // Written out instead of using AddWarehouse, since it also shows the new level and locks the
  // restock button.
  gallery.Add<WarehouseMenu>("warehouse-new-level", [](WarehouseMenu& menu) {
    StoragePanelModel model = Warehouse(States::MEETS_REQUIREMENTS);
    menu.FillZone(model);
    // Level 4 follows the 3 of the sample model, and the gains are that model's own next
    // attributes. The callbacks stay empty, as there is no game behind the gallery to answer them.
    menu.storage.ShowNewLevel({.level = 4,
                               .gains = model.zone.nextLevelAttributes,
                               .storage = model,
                               .sendLevel = {},
                               .sendGain = {},
                               .onEnd = {}});
    menu.FillGoods(Shelves());
    menu.restock.Set("lock", "Storage limits");
    menu.restock.state = State::Locked;
  });
  // Fields left out keep their defaults, so each delivery sample names only what sets it apart.
  AddSuppliers(gallery, "suppliers", {.canSkip = true});
  AddSuppliers(gallery, "suppliers-building", {.canSkip = true}, States::BUILD_IN_PROGRESS);
  AddSuppliers(gallery, "suppliers-waiting",
               {.hasOrders = true, .canSkip = true, .progress = 0.3f, .remainingTime = "42s"});
  AddSuppliers(gallery, "suppliers-delivering", {.isDelivering = true, .hasOrders = true});
  // Differs from the waiting sample in having a cooldown text and not setting canSkip.
  AddSuppliers(gallery, "suppliers-cooling-down",
               {.hasOrders = true, .progress = 0.3f, .remainingTime = "42s", .cooldown = "4m 10s"});
  gallery.Add<SellMenu>("sell", [](SellMenu& menu) {
    // 8 of 17 is what the controller would propose, and at a price of 2 the button shows 16.
    // Neither bound is reached, so all three buttons are enabled.
    menu.Fill({.name = "Cucumber", .icon = "cucumber", .amount = 17, .price = 2}, 8, "coin");
  });
}

}  // namespace ambervine::ui
