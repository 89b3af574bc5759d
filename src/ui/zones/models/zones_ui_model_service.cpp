#include "ui/zones/models/zones_ui_model_service.h"

#include <algorithm>

#include "economy/currencies/currency_service.h"
#include "engine/texts/texts.h"
#include "liveops/purchases/time_to_gems_service.h"
#include "shell/screens/ui_ports.h"
#include "ui/zones/build/requirements_menu.h"
#include "world/builders/builders.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/zone_build_use_case.h"
#include "zones/game/zones_requirements_service.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

using economy::ICurrencyService;

const zones::AmbervineZoneController* ZonesUIModelService::Zone(const std::string& zoneId) const {
  return dynamic_cast<zones::AmbervineZoneController*>(_zones->Find(zoneId));
}

std::optional<BuildZoneWidgetModel> ZonesUIModelService::GetBuildZoneWidgetModel(
    const std::string& zoneId) const {
  using eStates = BuildZoneWidgetModel::eStates;
  const zones::AmbervineZoneController* zone = Zone(zoneId);
  if (!zone) return std::nullopt;
  const zones::AmbervineZoneStaticModel& data = zone->AmbervineModel().StaticModel;
  BuildZoneWidgetModel model;
  model.zoneId = zoneId;
  model.name = _texts->Get(data.localizationKey + "_NAME", "ZONES");
  model.description = _texts->Get(zone->IsBuilt() ? data.localizationKey + "_DESC"
                                                  : "NOT_BUILT_" + data.localizationKey + "_DESC",
                                  "ZONES");
  model.icon = data.icon;
  model.level = zone->Model().level;
  model.buildCosts[ICurrencyService::MONEY_CURRENCY] = zone->BuildCost();
  model.buildCosts[ICurrencyService::RESEARCH_TOKENS_CURRENCY] = zone->BuildTokenCost();
  model.duration = zone->Build->Duration();
  model.remainingTime = zone->Build->RemainingTime();
  model.progress = zone->Build->Progress();
  model.energyGenerated = zone->GetEnergyGeneratedForNextLevel();
  model.energyUsed = zone->GetEnergyConsumedDiffForNextLevel();
  model.hasEnergyUsed = zone->GetEnergyConsumedForNextLevel() != 0;
  model.nextLevelAttributes = _attributes->GetNextLevelAttributes(zoneId);
  if (zone->Build->IsBuilding()) {
    model.state = eStates::BUILD_IN_PROGRESS;
    model.accelerateCosts[ICurrencyService::GEMS_CURRENCY] =
        _timeToGems->GetGemsCost(model.remainingTime);
  } else if (!zone->CanBeUpgraded() || !_build->HasEnoughEnergyToBuild(zoneId)) {
    model.state = eStates::MISSING_REQUIREMENTS;
    model.requirements = _requirements->GetRequirementsInfoUIModel(zoneId);
  }
  return model;
}

std::vector<OpenedZoneModel> ZonesUIModelService::GetOpenedZones(const std::string& zoneId) const {
  Table<std::string, OpenedZoneModel> byType;
  int next = GetZoneLevel(zoneId) + 1;
  for (const auto& record : _requirementsSystem->GetElementsUnlockedBy(zoneId, next, false)) {
    const zones::AmbervineZoneController* zone = record.Level == 1 ? Zone(record.OwnerId) : nullptr;
    if (!zone || dynamic_cast<const zones::WorkstationZoneController*>(zone)) continue;
    const zones::AmbervineZoneStaticModel& data = zone->AmbervineModel().StaticModel;
    OpenedZoneModel& opened = byType[data.zoneType];
    if (opened.count++ > 0) continue;
    opened.name = _texts->Get(data.localizationKey + "_NAME", "ZONES");
    opened.icon = data.icon;
  }
  std::vector<OpenedZoneModel> opened;
  for (const auto& [type, model] : byType) opened.push_back(model);
  return opened;
}

bool ZonesUIModelService::LevelUpZone(const std::string& zoneId) {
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

bool ZonesUIModelService::IsInaugurating(const std::string& zoneId) const {
  const zones::AmbervineZoneController* zone = Zone(zoneId);
  return zone && zone->Model().readyToCompleteBuild;
}

void ZonesUIModelService::CompleteBuildingProcess(const std::string& zoneId) {
  _build->CompleteBuildingProcess(zoneId);
}

bool ZonesUIModelService::ThereAreZonesReadyToUpgrade() const {
  auto zones = _zones->Find<zones::AmbervineZoneController>(
      [](const auto& zone) { return zone.IsMenuZone() && zone.CanBeUpgraded(); });
  return std::ranges::any_of(zones, [this](const auto* zone) {
    return _zoneRequirements->HasEnoughMoneyToLevelUp(zone->Model().id);
  });
}

}  // namespace ambervine::ui
