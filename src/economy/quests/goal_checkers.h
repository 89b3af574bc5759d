#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::economy {

class StatisticsSystem;

/// Measures what goals of quests count. It is bound under the id that the game data use.
class IGoalChecker {
 public:
  virtual ~IGoalChecker() = default;
  virtual int GetActualValue(const std::string& parameter) const = 0;
};

/// "CHECK_STATISTIC": the statistic of that name, of whatever kind it is.
class GoalStatisticChecker final : public IGoalChecker {
 public:
  int GetActualValue(const std::string& parameter) const override;

 private:
  Inject<StatisticsSystem> _statistics;
};

/// "CHECK_ZONE_ATTRIBUTE": an attribute with its bonuses, such as "S01_TABLE_01/SEATS_AMOUNT".
class GoalZoneAttributeChecker final : public IGoalChecker {
 public:
  int GetActualValue(const std::string& parameter) const override;

 private:
  Inject<zones::IZonesSystem> _zones;
};

/// "CHECK_ASSIGNED_EMPLOYEES": who works in a zone, or in those that stand in it.
class AssignedEmployeesToZoneChecker final : public IGoalChecker {
 public:
  int GetActualValue(const std::string& parameter) const override;

 private:
  Inject<zones::IZonesSystem> _zones;
};

}  // namespace ambervine::economy
