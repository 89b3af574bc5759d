#include "ui/research/ui_investigations_service.h"

#include <algorithm>

#include "economy/currencies/currency_service.h"
#include "economy/data/economy_records.h"
#include "economy/requirements/requirements_system.h"
#include "economy/research/investigations_system.h"
#include "engine/base/log.h"
#include "liveops/purchases/purchase_service.h"
#include "liveops/purchases/time_to_gems_service.h"
#include "production/products/products_service.h"
#include "shell/numbers/prettifier_service.h"

namespace ambervine::ui {

bool UIInvestigationsService::CanAfford(const economy::CurrencyController& currency, double cost,
                                        const char* name) const {
  if (currency.CanAffordPrice(cost)) return true;
  Log::Warning("#INVESTIGATIONS# could not afford investigation " + std::string(name) +
               " cost (has " + _numbers->ToShortNumber(currency.GetAmount()) + ", requires " +
               _numbers->ToShortPrettyNumber(cost));
  return false;
}

void UIInvestigationsService::StartInvestigation(const std::string& id) {
  const auto* research = _investigations->GetInvestigation(id);
  if (!research) return;
  if (!CanAfford(_currencies->ResearchTokensController(), research->TokenCost(),
                 "Research Token") ||
      !CanAfford(_currencies->MoneyController(), research->MoneyCost(), "Money")) {
    return;
  }
  if (!CanStart(id)) return;
  _currencies->ResearchTokensController().SpendAmount(research->TokenCost());
  _currencies->MoneyController().SpendAmount(research->MoneyCost());
  _investigations->TryStartInvestigation(id);
}

void UIInvestigationsService::AccelerateInvestigation(const std::string& id) {
  const auto* research = _investigations->GetInvestigation(id);
  if (!research || research->IsUnlocked() || !research->IsInProgress()) return;
  _purchases->TryToSpendGems(_timeToGems->GetGemsCost(research->RemainingTime()), "Investigation",
                             id, [this, id] { GivePaid(id); });
}

void UIInvestigationsService::GivePaid(const std::string& id) {
  // Its time may be over by now.
  const auto* research = _investigations->TryGetInvestigation(id);
  if (research && research->IsInProgress()) _investigations->TryFinishInvestigation(id);
}

bool UIInvestigationsService::CanStart(const std::string& id) const {
  const auto* research = _investigations->TryGetInvestigation(id);
  return research && !_investigations->CurrentInvestigation() && !research->IsInProgress() &&
         !research->IsAtMaxLevel() && !_requirements->IsLockedByCity(id, 1);
}

bool UIInvestigationsService::CanBeImprove(const std::string& id) const {
  const auto* research = _investigations->TryGetInvestigation(id);
  return research &&
         _currencies->ResearchTokensController().CanAffordPrice(research->TokenCost()) &&
         _currencies->MoneyController().CanAffordPrice(research->MoneyCost()) &&
         !research->IsAtMaxLevel() &&
         !_requirements->HasPendingLevelRequirements(id, research->Level() + 1);
}

bool UIInvestigationsService::ThereAreInvestigationsInProgress() const {
  const auto* running = _investigations->CurrentInvestigation();
  return running && running->IsInProgress();
}

float UIInvestigationsService::GetCurrentInvestigationProgress() const {
  const auto* running = _investigations->CurrentInvestigation();
  return running ? running->Progress() : 0;
}

std::string UIInvestigationsService::GetInvestigationType(const std::string& id) const {
  const auto* research = _investigations->GetInvestigation(id);
  return research ? research->StaticModel().type : "";
}

int UIInvestigationsService::GetRequiredSellsToLevelUp(const std::string& id) const {
  std::string item = _products->GetItemID(id);
  return _products->GetThresholdForQuality(item, _products->GetItemQuality(item));
}

int UIInvestigationsService::GetCurrentSellsForCurrentQuality(const std::string& id) const {
  return std::min(GetRequiredSellsToLevelUp(id),
                  _products->GetItemCurrentQualityManufacturedTimes(_products->GetItemID(id)));
}

bool UIInvestigationsService::HaveEnoughSells(const std::string& id) const {
  return GetCurrentSellsForCurrentQuality(id) >= GetRequiredSellsToLevelUp(id);
}

}  // namespace ambervine::ui
