/*
 * Tests how OvenSystem draws, saves and replaces its offers, and how a zone with a cook bakes
 * them. The first test needs no scene: settings, locks and decks decide what is offered. The
 * others build a zone view with slots, hire people and let engine time run, so that the cook has
 * to walk, fetch and stand at the oven. The chosen dish lives in OvenSystem, while the zone holds
 * the ingredients, the job and the operator flag, and both must agree for the dish to reach
 * FINISHED.
 */
#include "core/game/game_service.h"
#include "engine/animation/animator.h"
#include "game/people/people_fixture.h"
#include "game/production/production_fixture.h"
#include "production/oven/oven_offers.h"
#include "production/oven/oven_system.h"
#include "production/oven/oven_zone.h"
#include "zones/game/zone_job.h"
#include "zones/warehouse/warehouse_controller.h"

namespace ambervine::production {
namespace {

using testing::Each;
using testing::ElementsAre;
using testing::Property;

TEST_F(ProductionFixture, TheOvenOffersByChanceWhatItMayBake) {
  // The count card asks for two traits, and the deck has one known and one unknown. The known one
  // adds 0.5 to a satisfaction of 1, giving 1.5; the unknown one is logged and left out. Two GOOD
  // would give 2 and none would give 1, so each offer has to draw both cards.
  FillFromJson(R"({
      "ovenTraits": {"GOOD": {"id": "GOOD", "effect": "MORE_SATISFACTION", "value": 0.5}},
      "decks": {"OVEN_TRAITS_COUNT": {"id": "OVEN_TRAITS_COUNT", "cards": ["2"]},
                "OVEN_TRAITS": {"id": "OVEN_TRAITS", "cards": ["GOOD", "GONE"]}}})",
               Get<shell::AmbervineGameStaticModel>());
  engine.Services().Single<kernel::ServerTimeController>();
  Get<core::IGameService>("decks").Initialize();
  auto& oven = Get<OvenSystem>();
  EXPECT_TRUE(oven.AvailableRecipes().empty()) << "there isn't even a croissant";
  Get<OvenSettings>().recipes = {"NIGIRI_R", "MAKI_R", "SAUCE_R"};
  // The lock names the item, not the recipe: SAUCE_R stays in the settings and is still not
  // offered, because its output is locked.
  locks.locked = {"SAUCE"};
  std::set<std::string> items;
  // Ten rounds of four offers make it all but certain that both dishes turn up. With even odds,
  // one of them would be absent with a chance of 2 * 0.5^40.
  for (int i = 0; i < 10; ++i) {
    oven.Initialize();
    auto offers = oven.AvailableRecipes();
    ASSERT_EQ(offers.size(), 4u);
    // One of the two traits that each gets is unknown.
    EXPECT_THAT(offers, Each(Property(&OvenRecipeModel::Satisfaction, 1.5f)));
    for (const auto* offer : offers) items.insert(offer->Item().Id);
  }
  EXPECT_THAT(items, ElementsAre("MAKI", "NIGIRI"));
  EXPECT_TRUE(log.Has(LogLevel::Error, "#OVEN# could not create trait with id = GONE, skipping"));

  // Id and item are copied as strings, because Initialize below draws new offers in place of
  // these.
  const std::string id = oven.AvailableRecipes()[0]->Id;
  const std::string item = oven.AvailableRecipes()[0]->Item().Id;
  oven.SetRecipeToProduce(id);
  Value saved = oven.GenerateSaveModel();
  oven.Initialize();
  oven.LoadSaveModel(saved);
  ASSERT_NE(oven.ActiveRecipe(), nullptr) << "it goes on";
  const OvenRecipeModel& offer = *oven.ActiveRecipe();
  // A save keeps the dish, its traits and that it is active, but not its id. Code that holds an id
  // across a load won't find the offer again.
  EXPECT_NE(offer.Id, id);
  EXPECT_EQ(offer.Item().Id, item);
  EXPECT_EQ(offer.Satisfaction(), 1.5f);
  // Throwing away the active dish also draws a new offer, so the list is back at four. The
  // reference taken above must not be used after this.
  oven.ThrowAway(offer.Id);
  EXPECT_EQ(oven.ActiveRecipe(), nullptr);
  EXPECT_EQ(oven.AvailableRecipes().size(), 4u) << "another took its place";
}

/// A city with an oven, and with people.
class Oven : public people::PeopleFixture {
 protected:
  Oven() {
    FillFromJson(R"({"zones": {"OVEN": {"id": "OVEN", "controller_type": "Oven",
                                        "worker_type": "OVENCOOK", "maxLevel": 1, "initial": true}}})",
                 Service<shell::AmbervineGameStaticModel>());
    // The zone gets its level and the view gets its slots before the two are bound, so that the
    // binding finds a built zone and places to send people to.
    auto* zone = Service<zones::IZonesSystem>().Create("OVEN", "OVEN");
    zone->Model().level = 1;
    SceneObject& object = engine.scenes.Main().Create("OVEN");
    auto& view = object.Add<zones::AmbervineZoneView>();
    AddPlaces(object, view, FromJson<zones::PlacesRecord>(R"({"slots": [
        {"type": "SPAWN"}, {"type": "IDLE", "place": [2, 0, 0]},
        {"type": "IDLE", "place": [0, 0, 2]}, {"type": "PROCESS", "place": [2, 0, 2]}]})"));
    view.Initialize();
    zone->BindView(&view);
    oven = dynamic_cast<OvenZoneController*>(zone);
  }
  bool HasOperator() const { return oven->OvenModel().HasOperator; }

  // Fetched before the constructor body runs, hence before the oven's data are filled in and its
  // zone exists.
  OvenSystem& system = Service<OvenSystem>();
  OvenZoneController* oven;
};

TEST_F(Oven, BakesWhileItsCookStandsThere) {
  Service<OvenSettings>().recipes = {"NIGIRI_HUMBLE_RECIPE"};
  staff->AssociateToZone(Hire().Id(), "OVEN");
  system.SetRecipeToProduce(system.AvailableRecipes()[0]->Id);
  // A chosen dish and an assigned cook are not enough: without ingredients he doesn't take his
  // place, however long it lasts.
  engine.RunFor(5);
  EXPECT_FALSE(HasOperator()) << "there is nothing to bake with";
  oven->InputStorage->RawData.AddAmount("RICE", 4);
  // The job starts only after the cook has walked to the oven, so the test waits for it instead of
  // expecting it at once.
  ASSERT_TRUE(engine.RunUntil([&] { return oven->Job->HasJob(); }, 10));
  EXPECT_TRUE(HasOperator());
  EXPECT_TRUE(oven->IsProducing());

  // Firing the cook in the middle of the work must pause the job and not drop it. The next cook
  // carries on, and the dish is finished without being chosen again.
  staff->FireEmployee(oven->OvenModel().WorkerId);
  engine.RunFor(0.1);
  EXPECT_TRUE(oven->Job->IsPaused());
  staff->AssociateToZone(Hire().Id(), "OVEN");
  ASSERT_TRUE(engine.RunUntil(
      [&] { return system.ActiveRecipe()->State == eOvenRecipeState::FINISHED; }, 30));
  EXPECT_TRUE(oven->InputStorage->RawData.IsEmpty());
  engine.RunFor(1);
  EXPECT_FALSE(HasOperator()) << "there is nothing left to do";
  // A finished dish stays the active one until something takes it. Of four offers, three are left
  // and no new one is drawn yet.
  EXPECT_EQ(system.AvailableRecipes().size(), 3u) << "no counter takes it";
}

TEST_F(Oven, GetsWhatItLacksFromItsCook) {
  auto* warehouse = dynamic_cast<zones::WarehouseController*>(
      Service<zones::IZonesSystem>().Create("WAREHOUSE", "WAREHOUSE"));
  warehouse->Model().level = 1;
  warehouse->SetAmount("RICE", 3, false);
  Service<OvenSettings>().recipes = {"NIGIRI_HUMBLE_RECIPE"};
  // Here the dish is chosen before there is a cook, the reverse of the test above. The oven has to
  // get going in either order.
  system.SetRecipeToProduce(system.AvailableRecipes()[0]->Id);
  staff->AssociateToZone(Hire().Id(), "OVEN");
  ASSERT_TRUE(engine.RunUntil(
      [&] { return system.ActiveRecipe()->State == eOvenRecipeState::FINISHED; }, 60));
  // The cook takes one RICE of the three, although he could find more there: 3 - 1 = 2.
  EXPECT_EQ(warehouse->GetItemAmount("RICE"), 2) << "no more than the dish takes";
  auto* cook =
      dynamic_cast<people::DeliveryManController*>(staff->Find(oven->OvenModel().WorkerId));
  // The dish is done and the cook stands idle, so the piece put into his storage shows in the idle
  // animation alone. The change takes some frames, hence the wait.
  cook->Storage->RawData.AddAmount("RICE", 1);
  EXPECT_TRUE(engine.RunUntil(
      [&] { return cook->AmbervineView()->Animator()->Current().name == "Idle_Box"; }, 3))
      << "what he carries is seen";
}

}  // namespace
}  // namespace ambervine::production
