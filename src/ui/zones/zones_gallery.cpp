/*
 * Adds zone menus to the gallery under fixed names, each with a function that fills it with sample
 * data. AddZoneScreens() is the way in: it adds some menus itself and leaves the others to
 * AddZoneMenus() and AddMenusWithoutAWay(). The samples come from the small functions at the top,
 * where Station() builds on Zone(). An example that needs something else changes its own copy
 * before it calls Fill().
 */
#include "ui/families.h"
#include "ui/gallery/gallery.h"
#include "ui/kit/text_lines.h"
#include "ui/zones/build/build_finished_popup.h"
#include "ui/zones/build/build_menus.h"
#include "ui/zones/build/no_builders.h"
#include "ui/zones/build/requirements_menu.h"
#include "ui/zones/menu/improvements_menu.h"
#include "ui/zones/menu/parent_zone_menu.h"
#include "ui/zones/menu/plot_menu.h"
#include "ui/zones/menu/zone_menu.h"
#include "ui/zones/models/improvements_ui_model_service.h"

namespace ambervine::ui {

namespace {

using States = BuildZoneWidgetModel::eStates;

// The numbers are negative and the texts are not: -6 with a difference of -2 makes -8, written as
// 6, +2 and 8.
AttributeUIModel EnergyUse() {
  return {.Id = "ENERGY",
          .Name = "Energy use",
          .Icon = "bolt",
          .Value = -6,
          .DiffValue = -2,
          .FormattedValue = "6",
          .NextFormattedValue = "8",
          .DiffFormattedValue = "+2"};
}

// Costs, times and attributes are the same for each state and level, so callers overwrite what
// their example needs.
BuildZoneWidgetModel Zone(States state, int level) {
  BuildZoneWidgetModel model;
  model.state = state;
  model.name = "Dining room";
  model.description = "Where the guests are. Better rooms have more tables.";
  model.icon = "room";
  model.level = level;
  model.buildCosts["MONEY"] = 8300;
  model.accelerateCosts["GEMS"] = 12;
  model.duration = 240;
  model.remainingTime = 95;
  // Agrees with the times above: 240 - 95 = 145 have passed, and 145 / 240 is about 0.6.
  model.progress = 0.6f;
  model.nextLevelAttributes = {EnergyUse(),
                               {.Id = "STORAGE_AMOUNT",
                                .Name = "Storage",
                                .Icon = "box",
                                .ColorKey = "UI_STAT_DEFAULT_POSITIVE",
                                .Value = 20,
                                .FormattedValue = "20",
                                .NextFormattedValue = "30",
                                .DiffFormattedValue = "+10"}};
  return model;
}

RequirementsUIModelService::Requirements Needs() {
  // The order matters to callers: AddZoneMenus() takes the building by index 1, and FinerCuts()
  // takes the research with back().
  return {{.RequirementType = eZoneRequirementType::ENERGY,
           .RequiredRawType = "Zone",
           .ExtraRequiredEnergy = 3},
          {.RequirementType = eZoneRequirementType::BUILDING,
           .RequiredRawType = "Zone",
           .Name = "Kitchen",
           .Icon = "kitchen",
           .RequiredLevel = 2},
          {.RequirementType = eZoneRequirementType::INVESTIGATION,
           .RequiredRawType = "Research",
           .Name = "Sharper knives"}};
}

ZoneExpandUIModel Station() {
  // The name, description, icon and attributes are replaced below, while the costs and times of
  // Zone() stay.
  ZoneExpandUIModel model{Zone(States::MEETS_REQUIREMENTS, 3)};
  model.name = "Nigiri counter";
  model.description = "Your cooks make nigiri to order.";
  model.icon = "dish_nigiri_sake";
  model.nextLevelAttributes = {EnergyUse(),
                               {.Id = "CONVERTER_MAX_AUTO_RESTOCK",
                                .Name = "Own stock",
                                .Icon = "stock",
                                .ColorKey = "UI_STAT_DEFAULT_POSITIVE",
                                .Value = 12,
                                .FormattedValue = Gallery::Amount("12"),
                                .NextFormattedValue = "16",
                                .DiffFormattedValue = Gallery::Amount("+4")}};
  // Copied once the list above is complete, so both hold the same two entries.
  model.attributes = model.nextLevelAttributes;
  model.improvementsCompleted = 7;
  model.improvementsRequired = 11;
  // 7 of 11, which is 0.636, rounded.
  model.improvementsProgress = 0.64f;
  return model;
}

std::vector<ZoneImprovementUIModel> Improvements() {
  using enum eZoneImprovementState;
  // The five differ in state. AddMenusWithoutAWay() drops the last one, so a tile added at the end
  // would be the one missing there.
  return {{"price", "money_bag", UPGRADEABLE, 2, 4},
          {"speed", "faster", UPGRADEABLE_NOT_AVAILABLE, 1, 2},
          {"new", "counter", UNLOCKEABLE, 0, 2, "", 0, Gallery::Amount("340")},
          {"locked", "drop", LOCKED, 0, 2, "Research"},
          {"full", "banknotes", MAXED, 3, 3}};
}

// Only the state varies: the price, the progress and the required research are set for AVAILABLE
// and MAX_LEVEL too.
SelectedImprovementUIModel FinerCuts(eSelectedImprovementInfoState state) {
  SelectedImprovementUIModel model{.state = state,
                                   .id = "price",
                                   .name = "Finer cuts",
                                   .description = "Every dish made here sells for more.",
                                   .price = 526,
                                   .tierProgress = 0.5f,
                                   .requirements = {Needs().back()}};
  // 0.9 and a gain of 0.1 make 1.0, hence +90%, +10% and +100%.
  model.gain = {.Id = "SELL_PRICE",
                .Name = "Sale price",
                .Icon = "money_bag",
                .Value = 0.9f,
                .DiffValue = 0.1f,
                .FormattedValue = Gallery::Amount("+90%"),
                .NextFormattedValue = Gallery::Amount("+100%"),
                .DiffFormattedValue = "+10%"};
  return model;
}

std::vector<DishModel> Dishes() {
  return {{"A", "dish_nigiri_humble", Gallery::Amount("27"), 2, false, true},
          {"B", "dish_nigiri_kappa", Gallery::Amount("54"), 1},
          {"C", "dish_nigiri_sake", Gallery::Amount("108")},
          {"D", "dish_edamame", Gallery::Amount("117"), 1},
          {"E", "dish_sunomono", Gallery::Amount("93")},
          {"F", "dish_maki_kappa", Gallery::Amount("88"), 3},
          {"G", "dish_nigiri_maguro", Gallery::Amount("140")},
          {"H", "dish_nigiri_ebi", Gallery::Amount("152")},
          {"I", "dish_sashimi_sake", Gallery::Amount("126"), 0, true}};
}

StationGoodsModel Sauces() {
  return {12,
          20,
          1,
          {{"A", "dish_soya_sauce", "8/20", false, true, 0.4f},
           {.productId = "B", .icon = "🌶️", .amount = "4/20", .isNew = true},
           {"C", "tea", "0/20"},
           {"D", "basket", "12/20"},
           {"E", "jar", "Level 3", true}}};
}

void AddZoneMenus(Gallery& gallery) {
  using enum eSelectedImprovementInfoState;
  auto add = [&](const char* name, eZoneInfoState shown, eSelectedImprovementInfoState selected) {
    // Both are captured by value: they are parameters of add, and references to them would dangle
    // if the menu were filled after add has returned.
    gallery.Add<ZoneMenu>(name, [shown, selected](ZoneMenu& menu) {
      ZoneExpandUIModel model = Station();
      // Index 1 is the kitchen of level 2. In the other states the list stays as Station() leaves
      // it.
      if (shown == eZoneInfoState::REQUIREMENTS) model.requirements = {Needs()[1]};
      menu.Fill(model, shown);
      SelectedImprovementUIModel improvement;
      // For HIDDEN the improvement stays as it was constructed, and dish B isn't passed on below.
      if (selected != HIDDEN) improvement = FinerCuts(selected);
      // The last argument is true for zone-built, the one example here in the state BUILDING.
      menu.FillImprovements(Improvements(), improvement, shown == eZoneInfoState::BUILDING);
      menu.FillProducts(Dishes(), selected == HIDDEN ? "" : "B", {});
      menu.FillStaffDoor("cook", true);
      menu.restock.Set("stock", "Restock");
    });
  };
  gallery.Add<ZoneMenu>("zone-sauces", [](ZoneMenu& menu) {
    menu.Fill(Station(), eZoneInfoState::IDLE);
    menu.FillImprovements(Improvements(), {}, false);
    menu.FillProducts({}, "", Sauces());
    menu.FillStaffDoor("cook", false);
    menu.restock.SetShown(false);
    menu.bubble.Fill({"Soya sauce", "18s", {{"soya", "x2"}}});
    // Has to follow FillProducts(), which hands over the goods; the first of them in Sauces() is
    // the soya sauce that the bubble tells of.
    menu.bubble.Show(menu.goods.goods[0]);
  });
  gallery.Add<ZoneMenu>("zone-new-dish", [](ZoneMenu& menu) {
    menu.Fill(Station(), eZoneInfoState::IDLE);
    menu.FillImprovements(Improvements(), {}, false);
    menu.FillProducts(Dishes(), "", {});
    menu.FillStaffDoor("cook", false);
    menu.restock.Set("stock", "Restock");
    // Has to follow FillProducts(), and index 1 needs at least two dishes.
    menu.dishes[1].Unlock();
  });
  add("zone", eZoneInfoState::IDLE, HIDDEN);
  add("zone-built", eZoneInfoState::BUILDING, HIDDEN);
  // Here both lack something: the zone a kitchen, and the selected improvement its research.
  add("zone-lacks", eZoneInfoState::REQUIREMENTS, OUTER_REQUIREMENT);
  add("zone-waits-for-improvements", eZoneInfoState::LOCKED_BY_IMPROVEMENTS, AVAILABLE);
  // This MAX_LEVEL is the improvement's, brought in by the using above. The zone's state of the
  // same name is written with its enum, as in the last call.
  add("zone-last-improvement", eZoneInfoState::TRANSITION_TO_IDLE, MAX_LEVEL);
  add("zone-new-level", eZoneInfoState::INAUGURATING, HIDDEN);
  add("zone-highest-level", eZoneInfoState::MAX_LEVEL, HIDDEN);
}

void AddMenusWithoutAWay(Gallery& gallery) {
  auto addImprovements = [&](const char* name, const SelectedImprovementUIModel& selected) {
    // Captured as a copy, because the parameter refers to a temporary that ends with the call to
    // addImprovements.
    gallery.Add<ImprovementsMenu>(name, [selected](ImprovementsMenu& menu) {
      menu.Fill(Station());
      auto tiles = Improvements();
      // Takes off the tile named full, which leaves four.
      tiles.pop_back();  // the zone's own level has a tile, too
      menu.FillImprovements(tiles, selected,
                            {{"Research", "INV", "dish_maki_dragon"},
                             {"Zone", "ZONE", "dish_nigiri_sake", 3, true, true}});
    });
  };
  addImprovements("improvements-level", {});
  addImprovements("improvements", FinerCuts(eSelectedImprovementInfoState::AVAILABLE));
  addImprovements("improvements-lack", FinerCuts(eSelectedImprovementInfoState::OUTER_REQUIREMENT));
  gallery.Add<PlotMenu>("plot", [](PlotMenu& menu) {
    ZoneExpandUIModel model = Station();
    model.name = "Flower bed";
    model.icon = "garden";
    model.description = "What grows here is better each time.";
    menu.Fill(model);
    menu.FillImprovements({}, {}, {});
  });
  gallery.Add<ParentZoneMenu>("parent-zone", [](ParentZoneMenu& menu) {
    menu.Fill(Station());
    // The 4 is the level after that of Station(), which is 3.
    menu.opens.Fill({{"Avocado", "avocado", 1}, {"Finer cuts", "money_bag", 1, "Improvement"}}, 4);
  });
  gallery.Add<ParentZoneMenu>("parent-zone-lacks", [](ParentZoneMenu& menu) {
    ZoneExpandUIModel model = Station();
    // Station() comes with MEETS_REQUIREMENTS, so the state is changed before Fill() reads the
    // model.
    model.state = States::MISSING_REQUIREMENTS;
    menu.Fill(model);
    menu.opens.Fill({{"Avocado", "avocado", 1}}, 4);
    menu.level.FillNeeds({{"Zone", "ZONE", "kitchen", 2, true},
                          {"Research", "INV", "dish_maki_dragon", 1, false, true}});
  });
  // Two examples from one body: no-builders has hasMaxBuilders set, and no-builders-more doesn't.
  for (bool canHireMore : {false, true}) {
    gallery.Add<NoBuilders>(
        canHireMore ? "no-builders-more" : "no-builders", [canHireMore](NoBuilders& menu) {
          BuildersUIModel model{.total = 2,
                                .hasMaxBuilders = !canHireMore,
                                .formattedBuilders = "0" + OfWhole("honeyDeep", "2")};
          model.zone = Station();
          model.zone.progress = 0.4f;
          model.zone.remainingTime = 95;
          // Replaces the costs from Zone() as a whole, rather than adding to them.
          model.zone.accelerateCosts = {{"gems", 3}};
          menu.Fill(model);
        });
  }
  gallery.Add<BuildFinished>("build-finished", [](BuildFinished& menu) { menu.Fill(Station()); });
}

}  // namespace

void AddZoneScreens(Gallery& gallery) {
  gallery.Add<NotBuiltMenu>(
      "not-built", [](NotBuiltMenu& menu) { menu.Fill(Zone(States::MEETS_REQUIREMENTS, 0)); });
  gallery.Add<NotBuiltMenu>("being-built", [](NotBuiltMenu& menu) {
    BuildZoneWidgetModel model = Zone(States::BUILD_IN_PROGRESS, 0);
    // Two copies, to show both colour keys side by side. The difference turns from -2 to 2, while
    // the texts stay 6, +2 and 8.
    AttributeUIModel made = EnergyUse(), saved = EnergyUse();
    made.DiffValue = saved.DiffValue = 2;
    made.ColorKey = "UI_STAT_ENERGY_POSITIVE";
    saved.ColorKey = "UI_STAT_ENERGY_NEGATIVE";
    model.nextLevelAttributes = {made, saved};
    menu.Fill(model);
  });
  gallery.Add<BuildMenu>("next-level", [](BuildMenu& menu) {
    menu.Fill(Zone(States::MEETS_REQUIREMENTS, 2));
    // The 3 is the level after the model's 2. ShowName() below takes the first of these zones, so
    // the list can't be empty.
    menu.opens.Fill({{"Table", "table", 2}, {"Desk", "desk", 1}}, 3);
    menu.opens.ShowName(menu.opens.zones[0]);  // as under a finger
  });
  gallery.Add<BuildMenu>("level-lacks", [](BuildMenu& menu) {
    BuildZoneWidgetModel model = Zone(States::MISSING_REQUIREMENTS, 2);
    // Zone() sets no requirements, even for MISSING_REQUIREMENTS, so they are added here.
    model.requirements = Needs();
    menu.Fill(model);
    // An example of a level that opens no zones.
    menu.opens.Fill({}, 3);
  });
  AddZoneMenus(gallery);
  AddMenusWithoutAWay(gallery);
  gallery.Add<RequirementsMenu>("requirements", [](RequirementsMenu& menu) {
    // The whole list, so that energy, a building and research are seen together.
    menu.Fill(Needs(), {.used = 17, .total = 35});
  });
}

}  // namespace ambervine::ui
