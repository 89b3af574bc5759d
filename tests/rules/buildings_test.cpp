/*
 * Checks how buildings are constructed, upgraded, cancelled, boosted and emptied, mostly through a
 * small story language. Town derives from BuildingsController and turns the words of a story into
 * calls on it or looks at its state; Play compares each answer with the expected one and stops at
 * the first difference. The table of stories feeds it, with a fresh Town for each row. The later
 * tests call the controller or the production formulas directly, where many steps, fractions or
 * whole records matter. Time moves only through UpdateTime, and lastOperation is replaced by later
 * operations, so a story asks about it soon after the command.
 */
#include <sstream>

#include <gtest/gtest.h>

#include "engine/records/json.h"
#include "kernel/server/error_codes.h"
#include "rules/buildings/buildings_controller.h"
#include "rules/buildings/production.h"

namespace ambervine::rules {
namespace {

using kernel::BuildingStaticModel;
using kernel::ErrorCodes;

/// A town with a finished main building, and with houses as a test needs them: three levels that
/// cost nothing and are there at once, except for what the test says.
class Town : public BuildingsController {
 public:
  explicit Town(const std::string& house = "{}") {
    // The conversion tables set the prices in gems that the stories expect: 100 wood cost 1, 1000
    // gold cost 5, 10 seconds cost 1 and 40 seconds cost 4. Builders have no table, as gems don't
    // replace them here.
    resources.Init(R"([
        {"id": "gems", "premium": true}, {"id": "builder"},
        {"id": "wood", "premium_conversion_range": [100], "premium_conversion_value": [1]},
        {"id": "gold", "premium_conversion_range": [1000], "premium_conversion_value": [5]},
        {"id": "time", "premium_conversion_range": [10, 40], "premium_conversion_value": [1, 4]}])");
    AddTemplate("MAIN_BUILDING", "{}");
    AddTemplate("HOUSE", house);
    // Comes after its template, and before any house: without a main building Create is refused,
    // as the end of ARefusalSaysWhyAndChangesNothing shows.
    Create("MAIN_BUILDING", "MAIN_BUILDING");
  }
  // Lays the changes over a complete default, so a test names only the fields it cares about. A
  // list is replaced as a whole: "build_duration": [10] leaves one entry, not three.
  void AddTemplate(const std::string& id, const std::string& changes) {
    auto type = std::make_shared<BuildingStaticModel>(FromJson<BuildingStaticModel>(R"({
        "worker_required": "none", "build_resource_1": ["none", "none", "none"],
        "build_cost_1": [0, 0, 0], "build_resource_2": ["none", "none", "none"],
        "build_cost_2": [0, 0, 0], "build_duration": [0, 0, 0], "experience_reward": [1, 2, 3],
        "max_per_main_building_level": [9], "resource_produced": ["gold", "gold", "gold"],
        "resource_production": [0, 0, 0], "resource_storage": [0, 0, 0], "boost_cost": [5, 5, 5],
        "boost_duration": 0, "boost_factor": 1, "produce_when_full": true})"));
    FillFromJson(changes, *type);
    // Set after the changes, so that the id in the template and its key in the map agree whatever
    // the JSON says.
    type->id = id;
    buildings_templates[id] = type;
  }

  /// Does what a story says, word by word:
  ///   @60            a minute has passed
  ///   Build(1)=yes   the command for the house "a" ends so; "b.Build(1)" is for another,
  ///                  "free.Build(1)" spends nothing; a number after "no" is the error code
  ///   wood=5         this is so: an amount, or something of the house or of the last record
  void Play(const std::string& story) {
    std::istringstream words(story);
    std::string said;
    for (std::string word; words >> word;) {
      // Collects the words so far; a failure then prints the story up to the word that went wrong.
      said += word + " ";
      if (word[0] == '@') {
        // The number is the time itself in seconds, not a step from the last one. A story may
        // therefore go back, as from @61 to @60.
        UpdateTime(std::stoi(word.substr(1)));
        continue;
      }
      // Splits at the first equals sign. An empty right side is an expectation too: "record=" says
      // that the operation named no resources.
      std::size_t equals = word.find('=');
      std::string result = Do(word.substr(0, equals)), expected = word.substr(equals + 1);
      EXPECT_EQ(result, expected) << said;
      // The rest of the story builds on this word, so going on would only report errors that
      // follow from the first.
      if (result != expected) return;
    }
  }

 private:
  // A stream writes 10.0 as "10", so whole numbers and doubles can be compared with the same short
  // text in a story.
  static std::string Number(double number) {
    std::ostringstream text;
    text << number;
    return text.str();
  }
  // Adds the error code of the latest record to a refusal, so it has to be called with the result
  // of an operation that has just run.
  std::string Answer(bool isDone) const {
    return isDone ? "yes" : "no" + std::to_string(lastOperation->errorCode);
  }
  std::string Do(std::string what) {
    // Taken off first, because an id is recognised by a dot in second place, which "free." would
    // hide.
    bool isFree = what.starts_with("free.");
    if (isFree) what.erase(0, 5);
    std::string id = "a";
    if (what.size() > 2 && what[1] == '.') {
      // A single letter is the id of a house, except for "m", which is short for the main
      // building: "m.Build(1)" raises that one to level 1.
      id = what[0] == 'm' ? "MAIN_BUILDING" : what.substr(0, 1);
      what.erase(0, 2);
    }
    // Stays 0 for a word without brackets, so "TimeLeft" would ask for level 0. With brackets stoi
    // stops at the closing one, and "Build(-1)" gives -1.
    int number = 0;
    if (std::size_t bracket = what.find('('); bracket != std::string::npos) {
      number = std::stoi(what.substr(bracket + 1));
      what.erase(bracket);
    }
    if (what == "Create") return Answer(Create(id, "HOUSE", !isFree));
    if (what == "CreateInstantly") return Answer(CreateInstantly(id, "HOUSE", !isFree));
    if (what == "Build") return Answer(Build(id, number, !isFree));
    if (what == "BuildInstantly") return Answer(BuildInstantly(id, number, !isFree));
    if (what == "FinishBuild") return Answer(FinishBuild(id));
    if (what == "FinishBuildInstantly") return Answer(FinishBuildInstantly(id, !isFree));
    if (what == "CancelBuild") return Answer(CancelBuild(id));
    if (what == "Destroy") return Answer(Destroy(id));
    // A second stricter than FinishBuild: of 60 seconds begun at 0, this says no at 60, when
    // FinishBuild already succeeds, and yes at 61.
    if (what == "IsComplete") return CheckBuildCompletion(id) ? "yes" : "no";
    if (what == "TimeLeft") return Number(CalculateBuildRemainingTime(id, number));
    if (what == "CreatePrice") return Number(CalculateCreatePremiumCost("HOUSE"));
    if (what == "BuildPrice") return Number(CalculateBuildPremiumCost(id, number));
    if (what == "FinishPrice") return Number(CalculateFinishPremiumCost(id, number));
    if (what == "Produce") return Number(ProduceResources(id));
    // Here the player's stock takes up room as well: with 70 gold and a store for 60 the answer is
    // -10, and nothing is stored.
    if (what == "ProduceCombined") return Number(ProduceCombinedResources(id));
    if (what == "Collect") return Number(CollectResources(id));
    // Answers with what was really removed: from 100 stored, Remove(40) gives 40 and then
    // Remove(100) gives 60. A negative number removes nothing.
    if (what == "Remove") return Number(RemoveResources(id, number));
    // Moves the clock to now without producing. A mine of 10 an hour restarted at 1800 gives 0
    // there and 1 at 2160, 360 seconds later.
    if (what == "RestartProduction") return Answer(UpdateLastProductionTime(id));
    if (what == "Boost") return Answer(BoostProduction(id));
    // Also ends a boost that has run out, and that matters for the order of words: at 3601 Boost
    // is still refused after a boost of 3600 seconds, but succeeds once IsBoosted has said no.
    if (what == "IsBoosted") return UpdateBoostState(id) ? "yes" : "no";
    if (what == "BoostLeft") return Number(CalculateRemainingBoostTime(id));
    // Counts finished levels only. A new house adds nothing until FinishBuild, and during an
    // upgrade the store of the old level, 60 in the story, still counts.
    if (what == "capacity") return Number(CalculateMaxCapacity("gold"));
    if (what == "waiting") return Number(CalculateCurrentAmount("gold"));
    if (what == "houses") return Number(QuantityOf("HOUSE"));
    if (what == "spend") return resources.Spend("gold", number) ? "yes" : "no";
    if (what == "code") return Number(lastOperation->errorCode);
    if (what == "xp") return Number(lastOperation->xp);
    if (what == "record") {
      std::string text;
      for (std::size_t i = 0; i < lastOperation->resources.size(); ++i) {
        // Resources and amounts are parallel lists, joined here by index to text such as
        // "wood:100,gold:10".
        text += (i ? "," : "") + lastOperation->resources[i] + ":" +
                std::to_string(lastOperation->amounts[i]);
      }
      return text;
    }
    // Tried after the commands, so a resource with the name of one of them could not be asked for.
    if (resources.GetDefinition(what)) return Number(resources.Get(what));
    const kernel::BuildingDynamicModel* house = GetData(id);
    // The answer for a house that was refused, cancelled or destroyed, as in "b.level=none".
    if (!house) return "none";
    // A plus marks a level under construction. A new house starts below level 0, so it reads "-1+"
    // until it is finished, while an upgrade from 0 reads "0+".
    if (what == "level") return Number(house->level) + (house->bIsBuilding ? "+" : "");
    if (what == "stored") return Number(house->storedResources);
    if (what == "clock") return Number(house->lastProductionTime);
    // Matches no expected value in the table, so a misspelt word fails its story instead of being
    // passed over.
    return "unknown word";
  }
};

struct Story {
  const char* name;
  // JSON with the fields that differ from the default in AddTemplate; "{}" keeps the free,
  // immediate house with three levels.
  const char* house;
  const char* purse;  // "wood:150 gold:15"
  const char* story;
};

// Each level costs 1 + 5 + 4 = 10 gems when built at once, for wood, gold and time. Finishing
// right after the start costs 4, for the 40 seconds alone, and nothing once they are over.
constexpr const char* kWoodAndGold = R"({"build_duration": [40, 40, 40],
    "build_resource_1": ["wood", "wood", "wood"], "build_cost_1": [100, 100, 100],
    "build_resource_2": ["gold", "gold", "gold"], "build_cost_2": [1000, 1000, 1000]})";
// The wood of both levels adds up to 300. The upgrade takes 20 seconds, so after half of it the 10
// left cost 1 gem. The last level takes no time, and its builder is back at once.
constexpr const char* kWithBuilder =
    R"({"build_duration": [10, 20, 0], "worker_required": "builder",
    "build_resource_1": ["wood", "wood", "none"], "build_cost_1": [100, 200, 0]})";
// Gives 5 in 1800 seconds. The four hours from 3600 to 18000 would give 40, but the store stops at
// 20.
constexpr const char* kMine = R"({"resource_production": [10], "resource_storage": [20]})";
// One unit takes 1800 seconds. At 2700 one is produced and the clock is set to 1800, not 2700, so
// the half unit isn't lost and the second is ready at 3600.
constexpr const char* kSlowMine = R"({"resource_production": [2], "resource_storage": [10]})";

// The codes in refusals recur: 201 means that a resource is lacking, 205 that the main building is
// too low, 206 that no more houses of the kind are allowed, 207 that there is no such level, and
// 217 that no builder is free. 216 covers both building while a construction runs and finishing or
// cancelling when none does. 202 comes when it is too early, as for FinishBuild at 30 of 60
// seconds.
const Story kStories[] = {
    // In time
    {"a level without a duration is there at once",
     R"({"build_resource_1": ["wood", "wood"], "build_cost_1": [100, 100],
         "build_resource_2": ["gold", "gold"], "build_cost_2": [10, 10],
         "build_duration": [0, 10]})",
     "wood:250 gold:25",
     "Create=yes level=0 record=wood:100,gold:10 xp=0 wood=150 gold=15 FinishBuild=no216 "
     "Build(1)=yes level=0+ wood=50 gold=5 @10 FinishBuild=yes level=1 wood=50"},
    {"a construction ends on its last second", R"({"build_duration": [60, 60]})", "",
     "Create=yes level=-1+ TimeLeft(0)=60 FinishBuild=no202 @30 FinishBuild=no202 TimeLeft(0)=30 "
     "@60 IsComplete=no TimeLeft(0)=0 @61 IsComplete=yes @60 FinishBuild=yes xp=1 record= level=0 "
     "@90 FinishBuild=no216 Build(1)=yes Build(1)=no216 @150 FinishBuild=yes xp=2"},
    {"only so many fit beside the main building", R"({"max_per_main_building_level": [2]})", "",
     "a.Create=yes b.Create=yes c.Create=no206 houses=2 a.Create=no215 a.Destroy=yes c.Create=yes"},
    {"the main building opens levels", R"({"main_building_requeriment": [0, 1]})", "",
     "Create=yes Build(1)=no205 BuildInstantly(1)=no205 m.Build(1)=yes Build(1)=yes Build(2)=yes"},
    {"the last level is the last", "{}", "",
     "Create=yes Build(1)=yes BuildInstantly(2)=yes Build(3)=no207 BuildInstantly(3)=no207 level=2 "
     "Build(-1)=no207 BuildInstantly(-1)=no207"},
    {"a builder is held while something is built", kWithBuilder, "wood:300 builder:1",
     "Create=yes wood=200 builder=0 b.Create=no217 @10 FinishBuild=yes builder=1 Build(1)=yes "
     "wood=0 builder=0 @30 FinishBuild=yes builder=1 Build(2)=yes level=2 builder=1"},
    {"nothing is taken from who lacks something", kWithBuilder, "wood:100 builder:1",
     "Create=yes @10 FinishBuild=yes Build(1)=no201 builder=1 wood=0 b.Create=no201 b.level=none"},
    {"what is free still needs a builder", kWithBuilder, "wood:300 builder:1 gems:2",
     "free.Create=yes record=wood:100,none:0 wood=300 builder=0 @10 FinishBuild=yes builder=1 "
     "free.Build(1)=yes record= builder=0 wood=300 @30 FinishBuild=yes builder=1"},
    {"both costs may be of one resource",
     R"({"build_resource_1": ["wood"], "build_cost_1": [100],
         "build_resource_2": ["wood"], "build_cost_2": [100]})",
     "wood:150", "Create=no201 wood=150"},

    // At once
    {"gems pay for time and costs", kWoodAndGold, "gems:10 wood:100 gold:1000",
     "CreatePrice=10 CreateInstantly=yes record=gems:10 xp=0 level=0 gems=0 wood=100 gold=1000 "
     "BuildInstantly(1)=no201 level=0"},
    {"too few gems build nothing", kWoodAndGold, "gems:5 wood:100 gold:1000",
     "CreateInstantly=no201 level=none houses=0 gems=5 wood=100"},
    {"paid in turns", kWoodAndGold, "gems:10 wood:100 gold:1000",
     "Create=yes gems=10 wood=0 BuildInstantly(1)=no216 @40 FinishBuild=yes BuildInstantly(1)=yes "
     "record=gems:10 xp=2 level=1 gems=0"},
    {"the level only chooses the price", R"({"build_duration": [10], "build_cost_1": [100],
                                              "build_resource_1": ["wood"]})",
     "gems:500", "CreateInstantly=yes gems=498 BuildInstantly(0)=yes gems=496 level=1"},
    {"a level past the last has the last one's price", kWoodAndGold, "",
     "free.CreateInstantly=yes record=gems:10 BuildPrice(9)=10 free.BuildInstantly(1)=yes "
     "record=gems:0 gems=0"},
    {"what is done at once needs no builder", kWithBuilder, "gems:99 builder:1",
     "CreateInstantly=yes builder=1 free.Build(1)=yes builder=0 b.CreateInstantly=yes builder=0 "
     "b.BuildInstantly(1)=yes b.BuildInstantly(2)=yes builder=0 FinishBuildInstantly=yes "
     "builder=1"},
    {"gems pay for the time left", kWithBuilder, "wood:300 builder:1 gems:4",
     "Create=yes @10 FinishBuild=yes Build(1)=yes @20 FinishPrice(1)=1 FinishBuildInstantly=yes "
     "record=gems:1 xp=2 gems=3 builder=1 level=1 FinishBuildInstantly=no216 gems=3"},
    {"what is overdue costs nothing", kWoodAndGold, "",
     "free.Create=yes FinishBuildInstantly=no201 @41 FinishBuildInstantly=yes level=0"},
    {"a free finish still names its price", kWoodAndGold, "gems:9",
     "free.Create=yes free.FinishBuildInstantly=yes record=gems:4 gems=9"},

    // Cancelled
    {"a cancelled upgrade gives all back", kWoodAndGold, "wood:200 gold:2000",
     "Create=yes @40 FinishBuild=yes Build(1)=yes wood=0 CancelBuild=yes "
     "record=wood:100,gold:1000 level=0 wood=100 gold=1000 CancelBuild=no216 wood=100"},
    {"a cancelled house is gone, also a free one", kWithBuilder, "builder:1",
     "free.Create=yes builder=0 CancelBuild=yes level=none houses=0 wood=100 builder=1 "
     "Create=yes Destroy=yes builder=0 houses=0 Destroy=no213"},

    // Production
    {"a store of its own fills up", kMine, "",
     "Create=yes Produce=0 record=gold:0 @1800 Produce=5 record=gold:10 waiting=5 Collect=5 "
     "record=gold:5 @3600 Produce=5 Collect=5 @18000 Produce=20 Collect=20 clock=18000 gold=30 "
     "@18360 Produce=1 ProduceCombined=0 code=202"},
    {"parts of a unit are kept", kSlowMine, "",
     "Create=yes @2700 Produce=1 clock=1800 @3600 Produce=1"},
    {"a full store doesn't turn its clock back",
     R"({"resource_production": [7200], "resource_storage": [250]})", "",
     "Create=yes @125 Produce=250 clock=125 @126 Produce=0 clock=125 Produce=0 Produce=0 clock=125 "
     "Remove(250)=250 Produce=2 stored=2"},
    {"the player's stock takes up room",
     R"({"resource_production": [2], "resource_storage": [5], "produce_when_full": false})",
     "gold:5",
     "Create=yes ProduceCombined=0 record=gold:2 @1800 ProduceCombined=0 record=gold:0 "
     "spend(5)=yes ProduceCombined=1 code=200 record=gold:1 Collect=1 @3600 ProduceCombined=1 "
     "Collect=1 @18000 ProduceCombined=3 Collect=3 clock=18000 gold=5 Produce=0 code=202"},
    {"collecting from a full town restarts its clock",
     R"({"resource_production": [30], "resource_storage": [60], "produce_when_full": false})",
     "gold:60",
     "Create=yes @3600 ProduceCombined=0 Collect=0 clock=3600 spend(3)=yes ProduceCombined=0 "
     "@3720 ProduceCombined=1"},
    {"more than fits is no production",
     R"({"resource_production": [30], "resource_storage": [60], "produce_when_full": false})",
     "gold:70", "Create=yes @3600 ProduceCombined=-10 stored=0"},
    {"nothing is produced while something is built",
     R"({"build_duration": [60, 60], "resource_production": [60, 120],
         "resource_storage": [60, 60]})",
     "gems:9",
     "Create=yes @30 Produce=0 code=216 FinishBuildInstantly=yes Produce=0 @1830 Produce=30 "
     "stored=30 @2430 Build(1)=yes stored=40 @2460 Produce=0 code=216 CancelBuild=yes "
     "clock=2460 @2520 BuildInstantly(1)=yes stored=41 clock=2520"},
    {"production begins when it is told to", kMine, "",
     "Create=yes @1800 RestartProduction=yes record=gold:10 Produce=0 @2160 Produce=1"},
    {"what is no mine produces nothing", "{}", "",
     "Create=yes Produce=0 code=212 "
     "RestartProduction=no212"},
    {"finished stores hold something",
     R"({"build_duration": [60, 60], "resource_production": [0, 0],
         "resource_storage": [60, 120]})",
     "gems:9",
     "Create=yes capacity=0 @60 FinishBuild=yes capacity=60 Build(1)=yes capacity=60 "
     "@120 FinishBuild=yes capacity=120"},
    {"what is removed is gone", R"({"resource_production": [100], "resource_storage": [100]})", "",
     "Create=yes @3600 Produce=100 Remove(40)=40 record=gold:-40 Remove(100)=60 record=gold:-60 "
     "Remove(5)=0 Produce=0 gold=0"},
    {"nothing is removed below zero", kMine, "",
     "Create=yes @3600 Produce=10 Remove(-5)=0 stored=10"},

    // Boosts
    {"a boost ends after its last second",
     R"({"resource_production": [10], "resource_storage": [99], "boost_duration": 3600,
         "boost_factor": 2})",
     "gems:12",
     "Create=yes Boost=yes record=gems:5 gems=7 Boost=no202 @1800 BoostLeft=1800 @3600 "
     "IsBoosted=yes Produce=20 @3601 Boost=no202 IsBoosted=no BoostLeft=0 Boost=yes gems=2 "
     "@3602 Build(1)=yes IsBoosted=no Boost=no201 gems=2"},
};

TEST(Buildings, FollowTheirRules) {
  for (const Story& one : kStories) {
    SCOPED_TRACE(one.name);
    // A new Town for each story, so no houses, resources or time carry over from the one before.
    Town town(one.house);
    std::istringstream purse(one.purse);
    for (std::string entry; purse >> entry;) {
      std::size_t colon = entry.find(':');
      // Filled after the main building stands, so the purse is exactly what the story starts with.
      town.resources.Set(entry.substr(0, colon), std::stoi(entry.substr(colon + 1)));
    }
    town.Play(one.story);
  }
}

// Many small collections must add up to the same as one large one. At 60 an hour, 7 seconds bring
// about 0.12, so a fraction dropped at each step would leave nothing of the 600. The expected
// number is hourly * boost * duration / 3600: 7200 an hour, doubled, over 60 seconds make 240.
TEST(Buildings, GiveNoMoreAndNoLessWhenTheyAreCollectedOften) {
  const struct {
    int hourly, boost;      // of a boost over the whole time; 1: none
    int seconds, duration;  // between two collections, and altogether
    int expected;
  } kCases[] = {{60, 1, 7, 36000, 600}, {60, 1, 1, 36000, 600}, {60, 3, 30, 600, 30},
                {7, 1, 13, 36000, 70},  {7200, 2, 1, 60, 240},  {50, 1, 71, 7200, 100}};
  for (auto [hourly, boost, seconds, duration, expected] : kCases) {
    for (bool hasStore : {true, false}) {
      Value house;
      house.Set("resource_production", Value::List{hourly});
      // Far above any expected total, so the limit of the store doesn't cut the result.
      house.Set("resource_storage", Value::List{100'000});
      house.Set("boost_duration", boost > 1 ? duration : 0);
      house.Set("boost_factor", boost);
      // Decides which kind of production ProduceByKind uses; the total must be the same for both.
      house.Set("produce_when_full", hasStore);
      Town town(ToJson(house));
      town.Create("a", "HOUSE");
      int collected = 0;
      for (int time = 0; time < duration;) {
        // The last step may be shorter, so that the loop ends exactly at the duration: steps of 7
        // reach 35994, and the last one adds 6 to make 36000.
        town.UpdateTime(time = std::min(time + seconds, duration));
        town.ProduceByKind("a");
        collected += town.CollectResources("a");
      }
      EXPECT_EQ(collected, expected) << hourly << " every " << seconds << " s";
    }
  }
}

// Checks the formulas at 10 an hour and a boost factor of 2, so a boosted hour brings 10 extra and
// 20 in all. From 1800 to 9000 two hours pass, worth 20; the boost until 3600 covers half an hour
// of them and adds 5, which makes 25. Fractions are kept here: one second past the boost adds
// 1/360.
TEST(Buildings, ProductionIsCountedInHours) {
  struct Case {
    int last, boostStart, boostEnd, now;
    // What the boost adds, and the total with it.
    double extra, all;
  };
  for (const Case& one : std::initializer_list<Case>{{0, 0, 3600, 3600, 10, 20},
                                                     {0, 0, 3600, 1800, 5, 10},
                                                     {1800, 0, 3600, 2160, 1, 2},
                                                     {1800, 0, 3600, 9000, 5, 25},
                                                     {0, 0, 3600, 3601, 10, 20 + 1 / 360.0},
                                                     {4000, 0, 3600, 7600, 0, 10},
                                                     {0, 7200, 10800, 3600, 0, 10},
                                                     {0, 1800, 3600, 1800, 0, 5},
                                                     {0, 1800, 3600, 3600, 5, 15},
                                                     {1800, 1800, 3600, 7200, 5, 20},
                                                     {0, 0, 0, 0, 0, 0}}) {
    SCOPED_TRACE(one.now);
    // The table names the end of the boost, as it is easier to read, but the formulas take its
    // length.
    int duration = one.boostEnd - one.boostStart;
    EXPECT_NEAR(CalculateBoostedProduction(10, one.last, one.boostStart, duration, 2, one.now),
                one.extra, 1e-9);
    EXPECT_NEAR(CalculateProduction(10, one.last, one.boostStart, duration, 2, one.now), one.all,
                1e-9);
    // Regular production ignores the boost, so it must be what remains of the total without the
    // extra.
    EXPECT_NEAR(CalculateRegularProduction(10, one.last, one.now), one.all - one.extra, 1e-9);
  }
}

TEST(Buildings, ARefusalSaysWhyAndChangesNothing) {
  // Needs a builder, and none is in the resources, so even the last case with a valid id and
  // template is refused.
  Town town(R"({"worker_required": "builder"})");
  // Two ways to spoil a definition: a negative duration, and lists without an entry for the first
  // level.
  town.AddTemplate("BROKEN", R"({"build_duration": [-1]})");
  town.AddTemplate("EMPTY", R"({"build_duration": [], "build_cost_1": []})");
  // Put straight into the data, because Create would refuse a template that doesn't exist. It
  // serves as the id in use and, further down, as a house whose template is missing.
  town.buildings_data["LOST"] = std::make_shared<kernel::BuildingDynamicModel>(
      kernel::BuildingDynamicModel{.id = "LOST", .templateId = "GONE"});
  // A time other than 0 shows that the record takes it from the town.
  town.UpdateTime(7);
  struct Case {
    const char *id, *type;
    int code;
    const char *message, *namedId, *namedType;
  };
  for (const Case& one : std::initializer_list<Case>{
           {"123", "HOUSE", ErrorCodes::BuildingsInvalidId,
            "Id 123 is not valid for new buildings. It should contain at least a letter.", "123",
            ""},
           {"", "HOUSE", ErrorCodes::BuildingsInvalidId,
            "Id  is not valid for new buildings. It should contain at least a letter.", "", ""},
           {"LOST", "HOUSE", ErrorCodes::BuildingUsedId,
            "Id LOST is already in use by another building. Use unique Ids.", "LOST", ""},
           {"a", "TENT", ErrorCodes::BuildingsInvalidTemplateId, "Missing template with id TENT",
            "", "TENT"},
           {"a", "BROKEN", ErrorCodes::BuildingsInvalidDefinition,
            "Building construction definition with template BROKEN is invalid.", "a", "BROKEN"},
           {"a", "EMPTY", ErrorCodes::BuildingsInvalidDefinition,
            "Building construction definition with template EMPTY is invalid.", "a", "EMPTY"},
           {"a", "HOUSE", ErrorCodes::BuildingsWorkerNotAvailable,
            "Building a with template HOUSE needs a worker but there is none available.", "a",
            "HOUSE"}}) {
    EXPECT_FALSE(town.Create(one.id, one.type));
    // Compares the whole record, so the fields left at their defaults are checked as well. A bad
    // id names only the id, a missing template only the template, and later checks name both.
    BuildingOperationRecord expected;
    expected.time = 7;
    expected.errorCode = one.code;
    expected.message = one.message;
    expected.buildingDataId = one.namedId;
    expected.buildingTemplateId = one.namedType;
    EXPECT_EQ(town.lastOperation, expected) << one.message << "\n" << town.lastOperation->message;
    // The refused house must not be counted; LOST belongs to another template and doesn't disturb
    // this.
    EXPECT_EQ(town.QuantityOf(one.type), 0);
  }
  // Questions about a price leave a record too: -1 marks the failure, and the message gives the
  // reason.
  EXPECT_EQ(town.CalculateBuildPremiumCost("LOST", 0), -1);
  EXPECT_EQ(town.lastOperation->message, "Missing template with id GONE");
  EXPECT_EQ(town.lastOperation->buildingDataId, "");
  EXPECT_EQ(town.CalculateFinishPremiumCost("a", 0), -1);
  EXPECT_EQ(town.lastOperation->message, "Missing instance with id a");

  town.Clear();
  EXPECT_FALSE(town.GetTemplate("HOUSE") || town.GetData("MAIN_BUILDING"));
  // Brings back only the house, so Create now fails for want of a main building and not for its
  // own definition.
  town.Init(R"([{"id": "HOUSE", "worker_required": "none", "build_cost_1": [0],
                 "build_duration": [0]}])");
  EXPECT_EQ(town.TemplatesList(), "[HOUSE,]");
  EXPECT_FALSE(town.Create("a", "HOUSE"));
  EXPECT_EQ(town.lastOperation->errorCode, ErrorCodes::BuildingsMainBuildingMissing);
}

// A house that produces builders limits with its store how many may work at once, here 2, even
// though the player owns 3.
TEST(Buildings, HousesLimitTheirBuilders) {
  Town town(R"({"resource_produced": ["builder"], "resource_storage": [2]})");
  town.AddTemplate("TOWER", R"({"build_duration": [9], "worker_required": "builder"})");
  town.resources.Set("builder", 3);
  town.Play("a.Create=yes");
  // The towers take 9 seconds and the time stays at 0, so each of them holds its builder to the
  // end of the test.
  EXPECT_TRUE(town.Create("x", "TOWER"));
  EXPECT_TRUE(town.IsWorkerAvailable("builder", true));
  EXPECT_TRUE(town.Create("y", "TOWER"));
  // Without the flag only the stock counts, and one of the 3 builders is left. With it the limit
  // counts too, and 2 of 2 are at work.
  EXPECT_TRUE(town.IsWorkerAvailable("builder"));
  EXPECT_FALSE(town.IsWorkerAvailable("builder", true));
  EXPECT_EQ(town.lastOperation->errorCode, ErrorCodes::BuildingsMaxWorkersUsed);
  EXPECT_EQ(town.lastOperation->message,
            "There are 2/2 workers being used, so no more workers can be used. (Workers in "
            "resources = 1");
}

}  // namespace
}  // namespace ambervine::rules
