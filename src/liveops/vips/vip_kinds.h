/*
 * Declares the offers for money, research tokens, water and faster growth as kinds of
 * BaseVipController. The base calls what they supply: the delay at the start of a wait, the
 * condition before an offer begins, the amount on activation and the reward on a claim. The crop
 * and fish offers share GrowthVipController, which holds their deck of delays and the call that
 * starts a timed bonus. The keys have to match the names of decks, globals and bonuses in the game
 * data.
 */
#pragma once

#include "liveops/vips/base_vip_controller.h"

namespace ambervine::economy {
class ICurrencyService;
class ISimulationService;
}  // namespace ambervine::economy
namespace ambervine::people {
class IAmbervineManagerMultipliersService;
}
namespace ambervine::production {
class IWaterController;
}
namespace ambervine::shell {
class IBonusesSystem;
}
namespace ambervine::tutorial {
class ITutorialProgressService;
}
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::liveops {

class ITimedBonusesSystem;

// The offers of the game.

/// What the restaurant earns in some time. It stays until the player takes or dismisses it.
class MoneyVipController final : public BaseVipController {
 public:
  // The base exempts this id from the rule of one offer at a time, in both directions.
  static constexpr const char* ID = MONEY_VIP_ID;
  static constexpr const char* VIDEO_MONEY_REWARDS_KEY = "VIDEO_MONEY_REWARDS";  // seconds
  static constexpr const char* VIDEO_MONEY_DELAY_KEY = "VIDEO_MONEY_DELAY";
  static constexpr const char* MINIMUM_VIP_AMOUNT_KEY = "MINIMUM_VIP_AMOUNT";
  static constexpr const char* MONEY_VIP_BONUS_KEY = "MONEY_VIP_BONUS";
  std::string Id() const override { return ID; }
  double Amount() const override { return _amount; }

 protected:
  std::optional<float> DelayInternal() override { return DrawDelay(VIDEO_MONEY_DELAY_KEY); }
  bool ShouldActivateInternal() const override;
  // As the base's ShouldDeactivatePrematurely also answers false, Tick never ends this offer.
  bool HasExceededMaximumActiveTime() const override { return false; }
  void CalculateInternal() override;
  void ClaimInternal() override;

 private:
  Inject<tutorial::ITutorialProgressService> _tutorials;
  Inject<economy::ISimulationService> _simulation;
  Inject<shell::IBonusesSystem> _bonuses;
  Inject<people::IAmbervineManagerMultipliersService> _managers;
  Inject<economy::ICurrencyService> _currencies;
  // Set by CalculateInternal and used by both Amount and the claim, so the player gets the sum
  // that was shown.
  double _amount = 0;
};

// Offers research tokens; the base amount is drawn on activation, and the bonus is added when the
// amount is read.
class TokenVipController final : public BaseVipController {
 public:
  static constexpr const char* ID = "VIDEO_TOKENS";
  std::string Id() const override { return ID; }
  /// With the bonus that the player has now.
  double Amount() const override;

 protected:
  std::optional<float> DelayInternal() override { return DrawDelay("VIDEO_TOKENS_DELAY"); }
  bool ShouldActivateInternal() const override;
  void CalculateInternal() override { _amount = DrawAmount("VIDEO_TOKENS_REWARDS"); }
  void ClaimInternal() override;

 private:
  Inject<tutorial::ITutorialProgressService> _tutorials;
  Inject<shell::IBonusesSystem> _bonuses;
  Inject<economy::ICurrencyService> _currencies;
  double _amount = 0;  // without the bonus
};

/// Fills the tank that runs dry.
class WaterVipController final : public BaseVipController {
 public:
  static constexpr const char* ID = "VIDEO_WATER";
  static constexpr const char* GLOBAL_WATER_THRESHOLD = "VIDEO_WATER_THRESHOLD";  // from 0 to 1
  static constexpr const char* GLOBAL_WATER_MULTIPLIER = "VIDEO_WATER_MULTIPLIER";
  std::string Id() const override { return ID; }
  double Amount() const override { return _amount; }
  VipContent Content() const override { return {.fillsUp = true}; }
  void Dismiss() override;

 protected:
  /// Who wants none isn't asked again at once.
  std::optional<float> DelayInternal() override;
  bool ShouldActivateInternal() const override;
  void CalculateInternal() override;
  void ClaimInternal() override;

 private:
  Inject<zones::IZonesSystem> _zones;
  Inject<production::IWaterController> _water;
  int _amount = 0;
  // True only from Dismiss until the next DelayInternal, which clears it; a claim or a time-out
  // leaves it false.
  bool _isDeclined = false;
};

/// What the player grows is ready sooner for a while.
class GrowthVipController : public BaseVipController {
 protected:
  // Both kinds draw from the same deck, so a change to its cards moves both.
  std::optional<float> DelayInternal() override { return DrawDelay("VIDEO_CROPS_DELAY"); }
  /// The seconds stand in the global of this name, the factor in that of the bonus.
  void Boost(const char* bonusId, const char* duration);

  // Protected, because the derived offers search the zones for their conditions, while they reach
  // the timed bonuses through Boost.
  Inject<zones::IZonesSystem> _zones;

 private:
  Inject<ITimedBonusesSystem> _timedBonuses;
};

// Speeds up crops; needs a built patch that isn't a fishing patch.
class CropVipController final : public GrowthVipController {
 public:
  static constexpr const char* ID = "VIDEO_CROP";
  static constexpr const char* BONUS_DURATION = "VIDEO_BOOST_CROP_DURATION";
  std::string Id() const override { return ID; }

 protected:
  bool ShouldActivateInternal() const override;
  void ClaimInternal() override;
};

// Speeds up fish; needs a built fishing patch, which doesn't count for the crop offer.
class FishVipController final : public GrowthVipController {
 public:
  static constexpr const char* ID = "VIDEO_FISH";
  static constexpr const char* BONUS_DURATION = "VIDEO_BOOST_FISH_DURATION";
  std::string Id() const override { return ID; }

 protected:
  bool ShouldActivateInternal() const override;
  void ClaimInternal() override;
};

}  // namespace ambervine::liveops
