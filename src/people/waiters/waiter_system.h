#pragma once

#include <vector>

#include "engine/base/ref.h"
#include "engine/container/inject.h"

namespace ambervine::production {
class IConvertersService;
}
namespace ambervine::ui {
class IUIWaitersEventsListener;
}

namespace ambervine::people {

class ClientController;
class IClientsSystem;
class IEmployeesSystem;
class IOrdersSystem;
class WaiterController;
struct OrderModel;

/// Decides which order a waiter takes to its client.
class WaiterSystem final {
 public:
  std::vector<WaiterController*> HiredWaiters() const;
  /// Not while he carries one.
  bool IsAnyOrderReadyToAttend(const WaiterController& waiter) const;
  /// Promises the waiter the first order that he can serve, if any.
  void ReserveProducts(WaiterController& waiter);
  /// The same for all who carry nothing.
  void ReassignAllDeliveries();
  /// He carries nothing more. What his client still lacks, another one can bring.
  void LeaveOrder(WaiterController& waiter);

 private:
  bool IsOrderReadyToAttend(const OrderModel& order) const;
  void MakeWaiterAttendOrder(OrderModel& order, ClientController& client, WaiterController& waiter);

  Inject<IOrdersSystem> _orders;
  Inject<IClientsSystem> _clients;
  Inject<IEmployeesSystem> _employees;
  Inject<production::IConvertersService> _converters;
  Inject<ui::IUIWaitersEventsListener> _screens;
};

}  // namespace ambervine::people
