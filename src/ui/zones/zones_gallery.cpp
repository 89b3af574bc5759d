#include "ui/families.h"
#include "ui/gallery/gallery.h"
#include "ui/zones/build/build_menus.h"
#include "ui/zones/build/requirements_menu.h"
#include "ui/zones/generic_zone_menu.h"

namespace ambervine::ui {

namespace {

using States = BuildZoneWidgetModel::eStates;

BuildZoneWidgetModel Zone(States state, int level) {
  BuildZoneWidgetModel model;
  model.state = state;
  model.name = "Dining room";
  model.description = "Where the guests are. Better rooms have more tables.";
  model.icon = "🍽️";
  model.level = level;
  model.buildCosts["MONEY"] = 8300;
  model.accelerateCosts["GEMS"] = 12;
  model.duration = 240;
  model.remainingTime = 95;
  model.progress = 0.6f;
  model.energyUsed = 2;
  model.hasEnergyUsed = true;
  model.nextLevelAttributes = {{.Id = "STORAGE_AMOUNT",
                                .Name = "Storage",
                                .Icon = "📦",
                                .FormattedValue = "20",
                                .NextFormattedValue = "30",
                                .DiffFormattedValue = "+10"}};
  return model;
}

RequirementsUIModelService::Requirements Needs() {
  return {{.RequirementType = eZoneRequirementType::ENERGY, .ExtraRequiredEnergy = 3},
          {.RequirementType = eZoneRequirementType::BUILDING,
           .Name = "Kitchen",
           .Icon = "🍳",
           .RequiredLevel = 2},
          {.RequirementType = eZoneRequirementType::INVESTIGATION, .Name = "Sharper knives"}};
}

}  // namespace

void AddZoneScreens(Gallery& gallery) {
  gallery.Add<NotBuiltMenu>(
      "not-built", [](NotBuiltMenu& menu) { menu.Fill(Zone(States::MEETS_REQUIREMENTS, 0)); });
  gallery.Add<NotBuiltMenu>(
      "being-built", [](NotBuiltMenu& menu) { menu.Fill(Zone(States::BUILD_IN_PROGRESS, 0)); });
  gallery.Add<BuildMenu>("next-level", [](BuildMenu& menu) {
    menu.Fill(Zone(States::MEETS_REQUIREMENTS, 2));
    menu.FillOpened({{"Table", "🪑", 2}, {"Desk", "🧾", 1}}, 3);
    menu.zones[0].bubble.SetShown(true);  // as under a finger
  });
  gallery.Add<BuildMenu>("level-lacks", [](BuildMenu& menu) {
    BuildZoneWidgetModel model = Zone(States::MISSING_REQUIREMENTS, 2);
    model.requirements = Needs();
    menu.Fill(model);
    menu.FillOpened({}, 3);
  });
  gallery.Add<GenericZoneMenu>("zone", [](GenericZoneMenu& menu) {
    BuildZoneWidgetModel model = Zone(States::MEETS_REQUIREMENTS, 2);
    menu.Fill(model);
    menu.FillAttributes(model.nextLevelAttributes);
  });
  gallery.Add<RequirementsMenu>("requirements", [](RequirementsMenu& menu) {
    menu.Fill(Needs(), {.used = 17, .total = 35});
  });
}

}  // namespace ambervine::ui
