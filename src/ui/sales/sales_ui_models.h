#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/container/inject.h"

namespace ambervine {
class Preferences;
}
namespace ambervine::kernel {
class ServerTimeController;
}
namespace ambervine::liveops {
class SalesUseCases;
}
namespace ambervine::shell {
struct AmbervineSaleDynamicModel;
}

namespace ambervine::ui {

class IShopUIModelsService;

/// A pack that is sold for a limited time.
struct SaleUIModel {
  std::string saleId, icon;
  std::string discount = {};  // "-30%"; empty: none
  float remainingTime = 0;    // seconds
  std::string inAppId = {};   // the pack
  /// Others have no end that the player is told, and no menu.
  bool IsSale() const { return inAppId.find("sale") != std::string::npos; }
};

/// Ask anew with every refresh.
class ISalesUIModelsService {
 public:
  virtual ~ISalesUIModelsService() = default;
  /// Whether there is an offer that the player hasn't looked at.
  virtual bool AreNewSales() const { return false; }
  /// Of packs that the store has now.
  virtual std::vector<SaleUIModel> GetActiveSales() const { return {}; }
  /// None for an unknown id.
  virtual std::optional<SaleUIModel> TryGetSale(const std::string& /*saleId*/) const { return {}; }
  /// On this device, for ever.
  virtual void SetSaleAsViewed(const std::string& /*saleId*/) {}
};

/// 0.3 as "30%", with a smaller sign.
std::string GetPercentageFormatted(float value);

class SalesUIModelsService final : public ISalesUIModelsService {
 public:
  bool AreNewSales() const override;
  std::vector<SaleUIModel> GetActiveSales() const override;
  std::optional<SaleUIModel> TryGetSale(const std::string& saleId) const override;
  void SetSaleAsViewed(const std::string& saleId) override;

 private:
  std::optional<SaleUIModel> ToModel(const shell::AmbervineSaleDynamicModel& sale) const;

  Inject<liveops::SalesUseCases> _sales;
  Inject<IShopUIModelsService> _packs;
  Inject<kernel::ServerTimeController> _serverTime;
  Inject<Preferences> _preferences;
};

class ISalesMenu {
 public:
  virtual ~ISalesMenu() = default;
  /// The action, which may be missing, runs when the player is done with it; at once when there is
  /// nothing to show.
  virtual void ShowMenu(const std::string& saleId, std::function<void()> onDone) = 0;
};

}  // namespace ambervine::ui
