#pragma once

#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "kernel/data/game_table.h"

namespace ambervine {
class Random;
}
namespace ambervine::economy {
class IPlayerLevelSystem;
}
namespace ambervine::production {
class IConvertersService;
class IProductsService;
}  // namespace ambervine::production
namespace ambervine::shell {
class IDeckSystem;
}  // namespace ambervine::shell
namespace ambervine::tutorial {
class ITutorialProgressService;
}
namespace ambervine::ui {
class INewsService;
}

namespace ambervine::people {

struct GameLevelingOrderStaticModel;

/// What the kitchen has in stock, and where.
class IOrdersConvertersService {
 public:
  virtual ~IOrdersConvertersService() = default;
  /// 0 for an item that no converter makes.
  virtual int GetOutputStoredAmountForItemId(const std::string& itemId) const = 0;
  virtual bool TryGetConverterIdForItemId(const std::string& itemId,
                                          std::string& converterId) const = 0;
};

class OrdersConvertersService final : public IOrdersConvertersService {
 public:
  int GetOutputStoredAmountForItemId(const std::string& itemId) const override;
  bool TryGetConverterIdForItemId(const std::string& itemId,
                                  std::string& converterId) const override;

 private:
  Inject<production::IConvertersService> _converters;
};

/// Decides what clients order: two decks that follow the player's level and what is unlocked.
class OrdersProducts {
 public:
  static constexpr const char* CLIENT_ORDERS_DECK_ID = "CLIENT_ORDERS";
  static constexpr const char* CLIENT_ORDER_TYPE_COUNT_DECK_ID = "ORDER_TYPE_COUNT";
  static constexpr const char* TUTORIAL_PRODUCT = "NIGIRI_HUMBLE";

  /// Amounts by product, in the order in which they came to the client's mind. At least one unit.
  Table<std::string, int> ChooseProducts();
  /// What can be cooked by then is nothing new.
  void Begin();
  /// After a load: the decks go on where they are, unless they no longer fit.
  void GoOn();
  // The deck of dishes, and that of how many kinds a client wants: made anew, and shuffled.
  void UpdateProductsAvailable();
  void UpdateAmountOfProducts();

 private:
  bool ShouldUseTutorialOrder() const;
  int GetAmountOfItem(const std::string& itemId) const;
  /// The dishes of the player's level that the kitchen knows.
  std::vector<std::string> FindAvailable() const;
  /// Null, with an error in the log, when the game data lack the player's level.
  const GameLevelingOrderStaticModel* CurrentLevelingOrder() const;
  void CreateDeck(const std::string& deckId, const std::vector<std::string>& cards,
                  const std::vector<int>& weights);

  Inject<shell::IDeckSystem> _decks;
  Inject<kernel::GameTable<GameLevelingOrderStaticModel>> _levelingOrders{"levelingOrders"};
  Inject<economy::IPlayerLevelSystem> _playerLevel;
  Inject<production::IProductsService> _products;
  Inject<tutorial::ITutorialProgressService> _tutorials;
  Inject<ui::INewsService> _news;
  Inject<Random> _random;
  // When the decks were made.
  std::vector<std::string> _available;
  const GameLevelingOrderStaticModel* _levelingOrder = nullptr;
};

}  // namespace ambervine::people
