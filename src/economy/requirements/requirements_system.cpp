/*
 * Turns the game data's requirements into controllers, grouped by owner, and answers what still
 * locks an owner's level or what a thing unlocks. Initialize must run first; it puts requirements
 * of type "City" in a table of their own, so the level queries leave cities out. Whether a
 * requirement is met is asked anew through its controller, while the search by required id is kept
 * until Dispose. The lists hold plain pointers to the controllers, so they must not be used after
 * a Dispose or a new Initialize.
 */
#include "economy/requirements/requirements_system.h"

#include <algorithm>

#include "economy/improvements/improvement_controller.h"
#include "economy/improvements/improvements_system.h"
#include "economy/requirements/requirement_calculators.h"
#include "economy/requirements/requirements_repository.h"
#include "engine/base/log.h"
#include "engine/container/container.h"
#include "zones/zone/zones_system.h"

namespace ambervine::economy {

namespace {

/// Whether the owner has all else that it needs for that level.
bool IsLastNeed(const IRequirementsSystem& requirements, const RequirementController& requirement) {
  // Needs are compared by address, so two equal rows count as two. Nothing missing also gives
  // true: with needs A and B, A is the last one when A or nothing is missing, not when B is.
  const RequirementStaticModel& model = requirement.StaticModel();
  const Requirements missing = requirements.GetPendingLevelRequirements(model.OwnerId, model.Level);
  return std::ranges::all_of(missing, [&](const auto* other) { return other == &requirement; });
}

}  // namespace

void RequirementsSystem::Initialize() {
  // Without this a second Initialize would append the same requirements again.
  Dispose();
  for (const RequirementStaticModel& requirement : _repository->Requirements()) {
    auto& owners = requirement.RequirementType == "City" ? _cities : _requirements;
    owners[requirement.OwnerId].push_back(_factory.Create(requirement));
  }
  // Stands in for owners without a city row, so that they are judged by the same calculator as the
  // others.
  _defaultCity = _factory.Create(RequirementStaticModel{"", "", 0, "City", DEFAULT_CITY, 1});
}

void RequirementsSystem::Dispose() {
  // Goes first, as it points to controllers that the next line destroys.
  _unlockedBy.clear();
  _requirements.clear();
  _cities.clear();
  _defaultCity.reset();
}

// An owner with city rows is locked by an unmet one of exactly this level: with a row for level 1
// alone, level 2 is not locked. An owner without rows follows the default city, and before
// Initialize it counts as not locked.
bool RequirementsSystem::IsLockedByCity(const std::string& id, int level) const {
  const Owned* cities = _cities.Find(id);
  if (!cities) return _defaultCity && !_defaultCity->IsSatisfied();
  return std::ranges::any_of(*cities, [&](const auto& city) {
    return city->StaticModel().Level == level && !city->IsSatisfied();
  });
}

std::string RequirementsSystem::CityOf(const std::string& id) const {
  const Owned* cities = _cities.Find(id);
  // A list is made only when its first entry goes in, so front() exists. Later rows, whatever
  // their level or city, are not looked at.
  return cities ? cities->front()->StaticModel().RequiredId : "";
}

Requirements RequirementsSystem::GetTotalLevelRequirements(const std::string& id, int level) const {
  Requirements found;
  const Owned* owned = _requirements.Find(id);
  if (!owned) return found;
  for (const auto& requirement : *owned) {
    if (requirement->StaticModel().Level == level) found.push_back(requirement.get());
  }
  return found;
}

Requirements RequirementsSystem::GetPendingLevelRequirements(const std::string& id,
                                                             int level) const {
  Requirements pending = GetTotalLevelRequirements(id, level);
  std::erase_if(pending, [](const auto* requirement) { return requirement->IsSatisfied(); });
  return pending;
}

// Stops at the first match and builds no list, unlike the two methods above. An unknown owner
// gives false.
template <class Test>
bool RequirementsSystem::HasAny(const std::string& id, int level, Test test) const {
  const Owned* owned = _requirements.Find(id);
  return owned && std::ranges::any_of(*owned, [&](const auto& requirement) {
           return requirement->StaticModel().Level == level && test(*requirement);
         });
}

bool RequirementsSystem::HasLevelRequirements(const std::string& id, int level) const {
  return HasAny(id, level, [](const auto&) { return true; });
}

bool RequirementsSystem::HasPendingLevelRequirements(const std::string& id, int level) const {
  return HasAny(id, level, [](const auto& requirement) { return !requirement.IsSatisfied(); });
}

bool RequirementsSystem::HasPendingLevelRequirementOfType(const std::string& id, int level,
                                                          const std::string& type) const {
  return HasAny(id, level, [&](const auto& requirement) {
    return requirement.StaticModel().RequirementType == type && !requirement.IsSatisfied();
  });
}

// An improvement is judged by its zone, a zone by itself; other types of owner have no zone to
// test here and pass.
bool RequirementsSystem::IsOwnerInCurrentCity(const RequirementStaticModel& requirement) const {
  std::string zoneId = requirement.OwnerId;
  if (requirement.OwnerType == "Improvement") {
    const ImprovementController* improvement = _improvements->GetImprovement(zoneId);
    if (!improvement) {
      Log::Error("#REQUIREMENTS# could not find improvement with id = " + zoneId);
      return false;
    }
    zoneId = improvement->StaticModel().ZoneId;
  } else if (requirement.OwnerType != "Zone") {
    return true;
  }
  return _zones->Find(zoneId) != nullptr;
}

// The city tests are made when an id is first asked for, and the outcome, even an empty one, is
// kept until Dispose. Ids are compared without regard to the requirement's type.
const Requirements& RequirementsSystem::GetRequirementsUnlockedBy(
    const std::string& requiredId) const {
  if (const Requirements* known = _unlockedBy.Find(requiredId)) return *known;
  Requirements found;
  for (const auto& [owner, owned] : _requirements) {
    for (const auto& requirement : owned) {
      const RequirementStaticModel& model = requirement->StaticModel();
      if (model.RequiredId == requiredId && IsOwnerInCurrentCity(model) &&
          !IsLockedByCity(owner, model.Level)) {
        found.push_back(requirement.get());
      }
    }
  }
  return _unlockedBy[requiredId] = std::move(found);
}

// RequiredLevel must equal the level: asking for 2 doesn't bring up what needs 1. What is left out
// at that level is what GetElementsUnlockedBy returns with its flag set.
std::vector<RequirementStaticModel> RequirementsSystem::GetElementsUnlockedPartiallyBy(
    const std::string& id, int level) const {
  std::vector<RequirementStaticModel> elements;
  for (const RequirementController* requirement : GetRequirementsUnlockedBy(id)) {
    const RequirementStaticModel& model = requirement->StaticModel();
    if (model.RequiredLevel == level && !IsLastNeed(*this, *requirement)) {
      elements.push_back(model);
    }
  }
  return elements;
}

std::vector<RequirementStaticModel> RequirementsSystem::GetElementsUnlockedBy(
    const std::string& id, int level, bool addIfOnlyOneRequirement) const {
  std::vector<RequirementStaticModel> elements;
  for (const RequirementController* requirement : GetRequirementsUnlockedBy(id)) {
    const RequirementStaticModel& model = requirement->StaticModel();
    if (model.RequiredLevel == level &&
        (!addIfOnlyOneRequirement || IsLastNeed(*this, *requirement))) {
      elements.push_back(model);
    }
  }
  return elements;
}

// The ids must match RequirementType in the game data, since the validation service looks
// calculators up by that text. "City" is also the text by which Initialize sorts.
void RequirementsInstaller::InstallBindings(Container& container) const {
  container.Single<RequirementsSystem, RequirementsSystem, IRequirementsSystem>();
  container.Role<RequirementsSystem, core::IGameService>("requirements");
  container.Single<RequirementsRepository>();
  container.Single<RequirementsValidationService, IRequirementsValidationService>();
  container.Single<ZoneRequirementsCalculator, IRequirementsCalculator>().WithId("Zone");
  container.Single<InvestigationRequirementsCalculator, IRequirementsCalculator>().WithId(
      "Research");
  container.Single<CityRequirementsCalculator, IRequirementsCalculator>().WithId("City");
  container.Single<ImprovementRequirementsCalculator, IRequirementsCalculator>().WithId(
      "Improvement");
  container.Single<StatisticRequirementCalculator, IRequirementsCalculator>().WithId("Statistic");
  container.Single<QuestGroupRequirementsCalculator, IRequirementsCalculator>().WithId(
      "QuestGroup");
  container.Single<TutorialRequirementCalculator, IRequirementsCalculator>().WithId("Tutorial");
}

}  // namespace ambervine::economy
