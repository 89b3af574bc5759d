#include <algorithm>
#include <set>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "economy/data/economy_records.h"
#include "engine/assets/content.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "liveops/data/liveops_records.h"
#include "shell/data/game_static_model.h"
#include "world/city/city_static_model.h"

namespace ambervine {
namespace {

using economy::RequirementGameStaticModel;

/// What the player reaches for: one run names all that doesn't fit together.
class ProgressContent : public testing::Test {
 protected:
  ProgressContent() {
    Value tables = Value::Object();
    for (const std::string& file : engine.assets.List("game")) {
      tables.Set(file.substr(file.find('/') + 1), LoadContent<Value>(engine.assets, file));
    }
    engine.Services().Install<shell::GameDataInstaller>();
    FillFromJson(ToJson(tables), Data());
  }
  ~ProgressContent() override { EXPECT_THAT(faults, testing::IsEmpty()); }

  kernel::GameStaticModel& Data() { return engine.Services().Get<kernel::GameStaticModel>(); }
  template <class T>
  kernel::GameTable<T>& Rows(const char* name) {
    return engine.Services().Get<kernel::GameTable<T>>(std::string(name));
  }
  void Expect(bool isGood, const std::string& fault) {
    if (!isGood) faults.push_back(fault);
  }
  void ExpectText(const std::string& key, const std::string& sheet) {
    Expect(engine.texts.Get(key, sheet) != key, sheet + " lacks " + key);
  }

  Engine engine;
  std::vector<std::string> faults;
};

TEST_F(ProgressContent, QuestsCanBeDoneAndPaid) {
  for (const auto& [id, quest] : Data().quests) {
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
    if (goals == 0 || quest->description == "QUEST_REWARD") continue;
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
    Expect(!row->tokenCost.empty() && row->tokenCost.size() == row->moneyCost.size(),
           id + " lacks a price for a level");
    Expect(row->bonusId.empty() || !row->bonus.empty(), id + " has a bonus without a value");
  }
  for (const char* table :
       {"zoneRequirements", "investigationRequirements", "productsRequirements"}) {
    for (const auto& [id, row] : Rows<RequirementGameStaticModel>(table)) {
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

TEST_F(ProgressContent, LevelsAndCardsLackNothing) {
  auto& levels = Rows<economy::GamePlayerLevelStaticModel>("playerLevels");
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
  for (const auto& [id, reward] : rewards) steps.insert(reward->step);
  for (const auto& [id, reward] : rewards) {
    Expect(reward->id == id, id + " has the id " + reward->id);
    Expect(reward->step == 1 || steps.contains(reward->step - 1), id + " is never reached");
    Expect(reward->weight > 0 && reward->rewardValue > 0, id + " is never drawn or empty");
    Expect(std::set<std::string>{"Money", "Gems", "ResearchTokens", "MoneyBoost", "CropsBoost",
                                 "FishBoost", "KitchenBoost"}
               .contains(reward->rewardType),
           id + " gives the unknown " + reward->rewardType);
  }
  EXPECT_EQ(steps.size(), 5u);
}

TEST_F(ProgressContent, ChestsHaveCardsAndCostMoreThanSpareOnesPay) {
  auto& entities = Rows<economy::AmbervineGameTokenEntityStaticModel>("tokenEntities");
  auto& cards = Rows<economy::CardGameStaticModel>("cards");
  for (const auto& [id, row] : Data().spins) {
    const auto& chest = dynamic_cast<const shell::AmbervineSpinGameStaticModel&>(*row);
    ExpectText(chest.localizationKey, "UI");
    Expect(chest.cardsAmount > 0 && chest.raritiesProbability.size() == 4, id + " gives nothing");
    Expect(chest.controllerType == "daily" || chest.amount > chest.cardsAmount, id + " pays");
    for (const char* rarity : {"COMMON", "RARE", "EPIC", "LEGENDARY"}) {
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
    Expect(std::ranges::is_sorted(event->goalsValues), id + " has goals out of order");
    const auto* city = Rows<world::CityStaticModel>("cities").Get(event->cityId);
    Expect(city && city->isEvent, id + " has no city");
    for (const std::string& reward : event->rewards) {
      const auto* row = rewards.Get(reward);
      Expect(row && row->amount > 0 && Data().resources.Get(row->internalID),
             id + " has no prize " + reward);
    }
  }
}

}  // namespace
}  // namespace ambervine
