/*
 * Plays a rice patch and a fishing patch until their harvest reaches the warehouse. The fixture
 * adds two helpers to the kitchen's: each test builds its zones first, then hires someone into one
 * of them and lets the engine run. The fishing test goes in two halves, without money and with it,
 * so the order of its checks matters.
 */
#include <algorithm>
#include <set>

#include "app/kitchen_fixture.h"
#include "economy/currencies/currency_service.h"
#include "engine/scenery/person_figure.h"
#include "engine/scenery/thing.h"
#include "production/garden/boat_view.h"
#include "production/garden/farmer_controller.h"
#include "production/garden/patch_zone.h"
#include "production/garden/plot_zone.h"

namespace ambervine::app {
namespace {

/// The first city with its garden and its jetty.
class TheGarden : public TheKitchen {
 protected:
  /// Who works at the zone then.
  people::EmployeeController* Hire(const std::string& zoneId) {
    // Relies on the newest employee being last in the zone's list; each test here hires once per
    // zone.
    auto& staff = services->Get<people::IEmployeesSystem>();
    staff.AssociateToZone(staff.HireEmployee(*staff.CreateEmployee(false)), zoneId);
    return staff.FindEmployeesAtZone(zoneId).back();
  }
  void Build(const std::string& zoneId) {
    dynamic_cast<zones::AmbervineZoneController&>(
        *services->Get<zones::IZonesSystem>().Find(zoneId))
        .BuildInstantly();
  }
};

TEST_F(TheGarden, GrowsRiceThatFarmersCarryToTheWarehouse) {
  Build("S01_PATCH_01");
  Hire("S01_PATCH_01");
  EXPECT_TRUE(engine.RunUntil([this] { return warehouse->GetItemAmount("RICE") >= 12; }, 240));
  EXPECT_THAT(Errors(), testing::IsEmpty());
}

TEST_F(TheGarden, IsFishedByBoat) {
  Build("S01_FISHING_FARM");
  Build("S01_FISHING_PATCH_01");
  economy::CurrencyController& money = services->Get<economy::ICurrencyService>().MoneyController();
  // Without money no fry can be bought, so the plots must still be empty after the sailing below.
  money.SetAmount(0);
  people::EmployeeController* fisher = Hire("S01_FISHING_PATCH_01");
  auto isSailing = [&] { return dynamic_cast<production::FisherController&>(*fisher).IsSailing(); };
  EXPECT_TRUE(engine.RunUntil(isSailing, 60));
  auto& patch = dynamic_cast<production::PatchZoneController&>(
      *services->Get<zones::IZonesSystem>().Find("S01_FISHING_PATCH_01"));
  auto isEmpty = [](const auto* plot) { return plot->RequiresSeeding(); };
  const SceneObject& boat = engine.scenes.FindAll<production::FishPatchBoatView>()[0]->Object();
  const auto& figure = *fisher->AmbervineView()->BodyInstance()->Get<PersonFigure>();
  engine.RunFor(0.5);  // his last step ends
  std::set<const Model*> sides;
  // The models that the boat shows in these 1800 frames are gathered; more than one means that it
  // changed with its course.
  for (int frame = 0; frame < 30 * 60; ++frame) {
    engine.Frame();
    sides.insert(boat.GetInChildren<Thing>()->model.get());
    ASSERT_EQ(figure.Look(0).moment.pose, "stand") << "the boat takes him along";
  }
  EXPECT_GT(sides.size(), 1U) << "its bow is where it sails";
  EXPECT_TRUE(std::ranges::all_of(patch.Plots(), isEmpty)) << "fry costs money";
  // Has to come after the check for empty plots, since from here on seeding can be paid.
  money.SetAmount(1e6);
  EXPECT_TRUE(engine.RunUntil([this] { return warehouse->GetItemAmount("SALMON") > 0; }, 400));
  EXPECT_FALSE(isSailing()) << "the warehouse is ashore";
  EXPECT_THAT(Errors(), testing::IsEmpty());
}

}  // namespace
}  // namespace ambervine::app
