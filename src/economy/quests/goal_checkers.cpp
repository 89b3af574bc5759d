/*
 * Turns the parameter of a quest goal into one whole number: a statistic, a zone's attribute with
 * its bonuses, or the workers of a zone. The checkers hold nothing but the injected systems and
 * measure afresh at each call. A zone that isn't found measures 0, which a caller can't tell from
 * a true zero.
 */
#include "economy/quests/goal_checkers.h"

#include <algorithm>
#include <limits>

#include "economy/statistics/statistics_system.h"
#include "engine/base/log.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/zone_attributes.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::economy {

namespace {

/// Cuts the fraction off. Money outgrows whole numbers.
int Whole(double value) {
  using Limits = std::numeric_limits<int>;
  // Clamped before the cast, since casting a double beyond the range of int is undefined: 3e9
  // becomes 2147483647.
  return static_cast<int>(std::clamp<double>(value, Limits::min(), Limits::max()));
}

}  // namespace

int GoalStatisticChecker::GetActualValue(const std::string& parameter) const {
  // Zero means "look further": int, then float, then double is asked, and the first that isn't
  // zero wins.
  if (int value = _statistics->GetInt(parameter)) return value;
  if (float value = _statistics->GetFloat(parameter); value != 0) {
    return Whole(static_cast<double>(value));
  }
  return Whole(_statistics->GetDouble(parameter));
}

int GoalZoneAttributeChecker::GetActualValue(const std::string& parameter) const {
  std::size_t slash = parameter.find('/');
  if (slash == std::string::npos || parameter.find('/', slash + 1) != std::string::npos) {
    Log::Error("Failed to parse parameter " + parameter +
               ". Expected format is ZoneID/AttributeName");
    return 0;
  }
  auto* zone = _zones->Find<zones::AmbervineZoneController>(parameter.substr(0, slash));
  if (!zone) return 0;
  return Whole(
      static_cast<double>(zone->Attributes->GetAttributePlusBonus(parameter.substr(slash + 1))));
}

int AssignedEmployeesToZoneChecker::GetActualValue(const std::string& parameter) const {
  const zones::ZoneController* zone = _zones->Find(parameter);
  if (!zone) return 0;
  // A zone that employs people answers for itself alone; otherwise its direct children are added
  // up, without those not yet built.
  if (auto* employer = dynamic_cast<const zones::EmployeeZoneController*>(zone)) {
    return employer->GetCurrentAssignedWorkers();
  }
  int workers = 0;
  for (const zones::ZoneController* child : zone->Hierarchy->Children()) {
    auto* employer = dynamic_cast<const zones::EmployeeZoneController*>(child);
    if (employer && employer->IsBuilt()) workers += employer->GetCurrentAssignedWorkers();
  }
  return workers;
}

}  // namespace ambervine::economy
