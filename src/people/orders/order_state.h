#pragma once

#include "engine/base/enum_names.h"

namespace ambervine::people {

struct OrderModel;

enum class eOrderState {
  ITEMS_PENDING = 0,
  READY_TO_DELIVER = 1,
  ON_DELIVERY = 2,
  DELIVERED = 3,  // never: the client then cancels it
  CANCELED = 4,
};
ENUM_NAMES(eOrderState, ITEMS_PENDING, READY_TO_DELIVER, ON_DELIVERY, DELIVERED, CANCELED);

eOrderState StateOf(const OrderModel& order);

}  // namespace ambervine::people
