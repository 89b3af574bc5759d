/*
 * Gathers what the build and level-up screens show of a zone, and passes their orders on to the
 * build use case. GetBuildZoneWidgetModel makes the basic model; GetZoneExpansionModel builds on
 * it, and GetBusyBuilder on that in turn, so a field added to the first reaches the other two.
 * GetUnlocks turns records of the requirements system into named entries, which GetOpenedZones
 * merges by kind. LevelUpZone answers a refusal by opening the menu that explains it. The models
 * are copies made at the moment of the call, so screens have to ask again to see time or levels
 * move on.
 */
#include "ui/zones/models/zones_ui_model_service.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "economy/currencies/currency_service.h"
#include "economy/data/economy_records.h"
#include "economy/improvements/improvements_system.h"
#include "economy/research/investigation_controller.h"
#include "economy/research/investigations_system.h"
#include "engine/base/log.h"
#include "engine/texts/texts.h"
#include "liveops/purchases/time_to_gems_service.h"
#include "production/converters/converter_recipes.h"
#include "production/converters/converter_zone_controller.h"
#include "production/garden/patch_zone.h"
#include "shell/screens/ui_ports.h"
#include "ui/kit/text_lines.h"
#include "ui/services/ui_features.h"
#include "ui/services/ui_icon_service.h"
#include "ui/services/ui_items_service.h"
#include "ui/zones/build/requirements_menu.h"
#include "ui/zones/models/zone_name.h"
#include "world/builders/builders.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/zone_build_use_case.h"
#include "zones/game/zones_requirements_service.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

using economy::ICurrencyService;

const zones::AmbervineZoneController* ZonesUIModelService::Zone(const std::string& zoneId) const {
  return _zones->Find<zones::AmbervineZoneController>(zoneId);
}

// Without a zone there is no model at all. The state is set for a zone that is being built or
// can't be; otherwise it keeps its default.
std::optional<BuildZoneWidgetModel> ZonesUIModelService::GetBuildZoneWidgetModel(
    const std::string& zoneId) const {
  using eStates = BuildZoneWidgetModel::eStates;
  const zones::AmbervineZoneController* zone = Zone(zoneId);
  if (!zone) return std::nullopt;
  const zones::AmbervineZoneStaticModel& data = zone->AmbervineModel().StaticModel();
  BuildZoneWidgetModel model;
  model.zoneId = zoneId;
  model.name = NameOf(*zone, *_texts);
  // A zone that isn't built has texts of its own: "TABLE" becomes "NOT_BUILT_TABLE", and "_DESC"
  // or "_TITLE" is added to that.
  const std::string key = (zone->IsBuilt() ? "" : "NOT_BUILT_") + data.localizationKey;
  model.description = _texts->Get(key + "_DESC", "ZONES");
  if (!zone->IsBuilt()) {
    model.title = _texts->Get(key + "_TITLE", "ZONES");
    // NameOf differs from the plain name of the kind when this zone has a name of its own. As the
    // title speaks of the kind, the own name is put before the description, as in "Table 3. Seats
    // two guests."
    const bool isOneOfMany = model.name != _texts->Get(data.localizationKey + "_NAME", "ZONES");
    if (isOneOfMany) model.description = model.name + ". " + model.description;
  }
  model.icon = data.icon;
  if (dynamic_cast<const zones::WorkstationZoneController*>(zone)) {
    // A workstation takes its picture from the zone it belongs to. Without a parent, or when
    // StaffSign gives nothing, the icon from the data stays.
    const auto* place = zone->Hierarchy->ParentZone();
    const std::string sign = place ? StaffSign(place->Model().id) : "";
    if (!sign.empty()) model.icon = sign;  // of who works there
  }
  model.level = zone->Model().level;
  model.isAtMaxLevel = zone->IsAtMaxLevel();
  model.isInaugurating = zone->Model().readyToCompleteBuild;
  model.buildCosts[ICurrencyService::MONEY_CURRENCY] = zone->BuildCost();
  model.buildCosts[ICurrencyService::RESEARCH_TOKENS_CURRENCY] = zone->BuildTokenCost();
  model.isLackPaid = _build->IsLackPaid(zoneId);
  model.duration = zone->Build->Duration();
  // Rounded up, so that 0.2 seconds still shows as 1, and 0 appears when the time is really over.
  model.remainingTime = std::ceil(zone->Build->RemainingTime());
  model.progress = zone->Build->Progress();
  model.nextLevelAttributes = _attributes->GetNextLevelAttributes(zoneId);
  // Building is looked at first: a zone under way has a price for haste and is not reported as
  // lacking something, even if energy has run short since.
  if (zone->Build->IsBuilding()) {
    model.state = eStates::BUILD_IN_PROGRESS;
    model.accelerateCosts[ICurrencyService::GEMS_CURRENCY] =
        _timeToGems->GetGemsCost(zone->Build->RemainingTime());
  } else if (!zone->CanBeUpgraded() || !_build->HasEnoughEnergyToBuild(zoneId)) {
    // Energy is checked apart from CanBeUpgraded, and either one is enough for this state. The
    // boxes then say what is missing.
    model.state = eStates::MISSING_REQUIREMENTS;
    model.requirements = _requirements->GetRequirementsInfoUIModel(zoneId);
  }
  return model;
}

std::optional<ZoneExpandUIModel> ZonesUIModelService::GetZoneExpansionModel(
    const std::string& zoneId) const {
  auto build = GetBuildZoneWidgetModel(zoneId);
  if (!build) return std::nullopt;
  ZoneExpandUIModel model{std::move(*build)};
  // Can't be null here, because the model above exists only for a zone that was found by the same
  // lookup.
  const zones::AmbervineZoneController& zone = *Zone(zoneId);
  model.name = NameOf(zone, *_texts);
  model.isExpanding = zone.Build->IsBuilding();
  model.isLockedByImprovements = _zoneRequirements->IsLockedByImprovements(zoneId);
  model.attributes = _attributes->GetAttributes(zoneId);
  // Has to come after the basic model, from which FillImprovements reads the level and the zone's
  // id.
  if (_improvements->HasImprovements(zoneId)) FillImprovements(model);
  return model;
}

/// Only those of this level, as the cards of the improvements count them.
void ZonesUIModelService::FillImprovements(ZoneExpandUIModel& model) const {
  // Zone levels count from 1 and tiers from 0, so level 2 looks at tier 1.
  const int tier = model.level - 1;
  for (const auto* improvement : _improvements->GetImprovementsForZone(model.zoneId)) {
    // What the tiers before allow is taken off. With 3 allowed up to tier 0 and 5 up to tier 1,
    // this tier has 2 steps; an improvement at level 4 has done 1 of them.
    const int before = improvement->GetMaxLevelForTier(tier - 1);
    const int steps = improvement->GetMaxLevelForTier(tier) - before;
    // An improvement without steps in this tier counts for neither sum. It also keeps the upper
    // limit of the clamp below from being less than 0, which std::clamp doesn't allow.
    if (steps <= 0) continue;
    model.improvementsCompleted += std::clamp(improvement->Level() - before, 0, steps);
    model.improvementsRequired += steps;
  }
  // With nothing required the progress keeps its default, and there is no division by 0.
  if (model.improvementsRequired > 0) {
    model.improvementsProgress = static_cast<float>(model.improvementsCompleted) /
                                 static_cast<float>(model.improvementsRequired);
  }
}

// Empty for a zone without employees or while the feature is hidden, and the caller then keeps its
// own icon. Any work that isn't named here counts as a cook's.
std::string ZonesUIModelService::StaffSign(const std::string& zoneId) const {
  const auto* zone = _zones->Find<zones::EmployeeZoneController>(zoneId);
  if (!zone || !_features->CanShow(eHideableUiFeature::EMPLOYEES)) return "";
  const std::string& work = zone->AmbervineModel().StaticModel().workerType;
  if (work == "FARMER") return "farmer";
  if (work == "FISHER") return "fisher";
  return work == "WAITER" || work.empty() ? "waiter" : "cook";  // waiters also serve at the counter
}

// When a level brings several recipes, the first of them is given. Empty when there are none, or
// when the zone is no converter.
std::string ZonesUIModelService::TryGetNewRecipe(const std::string& zoneId) const {
  const auto* station = _zones->Find<production::ConverterZoneController>(zoneId);
  if (!station) return "";
  auto recipes = station->RecipesSub->GetNewRecipesAtLevel(station->Model().level);
  return recipes.empty() ? "" : recipes.front()->Item->Id;
}

// Looks at what the zone's next level opens and merges equal kinds: three tables become one entry
// with a count of 3.
std::vector<OpenedZoneModel> ZonesUIModelService::GetOpenedZones(const std::string& zoneId) const {
  Table<std::string, OpenedZoneModel> byKind;
  for (const OpenedZoneModel& unlock : GetUnlocks(zoneId, GetZoneLevel(zoneId) + 1, true)) {
    const zones::AmbervineZoneController* zone = unlock.type == "Zone" ? Zone(unlock.id) : nullptr;
    // For something that isn't a zone the pointer is null, and the cast of null is null, so it
    // isn't skipped.
    if (dynamic_cast<const zones::WorkstationZoneController*>(zone)) continue;
    // Zones are grouped by their type, while everything else has its own id as the key.
    OpenedZoneModel& opened = byKind[zone ? zone->Model().staticModel.zoneType : unlock.id];
    // Added up before the entry is overwritten: a new one takes over the first unlock whole, and
    // its count would replace the sum. Name, icon and id stay those of the first.
    const int count = opened.count + unlock.count;
    if (opened.count == 0) opened = unlock;
    opened.count = count;
  }
  std::vector<OpenedZoneModel> opened;
  for (const auto& [kind, model] : byKind) opened.push_back(model);
  return opened;
}

// The flag chooses between what this level alone still holds back and what it is one condition of
// among others. Records that can't be described, or that are already reached, are left out.
std::vector<OpenedZoneModel> ZonesUIModelService::GetUnlocks(const std::string& zoneId, int level,
                                                             bool onlyUnlockedByMe) const {
  std::vector<OpenedZoneModel> unlocks;
  for (const auto& record :
       onlyUnlockedByMe ? _requirementsSystem->GetElementsUnlockedBy(zoneId, level, true)
                        : _requirementsSystem->GetElementsUnlockedPartiallyBy(zoneId, level)) {
    OpenedZoneModel unlock{
        .count = 1, .type = record.OwnerType, .id = record.OwnerId, .level = record.Level};
    auto describe = [&](const std::string& key, const char* sheet) {
      unlock.name = _texts->Get(key + "_NAME", sheet);
      unlock.icon = _icons->GetIcon(record.OwnerType, record.OwnerId);
    };
    if (record.OwnerType == "Zone") {
      const zones::AmbervineZoneController* zone = Zone(record.OwnerId);
      // Higher levels of a zone are no new place, so just its first level is listed.
      if (!zone || record.Level != 1) continue;
      describe(zone->AmbervineModel().StaticModel().localizationKey, "ZONES");
    } else if (record.OwnerType == "Research") {
      const auto* research = _investigations->TryGetInvestigation(record.OwnerId);
      if (!research) Log::Info("could not find investigation with id  = " + record.OwnerId);
      // A research that has this level already is nothing new.
      if (!research || research->Level() >= record.Level) continue;
      describe(research->StaticModel().uniqueLocalizationKey, "INVESTIGATIONS");
    } else if (record.OwnerType == "Improvement") {
      const auto* improvement = _improvements->GetImprovement(record.OwnerId);
      if (!improvement) continue;
      describe(improvement->StaticModel().LocalizationKey, "IMPROVEMENTS");
    } else {
      // Other owners are taken for items, and so neither looked up nor skipped.
      unlock.name = _items->GetName(record.OwnerId);
      unlock.icon = _icons->GetItemIcon(record.OwnerId);
    }
    unlocks.push_back(std::move(unlock));
  }
  return unlocks;
}

// Of the zones being built, the one that is finished soonest is shown.
std::optional<BuildersUIModel> ZonesUIModelService::GetBusyBuilder() const {
  auto zones = _zones->Find<zones::AmbervineZoneController>(
      [](const auto& zone) { return zone.Build->IsBuilding(); });
  auto first = std::ranges::min_element(
      zones, {}, [](const auto* zone) { return zone->Build->RemainingTime(); });
  // Asking while nothing is being built is treated as an error of the caller, who has to be ready
  // for an empty result.
  if (first == zones.end()) {
    Log::Error("Trying to find a busy builder when no zones are in state IsBuilding.");
    return std::nullopt;
  }
  int idle = _builders->IdleBuildersCount(), total = _builders->TotalBuildersCount();
  return BuildersUIModel{*GetZoneExpansionModel((*first)->Model().id), idle, total,
                         _builders->HasMaxBuilders(),
                         std::to_string(idle) + OfWhole("honeyDeep", std::to_string(total))};
}

// Gives what the use case says of the level-up, or false when a window was opened instead.
bool ZonesUIModelService::LevelUpZone(const std::string& zoneId) {
  // A level without a build time needs no builder. Builders are checked before energy, so when
  // both are lacking the window about builders comes up.
  if (_build->HasBuildDuration(zoneId) && !_build->HasIdleBuilders()) {
    _notEnoughBuilders->Show();
    return false;
  }
  if (_build->HasEnoughEnergyToBuild(zoneId)) return _build->LevelUpZone(zoneId);
  _requirementsMenu->ShowMenuZone(zoneId);
  return false;
}

int ZonesUIModelService::GetZoneLevel(const std::string& zoneId) const {
  return _build->GetZoneLevel(zoneId);
}

void ZonesUIModelService::FinalizeZone(const std::string& zoneId) {
  _build->FinishBuildingProcess(zoneId);
}

void ZonesUIModelService::CompleteBuildingProcess(const std::string& zoneId) {
  _build->CompleteBuildingProcess(zoneId);
}

// Gives the id of the zone to suggest next, or an empty string when none can be bought.
std::string ZonesUIModelService::FindZoneReadyToUpgrade() const {
  constexpr const char* patch = production::PatchTypes::GARDEN;
  auto isGrowing = [](const auto& zone) {
    return zone.Model().staticModel.zoneType == patch && !zone.IsEmptySpot();
  };
  // Without a garden the kitchen soon has nothing to cook with.
  const bool isPatchNeeded = !_zones->FindFirst<zones::AmbervineZoneController>(isGrowing);
  auto zones = _zones->Find<zones::AmbervineZoneController>([&](const auto& zone) {
    // Patches join the choice just while none is growing; otherwise a zone has to be a menu zone.
    const bool isPatch = isPatchNeeded && zone.Model().staticModel.zoneType == patch;
    return (zone.IsMenuZone() || isPatch) && _zoneRequirements->CanBuyNextLevel(zone.Model().id);
  });
  auto cheapest = std::ranges::min_element(zones, {}, [](const auto* zone) {
    // Pairs compare their first part first, and false is less than true. So a patch for 500 wins
    // over a table for 100, and the cost decides among the rest.
    return std::pair(zone->Model().staticModel.zoneType != patch, zone->BuildCost());
  });
  return cheapest == zones.end() ? "" : (*cheapest)->Model().id;
}

}  // namespace ambervine::ui
