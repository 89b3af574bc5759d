/*
 * Walks the daily path of video rewards, where completing a step gives its reward and moves the
 * path on. Tokens and boosts are given at once, while gems wait for the server, and until it
 * answers no further step can be completed. Ticks carry the cooldown and notice midnight, and the
 * save keeps the chosen steps and the position. The fixture's data has two rewards for step 2 and
 * none for step 4.
 */
#include "economy/economy_world.h"
#include "kernel/user/user_calls.h"
#include "kernel/user/user_model.h"
#include "liveops/bonuses/timed_bonuses_system.h"
#include "liveops/video_paths/video_paths_system.h"
#include "people/managers/managers_system.h"

namespace ambervine::liveops {
namespace {

class VideoPaths : public economy::EconomyWorld {
 protected:
  VideoPaths() {
    GameData(R"({
      "videoPaths": {
        "A": {"id": "A", "step": 1, "weight": 5, "reward_type": "ResearchTokens", "reward_value": 2},
        "B": {"id": "B", "step": 2, "weight": 9, "reward_type": "ResearchTokens", "reward_value": 9},
        "C": {"id": "C", "step": 2, "weight": 1, "reward_type": "Gems", "reward_value": 3},
        "D": {"id": "D", "step": 3, "weight": 1, "reward_type": "KitchenBoost",
              "reward_value": 600},
        "E": {"id": "E", "step": 5, "weight": 1, "reward_type": "Money", "reward_value": 60}},
      "globals": {"VIDEO_BOOST_KITCHEN_MULTIPLIER": {"floatValue": 2},
                  "VIDEO_PATH_STEP_COOLDOWN": {"floatValue": 300}},
      "managers": {"FRIEND": {"id": "FRIEND", "type": "NO_ADS"}}})");
    Life("videoPaths").Initialize();
  }
  IVideoPathController& Path() { return *Get<IVideoPathsSystem>().CurrentPath(); }
  int Step() { return Path().Model().currentStep; }
};

TEST_F(VideoPaths, GiveOneRewardAfterTheOther) {
  EXPECT_EQ(Path().Model().TotalSteps(), 3) << "up to the first gap";
  // B weighs 9 and C only 1, but B gives tokens like step 1, so C is taken.
  EXPECT_EQ(Path().GetRewardTypeForStep(2), "Gems") << "another reward than before";
  EXPECT_TRUE(Path().CompleteStep());
  EXPECT_EQ(Get<economy::ICurrencyService>().ResearchTokensController().GetAmount(), 2);
  EXPECT_TRUE(Path().CompleteStep());
  EXPECT_EQ(server.Parameter("amount"), "3");
  server.Answer(R"({"result": 1, "player": {"resources": {"gems": 3}}})");
  EXPECT_TRUE(Path().CompleteStep());
  EXPECT_EQ(Get<ITimedBonusesSystem>().GetTimedBonusValue(ITimedBonusesSystem::KITCHEN), 2);
  EXPECT_EQ(Get<ITimedBonusesSystem>().GetTimedBonusDuration(ITimedBonusesSystem::KITCHEN), 600);
  EXPECT_FALSE(Path().CompleteStep());
}

TEST_F(VideoPaths, OfferGemsAgainThatTheServerRefused) {
  Path().CompleteStep();
  Path().CompleteStep();
  EXPECT_FALSE(Path().CompleteStep()) << "not before the server has answered";
  server.Refuse();
  // A refusal leaves the path at the step with the gems, so they can be asked for again.
  EXPECT_EQ(Step(), 2);
  EXPECT_TRUE(Path().CompleteStep());
  EXPECT_EQ(server.Asked(), "/User/AddPremium");

  // The program ends before the answer comes.
  auto& part = engine.Services().Get<core::ISavePart>("videoPathsData");
  // The save is made while the gems are on their way, so it still stands at step 2, whatever the
  // server answers afterwards.
  Value saved = FromJson<Value>(ToJson(part.GenerateSaveModel()));
  Life("videoPaths").Dispose();
  server.Answer(R"({"result": 1, "player": {"resources": {"gems": 3}}})");
  Life("videoPaths").Initialize();
  part.LoadSaveModel(saved);
  EXPECT_EQ(Step(), 2);
  EXPECT_TRUE(Path().CompleteStep());
  // The server has given these gems already. That answer counts as done and moves the path on, or
  // the player would be stuck at step 2.
  server.Answer(R"({"result": 2, "errorCode": )" +
                std::to_string(kernel::CallAddPremium::ALREADY_GIVEN) + "}");
  EXPECT_EQ(Step(), 3);
}

TEST_F(VideoPaths, WaitBetweenStepsForWhoeverNeedsNoVideo) {
  Get<people::IManagersSystem>().HireManager("FRIEND");
  EXPECT_TRUE(Path().CompleteStep());
  EXPECT_FALSE(Path().CompleteStep());
  // The cooldown is 300 seconds: after 299 the step is still closed, and one more opens it.
  // Without the NO_ADS manager the steps follow at once.
  Life("videoPaths").Tick(299);
  EXPECT_FALSE(Path().CanCompleteStep());
  Life("videoPaths").Tick(1);
  EXPECT_TRUE(Path().CompleteStep());
}

TEST_F(VideoPaths, BeginAnewAtMidnight) {
  auto untilMidnight = static_cast<int>(Path().RemainingTime());
  EXPECT_GT(untilMidnight, 0);
  Path().CompleteStep();
  // The clock goes to 30 seconds before midnight, where a tick keeps step 2. Another 31 seconds
  // pass midnight, and the next tick starts again at 1.
  engine.wallClock.Shift(std::chrono::seconds(untilMidnight - 30));
  EXPECT_NEAR(Path().RemainingTime(), 30, 1);
  Life("videoPaths").Tick(0.1f);
  EXPECT_EQ(Step(), 2);
  engine.wallClock.Shift(std::chrono::seconds(31));
  Life("videoPaths").Tick(0.1f);
  EXPECT_EQ(Step(), 1);
}

TEST_F(VideoPaths, KeepStepsThatTheGameDataLack) {
  auto& part = engine.Services().Get<core::ISavePart>("videoPathsData");
  // OLD is not in the game data. Its step can be completed but gives nothing, so the 2 tokens come
  // from A, and the save goes on naming it.
  part.LoadSaveModel(FromJson<Value>(R"({"currentPath":
      {"selectedSteps": ["OLD", "A"], "currentStep": 1, "timestamp": 5, "stepCooldownLeft": 0}})"));
  EXPECT_TRUE(Path().CompleteStep());
  EXPECT_TRUE(Path().CompleteStep());
  EXPECT_EQ(Get<economy::ICurrencyService>().ResearchTokensController().GetAmount(), 2);
  EXPECT_EQ(part.GenerateSaveModel()["currentPath"]["selectedSteps"].Items().at(0).AsText(), "OLD");
  // An empty list of steps is no path, so one of 3 steps is chosen anew.
  part.LoadSaveModel(FromJson<Value>(R"({"currentPath": {"selectedSteps": []}})"));
  EXPECT_EQ(Path().Model().TotalSteps(), 3);
}

}  // namespace
}  // namespace ambervine::liveops
