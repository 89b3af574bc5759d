/*
 * Builds game models from two JSON texts, one of templates and one of a player's records, and
 * checks that they follow the rules written there. The fixture fills both texts into the services
 * and runs the warehouse task, which joins records to their templates and registers the models by
 * id. Tests then look models up, change them or the records beneath, and run the task again where
 * a new fill matters. Refusals are read from the captured log and the recorded analytics. Expected
 * numbers come from the two texts, so an edit there can shift several tests.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "generic/model/task_init_warehouses.h"
#include "generic/stats/stat_modifier.h"
#include "kernel/analytics_recorder.h"
#include "kernel/data/game_dynamic_model.h"
#include "kernel/data/game_static_model.h"

namespace ambervine::generic {
namespace {

using testing::ElementsAre;

// HERO has a max_level and a curve of five entries, SQUIRE has no max_level, and GHOST's curve has
// no entries. MILL lists three durations but two costs and no second cost list, which the building
// test relies on. BAG's slot groups begin with HEAD and go on with ALL, so its slot 0 is stricter
// than the later ones.
constexpr const char* kGameData = R"({
  "leveling": {"STEADY": {"id": "STEADY", "curve": [0, 0.25, 0.5, 0.75, 1]},
               "FLAT": {"id": "FLAT", "curve": []}},
  "characters": {
    "HERO": {"id": "HERO", "max_level": 10, "hp": [100, 200], "hp_curve": "STEADY"},
    "SQUIRE": {"id": "SQUIRE", "hp": [60, 101], "hp_curve": "STEADY", "evolution_target": "KNIGHT"},
    "GHOST": {"id": "GHOST", "hp": [1, 2], "hp_curve": "FLAT"}},
  "items": {
    "HELMET": {"id": "HELMET", "type": "item", "categories": ["HEAD"]},
    "IRON": {"id": "IRON", "type": "CRAFTING", "categories": ["CRAFTING"], "sell_price": [2, 3]},
    "WOOD": {"id": "WOOD", "type": "CRAFTING", "categories": ["CRAFTING"]}},
  "inventories": {
    "BAG": {"id": "BAG", "size": [3, 5], "upgrade_cost": [7], "slot_groups": ["HEAD", "ALL"]},
    "GEAR": {"id": "GEAR", "affect_owner": true, "size": [1], "slot_groups": ["HEAD"]}},
  "buildings": {"MILL": {"id": "MILL", "build_duration": [0, 60, 120], "build_cost_1": [5, 6],
                         "build_resource_1": ["gold", "wood"]}},
  "chests": {"WOODEN": {"id": "WOODEN"}},
  "inApps": {"PACK": {"id": "PACK", "pseudoprice": 5, "fill_warehouses": ["gold"]}},
  "arenas": {"YARD": {"id": "YARD", "max_elo": 500, "gacha_on_win": "WOODEN"}}})";

// Some entries lead nowhere: Y and D name unknown templates, slot 2 of B holds an item without a
// record, and the hero lists an inventory GONE. The hero's key is MAIN_PLAYER but his id is
// MAIN_PLAYER-1, and the id is what finds his model. H names four stats but gives three values, so
// its last name stays without one.
constexpr const char* kRecords = R"({
  "players": {"PLAYER": {"ownedCharactersId": ["MAIN_PLAYER-1", "S"]}},
  "characters": {
    "MAIN_PLAYER": {"id": "MAIN_PLAYER-1", "templateId": "HERO", "level": 3,
                    "inventories": ["B", "GONE", "G"]},
    "S": {"id": "S", "templateId": "SQUIRE", "level": 4}, "X": {"id": "X", "templateId": "GHOST"},
    "Y": {"id": "Y", "templateId": "NOBODY"}},
  "items": {
    "H": {"id": "H", "templateId": "HELMET", "quantity": 1,
          "stats_modified": ["MAX_HP", "", "MANA", "MAX_HP"],
          "stats_modified_values": ["10", "x", "7"]},
    "I": {"id": "I", "templateId": "IRON", "quantity": 0},
    "J": {"id": "J", "templateId": "IRON", "quantity": 5}},
  "inventories": {
    "B": {"id": "B", "templateId": "BAG", "slots": [{"position": 1, "itemId": "I"},
          {"position": 4, "itemId": "J"}, {"position": 2, "itemId": "LOST"}]},
    "G": {"id": "G", "templateId": "GEAR", "slots": [{"position": 0, "itemId": "H"}]}},
  "buildings": {"M": {"id": "M", "templateId": "MILL", "level": -1}},
  "playerChests": {"C": {"id": "C", "templateId": "WOODEN"}, "D": {"id": "D", "templateId": "?"}},
  "freeChests": {"F": {"id": "F", "templateId": "WOODEN"}},
  "incrementalSales": {"MORE": {"id": "MORE", "amount": 3}}})";

// GoogleTest constructs a new fixture for each test, so every test starts from freshly parsed
// texts.
class Models : public testing::Test {
 protected:
  // The order matters: installers and the analytics instance go in before Start, and both texts
  // are filled in before DoStart, because the task reads templates and records at that moment.
  Models() {
    services.Install<DIGameDataInstaller>();
    services.Install<DIWarehousesInstaller>();
    services.Install<kernel::DITaskManagerInstaller>();
    services.Instance<core::IAnalyticsProvider>(analytics);
    services.Start();
    _task = engine.scenes.Main().Create("start").Add<TaskInitWarehouses>();
    FillFromJson(kGameData, services.Get<kernel::GameStaticModel>());
    FillFromJson(kRecords, Records());
    _task->DoStart();
    // The task has to finish within DoStart, since the tests use the models right away without
    // waiting.
    EXPECT_TRUE(_task->IsCompleted);
  }
  // Runs the same task again over the records as they are now, so a test can change records first
  // and then see which models stay, go or appear.
  void FillAgain() { _task->DoStart(); }
  kernel::GameDynamicModel& Records() { return services.Get<kernel::GameDynamicModel>(); }
  template <class T>
  std::shared_ptr<T> Find(const char* id) {
    // An unknown id gives an empty pointer, which the tests use as proof of absence.
    return services.Get<kernel::IWarehouse<T>>().Find(id);
  }
  template <class T>
  std::vector<std::string> Ids() {
    // Iterating needs the concrete DataWarehouse instead of the interface that Find uses. The ids
    // keep the warehouse's own order, and ElementsAre checks that order too.
    std::vector<std::string> ids;
    for (const auto& [id, model] : services.Get<kernel::DataWarehouse<T>>()) ids.push_back(id);
    return ids;
  }
  // The item has a real template but a record that belongs to nobody: it is neither in the dynamic
  // model nor in the warehouse until an inventory takes it up.
  std::shared_ptr<Item> NewItem(const char* id, const char* templateId, int quantity) {
    auto record = std::make_shared<kernel::ItemDynamicModel>();
    record->id = id;
    record->quantity = quantity;
    return std::make_shared<Item>(services.Get<kernel::GameStaticModel>().GetItem(templateId),
                                  record);
  }

  // Members are destroyed in reverse order, so the log and the analytics, which the services refer
  // to, outlive the engine. The reference to the services must follow the engine that it is taken
  // from.
  LogCapture log;
  AnalyticsRecorder analytics;
  Engine engine;
  Container& services = engine.Services();

 private:
  Ref<TaskInitWarehouses> _task;
};

// Registries

TEST_F(Models, AreMadeOfTheRecordsThatHaveATemplate) {
  // X and Y are absent for different reasons: X has a template, but its curve is empty, while Y's
  // template doesn't exist. The hero comes after S although his record stands first.
  EXPECT_THAT(Ids<Character>(), ElementsAre("S", "MAIN_PLAYER-1"));
  EXPECT_THAT(Ids<Item>(), ElementsAre("H", "I", "J"));
  EXPECT_THAT(Ids<Inventory>(), ElementsAre("B", "G"));
  // Chests from playerChests and freeChests share one warehouse. D is left out because of its
  // unknown template, which the analytics report below.
  EXPECT_THAT(Ids<ChestModel>(), ElementsAre("C", "F"));
  EXPECT_THAT(Ids<Player>(), ElementsAre("PLAYER"));
  // No record mentions YARD, so arenas are registered from the templates alone.
  EXPECT_EQ(Find<Arena>("YARD")->GachaOnWinId(), "WOODEN");
  EXPECT_EQ(Find<kernel::IncrementalSaleDynamicModel>("MORE")->amount, 3);
  EXPECT_TRUE(analytics.Has("error MISSING_STATIC: Missing static of type Chest with id ?"));
  EXPECT_TRUE(log.Has(LogLevel::Error, "#Character# GHOST has no curve"));

  Records().playerChests.erase("C");
  Records().incrementalSales.clear();
  FillAgain();
  EXPECT_THAT(Ids<ChestModel>(), ElementsAre("F"));
  EXPECT_FALSE(Find<kernel::IncrementalSaleDynamicModel>("MORE"));
  // Removing an unregistered id logs such a warning, so its absence shows that the second fill
  // cleared only what the first had registered.
  EXPECT_FALSE(log.Has(LogLevel::Warning, "#Warehouse#"));

  Records().Clear();
  Records().characters["MAIN_PLAYER"] = std::make_shared<kernel::CharacterDynamicModel>();
  // The first fill has already reported missing templates, so only an unchanged count shows that
  // the blank hero adds no report.
  int reports = analytics.Count("MISSING_STATIC");
  FillAgain();
  EXPECT_THAT(Ids<Character>(), ElementsAre()) << "he is blank before a login";
  EXPECT_EQ(analytics.Count("MISSING_STATIC"), reports);
}

TEST_F(Models, FindThoseThatTheyReferTo) {
  auto& players = services.Get<kernel::IWarehouse<Player>>();
  auto player = Find<Player>("PLAYER");
  // The record now names a character that isn't registered yet. Resolving reports failure but
  // still links S, and it rebuilds the list: MAIN_PLAYER-1 is gone and S isn't added a second
  // time.
  player->Data().ownedCharactersId = {"KNIGHT", "S"};
  EXPECT_FALSE(players.ResolveAllReferences());
  EXPECT_THAT(player->OwnedCharacters, ElementsAre(Find<Character>("S"))) << "once only";

  Records().characters["KNIGHT"] = std::make_shared<kernel::CharacterDynamicModel>();
  FillFromJson(R"({"characters": {"KNIGHT": {"id": "KNIGHT", "templateId": "HERO"}}})", Records());
  FillAgain();
  // SQUIRE's evolution_target is matched with the id of a registered character, so the record
  // KNIGHT satisfies it although its template is HERO.
  EXPECT_EQ(Find<Character>("S")->EvolutionTarget(), Find<Character>("KNIGHT"));
  EXPECT_EQ(Find<Player>("PLAYER")->OwnedCharacters.size(), 2u);

  auto sell = [](const char* pack) {
    auto record = std::make_shared<kernel::SaleDynamicModel>();
    record->in_app = pack;
    return std::make_shared<Sale>(record);
  };
  auto& sales = services.Get<kernel::IWarehouse<Sale>>();
  // Three outcomes of one lookup: PACK is found, an empty name needs nothing and counts as
  // resolved, and LATE stays pending until its template appears.
  auto known = sell("PACK"), early = sell("LATE"), bare = sell("");
  EXPECT_TRUE(sales.RegisterAndResolve("known", known));
  EXPECT_EQ(known->Price(), 5);
  EXPECT_TRUE(known->IsWarehouseFilled("gold"));
  EXPECT_TRUE(sales.RegisterAndResolve("bare", bare));
  EXPECT_EQ(bare->Price(), 0);
  EXPECT_FALSE(sales.RegisterAndResolve("early", early));
  services.Get<kernel::GameStaticModel>().inApps.Put("LATE",
                                                     std::make_shared<kernel::InAppStaticModel>());
  EXPECT_TRUE(sales.ResolvePending());
  EXPECT_TRUE(early->InApp);
}

// Characters

TEST_F(Models, ACharacterHasTheStatsOfHisLevelAndOfWhatHeWears) {
  auto hero = Find<Character>("MAIN_PLAYER-1");
  EXPECT_EQ(hero->ToString(), "MAIN_PLAYER-1[HERO]");
  // HERO's hp runs from 100 to 200 and level 3 takes the curve entry 0.25, which gives 125. The
  // helmet in GEAR, which affects its owner, adds 10 to MAX_HP but nothing to HP.
  EXPECT_EQ(hero->GetStatValue(StatType::MAX_HP), 135);
  EXPECT_EQ(hero->GetStatValue(StatType::HP), 125);
  EXPECT_EQ(hero->GetStatValue(StatType::NONE), 0);
  // Without a max_level the level can't be placed on the curve, so the lower limit 60 holds even
  // at level 4.
  EXPECT_EQ(Find<Character>("S")->GetStatValue(StatType::MAX_HP), 60) << "he has no highest level";
  EXPECT_EQ(services.Get<kernel::ICharacterLevels>().GetLevel("MAIN_PLAYER-1"), 3);
  EXPECT_EQ(services.Get<kernel::ICharacterLevels>().GetLevel("nobody"), -1);

  auto helmet = Find<Item>("H");
  EXPECT_THAT(hero->EquipedItems(), ElementsAre(helmet));
  // Equipping has no check for duplicates: the helmet counts twice and MAX_HP becomes 125 + 10 +
  // 10. EquipAllItems starts over from the inventories and brings it back to 135.
  hero->EquipItem(helmet);
  EXPECT_EQ(hero->GetStatValue(StatType::MAX_HP), 145);
  hero->EquipAllItems();
  EXPECT_EQ(hero->GetStatValue(StatType::MAX_HP), 135);
  // The first call takes the 10 away; the second finds nothing to remove, logs an error and leaves
  // the stats alone.
  hero->UnEquipitem(helmet);
  hero->UnEquipitem(helmet);
  hero->EquipItem(nullptr);
  EXPECT_EQ(hero->GetStatValue(StatType::MAX_HP), 125);
  EXPECT_TRUE(log.Has(LogLevel::Error, "#Item# trying to delete unequiped item"));
  EXPECT_TRUE(log.Has(LogLevel::Warning, "#Item# trying to add null item"));
}

TEST_F(Models, StatsFollowTheirCurveRoundedUp) {
  auto hero = Find<Character>("MAIN_PLAYER-1");
  // Levels 3 and 4 of 10 take the entries 0.25 and 0.5, without a blend between them. Levels
  // outside the range use the ends of the curve. Rounding goes up, not away from zero: 2.5 becomes
  // 3 and -7.5 becomes -7. A single limit gives 0.
  struct Case {
    int level;
    std::vector<int> limits;
    float value;
  } cases[] = {{0, {100, 200}, 100},  {3, {100, 200}, 125},  {4, {100, 200}, 150},
               {10, {100, 200}, 200}, {99, {100, 200}, 200}, {-5, {100, 200}, 100},
               {3, {0, 10}, 3},       {3, {-10, 0}, -7},     {3, {5}, 0}};
  for (const Case& one : cases) {
    hero->Data().level.Set(one.level);
    EXPECT_EQ(hero->CalculateStatValue(one.limits, {0, 0.25f, 0.5f, 0.75f, 1}), one.value);
  }
}

// Items and inventories

TEST_F(Models, AnItemReadsItsOwnModifiers) {
  auto helmet = Find<Item>("H");
  EXPECT_EQ(helmet->Type, ItemType::ITEM);
  // Of four names two give modifiers: MAX_HP with 10, and the last MAX_HP, which becomes the null
  // modifier. The empty name is skipped and MANA is logged as an error.
  ASSERT_EQ(helmet->Modifiers().size(), 2u);
  EXPECT_EQ(helmet->Modifiers()[1], StatModifier::NullModifier) << "it has no value";
  EXPECT_TRUE(log.Has(LogLevel::Error, "MANA is not defined for type"));
  helmet->LevelUp();
  EXPECT_EQ(helmet->Level(), 2);
  helmet->Data().stats_modified = {};
  // Modifiers are kept from an earlier reading, so a change of the record shows only after
  // Refresh.
  helmet->Refresh();
  EXPECT_TRUE(helmet->Modifiers().empty());
}

TEST_F(Models, AnInventoryTakesWhatFits) {
  auto bag = Find<Inventory>("B");
  EXPECT_EQ(bag->Size(), 3);
  EXPECT_EQ(bag->GetitemByTemplate("IRON")->GetId(), "J") << "the other stack is used up";
  EXPECT_EQ(bag->GetItems().size(), 2u);

  auto helmet = NewItem("H2", "HELMET", 1), wood = NewItem("W", "WOOD", 4);
  EXPECT_FALSE(bag->IsValidSlot(0, *wood)) << "it is no headgear";
  EXPECT_FALSE(bag->AddItemAtSlot(4, *wood)) << "there is iron";
  EXPECT_FALSE(bag->AddItemAtSlot(5, *wood)) << "there is no such slot";
  // Slot 0 accepts only HEAD and slot 1 holds I, so slot 2 is the first that suits wood: an id
  // without an item doesn't block a slot.
  EXPECT_EQ(bag->FindFreeValidSlotForItem(*wood), 2) << "what lay there is lost";
  EXPECT_TRUE(bag->AddItem(*wood));
  EXPECT_FALSE(bag->AddItem(*wood)) << "it is here already";
  EXPECT_TRUE(bag->AddItem(*helmet));
  EXPECT_EQ(bag->GetSlotPostion("H2"), 0);

  // IRON already has a stack, so K isn't stored itself. Its quantity 0 counts as 1, and J goes
  // from 5 to 6.
  EXPECT_TRUE(bag->AddItem(*NewItem("K", "IRON", 0)));
  EXPECT_EQ(Find<Item>("J")->Quantity(), 6) << "it joins the stack, as one at least";
  EXPECT_FALSE(bag->Contains("K"));
  EXPECT_FALSE(Find<Inventory>("G")->CanStoreItem(*wood));
}

TEST_F(Models, AnInventoryForgetsWhatIsRemoved) {
  auto bag = Find<Inventory>("B");
  auto iron = Find<Item>("J");
  // Remove only takes the item out of the bag, while RemoveSlot below also deletes the item from
  // the warehouse and from the records.
  bag->Remove(*iron);
  EXPECT_FALSE(bag->GetItemById("J"));
  EXPECT_TRUE(Find<Item>("J")) << "it only lies elsewhere";
  bag->RemoveSlot(1);
  EXPECT_FALSE(Find<Item>("I"));
  EXPECT_FALSE(Records().items.contains("I"));
  // The slot is empty by now, so there is no id to remove, hence the gap in the expected message.
  bag->RemoveSlot(1);
  EXPECT_TRUE(log.Has(LogLevel::Warning, "#Warehouse# Model elemen with id  is not registered"));

  auto wood = NewItem("W", "WOOD", 4);
  // Asking for the position has a side effect: the unknown item gets registered, although the
  // answer is -1.
  EXPECT_EQ(bag->GetSlotPostion(wood), -1);
  EXPECT_EQ(Find<Item>("W"), wood) << "now it is known";
  bag->SetOrRemoveSlot(3, "W");
  // V itself isn't in the bag; with an item as argument the search also accepts a slot whose item
  // has the same template, here W.
  EXPECT_EQ(bag->GetSlotPostion(NewItem("V", "WOOD", 1)), 3) << "of the same template";
  bag->SetOrRemoveSlot(3, "");
  // Addresses are compared because an absent position yields the one shared NullSlot and not an
  // equal copy.
  EXPECT_EQ(&bag->Data().GetSlotByPosition(3), &kernel::Slot::NullSlot);
}

// Buildings

TEST_F(Models, ABuildingShowsWhatTheRulesDo) {
  auto mill = Find<Building>("M");
  EXPECT_EQ(mill->Level(), -1);
  // Three durations mean levels 0 to 2. A level outside that range takes the nearest entry, so -1
  // costs no time and 7 takes 120.
  EXPECT_EQ(mill->MaxLevel(), 2);
  for (auto [level, duration] : {std::pair(-1, 0), {1, 60}, {2, 120}, {7, 120}}) {
    EXPECT_EQ(mill->GetBuildDuration(level), duration);
  }
  // The second argument picks the list, 0 for build_resource_1. It has two entries, so level 9
  // falls back to the last one.
  EXPECT_EQ(mill->GetBuildResource(9, 0), "wood");
  EXPECT_EQ(mill->GetBuildCost(1, 0), 6);
  EXPECT_EQ(mill->GetBuildCost(1, 1), 0) << "the list is empty";
  // There is no third list, and the getters answer with neutral values instead of failing.
  EXPECT_EQ(mill->GetBuildResource(0, 2), "none");
  EXPECT_EQ(mill->GetBuildCost(0, 2), 0);
  // The flag is set on the record, and the model shows it without a new fill because both share
  // that record.
  Records().buildings.Get("M")->bIsBuilding = 1;
  EXPECT_TRUE(mill->IsBuilding());
}

}  // namespace
}  // namespace ambervine::generic
