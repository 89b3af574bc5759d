/*
 * Decides when the offers of money, research tokens, water, crops and fish may begin, and works
 * out and gives their rewards. Money and water fix their amount in CalculateInternal; tokens draw
 * a base amount there and add the bonus at each reading; the two boosts read their globals only
 * when claimed. Water also differs in its wait, which is 0 unless the player has just dismissed
 * the offer.
 */
#include "liveops/vips/vip_kinds.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "economy/currencies/currency_service.h"
#include "economy/currencies/screen_middle.h"
#include "economy/simulation/simulation_service.h"
#include "engine/base/log.h"
#include "liveops/bonuses/timed_bonuses_system.h"
#include "people/managers/managers_system.h"
#include "production/garden/fishing_patch.h"
#include "production/garden/patch_zone.h"
#include "production/water/water_system.h"
#include "production/water/water_tank_zone.h"
#include "shell/bonuses/bonuses_system.h"
#include "tutorial/tutorial_ports.h"
#include "zones/zone/zones_system.h"

namespace ambervine::liveops {

namespace {

void GiveWithABurst(economy::CurrencyController& currency, double amount) {
  currency.ShowExplosionFromUiPoint(economy::kScreenMiddle);
  currency.AddAmountWithAnimationFromUIPoint(amount, economy::kScreenMiddle);
}

template <class Zone>
bool HasBuilt(const zones::IZonesSystem& zones) {
  return zones.FindFirst<Zone>([](const Zone& zone) { return zone.IsBuilt(); }) != nullptr;
}

}  // namespace

// Money

bool MoneyVipController::ShouldActivateInternal() const {
  return _tutorials->HasRestaurantOpened();
}

void MoneyVipController::CalculateInternal() {
  double income = _simulation->CalculateIncomeForSeconds(DrawAmount(VIDEO_MONEY_REWARDS_KEY));
  float bonus = 1 + _bonuses->GetGlobalBonus(MONEY_VIP_BONUS_KEY);
  // An income of 1000, a bonus of 0.25 and a manager multiplier of 2 give 2500, but a minimum of
  // 3000 would win. The type is named because max needs both arguments alike, and Global returns a
  // float.
  _amount = std::floor(std::max<double>(income * bonus * _managers->GetMoneyVipMultiplier(),
                                        Global(MINIMUM_VIP_AMOUNT_KEY)));
}

void MoneyVipController::ClaimInternal() {
  Log::Info("#VIPS# money vip claimed!");
  GiveWithABurst(_currencies->MoneyController(), _amount);
}

// Research tokens

bool TokenVipController::ShouldActivateInternal() const {
  return _tutorials->IsCompleted("NEW_TUT_INVESTIGATIONS");
}

double TokenVipController::Amount() const {
  // The bonus is asked for at each call: a drawn 10 with a bonus of 0.5 gives 15.
  return _amount * (1 + _bonuses->GetGlobalBonus("VIDEO_TOKENS_AMOUNT"));
}

void TokenVipController::ClaimInternal() {
  Log::Info("#VIPS# token vip claimed!");
  GiveWithABurst(_currencies->ResearchTokensController(), Amount());
}

// Water

bool WaterVipController::ShouldActivateInternal() const {
  return HasBuilt<production::WaterTankZoneController>(*_zones) &&
         _water->GetFillPercentage() <= Global(GLOBAL_WATER_THRESHOLD);
}

std::optional<float> WaterVipController::DelayInternal() {
  // Reads and clears the mark in one go, so only the wait right after a dismissal is as long as an
  // offer may stay active.
  return std::exchange(_isDeclined, false) ? Global(MAX_ACTIVE_TIME_KEY) : 0;
}

void WaterVipController::Dismiss() {
  // Has to come before the base's Dismiss, which draws the next delay and would find the mark
  // unset.
  _isDeclined = true;
  BaseVipController::Dismiss();
}

void WaterVipController::CalculateInternal() {
  // Rounded down: a multiplier of 0.5 and a capacity of 101 give 50.
  _amount = static_cast<int>(
      std::floor(Global(GLOBAL_WATER_MULTIPLIER) * static_cast<float>(_water->GetCapacity())));
}

void WaterVipController::ClaimInternal() {
  _water->AddWater(_amount);
}

// Boosts. Their value has the name of the bonus.

void GrowthVipController::Boost(const char* bonusId, const char* duration) {
  _timedBonuses->ActivateTimedBonus(bonusId, Global(duration), Global(bonusId));
}

bool CropVipController::ShouldActivateInternal() const {
  auto isInTheGarden = [](const production::PatchZoneController& patch) {
    // A fishing patch is a patch too, so it is told apart by its dynamic type; otherwise fish
    // alone would bring the crop offer.
    return patch.IsBuilt() && !dynamic_cast<const production::FishingPatchZoneController*>(&patch);
  };
  return _zones->FindFirst<production::PatchZoneController>(isInTheGarden) != nullptr;
}

void CropVipController::ClaimInternal() {
  Boost(ITimedBonusesSystem::CROPS, BONUS_DURATION);
}

bool FishVipController::ShouldActivateInternal() const {
  return HasBuilt<production::FishingPatchZoneController>(*_zones);
}

void FishVipController::ClaimInternal() {
  Boost(ITimedBonusesSystem::FISH, BONUS_DURATION);
}

}  // namespace ambervine::liveops
