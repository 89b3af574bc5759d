/*
 * Checks how zones are created, ordered, nested and shown at their levels. Fake views record what
 * they are told to show, while the last test loads looks from registered templates through a real
 * view. Level overrides are tested alone first and then as part of that view.
 */
#include "engine/records/json.h"
#include "zones/slots/slot_view.h"
#include "zones/zone/zone_level_override_service.h"
#include "zones/zone/zone_view.h"
#include "zones/zone/zones_creation_service.h"
#include "zones/zone_fixture.h"

namespace ambervine::zones {
namespace {

using Zones = ZoneFixture;

TEST_F(Zones, AreMadeOnceAndFoundInTheirOrder) {
  ZoneController& first = Add("A", 1);
  Add("B");
  // An existing id returns its zone whatever the template. A new id with the template OTHER gives
  // null, as C shows.
  EXPECT_EQ(zones->Create("A", "OTHER"), &first);
  EXPECT_EQ(zones->Create("", "TABLE"), nullptr);
  EXPECT_EQ(zones->Create("C", "OTHER"), nullptr);
  EXPECT_EQ(zones->All().size(), 2u);
  auto isBuilt = [](const ZoneController& zone) { return zone.IsBuilt(); };
  EXPECT_EQ(zones->FindFirst(isBuilt), &first);
  ZoneController& late = Add("LATE", 1);
  EXPECT_EQ(zones->Find(isBuilt).size(), 2u);
  zones->Remove("A");
  EXPECT_EQ(zones->Find(isBuilt), std::vector{&late});
  zones->Dispose();
  EXPECT_EQ(zones->Find("B"), nullptr);
}

// Levels count from one: level 1 reads the first value, and levels past the end read the last.
// Level 0 and an empty list give 0, while a negative level gives the first value.
TEST_F(Zones, ValuesByLevelBeginWithTheFirstAndEndWithTheLast) {
  std::vector<float> seconds{10, 20, 30};
  EXPECT_EQ(GetValueFromArray(seconds, 0), 0);
  EXPECT_EQ(GetValueFromArray(seconds, 1), 10);
  EXPECT_EQ(GetValueFromArray(seconds, 7), 30);
  EXPECT_EQ(GetValueFromArray(seconds, -2), 10);
  EXPECT_EQ(GetValueFromArray(std::vector<float>(), 3), 0);
}

TEST_F(Zones, ShowOnlyWhatStandsInBuiltZones) {
  FakeZoneView hallView, tableView;
  ZoneController &hall = Add("HALL"), &table = Add("TABLE_1", 2);
  hall.BindView(&hallView);
  table.BindView(&tableView);
  Take(tableView.shown);
  hall.Hierarchy->Add(&table);
  hall.Hierarchy->Add(&table);
  EXPECT_EQ(hall.Hierarchy->Children().size(), 1u);
  // A zone inside an unbuilt one is hidden and doesn't count as built, even at level 2. Asking it
  // to show itself has no effect until the hall is levelled up.
  EXPECT_EQ(Take(tableView.shown), "hide ");
  EXPECT_FALSE(table.IsBuilt());
  table.ShowViewCurrentLevel();
  EXPECT_EQ(Take(tableView.shown), "");
  hall.LevelUp();
  EXPECT_TRUE(table.IsBuilt());
  EXPECT_EQ(Take(tableView.shown), "show level 2 ");
  EXPECT_FLOAT_EQ(hall.ZoneProgress(), 3 / 6.0f);
  // The search for a parent begins with the zone itself.
  EXPECT_EQ(table.Hierarchy->FindParent<ZoneController>(), &table);
}

TEST_F(Zones, StandInEachOtherAsTheirViewsDo) {
  struct Views final : IZonesInSceneService {
    std::vector<Ref<IZoneView>> views;
    std::vector<Ref<IZoneView>> FindZoneViewsInScene() override { return views; }
  } inScene;
  struct NamedView final : Referable, IZoneView {
    std::string id, templateId = "TABLE";
    Ref<IZoneView> parent;
    std::string Id() const override { return id; }
    std::string TemplateId() const override { return templateId; }
    int InitialLevel() const override { return 2; }
    Ref<IZoneView> ParentZoneView() const override { return parent; }
  } hall, table, stray;
  hall.id = "HALL";
  table.id = "TABLE_1";
  table.parent = &hall;
  stray.id = "STRAY";
  stray.templateId = "OTHER";
  // The table comes before the hall it stands in, so the hierarchy is resolved after all zones
  // have been created.
  inScene.views = {&table, &stray, &hall};
  engine.Services().Instance<IZonesInSceneService>(inScene);
  engine.Services().Get<ZonesCreationService>().Create();
  engine.Services().Get<ZonesCreationService>().ResolveHierarchy();
  EXPECT_TRUE(log.Has(LogLevel::Error, "Failed to create controller for zone view STRAY"));
  EXPECT_EQ(zones->Find("HALL")->Hierarchy->Children().at(0), zones->Find("TABLE_1"));
  EXPECT_TRUE(zones->Find("TABLE_1")->IsBuilt());
  // The views are local and end before the fixture, so the zones are disposed of while they still
  // exist.
  zones->Dispose();
}

TEST(ZoneLevelOverrides, KeepTheDistanceOfTheNearestLevelBelow) {
  ZoneLevelOverrideService looks;
  EXPECT_EQ(looks.FindFinalLevel(4), 4);
  looks.Add({1, 1, 2});
  std::vector<int> shown;
  for (int level : {0, 1, 2, 3, 5}) shown.push_back(looks.FindFinalLevel(level));
  // Levels 1 to 3 map to 1, 1 and 2. Level 5 takes the distance of level 3, which is -1, and
  // becomes 4.
  EXPECT_EQ(shown, (std::vector<int>{0, 1, 1, 2, 4}));
  looks.Clear();
  looks.Add({{2, 5}, {6, 7}});
  EXPECT_EQ(looks.FindFinalLevel(4), 7);
  // No override lies below level 1, so the first one lends its distance: 2 to 5 is +3, giving 4.
  // Level 9 takes the +1 of level 6.
  EXPECT_EQ(looks.FindFinalLevel(1), 4);
  EXPECT_EQ(looks.FindFinalLevel(9), 10);
}

TEST_F(Zones, LookAsTheirLevelsSay) {
  for (const char* look : {"00", "01", "02", "03", "05", "Building"}) {
    engine.templates.Register("looks/table_" + std::string(look),
                              [](SceneObject& root) { root.AddChild("Seat").Add<SlotView>(); });
  }
  SceneObject& object = engine.scenes.Main().Create("Table");
  auto& view = object.Add<ZoneView>();
  view.templateFolder = "looks";
  view.templatePrefix = "table";
  object.AddChild("Door").Add<SlotView>();
  view.Initialize();
  view.SetVisualOverrides({1, 1, 2, 2, 3});
  // The entry for level 6 is empty because the loop skips that level. Level 7 keeps the distance
  // of level 5, which is -2, and shows "05".
  const char* looks[] = {"00", "01", "01", "02", "02", "03", "", "05"};
  for (int level : {0, 1, 2, 3, 4, 5, 7}) {
    view.ShowLevel(level);
    EXPECT_EQ(view.SceneInstance()->Name(), "table_" + std::string(looks[level]));
    // One slot is the view's own Door, the other the Seat of the current look; slots of earlier
    // looks must not pile up.
    EXPECT_EQ(view.Slots().size(), 2u);
  }
  view.ShowBuilding();
  EXPECT_EQ(view.SceneInstance()->Name(), "table_Building");
  EXPECT_EQ(view.Slots()[0], object.Child(0)->Get<ISlotView>());
  view.ShowLevel(6);  // there is no "04"
  EXPECT_EQ(log.Count(LogLevel::Error), 1);
  // The missing look logs one error and leaves just the Door, since the previous look has been
  // removed.
  EXPECT_EQ(view.Slots().size(), 1u);
}

}  // namespace
}  // namespace ambervine::zones
