/*
 * Derives an order's state on demand: cancellation outranks an assigned waiter, and a waiter
 * outranks readiness.
 */
#include "people/orders/order_state.h"

#include "people/orders/orders_system.h"

namespace ambervine::people {

eOrderState StateOf(const OrderModel& order) {
  if (order.Canceled) return eOrderState::CANCELED;
  if (order.WaiterId != OrderModel::NO_WAITER_ID) return eOrderState::ON_DELIVERY;
  return order.ReadyToDeliver ? eOrderState::READY_TO_DELIVER : eOrderState::ITEMS_PENDING;
}

}  // namespace ambervine::people
