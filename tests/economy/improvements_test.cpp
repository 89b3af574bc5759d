/*
 * Checks the improvements of a zone: levels bought tier by tier, the bonus and energy they bring,
 * and how they are saved and loaded. The fixture gives a hall of level 1 and exactly the money for
 * two levels. The hall's level opens the tiers, so tests move it to reach other prices, and most
 * bonuses are read back through the bonus system.
 */
#include "economy/economy_world.h"
#include "economy/improvements/improvements_system.h"
#include "shell/bonuses/bonuses_system.h"
#include "zones/energy/energy_system.h"

namespace ambervine::economy {
namespace {

/// The hall has seats in tiers of 2, 2 and 3 levels, and a lamp from the start.
class ImprovementsTest : public EconomyWorld {
 protected:
  ImprovementsTest() : improvements(Get<IImprovementsSystem>()), hall(Zone("HALL_1", 1)) {
    GameData(R"({"improvements": {
        "SEATS": {"id": "SEATS", "zone_id": "HALL_1", "bonus_id": "SEATS_AMOUNT",
                  "levels": [2, 2, 3], "cost": [100, 1000, 5000], "cost_growth": [0.15, 0.5, 0],
                  "bonus": [1, 2, 3], "energy_consumed": [1, 4]},
        "LAMP": {"id": "LAMP", "zone_id": "HALL_1", "bonus_id": "LIGHT", "levels": [1], "cost": [1],
                 "cost_growth": [0], "bonus": [5], "initial": true}}})");
    Life("improvements").Initialize();
    seats = improvements.GetImprovement("SEATS");
    // The first level costs 100 and the second 100 * 1.15 = 115, together 215.
    Money().SetAmount(215);
  }
  bool Buy() { return Get<ImprovementLevelUpUseCases>().TryLevelUpImprovement("SEATS"); }
  float Bonus(const char* id) { return Get<shell::IBonusesSystem>().GetLocalBonus("HALL_1", id); }

  IImprovementsSystem& improvements;
  zones::ZoneController& hall;
  ImprovementController* seats;
};

TEST_F(ImprovementsTest, LevelsCostMoreEachTimeUntilTheZoneOpensTheNextTier) {
  EXPECT_EQ(seats->GetTierProgress(0), 0);
  EXPECT_TRUE(Buy());
  EXPECT_FALSE(Get<ImprovementLevelUpUseCases>().IsAtMaxLevel("SEATS"));
  EXPECT_TRUE(Buy());  // for 115: the last coin
  EXPECT_EQ(Money().GetAmount(), 0);
  // Two things forbid this one: the money is gone, and a hall of level 1 opens only the first
  // tier.
  EXPECT_FALSE(Buy());
  EXPECT_EQ(Bonus("SEATS_AMOUNT"), 2);
  EXPECT_EQ(Get<StatisticsSystem>().GetInt("SEATS_LEVEL"), 2);

  EXPECT_TRUE(Get<ImprovementLevelUpUseCases>().IsAtMaxLevel("SEATS"));
  EXPECT_EQ(seats->GetNextLevelTierIndex(), 1);
  EXPECT_EQ(seats->GetEnergyConsumedNextLevel() - seats->GetEnergyConsumed(), 3);
  hall.Model().level = 2;
  // Each tier starts from its own price, so the growth of the first tier doesn't carry over.
  EXPECT_EQ(seats->Cost(), 1000);
  EXPECT_TRUE(seats->IsAtTierMaxLevel(0));
  EXPECT_FALSE(seats->IsAtTierMaxLevel(1));
}

TEST_F(ImprovementsTest, BringWhatTheyCostWhereALowerTierWasLeftOut) {
  hall.Model().level = 2;
  Money().SetAmount(1000);
  // With the hall at level 2 the purchase is made in the second tier, and the two skipped levels
  // come with it: one payment gives a bonus of 4.
  EXPECT_TRUE(Buy());
  EXPECT_EQ(Bonus("SEATS_AMOUNT"), 1 * 2 + 2 * 1);
}

TEST_F(ImprovementsTest, AZoneThatOutgrowsTheTiersStaysAtTheLast) {
  seats->SetLevel(5);
  // A hall of level 9 has only three tiers to use, so the third goes on applying. Five levels are
  // 2 + 2 + 1, and the next costs 5000.
  hall.Model().level = 9;
  EXPECT_EQ(seats->Bonus(), 1 * 2 + 2 * 2 + 3 * 1);
  EXPECT_EQ(seats->Cost(), 5000);
  EXPECT_FALSE(seats->IsAtTierMaxLevel(8));
  hall.Model().level = 0;
  EXPECT_EQ(seats->Bonus(), 0);
  // The maximum is 2 + 2 + 3 = 7; a higher level is cut to it and logged as an error.
  seats->SetLevel(8);
  EXPECT_EQ(seats->Level(), 7);
  EXPECT_TRUE(log.Has(LogLevel::Error, "above its maximum"));
}

TEST_F(ImprovementsTest, AreSavedWithThoseThatTheGameDataLack) {
  seats->SetLevel(2);
  Part("improvements")
      .LoadSaveModel(FromJson<Value>(
          R"([{"improvementId": "SEATS", "level": 1}, {"improvementId": "GONE", "level": 4}])"));
  EXPECT_EQ(Bonus("SEATS_AMOUNT"), 1);
  EXPECT_EQ(Bonus("LIGHT"), 5) << "without a record it has its first level";
  EXPECT_EQ(ToJson(Part("improvements").GenerateSaveModel()),
            R"([{"improvementId":"SEATS","level":1,"maxLevel":7},)"
            R"({"improvementId":"LAMP","level":1,"maxLevel":1},)"
            R"({"improvementId":"GONE","level":4}])");
}

// A record without maxLevel counts in the former tiers of 3, 10 and 20. The part reached of a tier
// is carried over and rounded up: 18 is 3 + 10 + 5, and 5 / 20 of 3 levels is 0.75, so it becomes
// 2 + 2 + 1 = 5.
TEST_F(ImprovementsTest, AreAsFarAsTheyWereWhenTheirLevelsBecomeFewer) {
  GameData(R"({"improvements": {"SEATS": {"former_levels": [3, 10, 20]}}})");
  Life("improvements").Initialize();
  auto levelOf = [&](const char* record) {
    Part("improvements").LoadSaveModel(FromJson<Value>(record));
    return improvements.GetImprovement("SEATS")->Level();
  };
  EXPECT_EQ(levelOf(R"([{"improvementId": "SEATS", "level": 2}])"), 2);
  EXPECT_EQ(levelOf(R"([{"improvementId": "SEATS", "level": 3}])"), 2) << "a whole tier";
  EXPECT_EQ(levelOf(R"([{"improvementId": "SEATS", "level": 4}])"), 3) << "nobody loses a part";
  EXPECT_EQ(levelOf(R"([{"improvementId": "SEATS", "level": 18}])"), 5);
  EXPECT_EQ(levelOf(R"([{"improvementId": "SEATS", "level": 33}])"), 7);
  // A new save states its maximum of 7 and is taken as it stands. Without that, 7 would be
  // converted once more, to 2 + 1 = 3.
  Value saved = Part("improvements").GenerateSaveModel();
  Part("improvements").LoadSaveModel(saved);
  EXPECT_EQ(improvements.GetImprovement("SEATS")->Level(), 7);
  EXPECT_EQ(levelOf(R"([{"improvementId": "SEATS", "level": 4, "maxLevel": 7}])"), 4);
}

TEST_F(ImprovementsTest, AreThereAsSoonAsTheirZoneIsBuilt) {
  hall.Model().level = 0;
  Part("improvements").LoadSaveModel({});
  EXPECT_EQ(Bonus("LIGHT"), 0);
  hall.LevelUp();
  Get<zones::IZonesEventsListenerProxy>().OnZoneBuildCompleted(hall);
  EXPECT_EQ(Bonus("LIGHT"), 5);
}

TEST_F(ImprovementsTest, UseTheEnergyOfTheirTier) {
  auto& energy = Get<zones::EnergySystem>();
  energy.RefreshValues();
  // No seats have been bought, yet they count: the hall's level picks the entry of
  // energy_consumed.
  EXPECT_EQ(energy.UsedEnergy(), 1);
  hall.Model().level = 2;
  energy.RefreshValues();
  EXPECT_EQ(energy.UsedEnergy(), 4);
}

}  // namespace
}  // namespace ambervine::economy
