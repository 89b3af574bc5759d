/*
 * Follows the building crews from the player's "builder" resource to the figures that stand at a
 * building site. The game's container is set up with a tiny static model, and one table with a
 * single builder place is bound to a real zone. The steps build on each other: crews put to work
 * early are still busy when the later checks count who is left.
 */
#include <set>

#include <gtest/gtest.h>

#include "economy/currencies/currency_service.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "engine/scenery/person_figure.h"
#include "game/system/game_installer.h"
#include "game/system/game_system.h"
#include "kernel/user/user_model.h"
#include "shell/data/game_static_model.h"
#include "world/builders/builders_service.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/slots/slot_view.h"
#include "zones/zone/zones_system.h"

namespace ambervine::world {
namespace {

TEST(Builders, HammerWhereSomethingIsBuilt) {
  Engine engine;
  Container& services = engine.Services();
  services.Install<shell::GameDataInstaller>();
  services.Single<kernel::UserModel>();
  SceneObject& world = engine.scenes.Main().Create("World");
  services.Install(game::AmbervineGameInstaller{engine.assets, world.Add<game::GameSystem>()});
  FillFromJson(
      R"({"resources": {"money": {"id": "money", "is_primary": true}, "research_tokens": {"id": "research_tokens", "is_primary": true}},
                   "zones": {"TABLE": {"id": "TABLE", "maxLevel": 1}}})",
      services.Get<shell::AmbervineGameStaticModel>());
  services.Get<economy::CurrencyService>().Initialize();
  SceneObject& table = engine.scenes.Main().Create("Table");
  SceneObject& place = table.AddChild("Place");
  place.SetPosition({3, 0, 4});
  // The builder slot is in place before the view is initialised and bound, and its position is
  // where the worker is expected.
  place.Add<zones::SlotView>(zones::eSlotType::BUILDER);
  auto& view = table.Add<zones::AmbervineZoneView>();
  view.templatePrefix = "table_";
  view.Initialize();
  services.Get<zones::IZonesSystem>().Create("T1", "TABLE")->BindView(&view);

  auto& builders = services.Get<BuildersService>();
  // Kept as a reference, so the amount can be changed while the service is running.
  auto& amount = services.Get<kernel::UserModel>().resources["builder"];
  amount.Set(2);
  builders.StartService();
  EXPECT_EQ(builders.TotalBuildersCount(), 2);
  EXPECT_TRUE(builders.PutToWork("T1"));
  EXPECT_EQ(builders.IdleBuildersCount(), 1);
  auto workers = world.GetAllInChildren<PersonFigure>();
  ASSERT_EQ(workers.size(), 1u);  // as many as there are places
  EXPECT_EQ(workers[0]->Object().Position(), place.Position());

  // Losing the resource takes no crew away, so the total stays at 2. Above that it is capped: 9
  // gives 4.
  amount.Set(1);
  EXPECT_EQ(builders.TotalBuildersCount(), 2);
  amount.Set(9);
  EXPECT_EQ(builders.TotalBuildersCount(), 4);
  std::set<std::string> clothes;
  // Crews without a visible place have inactive figures, which have to be counted here too.
  for (const auto& worker : world.GetAllInChildren<PersonFigure>(Inactive::Include)) {
    clothes.insert(worker->look.body);
  }
  EXPECT_EQ(clothes.size(), 4u) << "one can tell the crews apart";
  // T1 still holds one of the four crews, so these three use up the rest and D is refused. The ids
  // need no existing zone.
  for (const char* zone : {"A", "B", "C"}) EXPECT_TRUE(builders.PutToWork(zone));
  EXPECT_FALSE(builders.PutToWork("D"));
  EXPECT_TRUE(builders.ReleaseFromZone("T1"));
  EXPECT_FALSE(builders.ReleaseFromZone("T1"));
  // A, B and C are still busy, but they have no view where a figure could stand.
  EXPECT_TRUE(world.GetAllInChildren<PersonFigure>().empty());
}

}  // namespace
}  // namespace ambervine::world
