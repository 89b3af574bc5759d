#pragma once

#include <functional>
#include <string>

#include "core/game/game_service.h"
#include "engine/container/inject.h"
#include "shell/screens/ui_ports.h"

namespace ambervine {
class Random;
}
namespace ambervine::people {
class EmployeeController;
class IEmployeesSystem;
}  // namespace ambervine::people
namespace ambervine::shell {
class GlobalsSystem;
class IBonusesSystem;
class IGameRoot;
}  // namespace ambervine::shell
namespace ambervine::tutorial {
class ITutorialsSystem;
}

namespace ambervine::economy {

class ICurrencyService;
class IEmployeeQuittingPopup;
class IUISalariesEventsListener;
class StatisticsSystem;

/// What the staff cost, by their traits.
class SalariesCalculatorService final {
 public:
  /// 0 for somebody who isn't there.
  double CalculateSalary(int employeeId) const;
  double CalculateSalary(const people::EmployeeController& employee) const;
  double GetTotalSalariesPrice() const;

 private:
  Inject<people::IEmployeesSystem> _employees;
  Inject<shell::GlobalsSystem> _globals;
  Inject<shell::IBonusesSystem> _bonuses;
};

/// Whether time counts towards the next payment.
class ISalariesShouldTickService {
 public:
  virtual ~ISalariesShouldTickService() = default;
  virtual bool ShouldTick() const = 0;
  /// Otherwise nobody needs to read what they would be.
  virtual bool ArePaid() const { return true; }
};

/// For a game that pays them: while nobody is being taught.
class SalariesShouldTickService final : public ISalariesShouldTickService {
 public:
  bool ShouldTick() const override;

 private:
  Inject<tutorial::ITutorialsSystem> _tutorials;
};

/// The game's rule: salaries are never paid.
class SalariesMustNotTickService final : public ISalariesShouldTickService {
 public:
  bool ShouldTick() const override { return false; }
  bool ArePaid() const override { return false; }
};

struct SalariesStatistics {
  static constexpr const char* DEFAULT_PENDING = "HAS_DEFAULT_PENDING";  // 1: nobody has quit yet
  static constexpr const char* DEFAULT_COUNT = "DEFAULT_COUNT";
};

/// Pays all salaries together, as far as the money goes.
class SalariesService final : public core::IGameService {
 public:
  void Initialize() override { _elapsed = 0; }
  void Dispose() override { _elapsed = 0; }
  void Tick(float deltaTime) override;
  /// At once, whether it is time or not.
  void PayAll() const;

 private:
  Inject<ISalariesShouldTickService> _rule;
  Inject<SalariesCalculatorService> _salaries;
  Inject<shell::GlobalsSystem> _globals;
  Inject<ICurrencyService> _currencies;
  Listeners<IUISalariesEventsListener> _screens;
  Inject<StatisticsSystem> _statistics;
  Inject<shell::IGameRoot> _game;
  float _elapsed = 0;  // seconds since the last payment
};

/// After enough payments that fell short somebody quits.
class SalariesUIUseCases final : public ui::ISalariesUIService {
 public:
  /// Answers whether the popup is shown; the action runs when it is hidden, otherwise at once.
  bool TryShowUnpaymentPopupsFlow(std::function<void()> onQuittingPopupHidden) override;
  void SetPopupVisibility(bool isVisible) override { _isVisible = isVisible; }

 private:
  bool CanShow() const;
  /// -1 without staff.
  int FindEmployeeToFire() const;

  Inject<IEmployeeQuittingPopup> _popup;
  Inject<tutorial::ITutorialsSystem> _tutorials;
  Inject<people::IEmployeesSystem> _employees;
  Inject<shell::GlobalsSystem> _globals;
  Inject<StatisticsSystem> _statistics;
  Inject<shell::IGameRoot> _game;
  Inject<Random> _random;
  bool _isVisible = false;
};

struct SalariesInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::economy
