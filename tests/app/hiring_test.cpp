#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/application.h"
#include "economy/currencies/currency_service.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "people/data/people_records.h"
#include "people/draft/employee_draft_system.h"
#include "people/employees/employees_system.h"
#include "ui/player.h"

namespace ambervine::app {
namespace {

/// A new game without guests, so that money only moves by what the player does.
class HiringByHand : public testing::Test {
 protected:
  void SetUp() override {
    engine.scenes.Extend("Game", [this](Scene& scene) {
      scene.Services().Instance<people::AffluenceTable>(noGuests).WithId("affluence").Instead();
    });
    application.Start();
    player.WaitUntil([this] { return player.IsHome() && !engine.scenes.IsLoaded("Splash"); }, 30);
    services = &engine.scenes.Find("Game")->Services();
    services->Get<economy::ICurrencyService>().MoneyController().SetAmount(1000);
  }
  void TearDown() override { engine.scenes.NotifyQuit(); }
  double Money() {
    return services->Get<economy::ICurrencyService>().MoneyController().GetAmount();
  }
  std::size_t Waiters() {
    return services->Get<people::IEmployeesSystem>().FindEmployeesAtZone("S01_ROOM").size();
  }

  people::AffluenceTable noGuests;
  TemporaryFolder folder;
  LogCapture log;
  Engine engine{{.dataFolder = folder.GetPath()}};
  Application application{engine};
  ui::Player player{engine};
  Container* services = nullptr;
};

TEST_F(HiringByHand, BringsAWaiterToANewPlaceAndFiresHim) {
  const std::string place = "S01_ROOM_WORKSTATION_02";
  const std::string free = "Employee_UNASSIGNED_State_" + place;
  player.Tap("MainMenu/staff");
  std::size_t waiters = Waiters();
  player.WaitFor("Employee_BUILD_State_" + place);
  double money = Money();
  player.Tap("Employee_BUILD_State_" + place);
  EXPECT_EQ(Money(), money - 100);
  player.Tap(free);

  player.Tap("AssignMenu/hire");
  player.WaitFor("TUTO_HireEmployeeWidgetButton");
  auto& draft = services->Get<people::IEmployeeDraftSystem>();
  double price = draft.GetHireCost(draft.Candidates().front()->Id());
  money = Money();
  player.Tap("TUTO_HireEmployeeWidgetButton");
  EXPECT_EQ(Money(), money - price);
  player.WaitFor("EmployeesMenu/close");
  EXPECT_EQ(Waiters(), waiters + 1);
  EXPECT_FALSE(player.CanTap(free));

  player.Tap("Employee_ASSIGNED_State_" + place);
  player.Tap("EmployeeMenu/fire");
  player.Tap("FireMenu/fire");
  player.WaitFor("EmployeesMenu/close");
  EXPECT_EQ(Waiters(), waiters);
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

}  // namespace
}  // namespace ambervine::app
