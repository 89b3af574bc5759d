/*
 * Answers the request for a daily reward. What the client claims is first held against the game
 * data, then against the day of the last giving, which is kept for each player under rewardsGiven.
 * The new day is stored before the resource is added, and the reply brings the player as he is
 * after both.
 */
#include <string>

#include "kernel/user/user_calls.h"
#include "server/database.h"
#include "server/game_data.h"
#include "server/resources.h"
#include "server/routes.h"

namespace ambervine::server {

namespace {

struct Gift {
  std::string currency;
  std::int64_t amount = 0;
  bool operator==(const Gift&) const = default;
};

/// What a reward of the game data gives. Only those that the server gives come here.
Gift GiftOf(const GameData& gameData, const std::string& reward) {
  // A reward whose type here isn't Gems is looked up in the second table instead.
  const Value& step = gameData.Table("videoPaths")[reward];
  if (step["reward_type"].AsText() == "Gems") return {"gems", step["reward_value"].AsInt()};
  const Value& prize = gameData.Table("rotatingEventsRewards")[reward];
  return {prize["internal_id"].AsText(), prize["amount"].AsInt()};
}

/// Gives the reward that the game names, each once a day.
Value AddPremium(Call& call) {
  constexpr const char* kGiven = "rewardsGiven";
  std::string reward = call.data["reward"].AsText();
  Gift gift{call.data["currency"].AsText(), call.data["amount"].AsInt()};
  bool isPremium = call.gameData.Table("resources")[gift.currency]["premium"].AsBool();
  if (!isPremium || gift.amount <= 0 || gift != GiftOf(call.gameData, reward)) {
    return Refuse(ErrorCodes::BadParameters);
  }
  // Whole days, counted in seconds: 172799 is still day 1, and 172800 begins day 2.
  std::int64_t day = call.now / (24 * 60 * 60);
  Value given = call.database.FindData(call.playerId, kGiven);
  // -1 is no day, so a reward that was never given passes.
  if (given[reward].AsInt(-1) == day) return Refuse(kernel::CallAddPremium::ALREADY_GIVEN);
  given.Set(reward, day);
  call.database.StoreData(call.playerId, kGiven, given);
  AddResource(call, gift.currency, gift.amount);
  return OkWithPlayer(call);
}

}  // namespace

const AddRoutes giftRoutes{{"User/AddPremium", AddPremium}};

}  // namespace ambervine::server
