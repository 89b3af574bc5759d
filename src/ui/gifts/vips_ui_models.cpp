/*
 * Builds the plain structs of texts, icons and fractions that the gift widgets show for video
 * offers and running bonuses. Two constant tables say which look belongs to an id: one for offers,
 * one for timed bonuses. The base model wraps the notification model and adds two texts, while the
 * list of active effects calls the single-effect method for each active id. Models aren't kept, so
 * each call reads the services anew; the one thing remembered is which unknown bonus ids have been
 * logged.
 */
#include "ui/gifts/vips_ui_models.h"

#include <cmath>
#include <map>

#include "core/formatting/short_time.h"
#include "core/text/string_extensions.h"
#include "engine/base/log.h"
#include "engine/texts/texts.h"
#include "liveops/bonuses/timed_bonuses_system.h"
#include "liveops/vips/vips_system.h"
#include "shell/globals/globals_system.h"
#include "shell/numbers/prettifier_service.h"
#include "ui/gifts/boost_gains.h"
#include "ui/gifts/gift_looks.h"
#include "ui/kit/video_button.h"

namespace ambervine::ui {

namespace {

struct Offer {
  eVideoRewardType reward;
  const char* duration = nullptr;  // a global, in seconds; null: what counts is the amount
  bool hasTimer = true;
};
// An id that isn't listed here gives no model, even if the vips system knows it. Tokens and water
// have no duration, so they show an amount and still keep their timer.
const std::map<std::string, Offer> kOffers = {
    {"VIDEO_MONEY", {.reward = eVideoRewardType::MONEY, .hasTimer = false}},
    {"VIDEO_TOKENS", {eVideoRewardType::RESEARCHTOKENS}},
    {"VIDEO_CROP", {eVideoRewardType::CROPSBOOST, "VIDEO_BOOST_CROP_DURATION"}},
    {"BOOST_KITCHEN_VIP", {eVideoRewardType::KITCHENBOOST, "VIDEO_BOOST_KITCHEN_DURATION"}},
    {"VIDEO_FISH", {eVideoRewardType::FISHBOOST, "VIDEO_BOOST_FISH_DURATION"}},
    {"VIDEO_WATER", {eVideoRewardType::WATER}}};

const std::map<std::string, eVideoRewardType> kBoosts = {
    {liveops::ITimedBonusesSystem::KITCHEN, eVideoRewardType::KITCHENBOOST},
    {liveops::ITimedBonusesSystem::FISH, eVideoRewardType::FISHBOOST},
    {liveops::ITimedBonusesSystem::CROPS, eVideoRewardType::CROPSBOOST},
    {liveops::ITimedBonusesSystem::MONEY, eVideoRewardType::MONEYBOOST}};

}  // namespace

std::optional<BaseVipUIModel> VipsUIModelsService::GetBaseVipModel(const std::string& vipId) const {
  auto reward = GetVipsNotificationModel(vipId);
  if (!reward) return {};
  // "VIDEO_FISH" leads to the texts "UI_VIDEO_FISH_NAME" and "UI_VIDEO_FISH_DESC".
  std::string key = "UI_" + core::StringExtensions::ToUpper(vipId);
  return BaseVipUIModel{_texts->Get(key + "_NAME", "UI"), _texts->Get(key + "_DESC", "UI"),
                        *std::move(reward)};
}

std::optional<VipsNotificationUIModel> VipsUIModelsService::GetVipsNotificationModel(
    const std::string& vipId) const {
  auto offer = kOffers.find(vipId);
  const liveops::IVipController* vip = _vips->GetVip(vipId);
  // The table entry and the live controller are both read below, so either one missing means no
  // model.
  if (offer == kOffers.end() || !vip) return {};
  const auto& [reward, duration, hasTimer] = offer->second;
  auto look = _looks->GetVisualSettings(reward);
  // An offer with a duration shows that time and ignores the controller's amount. Otherwise the
  // amount is rounded down before it is formatted: 12.7 counts as 12.
  return VipsNotificationUIModel{
      .notificationId = vipId,
      .rewardIconBig = look.effectTimerMainIcon,
      .rewardIconSmall = look.notificationIconSmall,
      .rewardAmount = duration ? core::ShortTime(*_texts, _globals->GetFloat(duration))
                               : _numbers->ToShortPrettyNumber(std::floor(vip->Amount())),
      .hasRemainingTime = hasTimer,
      .vipRemainingTimePercentage = vip->ActiveTimeRemainingPercentage(),
      .sign = _videos->CanGive() ? VideoButton::SignOf(*_videos) : "hourglass"};
}

VipEffectTimerUIModel VipsUIModelsService::GetVipEffectTimerModel(
    const std::string& bonusId) const {
  auto boost = kBoosts.find(bonusId);
  bool isKnown = boost != kBoosts.end();
  // The insertion succeeds only the first time, so a widget that refreshes constantly logs an
  // unknown id once.
  if (!isKnown && _unknownBonuses.insert(bonusId).second) {
    Log::Error("#VIPS# There are not visual settings for [" + bonusId + "] widget!");
  }
  const eVideoRewardType type = isKnown ? boost->second : eVideoRewardType::MONEY;
  auto look = _looks->GetVisualSettings(type);
  // The bonus id is also the name of the global with its multiplier. An unknown id borrows money's
  // look and multiplier, but its text and times are still asked for under its own id.
  float multiplier = _globals->GetFloat(isKnown ? bonusId : liveops::ITimedBonusesSystem::MONEY);
  float left = _timedBonuses->GetTimedBonusDuration(bonusId);
  float whole = _timedBonuses->GetTimedBonusBaseDuration(bonusId);
  // With 30 of 120 seconds left the progress is 0.25. A base duration of zero gives 0 instead of a
  // division by zero.
  return {.id = bonusId,
          .icon = look.effectTimerMainIcon,
          .description = core::StringExtensions::Fill(
              _texts->Get("UI_VIP_EFFECT_" + bonusId, "UI"),
              "<color=leafDeep>" + _gains->TextOf(type, multiplier) + "</color>"),
          .timeLeft = core::ShortTime(*_texts, left),
          .remainingTimeProgress = whole > 0 ? left / whole : 0,
          .barLook = look.barLook};
}

std::vector<VipEffectTimerUIModel> VipsUIModelsService::GetCurrentlyActiveVipEffectTimerModels()
    const {
  std::vector<VipEffectTimerUIModel> models;
  for (const std::string& id : _timedBonuses->GetActiveBonusesIDs()) {
    models.push_back(GetVipEffectTimerModel(id));
  }
  return models;
}

}  // namespace ambervine::ui
