/*
 * Takes an item's quality from the level of its research and counts made units in two statistics:
 * one for the item as a whole, one for its current quality. The quality is part of the second
 * statistic's name, so a new research level starts a fresh count without any reset.
 * AddItemManufactured compares that count with the next quality's requirement before it writes to
 * either statistic.
 */
#include <algorithm>

#include "economy/requirements/requirements_system.h"
#include "economy/research/investigation_controller.h"
#include "economy/research/investigations_system.h"
#include "economy/statistics/statistics_system.h"
#include "production/products/products_service.h"

namespace ambervine::production {

// The quality of an item is the level of its research. The next level needs a number of units that
// were made at the current one.

namespace {

std::string ManufacturedTimesId(const std::string& itemId) {
  return "ITEM_" + itemId + "_MANUFACTURED";
}

// For item "bread" at quality 2 this gives "ITEM_bread_QUALITY_2_MANUFACTURED". Changing the
// format would detach the code from counts stored under the old names.
std::string QualityManufacturedTimesId(const std::string& itemId, int quality) {
  return "ITEM_" + itemId + "_QUALITY_" + std::to_string(quality) + "_MANUFACTURED";
}

}  // namespace

int ProductsService::GetItemQuality(const std::string& itemId) const {
  const AmbervineItemStaticModel* item = GetItem(itemId);
  if (!item || item->QualityInvestigationID.empty()) return 0;
  const auto* research = _investigations->GetInvestigation(item->QualityInvestigationID);
  return research ? research->Level() : 0;
}

int ProductsService::GetItemMaxQuality(const std::string& itemId) const {
  const AmbervineItemStaticModel* item = GetItem(itemId);
  if (!item || item->QualityInvestigationID.empty()) return 0;
  const auto* research = _investigations->GetInvestigation(item->QualityInvestigationID);
  return research ? research->MaxLevel() : 0;
}

int ProductsService::GetThresholdForQuality(const std::string& itemId, int quality) const {
  const AmbervineItemStaticModel* item = GetItem(itemId);
  if (!item || item->QualityInvestigationID.empty()) return 0;
  // The requirements are those of reaching quality + 1, and the first of type "Statistic" decides.
  // Without one the result is 0, which IsItemAtCurrentThreshold treats as already reached.
  for (const auto* requirement :
       _requirements->GetTotalLevelRequirements(item->QualityInvestigationID, quality + 1)) {
    const auto& data = requirement->StaticModel();
    if (data.RequirementType == "Statistic") return data.RequiredLevel;
  }
  return 0;
}

bool ProductsService::IsItemAtCurrentThreshold(const std::string& itemId) const {
  return GetItemCurrentQualityManufacturedTimes(itemId) >=
         GetThresholdForQuality(itemId, GetItemQuality(itemId));
}

void ProductsService::AddItemManufactured(const std::string& itemId, int amount) {
  // At the threshold both statistics stand still, the overall one too. The check comes before
  // adding and the amount is not cut: with 95 of 100 made, adding 10 passes on all 10, and the
  // next call adds nothing.
  if (!GetItem(itemId) || IsItemAtCurrentThreshold(itemId)) return;
  _statistics->AddInt(ManufacturedTimesId(itemId), amount);
  _statistics->AddInt(QualityManufacturedTimesId(itemId, GetItemQuality(itemId)), amount);
}

int ProductsService::GetItemManufacturedTimes(const std::string& itemId) const {
  return _statistics->GetInt(ManufacturedTimesId(itemId));
}

int ProductsService::GetItemCurrentQualityManufacturedTimes(const std::string& itemId) const {
  return _statistics->GetInt(QualityManufacturedTimesId(itemId, GetItemQuality(itemId)));
}

std::string ProductsService::GetItemID(const std::string& investigationId) const {
  for (const auto& [id, item] : Items()) {
    if (item.QualityInvestigationID == investigationId) return id;
  }
  return {};
}

}  // namespace ambervine::production
