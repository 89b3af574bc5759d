/*
 * Registers sample states of the farm screens in the gallery. Each entry pairs a name with a
 * function that fills a fresh screen from fixed models, so the looks can be seen without a running
 * farm. `Patch` and `Crops` give the common data, and the entries change a copy of it where they
 * need another state.
 */
#include "engine/view/input.h"
#include "ui/families.h"
#include "ui/farm/choose_crop_menu.h"
#include "ui/farm/close_popup_widget.h"
#include "ui/farm/crops_menu.h"
#include "ui/farm/no_crop_menu.h"
#include "ui/farm/production_button.h"
#include "ui/gallery/gallery.h"

namespace ambervine::ui {

namespace {

// The base of the patch samples: seeds can be sown for 6 coins, while water and harvest are idle.
// It has no zone id, as it stands for no real zone.
CropsModel Patch() {
  CropsModel model;
  model.name = "Second patch";
  model.crop = "Cucumber";
  model.cropIcon = "cucumber";
  model.level = 2;
  model.stored = 178;
  model.capacity = 250;
  model.canBeImproved = model.hasNewCrops = true;
  // Filled by position: icon, name, tip, coin, amount, usable. A new field in the middle of
  // `ToolModel` would shift these values.
  model.tools = {{"seedling", "Sow", "Sow: Cucumber", "coin", Gallery::Amount("6"), true},
                 {"drop", "Water", "Nobody is thirsty", "", "All wet", false},
                 {"basket", "Harvest", "Nothing is ripe yet", "", "Not ripe", false}};
  return model;
}

// Covers the cases a list of crops has to draw: a plain one, a new one with a price, one that
// grows in water, and one with a water cost. Designated initialisers must keep the order of the
// fields in `CropModel`.
std::vector<CropModel> Crops() {
  CropModel rice{.id = "RICE", .name = "Rice", .icon = "rice", .isAvailable = true, .stored = 42};
  CropModel cucumber{.id = "CUCUMBER",
                     .name = "Cucumber",
                     .icon = "cucumber",
                     .isAvailable = true,
                     .isNew = true,
                     .stored = 17,
                     .moneyCost = 6,
                     .growTime = 30};
  // Alone in not being set as available, which is why the locked sample picks it.
  CropModel avocado{.id = "AVOCADO",
                    .name = "Avocado",
                    .icon = "avocado",
                    .moneyCost = 30,
                    .waterCost = 3,
                    .growTime = 45};
  CropModel seaweed{.id = "SEAWEED",
                    .name = "Seaweed",
                    .icon = "seaweed",
                    .growsInWater = true,
                    .isAvailable = true};
  cucumber.color = {0.24f, 0.48f, 0.16f, 1};
  return {rice, cucumber, seaweed, avocado};
}

RequirementsUIModelService::Requirements Needs() {
  return {{.RequirementType = eZoneRequirementType::INVESTIGATION,
           .RequiredRawType = "Research",
           .Name = "Avocado maki"}};
}

/// What no screen has yet.
class RareFarmParts final : public Screen {
 public:
  ClosePopupWidget& around = Add<ClosePopupWidget>("around");
  Box& sheet = Add<Box>("sheet");
  List<ProductionButton>& buttons = sheet.Add<List<ProductionButton>>("buttons");
  void Fill() {
    // The buttons must exist before the next two lines index them. The first stays plain, the
    // second is pressed and the third disabled, so three looks stand side by side.
    buttons.Fill(std::vector{"RICE", "RICE", "RICE"}, "dish_nigiri_humble");
    buttons[1].OnPointerDown(Pointer());
    buttons[2].state = State::Disabled;
  }
};

}  // namespace

void AddFarmScreens(Gallery& gallery) {
  gallery.Add<CropsMenu>("crops", [](CropsMenu& menu) {
    menu.Fill(Patch());
    menu.ShowTip(menu.seeds);
  });
  gallery.Add<CropsMenu>("crops-none", [](CropsMenu& menu) {
    CropsModel model = Patch();
    model.crop.clear();
    // The right side is built in full before it is assigned, so a tool can give its own icon and
    // name to its new value.
    for (ToolModel& tool : model.tools) tool = {tool.icon, tool.name, "", "", "-", false};
    menu.Fill(model);
  });
  gallery.Add<CropsMenu>("crops-fish", [](CropsMenu& menu) {
    CropsModel model = Patch();
    model.name = "Fish pool";
    model.crop = "Salmon";
    model.cropIcon = "salmon";
    // The empty model in the middle holds the place of the water tool, which a fish pool lacks;
    // without it the net would move to index 1.
    model.tools = {{"bucket", "Add fish", "", "", "Full", false},
                   {},
                   {"net", "Catch", "", "", "2 ready", true}};
    menu.Fill(model);
  });
  gallery.Add<CropsMenu>("crops-harvested", [](CropsMenu& menu) {
    menu.Fill(Patch());
    menu.ShowGain(5, {270, 400});
  });
  gallery.Add<CropsMenu>("crops-lack", [](CropsMenu& menu) {
    menu.Fill(Patch());
    // Comes after `Fill`, so the red look is shown over a filled button.
    menu.seeds.ShowLack();
  });
  gallery.Add<NoCropMenu>("no-crop", [](NoCropMenu& menu) { menu.Fill("garden", "Third patch"); });
  gallery.Add<RareFarmParts>("farm-rare", [](RareFarmParts& parts) { parts.Fill(); });
  gallery.Add<ChooseCropMenu>(
      "choose-crop", [](ChooseCropMenu& menu) { menu.Fill(Crops(), "CUCUMBER", "RICE", {}); });
  gallery.Add<ChooseCropMenu>("choose-crop-growing",
                              [](ChooseCropMenu& menu) { menu.Fill(Crops(), "RICE", "RICE", {}); });
  gallery.Add<ChooseCropMenu>("choose-crop-locked", [](ChooseCropMenu& menu) {
    menu.Fill(Crops(), "AVOCADO", "RICE", Needs());
  });
}

}  // namespace ambervine::ui
