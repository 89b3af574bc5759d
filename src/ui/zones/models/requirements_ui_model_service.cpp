/*
 * Turns the unmet needs of zones, improvements, research, crops and items into boxes with a name,
 * an icon and a way to go there. Energy and the zone level behind an improvement are worked out
 * here; the other needs come from the requirements system and pass through ToBoxes, which picks a
 * Fill method by the kind of need. Those methods write into a box that is already in the list and
 * may change its kind or take its way from it. GetTotalRequirements runs beside this path and
 * lists met needs too, as marks. Nothing is kept between calls, so a result goes stale when levels
 * or energy change.
 */
#include "ui/zones/models/requirements_ui_model_service.h"

#include <algorithm>

#include "core/formatting/number_formatting.h"
#include "core/text/string_extensions.h"
#include "economy/data/economy_records.h"
#include "economy/improvements/improvement_controller.h"
#include "economy/improvements/improvements_system.h"
#include "economy/research/investigation_controller.h"
#include "economy/research/investigations_system.h"
#include "economy/statistics/statistics_system.h"
#include "engine/texts/texts.h"
#include "production/converters/converter_zone_controller.h"
#include "production/converters/converters_service.h"
#include "production/products/products_service.h"
#include "ui/orders/orders_ui_service.h"
#include "ui/services/ui_icon_service.h"
#include "ui/services/ui_items_service.h"
#include "ui/zones/models/need_texts.h"
#include "ui/zones/models/zone_name.h"
#include "zones/energy/energy_system.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

namespace {

constexpr const char* kEnergyZoneType = "EnergyGenerator";
// What is counted, by the ends of its ids.
constexpr std::string_view kCooked = "PRODUCE_MANUFACTURED_OF_TYPE_",
                           kHarvested = "COLLECT_RAW_MATERIALS_", kLevel = "_LEVEL";

// A type that isn't named here ends as ENERGY, so a new one needs its own line above the last
// return. "Statistic" starts as OTHER, and FillStatistic may turn it into BUILDING later.
eZoneRequirementType TransformRequirementType(const std::string& type) {
  if (type == "Zone") return eZoneRequirementType::BUILDING;
  if (type == "Research") return eZoneRequirementType::INVESTIGATION;
  if (type == "QuestGroup" || type == "Tutorial") return eZoneRequirementType::QUEST_GROUP;
  if (type == "Statistic" || type == "Improvement") return eZoneRequirementType::OTHER;
  return eZoneRequirementType::ENERGY;
}

}  // namespace

// An empty list has nothing missing, because all_of is true for it.
bool IsAnyMissing(const std::vector<RequirementMarkUIModel>& needs) {
  return !std::ranges::all_of(needs, &RequirementMarkUIModel::isSatisfied);
}

// Callers test the result for null before they use it.
const zones::AmbervineZoneController* RequirementsUIModelService::Zone(
    const std::string& zoneId) const {
  return _zones->Find<zones::AmbervineZoneController>(zoneId);
}

// Falls below zero when more is used than made: 20 made and 23 used gives -3.
int RequirementsUIModelService::FreeEnergy() const {
  return _energy->TotalEnergy() - _energy->UsedEnergy();
}

// The level is set before the zone is looked up, so a box for an unknown zone has its level but
// neither name nor icon.
void RequirementsUIModelService::FillZone(RequirementsInfoUIModel& box, const std::string& zoneId,
                                          int level) const {
  box.RequiredLevel = level;
  const auto* zone = Zone(zoneId);
  if (!zone) return;
  const zones::AmbervineZoneStaticModel& data = zone->AmbervineModel().StaticModel();
  box.Name = NameOf(*zone, *_texts);
  box.Icon = data.icon;
}

/// Nothing leads there from here.
void RequirementsUIModelService::FillCity(RequirementsInfoUIModel& box,
                                          const std::string& cityId) const {
  // With the raw type cleared, HasWay() is false. The change to OTHER also keeps the checks
  // further down in ToBoxes from taking the box for a research.
  box.RequirementType = eZoneRequirementType::OTHER;
  box.RequiredRawType.clear();
  box.Icon = "scroll";
  box.Name = cityId.empty() ? _texts->Get("UI_ONLY_AT_HOME", "UI")
                            : core::StringExtensions::Fill(_texts->Get("UI_ONLY_IN_CITY", "UI"),
                                                           _texts->Get(cityId + "_NAME", "CITIES"));
}

// The level goes into the name here and RequiredLevel stays 0, unlike for a zone. An unknown id
// leaves the name and icon empty.
void RequirementsUIModelService::FillImprovement(RequirementsInfoUIModel& box,
                                                 const std::string& improvementId,
                                                 int level) const {
  const auto* improvement = _improvements->GetImprovement(improvementId);
  if (!improvement) return;
  box.Icon = _icons->GetIcon("Improvement", improvementId);
  box.Name = core::StringExtensions::Fill(
      _texts->Get("UI_ZONE_INNER_UPGRADE_NEEDED_FORMAT", "UI"),
      _texts->Get(improvement->StaticModel().LocalizationKey + "_NAME", "IMPROVEMENTS"),
      std::to_string(level));
}

void RequirementsUIModelService::FillResearch(RequirementsInfoUIModel& box,
                                              const std::string& researchId) const {
  const auto* research = _investigations->TryGetInvestigation(researchId);
  if (!research) return;
  box.Name = _texts->Get(research->StaticModel().uniqueLocalizationKey + "_NAME", "INVESTIGATIONS");
  box.Icon = research->StaticModel().icon;
}

/// So many of a dish are to be cooked, or of a crop to be harvested, or a zone is to have a level;
/// or what quests say of it.
void RequirementsUIModelService::FillStatistic(RequirementsInfoUIModel& box, int wanted) const {
  // Moves the id out of the box. With the raw type cleared as well, the box has no way until
  // leadTo gives it one, so a statistic's id is never left there as if it were a place.
  const std::string id = std::exchange(box.RequiredId, "");
  box.RequiredRawType.clear();
  auto leadTo = [&](const std::string& zoneId) {
    box.RequiredId = zoneId;
    box.RequiredRawType = "Zone";
  };
  // "COLLECT_RAW_MATERIALS_tomato" is cut to "tomato", which has to be a known product; otherwise
  // the id goes on to the branches below.
  if (id.starts_with(kHarvested) && _products->GetItem(id.substr(kHarvested.size()))) {
    const std::string item = id.substr(kHarvested.size());
    // Shows what is still to be done: 50 wanted with 20 counted so far gives 30.
    box.Name = GoalText(*_texts, id, wanted - _statistics->GetInt(id));
    box.Icon = _icons->GetItemIcon(item);
    // Without a place the box keeps its name and icon but gets no way.
    if (const std::string place = _orders->PlaceToGet(item); !place.empty()) leadTo(place);
  } else if (id.starts_with(kCooked) && _products->GetItem(id.substr(kCooked.size()))) {
    const std::string item = id.substr(kCooked.size());
    box.Name = core::StringExtensions::Fill(
        _texts->Get("UI_COOK_SO_MANY", "UI"),
        core::IntExtensions::ToDotSeparated(wanted - _statistics->GetInt(id), "N0"),
        _items->GetName(item));
    box.Icon = _icons->GetItemIcon(item);
    // The way leads to the station that makes the dish, not to the dish itself.
    if (const auto* station = _converters->GetConverterForItemId(item)) leadTo(station->ZoneId());
  } else if (id.ends_with(kLevel) && Zone(id.substr(0, id.size() - kLevel.size()))) {
    // "kitchen_LEVEL" leads to the zone "kitchen". This has to come before FillZone, which is
    // handed the id from the box. The wanted number is a level to reach, so nothing is subtracted
    // from it.
    leadTo(id.substr(0, id.size() - kLevel.size()));
    box.RequirementType = eZoneRequirementType::BUILDING;
    FillZone(box, box.RequiredId, wanted);
  } else {
    // The whole amount is passed on here, without taking off what is already counted.
    box.Name = GoalText(*_texts, id, wanted);
    box.Icon = "scroll";
  }
}

RequirementsUIModelService::Requirements RequirementsUIModelService::ToBoxes(
    const economy::Requirements& pending) const {
  Requirements boxes;
  for (const economy::RequirementController* requirement : pending) {
    const economy::RequirementStaticModel& data = requirement->StaticModel();
    // The reference holds for this round of the loop, as nothing else is added to the list before
    // the next one.
    RequirementsInfoUIModel& box = boxes.emplace_back();
    box.RequirementType = TransformRequirementType(data.RequirementType);
    box.OwnerId = data.OwnerId;
    box.RequiredId = data.RequiredId;
    box.RequiredRawType = data.RequirementType;
    if (box.RequirementType == eZoneRequirementType::BUILDING) {
      const auto* zone = Zone(data.RequiredId);
      // What is never to be had in this city asks for a level that its zone doesn't have.
      if (zone && data.RequiredLevel > zone->Model().staticModel.maxLevel) {
        FillCity(box, _requirements->CityOf(data.OwnerId));
      } else {
        FillZone(box, data.RequiredId, data.RequiredLevel);
      }
    }
    if (box.RequirementType == eZoneRequirementType::INVESTIGATION) {
      // The city lock is looked at first: a research that belongs to another city gets a box
      // without a way instead of its own name and icon.
      if (_requirements->IsLockedByCity(data.RequiredId, 1)) {
        FillCity(box, _requirements->CityOf(data.RequiredId));
      } else {
        FillResearch(box, data.RequiredId);
      }
    }
    // Has to stay below the check for BUILDING. FillStatistic may set that type, and the check
    // would then look up a zone by the statistic's id.
    if (data.RequirementType == "Statistic") FillStatistic(box, data.RequiredLevel);
    if (data.RequirementType == "Improvement") {
      FillImprovement(box, data.RequiredId, data.RequiredLevel);
    }
  }
  return boxes;
}

// The energy box is added before those of ToBoxes, which keeps it first. It leaves RequirementType
// at its default, ENERGY. An unknown zone gives an empty list, the same as a zone that lacks
// nothing.
RequirementsUIModelService::Requirements RequirementsUIModelService::GetRequirementsInfoUIModel(
    const std::string& zoneId) const {
  Requirements boxes;
  const auto* zone = Zone(zoneId);
  if (!zone) return boxes;
  int extraEnergy = zone->GetEnergyConsumedDiffForNextLevel();
  // A level that uses no energy gets no box, even when free energy is below zero. If the level
  // takes 5 more and 4 are free, the box says 5, the whole rise and not the lack of 1.
  if (zone->GetEnergyConsumedForNextLevel() > 0 && FreeEnergy() < extraEnergy) {
    // The first generator found is where the box leads.
    const auto* generator = _zones->FindFirst([](const zones::ZoneController& each) {
      return each.Model().staticModel.zoneType == kEnergyZoneType;
    });
    RequirementsInfoUIModel& box = boxes.emplace_back();
    box.OwnerId = zoneId;
    box.RequiredId = generator ? generator->Model().id : "";
    box.RequiredRawType = "Zone";
    box.ExtraRequiredEnergy = extraEnergy;
  }
  // The list from ToBoxes lives until the loop ends, so its boxes can be moved out.
  for (auto& box :
       ToBoxes(_requirements->GetPendingLevelRequirements(zoneId, zone->Model().level + 1))) {
    boxes.push_back(std::move(box));
  }
  return boxes;
}

RequirementsUIModelService::Requirements
RequirementsUIModelService::GetImprovementRequirementsInfoUIModel(
    const std::string& improvementId) const {
  Requirements boxes;
  const auto* improvement =
      improvementId.empty() ? nullptr : _improvements->GetImprovement(improvementId);
  if (!improvement) return boxes;
  // The returned reference is good until the next box is added, so each caller uses it at once.
  auto add = [&](eZoneRequirementType type) -> RequirementsInfoUIModel& {
    RequirementsInfoUIModel& box = boxes.emplace_back();
    box.RequirementType = type;
    box.OwnerId = box.RequiredId = improvementId;
    box.RequiredRawType = "Improvement";
    return box;
  };
  int energy = improvement->GetEnergyConsumedNextLevel() - improvement->GetEnergyConsumed();
  if (energy > 0 && FreeEnergy() < energy) {
    // Here the box holds the lack itself: a step that takes 8 more with 5 free gives 3. With -3
    // free, a step of 5 gives 8.
    add(eZoneRequirementType::ENERGY).ExtraRequiredEnergy = energy - FreeEnergy();
  }
  const std::string& zoneId = improvement->StaticModel().ZoneId;
  const auto* zone = Zone(zoneId);
  int zoneLevel = zone ? zone->Model().level : 0;
  // Tiers count from 0 and zone levels from 1: a zone at level 2 covers tiers 0 and 1, so a step
  // in tier 2 asks for level 3. For an unknown zone the level counts as 0.
  if (improvement->CanLevelUp() && improvement->GetNextLevelTierIndex() >= zoneLevel) {
    FillZone(add(eZoneRequirementType::BUILDING), zoneId, zoneLevel + 1);
  }
  for (auto& box : ToBoxes(
           _requirements->GetPendingLevelRequirements(improvementId, improvement->Level() + 1))) {
    boxes.push_back(std::move(box));
  }
  return boxes;
}

std::string RequirementsUIModelService::IconOf(const std::string& type,
                                               const std::string& id) const {
  const bool hasIcon = type == "Zone" || type == "Research" || type == "Improvement";
  return hasIcon ? _icons->GetIcon(type, id) : "scroll";
}

// Reads no energy and leaves nothing out, so it can be longer than the lists of boxes. Whoever
// wants to know if something is lacking passes the marks to IsAnyMissing.
std::vector<RequirementMarkUIModel> RequirementsUIModelService::GetTotalRequirements(
    const std::string& id, int level, const std::string& context) const {
  std::vector<RequirementMarkUIModel> marks;
  if (id.empty()) return marks;
  const auto* improvement = context == "IMPROVEMENT" ? _improvements->GetImprovement(id) : nullptr;
  if (improvement) {
    const std::string& zoneId = improvement->StaticModel().ZoneId;
    const auto* zone = Zone(zoneId);
    // The same tier rule as for the boxes: tier 2 needs a zone of level 3.
    int zoneLevel = improvement->GetNextLevelTierIndex() + 1;
    marks.push_back({"Zone", zoneId, IconOf("Zone", zoneId), zoneLevel, true,
                     zone && zone->Model().level >= zoneLevel});
  }
  for (const economy::RequirementController* requirement :
       _requirements->GetTotalLevelRequirements(id, level)) {
    const economy::RequirementStaticModel& data = requirement->StaticModel();
    // Level 1 of a zone means that it is built at all, so no number is shown for it.
    bool showsLevel = data.RequirementType == "Zone" && data.RequiredLevel > 1;
    marks.push_back({data.RequirementType, data.RequiredId,
                     IconOf(data.RequirementType, data.RequiredId), data.RequiredLevel, showsLevel,
                     requirement->IsSatisfied()});
  }
  return marks;
}

RequirementsUIModelService::Requirements
RequirementsUIModelService::GetInvestigationsRequirementsInfoModel(
    const std::string& investigationId) const {
  const auto* research =
      investigationId.empty() ? nullptr : _investigations->TryGetInvestigation(investigationId);
  if (!research) return {};
  Requirements boxes =
      ToBoxes(_requirements->GetPendingLevelRequirements(investigationId, research->Level() + 1));
  // A lock by city may stand alone, with no pending requirement to tell of it. Without this box
  // the list would be empty and read as if nothing were missing.
  if (boxes.empty() && _requirements->IsLockedByCity(investigationId, 1)) {
    FillCity(boxes.emplace_back(), _requirements->CityOf(investigationId));
  }
  return boxes;
}

// Crops and items are asked about at level 1, whatever their state, as no level is looked up for
// them.
RequirementsUIModelService::Requirements RequirementsUIModelService::GetCropRequirementsInfoUIModel(
    const std::string& cropId) const {
  if (cropId.empty()) return {};
  return ToBoxes(_requirements->GetPendingLevelRequirements(cropId, 1));
}

RequirementsUIModelService::Requirements RequirementsUIModelService::GetItemRequirementsInfoUIModel(
    const std::string& itemId) const {
  return ToBoxes(_requirements->GetPendingLevelRequirements(itemId, 1));
}

}  // namespace ambervine::ui
