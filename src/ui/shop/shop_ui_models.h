#pragma once

#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "economy/cards/cards_system.h"
#include "engine/container/inject.h"
#include "ui/staff/employee_models.h"

namespace ambervine {
class Texts;
}
namespace ambervine::kernel {
class GameStaticModel;
}
namespace ambervine::liveops {
class INativeInAppSystem;
class ISpinsSystem;
class SalesUseCases;
}  // namespace ambervine::liveops
namespace ambervine::people {
class IPremiumEmployeesSystem;
}
namespace ambervine::shell {
class GlobalsSystem;
}

namespace ambervine::ui {

class EmployeesUIModelService;
class IShopUIService;

// What the shop's screens read. Ask anew with every refresh.

/// A pack of the device's store, with prices in its words.
struct InAppUIModel {
  std::string inAppId, title;
  std::string price;               // "???" when the store doesn't have it now
  std::string originalPrice = {};  // empty without a discount
  float discount = 0;              // 0.3 is 30 %
  bool isAvailable = true;
  bool hasAllInAppContent = false;  // the player has everybody whom the pack would bring
  int gemsAmount = 0, tokensAmount = 0, buildersAmount = 0, cardsAmount = 0;
  std::vector<std::string> managers = {};
  // By rarity, the least first; chances in percent.
  std::vector<int> guaranteedAmount = {};
  std::vector<float> raritiesProbability = {};
};

/// A pack that is paid with a resource of the game.
struct InGameUIModel {
  std::string id, title;
  std::string costResource;
  int cost = -1;  // negative: nobody sells it
  int productAmount = -1;
};

enum class ePremiumEmployeeWidgetState { NOT_HIRED = 0, HIRED = 1, NO_EMPLOYEE = 2, NO_ROOM = 3 };

/// The special employee of the day.
struct PremiumEmployeeUIModel {
  ePremiumEmployeeWidgetState state = ePremiumEmployeeWidgetState::NO_EMPLOYEE;
  std::string premiumEmployeeId;
  EmployeeUIModel person;
  int gemsCost = 0;
  float remainingTime = 0;  // seconds
  int mostEmployees = 0;
};

/// What is known of the cards of one rarity in a chest.
struct CardOddsModel {
  economy::eCardRarity rarity = economy::eCardRarity::COMMON;
  std::string chance;  // "12.5%"
  int guaranteed = 0;
};

/// A chest of cards.
struct SpinUIModel {
  enum class eState { VIDEO_AVAILABLE = 0, VIDEO_COOLDOWN = 1, NO_MORE_VIDEOS = 2, GEMS = 3 };
  std::string id, title;
  economy::eCardRarity rarity = economy::eCardRarity::COMMON;
  std::string picture = "bundle";  // a drawing
  eState state = eState::GEMS;
  int gemsCost = 0;
  int timesClaimedToday = 0;
  int maxDailyClaims = 0;             // 0: it says itself how often it opens
  float timeLeftForAvailability = 0;  // seconds
  int cardsAmount = 0;
  std::vector<CardOddsModel> odds = {};
};

class IShopUIModelsService {
 public:
  virtual ~IShopUIModelsService() = default;
  /// None for an unknown id, and without a store.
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

/// How a chest or a pack mixes its cards, by rarity: which part of them all will be of each. The
/// probabilities are those of the cards that aren't guaranteed.
std::vector<CardOddsModel> GetCardOdds(int cards, const std::vector<float>& probabilities,
                                       const std::vector<int>& guaranteed);

class ShopUIModelsService final : public IShopUIModelsService {
 public:
  std::optional<InAppUIModel> GetInAppModel(const std::string& packId) const override;
  PremiumEmployeeUIModel GetPremiumEmployeeUIModel() const override;
  std::optional<InGameUIModel> GetInGameModel(const std::string& packId) const override;
  InGameUIModel GetBuilderInGameModel(int number) const override;
  std::optional<SpinUIModel> GetSpinModel(const std::string& spinId) const override;

 private:
  Inject<EmployeesUIModelService> _employees;
  Inject<IShopUIService> _shop;
  Inject<Texts> _texts;
  Inject<kernel::GameStaticModel> _gameData;
  Inject<liveops::INativeInAppSystem> _store;
  Inject<liveops::ISpinsSystem> _spins;
  Inject<liveops::SalesUseCases> _sales;
  Inject<people::IPremiumEmployeesSystem> _premium;
  Inject<shell::GlobalsSystem> _globals;
  mutable std::set<std::string> _missingProducts;  // that the log has told of
};

}  // namespace ambervine::ui
