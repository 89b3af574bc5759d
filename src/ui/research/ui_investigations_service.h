#pragma once

#include <string>

#include "engine/container/inject.h"
#include "liveops/purchases/paid_with_gems.h"

namespace ambervine::economy {
class CurrencyController;
class ICurrencyService;
class IInvestigationsSystem;
class InvestigationController;
class IRequirementsSystem;
}  // namespace ambervine::economy
namespace ambervine::liveops {
class IPurchaseService;
class ITimeToGemsService;
}  // namespace ambervine::liveops
namespace ambervine::production {
class IProductsService;
}
namespace ambervine::shell {
class PrettifierService;
}

namespace ambervine::ui {

/// Starts research for the player, and tells the screens what they ask of it. All of them know the
/// ids that they name.
class UIInvestigationsService final : public liveops::IPaidWithGems {
 public:
  /// Pays its next level, when there is enough, and begins it.
  void StartInvestigation(const std::string& id);
  /// Finishes the first level at once, for gems.
  void AccelerateInvestigation(const std::string& id);
  void GivePaid(const std::string& id) override;
  /// "Recipe", "Material" or "Innovation".
  std::string GetInvestigationType(const std::string& id) const;
  /// Whether its next level can be paid and lacks nothing else. Another one may still run.
  bool CanBeImprove(const std::string& id) const;
  /// Begins the next star of a product in the same way. Whether enough was sold is the button's
  /// business.
  void ImproveInvestigationQuality(const std::string& id) { StartInvestigation(id); }

  // Units that were sold at the product's quality, and how many its next one needs.
  int GetRequiredSellsToLevelUp(const std::string& id) const;
  int GetCurrentSellsForCurrentQuality(const std::string& id) const;
  bool HaveEnoughSells(const std::string& id) const;

  bool ThereAreInvestigationsInProgress() const;
  /// From 0 to 1; 0 while none runs.
  float GetCurrentInvestigationProgress() const;
  /// One at a time runs.
  bool CanStart(const std::string& id) const;

 private:
  bool CanAfford(const economy::CurrencyController& currency, double cost, const char* name) const;

  Inject<economy::IInvestigationsSystem> _investigations;
  Inject<economy::IRequirementsSystem> _requirements;
  Inject<economy::ICurrencyService> _currencies;
  Inject<production::IProductsService> _products;
  Inject<liveops::IPurchaseService> _purchases;
  Inject<liveops::ITimeToGemsService> _timeToGems;
  Inject<shell::PrettifierService> _numbers;
};

}  // namespace ambervine::ui
