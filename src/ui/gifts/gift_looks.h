#pragma once

#include <string>
#include <vector>

#include "engine/base/enum_names.h"
#include "engine/records/record.h"

namespace ambervine::ui {

/// What videos and gifts bring.
enum class eVideoRewardType {
  MONEY,
  GEMS,
  RESEARCHTOKENS,
  WATER,
  MONEYBOOST,
  KITCHENBOOST,
  CROPSBOOST,
  FISHBOOST
};
ENUM_NAMES(eVideoRewardType, MONEY, GEMS, RESEARCHTOKENS, WATER, MONEYBOOST, KITCHENBOOST,
           CROPSBOOST, FISHBOOST);

/// How offers and running boosts look: `content/settings/vips.json`.
struct VipsVisualSettings {
  struct Settings {
    eVideoRewardType rewardType = eVideoRewardType::MONEY;
    std::string effectTimerMainIcon, notificationIconSmall;
    std::string barLook;  // worn by the bar of the time that is left
  };
  std::vector<Settings> Visuals;
  /// Without pictures when there is none.
  Settings GetVisualSettings(eVideoRewardType rewardType) const;
};
RECORD(VipsVisualSettings::Settings);
RECORD(VipsVisualSettings);

/// How the day's rewards look: `content/settings/video_rewards.json`.
struct VideoRewardsVisualSettings {
  struct RewardVisuals {
    eVideoRewardType rewardType = eVideoRewardType::MONEY;
    std::string rewardIcon;
    std::string look;  // worn while it isn't taken
    bool hasTimer = false;
  };
  std::vector<RewardVisuals> Visuals;
  RewardVisuals GetVisualSettingsForReward(eVideoRewardType rewardType) const;
};
RECORD(VideoRewardsVisualSettings::RewardVisuals);
RECORD(VideoRewardsVisualSettings);

}  // namespace ambervine::ui
