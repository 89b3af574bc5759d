#pragma once

#include <string>

#include "economy/requirements/requirements_system.h"
#include "engine/base/table.h"
#include "engine/container/inject.h"

namespace ambervine::tutorial {
class ITutorialProgressService;
class ITutorialsSystem;
}  // namespace ambervine::tutorial
namespace ambervine::world {
class CitySystem;
}

namespace ambervine::economy {

class IInvestigationsSystem;
class IOrderedMissionsSystem;
class StatisticsSystem;

/// Judges one type of requirement. It is bound under the name that the game data use.
class IRequirementsCalculator {
 public:
  virtual ~IRequirementsCalculator() = default;
  virtual bool IsRequirementSatisfied(const std::string& requiredId, int requiredLevel) const = 0;
};

class RequirementsValidationService final : public IRequirementsValidationService {
 public:
  /// Not, with an error in the log, when nobody knows the type.
  bool IsSatisfied(const RequirementStaticModel& requirement) const override;

 private:
  /// Whoever has cooked a dish knows it, though its first harvest was never counted.
  bool IsDishKnown(const RequirementStaticModel& requirement) const;

  Inject<Container> _container;
  Inject<StatisticsSystem> _statistics;
  mutable Table<std::string, const IRequirementsCalculator*> _calculators;  // by type
};

/// Zones of other cities stand in nobody's way.
class ZoneRequirementsCalculator final : public IRequirementsCalculator {
 public:
  bool IsRequirementSatisfied(const std::string& requiredId, int requiredLevel) const override;

 private:
  Inject<zones::IZonesSystem> _zones;
};

/// The first level is enough.
class InvestigationRequirementsCalculator final : public IRequirementsCalculator {
 public:
  bool IsRequirementSatisfied(const std::string& requiredId, int) const override;

 private:
  Inject<IInvestigationsSystem> _investigations;
};

/// An event's city has only what names it; a main one also has what belongs to those before it.
class CityRequirementsCalculator final : public IRequirementsCalculator {
 public:
  bool IsRequirementSatisfied(const std::string& requiredId, int) const override;

 private:
  Inject<world::CitySystem> _cities;
};

class ImprovementRequirementsCalculator final : public IRequirementsCalculator {
 public:
  bool IsRequirementSatisfied(const std::string& requiredId, int requiredLevel) const override;

 private:
  Inject<IImprovementsSystem> _improvements;
};

class StatisticRequirementCalculator final : public IRequirementsCalculator {
 public:
  bool IsRequirementSatisfied(const std::string& requiredId, int requiredLevel) const override;

 private:
  Inject<StatisticsSystem> _statistics;
};

class QuestGroupRequirementsCalculator final : public IRequirementsCalculator {
 public:
  bool IsRequirementSatisfied(const std::string& requiredId, int) const override;

 private:
  Inject<IOrderedMissionsSystem> _missions;
};

/// A tutorial counts as soon as it runs.
class TutorialRequirementCalculator final : public IRequirementsCalculator {
 public:
  bool IsRequirementSatisfied(const std::string& requiredId, int) const override;

 private:
  Inject<tutorial::ITutorialProgressService> _progress;
  Inject<tutorial::ITutorialsSystem> _tutorials;
};

}  // namespace ambervine::economy
