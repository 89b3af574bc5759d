#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace ambervine::ui {

// What the main menu and the start of the game ask of the screens of sales. A port has
// nothing to offer until they bind the real one.

/// A pack that is sold for a limited time.
struct SaleUIModel {
  std::string saleId, icon;
  std::string discount = {};  // "-30%"; empty: none
  float remainingTime = 0;    // seconds
  std::string inAppId = {};   // the pack
};

class ISalesUIModelsService {
 public:
  virtual ~ISalesUIModelsService() = default;
  /// Whether there is an offer that the player hasn't looked at.
  virtual bool AreNewSales() const { return false; }
  virtual std::vector<SaleUIModel> GetActiveSales() const { return {}; }
  virtual std::optional<SaleUIModel> TryGetSale(const std::string& /*saleId*/) const { return {}; }
  virtual void SetSaleAsViewed(const std::string& /*saleId*/) {}
};

class ISalesMenu {
 public:
  virtual ~ISalesMenu() = default;
  /// The action runs when the player is done with it.
  virtual void ShowMenu(const std::string& /*saleId*/, std::function<void()> onDone) { onDone(); }
};

}  // namespace ambervine::ui
