#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace ambervine::ui {

// What the main menu and the start of the game ask of the screens of sales and gifts. A port has
// nothing to offer until they bind the real one.

/// The rewards that videos bring today, step by step.
class IVideoRewardsUIService {
 public:
  virtual ~IVideoRewardsUIService() = default;
  virtual int GetCurrentPathTotalSteps() const { return 0; }
  virtual int GetCurrentPathCompletedSteps() const { return 0; }
  /// The next step has to wait.
  virtual bool IsInCooldown() const { return false; }
};

/// What the player gets for one video, as long as that is offered.
struct VipsNotificationUIModel {
  std::string notificationId;
  std::string rewardIconBig, rewardIconSmall, rewardAmount;
  bool hasRemainingTime = false;
  float vipRemainingTimePercentage = 0;  // from 0 to 1
};

/// A bonus that runs for a while.
struct VipEffectTimerUIModel {
  std::string id, icon, description, timeLeft;
  float remainingTimeProgress = 0;  // from 0 to 1
  std::string barLook = {};         // worn by its bars: "GreenBar"
};

class IVipsUIModelsService {
 public:
  virtual ~IVipsUIModelsService() = default;
  // None for an unknown id.
  virtual std::optional<VipsNotificationUIModel> GetVipsNotificationModel(
      const std::string& /*vipId*/) const {
    return {};
  }
  virtual std::optional<VipEffectTimerUIModel> GetVipEffectTimerModel(
      const std::string& /*bonusId*/) const {
    return {};
  }
  virtual std::vector<VipEffectTimerUIModel> GetCurrentlyActiveVipEffectTimerModels() const {
    return {};
  }
};

/// Offers one video with what it brings.
class IVipPopup {
 public:
  virtual ~IVipPopup() = default;
  virtual void ShowMenu(const std::string& /*vipId*/) {}
};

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
