/*
 * Checks the game's data tables against one another, so that ids, parallel lists, prices and texts
 * agree. The first fixture loads the tables into the engine's static model; its tests walk the
 * rows and hand conditions to Expect, and the destructor reports the gathered faults in one go.
 * The second fixture adds the cities: it follows requirements recursively to get the bill for a
 * dish, and from that judges the order of dishes and their ingredients. Its Visit has to come
 * before Stations, BillOf or CanGrow, which read the places it has stored.
 */
#include <algorithm>
#include <map>
#include <numeric>
#include <set>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "economy/data/economy_records.h"
#include "engine/assets/content.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "liveops/data/liveops_records.h"
#include "people/data/people_records.h"
#include "production/data/production_records.h"
#include "shell/data/game_static_model.h"
#include "world/city/city_static_model.h"
#include "zones/game/zone_data.h"

namespace ambervine {
namespace {

using economy::RequirementGameStaticModel;

/// What the player reaches for: one run names all that doesn't fit together.
class ProgressContent : public testing::Test {
 protected:
  ProgressContent() {
    Value tables = Value::Object();
    for (const std::string& file : engine.assets.List("game")) {
      // What follows the first slash names the table, so "game/cards" is set as "cards". A name
      // without a slash stays whole, as npos + 1 wraps round to 0.
      tables.Set(file.substr(file.find('/') + 1), LoadContent<Value>(engine.assets, file));
    }
    engine.Services().Install<shell::GameDataInstaller>();
    FillFromJson(ToJson(tables), Data());
  }
  // The fixture is destroyed while its test still counts as running, so a fault found here fails
  // that test. It has to be EXPECT: a fatal assertion returns from the function, which a
  // destructor doesn't allow.
  ~ProgressContent() override { EXPECT_THAT(faults, testing::IsEmpty()); }

  kernel::GameStaticModel& Data() { return engine.Services().Get<kernel::GameStaticModel>(); }
  // Row type and name are looked up together, so a caller has to name the type that belongs to the
  // table.
  template <class T>
  kernel::GameTable<T>& Rows(const char* name) {
    return engine.Services().Get<kernel::GameTable<T>>(std::string(name));
  }
  // Notes the fault and lets the test go on, so one run can name many. The caller isn't stopped
  // either: a pointer that was just found missing has to be guarded before it is read.
  void Expect(bool isGood, const std::string& fault) {
    if (!isGood) faults.push_back(fault);
  }
  // A text counts as missing when the lookup gives back the key itself.
  void ExpectText(const std::string& key, const std::string& sheet) {
    Expect(engine.texts.Get(key, sheet) != key, sheet + " lacks " + key);
  }

  Engine engine;
  std::vector<std::string> faults;
};

TEST_F(ProgressContent, QuestsCanBeDoneAndPaid) {
  for (const auto& [id, quest] : Data().quests) {
    // The number of checks sets the length for the other three goal lists, as entries at one index
    // belong to the same goal.
    std::size_t goals = quest->goal_check.size();
    Expect(goals > 0 && quest->goal_context.size() == goals &&
               quest->goal_parameter.size() == goals && quest->goal_value.size() == goals,
           id + " has lists of different lengths");
    Expect(!quest->reward_resource.empty() &&
               quest->reward_resource.size() == quest->reward_amount.size(),
           id + " has no reward");
    for (const std::string& resource : quest->reward_resource) {
      Expect(Data().resources.Get(resource), id + " pays the unknown " + resource);
    }
    // Without goals there is no entry 0 whose text could be looked up.
    if (goals == 0 || quest->description == "QUEST_REWARD") continue;
    // A goal of exactly 1 has a text of its own: parameter "SERVE" with value 1 is sought as
    // "SERVE_SINGLE", with value 5 as "SERVE".
    ExpectText(quest->goal_parameter[0] + (quest->goal_value[0] == 1 ? "_SINGLE" : ""), "QUESTS");
  }
  for (const auto& [id, group] : Data().questGroups) {
    for (const std::string& quest : group->quests) {
      Expect(Data().quests.Get(quest), id + " has the unknown quest " + quest);
    }
  }
}

TEST_F(ProgressContent, ResearchAndImprovementsAreWhole) {
  auto& research = Rows<economy::InvestigationGameStaticModel>("investigations");
  for (const auto& [id, row] : research) {
    // Tokens and money are listed by level, so both lists need the same length and at least one
    // entry.
    Expect(!row->tokenCost.empty() && row->tokenCost.size() == row->moneyCost.size(),
           id + " lacks a price for a level");
    Expect(row->bonusId.empty() || !row->bonus.empty(), id + " has a bonus without a value");
  }
  for (const char* table :
       {"zoneRequirements", "investigationRequirements", "productsRequirements"}) {
    for (const auto& [id, row] : Rows<RequirementGameStaticModel>(table)) {
      // Rows of another type pass at the first half; for "Research" the id has to lead to a row.
      Expect(row->type != "Research" || research.Get(row->requiredId),
             id + " wants the unknown research " + row->requiredId);
    }
  }
  for (const auto& [id, row] : Rows<economy::GameImprovementStaticModel>("improvements")) {
    std::size_t tiers = row->levels.size();
    Expect(tiers > 0 && row->cost.size() == tiers && row->costGrowth.size() == tiers &&
               row->bonus.size() == tiers,
           id + " has lists of different lengths");
    ExpectText(row->localizationKey + "_NAME", "IMPROVEMENTS");
  }
}

/// A dish is rows of many tables, and has its words in two sheets.
TEST_F(ProgressContent, DishesLackNothing) {
  auto& recipes = Rows<production::RecipeGameStaticModel>("recipes");
  auto& research = Rows<economy::InvestigationGameStaticModel>("investigations");
  // These are filled before the recipes are walked, as one recipe may depend on rows from several
  // tables. The last two hold owner and level in one string, such as "NIGIRI_HUMBLE 1", so that a
  // single lookup matches both.
  std::set<std::string> cooked, toOrder, needed, rewarded;
  for (const auto& [id, station] : Rows<production::ConverterGameStaticModel>("converters")) {
    for (const std::string& recipe : station->recipeIds) {
      Expect(recipes.Get(recipe), id + " has the unknown recipe " + recipe);
      cooked.insert(recipe);
      if (station->converterType == "ON_DEMAND") toOrder.insert(recipe);
    }
  }
  for (const char* table : {"productsRequirements", "investigationRequirements"}) {
    for (const auto& [id, row] : Rows<RequirementGameStaticModel>(table)) {
      needed.insert(row->ownerId + " " + std::to_string(row->level));
    }
  }
  for (const auto& [id, row] : Rows<economy::GameLevelingRewardsStaticModel>("levelingRewards")) {
    rewarded.insert(row->targetId + " " + std::to_string(row->level));
  }
  for (const auto& [id, recipe] : recipes) {
    const std::string& dish = recipe->output;
    const auto* item = Rows<production::ItemGameStaticModel>("kitchenItems").Get(dish);
    Expect(cooked.contains(id), "no station cooks " + id);
    Expect(item, id + " makes the unknown " + dish);
    // Without an item there are no words or stars to look for. What no ON_DEMAND station cooks
    // isn't ordered by guests, so the checks below don't concern it.
    if (!item || !toOrder.contains(id)) continue;
    ExpectText(item->localization + "_NAME", "PRODUCTS");
    // A recipe that names a research for its unlocking also needs a requirement row for its dish
    // at level 1; the research id alone isn't taken as enough.
    Expect(recipe->unlockInvestigation.empty() || needed.contains(dish + " 1"),
           dish + " is open from the start");
    for (const auto& [level, row] : Rows<people::GameLevelingOrderStaticModel>("levelingOrders")) {
      Expect(std::ranges::count(row->products, dish) > 0, level + " lacks " + dish);
    }
    const std::string& star = item->qualityInvestigation;
    if (star.empty()) continue;
    Expect(research.Get(star), dish + " has the unknown research " + star);
    ExpectText(star + "_NAME", "INVESTIGATIONS");
    // Levels are counted from 1, as in the requirement and reward rows: three thresholds ask for
    // "X 1", "X 2" and "X 3" in both sets.
    for (std::size_t level = 1; level <= item->qualityThresholds.size(); ++level) {
      const std::string name = star + " " + std::to_string(level);
      Expect(needed.contains(name), name + " needs nothing");
      Expect(rewarded.contains(name), name + " brings no experience");
    }
  }
}

TEST_F(ProgressContent, LevelsAndCardsLackNothing) {
  auto& levels = Rows<economy::GamePlayerLevelStaticModel>("playerLevels");
  // The number of rows sets the highest level expected. With three rows, USER_LEVEL_1 to
  // USER_LEVEL_3 have to be there; were one of them called USER_LEVEL_5, its proper place would be
  // reported as a gap.
  for (std::size_t level = 1; level <= levels.size(); ++level) {
    Expect(levels.Get("USER_LEVEL_" + std::to_string(level)),
           "there is no level " + std::to_string(level));
  }
  auto& entities = Rows<economy::AmbervineGameTokenEntityStaticModel>("tokenEntities");
  for (const auto& [id, card] : Rows<economy::CardGameStaticModel>("cards")) {
    const auto* entity = entities.Get(card->tokenEntityId);
    Expect(entity && entity->MaxLevel() > 0, id + " has no tokens");
    Expect(!card->bonusValue.empty(), id + " has no bonus");
  }
}

TEST_F(ProgressContent, EachDailyRewardCanBeReachedAndGiven) {
  EXPECT_TRUE(Data().GetConfiguration()->video_ads_enabled);
  auto& rewards = Rows<liveops::GameVideoPathStaticModel>("videoPaths");
  std::set<int> steps;
  // Steps are gathered in a pass of their own, since a reward's predecessor may come later in the
  // table.
  for (const auto& [id, reward] : rewards) steps.insert(reward->step);
  for (const auto& [id, reward] : rewards) {
    Expect(reward->id == id, id + " has the id " + reward->id);
    // Step 1 opens the path, and a later step needs one just before it. Of the steps 1, 2 and 4
    // the last is reported, as there is no 3.
    Expect(reward->step == 1 || steps.contains(reward->step - 1), id + " is never reached");
    Expect(reward->weight > 0 && reward->rewardValue > 0, id + " is never drawn or empty");
    Expect(std::set<std::string>{"Money", "Gems", "ResearchTokens", "MoneyBoost", "CropsBoost",
                                 "FishBoost", "KitchenBoost"}
               .contains(reward->rewardType),
           id + " gives the unknown " + reward->rewardType);
  }
  // Rewards may share a step, so distinct steps are counted. As the check above links each one
  // back to step 1, five of them have to be 1 to 5.
  EXPECT_EQ(steps.size(), 5u);
}

TEST_F(ProgressContent, ChestsHaveCardsAndCostMoreThanSpareOnesPay) {
  auto& entities = Rows<economy::AmbervineGameTokenEntityStaticModel>("tokenEntities");
  auto& cards = Rows<economy::CardGameStaticModel>("cards");
  for (const auto& [id, row] : Data().spins) {
    // The cast is to a reference, so a row of another type throws std::bad_cast and ends the test
    // there, with no entry in the faults.
    const auto& chest = dynamic_cast<const shell::AmbervineSpinGameStaticModel&>(*row);
    ExpectText(chest.localizationKey, "UI");
    Expect(chest.cardsAmount > 0 && chest.raritiesProbability.size() == 4, id + " gives nothing");
    const bool isSold = !chest.store_location.empty() && !chest.freeLaunch;
    // The price has to exceed the number of cards: a chest with 10 cards is reported at a price of
    // 10 and passes at 11. Chests without a place in the store, or with a free launch, are exempt.
    Expect(!isSold || chest.amount > chest.cardsAmount, id + " pays");
    for (const char* rarity : {"COMMON", "RARE", "EPIC", "LEGENDARY"}) {
      // One card of the rarity is enough, if its token entity exists and is of a type that this
      // chest holds.
      bool hasCard = std::ranges::any_of(cards, [&](const auto& card) {
        const auto* entity = entities.Get(card.second->tokenEntityId);
        return card.second->rarity == rarity && entity &&
               std::ranges::count(chest.tokenType, entity->type) > 0;
      });
      Expect(hasCard, id + " has no " + rarity + " cards");
    }
  }
}

TEST_F(ProgressContent, FestivalsHaveAGoalForEachPrize) {
  auto& rewards = Rows<liveops::RotatingEventRewardGameStaticModel>("rotatingEventsRewards");
  for (const auto& [id, event] : Rows<liveops::RotatingEventGameStaticModel>("rotatingEvents")) {
    Expect(!event->rewards.empty() && event->rewards.size() == event->goalsNames.size() &&
               event->rewards.size() == event->goalsValues.size(),
           id + " has lists of different lengths");
    // Equal neighbours count as sorted: 10, 10, 20 passes, while 20, 10 is reported.
    Expect(std::ranges::is_sorted(event->goalsValues), id + " has goals out of order");
    const auto* city = Rows<world::CityStaticModel>("cities").Get(event->cityId);
    Expect(city && city->isEvent, id + " has no city");
    for (const std::string& reward : event->rewards) {
      const auto* row = rewards.Get(reward);
      // A custom prize names a row of the spins and is given exactly once. Other prizes name a
      // resource and may have any amount above 0.
      const bool isBox = row && row->type == liveops::eRotatingEventRewardType::CUSTOM;
      Expect(row && row->amount > 0 &&
                 (isBox ? row->amount == 1 && Data().spins.Get(row->internalID)
                        : Data().resources.Get(row->internalID) != nullptr),
             id + " has no prize " + reward);
    }
  }
}

/// What can be cooked in a city, and what has to be paid for that.
class MenuContent : public ProgressContent {
 protected:
  /// Levels of places, and research, each with its price.
  using Bill = std::map<std::pair<std::string, int>, double>;

  // The places of the city visited before are dropped first; otherwise they would still yield
  // stations and prices.
  void Visit(const std::string& city) {
    _places.clear();
    AddPlaces(LoadContent<Value>(engine.assets, "cities/" + city), "");
  }
  /// The stations of the city where guests' orders are cooked.
  std::vector<const production::ConverterGameStaticModel*> Stations() {
    // The pointers lead into the converters table, which keeps the rows; the caller doesn't own
    // them. Stations come in the order of that table.
    std::vector<const production::ConverterGameStaticModel*> stations;
    for (const auto& [id, station] : Rows<production::ConverterGameStaticModel>("converters")) {
      if (_places.contains(id) && station->converterType == "ON_DEMAND") {
        stations.push_back(station.get());
      }
    }
    return stations;
  }
  // An unknown id gives an empty recipe that lasts as long as the program, so callers may keep the
  // reference. DishesLackNothing is the test that reports such ids.
  const production::RecipeGameStaticModel& Recipe(const std::string& id) {
    static const production::RecipeGameStaticModel unknown;
    const auto* recipe = Rows<production::RecipeGameStaticModel>("recipes").Get(id);
    return recipe ? *recipe : unknown;
  }
  // Adds up the station's first level, then what the dish and its ingredients require at level 1.
  // Keys are pairs of id and level, so what several of them need is on the bill once.
  Bill BillOf(const std::string& stationId, const production::RecipeGameStaticModel& recipe) {
    Bill bill;
    AddPlace(stationId, 1, bill);
    AddNeeds(recipe.output, 1, bill);
    for (const std::string& item : recipe.ingredients) AddNeeds(item, 1, bill);
    return bill;
  }
  /// Whether the bill has a place of the city where that grows, or a first harvest of it.
  bool CanGrow(const production::CropGameStaticModel& crop, const std::string& dish,
               const Bill& bill) {
    const auto needs = Needs(dish, 1);
    bool wasGrown = std::ranges::any_of(needs, [&](const RequirementGameStaticModel* need) {
      return need->requiredId == "COLLECT_RAW_MATERIALS_" + crop.id;
    });
    // The bill also holds research, which isn't among the places; hence the check against end()
    // before the zone type is read.
    return wasGrown || crop.id == "RICE" || std::ranges::any_of(bill, [&](const auto& paid) {
             auto place = _places.find(paid.first.first);
             return place != _places.end() && place->second.row->zoneType == crop.patchType;
           });
  }

 private:
  struct Place {
    const zones::AmbervineZoneStaticModel* row;
    std::string parent;
  };

  void AddPlaces(const Value& around, const std::string& parent) {
    for (const Value& zone : around["zones"].Items()) {
      std::string id = zone["id"].AsText();
      // The template picks the row while the place keeps its own id, so several places can share
      // one row.
      const auto* row =
          Rows<zones::AmbervineZoneStaticModel>("zones").Get(zone["templateId"].AsText(id));
      if (row) _places[id] = {row, parent};
      // The zones within are walked even if this one has no row. A climb through the parents then
      // ends here, as AddPlace doesn't find it.
      AddPlaces(zone, id);
    }
  }
  // Matches the exact level: what level 3 needs doesn't include the needs of levels 1 and 2, which
  // AddPlace asks for one by one.
  std::vector<const RequirementGameStaticModel*> Needs(const std::string& owner, int level) {
    std::vector<const RequirementGameStaticModel*> needs;
    for (const char* table :
         {"zoneRequirements", "investigationRequirements", "productsRequirements"}) {
      for (const auto& [id, row] : Rows<RequirementGameStaticModel>(table)) {
        if (row->ownerId == owner && row->level == level) needs.push_back(row.get());
      }
    }
    return needs;
  }
  // Requirements of other types add nothing to the bill.
  void AddNeeds(const std::string& owner, int level, Bill& bill) {
    for (const RequirementGameStaticModel* need : Needs(owner, level)) {
      if (need->type == "Zone") AddPlace(need->requiredId, need->requiredLevel, bill);
      if (need->type == "Research") AddResearch(need->requiredId, bill);
    }
  }
  /// Places of other cities cost nothing here.
  void AddPlace(const std::string& id, int level, Bill& bill) {
    auto place = _places.find(id);
    if (place == _places.end()) return;
    // A place stands within another, whose first level has to be paid too. The climb ends at a
    // parent that isn't among the places.
    AddPlace(place->second.parent, 1, bill);
    // Levels are bought in turn, so level 3 puts the prices of 1, 2 and 3 on the bill, with the
    // needs of each.
    for (int each = 1; each <= level; ++each) {
      double price =
          static_cast<double>(zones::GetValueFromArray(place->second.row->buildCost, each));
      // Needs are followed just when the entry is new. That keeps shared needs from being counted
      // twice, and ends the recursion when requirements lead back to one another.
      if (bill.try_emplace({id, each}, price).second) AddNeeds(id, each, bill);
    }
  }
  // Research enters the bill with the money for its first level; tokens aren't counted.
  void AddResearch(const std::string& id, Bill& bill) {
    const auto* row = Rows<economy::InvestigationGameStaticModel>("investigations").Get(id);
    if (bill.try_emplace({id, 1}, row->moneyCost.front()).second) AddNeeds(id, 1, bill);
  }

  std::map<std::string, Place> _places;
};

constexpr const char* kCities[] = {"VANTRY_01", "PELLAVY_02", "LOMERRY_03"};

/// Research shows a station's dishes up to the first that is locked.
TEST_F(MenuContent, ListsDishesAsTheyOpen) {
  for (const char* city : kCities) {
    Visit(city);
    for (const auto* station : Stations()) {
      double before = 0;
      for (const std::string& id : station->recipeIds) {
        double price = 0;
        for (const auto& [what, cost] : BillOf(station->id, Recipe(id))) price += cost;
        // Bills may stay equal but not fall along the list. With 0, 50 and 40 the third dish is
        // reported: it is cheaper to open than the second, yet hidden behind it.
        Expect(price >= before, station->id + " lists " + id + " too late");
        // Kept even after a fault, so that the next dish is compared with its neighbour and not
        // with the dearest so far.
        before = price;
      }
    }
  }
}

/// Else guests wait for what nobody can cook.
TEST_F(MenuContent, OpensDishesWhenWhatTheyAreMadeOfCanGrow) {
  auto& crops = Rows<production::CropGameStaticModel>("crops");
  for (const char* city : kCities) {
    Visit(city);
    for (const auto* station : Stations()) {
      for (const std::string& id : station->recipeIds) {
        const auto& recipe = Recipe(id);
        Bill bill = BillOf(station->id, recipe);
        for (const std::string& item : recipe.ingredients) {
          const auto* crop = crops.Get(item);
          // An ingredient that isn't a crop passes, as it doesn't grow anywhere.
          Expect(!crop || CanGrow(*crop, recipe.output, bill),
                 std::string(city) + " opens " + recipe.output + " before " + item + " can grow");
        }
      }
    }
  }
}

/// Who has paid for a dish wants to see it on the tables.
TEST_F(MenuContent, LetsGuestsOrderEachDishWithinTwoMinutes) {
  constexpr int kChoices = 32;     // of guests in two minutes
  constexpr int kExperienced = 5;  // before that level nobody has more than the first dishes
  constexpr std::size_t kFirstDishes = 2;  // of the nigiri station
  for (const char* city : kCities) {
    Visit(city);
    std::vector<std::string> menu, first;
    for (const auto* station : Stations()) {
      for (std::size_t i = 0; i < station->recipeIds.size(); ++i) {
        menu.push_back(Recipe(station->recipeIds[i]).output);
        if (i < kFirstDishes && station->id.ends_with("NIGIRI")) first.push_back(menu.back());
      }
    }
    for (const auto& [id, row] : Rows<people::GameLevelingOrderStaticModel>("levelingOrders")) {
      auto weightOf = [&](const std::string& dish) {
        // A dish that isn't listed gets the position past the last product. With three products
        // and three weights that is 3, which lies outside the weights and gives 0.
        auto at = std::ranges::find(row->products, dish) - row->products.begin();
        return std::cmp_less(at, row->productWeight.size()) ? row->productWeight[at] : 0;
      };
      int all = 0;
      for (const std::string& dish : menu) all += weightOf(dish);
      // The sum covers the whole menu at any level, while below level 5 just the first dishes are
      // held to their share of it.
      for (const std::string& dish : std::stoi(row->level) < kExperienced ? first : menu) {
        // This asks for one order or more among 32 on average. If the weights add up to 100, a
        // dish with 4 passes (128) and one with 3 doesn't (96).
        Expect(weightOf(dish) * kChoices >= all, id + " hides " + dish + " in " + city);
      }
    }
  }
}

}  // namespace
}  // namespace ambervine
