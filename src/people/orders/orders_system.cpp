/*
 * Keeps the clients' orders from the moment they are placed until they are served or called off. A
 * new order gets its products from OrdersProducts, and CheckReadiness then weighs it against the
 * converters' stock; once all its lines are covered it is ready and waits in OrdersToServe. Later
 * stock comes in through UpdateConverterOrders. Ending an order only marks it as cancelled, which
 * hides it from the views at once, and the next Tick frees it. The views hand out raw pointers
 * into _orders, so nobody may keep one beyond that tick.
 */
#include "people/orders/orders_system.h"

#include <algorithm>
#include <set>

#include "engine/base/log.h"
#include "engine/base/table.h"
#include "people/orders/orders_products.h"

namespace ambervine::people {

namespace {

std::string Describe(const OrderModel& order) {
  return "order id = " + std::to_string(order.Id) +
         ", client id = " + std::to_string(order.ClientId);
}

// Keeps the sequence of the vector, and orders are only ever appended, so the oldest come first.
// Cancelled ones are dropped before the predicate is asked, so no predicate has to check for them.
template <class Predicate>
std::vector<OrderModel*> Filter(const std::vector<std::unique_ptr<OrderModel>>& orders,
                                Predicate predicate) {
  std::vector<OrderModel*> found;
  for (const auto& order : orders) {
    if (!order->Canceled && predicate(*order)) found.push_back(order.get());
  }
  return found;
}

// The field is a member pointer, so one search serves both order ids and client ids. Null when
// nothing matches, which End accepts.
OrderModel* FindFirst(const std::vector<std::unique_ptr<OrderModel>>& orders,
                      int OrderModel::*field, int value) {
  auto found = std::find_if(orders.begin(), orders.end(),
                            [&](const auto& order) { return (*order).*field == value; });
  return found == orders.end() ? nullptr : found->get();
}

}  // namespace

OrdersSystem::OrdersSystem() = default;
OrdersSystem::~OrdersSystem() = default;

void OrdersSystem::Initialize() {
  _orders.clear();
  _lastOrderId = 0;
  _products->Begin();
}

void OrdersSystem::LoadSaveModel(const Value&) {
  _products->Begin();
}

void OrdersSystem::PostLoad() {
  _products->GoOn();
}

void OrdersSystem::Tick(float) {
  // End leaves the freeing to this line, so a pointer taken before the order ended still points to
  // a live object until here.
  std::erase_if(_orders, [](const auto& order) { return order->Canceled; });
}

void OrdersSystem::Dispose() {
  _orders.clear();
}

void OrdersSystem::UpdateProductsAvailable() {
  _products->UpdateProductsAvailable();
}

void OrdersSystem::UpdateNumberOfProductsOnOrder() {
  _products->UpdateAmountOfProducts();
}

// Views

std::vector<OrderModel*> OrdersSystem::ActiveOrders() const {
  return Filter(_orders, [](const OrderModel&) { return true; });
}

std::vector<OrderModel*> OrdersSystem::ActiveOrdersNotAssigned() const {
  return Filter(_orders,
                [](const OrderModel& order) { return order.WaiterId == OrderModel::NO_WAITER_ID; });
}

std::vector<OrderModel*> OrdersSystem::OrdersToServe() const {
  return Filter(_orders, [](const OrderModel& order) {
    return order.ReadyToDeliver && order.WaiterId == OrderModel::NO_WAITER_ID;
  });
}

// From the client to the kitchen

const OrderModel* OrdersSystem::CreateNewOrder(int clientId) {
  auto order = std::make_unique<OrderModel>();
  // Ids count up from 0 and start over in Initialize.
  order->Id = _lastOrderId++;
  order->ClientId = clientId;
  for (const auto& [itemId, amount] : _products->ChooseProducts()) {
    // Each order has its own place on the heap, so this back pointer survives the move into
    // _orders and any growth of that vector.
    order->Items.push_back({.Id = itemId, .Amount = amount, .Order = order.get()});
  }
  _orders.push_back(std::move(order));
  const OrderModel* created = _orders.back().get();
  // All active orders go in, not just the new one: what the ready ones were promised has to be
  // taken off before the new order, last in line, is looked at.
  CheckReadiness(ActiveOrders());
  return created;
}

bool OrdersSystem::IsMadeBy(const OrderItemModel& item, const std::string& converterId) const {
  std::string id;
  // An item that no converter makes belongs to none, as the result of the lookup is tested before
  // the id is compared.
  return _converters->TryGetConverterIdForItemId(item.Id, id) && id == converterId;
}

void OrdersSystem::UpdateConverterOrders(const std::string& converterId) {
  std::vector<OrderModel*> orders;  // once for each of their lines that is made here
  for (OrderModel* order : ActiveOrders()) {
    for (const OrderItemModel& item : order->Items) {
      if (IsMadeBy(item, converterId)) orders.push_back(order);
    }
  }
  CheckReadiness(orders);
}

// Walks the orders in the given sequence with a running balance for each product. With 3 in stock,
// a ready order for 2 that nobody has picked up brings the balance to -2; the next order adds 3,
// sees 1, and stays behind if it wants 2.
void OrdersSystem::CheckReadiness(const std::vector<OrderModel*>& orders) {
  Table<std::string, int> balance;
  std::set<std::string> tooFew;
  for (OrderModel* order : orders) {
    std::size_t covered = 0;
    for (const OrderItemModel& item : order->Items) {
      int& stock = balance[item.Id];
      if (order->ReadyToDeliver && !item.PickedUp) {
        stock -= item.Amount;  // promised
        continue;
      }
      // Once a product was too scarce for one order, later orders can't have it in this pass
      // either, so a small new order doesn't overtake a bigger old one.
      if (tooFew.contains(item.Id)) continue;
      // The whole stock counts again for each order: guests rather wait for a waiter than for the
      // cook.
      stock += _converters->GetOutputStoredAmountForItemId(item.Id);
      if (stock >= item.Amount) {
        ++covered;
      } else {
        tooFew.insert(item.Id);
      }
    }
    // An order becomes ready as a whole: one line that falls short keeps it waiting.
    if (order->ReadyToDeliver || covered < order->Items.size()) continue;
    // Taken off only when every line is covered, so an order that has to wait reserves nothing.
    for (const OrderItemModel& item : order->Items) balance[item.Id] -= item.Amount;
    order->ReadyToDeliver = true;
    Log::Info("#ORDERS# " + Describe(*order) + " is ready to be delivered");
  }
}

std::vector<SubOrderItemModel> OrdersSystem::GetPendingSubOrdersForConverterId(
    const std::string& converterId) const {
  std::vector<SubOrderItemModel> pending;
  Table<std::string, int> available;
  for (const OrderModel* order : ActiveOrders()) {
    for (const OrderItemModel& item : order->Items) {
      if (!IsMadeBy(item, converterId)) continue;
      // The stock is read once for each product, and older orders draw on it first. With 5 in
      // stock and lines for 2 and then 4, the first leaves 3 and the second reports 1 still to be
      // made.
      if (!available.contains(item.Id)) {
        available[item.Id] = _converters->GetOutputStoredAmountForItemId(item.Id);
      }
      if (item.PickedUp) continue;
      int& units = available[item.Id];
      if (units < item.Amount) {
        pending.push_back({item.Id, item.Amount - units});
      } else {
        units -= item.Amount;
      }
    }
  }
  return pending;
}

// Waiters

/// Whoever has just served somebody keeps that order for a moment, and may have the next one, too:
/// the one that isn't all on his tray yet, or else the later one.
OrderModel* OrdersSystem::FindOrderOfWaiter(int waiterId) const {
  auto orders =
      Filter(_orders, [&](const OrderModel& order) { return order.WaiterId == waiterId; });
  // If order 4 is all picked up and order 7 isn't, 7 is the one; if both are picked up, it is 7
  // again, as the last in the list.
  auto next = std::ranges::find_if(orders, [](const OrderModel* order) {
    return !std::ranges::all_of(order->Items, &OrderItemModel::PickedUp);
  });
  return next != orders.end() ? *next : orders.empty() ? nullptr : orders.back();
}

void OrdersSystem::WaiterPickUpOrderItem(int waiterId, const std::string& itemId) {
  OrderModel* order = FindOrderOfWaiter(waiterId);
  if (!order) {
    return Log::Error("#ORDERS# could not find order for waiter id = " + std::to_string(waiterId));
  }
  // The first match is enough, since an order lists each product once.
  auto item = std::find_if(order->Items.begin(), order->Items.end(),
                           [&](const OrderItemModel& each) { return each.Id == itemId; });
  if (item == order->Items.end()) {
    return Log::Error(
        "#ORDERS# could not find OrderItem for orderId = " + std::to_string(order->Id) +
        ", waiterId = " + std::to_string(waiterId) + ", itemId = " + itemId);
  }
  item->PickedUp = true;
  Log::Info("#ORDERS# waiterId = " + std::to_string(waiterId) + " picked up itemId = " + itemId);
}

void OrdersSystem::CancelWaiterOrder(int waiterId) {
  OrderModel* order = FindOrderOfWaiter(waiterId);
  if (!order) return;
  order->WaiterId = OrderModel::NO_WAITER_ID;
  // ReadyToDeliver stays set, so a ready order is back in OrdersToServe at once. Its lines must
  // count as not fetched again, or FindOrderOfWaiter would take it for finished with the next
  // waiter.
  for (OrderItemModel& item : order->Items) item.PickedUp = false;
  Log::Info("#ORDERS# resetting pickUps for waiterId = " + std::to_string(waiterId));
}

// The end

void OrdersSystem::CancelOrder(int orderId) {
  End(FindFirst(_orders, &OrderModel::Id, orderId), "canceled");
}

void OrdersSystem::CancelClientOrder(int clientId) {
  End(FindFirst(_orders, &OrderModel::ClientId, clientId), "canceled");
}

void OrdersSystem::CompleteClientOrder(int clientId) {
  End(FindFirst(_orders, &OrderModel::ClientId, clientId), "served");
}

// Serving and cancelling end an order in the same way; only the word in the log differs.
void OrdersSystem::End(OrderModel* order, const char* outcome) {
  if (!order) return;
  order->Canceled = true;
  Log::Info("#ORDERS# " + Describe(*order) + " " + outcome);
}

}  // namespace ambervine::people
