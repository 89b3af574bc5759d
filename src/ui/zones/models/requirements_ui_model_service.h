#pragma once

#include <string>
#include <vector>

#include "economy/requirements/requirements_system.h"
#include "engine/container/inject.h"

namespace ambervine {
class Texts;
}
namespace ambervine::economy {
class IImprovementsSystem;
class IInvestigationsSystem;
class StatisticsSystem;
}  // namespace ambervine::economy
namespace ambervine::production {
class IConvertersService;
class IProductsService;
}  // namespace ambervine::production
namespace ambervine::zones {
class AmbervineZoneController;
class EnergySystem;
class IZonesSystem;
}  // namespace ambervine::zones

namespace ambervine::ui {

class OrdersUIService;
class UIIconService;
class UIItemsService;

enum class eZoneRequirementType {
  ENERGY = 0,
  BUILDING = 1,
  INVESTIGATION = 2,
  QUEST_GROUP = 3,
  OTHER = 4  // whatever its name says
};

/// One thing that something still needs, and where it is to be had.
struct RequirementsInfoUIModel {
  eZoneRequirementType RequirementType = eZoneRequirementType::ENERGY;
  std::string OwnerId, RequiredId;
  // The kind of place that leads there: "Zone", "Research" and so on; empty when no way does.
  std::string RequiredRawType;
  int ExtraRequiredEnergy = 0;  // of a zone: more than it uses now
  std::string Name, Icon;       // of a zone or a research
  int RequiredLevel = 0;        // of a zone
  bool HasWay() const { return !RequiredRawType.empty(); }
};

/// One of all the things that something needs, met or not.
struct RequirementMarkUIModel {
  std::string type, id, icon;
  int level = 0;
  bool showsLevel = false, isSatisfied = false;
};

bool IsAnyMissing(const std::vector<RequirementMarkUIModel>& needs);

/// What zones, improvements, research, crops and items lack, the energy first.
class RequirementsUIModelService {
 public:
  using Requirements = std::vector<RequirementsInfoUIModel>;

  /// For the next level.
  Requirements GetRequirementsInfoUIModel(const std::string& zoneId) const;
  // Nothing for an id that there isn't.
  Requirements GetImprovementRequirementsInfoUIModel(const std::string& improvementId) const;
  /// All that something needs for a level. For an improvement ("IMPROVEMENT") the level of its zone
  /// is the first.
  std::vector<RequirementMarkUIModel> GetTotalRequirements(const std::string& id, int level,
                                                           const std::string& context) const;
  Requirements GetInvestigationsRequirementsInfoModel(const std::string& investigationId) const;
  Requirements GetCropRequirementsInfoUIModel(const std::string& cropId) const;
  Requirements GetItemRequirementsInfoUIModel(const std::string& itemId) const;

 private:
  Requirements ToBoxes(const economy::Requirements& pending) const;
  std::string IconOf(const std::string& type, const std::string& id) const;
  void FillZone(RequirementsInfoUIModel& box, const std::string& zoneId, int level) const;
  void FillCity(RequirementsInfoUIModel& box, const std::string& cityId) const;
  void FillStatistic(RequirementsInfoUIModel& box, int wanted) const;
  void FillImprovement(RequirementsInfoUIModel& box, const std::string& improvementId,
                       int level) const;
  void FillResearch(RequirementsInfoUIModel& box, const std::string& researchId) const;
  const zones::AmbervineZoneController* Zone(const std::string& zoneId) const;
  int FreeEnergy() const;

  Inject<Texts> _texts;
  Inject<OrdersUIService> _orders;
  Inject<UIIconService> _icons;
  Inject<UIItemsService> _items;
  Inject<economy::IImprovementsSystem> _improvements;
  Inject<economy::IInvestigationsSystem> _investigations;
  Inject<economy::IRequirementsSystem> _requirements;
  Inject<economy::StatisticsSystem> _statistics;
  Inject<production::IConvertersService> _converters;
  Inject<production::IProductsService> _products;
  Inject<zones::EnergySystem> _energy;
  Inject<zones::IZonesSystem> _zones;
};

}  // namespace ambervine::ui
