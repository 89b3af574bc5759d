#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/container/inject.h"

namespace ambervine::people {

class ClientController;
class ClientsOrderService;

/// A line of what a client ordered.
struct ClientOrderProduct {
  std::string id;  // the item
  int amount = 0;
  double costPerItem = 0;
  int eventPoints = 0;
  int patienceBaseTime = 0;   // seconds for a unit
  float consumeBaseTime = 0;  // seconds for a unit
  int GetOrderPatience() const { return patienceBaseTime * amount; }
  float GetTimeToConsume() const { return consumeBaseTime * static_cast<float>(amount); }
};

class ClientOrder {
 public:
  /// Lines of the same item become one, with the first one's price.
  explicit ClientOrder(const std::vector<ClientOrderProduct>& products);
  const std::vector<ClientOrderProduct>& Products() const { return _products; }
  /// Null for what wasn't ordered.
  const ClientOrderProduct* GetProduct(const std::string& id) const;
  int TotalAmount() const;

 private:
  std::vector<ClientOrderProduct> _products;
};

/// Somebody who serves a client, as "WAITER" or "BARISTA".
struct AttendingEmployee {
  int employeeId = 0;
  std::string employeeType;
  friend bool operator==(const AttendingEmployee&, const AttendingEmployee&) = default;
};

/// What a client ordered, what of it is still missing, and who serves him.
class ClientOrderSubController {
 public:
  explicit ClientOrderSubController(ClientController& controller) : _controller(controller) {}

  bool HasOrder() const { return _order.has_value(); }
  /// Null before the order, and when it is cleared.
  const people::ClientOrder* ClientOrder() const { return _order ? &*_order : nullptr; }
  /// Units by item.
  const Table<std::string, int>& PendingProductItemByIds() const { return _pending; }
  bool HasPendingProducts() const { return !_pending.empty(); }
  int PendingAmount() const;
  const std::vector<AttendingEmployee>& AttendingEmployees() const { return _attendingEmployees; }
  /// Seconds.
  float GetTimeToConsumeOrder() const;

  /// Nobody (-1) doesn't count, and each counts once in each role.
  void AddAttendingEmployee(int employeeId, const std::string& employeeType);
  void MakeOrder();
  void SetOrder(std::optional<people::ClientOrder> order);
  void ReceiveProduct(const std::string& productId, int amount);
  void Pay();
  /// Gives back what is still missing would cost, and cancels the order.
  void RequestRefund();
  /// The kitchen forgets the order, served or not.
  void Complete();
  /// The client won't wait any longer.
  void CancelOrder();
  void ClearOrder();

 private:
  ClientController& _controller;
  Inject<ClientsOrderService> _orderService;
  std::optional<people::ClientOrder> _order;
  Table<std::string, int> _pending;
  std::vector<AttendingEmployee> _attendingEmployees;
};

}  // namespace ambervine::people
