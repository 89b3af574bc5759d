/*
 * Works out salaries, takes them from the money and lets an employee quit after payments that fell
 * short. PayAll and the popup's use case don't call each other: they share two statistics, a flag
 * for a default that is pending and a count of defaults. PayAll sets both, and hiding the popup
 * clears the flag. With the rule bound in the installer Tick returns at once, so money is only
 * taken when PayAll is called directly.
 */
#include "economy/salaries/salaries_service.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "economy/currencies/currency_service.h"
#include "economy/economy_screens.h"
#include "economy/statistics/statistics_system.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/container/container.h"
#include "people/employees/employees_system.h"
#include "shell/bonuses/bonuses_system.h"
#include "shell/game/game_root.h"
#include "shell/globals/globals_system.h"
#include "tutorial/tutorial_ports.h"

namespace ambervine::economy {

double SalariesCalculatorService::CalculateSalary(int employeeId) const {
  const people::EmployeeController* employee = _employees->Find(employeeId);
  return employee ? CalculateSalary(*employee) : 0;
}

double SalariesCalculatorService::CalculateSalary(
    const people::EmployeeController& employee) const {
  int count = 0;
  float quality = 0;
  // Two sums over the traits: how many there are, and their number weighted by rarity.
  for (const auto& [rarity, amount] : employee.GetTraitsData()) {
    count += amount;
    quality +=
        _globals->GetFloat("SALARY_RARITY_COST_MULTIPLIER_" + rarity) * static_cast<float>(amount);
  }
  float base = _globals->GetFloat("SALARY_BASE_COST");
  // With a base of 10, a quantity multiplier of 0.5 and a quality of 0.2 this is 10 + 5 + 2 = 17.
  float cost =
      base + base * _globals->GetFloat("SALARY_QUANTITY_MULTIPLIERS", count) + base * quality;
  // Starts at 1, so modifiers add up and don't multiply: 0.1 of one's own and 0.05 from each of
  // two colleagues make 1.2, and 17 becomes 20.4.
  float modifier = employee.EmployeeModel().GetTraitValue("MODIFY_SALARY") + 1;
  // Goes over the whole staff, so somebody's own MODIFY_SALARY_ALL counts for them too. The total
  // therefore costs a pass over the staff for each employee.
  for (const people::EmployeeController* each : _employees->Employees()) {
    modifier += each->EmployeeModel().GetTraitValue("MODIFY_SALARY_ALL");
  }
  // A bonus of 0.25 leaves 0.75 of the price. One above 1 makes salaries free, never negative.
  float discount = std::max(1 - _bonuses->GetGlobalBonus("SALARIES_PRICE"), 0.0f);
  return static_cast<double>(cost) * static_cast<double>(modifier) * static_cast<double>(discount);
}

double SalariesCalculatorService::GetTotalSalariesPrice() const {
  double total = 0;
  for (const people::EmployeeController* each : _employees->Employees()) {
    total += CalculateSalary(*each);
  }
  return total;
}

bool SalariesShouldTickService::ShouldTick() const {
  return !_tutorials->IsAnyTutorialRunning();
}

void SalariesService::Tick(float deltaTime) {
  // Time that the rule excludes isn't counted at all, so the payment is put off by that long.
  if (!_rule->ShouldTick()) return;
  _elapsed += deltaTime;
  if (_elapsed < _globals->GetFloat("SALARY_PAY_COOLDOWN")) return;
  // What went beyond the cooldown is dropped, so even a very long Tick pays once.
  _elapsed = 0;
  PayAll();
}

void SalariesService::PayAll() const {
  double total = _salaries->GetTotalSalariesPrice();
  // With nothing owed the statistics stay as they are, including a pending default.
  if (total <= 0) return;
  CurrencyController& money = _currencies->MoneyController();
  // Takes what is there if it isn't enough: of 100 owed with 60 in hand, 60 are paid and the
  // payment is short.
  double paid = money.CanAffordPrice(total) ? total : money.GetAmount();
  money.SpendAmount(paid);
  _screens.Tell(&IUISalariesEventsListener::OnSalariesPaid, paid, total);
  bool isShort = paid < total;
  // Writes and saves only when the flag changes. A full payment clears it, while the count below
  // goes up with every short one.
  if (_statistics->GetInt(SalariesStatistics::DEFAULT_PENDING) != (isShort ? 1 : 0)) {
    _statistics->SetInt(SalariesStatistics::DEFAULT_PENDING, isShort ? 1 : 0);
    _game->SaveSoon();
  }
  if (!isShort) return;
  _statistics->AddInt(SalariesStatistics::DEFAULT_COUNT, 1);
  // Told last, so that listeners find the flag and the count up to date.
  _screens.Tell(&IUISalariesEventsListener::OnNonPaymentTriggered);
}

bool SalariesUIUseCases::CanShow() const {
  return _isVisible && _popup->CanShow() && !_tutorials->IsAnyTutorialRunning() &&
         _statistics->GetInt(SalariesStatistics::DEFAULT_COUNT) >=
             _globals->GetInt("EMPLOYEE_QUIT_MIN_TRIGGER_AMOUNT") &&
         _statistics->GetInt(SalariesStatistics::DEFAULT_PENDING) == 1;
}

bool SalariesUIUseCases::TryShowUnpaymentPopupsFlow(std::function<void()> onQuittingPopupHidden) {
  // -1 stands for two cases, no popup wanted or nobody to choose; asking CanShow again tells them
  // apart, and only the second is an error.
  int employee = CanShow() ? FindEmployeeToFire() : -1;
  if (employee == -1) {
    if (CanShow()) {
      Log::Error("#SALARIES# Could not find employee to fire. This should not happen.");
    }
    if (onQuittingPopupHidden) onQuittingPopupHidden();
    return false;
  }
  // The flag is cleared on hiding, not on showing, so a game that ends with the popup open still
  // has the default pending.
  _popup->Show(employee, [this, action = std::move(onQuittingPopupHidden)] {
    _statistics->SetInt(SalariesStatistics::DEFAULT_PENDING, 0);
    _game->SaveSoon();
    if (action) action();
  });
  return true;
}

int SalariesUIUseCases::FindEmployeeToFire() const {
  std::vector<int> premium, others;
  for (const people::EmployeeController* employee : _employees->Employees()) {
    bool isPremium = employee->EmployeeModel().IsPremiumEmployee();
    // The first ordinary employee without a zone goes at once, with no draw.
    if (!isPremium && !employee->AssociatedZone->HasZone()) return employee->Id();
    (isPremium ? premium : others).push_back(employee->Id());
  }
  // Premium employees are only drawn from when there are no others.
  const std::vector<int>& candidates = others.empty() ? premium : others;
  if (candidates.empty()) return -1;
  return _random->Pick(candidates);
}

void SalariesInstaller::InstallBindings(Container& container) const {
  container.Single<SalariesCalculatorService>();
  container.Single<SalariesService>();
  container.Role<SalariesService, core::IGameService>("salaries");
  container.Single<SalariesMustNotTickService, ISalariesShouldTickService>();
  container.Single<SalariesUIUseCases, SalariesUIUseCases, ui::ISalariesUIService>();
  container.Defaults<IEmployeeQuittingPopup>();
}

}  // namespace ambervine::economy
