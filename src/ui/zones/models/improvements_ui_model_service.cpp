/*
 * Turns improvements into what a zone's screen shows, and buys their next step. Nothing is cached:
 * each call asks the economy and zone systems again, so a model is only as fresh as the call that
 * made it. Tiers count from 0 and zone levels from 1, so a zone at level 3 has reached tier 2; the
 * additions and subtractions of 1 below convert between the two. `StateOf` decides how an
 * improvement looks in the list, while `GetSelectedImprovement` decides separately for the detail.
 */
#include "ui/zones/models/improvements_ui_model_service.h"

#include <algorithm>
#include <cmath>

#include "core/formatting/number_formatting.h"
#include "economy/currencies/currency_service.h"
#include "economy/improvements/improvements_system.h"
#include "engine/base/log.h"
#include "engine/texts/texts.h"
#include "liveops/ads/videos_system.h"
#include "shell/numbers/prettifier_service.h"
#include "zones/energy/energy_system.h"
#include "zones/zone/zone_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

using economy::ImprovementController;

int ImprovementsUIModelService::ZoneLevelOf(const ImprovementController& improvement) const {
  const zones::ZoneController* zone = _zones->Find(improvement.StaticModel().ZoneId);
  // An improvement whose zone isn't found is treated as one in a zone of level 0.
  return zone ? zone->Model().level : 0;
}

bool ImprovementsUIModelService::WaitsForZone(const ImprovementController& improvement) const {
  // If the next step is in tier 2, it needs zone level 3: at level 2 the test 2 <= 2 holds and it
  // waits, at level 3 it doesn't.
  return ZoneLevelOf(improvement) <= improvement.GetNextLevelTierIndex();
}

bool ImprovementsUIModelService::HasPendingRequirements(
    const ImprovementController& improvement) const {
  return _requirements->HasPendingLevelRequirements(improvement.Id(), improvement.Level() + 1);
}

std::string ImprovementsUIModelService::RequiredTypeOf(
    const ImprovementController& improvement) const {
  bool needsResearch = _requirements->HasPendingLevelRequirementOfType(
      improvement.Id(), improvement.Level() + 1, "Research");
  // Research wins when both are lacking, so "Zone" means that no research is pending.
  return needsResearch ? "Research" : WaitsForZone(improvement) ? "Zone" : "";
}

eZoneImprovementState ImprovementsUIModelService::StateOf(
    const ImprovementController& improvement) const {
  using enum eZoneImprovementState;
  int level = improvement.Level();
  // A zone at level 2 asks for the steps up to tier 1; if there are none yet, an improvement that
  // was never bought is hidden. One with a level stays visible.
  if (level <= 0 && improvement.GetMaxLevelForTier(ZoneLevelOf(improvement) - 1) < 1) return HIDDEN;
  bool isPending = HasPendingRequirements(improvement);
  // The order of these tests matters. With research pending, level 0 gives LOCKED whatever the
  // money, while level 2 goes on and ends as UPGRADEABLE_NOT_AVAILABLE, because a pending need
  // also rules out `canBuy`.
  if (level == 0 && isPending) return LOCKED;
  if (improvement.IsAtMaxLevel() || RequiredTypeOf(improvement) == "Zone") return MAXED;
  bool canBuy = !isPending && _currencies->MoneyController().CanAffordPrice(improvement.Cost());
  if (level > 0) return canBuy ? UPGRADEABLE : UPGRADEABLE_NOT_AVAILABLE;
  return canBuy ? UNLOCKEABLE : UNLOCKEABLE_NOT_AVAILABLE;
}

std::vector<ZoneImprovementUIModel> ImprovementsUIModelService::GetImprovementsForZone(
    const std::string& zoneId) const {
  std::vector<ZoneImprovementUIModel> shown;
  if (!_improvements->HasImprovements(zoneId)) return shown;
  for (const ImprovementController* improvement : _improvements->GetImprovementsForZone(zoneId)) {
    eZoneImprovementState state = StateOf(*improvement);
    if (state == eZoneImprovementState::HIDDEN) continue;
    int tier = improvement->GetCurrentTier();
    // Steps are counted within the current tier. If the tier before ends at level 5 and this one
    // at 12, level 8 shows 3 of 7 steps.
    int before = improvement->GetMaxLevelForTier(tier - 1);
    // The cost is rounded up before it is formatted, so 10.2 is passed on as 11.
    shown.push_back({improvement->Id(), improvement->StaticModel().Icon, state,
                     std::max(improvement->Level() - before, 0),
                     improvement->GetMaxLevelForTier(tier) - before, RequiredTypeOf(*improvement),
                     improvement->GetNextLevelTierIndex() + 1,
                     _numbers->ToShortNumber(std::ceil(improvement->Cost()))});
  }
  return shown;
}

std::vector<std::string> ImprovementsUIModelService::GetInProgressImprovementsIDs(
    const std::string& zoneId) const {
  std::vector<std::string> ids;
  if (!_improvements->HasImprovements(zoneId)) return ids;
  for (const ImprovementController* improvement : _improvements->GetImprovementsForZone(zoneId)) {
    int tier = improvement->GetCurrentTier();
    // A tier without steps of its own doesn't count as in progress, nor does one whose steps are
    // all bought.
    if (improvement->HasLevelsAtTier(tier) && !improvement->IsAtTierMaxLevel(tier)) {
      ids.push_back(improvement->Id());
    }
  }
  return ids;
}

SelectedImprovementUIModel ImprovementsUIModelService::GetSelectedImprovement(
    const std::string& improvementId) const {
  using enum eSelectedImprovementInfoState;
  SelectedImprovementUIModel model;
  const auto* improvement =
      improvementId.empty() ? nullptr : _improvements->GetImprovement(improvementId);
  // An empty or unknown id gives the default model, whose state is HIDDEN.
  if (!improvement) return model;
  const std::string& key = improvement->StaticModel().LocalizationKey;
  model.id = improvementId;
  model.name = _texts->Get(key + "_NAME", "IMPROVEMENTS");
  model.description = _texts->Get(key + "_DESC", "IMPROVEMENTS");
  model.level = improvement->Level();
  model.price = improvement->Cost();
  model.gain = _attributes->GetImprovementAttribute(*improvement);
  model.deltaBonus = DeltaBonusFormatted(*improvement, model.gain);
  model.tierProgress = improvement->GetTierProgress(ZoneLevelOf(*improvement) - 1);
  // The cast avoids integer division, so level 3 of 12 gives 0.25, and the lower bound of 1 avoids
  // dividing by zero.
  model.progress = static_cast<float>(improvement->Level()) /
                   static_cast<float>(std::max(improvement->StaticModel().MaxLevel(), 1));
  model.requirements = _needs->GetImprovementRequirementsInfoUIModel(improvementId);
  // Waiting for the zone is tested before other needs, so an improvement that lacks both a zone
  // level and research is MAX_LEVEL here.
  if (improvement->IsAtMaxLevel() || WaitsForZone(*improvement)) {
    model.state = MAX_LEVEL;
  } else {
    model.state = HasPendingRequirements(*improvement) ? OUTER_REQUIREMENT : AVAILABLE;
  }
  return model;
}

/// Car parks earn money themselves: there a share is said as a sum.
std::string ImprovementsUIModelService::DeltaBonusFormatted(
    const ImprovementController& improvement, const AttributeUIModel& gain) const {
  const zones::ZoneController* zone = _zones->Find(improvement.StaticModel().ZoneId);
  bool earns =
      zone && zone->Model().staticModel.zoneType == "Parking" && gain.Id == "PRODUCE_MONEY";
  if (!earns || improvement.IsAtMaxLevel()) return "";
  float base = gain.BaseValue;
  // This comes to the added share times the base: with base 100, value 150 and difference 0.25 it
  // is (1.5 + 0.25) * 100 - 150 = 25. A base of 0 gives 0 instead of a division by zero.
  float sum = base == 0 ? 0 : (gain.Value / base + gain.DiffValue) * base - gain.Value;
  return "+" + _numbers->ToShortNumber(sum);
}

std::string ImprovementsUIModelService::ZoneOf(const std::string& improvementId) const {
  const auto* improvement = _improvements->GetImprovement(improvementId);
  return improvement ? improvement->StaticModel().ZoneId : "";
}

bool ImprovementsUIModelService::LevelUp(const std::string& improvementId) const {
  const auto* improvement = _improvements->GetImprovement(improvementId);
  if (!improvement) return false;
  auto refuse = [&](const std::string& lack) {
    Log::Error("#IMPROVEMENTS# Improvement with id = " + improvementId +
               " can't be upgraded, not enough " + lack);
    return false;
  };
  auto& money = _currencies->MoneyController();
  double price = improvement->Cost();
  // Money and energy are both checked before the purchase is tried, so a refusal here leaves
  // everything as it was.
  if (!money.CanAffordPrice(price)) {
    return refuse("money (have: " + core::DoubleExtensions::ToText(money.GetAmount()) +
                  ", required: " + core::DoubleExtensions::ToText(price));
  }
  // Only the extra energy has to be free: going from 5 to 8 asks for 3. A step that uses no more
  // than now skips the check.
  int energy = improvement->GetEnergyConsumedNextLevel() - improvement->GetEnergyConsumed();
  if (energy > 0 && !_energy->HasEnoughAvailableEnergy(energy)) {
    return refuse("energy " + std::to_string(energy));
  }
  if (!_levelUp->TryLevelUpImprovement(improvementId)) return false;
  // Reached only after a successful purchase, so the ad comes with the step that completes the
  // improvement.
  if (_levelUp->IsAtMaxLevel(improvementId)) _videos->WatchInterstitial("IMPROVEMENT_MAXED", {});
  return true;
}

}  // namespace ambervine::ui
