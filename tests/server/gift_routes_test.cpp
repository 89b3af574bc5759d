/*
 * Asks the server for gem rewards without the client and checks that it goes by its own tables and
 * its own clock. The tables are written before the server starts, and the clock is a variable that
 * the test moves. The balance runs through the whole test, from 50 to 53, 56 and 59.
 */
#include <gtest/gtest.h>

#include "kernel/server/error_codes.h"
#include "kernel/user/user_calls.h"
#include "server/caller.h"

namespace ambervine::server {
namespace {

TEST(GiftRoutes, GiveGemsOfARewardOnceADay) {
  TemporaryFolder folder;
  auto write = [&](const char* table, const char* text) {
    WriteFile(folder.GetPath() / "game" / (std::string(table) + ".json"), text);
  };
  write("resources", R"({"gems": {"id": "gems", "initial": 50, "premium": true},
                         "money": {"id": "money"}})");
  write("videoPaths", R"({"GEMS": {"reward_type": "Gems", "reward_value": 3},
                          "MONEY": {"reward_type": "Money", "reward_value": 900}})");
  write("rotatingEventsRewards",
        R"({"PRIZE": {"type": "RESOURCE", "amount": 3, "internal_id": "gems"},
            "TOKENS": {"type": "RESOURCE", "amount": 8, "internal_id": "research_tokens"}})");
  // The server reads this by reference, so it is declared first and a change takes effect at once.
  int now = 1'000'000;
  GameServer server{{.database = folder.GetPath() / "server.sqlite",
                     .contentFolder = folder.GetPath(),
                     .now = [&] { return now; }}};
  Caller caller{server};
  caller.LogIn();
  /// The gems that the player has then, or the negative error code.
  auto ask = [&](const char* reward, int amount, const char* currency) {
    Value data;
    data.Set("reward", reward);
    data.Set("amount", amount);
    data.Set("currency", currency);
    Value reply = caller.Ask("User/AddPremium", data);
    return reply["result"].AsInt() == 1 ? reply["player"]["resources"]["gems"].AsInt()
                                        : -reply["errorCode"].AsInt();
  };
  // Wrong amounts, wrong currencies, rewards of other resources and an unknown name. The second
  // TOKENS row fits its table exactly, but this route gives only gems.
  const struct {
    const char* reward;
    int amount;
    const char* currency;
  } kWrong[] = {{"GEMS", 900, "gems"}, {"GEMS", 3, "money"}, {"MONEY", 900, "gems"},
                {"TOKENS", 8, "gems"}, {"PRIZE", 0, "gems"}, {"TOKENS", 8, "research_tokens"},
                {"", 3, "gems"}};
  for (auto [reward, amount, currency] : kWrong) {
    EXPECT_EQ(ask(reward, amount, currency), -kernel::ErrorCodes::BadParameters) << reward;
  }
  // 53 also shows that none of the refused requests added anything.
  EXPECT_EQ(ask("GEMS", 3, "gems"), 53);
  EXPECT_EQ(ask("GEMS", 3, "gems"), -kernel::CallAddPremium::ALREADY_GIVEN)
      << "another reward gives as much";
  EXPECT_EQ(ask("PRIZE", 3, "gems"), 56);
  // One day in seconds, after which the same reward may be given again.
  now += 24 * 60 * 60;
  EXPECT_EQ(ask("GEMS", 3, "gems"), 59);
}

}  // namespace
}  // namespace ambervine::server
