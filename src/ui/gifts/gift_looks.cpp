#include "ui/gifts/gift_looks.h"

#include <algorithm>
#include <cmath>

#include "engine/records/fields.h"

namespace ambervine::ui {

RECORD_FIELDS(VipsVisualSettings::Settings, rewardType, effectTimerMainIcon, notificationIconSmall,
              barLook)
RECORD_FIELDS(VipsVisualSettings, Visuals)
RECORD_FIELDS(VideoRewardsVisualSettings::RewardVisuals, rewardType, rewardIcon, hasTimer)
RECORD_FIELDS(VideoRewardsVisualSettings, Visuals)

namespace {

template <class Entry>
Entry FindLook(const std::vector<Entry>& looks, eVideoRewardType type) {
  auto found = std::ranges::find(looks, type, &Entry::rewardType);
  return found == looks.end() ? Entry{type} : *found;
}

}  // namespace

VipsVisualSettings::Settings VipsVisualSettings::GetVisualSettings(
    eVideoRewardType rewardType) const {
  return FindLook(Visuals, rewardType);
}

VideoRewardsVisualSettings::RewardVisuals VideoRewardsVisualSettings::GetVisualSettingsForReward(
    eVideoRewardType rewardType) const {
  return FindLook(Visuals, rewardType);
}

std::string BoostPercentage(double multiplier) {
  constexpr double kFloatError = 0.001;  // 1.3 is a little less than that
  return std::to_string(static_cast<int>((multiplier - 1) * 100 + kFloatError)) + "%";
}

}  // namespace ambervine::ui
