#include "economy/economy_screens.h"
#include "economy/economy_world.h"
#include "economy/salaries/salaries_service.h"
#include "people/employees/employees_system.h"

namespace ambervine::economy {
namespace {

struct Always final : ISalariesShouldTickService {
  bool ShouldTick() const override { return true; }
};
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
    engine.Services().Instance<IUISalariesEventsListener, IEmployeeQuittingPopup>(screens);
    GameData(R"({"globals": {
        "SALARY_BASE_COST": {"id": "SALARY_BASE_COST", "floatValue": 100},
        "SALARY_QUANTITY_MULTIPLIERS": {"id": "SALARY_QUANTITY_MULTIPLIERS", "floatValues": [0, 0.1]},
        "EMPLOYEE_QUIT_MIN_TRIGGER_AMOUNT": {"id": "EMPLOYEE_QUIT_MIN_TRIGGER_AMOUNT", "intValue": 1},
        "SALARY_PAY_COOLDOWN": {"id": "SALARY_PAY_COOLDOWN", "floatValue": 60}}})");
  }
  Screens screens;
};

TEST_F(Salaries, NobodyToDismissCallsBackAtOnce) {
  Get<StatisticsSystem>().SetInt("DEFAULT_COUNT", 1);
  Get<StatisticsSystem>().SetInt("HAS_DEFAULT_PENDING", 1);
  auto& flow = Get<SalariesUIUseCases>();
  bool isCalled = false;
  EXPECT_FALSE(flow.TryShowUnpaymentPopupsFlow([&] { isCalled = true; }));
  EXPECT_TRUE(std::exchange(isCalled, false));
  flow.SetPopupVisibility(true);
  EXPECT_FALSE(flow.TryShowUnpaymentPopupsFlow([&] { isCalled = true; }));
  EXPECT_TRUE(isCalled);
  EXPECT_TRUE(log.Has(LogLevel::Error, "Could not find employee to fire"));
}

}  // namespace
}  // namespace ambervine::economy
