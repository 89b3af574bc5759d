/*
 * Keeps what a client ordered apart from what he still misses. The order stays as it was placed,
 * so payment and eating time cover all of it, while a table of pending units shrinks with each
 * delivery. The controller hears of new orders and deliveries once both are up to date. Neither
 * completing nor cancelling empties them here; until they are cleared no further order is
 * accepted.
 */
#include "people/clients/client_order.h"

#include <algorithm>
#include <numeric>

#include "engine/base/log.h"
#include "people/clients/client_controller.h"
#include "people/clients/clients_services.h"

namespace ambervine::people {

// Ids end up unique, which the pending table relies on as it holds one amount per id. Lines of 2
// and 3 of an item give one line of 5, and the second line's points and times are dropped.
ClientOrder::ClientOrder(const std::vector<ClientOrderProduct>& products) {
  for (const ClientOrderProduct& product : products) {
    auto known = std::find_if(_products.begin(), _products.end(),
                              [&](const auto& each) { return each.id == product.id; });
    if (known == _products.end()) {
      _products.push_back(product);
    } else {
      known->amount += product.amount;
    }
  }
}

const ClientOrderProduct* ClientOrder::GetProduct(const std::string& id) const {
  auto found = std::find_if(_products.begin(), _products.end(),
                            [&](const auto& each) { return each.id == id; });
  return found == _products.end() ? nullptr : &*found;
}

int ClientOrder::TotalAmount() const {
  return std::accumulate(_products.begin(), _products.end(), 0,
                         [](int sum, const auto& product) { return sum + product.amount; });
}

int ClientOrderSubController::PendingAmount() const {
  return std::accumulate(_pending.begin(), _pending.end(), 0,
                         [](int sum, const auto& item) { return sum + item.second; });
}

float ClientOrderSubController::GetTimeToConsumeOrder() const {
  if (!_order) return 0;
  const auto& products = _order->Products();
  // The float start value sets the type of the sum; an int 0 would cut the fraction at each step.
  // 2 units of 1.5 s and 1 of 4 s give 7.
  return std::accumulate(
      products.begin(), products.end(), 0.0f,
      [](float sum, const auto& product) { return sum + product.GetTimeToConsume(); });
}

void ClientOrderSubController::AddAttendingEmployee(int employeeId,
                                                    const std::string& employeeType) {
  const AttendingEmployee employee{employeeId, employeeType};
  if (employeeId == -1 ||
      std::count(_attendingEmployees.begin(), _attendingEmployees.end(), employee) > 0) {
    return;
  }
  _attendingEmployees.push_back(employee);
}

void ClientOrderSubController::MakeOrder() {
  // Checked before the service is asked, so that no second order is created just to be refused by
  // SetOrder.
  if (_order) return Log::Error("client alread has an active order");
  SetOrder(_orderService->CreateOrder(_controller));
}

void ClientOrderSubController::SetOrder(std::optional<people::ClientOrder> order) {
  if (_order) return Log::Error("client alread has an active order");
  if (!order) return Log::Error("tried to set a null order");
  _order = std::move(order);
  _pending.clear();
  for (const ClientOrderProduct& product : _order->Products())
    _pending[product.id] = product.amount;
  _controller.OnOrderCreated();
}

void ClientOrderSubController::ReceiveProduct(const std::string& productId, int amount) {
  if (amount == 0) return Log::Error("tried to receive 0 units of " + productId);
  int* missing = _pending.Find(productId);
  if (!missing) {
    return Log::Error("tried to receive a product with id = " + productId +
                      " but it was not part of the order");
  }
  *missing -= amount;
  // Entries must go at zero, since HasPendingProducts looks only at whether the table is empty.
  // With 3 missing, a delivery of 2 leaves 1; another 2 gives -1, which ends the entry as well.
  if (*missing < 1) _pending.erase(productId);
  _controller.OnOrderUpdated();
}

void ClientOrderSubController::Pay() {
  if (!_order) return Log::Error("client has no order");
  _orderService->Pay(_controller, *_order);
}

void ClientOrderSubController::RequestRefund() {
  if (!_order) return Log::Error("client has no order");
  std::vector<ClientOrderProduct> missing;
  // A copy, because its amount is cut to the missing units: of 3 ordered with 1 missing, 1 is
  // refunded and the order still says 3.
  for (ClientOrderProduct product : _order->Products()) {
    const int* amount = _pending.Find(product.id);
    if (!amount) continue;
    product.amount = *amount;
    missing.push_back(std::move(product));
  }
  if (missing.empty()) return Log::Warning("no products to refund!");
  _orderService->Refund(_controller, people::ClientOrder(missing));
  CancelOrder();
}

void ClientOrderSubController::Complete() {
  _orderService->CompleteOrder(_controller);
}

void ClientOrderSubController::CancelOrder() {
  // Patience is null before the controller's Initialize, so no order can be cancelled earlier.
  _controller.Patience->HidePatience();
  Complete();
  _controller.OnOrderCanceled();
}

void ClientOrderSubController::ClearOrder() {
  _pending.clear();
  _attendingEmployees.clear();
  _order.reset();
}

}  // namespace ambervine::people
