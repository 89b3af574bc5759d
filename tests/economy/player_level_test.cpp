/*
 * Checks how experience turns into levels and how the level is worked out again from the zones
 * that stand. Level 1 takes 10 points, and the zone YARD brings 5, 7 and 9 for its three levels. A
 * load goes through PostLoad(), while gains during play are added one by one.
 */
#include <algorithm>

#include "economy/economy_world.h"
#include "economy/level/player_level_system.h"

namespace ambervine::economy {
namespace {

class PlayerLevel : public EconomyWorld {
 protected:
  PlayerLevel() : level(Get<IPlayerLevelSystem>()) {
    GameData(R"({"playerLevels": {"USER_LEVEL_1": {"id": "USER_LEVEL_1", "xp": 10},
                                  "USER_LEVEL_2": {"id": "USER_LEVEL_2", "xp": 20}},
      "levelingRewards": {
        "1": {"id": "1", "type": "Zone", "target_id": "YARD", "level": 1, "xp": 5},
        "2": {"id": "2", "type": "Zone", "target_id": "YARD", "level": 2, "xp": 7},
        "3": {"id": "3", "type": "Zone", "target_id": "YARD", "level": 3, "xp": 9}}})");
    Life("playerLevel").Initialize();
  }
  IPlayerLevelSystem& level;
};

TEST_F(PlayerLevel, WhatIsLeftOverCountsForTheNextLevelAndTheLastOneFillsUp) {
  // 35 pays the 10 of level 1 and leaves 25. No third level exists to take them, so they stay
  // although level 2 names 20, and further points are dropped.
  level.AddExperience(35);
  EXPECT_EQ(level.CurrentLevel(), 2);
  EXPECT_EQ(level.CurrentExperience(), 25);
  EXPECT_EQ(level.GetCurrentProgress(), 1);
  level.AddExperience(1);
  EXPECT_EQ(level.CurrentExperience(), 25);
  EXPECT_EQ(Get<StatisticsSystem>().GetInt("USER_LEVEL"), 2);
  EXPECT_EQ(analytics.Count("design 2/User/Level"), 1);
}

TEST_F(PlayerLevel, FollowsFromWhatIsThereHoweverOftenItIsLoaded) {
  Zone("YARD", 2);
  Zone("SHED", 0);
  // YARD at level 2 is worth 5 + 7 = 12, which makes level 2 with 2 left over. The second load has
  // to replace that sum; adding to it would leave 14.
  for (int i = 0; i < 2; ++i) Part("playerLevel").PostLoad();
  EXPECT_EQ(level.CurrentLevel(), 2);
  EXPECT_EQ(level.CurrentExperience(), 2);
  EXPECT_EQ(analytics.Count("User/Level"), 0);
  Get<IPlayerExperienceSystem>().AddExperienceFromReward(ExperienceRewardTypes::ZONE, "YARD", 3);
  EXPECT_EQ(level.CurrentExperience(), 11);
}

TEST_F(PlayerLevel, WhatBringsNoExperienceIsToldOnce) {
  Zone("SHED", 1);
  Part("playerLevel").PostLoad();
  EXPECT_FALSE(log.Has(LogLevel::Info, "Not found")) << "a start asks for all that stands";
  for (int shedLevel : {2, 3}) {
    Get<IPlayerExperienceSystem>().AddExperienceFromReward(ExperienceRewardTypes::ZONE, "SHED",
                                                           shedLevel);
  }
  EXPECT_EQ(std::ranges::count_if(log.Entries(),
                                  [](const auto& entry) {
                                    return entry.message.ends_with(
                                        "Not found target for rewards with id SHED");
                                  }),
            1);
}

}  // namespace
}  // namespace ambervine::economy
