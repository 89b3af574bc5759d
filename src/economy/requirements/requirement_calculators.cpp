/*
 * Decides whether a requirement of the game data is met at the moment of asking.
 * RequirementsValidationService picks a calculator by the requirement's type, keeps the pointer
 * for later calls and hands over the required id and level; the calculator then asks the system
 * that holds the matching state. The answers themselves are not kept here, so they follow the
 * state of those systems. A no from the calculator may still be overruled by the rule for dishes.
 */
#include "economy/requirements/requirement_calculators.h"

#include "economy/improvements/improvement_controller.h"
#include "economy/improvements/improvements_system.h"
#include "economy/missions/ordered_missions_system.h"
#include "economy/research/investigations_system.h"
#include "economy/statistics/statistics_system.h"
#include "engine/base/log.h"
#include "engine/container/container.h"
#include "tutorial/tutorial_ports.h"
#include "world/city/city_system.h"
#include "zones/zone/zones_system.h"

namespace ambervine::economy {

bool RequirementsValidationService::IsSatisfied(const RequirementStaticModel& requirement) const {
  const std::string& type = requirement.RequirementType;
  auto* known = _calculators.Find(type);
  const IRequirementsCalculator* calculator =
      known ? *known : _container->Find<IRequirementsCalculator>(type);
  if (!calculator) {
    Log::Error("#REQUIREMENTS# Could not find any requirements calculator for requirementType = " +
               type);
    return false;
  }
  // A failed search has returned above, so the table holds no null, and a type that nobody knows
  // is searched for and logged again at the next call.
  if (!known) _calculators[type] = calculator;
  return calculator->IsRequirementSatisfied(requirement.RequiredId, requirement.RequiredLevel) ||
         IsDishKnown(requirement);
}

// Example: a product asks for a statistic of 5 that stands at 3. The calculator says no, yet a
// manufactured counter of 1 is enough here.
bool RequirementsValidationService::IsDishKnown(const RequirementStaticModel& requirement) const {
  return requirement.OwnerType == "Products" && requirement.RequirementType == "Statistic" &&
         _statistics->GetInt("PRODUCE_MANUFACTURED_OF_TYPE_" + requirement.OwnerId) > 0;
}

bool ZoneRequirementsCalculator::IsRequirementSatisfied(const std::string& requiredId,
                                                        int requiredLevel) const {
  const zones::ZoneController* zone = _zones->Find(requiredId);
  // A zone that isn't found counts as met; one that is found needs level 3 or more for a required
  // 3.
  return !zone || zone->Model().level >= requiredLevel;
}

bool InvestigationRequirementsCalculator::IsRequirementSatisfied(const std::string& requiredId,
                                                                 int) const {
  return _investigations->IsUnlocked(requiredId);
}

bool CityRequirementsCalculator::IsRequirementSatisfied(const std::string& requiredId, int) const {
  const world::City* required = _cities->FindCity(requiredId);
  if (!required) {
    Log::Warning("#REQUIREMENTS# could not find city with id = " + requiredId);
    return false;
  }
  const world::City* current = _cities->CurrentLoadedCity();
  // In an event both pointers must be the same city. Otherwise the cities' own levels are compared
  // and the requirement's level is ignored: a current city of level 3 meets main cities of levels
  // 1 to 3, but no event's city.
  if (_cities->IsEvent()) return required == current;
  return !required->staticModel.isEvent && current && current->level >= required->level;
}

// Unlike a missing zone, a missing improvement counts as not met.
bool ImprovementRequirementsCalculator::IsRequirementSatisfied(const std::string& requiredId,
                                                               int requiredLevel) const {
  const ImprovementController* improvement = _improvements->GetImprovement(requiredId);
  if (improvement) return improvement->Level() >= requiredLevel;
  Log::Error("#REQUIREMENTS# could not find improvement with id = " + requiredId);
  return false;
}

bool StatisticRequirementCalculator::IsRequirementSatisfied(const std::string& requiredId,
                                                            int requiredLevel) const {
  return _statistics->GetInt(requiredId) >= requiredLevel;
}

bool QuestGroupRequirementsCalculator::IsRequirementSatisfied(const std::string& requiredId,
                                                              int) const {
  return _missions->IsQuestGroupCompleted(requiredId);
}

bool TutorialRequirementCalculator::IsRequirementSatisfied(const std::string& requiredId,
                                                           int) const {
  return _progress->IsCompleted(requiredId) || _tutorials->IsRunning(requiredId);
}

}  // namespace ambervine::economy
