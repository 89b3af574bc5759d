/*
 * Checks how a salary is worked out, what happens when money runs short, and the popup flow after
 * a default. The fixture registers one Screens object for both UI interfaces, initializes people
 * and employees, and sets a base salary of 100 and a pay cooldown of 60. Payment itself is tested
 * on a service built by hand, because the regular one takes no money.
 */
#include "economy/economy_screens.h"
#include "economy/economy_world.h"
#include "economy/salaries/salaries_service.h"
#include "people/employees/employees_system.h"
#include "people/game/ambervine_people_system.h"

namespace ambervine::economy {
namespace {

// Writes down the events in the order they arrive, with amounts cut to whole numbers. Show calls
// onHidden at once, so no flow is left waiting for a popup to close.
struct Screens final : IUISalariesEventsListener, IEmployeeQuittingPopup {
  void OnSalariesPaid(double paid, double total) override {
    heard += std::to_string(static_cast<int>(paid)) + "/" +
             std::to_string(static_cast<int>(total)) + " ";
  }
  void OnNonPaymentTriggered() override { heard += "short "; }
  bool CanShow() const override { return true; }
  void Show(int, std::function<void()> onHidden) override { onHidden(); }
  std::string heard;
};

class Salaries : public EconomyWorld {
 protected:
  Salaries() {
    engine.Services().Instance<IUISalariesEventsListener>(screens).AsListener();
    engine.Services().Instance<IEmployeeQuittingPopup>(screens);
    Life("people").Initialize();
    Life("employees").Initialize();
    GameData(R"({"people": {"EMPLOYEE": {"id": "EMPLOYEE", "type": "EMPLOYEE"}}, "globals": {
        "SALARY_BASE_COST": {"id": "SALARY_BASE_COST", "floatValue": 100},
        "SALARY_QUANTITY_MULTIPLIERS": {"id": "SALARY_QUANTITY_MULTIPLIERS", "floatValues": [0, 0.1, 0.2]},
        "EMPLOYEE_QUIT_MIN_TRIGGER_AMOUNT": {"id": "EMPLOYEE_QUIT_MIN_TRIGGER_AMOUNT", "intValue": 1},
        "SALARY_PAY_COOLDOWN": {"id": "SALARY_PAY_COOLDOWN", "floatValue": 60}}})");
  }
  people::EmployeeController& Hire() {
    auto* person = Get<people::IAmbervinePeopleSystem>().CreateController(
        people::eAmbervinePeopleType::EMPLOYEE);
    // Casting to a reference throws std::bad_cast if the person created is no employee.
    auto& employee = dynamic_cast<people::EmployeeController&>(*person);
    Get<people::IEmployeesSystem>().HireEmployee(employee);
    return employee;
  }
  Screens screens;
};

TEST_F(Salaries, GrowWithTheTraitsAndAreNeverPaid) {
  people::EmployeeTraitGameStaticModel trait;
  trait.rarity = people::eEmployeeTraitRarity::COMMON;
  people::EmployeeController& cook = Hire();
  EXPECT_DOUBLE_EQ(Get<SalariesCalculatorService>().GetTotalSalariesPrice(), 100);
  // The same trait given twice counts as two: 100 * (1 + 0.2) = 120.
  cook.SetTraits({&trait, &trait});
  EXPECT_NEAR(Get<SalariesCalculatorService>().CalculateSalary(cook.Id()), 120, 0.001);
  Money().SetAmount(50);
  Life("salaries").Tick(1000);
  EXPECT_EQ(Money().GetAmount(), 50);

  engine.Services().Single<SalariesShouldTickService, ISalariesShouldTickService>().Instead();
  // Made after the replacement is registered, so that it can be built with it.
  auto salaries = engine.Services().Make<SalariesService>();
  salaries->Tick(60);
  EXPECT_EQ(Money().GetAmount(), 0);
  // 120 is due and 50 is there: all of it is taken, and the shortfall is told after the payment.
  EXPECT_EQ(screens.heard, "50/120 short ");
  EXPECT_EQ(Get<StatisticsSystem>().GetInt("HAS_DEFAULT_PENDING"), 1);
  Money().SetAmount(500);
  salaries->Tick(60);
  // A full payment clears the pending default but leaves the count of defaults as it was.
  EXPECT_EQ(Get<StatisticsSystem>().GetInt("HAS_DEFAULT_PENDING"), 0);
  EXPECT_EQ(Get<StatisticsSystem>().GetInt("DEFAULT_COUNT"), 1);
}

TEST_F(Salaries, NobodyToDismissCallsBackAtOnce) {
  Get<StatisticsSystem>().SetInt("DEFAULT_COUNT", 1);
  Get<StatisticsSystem>().SetInt("HAS_DEFAULT_PENDING", 1);
  auto& flow = Get<SalariesUIUseCases>();
  bool isCalled = false;
  EXPECT_FALSE(flow.TryShowUnpaymentPopupsFlow([&] { isCalled = true; }));
  // Resets the flag while reading it, so the second call can't pass on what the first one left.
  EXPECT_TRUE(std::exchange(isCalled, false));
  flow.SetPopupVisibility(true);
  EXPECT_FALSE(flow.TryShowUnpaymentPopupsFlow([&] { isCalled = true; }));
  EXPECT_TRUE(isCalled);
  EXPECT_TRUE(log.Has(LogLevel::Error, "Could not find employee to fire"));
}

}  // namespace
}  // namespace ambervine::economy
