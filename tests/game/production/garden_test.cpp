/*
 * Follows a plot on a patch from seeding through watering and growth to harvest, with its costs,
 * saves, statistics and speed bonuses. The manual tools act on a plot by its id and pay from the
 * money and water services, while the patch decides which crop its plots grow. Time moves only
 * when a test calls Pass, or Tick on the water, so growth can be checked just before and just
 * after it ends. Zones need a level of 1 to count as built, which some tests undo to build them
 * again.
 */
#include <list>

#include "economy/currencies/currency_service.h"
#include "economy/statistics/statistics_system.h"
#include "game/production/production_fixture.h"
#include "liveops/bonuses/timed_bonuses_system.h"
#include "people/data/people_records.h"
#include "production/garden/farmer_controller.h"
#include "production/garden/garden_bonuses.h"
#include "production/garden/manual_tools.h"
#include "production/garden/patch_zone.h"
#include "production/garden/plot_zone.h"
#include "production/water/water_system.h"
#include "zones/game/zone_attributes.h"
#include "zones/game/zone_job.h"
#include "zones/storage/storage_container.h"
#include "zones/timed_jobs/timed_jobs_system.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"

namespace ambervine::production {
namespace {

using Result = ManualToolsUseCases::Result;

/// A patch with one plot, worked by hand.
class Garden : public ProductionFixture {
 protected:
  // The records go in before the zones that are created from them. The warehouse gets room for 5,
  // less than the 8 that a rice harvest gives, so a harvest by hand stays incomplete. The member
  // tools is already set when this body starts.
  Garden() {
    FillFromJson(R"({
      "resources": {"money": {"id": "money", "is_primary": true}},
      "crops": {
        "RICE": {"id": "RICE", "patch_type": "Patch", "money_cost": 5, "water_cost": 2,
                 "grow_time": 10, "amount_generated": 8},
        "LEEK": {"id": "LEEK", "patch_type": "Patch", "amount_generated": 1}
      },
      "zones": {
        "PATCH": {"id": "PATCH", "zoneType": "Patch", "controller_type": "Patch", "maxLevel": 1,
                  "initial": true},
        "PLOT": {"id": "PLOT", "zoneType": "Plot2", "controller_type": "Plot2", "maxLevel": 1,
                 "initial": true},
        "WAREHOUSE": {"id": "WAREHOUSE", "controller_type": "Warehouse", "maxLevel": 1,
                      "initial": true}
      }})",
                 Get<shell::AmbervineGameStaticModel>());
    Get<economy::CurrencyService>().Initialize();
    auto& zones = Get<zones::IZonesSystem>();
    patch = dynamic_cast<PatchZoneController*>(zones.Create("PATCH", "PATCH"));
    plot = dynamic_cast<PlotZoneController*>(zones.Create("PLOT", "PLOT"));
    // Parent and child are linked in two separate calls, one for each direction.
    plot->Hierarchy->SetParent(patch);
    patch->Hierarchy->Add(plot);
    zones.Create("WAREHOUSE", "WAREHOUSE");
    for (zones::ZoneController* zone : zones.All()) zone->Model().level = 1;
    Get<shell::IBonusesSystem>().UpdateLocalBonus("WAREHOUSE", "STORAGE_AMOUNT", "test", 5);
  }
  // Ticks just these two services, so water doesn't refill meanwhile. Zones come before jobs: what
  // a finished job changes reaches the zones' own tick only with the next Pass.
  void Pass(float seconds) {
    Get<core::IGameService>("zones").Tick(seconds);
    Get<core::IGameService>("timedJobs").Tick(seconds);
  }
  /// A farmer who is good at one thing.
  FarmerController& AddFarmer(PatchZoneController& at, const char* trait, float value) {
    FillFromJson(R"({"people": {"FARMER": {"id": "FARMER", "type": "FARMER"}}})",
                 Get<shell::AmbervineGameStaticModel>());
    auto& farmer =
        dynamic_cast<FarmerController&>(*Get<people::IAmbervinePeopleSystem>().CreateController(
            people::eAmbervinePeopleType::FARMER));
    Get<people::IEmployeesSystem>().HireEmployee(farmer);
    // The assignment is told to both sides, first to the farmer and then to the patch.
    farmer.AssociatedZone->AssociateZone(at.Model().id, false);
    at.OnEmployeeAssignedToZone(farmer.Id());
    // SetTraits is given a pointer to this element. A std::list keeps its elements in place as it
    // grows, so traits of farmers added earlier stay valid.
    people::EmployeeTraitGameStaticModel& good = traits.emplace_back();
    good.effect = trait;
    good.value = value;
    farmer.SetTraits({&good});
    return farmer;
  }
  economy::CurrencyController& Money() { return Get<economy::CurrencyService>().MoneyController(); }

  PatchZoneController* patch;
  PlotZoneController* plot;
  std::list<people::EmployeeTraitGameStaticModel> traits;
  ManualToolsUseCases& tools = Get<ManualToolsUseCases>();
};

TEST_F(Garden, GrowsWhatIsPaidForAndHarvestsWhatThereIsRoomFor) {
  // One less than rice costs: the plot must stay idle when the payment fails.
  Money().SetAmount(4);
  EXPECT_EQ(tools.Seed("PLOT"), Result::CantAfford);
  EXPECT_EQ(plot->PlotModel().State, ePlotState::IDLE);
  // 12 less the cost of 5 leaves 7. The second try is refused because the plot is already sown,
  // although the money would do.
  Money().SetAmount(12);
  EXPECT_EQ(tools.Seed("PLOT"), Result::Done);
  EXPECT_EQ(Money().GetAmount(), 7);
  EXPECT_EQ(tools.Seed("PLOT"), Result::Refused);
  EXPECT_EQ(tools.Irrigate("PLOT"), Result::CantAfford);
  // Rice takes 2 of the 3 water, and the 1 left is too little for another watering.
  Get<IWaterController>().AddWater(3);
  EXPECT_EQ(tools.Irrigate("PLOT"), Result::Done);
  EXPECT_EQ(Get<IWaterController>().GetFillAmount(), 1);
  EXPECT_FALSE(plot->TryPayWaterCost(true)) << "farmers need as much";

  // Rice grows for 10 seconds: after 9 it isn't ripe, after 11 it is.
  Pass(9);
  EXPECT_FALSE(plot->RequiresHarvesting());
  Pass(2);
  EXPECT_EQ(plot->PendingAmountToCollect(), 8);
  int harvested = 0;
  // Only 5 of the 8 fit, and the other 3 stay on the plot for a later harvest.
  EXPECT_TRUE(tools.TryHarvest("PLOT", harvested));
  EXPECT_EQ(harvested, 5) << "as much as the warehouse takes";
  EXPECT_EQ(plot->PendingAmountToCollect(), 3);
  EXPECT_EQ(plot->Harvest(-1, true), 0);
  // Asked directly, the plot hands out the three that the tool had to leave.
  EXPECT_EQ(plot->Harvest(3, true), 3);
  // An emptied plot gets one more tick before it is asked whether it wants seed.
  Pass(0.1f);
  EXPECT_TRUE(plot->RequiresSeeding());
}

/// At the festival guests order at once what a new patch brings.
TEST_F(Garden, MayBeginWithAHarvest) {
  FillFromJson(R"({
      "zoneAttributes": {"UNLOCK_PLOT": {"id": "UNLOCK_PLOT"},
                         "RIPE_FROM_THE_START": {"id": "RIPE_FROM_THE_START"}},
      "zonesProgress": {"PATCH_01": {"owner": "PATCH", "level": 1, "values": [1, 1],
                                     "attributes": ["UNLOCK_PLOT", "RIPE_FROM_THE_START"],
                                     "visible_attributes": [true, false]}}})",
               Get<shell::AmbervineGameStaticModel>());
  // The patch was created before these progress records were there, so its attributes have to be
  // read again.
  patch->Attributes->Initialize();
  // Back to level 0, so that the refresh has a plot to unlock. It then holds a full harvest of 8
  // without seed, water or time.
  plot->Model().level = 0;
  patch->RefreshZoneLogic();
  EXPECT_EQ(plot->PendingAmountToCollect(), 8);
  EXPECT_EQ(plot->Harvest(8, true), 8);
  Pass(0.1f);
  // The attribute is still there at the second refresh but must not ripen the plot again.
  patch->RefreshZoneLogic();
  EXPECT_TRUE(plot->RequiresSeeding()) << "the next one has to grow";
}

TEST_F(Garden, AsksBeforeItChangesACropOrLosesOne) {
  // Counts the questions and calls neither callback, as if the player hadn't answered yet. Crop
  // and plot therefore have to stay as they are.
  struct Question final : ICropReplaceConfirmService {
    void RequestConfirmation(const std::function<void()>&, const std::function<void()>&) override {
      ++asked;
    }
    int asked = 0;
  } question;
  engine.Services().Instance<ICropReplaceConfirmService>(question).Instead();
  // Grow sets the crop without a question, which gives the patch a known crop to start from.
  patch->Grow("LEEK");
  patch->SetCropToProduce("LEEK");
  EXPECT_EQ(question.asked, 0);
  patch->SetCropToProduce("RICE");
  EXPECT_EQ(question.asked, 1) << "also when nothing was sown";
  EXPECT_EQ(patch->PatchModel().CropId(), "LEEK");
  // The state is set by hand, without money or water. Now even the same crop must raise the
  // question.
  plot->PlotModel().State = ePlotState::GROWING;
  patch->SetCropToProduce("LEEK");
  EXPECT_EQ(question.asked, 2) << "it would be sown anew";
  EXPECT_EQ(plot->PlotModel().State, ePlotState::GROWING);
}

TEST_F(Garden, GrowsOnANewPatchWhatNoOtherDoes) {
  auto& zones = Get<zones::IZonesSystem>();
  // Made from the warehouse record, but used here only as the common parent through which the
  // patches find each other.
  auto* farm = zones.Create("FARM", "WAREHOUSE");
  farm->Model().level = 1;
  std::vector<PatchZoneController*> patches;
  for (const char* id : {"A", "B", "C", "D"}) {
    patches.push_back(dynamic_cast<PatchZoneController*>(zones.Create(id, "PATCH")));
    patches.back()->Hierarchy->SetParent(farm);
    farm->Hierarchy->Add(patches.back());
    patches.back()->Model().level = 0;
    // Each patch starts with rice, so a patch that ends with leek must have chosen it when it was
    // built.
    patches.back()->SetCropToProduce("RICE");
  }
  auto build = [&](PatchZoneController* patch) {
    patch->Model().level = 1;
    patch->RefreshZoneLogic();
    return patch->PatchModel().CropId();
  };
  EXPECT_EQ(build(patches[0]), "RICE");
  // Rice already grows on the first patch, but with leek locked there is nothing else to choose.
  locks.locked = {"LEEK"};
  EXPECT_EQ(build(patches[1]), "RICE");
  locks.locked = {};
  EXPECT_EQ(build(patches[2]), "LEEK");
  // Now no patch grows rice, so it would be the new crop. It costs 2 water, though, and is passed
  // over.
  for (PatchZoneController* patch : patches) patch->SetCropToProduce("LEEK");
  EXPECT_EQ(build(patches[3]), "LEEK") << "nothing holds water for rice";
}

TEST_F(Garden, ComesBackAsItWasAlsoWithoutTheCropThatItGrew) {
  Money().SetAmount(10);
  Get<IWaterController>().AddWater(3);
  tools.Seed("PLOT");
  tools.Irrigate("PLOT");
  // 4 of 10 seconds have passed, which gives the 6 that remain after the load.
  Pass(4);
  auto savedPlot = plot->Save();
  auto savedPatch = patch->Save();
  // Cleared before the load, so the state below can't be left over from before the save.
  plot->Reset();
  plot->Load(*savedPlot);
  patch->Load(*savedPatch);
  EXPECT_EQ(plot->PlotModel().State, ePlotState::GROWING);
  EXPECT_NEAR(plot->Job->RemainingTime(), 6, 0.01);

  // Turns the saves into those of a ripe plot whose crop has no record any more. The jobs are
  // removed, as a ripe plot has none running. This time the patch is loaded before its plot, and
  // it falls back to rice.
  static_cast<PatchSaveModel&>(*savedPatch).CropId = "GONE";
  static_cast<PlotSaveModel&>(*savedPlot).PlotState = ePlotState::HARVESTABLE;
  static_cast<PlotSaveModel&>(*savedPlot).Items = {{"GONE", 4}};
  savedPlot->buildJob = nullptr;
  static_cast<PlotSaveModel&>(*savedPlot).timedJob = nullptr;
  plot->Reset();
  patch->Load(*savedPatch);
  plot->Load(*savedPlot);
  EXPECT_EQ(patch->PatchModel().CropId(), "RICE");
  Pass(0.1f);
  EXPECT_TRUE(plot->RequiresSeeding()) << "nothing there can be harvested";

  // A state that the loader doesn't know leads to an empty plot, not to a plot that is stuck.
  static_cast<PlotSaveModel&>(*savedPlot).PlotState = static_cast<ePlotState>(7);
  plot->Load(*savedPlot);
  EXPECT_TRUE(plot->RequiresSeeding()) << "nobody knows how it was";
}

TEST_F(Garden, CountsWhatIsDoneForTheQuests) {
  Money().SetAmount(10);
  Get<IWaterController>().AddWater(3);
  tools.Seed("PLOT");
  tools.Irrigate("PLOT");
  Pass(11);
  int harvested = 0;
  tools.TryHarvest("PLOT", harvested);
  const auto& statistics = Get<economy::StatisticsSystem>();
  // Each deed is counted twice, once under the crop and once under "ANY". Seeding, watering and
  // growing count once per plot, collecting counts the items.
  for (const char* crop : {"ANY", "RICE"}) {
    for (const char* work : {"SEED_RAW_MATERIALS_", "WATER_RAW_MATERIALS_", "GROW_PLANTATION_"}) {
      EXPECT_EQ(statistics.GetInt(std::string(work) + crop), 1) << work << crop;
    }
    EXPECT_EQ(statistics.GetInt(std::string("COLLECT_RAW_MATERIALS_") + crop), harvested) << crop;
  }
}

TEST_F(Garden, IsWorkedFasterByWhoIsGoodAtIt) {
  // Every bonus has a different size, so the sums below tell which of them took part.
  AddFarmer(*patch, "MODIFY_JOB_SPEED", 0.2f);
  auto& bonuses = Get<shell::IBonusesSystem>();
  bonuses.UpdateLocalBonus("PATCH", "SEED_SPEED", "test", 0.3f);
  bonuses.UpdateGlobalBonus("PLANT_GROW_SPEED", "test", 0.5f);
  Get<liveops::ITimedBonusesSystem>().ActivateTimedBonus(liveops::ITimedBonusesSystem::CROPS, 60,
                                                         2);

  using Work = GardenBonusesService::Work;
  const auto& speed = Get<GardenBonusesService>();
  // Seeding gets all of them: 2.0 * 2 = 4. Harvesting goes without the seed bonus, 1.7 * 2 = 3.4,
  // and growth also without the farmer, 1.5 * 2 = 3.
  EXPECT_FLOAT_EQ(speed.GetSpeedFactor(*plot, Work::Seed), (1 + 0.3f + 0.2f + 0.5f) * 2);
  EXPECT_FLOAT_EQ(speed.GetSpeedFactor(*plot, Work::Harvest), (1 + 0.2f + 0.5f) * 2);
  EXPECT_FLOAT_EQ(speed.GetSpeedFactor(*plot, Work::Grow), (1 + 0.5f) * 2) << "it grows by itself";
}

TEST_F(Garden, IsWorkedFasterBesideALeader) {
  FillFromJson(R"({"zones": {"GARDEN": {"id": "GARDEN", "controller_type": "Garden2"}}})",
               Get<shell::AmbervineGameStaticModel>());
  auto& zones = Get<zones::IZonesSystem>();
  auto* garden = zones.Create("GARDEN", "GARDEN");
  auto* next = dynamic_cast<PatchZoneController*>(zones.Create("NEXT", "PATCH"));
  for (PatchZoneController* each : {patch, next}) {
    each->Hierarchy->SetParent(garden);
    garden->Hierarchy->Add(each);
  }
  // A trait of 0 puts a farmer on the patch without making him faster, so the factor starts at
  // exactly 1.
  AddFarmer(*patch, "MODIFY_JOB_SPEED", 0);
  const auto& speed = Get<GardenBonusesService>();
  const auto harvest = GardenBonusesService::Work::Harvest;
  EXPECT_FLOAT_EQ(speed.GetSpeedFactor(*plot, harvest), 1);
  // The leader works on the neighbouring patch. His bonus reaches this plot through the garden
  // that both patches belong to.
  AddFarmer(*next, "MODIFY_COWORKER_SPEED", 0.25f);
  EXPECT_FLOAT_EQ(speed.GetSpeedFactor(*plot, harvest), 1.25f);
}

TEST_F(Garden, RefillsItsWaterUpToTheCapacity) {
  struct Tank final : IWaterDataProvider {
    int Capacity() const override { return 2; }
    float Cooldown() const override { return 4; }
  } tank;
  // The tank takes the place of the usual provider before Initialize, so that the capacity of 2
  // and the cooldown of 4 seconds hold from the start.
  engine.Services().Instance<IWaterDataProvider>(tank).Instead();
  auto& water = Get<WaterSystem>();
  water.Initialize();
  water.Tick(0.1f);  // the first comes at once
  EXPECT_EQ(water.GetFillAmount(), 1);
  // 3 seconds are less than the cooldown, so nothing is added.
  water.Tick(3);
  EXPECT_EQ(water.GetFillAmount(), 1);
  // The time would do for more than one refill, but the tank is full at 2.
  water.Tick(9);
  EXPECT_EQ(water.GetFillAmount(), 2) << "what is overdue is lost";
  water.Tick(9);
  water.AddWater(3);
  EXPECT_EQ(water.GetFillAmount(), 5) << "others may overfill it";
  // The percentage stops at 1 even with 5 in a tank for 2.
  EXPECT_EQ(water.GetFillPercentage(), 1);
  // Asking for too much takes nothing: all 5 are still there to be saved.
  EXPECT_FALSE(water.TryRemoveWater(6));
  Value saved = water.GenerateSaveModel();
  water.Initialize();
  water.LoadSaveModel(saved);
  // Taking all 5 after the load shows that the save keeps what is above the capacity too.
  EXPECT_TRUE(water.TryRemoveWater(5));
}

TEST_F(Garden, GivesOneMoreAsOftenAsItsLuckSays) {
  Get<shell::IBonusesSystem>().UpdateLocalBonus("PATCH", "PRODUCE_EXTRA", "test", 0.25f);
  int more = 0;
  // With a chance of 0.25, 1000 tries give about 250 with a standard deviation near 14. The
  // tolerance of 60 is more than four times that, so bad luck will hardly fail the test.
  for (int i = 0; i < 1000; ++i) more += Get<GardenBonusesService>().GetExtraItemBonus(*patch);
  EXPECT_NEAR(more, 250, 60);
}

}  // namespace
}  // namespace ambervine::production
