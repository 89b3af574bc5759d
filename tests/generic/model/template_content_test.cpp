/*
 * Checks the shipped template data for consistency: field names, references between tables,
 * lengths of lists and the records a new player starts with. The fixture loads the game tables,
 * the gachas and the starting records as untyped values, and the tests add each mismatch to a
 * shared list of faults. The destructor adds the errors that were logged meanwhile and makes the
 * only assertion, so one run shows the whole list. The last test goes further and builds real
 * models from the same data.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/assets/content.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "generic/model/task_init_warehouses.h"
#include "generic/statistics/statistics_system.h"
#include "kernel/analytics_recorder.h"
#include "kernel/data/game_dynamic_model.h"
#include "kernel/data/game_static_model.h"

namespace ambervine::generic {
namespace {

using namespace kernel;

/// The template's data as designers write them: one run names all that doesn't fit together.
class TemplateContent : public testing::Test {
 protected:
  // Each table is stored under the last part of its path, so template/game/items becomes items. A
  // path without a slash would be kept whole, because npos + 1 is 0.
  TemplateContent() {
    for (const std::string& file : engine.assets.List("template/game")) {
      game.Set(file.substr(file.rfind('/') + 1), LoadContent<Value>(engine.assets, file));
    }
    gachas = LoadContent<Value>(engine.assets, "template/server/gachas");
    start = LoadContent<Value>(engine.assets, "template/server/start");
  }
  // GoogleTest still counts failures raised in a fixture's destructor. Checking here lets errors
  // logged by the engine fail a test that has no expectations of its own, such as the one that
  // only reads tables.
  ~TemplateContent() override {
    for (const LogCapture::Entry& entry : log.Entries()) {
      if (entry.level == LogLevel::Error) faults.push_back(entry.message);
    }
    EXPECT_THAT(faults, testing::IsEmpty());
  }
  // Notes the fault and goes on, unlike an assertion that would end the test at the first
  // mismatch.
  void Expect(bool isGood, const std::string& fault) {
    if (!isGood) faults.push_back(fault);
  }
  /// Reads a table strictly: a member with a wrong name is a fault.
  template <class Row>
  void Read(const char* table) {
    using Rows = Table<std::string, std::shared_ptr<Row>>;
    // The table is loaded again as typed rows, because the untyped values in game accept any field
    // name.
    for (const auto& [id, row] :
         LoadContent<Rows>(engine.assets, "template/game/" + std::string(table))) {
      // The requires expression is decided for each row type at compile time, so types without an
      // id still compile and just skip the comparison of key and id.
      if constexpr (requires { row->id; }) Expect(row->id == id, id + " has the id " + row->id);
    }
  }
  /// What a field names, one or several, must be in a table.
  void Resolve(const std::string& where, const Value& named, const Value& table) {
    // A list is checked element by element through recursion, and every fault keeps the same
    // origin in its text.
    for (const Value& one : named.Items()) Resolve(where, one, table);
    std::string id = named.AsText();
    // Empty, none and - all stand for no reference and pass without a lookup.
    bool isFree = id.empty() || id == "none" || id == "-";
    Expect(isFree || !table[id].IsNone(), where + " names the unknown " + id);
  }

  LogCapture log;
  Engine engine;
  Value game, gachas, start;
  std::vector<std::string> faults;
};

TEST_F(TemplateContent, HasOnlyMembersThatAreRead) {
  Read<ResourceStaticModel>("resources");
  Read<BuildingStaticModel>("buildings");
  Read<CharacterStaticModel>("characters");
  Read<LevelingStaticModel>("leveling");
  Read<ItemStaticModel>("items");
  Read<InventoryStaticModel>("inventories");
  Read<ChestStaticModel>("chests");
  Read<ArenaStaticModel>("arenas");
  Read<QuestStaticModel>("quests");
  Read<QuestGroupStaticModel>("questGroups");
  Read<InAppStaticModel>("inApps");
  Read<ConfigurationStaticModel>("config");
  // The starting records go through the strict reader too. The result is dropped, since only the
  // errors on the way matter.
  LoadContent<std::unique_ptr<GameDynamicModel>>(engine.assets, "template/server/start");
}

TEST_F(TemplateContent, NamesOnlyWhatThereIs) {
  // Each row says that a field of one table must name entries of another. The gachas come from the
  // server's content, so links to them cross from game data to server data. A new reference field
  // is covered only once it has a row here.
  struct Link {
    const char *table, *field;
    const Value& target;
  } links[] = {
      {"buildings", "worker_required", game["resources"]},
      {"buildings", "build_resource_1", game["resources"]},
      {"buildings", "build_resource_2", game["resources"]},
      {"buildings", "resource_produced", game["resources"]},
      {"characters", "hp_curve", game["leveling"]},
      {"characters", "exp_curve", game["leveling"]},
      {"characters", "evolution_target", game["characters"]},
      {"characters", "evolution_items", game["items"]},
      {"characters", "evolution_resources", game["resources"]},
      {"items", "crafting_materials", game["items"]},
      {"items", "crafting_currency", game["resources"]},
      {"inventories", "upgrade_resource", game["resources"]},
      {"chests", "gacha", gachas["gachas"]},
      {"arenas", "gacha_on_win", gachas["gachas"]},
      {"quests", "reward_resource", game["resources"]},
      {"quests", "reward_gacha", gachas["gachas"]},
      {"questGroups", "quests", game["quests"]},
      {"inApps", "resource1", game["resources"]},
      {"inApps", "resource2", game["resources"]},
      {"inApps", "resource3", game["resources"]},
      {"seasonRewards", "resources", game["resources"]},
      {"seasonRewards", "gacha", gachas["gachas"]},
      {"config", "clan_creation_resource", game["resources"]},
      {"config", "gift_resources", game["resources"]},
  };
  for (const Link& link : links) {
    // Without this check a missing or misspelled table would have no rows to visit, and its links
    // would pass unchecked.
    Expect(!game[link.table].Members().empty(), std::string(link.table) + " is empty");
    for (const Value::Member& row : game[link.table].Members()) {
      Resolve(row.name + "." + link.field, row.value[link.field], link.target);
    }
  }
  for (const Value::Member& gacha : gachas["gachas"].Members()) {
    for (const Value& chest : gacha.value.Items()) {
      // Prizes lie two levels deep, in lists within each gacha, so the links above can't reach
      // them.
      for (const Value& prize : chest["prizes"].Items()) {
        Resolve(gacha.name, prize["category"], gachas["categories"]);
      }
    }
  }
  for (const Value::Member& building : game["buildings"].Members()) {
    // The number of durations sets the number of levels: with three durations, every list below
    // needs three entries. The building model repeats the last entry of a shorter list, so a
    // forgotten level would otherwise go unnoticed in the game.
    std::size_t levels = building.value["build_duration"].Items().size();
    for (const char* list :
         {"build_cost_1", "build_cost_2", "build_resource_1", "build_resource_2",
          "experience_reward", "resource_produced", "resource_production", "resource_storage"}) {
      Expect(building.value[list].Items().size() == levels,
             building.name + " has another number of levels in " + list);
    }
  }
}

/// "NUM_SESSIONS" is made at the login.
TEST_F(TemplateContent, CountsOnWhatTheServerKeeps) {
  // A statistic missing from the starting records would leave a quest or a setting waiting for a
  // value that is never kept, so each id is looked up there.
  auto expect = [&](const std::string& who, const std::string& id) {
    bool isThere = id == "NUM_SESSIONS" || !start["statistics"][id].IsNone();
    Expect(isThere, who + " counts on the unknown statistic " + id);
  };
  for (const std::string& key :
       LoadContent<StatisticsSettings>(engine.assets, "template/settings/statistics").keys) {
    expect("The settings", key);
  }
  for (const Value::Member& quest : game["quests"].Members()) {
    const auto& checks = quest.value["goal_check"].Items();
    // goal_check and goal_parameter are parallel lists: the parameter at position i belongs to the
    // check at position i, and it names a statistic only for CHECK_STATISTIC.
    for (std::size_t i = 0; i < checks.size(); ++i) {
      if (checks[i].AsText() != "CHECK_STATISTIC") continue;
      expect(quest.name, quest.value["goal_parameter"].Items().at(i).AsText());
    }
  }
}

TEST_F(TemplateContent, GivesANewPlayerWhatFitsTogether) {
  Container& services = engine.Services();
  AnalyticsRecorder analytics;
  services.Install<DIGameDataInstaller>();
  services.Install<DIWarehousesInstaller>();
  services.Install<DITaskManagerInstaller>();
  services.Instance<core::IAnalyticsProvider>(analytics);
  services.Start();
  // The tables were loaded one by one; written out together they form the single object that the
  // static model is filled from. Templates and records must both be in place before the task runs.
  FillFromJson(ToJson(game), services.Get<GameStaticModel>());
  auto& records = services.Get<GameDynamicModel>();
  FillFromJson(ToJson(start), records);
  engine.scenes.Main().Create("start").Add<TaskInitWarehouses>().DoStart();  // logs what it lacks

  auto& items = services.Get<DataWarehouse<Item>>();
  // Counts filled slots to compare them with the number of items; an item that no slot mentions
  // makes the two numbers differ.
  int stored = 0;
  for (const auto& [id, inventory] : services.Get<DataWarehouse<Inventory>>()) {
    for (const Slot& slot : inventory->Data().slots) {
      // The link is checked from both sides: the slot must accept the item it names, and the
      // item's own record must name the same inventory.
      auto item = items.Find(slot.itemId);
      Expect(item && inventory->IsValidSlot(slot.position, *item),
             slot.itemId + " has no place in " + id);
      Expect(item && item->Data().inventory == id,
             slot.itemId + " doesn't say that it is in " + id);
      ++stored;
    }
  }
  Expect(stored == items.Count(), "Some items lie nowhere");
  // References that find no target stay pending, so a count above zero after the fill means that a
  // character or player names someone who isn't there.
  Expect(services.Get<DataWarehouse<Character>>().PendingCount() == 0, "An evolution is missing");
  Expect(services.Get<DataWarehouse<Player>>().PendingCount() == 0, "A character is missing");
  // Sales in the starting records name in-apps by id, which the table of links doesn't cover
  // because it only visits game tables.
  for (const auto& [id, sale] : records.sales) {
    Resolve(id, sale->in_app, game["inApps"]);
  }
}

}  // namespace
}  // namespace ambervine::generic
