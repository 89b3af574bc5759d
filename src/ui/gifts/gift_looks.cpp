/*
 * Lists the fields that are read from the two settings files, and finds the look of a reward type
 * in them. Both lookups share one search, and a type without an entry still gets a usable result.
 */
#include "ui/gifts/gift_looks.h"

#include <algorithm>
#include <cmath>

#include "engine/records/fields.h"

namespace ambervine::ui {

RECORD_FIELDS(VipsVisualSettings::Settings, rewardType, effectTimerMainIcon, notificationIconSmall,
              barLook)
RECORD_FIELDS(VipsVisualSettings, Visuals)
RECORD_FIELDS(VideoRewardsVisualSettings::RewardVisuals, rewardType, rewardIcon, look, hasTimer)
RECORD_FIELDS(VideoRewardsVisualSettings, Visuals)

namespace {

template <class Entry>
Entry FindLook(const std::vector<Entry>& looks, eVideoRewardType type) {
  auto found = std::ranges::find(looks, type, &Entry::rewardType);
  // The first match wins. Otherwise an entry is made from the type alone, with the other fields at
  // their defaults; this needs rewardType to stay the first member.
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

}  // namespace ambervine::ui
