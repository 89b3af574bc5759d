/*
 * Brings goods to the warehouse by lorries that take a fixed time to come and to leave. AddPackage
 * loads a lorry that is still coming, or has Begin send an idle or new one. When the first wait
 * ends, Arrive turns the lorry round and hands its packages to CommitDelivery; after the second
 * wait it is idle and can be used again. The commit reports what was stored to quests and
 * analytics and keeps the last remainder for Refused. Timers drive the states, so a lorry without
 * a view delivers just the same.
 */
#include "production/delivery/delivery_system.h"

#include <algorithm>
#include <utility>

#include "economy/economy_ports.h"
#include "engine/base/log.h"
#include "engine/tweens/tweens.h"
#include "shell/analytics/game_analytics.h"
#include "zones/suppliers/suppliers_system.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::production {

void DeliverySystem::Dispose() {
  for (const auto& deliverer : _deliverers) {
    // The waiting callbacks refer to these deliverers, so they are stopped before the list is
    // cleared.
    deliverer->wait.Kill();
    if (deliverer->view) _views->Despawn(deliverer->view);
  }
  _deliverers.clear();
  _refused = {};
}

void DeliverySystem::AddPackage(const std::string& productId, int amount) {
  auto coming = std::ranges::find(_deliverers, eDelivererState::COMING,
                                  [](const auto& deliverer) { return deliverer->state; });
  Deliverer& deliverer = coming == _deliverers.end() ? Begin() : **coming;
  deliverer.packages.push_back({productId, amount});
}

DeliverySystem::Deliverer& DeliverySystem::Begin() {
  auto idle = std::ranges::find(_deliverers, eDelivererState::IDLE,
                                [](const auto& deliverer) { return deliverer->state; });
  if (idle == _deliverers.end()) {
    _deliverers.push_back(std::make_unique<Deliverer>());
    idle = std::prev(_deliverers.end());
    (*idle)->name = "Lorry " + std::to_string(_deliverers.size());
    Log::Info("#DELIVERY# Created new Deliverer");
  }
  Deliverer& deliverer = **idle;
  if (!deliverer.view) deliverer.view = _views->Spawn();
  deliverer.Enter(eDelivererState::COMING, "Begin");
  if (deliverer.view) deliverer.view->ShowComing(COMING_DURATION);
  // The callback can hold on to this reference: the list stores pointers, so a deliverer stays
  // where it is when others are added.
  deliverer.wait = _tweens->CallAfter(COMING_DURATION, [this, &deliverer] { Arrive(deliverer); });
  return deliverer;
}

void DeliverySystem::Deliverer::Enter(eDelivererState next, const char* event) {
  state = next;
  Log::Info("#DELIVERY# [DelivererView " + name + "] " + event + " -> Enter state " +
            std::string(NameOf(next)));
}

void DeliverySystem::Arrive(Deliverer& deliverer) {
  // It leaves COMING before the commit, so goods added from then on go to another lorry and not
  // onto this one.
  deliverer.Enter(eDelivererState::LEAVING, "Commit");
  if (deliverer.view) deliverer.view->ShowLeaving(LEAVING_DURATION);
  deliverer.wait = _tweens->CallAfter(LEAVING_DURATION, [&deliverer] {
    deliverer.Enter(eDelivererState::IDLE, "Finished");
    if (deliverer.view) deliverer.view->Hide();
  });
  CommitDelivery(std::exchange(deliverer.packages, {}));
}

/// What the warehouse has no room for is lost.
void DeliverySystem::CommitDelivery(const std::vector<PackageModel>& packages) {
  _refused = {};
  auto* warehouse = _zones->FindFirst<zones::WarehouseController>();
  if (!warehouse) Log::Error("#DELIVERY# no warehouse to deliver to");
  for (const PackageModel& package : packages) {
    if (onlyLogs) {
      Log::Info("#DELIVERY# Delivering package: [PackageModel] Contents: " +
                std::to_string(package.Amount) + " " + package.Product + "(s)");
    }
    if (!warehouse || onlyLogs) continue;
    int consumed = warehouse->TryAddAmount(package.Product, package.Amount).AmountConsumed();
    // Of 10 with 7 consumed, 3 are kept as refused. A later package with a remainder overwrites
    // this one.
    if (consumed < package.Amount) _refused = {package.Product, package.Amount - consumed};
    if (consumed < 1) continue;
    _quests->AddQuestStatisticValue("SUPPLIER_" + package.Product, consumed);
    _quests->AddQuestStatisticValue("SUPPLIER_ANY", consumed);
    for (const std::string& name : {std::string("ANY"), package.Product}) {
      _analytics->SendDailyAnalytic(name, {"Suppliers"}, static_cast<float>(consumed));
    }
    Log::Info("#DELIVERY# <b>Delivered</b>: " + std::to_string(consumed) + " uds of " +
              package.Product + ".");
  }
  // Told after each commit, even when nothing was stored because of onlyLogs or a missing
  // warehouse.
  _suppliers->DeliverFinished();
}

std::string DeliverySystem::Refused() const {
  const auto* warehouse = _zones->FindFirst<zones::WarehouseController>();
  // Worked out anew on each call: a remainder of 3 is named while fewer than 3 places are free,
  // and no longer once there is room.
  return warehouse && warehouse->AvailableSpace() < _refused.Amount ? _refused.Product : "";
}

}  // namespace ambervine::production
