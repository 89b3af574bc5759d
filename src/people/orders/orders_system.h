#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "core/game/save_part.h"
#include "engine/container/inject.h"

namespace ambervine::people {

class IOrdersConvertersService;
class OrdersProducts;

struct OrderModel;

struct OrderItemModel {
  std::string Id;  // the product
  int Amount = 0;
  bool PickedUp = false;  // the waiter has taken it from the kitchen
  OrderModel* Order = nullptr;
};

/// What a client ordered at his table, as the kitchen and the waiters see it.
struct OrderModel {
  static constexpr int NO_WAITER_ID = -1;
  int Id = 0;
  int ClientId = 0;
  std::vector<OrderItemModel> Items;  // each product once
  int WaiterId = NO_WAITER_ID;
  bool ReadyToDeliver = false;  // stays so
  bool Canceled = false;        // also when the client has got everything
};

/// What a converter still has to make for one line of an order.
struct SubOrderItemModel {
  std::string ItemId;
  int Amount = 0;
};

/// The orders that wait for the kitchen or for a waiter. Orders live until the tick after they were
/// cancelled. They aren't saved.
class IOrdersSystem {
 public:
  virtual ~IOrdersSystem() = default;
  /// Ready, and without a waiter.
  virtual std::vector<OrderModel*> OrdersToServe() const { return {}; }
  virtual std::vector<OrderModel*> ActiveOrdersNotAssigned() const { return {}; }
  /// In the order in which the converter should make them.
  virtual std::vector<SubOrderItemModel> GetPendingSubOrdersForConverterId(
      const std::string& /*converterId*/) const {
    return {};
  }
  /// Whenever the converter has made something.
  virtual void UpdateConverterOrders(const std::string& /*converterId*/) {}
  virtual void WaiterPickUpOrderItem(int /*waiterId*/, const std::string& /*itemId*/) {}
  /// Another waiter can take it.
  virtual void CancelWaiterOrder(int /*waiterId*/) {}
  virtual void CancelOrder(int /*orderId*/) {}
  virtual void CancelClientOrder(int /*clientId*/) {}
  /// The client has got everything.
  virtual void CompleteClientOrder(int /*clientId*/) {}
  virtual const OrderModel* CreateNewOrder(int /*clientId*/) { return nullptr; }
  /// Whenever products may have been unlocked.
  virtual void UpdateProductsAvailable() {}
  /// Whenever the player has a new level.
  virtual void UpdateNumberOfProductsOnOrder() {}
};

class OrdersSystem final : public core::IGameService, public core::ISavePart, public IOrdersSystem {
 public:
  OrdersSystem();
  ~OrdersSystem() override;

  void Initialize() override;
  void Tick(float deltaTime) override;
  void Dispose() override;
  /// Orders aren't saved, but the decks that are loaded next follow what can be ordered.
  void LoadSaveModel(const Value&) override;
  void PostLoad() override;

  /// Those that aren't cancelled, the oldest first.
  std::vector<OrderModel*> ActiveOrders() const;
  std::vector<OrderModel*> ActiveOrdersNotAssigned() const override;
  std::vector<OrderModel*> OrdersToServe() const override;
  std::vector<SubOrderItemModel> GetPendingSubOrdersForConverterId(
      const std::string& converterId) const override;
  void UpdateConverterOrders(const std::string& converterId) override;
  void WaiterPickUpOrderItem(int waiterId, const std::string& itemId) override;
  void CancelWaiterOrder(int waiterId) override;
  void CancelOrder(int orderId) override;
  void CancelClientOrder(int clientId) override;
  void CompleteClientOrder(int clientId) override;
  const OrderModel* CreateNewOrder(int clientId) override;
  void UpdateProductsAvailable() override;
  void UpdateNumberOfProductsOnOrder() override;

 private:
  bool IsMadeBy(const OrderItemModel& item, const std::string& converterId) const;
  OrderModel* FindOrderOfWaiter(int waiterId) const;
  /// It says in the log what became of it.
  void End(OrderModel* order, const char* outcome);
  void CheckReadiness(const std::vector<OrderModel*>& orders);

  Inject<IOrdersConvertersService> _converters;
  Inject<OrdersProducts> _products;
  std::vector<std::unique_ptr<OrderModel>> _orders;  // cancelled ones until the next tick
  int _lastOrderId = 0;
};

}  // namespace ambervine::people
