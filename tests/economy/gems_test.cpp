/*
 * Checks that gems are spent by asking the server, whose reply settles both the balance and which
 * callback runs.
 */
#include "economy/currencies/gems_controller.h"
#include "economy/economy_world.h"

namespace ambervine::economy {
namespace {

using Gems = EconomyWorld;

TEST_F(Gems, TheServerSaysWhatIsLeft) {
  auto& gems = Get<GemsController>();
  std::string heard;
  auto spend = [&] {
    gems.SpendPremiumCurrency(
        20, [&] { heard += "spent "; }, [&] { heard += "refused "; });
  };
  spend();
  EXPECT_EQ(server.Asked(), "/User/UsePremium");
  EXPECT_EQ(server.Parameter("amount"), "20");
  server.Answer(R"({"result": 1, "player": {"resources": {"gems": 30}}})");
  spend();
  server.Refuse();
  EXPECT_EQ(heard, "spent refused ");
  // The balance is the 30 of the first reply; the refused attempt changed neither it nor the
  // statistic.
  EXPECT_TRUE(gems.CanAffordPremiumPrice(30));
  EXPECT_FALSE(gems.CanAffordPremiumPrice(31));
  EXPECT_EQ(Get<StatisticsSystem>().GetDouble("EXPEND_RESOURCE_GEMS"), 20);
}

}  // namespace
}  // namespace ambervine::economy
