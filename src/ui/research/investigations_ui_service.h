#pragma once

#include <string>

#include "engine/container/inject.h"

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

/// Starts research for the player, and tells what he can start.
class InvestigationsUIService final {
 public:
  /// Pays its next level, when there is enough, and begins it.
  void StartInvestigation(const std::string& id);
  /// The same for the quality of a product; whether there is enough is the button's business.
  void ImproveInvestigationQuality(const std::string& id);
  /// Finishes the first level at once, for gems.
  void AccelerateInvestigation(const std::string& id);

  /// One research at a time runs.
  bool CanStart(const std::string& id) const;
  /// Whether its next level can be paid and lacks nothing else.
  bool CanBeImproved(const std::string& id) const;
  /// What the main menu's button counts: nothing while a research runs.
  int GetBadge() const;

  // Units that were sold at the product's quality, and how many its next one needs.
  int GetCurrentSells(const std::string& id) const;
  int GetRequiredSells(const std::string& id) const;
  bool HasEnoughSells(const std::string& id) const {
    return GetCurrentSells(id) >= GetRequiredSells(id);
  }

 private:
  bool CanAfford(const economy::CurrencyController& currency, double cost, const char* name) const;
  void PayAndStart(const economy::InvestigationController& research);

  Inject<economy::IInvestigationsSystem> _investigations;
  Inject<economy::IRequirementsSystem> _requirements;
  Inject<economy::ICurrencyService> _currencies;
  Inject<production::IProductsService> _products;
  Inject<liveops::IPurchaseService> _purchases;
  Inject<liveops::ITimeToGemsService> _timeToGems;
  Inject<shell::PrettifierService> _numbers;
};

}  // namespace ambervine::ui
