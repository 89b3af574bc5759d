// The town of the template data, as the game and the server play it.

#include <gtest/gtest.h>

#include "engine/base/random.h"
#include "engine/records/json.h"
#include "engine/storage/files.h"
#include "kernel/data/record_table_fields.h"
#include "kernel/server/error_codes.h"
#include "rules/buildings/buildings_controller.h"

namespace ambervine::rules {
namespace {

using kernel::BuildingDynamicModel;
using kernel::BuildingStaticModel;
using kernel::RecordTable;
using kernel::ResourceStaticModel;

template <class T>
RecordTable<T> ReadTable(const std::string& name) {
  return FromJson<RecordTable<T>>(ReadFile("content/template/game/" + name + ".json").value_or(""));
}

BuildingsController NewTown() {
  // Read once and used for every new town, since the random games below make one at each of their
  // 6000 steps.
  static const auto buildings = ReadTable<BuildingStaticModel>("buildings");
  static const auto resources = ReadTable<ResourceStaticModel>("resources");
  BuildingsController town;
  town.SetTemplates(buildings);
  town.resources.InitWithArray(resources);
  return town;
}

std::string StateOf(const BuildingsController& town) {
  RecordTable<BuildingDynamicModel> buildings;
  for (const auto& [id, building] : town.buildings_data) buildings.Put(id, building);
  std::string state = ToJson(buildings) + ToJson(town.resources.resources);
  // Quantities are asked for as well, so a town set up from its records must also arrive at the
  // same counts.
  for (const auto& [id, type] : town.buildings_templates) {
    state += " " + std::to_string(town.QuantityOf(id));
  }
  return state;
}

/// The same town from its stored records, as the server has it at each request.
BuildingsController Stored(const BuildingsController& town) {
  BuildingsController stored = NewTown();
  RecordTable<BuildingDynamicModel> buildings;
  for (const auto& [id, building] : town.buildings_data) {
    // Copied, because a shared record would let the player's command change the server's town too,
    // and comparing them would prove nothing.
    buildings.Put(id, std::make_shared<BuildingDynamicModel>(*building));
  }
  stored.SetData(buildings);
  for (const auto& [id, amount] : town.resources.resources) stored.resources.Set(id, amount);
  // Building and production depend on the time, so it has to go along with the records.
  stored.UpdateTime(town.time);
  return stored;
}

/// What somebody may ask for, also what can't be. Answers whether it was done.
bool AskForAnything(BuildingsController& town, Random random) {
  // The generator is a copy, so two calls with the same one ask the same thing of two equal towns.
  // How many numbers are drawn depends on the town, as the level below shows.
  const char* ids[] = {"MAIN_BUILDING", "a", "b", "c", "d", "12"};
  const char* types[] = {"MAIN_BUILDING", "HOUSE", "MARKET", "SAWMILL", "STORE", "TENT"};
  std::string id = ids[random.Range(0, 6)], type = types[random.Range(0, 6)];
  if (id == "MAIN_BUILDING") type = id;
  const BuildingDynamicModel* building = town.GetData(id);
  // The upper end of Range is excluded, as the arrays above need. An existing building is
  // therefore asked for its next level eight times in nine, otherwise for one from -2 to 4.
  int level = building && random.Range(0, 9) ? building->level + 1 : random.Range(-2, 5);
  bool spends = random.Range(0, 5) > 0;
  // Cleared so that a command which records nothing doesn't count with the result of an earlier
  // one.
  town.lastOperation.reset();
  // Draws 0 to 14. Commands with two labels come twice as often, and the default is reached only
  // by 14, so a building is destroyed just once in 75 commands.
  switch (random.Range(0, 15)) {
    case 0:
    case 1:
      town.Create(id, type, spends);
      break;
    case 2:
      town.CreateInstantly(id, type, spends);
      break;
    case 3:
    case 4:
      town.Build(id, level, spends);
      break;
    case 5:
      town.BuildInstantly(id, level, spends);
      break;
    case 6:
    case 7:
      town.FinishBuild(id);
      break;
    case 8:
      town.FinishBuildInstantly(id, spends);
      break;
    case 9:
      town.CancelBuild(id);
      break;
    case 10:
      town.ProduceResources(id);
      break;
    case 11:
      town.ProduceCombinedResources(id);
      break;
    case 12:
      town.CollectResources(id);
      break;
    case 13:
      town.BoostProduction(id);
      break;
    default:
      if (random.Range(0, 5) == 0)
        town.Destroy(id);
      else
        town.RemoveResources(id, random.Range(-5, 50));
  }
  return town.lastOperation && town.lastOperation->success;
}

TEST(Town, IsTheSameOnBothSides) {
  Random random(31);
  int done = 0, refused = 0;
  for (int game = 0; game < 20; ++game) {
    BuildingsController player = NewTown();
    // Plenty, so that commands paid with gems have a chance to succeed.
    player.resources.Set("gems", 100000);
    player.UpdateTime(1'800'000'000);
    for (int i = 0; i < 300; ++i) {
      player.UpdateTime(player.time + random.Range(0, 60));
      // Made again from the records before each command, so anything the player's town remembers
      // outside of them shows up as a difference.
      BuildingsController server = Stored(player);
      std::string before = StateOf(player);
      Random command(static_cast<std::uint64_t>(random.Range(0, 1 << 30)));
      bool isDone = AskForAnything(player, command);
      AskForAnything(server, command);
      ASSERT_EQ(StateOf(server), StateOf(player));
      ASSERT_EQ(server.lastOperation, player.lastOperation);
      // A refused command must not leave anything half done.
      if (!isDone) {
        ASSERT_EQ(StateOf(player), before) << player.lastOperation->message;
      }
      (isDone ? done : refused)++;
    }
  }
  // Keeps the test from passing when nearly everything is refused, or hardly anything.
  EXPECT_GT(done, 500);
  EXPECT_GT(refused, 1000);
}

/// Builds whatever can be built, and keeps its gems.
class SimplePlayer {
 public:
  SimplePlayer() : town(NewTown()), _initial(town.resources.resources) {}

  void PlayASecond() {
    town.UpdateTime(town.time + 1);
    for (const auto& [templateId, type] : town.buildings_templates) {
      // The count makes the next id, such as HOUSE0 and then HOUSE1, which stays unique because
      // this player destroys nothing.
      std::string id = templateId == town.main_building_id
                           ? templateId
                           : templateId + std::to_string(town.QuantityOf(templateId));
      // Noted at once, since the next command replaces the last operation.
      if (town.Create(id, templateId)) Note(-1);
    }
    for (const auto& [id, building] : town.buildings_data) {
      if (building->bIsBuilding) {
        if (town.CheckBuildCompletion(id)) town.FinishBuild(id);
        continue;
      }
      if (town.Build(id, building->level + 1)) Note(-1);
      // Asked again because the line above may just have begun the work, and a building under
      // construction is not asked to produce.
      if (building->bIsBuilding) continue;
      if (town.GetTemplate(building->templateId)->produce_when_full) {
        town.ProduceResources(id);
      } else {
        town.ProduceCombinedResources(id);
      }
      if (town.CollectResources(id)) Note(1);
    }
  }
  bool IsDone() const {
    int main = town.GetData(town.main_building_id)->level;
    for (const auto& [id, type] : town.buildings_templates) {
      const std::vector<int>& most = type->max_per_main_building_level;
      // The list goes by the main building's level. A level below 0 uses the first entry and one
      // past the end the last: with three entries, level 5 reads the third.
      int wanted = most[std::min(static_cast<std::size_t>(std::max(main, 0)), most.size() - 1)];
      if (town.QuantityOf(id) < wanted) return false;
    }
    for (const auto& [id, building] : town.buildings_data) {
      // There is one cost for each level from 0, so the highest level is one less than their
      // number.
      std::size_t levels = town.GetTemplate(building->templateId)->build_cost_1.size();
      if (building->level + 1 < static_cast<int>(levels)) return false;
    }
    return true;
  }
  /// What the records say that the player has.
  int Expected(const std::string& resource) { return _initial[resource] + _moved[resource]; }

  // Stands before _initial, which the constructor copies from it.
  BuildingsController town;

 private:
  void Note(int sign) {
    // The sign is -1 for what was paid and 1 for what was collected. It needs an operation that
    // has just succeeded, and its resources and amounts belong together by index.
    const BuildingOperationRecord& record = *town.lastOperation;
    for (std::size_t i = 0; i < record.resources.size(); ++i) {
      _moved[record.resources[i]] += sign * record.amounts[i];
    }
  }
  Table<std::string, int> _initial, _moved;
};

TEST(Town, GrowsToItsEndWithoutGems) {
  SimplePlayer player;
  // Played before the first IsDone, which reads the main building without checking that it exists.
  // The limit of 3600 seconds ends a game that gets stuck.
  player.PlayASecond();
  while (!player.IsDone() && player.town.time < 3600) player.PlayASecond();
  EXPECT_TRUE(player.IsDone());
  for (const char* resource : {"gold", "wood", "gems"}) {
    // The initial amounts plus the recorded changes must give the balance, so a cost or gain
    // missing from a record is noticed.
    EXPECT_EQ(player.town.resources.Get(resource), player.Expected(resource)) << resource;
  }
  EXPECT_EQ(player.town.resources.Get("gems"), 100);
  EXPECT_EQ(player.town.resources.Get("builder"), 2);
}

}  // namespace
}  // namespace ambervine::rules
