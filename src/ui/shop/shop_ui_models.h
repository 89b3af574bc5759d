#pragma once

#include <optional>
#include <string>
#include <vector>

#include "economy/cards/cards_system.h"
#include "ui/staff/employee_models.h"

namespace ambervine::ui {

// What the shop's screens read. Ask anew with every refresh.

/// A pack of the device's store, with prices in its words.
struct InAppUIModel {
  std::string inAppId, title;
  std::string price;
  std::string originalPrice = {};  // empty without a discount
  float discount = 0;              // 0.3 is 30 %
  bool isAvailable = true;
  bool hasAllInAppContent = false;  // the player has all that the pack would bring
  int gemsAmount = 0, tokensAmount = 0, cardsAmount = 0;
  // By rarity, the least first; chances in percent.
  std::vector<int> guaranteedAmount = {};
  std::vector<float> raritiesProbability = {};
};

/// A pack that is paid with a resource of the game.
struct InGameUIModel {
  std::string id, title;
  std::string costResource;
  int cost = -1;
  int productAmount = -1;
};

enum class ePremiumEmployeeWidgetState { NOT_HIRED = 0, HIRED = 1, NO_EMPLOYEE = 2 };

/// The special employee of the day.
struct PremiumEmployeeUIModel {
  ePremiumEmployeeWidgetState state = ePremiumEmployeeWidgetState::NO_EMPLOYEE;
  std::string premiumEmployeeId;
  EmployeeUIModel person;
  int gemsCost = 0;
  float remainingTime = 0;  // seconds
};

/// A chest of cards.
struct SpinUIModel {
  enum class eState { VIDEO_AVAILABLE = 0, VIDEO_COOLDOWN = 1, NO_MORE_VIDEOS = 2, GEMS = 3 };
  /// How many of the cards are of a rarity.
  struct Odds {
    economy::eCardRarity rarity = economy::eCardRarity::COMMON;
    std::string chance;  // "12.5%"
    int guaranteed = 0;
  };
  std::string id, title;
  economy::eCardRarity rarity = economy::eCardRarity::COMMON;
  eState state = eState::GEMS;
  int gemsCost = 0;
  int timesClaimedToday = 0, maxDailyClaims = 0;
  float timeLeftForAvailability = 0;  // seconds
  int cardsAmount = 0;
  std::vector<Odds> odds = {};
};

class IShopUIModelsService {
 public:
  virtual ~IShopUIModelsService() = default;
  /// None when the store doesn't have it now, so always without a store.
  virtual std::optional<InAppUIModel> GetInAppModel(const std::string& /*packId*/) const {
    return {};
  }
  virtual PremiumEmployeeUIModel GetPremiumEmployeeUIModel() const { return {}; }
  /// None for an unknown id.
  virtual std::optional<InGameUIModel> GetInGameModel(const std::string& /*packId*/) const {
    return {};
  }
  /// The pack that brings the third builder, say.
  virtual InGameUIModel GetBuilderInGameModel(int /*number*/) const { return {}; }
  /// None for an unknown id.
  virtual std::optional<SpinUIModel> GetSpinModel(const std::string& /*spinId*/) const {
    return {};
  }
};

}  // namespace ambervine::ui
