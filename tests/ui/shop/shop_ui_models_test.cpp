/*
 * Checks what the shop tells about chests and card odds. The fixture loads three spins, one of
 * each controller type, and a limit of three video claims a day. StateOf writes a save for one
 * spin and asks the service for its model, so each case starts from known numbers.
 */
#include "ui/shop/shop_ui_models.h"

#include "economy/economy_world.h"

namespace ambervine::ui {
namespace {

class ShopModels : public economy::EconomyWorld {
 protected:
  ShopModels() {
    engine.Services().Single<ShopUIModelsService>();
    GameData(R"({"globals": {"VIDEO_SPIN_MAX_DAILY_CLAIMS":
                                 {"id": "VIDEO_SPIN_MAX_DAILY_CLAIMS", "intValue": 3}},
      "spins": {
        "FILM": {"id": "FILM", "rarity": "COMMON", "controller_type": "periodic",
                 "free_launch": true},
        "DAY": {"id": "DAY", "rarity": "COMMON", "controller_type": "daily", "free_launch": true},
        "GEMS": {"id": "GEMS", "rarity": "COMMON", "controller_type": "alwaysAvailable"}}})");
    Life("spins").Initialize();
  }
  // The last claim is dated today, so that the claims count against today's limit rather than an
  // earlier day's.
  SpinUIModel::eState StateOf(const std::string& spin, int claims, int secondsLeft) {
    int today = Get<economy::ISessionsSystem>().GetDaysSinceFirstSession();
    Part("spinsPersistentData")
        .LoadSaveModel(FromJson<Value>(R"({"spins": {")" + spin + R"(": {"Id": ")" + spin +
                                       R"(", "timeLeft": )" + std::to_string(secondsLeft) +
                                       R"(, "lastClaimedDay": )" + std::to_string(today) +
                                       R"(, "claimedAmount": )" + std::to_string(claims) + "}}}"));
    return Get<ShopUIModelsService>().GetSpinModel(spin).value().state;
  }
};

TEST_F(ShopModels, TellHowAChestCanBeOpened) {
  using enum SpinUIModel::eState;
  // With a limit of 3, two claims and 30 seconds left mean a wait, but three claims mean no more
  // videos, whatever time is left. The limit doesn't bind the daily spin, which is still open
  // after 4 claims.
  const struct {
    const char* spin;
    int claims, secondsLeft;
    SpinUIModel::eState state;
  } kCases[] = {{"FILM", 0, 0, VIDEO_AVAILABLE},
                {"FILM", 2, 30, VIDEO_COOLDOWN},
                {"FILM", 2, 0, VIDEO_AVAILABLE},
                {"FILM", 3, 30, NO_MORE_VIDEOS},
                {"FILM", 4, 0, NO_MORE_VIDEOS},
                {"DAY", 4, 0, VIDEO_AVAILABLE},
                {"GEMS", 9, 0, GEMS}};
  for (const auto& [spin, claims, secondsLeft, state] : kCases) {
    SCOPED_TRACE(std::string(spin) + " " + std::to_string(claims));
    EXPECT_EQ(StateOf(spin, claims, secondsLeft), state);
  }
}

TEST_F(ShopModels, TellThePartOfEachRarityAmongAllCards) {
  std::string told;
  // Of 8 cards, 2 and 2 are certain for the middle rarities, and the other 4 are shared by weight.
  // The second gets 2 + 4 * 0.3 = 3.2 of 8, which is 40%; the first gets 4 * 0.4 = 1.6 of 8, which
  // is 20%.
  for (const CardOddsModel& odds : GetCardOdds(8, {40, 30, 20, 10}, {0, 2, 2, 0})) {
    told += odds.chance + " ";
  }
  EXPECT_EQ(told, "20% 40% 35% 5% ");
}

}  // namespace
}  // namespace ambervine::ui
