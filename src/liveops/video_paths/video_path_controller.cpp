/*
 * Works out what the steps of a video path are worth, gives their rewards and saves the player's
 * progress. CompleteStep reads the reward first, moves the model on, then sends gems to a server
 * call and everything else to the reward service. While the gems are awaited, _isWaiting blocks
 * the next step and makes the save show this one as open. A refusal takes the model back one step.
 */
#include "liveops/video_paths/video_path_controller.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <map>

#include "economy/currencies/currency_service.h"
#include "economy/currencies/gems_controller.h"
#include "economy/currencies/screen_middle.h"
#include "economy/simulation/simulation_service.h"
#include "engine/base/log.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_calls.h"
#include "liveops/ads/videos_system.h"
#include "liveops/bonuses/timed_bonuses_system.h"
#include "shell/globals/globals_system.h"

namespace ambervine::liveops {

namespace {

constexpr const char* kMoney = "Money";
constexpr const char* kResearchTokens = "ResearchTokens";

/// The bonus of a boost, which is also the name of its value; null for other rewards.
const char* BonusOf(const std::string& type) {
  static const std::map<std::string, const char*> kBonuses = {
      {"MoneyBoost", ITimedBonusesSystem::MONEY},
      {"CropsBoost", ITimedBonusesSystem::CROPS},
      {"FishBoost", ITimedBonusesSystem::FISH},
      {"KitchenBoost", ITimedBonusesSystem::KITCHEN}};
  auto found = kBonuses.find(type);
  return found == kBonuses.end() ? nullptr : found->second;
}

// These are UTC days, so a path's day turns at midnight UTC, whatever the device's time zone.
std::chrono::sys_days DayOf(int time) {
  return std::chrono::floor<std::chrono::days>(FromUnixSeconds(time));
}

}  // namespace

// Rewards

double VideoPathRewardService::GetRewardAmount(const std::string& type, int value) const {
  // The value's meaning depends on the type: seconds of income for money, the amount itself for
  // gems and research tokens. For a boost it is the duration, and the amount comes from the
  // globals.
  if (type == kMoney) return std::floor(_simulation->CalculateIncomeForSeconds(value));
  if (type == GEMS || type == kResearchTokens) return value;
  if (const char* bonus = BonusOf(type)) return _globals->GetFloat(bonus);
  Log::Error("RewardAmount not defined for type = " + type);
  return 0;
}

float VideoPathRewardService::GetRewardDuration(const std::string& type, int value) const {
  if (type == kMoney || type == GEMS || type == kResearchTokens) return 0;
  if (BonusOf(type)) return static_cast<float>(value);
  Log::Error("RewardAmount not defined for type = " + type);
  return 0;
}

// Gems have no branch here and would just be logged as an error, which is why CompleteStep routes
// them to ClaimGems.
void VideoPathRewardService::ClaimReward(const std::string& type, double amount,
                                         float duration) const {
  if (type == kMoney) {
    _currencies->MoneyController().AddAmountWithAnimationFromUIPoint(amount,
                                                                     economy::kScreenMiddle);
  } else if (type == kResearchTokens) {
    _currencies->ResearchTokensController().AddAmountWithAnimationFromUIPoint(
        amount, economy::kScreenMiddle);
  } else if (const char* bonus = BonusOf(type)) {
    _timedBonuses->ActivateTimedBonus(bonus, duration, static_cast<float>(amount));
  } else {
    Log::Error("ClaimReward not defined for reward Type: " + type);
  }
}

// The path

double VideoPathController::GetRewardAmountForStep(int step) const {
  return _rewards->GetRewardAmount(_model.GetRewardTypeForStep(step),
                                   _model.GetRewardValueForStep(step));
}

float VideoPathController::GetRewardDurationForStep(int step) const {
  return _rewards->GetRewardDuration(_model.GetRewardTypeForStep(step),
                                     _model.GetRewardValueForStep(step));
}

bool VideoPathController::HasDayChanged() const {
  // Any difference counts, also a clock that has gone back to an earlier day.
  return DayOf(_model.timestamp) != DayOf(_serverTime->Time());
}

float VideoPathController::RemainingTime() const {
  int now = _serverTime->Time();
  // At 23:00 UTC this gives 3600. At midnight sharp it gives the whole new day, never 0.
  return static_cast<float>(ToUnixSeconds(DateTime(DayOf(now) + std::chrono::days(1))) - now);
}

float VideoPathController::GetStepCooldown() const {
  // Without HasNoAds the next step is open at once, unless gems are still awaited.
  return _videos->HasNoAds() ? _globals->GetFloat("VIDEO_PATH_STEP_COOLDOWN") : 0;
}

bool VideoPathController::CompleteStep() {
  if (!CanCompleteStep() || _model.IsCompleted()) return false;
  // Everything about the reward is read before the model moves on, since afterwards its current
  // step is the next one.
  int step = _model.currentStep;
  std::string type = _model.GetCurrentRewardType();
  double amount = GetRewardAmountForStep(step);
  float duration = GetRewardDurationForStep(step);
  _model.CompleteStep(GetStepCooldown());
  if (type == VideoPathRewardService::GEMS) {
    ClaimGems(_model.GetRewardIdForStep(step), static_cast<int>(amount));
  } else {
    _rewards->ClaimReward(type, amount, duration);
  }
  // True means that the step was taken; gems may still be on their way or be refused.
  return true;
}

void VideoPathController::ClaimGems(const std::string& rewardId, int amount) {
  // Set before sending, so that even an immediate answer would find it set and clear it.
  _isWaiting = true;
  // The first callback captures by reference and must run before this method returns; the later
  // ones hold copies.
  _calls.Send<kernel::CallAddPremium>(
      [&](auto& call) {
        // Always the same one: who lost the answer gets it again.
        call.requestId = rewardId + "@" + std::to_string(_model.timestamp);
        call.reward(rewardId);
        call.amount(amount);
        call.currency(economy::ICurrencyService::GEMS_CURRENCY);
      },
      [=, this](auto&) {
        _isWaiting = false;
        _gems->SimulateAnimationAddAmountWithUIPoint(amount, economy::kScreenMiddle);
      },
      [this](const kernel::CallBase& failed) {
        // Cleared on any failure, or the path would stay blocked. After ALREADY_GIVEN the step
        // remains completed.
        _isWaiting = false;
        // An earlier answer was lost on its way.
        if (failed.errorCode != kernel::CallAddPremium::ALREADY_GIVEN) OpenStepAgain();
      });
}

void VideoPathController::OpenStepAgain() {
  Log::Warning("#VIDEO_PATHS# The server has refused the gems. They can be taken again.");
  // No step can be completed while waiting, so one back is the refused step: taking step 3 moved
  // the model to 4, and this returns it to 3.
  --_model.currentStep;
  _model.stepCooldownLeft = 0;
}

/// A step that the server hasn't confirmed is open in the next game.
VideoPathPersistentData VideoPathController::GeneratePersistentData() const {
  VideoPathPersistentData data;
  for (const GameVideoPathStaticModel& step : _model.selectedSteps) {
    data.selectedSteps.push_back(step.id);
  }
  // If the gems of step 3 are awaited, the model stands at 4 but 3 is saved, without a cooldown.
  // The timestamp is saved too, so claiming the same reward again sends the same request id.
  data.currentStep = _model.currentStep - (_isWaiting ? 1 : 0);
  data.timestamp = _model.timestamp;
  data.stepCooldownLeft = _isWaiting ? 0 : _model.stepCooldownLeft;
  return data;
}

void VideoPathController::LoadPersistentData(const VideoPathPersistentData& saved) {
  // A saved step below the first one is raised to it.
  _model.currentStep = std::max(saved.currentStep, VideoPathModel::FIRST_STEP);
  _model.timestamp = saved.timestamp;
  _model.stepCooldownLeft = saved.stepCooldownLeft;
}

}  // namespace ambervine::liveops
