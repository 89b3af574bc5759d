/*
 * Plays the work on a garden patch through taps and drags, from choosing a crop to the harvest in
 * the warehouse. The fixture prepares a built patch without staff, and its helpers turn zones into
 * screen positions, move the finger and read the signs over the plots. Positions depend on the
 * camera, so they are good only until it moves. Several tests set plot or crop state directly to
 * skip the growing, and then check that the menus follow.
 */
#include <glm/geometric.hpp>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/by_hand.h"
#include "economy/research/investigations_system.h"
#include "engine/base/log.h"
#include "engine/view/marks.h"
#include "people/employees/employees_system.h"
#include "production/garden/patch_zone.h"
#include "production/garden/plot_zone.h"
#include "ui/farm/choose_crop_ui_service.h"
#include "ui/farm/crops_menu.h"
#include "ui/farm/no_crop_menu.h"
#include "ui/navigation/navigation_service.h"
#include "world/camera/camera_service.h"
#include "zones/storage/storage_container.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

/// A new game without staff, so that nobody pays. The first patch is built, and cucumbers are
/// known.
class FarmingByHand : public ByHand {
 protected:
  void SetUp() override {
    // The base class comes first, because the services, the engine and the player used below are
    // its own.
    ByHand::SetUp();
    auto& staff = services->Get<people::IEmployeesSystem>();
    for (auto* employee : staff.Employees()) staff.FireEmployee(employee->Id());
    services->Get<economy::IInvestigationsSystem>().TryFinishInvestigation(
        "INV_NIGIRI_KAPPA_RECIPE");
    auto& zones = services->Get<zones::IZonesSystem>();
    zones.Find("S01_PATCH_01")->LevelUp();
    patch = dynamic_cast<production::PatchZoneController*>(zones.Find("S01_PATCH_01"));
    warehouse = zones.FindFirst<zones::WarehouseController>();
    engine.RunFor(1);
  }
  // The result holds for the camera as it stands now. Ask again after a menu opens or closes,
  // since that can move it.
  Vector2 PlaceOf(zones::AmbervineZoneController& zone) {
    return services->Get<world::CameraService>().Camera().WorldToScreen(
        zone.AmbervineView()->Object().Position());
  }
  void WaitUntilRipe() {
    // An empty patch would count as ripe at once, because all_of is true for no plots.
    player.WaitUntil(
        [this] {
          return std::ranges::all_of(patch->Plots(),
                                     [](const auto* plot) { return plot->RequiresHarvesting(); });
        },
        60);
  }
  int Ripe() const {
    int ripe = 0;
    for (const auto* plot : patch->Plots()) ripe += plot->PendingAmountToCollect();
    return ripe;
  }
  /// What stands over the plots, such as "x5 x5 ".
  std::string Signs() {
    std::string signs;
    for (const auto& row : engine.scenes.FindAll<Amounts>()) {
      // Other texts are passed over, so an empty result means that no amount is shown, not that
      // there are no entries.
      for (const Amounts::Entry& entry : row->entries) {
        if (entry.text.starts_with("x")) signs += entry.text + " ";
      }
    }
    return signs;
  }
  void DragOverPlots(const std::string& tool) {
    player.WaitFor("CropsMenu/" + tool);
    engine.RunFor(1);  // the camera comes to rest
    Vector2 at = player.PlaceOf("CropsMenu/" + tool);
    engine.input.Press(at);
    engine.Frame();
    for (auto* plot : patch->Plots()) {
      // Each leg begins where the last one ended, with the finger still down. Its 20 steps have a
      // frame each, so the game sees the finger all along the way; step 10 is half way to the
      // plot.
      Vector2 from = at, to = PlaceOf(*plot);
      for (int i = 1; i <= 20; ++i) {
        at = from + (to - from) * (static_cast<float>(i) / 20);
        engine.input.MoveTo(at);
        engine.Frame();
      }
    }
    engine.input.Release();
    engine.RunFor(0.5);
  }
  /// Quicker than a slow machine draws: it sees the finger before the plots, and then behind them.
  void SwipeOverPlots(const std::string& tool) {
    player.WaitFor("CropsMenu/" + tool);
    Vector2 first = PlaceOf(*patch->Plots().front()), last = PlaceOf(*patch->Plots().back());
    engine.input.Press(player.PlaceOf("CropsMenu/" + tool));
    // Mirrors the last plot at the first, and below the first at the last. With plots at x 100 and
    // 200 the finger is seen at 0 and then at 300, so both are passed between two frames.
    engine.input.MoveTo(first * 2.0f - last);
    engine.Frame();
    engine.input.MoveTo(last * 2.0f - first);
    engine.Frame();
    engine.input.Release();
    engine.RunFor(0.5);
  }

  production::PatchZoneController* patch = nullptr;
  zones::WarehouseController* warehouse = nullptr;
};

TEST_F(FarmingByHand, SowsWatersAndHarvestsWhatThePlayerChose) {
  ASSERT_EQ(patch->Plots().size(), 2U);
  engine.input.Tap(PlaceOf(*patch));
  DragOverPlots("seeds");  // rice, which will be lost
  player.Tap("CropsMenu/change");
  player.Tap("Crop_AVAILABLE_State_CUCUMBER");
  player.Tap("ChooseCropMenu/choose");
  // Changing the crop asks for consent, because the rice already sown is given up.
  player.Tap("TwoButtonsGenericPopup/accept");
  player.WaitFor("CropsMenu/seeds");
  EXPECT_EQ(patch->PatchModel().CropId(), "CUCUMBER");

  // Taken after the change of crop, so that the difference is the price of sowing two plots with
  // cucumbers and nothing else.
  double money = Money();
  DragOverPlots("seeds");
  EXPECT_EQ(Money(), money - 2 * patch->CurrentCropMoneyCost());
  SwipeOverPlots("water");
  WaitUntilRipe();
  int ripe = Ripe(), before = warehouse->GetItemAmount("CUCUMBER");
  // Both plots are expected to bear the same: 10 ripe in all would show as "x5 x5 ".
  const std::string one = "x" + std::to_string(ripe / 2) + " ";
  EXPECT_EQ(Signs(), one + one);
  DragOverPlots("harvest");
  EXPECT_EQ(Signs(), "");
  EXPECT_EQ(warehouse->GetItemAmount("CUCUMBER"), before + ripe);
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(FarmingByHand, LosesNothingThatTheWarehouseHasNoRoomFor) {
  services->Get<ui::NoCropMenuController>().ShowMenu("S01_PATCH_01");
  player.Tap("NoCropMenu/seeds");
  DragOverPlots("seeds");
  DragOverPlots("water");
  WaitUntilRipe();
  const int ripe = Ripe(), room = 8;
  // The harvest must exceed the room, or the test would not reach the case it is about.
  ASSERT_GT(ripe, room);
  // Fills the warehouse until exactly 8 places are free. If 10 are ripe, 8 go in and 2 must stay
  // on the plots.
  warehouse->TryAddAmount("CUCUMBER", warehouse->AvailableSpace() - room);
  DragOverPlots("harvest");
  EXPECT_EQ(warehouse->AvailableSpace(), 0);
  EXPECT_EQ(Ripe(), ripe - room);
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(FarmingByHand, EndsWhereTheQuestForAFarmerLeads) {
  services->Get<ui::NavigationService>().Navigate("", "S01_PATCH_01", "QUEST", "Employee");
  player.Tap("AssignMenu/hire");
  auto& plot = *patch->Plots().front();
  // The plot is made ripe by hand, with 5 in its storage, so that a sign is there to vanish when
  // the farmer takes over.
  plot.PlotModel().State = production::ePlotState::HARVESTABLE;
  plot.Storage->RawData.AddAmount(patch->PatchModel().CropId(), 5);
  EXPECT_EQ(Signs(), "x5 ");
  player.Tap("TUTO_HireEmployeeWidgetButton");
  EXPECT_TRUE(patch->HasFarmerAssigned());
  EXPECT_EQ(Signs(), "") << "it is his work now";
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(FarmingByHand, GoesOnToThePatchThatIsTappedNext) {
  auto* second = dynamic_cast<production::PatchZoneController*>(
      services->Get<zones::IZonesSystem>().Find("S01_PATCH_02"));
  second->LevelUp();
  engine.RunFor(1);
  auto alertOf = [](production::PatchZoneController& one) {
    return dynamic_cast<production::BasePatchZoneView&>(*one.AmbervineView()).CurrentAlert();
  };
  auto& camera = services->Get<world::CameraService>();
  // Noted before any menu is open, to check at the end that closing it brings the zoom back.
  float zoom = camera.ZoomFactor();
  engine.input.Tap(PlaceOf(*patch));
  player.WaitFor("CropsMenu/close");
  engine.RunFor(1);
  EXPECT_EQ(alertOf(*patch), world::eBubbleAlert::UNKNOWN);
  // This is where the camera puts a patch that it has gone to, and so the measure for the second
  // patch.
  Vector2 shown = PlaceOf(*patch);
  engine.input.Tap(PlaceOf(*second));
  engine.RunFor(2);
  EXPECT_EQ(services->Get<ui::CropsMenu>().ZoneId(), "S01_PATCH_02");
  // Both sides must agree: without room the second patch has to lie within 5 of that place, and
  // with room it must not.
  EXPECT_EQ(glm::distance(PlaceOf(*second), shown) < 5, !camera.HasRoom())
      << "the camera has gone there, too, unless both are in sight";
  EXPECT_EQ(alertOf(*patch), world::eBubbleAlert::SEEDS) << "the first tells again what it needs";
  EXPECT_EQ(alertOf(*second), world::eBubbleAlert::UNKNOWN);
  player.Tap("CropsMenu/close");
  player.WaitUntilHome();
  engine.RunFor(1);
  EXPECT_NEAR(camera.ZoomFactor(), zoom, 0.01);
}

TEST_F(FarmingByHand, SeesTheBedsAgainAfterTheirImprovements) {
  engine.input.Tap(PlaceOf(*patch));
  player.WaitFor("CropsMenu/zone");
  engine.RunFor(1);
  // Noted after a second of rest, while the crops menu is open. Once the zone menu has come and
  // gone, the patch must be back within 5 of it.
  const Vector2 shown = PlaceOf(*patch);
  player.Tap("CropsMenu/zone");
  player.WaitFor("ZoneMenu/close");
  engine.RunFor(1);
  player.Tap("ZoneMenu/close");
  engine.RunFor(1.5);
  EXPECT_LT(glm::distance(PlaceOf(*patch), shown), 5);
}

TEST_F(FarmingByHand, IsToldToWaterWhatIsSown) {
  patch->Plots().front()->PlotModel().State = production::ePlotState::SEEDED;
  engine.input.Tap(PlaceOf(*patch));
  player.WaitFor("CropsMenu/water");
  auto& water = services->Get<ui::CropsMenu>().water;
  EXPECT_EQ(water.amount.text, "Free");
  // The crop is exchanged behind the open menu, which has a single frame to notice that water is
  // no longer free.
  patch->PatchModel().Crop = services->Get<production::GardenRepository>().GetCrop("AVOCADO");
  engine.Frame();
  EXPECT_EQ(water.amount.text, "No tank yet");
  EXPECT_EQ(water.state, ui::State::Disabled);
  // The same menu object is shown for another patch, so the reference to its water tool stays
  // good.
  services->Get<ui::CropsMenuController>().ShowMenu("S01_FISHING_PATCH_01");
  EXPECT_FALSE(water.IsShown()) << "for fish";
}

TEST_F(FarmingByHand, WorksOnTheNearestBedWhereNoneIsYet) {
  auto* free = services->Get<zones::IZonesSystem>().Find<production::PlotZoneController>(
      "S01_PATCH_01_PLOT_03");
  ASSERT_FALSE(free->IsBuilt());
  engine.input.Tap(PlaceOf(*patch));
  player.WaitFor("CropsMenu/seeds");
  engine.RunFor(1);
  engine.input.Press(player.PlaceOf("CropsMenu/seeds"));
  engine.Frame();
  // The place is asked for anew in each step, so the finger stays on the bed even if the camera
  // moves.
  for (int i = 0; i < 2; ++i) {
    engine.input.MoveTo(PlaceOf(*free));
    engine.Frame();
  }
  engine.input.Release();
  // The finger never touched a built plot, yet the first one now needs water, which shows that it
  // was sown.
  EXPECT_TRUE(patch->Plots().front()->RequiresIrrigation());
}

TEST_F(FarmingByHand, HiresAFarmerForThePatch) {
  engine.input.Tap(PlaceOf(*patch));
  player.Tap("CropsMenu/staff");
  player.Tap("Employee_UNASSIGNED_State_S01_PATCH_01_WORKSTATION_01");
  player.Tap("AssignMenu/hire");
  player.Tap("TUTO_HireEmployeeWidgetButton");
  // The fixture dismissed the whole staff, so a farmer found here comes from this hiring.
  EXPECT_TRUE(patch->HasFarmerAssigned());
}

TEST_F(FarmingByHand, GivesCropsTheColoursOfTheirData) {
  auto& crops = services->Get<kernel::GameTable<production::CropGameStaticModel>>("crops");
  // After the # stand two hex digits for each channel, with an optional fourth pair for alpha:
  // "#0000ff00" is blue with alpha 0. A wrong length, a wrong digit or an empty text gives
  // transparent black.
  const std::pair<const char*, Color> colors[] = {
      {"#FF0000", {1, 0, 0, 1}}, {"#0000ff00", {0, 0, 1, 0}}, {"white", {1, 1, 1, 1}},
      {"#FF00", {0, 0, 0, 0}},   {"#GG0000", {0, 0, 0, 0}},   {"", {0, 0, 0, 0}}};
  for (const auto& [text, color] : colors) {
    // The entry in the shared table is changed in place, so the service has to read the colour
    // again on each call.
    crops.Get("RICE")->nameColorHex = text;
    auto rice = services->Get<ui::ChooseCropUIService>().GetCrop("S01_PATCH_01", "RICE");
    ASSERT_TRUE(rice);
    EXPECT_EQ(rice->color, color) << text;
  }
}

}  // namespace
}  // namespace ambervine::app
