#pragma once

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::people {

class ClientController;
class IClientsSystem;
class OrdersSystem;
class PatienceService;
class WaiterSystem;

/// The developers' panel "Guests": what each of them is doing, and how long he will put up with it.
class ClientsShortcuts final : public DeveloperPanel {
 public:
  ClientsShortcuts() : DeveloperPanel("Guests") {}

 private:
  void Draw() override;
  void DrawClient(ClientController& client) const;

  Inject<IClientsSystem> _clients;
  Inject<OrdersSystem> _orders;
  Inject<PatienceService> _patience;
  Inject<WaiterSystem> _waiters;
};

}  // namespace ambervine::people
