/*
 * Starts, speeds up and counts researches on behalf of the screens. Starting runs through
 * PayAndStart, which asks CanStart, takes tokens and money, and then hands over to the
 * investigations system. Speeding up goes through a gem purchase, whose callback finishes the
 * research. The service keeps no progress of its own: what runs, what it costs and what was made
 * is asked anew each time.
 */
#include "ui/research/investigations_ui_service.h"

#include <algorithm>

#include "economy/currencies/currency_service.h"
#include "economy/requirements/requirements_system.h"
#include "economy/research/investigations_system.h"
#include "engine/base/log.h"
#include "liveops/purchases/purchase_service.h"
#include "liveops/purchases/time_to_gems_service.h"
#include "production/products/products_service.h"
#include "shell/numbers/prettifier_service.h"

namespace ambervine::ui {

bool InvestigationsUIService::CanAfford(const economy::CurrencyController& currency, double cost,
                                        const char* name) const {
  if (currency.CanAffordPrice(cost)) return true;
  Log::Warning("#INVESTIGATIONS# could not afford investigation " + std::string(name) +
               " cost (has " + _numbers->ToShortNumber(currency.GetAmount()) + ", requires " +
               _numbers->ToShortPrettyNumber(cost));
  return false;
}

void InvestigationsUIService::StartInvestigation(const std::string& id) {
  const auto* research = _investigations->GetInvestigation(id);
  if (!research) return;
  // Tokens are looked at first, and the test stops at the first currency that lacks, so at most
  // one warning is logged.
  if (!CanAfford(_currencies->ResearchTokensController(), research->TokenCost(),
                 "Research Token") ||
      !CanAfford(_currencies->MoneyController(), research->MoneyCost(), "Money")) {
    return;
  }
  PayAndStart(*research);
}

void InvestigationsUIService::ImproveInvestigationQuality(const std::string& id) {
  if (const auto* research = _investigations->GetInvestigation(id)) PayAndStart(*research);
}

void InvestigationsUIService::PayAndStart(const economy::InvestigationController& research) {
  // Has to come before the spending, so that nothing is taken while another research is current or
  // when this one is at its last level.
  if (!CanStart(research.Id())) return;
  _currencies->ResearchTokensController().SpendAmount(research.TokenCost());
  _currencies->MoneyController().SpendAmount(research.MoneyCost());
  _investigations->TryStartInvestigation(research.Id());
}

void InvestigationsUIService::AccelerateInvestigation(const std::string& id) {
  const auto* research = _investigations->GetInvestigation(id);
  if (!research || research->IsUnlocked()) return;
  // Its time may be over when the server answers.
  auto finish = [this, id] {
    // The callback keeps the id and not the pointer, and looks the research up again when it is
    // called.
    const auto* paid = _investigations->TryGetInvestigation(id);
    if (paid && paid->IsInProgress()) _investigations->TryFinishInvestigation(id);
  };
  _purchases->TryToSpendGems(_timeToGems->GetGemsCost(research->RemainingTime()), "Investigation",
                             id, finish);
}

// Says nothing about costs or requirements; those are asked elsewhere.
bool InvestigationsUIService::CanStart(const std::string& id) const {
  const auto* research = _investigations->TryGetInvestigation(id);
  return research && !_investigations->CurrentInvestigation() && !research->IsInProgress() &&
         !research->IsAtMaxLevel();
}

// The counterpart of CanStart: looks at costs, the last level and the requirements of the next
// one, but not at whether another research runs.
bool InvestigationsUIService::CanBeImproved(const std::string& id) const {
  const auto* research = _investigations->TryGetInvestigation(id);
  return research &&
         _currencies->ResearchTokensController().CanAffordPrice(research->TokenCost()) &&
         _currencies->MoneyController().CanAffordPrice(research->MoneyCost()) &&
         !research->IsAtMaxLevel() &&
         !_requirements->HasPendingLevelRequirements(id, research->Level() + 1);
}

int InvestigationsUIService::GetBadge() const {
  // No badge while a research is current, since no other could be started then.
  if (_investigations->CurrentInvestigation()) return 0;
  auto available = _investigations->AvailableInvestigations();
  return static_cast<int>(std::ranges::count_if(
      available, [this](const auto* research) { return CanBeImproved(research->Id()); }));
}

// The threshold belongs to the quality the item has now, so it changes when that rises.
int InvestigationsUIService::GetRequiredSells(const std::string& id) const {
  std::string item = _products->GetItemID(id);
  return _products->GetThresholdForQuality(item, _products->GetItemQuality(item));
}

int InvestigationsUIService::GetCurrentSells(const std::string& id) const {
  // Capped at the threshold, so progress never reads more than full: 70 of a required 50 gives 50.
  return std::min(GetRequiredSells(id),
                  _products->GetItemCurrentQualityManufacturedTimes(_products->GetItemID(id)));
}

}  // namespace ambervine::ui
