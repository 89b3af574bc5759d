#include <string>
#include <vector>

#include "kernel/user/user_calls.h"
#include "server/database.h"
#include "server/game_data.h"
#include "server/resources.h"
#include "server/routes.h"

namespace ambervine::server {

namespace {

/// The rewards that give just that, by id.
std::vector<std::string> RewardsWith(const GameData& gameData, const std::string& currency,
                                     std::int64_t amount) {
  std::vector<std::string> ids;
  for (const auto& [id, row] : gameData.Table("videoPaths").Members()) {
    if (currency == "gems" && row["reward_type"].AsText() == "Gems" &&
        row["reward_value"].AsInt() == amount) {
      ids.push_back(id);
    }
  }
  for (const auto& [id, row] : gameData.Table("rotatingEventsRewards").Members()) {
    if (row["internal_id"].AsText() == currency && row["amount"].AsInt() == amount) {
      ids.push_back(id);
    }
  }
  return ids;
}

/// The game may name any amount. It gets what a reward of the game data gives, each once a day.
Value AddPremium(Call& call) {
  constexpr const char* kGiven = "rewardsGiven";
  std::string currency = call.data["currency"].AsText();
  std::int64_t amount = call.data["amount"].AsInt();
  bool isPremium = call.gameData.Table("resources")[currency]["premium"].AsBool();
  auto rewards = RewardsWith(call.gameData, currency, amount);
  if (!isPremium || amount <= 0 || rewards.empty()) return Refuse(ErrorCodes::BadParameters);

  std::int64_t day = call.now / (24 * 60 * 60);
  Value given = call.database.FindData(call.playerId, kGiven);
  for (const std::string& id : rewards) {
    if (given[id].AsInt(-1) == day) continue;
    given.Set(id, day);
    call.database.StoreData(call.playerId, kGiven, given);
    AddResource(call, currency, amount);
    return OkWithPlayer(call);
  }
  return Refuse(kernel::CallAddPremium::ALREADY_GIVEN);
}

}  // namespace

const AddRoutes giftRoutes{{"User/AddPremium", AddPremium}};

}  // namespace ambervine::server
