#pragma once

#include <memory>
#include <string>

#include "people/clients/client_order.h"
#include "people/clients/client_patience.h"
#include "people/clients/client_queue.h"
#include "people/clients/clients_system.h"
#include "people/game/ambervine_people_controller.h"
#include "people/game/held_items.h"
#include "people/game/people_fx.h"
#include "zones/storage/storage_container.h"

namespace ambervine::zones {
class CounterDeskZoneController;
class CounterZoneController;
class ITransferContainerSystem;
class TableSeatSlotController;
class TableZoneController;
}  // namespace ambervine::zones

namespace ambervine {
class ModelMaker;
}
namespace ambervine::world {
class IStorageVisualsSystem;
}

namespace ambervine::people {

class ClientView;
class ClientsDataProvider;
class ClientsEventsEmitter;
class PeopleMovementUseCases;

/// The car that a client came with, and goes home with.
class IParkingElement {
 public:
  virtual ~IParkingElement() = default;
  /// Where one stands to get in.
  virtual Vector3 WalkPoint() const = 0;
  virtual void ReEnterPassenger(ClientController& client) = 0;
};

/// A guest: he queues, is received at a desk, sits down, orders, waits, eats, pays and leaves. What
/// he ordered is carried into his own storage.
class ClientController final : public AmbervinePeopleController,
                               public zones::IStorageDataProvider,
                               public zones::IStorageEventsListener {
 public:
  static constexpr float NEVER = 2147483648.0f;  // seconds

  /// What of the dining room is his at present.
  struct FsmBlackboard {
    Ref<zones::TableSeatSlotController> TableSlot;
    Ref<zones::TableZoneController> Table;
    Ref<zones::CounterZoneController> Reception;
    Ref<zones::CounterDeskZoneController> Desk;
  };

  explicit ClientController(std::unique_ptr<PeopleModel> model);
  ~ClientController() override;

  FsmBlackboard Blackboard;
  bool IsPriorityClient = false;           // pushes others out of a full line
  bool IsTeleportedToQueueClient = false;  // joins the line without a walk

  // Null before `Initialize`.
  std::unique_ptr<ClientOrderSubController> Order;
  std::unique_ptr<ClientPatienceSubController> Patience;
  std::unique_ptr<ClientQueueSubController> Queue;
  std::unique_ptr<zones::StorageContainer> Storage;

  eClientState State() const { return _state; }
  void SetState(eClientState state) { _state = state; }
  /// Seconds that he has waited for what he ordered.
  float TimeWaiting() const { return _timeWaiting; }
  /// None out of the world.
  Ref<people::ClientView> ClientView() const;
  Vector3 Position() const;

  // His way through the dining room, as the others hear of it.
  void OnJoinedQueue() { _state = eClientState::WAITING_QUEUE; }
  void OnExitedQueue() { _state = eClientState::ATTENDED_IN_HALL; }
  void OnAttendedInHall();
  /// Idle waiters look up when `emit` is true.
  void OnReachedTable(bool emit);
  void OnStartedOrder() { _state = eClientState::MAKING_ORDER; }
  void OnFinishedOrder();
  void OnDirtChecked(bool isDirty);
  void OnConsumedProducts();
  void OnClientLeaves();
  void TryToSetSlotDirty();

  // What his order tells.
  void OnOrderCreated();
  void OnOrderUpdated();
  void OnOrderCanceled();

  /// Seconds that he stands in line at most.
  float GetQueueTimeOut() const;
  void UpdateMovementSpeed();
  /// While this holds he doesn't begin to walk.
  bool IsAnimationLocked() const { return _isAnimationLocked; }
  Routine LockMovementAndPlayAnimation(std::string animationName, float duration);
  /// Who finds no way is put there, so that nobody waits for him for ever.
  Routine MoveToSlot(Ref<zones::SlotController> slot);
  Routine MoveToPosition(Vector3 position);
  void TeleportToSlot(zones::SlotController& slot);

  // Over his head.
  void ShowStateBubble(world::eBubbleAlert alert);
  void PlayMoneyFx(int amount);
  void PlayTipFx(int amount);
  void ShowNumbers();
  void HideNumbers();
  void RefreshNumbersData();
  /// The dishes on the table before him.
  void RefreshStorageVisual(int amount);

  void SetVehicleData(IParkingElement& car) { _car = Ref(&car); }
  const Ref<IParkingElement>& Car() const { return _car; }

  zones::StorageOwnership Ownership() const override;
  int GetGlobalStorageCapacity() const override;
  int GetStorageCapacity(const std::string& itemId, const zones::StorageContainer&) const override;
  /// Only while something that he ordered is missing.
  bool IsStorageAvailable() const override;
  Ref<SceneObject> GetStorageBindingPoint(const zones::StorageContainer&) const override;
  void OnAmountAdded(zones::StorageContainer& container, const std::string& itemId,
                     int amount) override;
  void OnAmountRemoved(zones::StorageContainer& container, const std::string& itemId,
                       int amount) override;
  void OnContainerChanged(zones::StorageContainer&) override { RefreshNumbersData(); }

 protected:
  void TickInternal(float deltaTime) override;
  void InitializeInternal() override;
  void DisposeInternal() override;
  void SpawnInWorldInternal() override;
  void DespawnFromWorldInternal() override;

 private:
  void DespawnAlert();
  void PlayFx(IPeopleFxPool& pool, Ref<IPeopleFx>& fx, int amount);
  void ShowDishes(const Ref<SceneObject>& look);
  Routine EndWaiting();

  Inject<zones::ITransferContainerSystem> _containersSystem;
  Inject<ClientsDataProvider> _dataProvider;
  Inject<ClientsEventsEmitter> _eventsEmitter;
  Inject<tutorial::ITutorialProgressService> _tutorials;
  Inject<PeopleMovementUseCases> _movement;
  Inject<IPeopleFxPool> _moneyFxPool{"money"}, _tipFxPool{"tip"};
  Inject<world::IAlertBubbleViewPool> _alertBubblesPool;
  Inject<world::IStorageVisualsSystem> _storageVisuals;
  Inject<ModelMaker> _maker;
  HeldItems _heldItems;
  Factory<ClientOrderSubController> _orderFactory;
  Factory<ClientPatienceSubController> _patienceFactory;

  mutable Ref<people::ClientView> _clientView;  // once it was asked for
  Ref<IPeopleFx> _moneyFx, _tipFx;
  Ref<world::IAlertBubbleView> _alertBubble;
  Ref<IParkingElement> _car;
  eClientState _state = eClientState::IDLE;
  float _timeWaiting = 0;
  int _storageVisual = -1;
  bool _isAnimationLocked = false;
  bool _isShowingNumbers = false;
};

}  // namespace ambervine::people
