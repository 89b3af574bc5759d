#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/container/inject.h"

namespace ambervine {
class Texts;
}
namespace ambervine::liveops {
class ITimedBonusesSystem;
class IVideosSystem;
class IVipsSystem;
}  // namespace ambervine::liveops
namespace ambervine::shell {
class GlobalsSystem;
class PrettifierService;
}  // namespace ambervine::shell

namespace ambervine::ui {

class BoostGains;
struct VipsVisualSettings;

/// What the player gets for one video, as long as that is offered.
struct VipsNotificationUIModel {
  std::string notificationId;
  std::string rewardIconBig, rewardIconSmall, rewardAmount;
  bool hasRemainingTime = false;
  float vipRemainingTimePercentage = 0;  // from 0 to 1
  std::string sign = "present";          // whether there is a film to watch
};

/// The same with words.
struct BaseVipUIModel {
  std::string titleLocalized, descLocalized;
  VipsNotificationUIModel reward;
};

/// A bonus that runs for a while.
struct VipEffectTimerUIModel {
  std::string id, icon, description, timeLeft;
  float remainingTimeProgress = 0;  // from 0 to 1
  std::string barLook = {};         // worn by its bars: "GreenBar"
};

/// Ask anew with every refresh.
class IVipsUIModelsService {
 public:
  virtual ~IVipsUIModelsService() = default;
  // None for an unknown id.
  virtual std::optional<BaseVipUIModel> GetBaseVipModel(const std::string& /*vipId*/) const {
    return {};
  }
  virtual std::optional<VipsNotificationUIModel> GetVipsNotificationModel(
      const std::string& vipId) const = 0;
  /// A bonus without a look of its own has that of money.
  virtual VipEffectTimerUIModel GetVipEffectTimerModel(const std::string& bonusId) const = 0;
  virtual std::vector<VipEffectTimerUIModel> GetCurrentlyActiveVipEffectTimerModels() const {
    return {};
  }
};

class VipsUIModelsService final : public IVipsUIModelsService {
 public:
  std::optional<BaseVipUIModel> GetBaseVipModel(const std::string& vipId) const override;
  std::optional<VipsNotificationUIModel> GetVipsNotificationModel(
      const std::string& vipId) const override;
  VipEffectTimerUIModel GetVipEffectTimerModel(const std::string& bonusId) const override;
  std::vector<VipEffectTimerUIModel> GetCurrentlyActiveVipEffectTimerModels() const override;

 private:
  Inject<liveops::IVipsSystem> _vips;
  Inject<liveops::IVideosSystem> _videos;
  Inject<liveops::ITimedBonusesSystem> _timedBonuses;
  Inject<shell::GlobalsSystem> _globals;
  Inject<shell::PrettifierService> _numbers;
  Inject<VipsVisualSettings> _looks;
  Inject<BoostGains> _gains;
  mutable std::set<std::string> _unknownBonuses;  // that the log has told of
  Inject<Texts> _texts;
};

}  // namespace ambervine::ui
