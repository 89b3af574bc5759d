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
  int now = 1'000'000;
  GameServer server{{.database = folder.GetPath() / "server.sqlite",
                     .contentFolder = folder.GetPath(),
                     .now = [&] { return now; }}};
  Caller caller{server};
  caller.LogIn();
  /// The gems that the player has then, or the negative error code.
  auto ask = [&](int amount, const char* currency) {
    Value data;
    data.Set("amount", amount);
    data.Set("currency", currency);
    Value reply = caller.Ask("User/AddPremium", data);
    return reply["result"].AsInt() == 1 ? reply["player"]["resources"]["gems"].AsInt()
                                        : -reply["errorCode"].AsInt();
  };
  for (auto [amount, currency] : {std::pair(900, "gems"),
                                  {8, "gems"},
                                  {-3, "gems"},
                                  {0, "gems"},
                                  {3, "money"},
                                  {8, "research_tokens"}}) {
    EXPECT_EQ(ask(amount, currency), -kernel::ErrorCodes::BadParameters) << amount << currency;
  }
  EXPECT_EQ(ask(3, "gems"), 53);
  EXPECT_EQ(ask(3, "gems"), 56) << "there are two such rewards";
  EXPECT_EQ(ask(3, "gems"), -kernel::CallAddPremium::ALREADY_GIVEN);
  now += 24 * 60 * 60;
  EXPECT_EQ(ask(3, "gems"), 59);
}

}  // namespace
}  // namespace ambervine::server
