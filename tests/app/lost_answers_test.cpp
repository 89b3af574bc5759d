#include <gtest/gtest.h>

#include "app/ending.h"
#include "app/start.h"
#include "liveops/purchases/purchase_service.h"
#include "liveops/spins/spins_system.h"
#include "people/employees/employees_system.h"
#include "people/premium/premium_employees_system.h"
#include "shell/data/game_static_model.h"

namespace ambervine::app {
namespace {

using server::Fault;

constexpr const char* kStar = "PREMIUM_TOMAS";

struct Holdings {
  bool hasStar = false;
  int staff = 0;
  int gems = 0;
  int cards = 0;
  bool isLunchFree = true;
  bool operator==(const Holdings&) const = default;
};

Holdings HoldingsOf(Start& start) {
  start.WaitUntilHome();
  start.engine.RunFor(1);
  Holdings has{
      .hasStar = start.Get<people::IPremiumEmployeesSystem>().IsPremiumEmployeeHired(kStar),
      .staff = start.Get<people::IEmployeesSystem>().EmployeeAmount(),
      .gems = start.Get<economy::ICurrencyService>().GetGems(),
      .isLunchFree = start.Get<liveops::ISpinsSystem>().GetSpin("DAILY_CHEST")->IsAvailable()};
  for (const auto& [id, entity] : start.Get<shell::AmbervineGameDynamicModel>().TokenEntities) {
    constexpr int forLevel[] = {0, 2, 6, 14};
    has.cards += forLevel[entity->level] + entity->tokens;
  }
  return has;
}

/// A star for 15 gems and the lunch of the day, whose answers are lost, and a box for 30 that
/// comes. He gets what the server has taken gems for or given, and that once.
class LostAnswers : public testing::TestWithParam<Fault> {};

TEST_P(LostAnswers, CostNothingAndGiveNothingTwice) {
  TemporaryFolder folder;
  Holdings before;
  {
    Start start = Start::WithDoor(folder.GetPath(), 0);
    before = HoldingsOf(start);
    server::FaultyDoor& door = *start.door;
    door.SetFault("User/FindAnswer", Fault::DropConnection);
    door.SetFault("User/UsePremiumName", GetParam());
    door.SetFault("Spin/Launch", GetParam(), 3);
    auto& purchases = start.Get<liveops::IPurchaseService>();
    purchases.TryToSpendGems(15, "PremiumEmployee", kStar, [] { ADD_FAILURE(); });
    start.player.Tap("ConnectionErrorPopup/accept");
    bool hasFailed = false;
    purchases.LaunchSpin(
        "DAILY_CHEST", [] { ADD_FAILURE(); }, [&] { hasFailed = true; });
    start.player.WaitUntil([&] { return hasFailed; });
    purchases.LaunchSpin("GEM_CHEST", {}, {});
    start.player.WaitFor("GachaOpenMenu/next");
    Ending::Quit(start.engine);
    door.Deliver();
  }
  const bool isDone = GetParam() != Fault::DropConnection;
  const Holdings due{.hasStar = isDone,
                     .staff = before.staff + (isDone ? 1 : 0),
                     .gems = before.gems - 30 - (isDone ? 15 : 0),
                     .cards = 8 + (isDone ? 3 : 0),
                     .isLunchFree = !isDone};
  for (int i = 0; i < 2; ++i) {
    Start start(folder.GetPath(), 0);
    Holdings has;
    if (isDone && i == 0) {  // the lunch opens before him
      start.player.WaitFor("GachaOpenMenu/next", 30);
      start.player.PressBack();
    }
    has = HoldingsOf(start);
    EXPECT_EQ(has.hasStar, due.hasStar);
    EXPECT_EQ(has.staff, due.staff);
    EXPECT_EQ(has.gems, due.gems);
    EXPECT_EQ(has.cards, due.cards);
    EXPECT_EQ(has.isLunchFree, due.isLunchFree);
    Ending::Quit(start.engine);
    start.engine.preferences.DeleteAll();  // the save still knows who he is
  }
}

INSTANTIATE_TEST_SUITE_P(Of, LostAnswers,
                         testing::Values(Fault::LostReply, Fault::DropConnection, Fault::Delay));

}  // namespace
}  // namespace ambervine::app
