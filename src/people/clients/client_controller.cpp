/*
 * Leads one client through the dining room: he is attended, sits down, orders, waits for his
 * products, consumes them and leaves. The methods for these steps set `_state` and tell the events
 * emitter. What arrives in his storage goes through `OnAmountAdded` to `Order`; `OnOrderUpdated`
 * then brings the numbers and the dishes up to date, and starts `EndWaiting` once nothing is
 * pending. Bubbles, effects and dishes are made when first needed and are given back when he
 * leaves the world.
 */
#include "people/clients/client_controller.h"

#include "engine/animation/animator.h"
#include "engine/base/log.h"
#include "engine/scenery/model_maker.h"
#include "engine/scenery/thing.h"
#include "people/clients/client_view.h"
#include "people/clients/clients_services.h"
#include "people/commands/people_movement_use_cases.h"
#include "people/game/ambervine_people_view.h"
#include "shell/walk/unit_walk_controller.h"
#include "tutorial/tutorial_ports.h"
#include "world/world_ports.h"
#include "zones/game/table_seats.h"
#include "zones/room/counter.h"
#include "zones/room/hall.h"
#include "zones/storage/transfer_container_system.h"

namespace ambervine::people {

ClientController::ClientController(std::unique_ptr<PeopleModel> model)
    : AmbervinePeopleController(std::move(model)) {}
ClientController::~ClientController() = default;

Ref<people::ClientView> ClientController::ClientView() const {
  // A client without a body has no view, even if `_clientView` still holds the last one.
  if (!BaseView()) return nullptr;
  if (!_clientView) {
    const AmbervinePeopleView* view = AmbervineView();
    _clientView = view ? view->Object().Get<people::ClientView>() : nullptr;
  }
  return _clientView;
}

Vector3 ClientController::Position() const {
  return BaseView() ? BaseView()->Position() : Vector3(0);
}

// His life

void ClientController::InitializeInternal() {
  AmbervinePeopleController::InitializeInternal();
  Storage = _containersSystem->Create(zones::eStorageContainerType::Input, *this, this);
  Order = _orderFactory.Create(*this);
  Patience = _patienceFactory.Create(*this);
  Patience->Initialize();
  Queue = std::make_unique<ClientQueueSubController>(*this);
}

void ClientController::SpawnInWorldInternal() {
  // He may get another body this time, so the view found on the last one is forgotten first.
  _clientView = nullptr;
  AmbervinePeopleController::SpawnInWorldInternal();
  AmbervinePeopleView* view = AmbervineView();
  if (!view) return;
  UpdateMovementSpeed();
  view->Object().SetName("CLIENT");
  if (!ClientView()) people::ClientView::AddTo(view->Object());  // views are used again
  ClientView()->Hide();
  Navigation->Teleport(_dataProvider->SpawnPoint(), Quaternion(1, 0, 0, 0));
}

void ClientController::TickInternal(float deltaTime) {
  AmbervinePeopleController::TickInternal(deltaTime);
  // Counts only while he waits for his products; `OnReachedTable` and `OnFinishedOrder` set it
  // back to 0.
  if (_state == eClientState::WAITING_PRODUCTS) _timeWaiting += deltaTime;
  Patience->Tick(deltaTime);
}

void ClientController::DespawnFromWorldInternal() {
  // The base's part comes last, since `ClientView` answers null once there is no base view.
  if (Ref<people::ClientView> view = ClientView()) view->Hide();
  RefreshStorageVisual(0);
  DespawnAlert();
  if (_moneyFx) _moneyFxPool->Despawn(std::exchange(_moneyFx, nullptr));
  if (_tipFx) _tipFxPool->Despawn(std::exchange(_tipFx, nullptr));
  // `LockMovementAndPlayAnimation` opens the lock only after its wait; were it cut off there,
  // `MoveToSlot` would wait for good.
  _isAnimationLocked = false;
  AmbervinePeopleController::DespawnFromWorldInternal();
}

void ClientController::DisposeInternal() {
  Storage.reset();
  AmbervinePeopleController::DisposeInternal();
}

void ClientController::UpdateMovementSpeed() {
  if (BaseView()) BaseView()->SetSpeed(_dataProvider->GetClientsMovementSpeed());
}

// His way through the dining room

float ClientController::GetQueueTimeOut() const {
  // Without a reception, or before the restaurant has opened, his time in the queue has no end.
  if (!Blackboard.Reception || !_tutorials->HasRestaurantOpened()) return NEVER;
  return Blackboard.Reception->GetQueueWaitTime();
}

void ClientController::OnAttendedInHall() {
  _eventsEmitter->OnClientAttendedInHall(*this);
  _state = eClientState::HEADING_TO_TABLE;
}

void ClientController::OnReachedTable(bool emit) {
  _state = eClientState::WAITING_ORDER;
  _timeWaiting = 0;
  const zones::AmbervineZoneView* table =
      Blackboard.Table ? Blackboard.Table->AmbervineView() : nullptr;
  if (Ref<people::ClientView> view = ClientView(); view && table) view->SetPlace(table->Object());
  // Without `emit` he is just put in this state, and nobody hears that he sat down.
  if (emit) _eventsEmitter->OnClientSitDown(*this);
}

void ClientController::OnFinishedOrder() {
  // Told before the state changes, so `IsStorageAvailable` is still false while the listeners run.
  _eventsEmitter->OnClientHasMadeOrder(*this);
  _state = eClientState::WAITING_PRODUCTS;
  _timeWaiting = 0;
}

void ClientController::OnDirtChecked(bool isDirty) {
  if (isDirty) ShowStateBubble(world::eBubbleAlert::DIRTY);
}

void ClientController::TryToSetSlotDirty() {
  if (Blackboard.Table && Blackboard.TableSlot) {
    Blackboard.Table->TrySetDirty(Blackboard.TableSlot->ID);
  }
}

void ClientController::OnConsumedProducts() {
  _eventsEmitter->OnClientConsumedProducts(*this);  // before the payment: it looks at the order
  TryToSetSlotDirty();
  _state = eClientState::LEAVING;
  RefreshStorageVisual(0);
  Order->Pay();
  OnClientLeaves();
}

void ClientController::OnClientLeaves() {
  // `EndWaiting` completes the order as well, so `Complete` can be called twice for one client.
  Order->Complete();
  Patience->HidePatience();
}

// His order

void ClientController::OnOrderCreated() {
  if (Ref<people::ClientView> view = ClientView()) view->ShowOrder(*Order->ClientOrder());
  Patience->OnOrderCreated();
}

void ClientController::OnOrderUpdated() {
  RefreshNumbersData();
  RefreshStorageVisual(Storage->RawData.SharedAmount());
  // With products still to come, only the numbers and dishes change.
  if (Order->HasPendingProducts()) return;
  Ref<people::ClientView> view = ClientView();
  if (view) view->StartRoutine(EndWaiting());
}

Routine ClientController::EndWaiting() {
  // Leaves the full count to be seen for a while before it goes.
  co_await Seconds(ClientView()->showNumbersDelay);
  HideNumbers();
  SendEvent("END_WAITING");
  Order->Complete();
  _eventsEmitter->OnClientServedOnTable(*this);
}

void ClientController::OnOrderCanceled() {
  _eventsEmitter->OnClientOrderCanceled(*this);
}

// Walking

Routine ClientController::LockMovementAndPlayAnimation(std::string animationName, float duration) {
  Ref<IPeopleView> view = BaseView();
  if (!view) co_return;
  // Remembered, so that one who stood still isn't set moving afterwards.
  const bool wasMoving = view->IsMoving();
  if (view->Walk()) view->Walk()->Pause();
  if (wasMoving) view->SetIsMoving(false);
  if (view->Animator()) view->Animator()->CrossFade(animationName, 0.2f);
  _isAnimationLocked = true;
  co_await Seconds(duration);
  // The body may have gone during the wait, so the view is tested again.
  if (view && view->Walk()) view->Walk()->Resume();
  if (view && wasMoving) view->SetIsMoving(true);
  _isAnimationLocked = false;
}

Routine ClientController::MoveToSlot(Ref<zones::SlotController> slot) {
  co_await Until([this] { return !_isAnimationLocked; });
  // The slot may have gone while the animation ran.
  if (!slot) co_return;
  auto command = _movement->MoveToSlot(*this, *slot, true);
  co_await command->Execute();
  // A walk that fails still ends in the slot, if that has a view: he is put there, and
  // `TeleportToSlot` reports his arrival to it.
  if (command->Result() != shell::eCommandResult::Success && slot) TeleportToSlot(*slot);
}

Routine ClientController::MoveToPosition(Vector3 position) {
  co_await Until([this] { return !_isAnimationLocked; });
  auto command =
      _movement->MoveToPosition(*this, position, position, Quaternion(1, 0, 0, 0), false);
  // Unlike in `MoveToSlot`, a walk that fails is left as it is.
  co_await command->Execute();
}

void ClientController::TeleportToSlot(zones::SlotController& slot) {
  if (!slot.View()) return;
  Navigation->Teleport(slot.View()->Position(), slot.View()->Rotation());
  slot.OnPersonReachesSlot();
}

// Over his head

void ClientController::ShowStateBubble(world::eBubbleAlert alert) {
  const AmbervinePeopleView* view = AmbervineView();
  if (!view) return;
  // A bubble that is still up is used again for the new alert.
  if (!_alertBubble) {
    _alertBubble = _alertBubblesPool->Spawn();
    if (!_alertBubble) return;
    _alertBubble->BindView(view->AlertsPivot());
  }
  // The callback may come after he has gone, so it holds a `Ref` and tests it.
  _alertBubble->ShowOneShotAsync(alert, [client = Ref(this)](world::IAlertBubbleView&) {
    if (client) client->DespawnAlert();
  });
}

void ClientController::DespawnAlert() {
  if (_alertBubble) _alertBubblesPool->Despawn(std::exchange(_alertBubble, nullptr));
}

void ClientController::PlayFx(IPeopleFxPool& pool, Ref<IPeopleFx>& fx, int amount) {
  const AmbervinePeopleView* view = AmbervineView();
  if (!view) return;
  // `fx` is the caller's member, so the effect is kept for the next payment and given back in
  // `DespawnFromWorldInternal`.
  if (!fx) fx = pool.Spawn();
  if (!fx) return;
  fx->Bind(view->AlertsPivot());
  fx->Show(amount, nullptr);
}

void ClientController::PlayMoneyFx(int amount) {
  PlayFx(*_moneyFxPool, _moneyFx, amount);
}

void ClientController::PlayTipFx(int amount) {
  PlayFx(*_tipFxPool, _tipFx, amount);
}

void ClientController::ShowNumbers() {
  _isShowingNumbers = true;
  RefreshNumbersData();
}

void ClientController::HideNumbers() {
  _isShowingNumbers = false;
  if (Ref<people::ClientView> view = ClientView()) {
    view->HideNumbers();
    view->HideOrder();
  }
}

void ClientController::RefreshNumbersData() {
  Ref<people::ClientView> view = ClientView();
  if (!_isShowingNumbers || !view) return;
  const int total = GetGlobalStorageCapacity();
  // Received of ordered: with 5 ordered and 2 pending, this shows 3 of 5.
  view->ShowNumbers(total - Order->PendingAmount(), total);
}

void ClientController::RefreshStorageVisual(int amount) {
  constexpr const char* CLIENT_ORDER_VISUAL_TYPE = "TABLE";
  Ref<zones::TableSeatSlotView> seat =
      Blackboard.TableSlot ? Blackboard.TableSlot->SeatView() : nullptr;
  // -1 stands for no visual. One is made at the first amount above 0, and only at a seat; an
  // amount of 0 removes it and brings the -1 back, so that the next can be made.
  if (_storageVisual == -1 && amount > 0 && seat) {
    _storageVisual = _storageVisuals->Create(seat->StorageVisualParent, "default");
  }
  if (_storageVisual == -1) return;
  if (amount > 0) {
    ShowDishes(
        _storageVisuals->RefreshStorageVisual(_storageVisual, CLIENT_ORDER_VISUAL_TYPE, amount));
  } else {
    _storageVisuals->Remove(std::exchange(_storageVisual, -1));
  }
}

/// The look says where dishes stand; which ones they are is up to what he has got.
void ClientController::ShowDishes(const Ref<SceneObject>& look) {
  if (!look) return;
  const auto places = look->GetAllInChildren<Thing>();
  // `places[i]` below relies on there being no more icons than places, whose number goes in here.
  const auto icons = _heldItems.InSight(Storage->RawData, static_cast<int>(places.size()));
  for (std::size_t i = 0; i < icons.size(); ++i) {
    // A place keeps its model when no dish can be made.
    if (auto dish = _maker->MakeProp(icons[i])) places[i]->model = std::move(dish);
  }
}

// His storage

zones::StorageOwnership ClientController::Ownership() const {
  return {std::to_string(Id()), zones::StorageOwnership::PEOPLE};
}

int ClientController::GetGlobalStorageCapacity() const {
  // `Order` is still null while `InitializeInternal` creates the storage, and later it may have no
  // client order yet; both give 0.
  const ClientOrder* order = Order ? Order->ClientOrder() : nullptr;
  return order ? order->TotalAmount() : 0;
}

int ClientController::GetStorageCapacity(const std::string& itemId,
                                         const zones::StorageContainer&) const {
  const ClientOrder* order = Order ? Order->ClientOrder() : nullptr;
  const ClientOrderProduct* product = order ? order->GetProduct(itemId) : nullptr;
  // What he didn't order gets a capacity of 0.
  return product ? product->amount : 0;
}

bool ClientController::IsStorageAvailable() const {
  // Closed as soon as nothing is pending, even before the state changes.
  return _state == eClientState::WAITING_PRODUCTS && Order->HasPendingProducts();
}

Ref<SceneObject> ClientController::GetStorageBindingPoint(const zones::StorageContainer&) const {
  Ref<people::ClientView> view = ClientView();
  return view ? view->NumbersPivot() : nullptr;
}

void ClientController::OnAmountAdded(zones::StorageContainer&, const std::string& itemId,
                                     int amount) {
  Order->ReceiveProduct(itemId, amount);
}

void ClientController::OnAmountRemoved(zones::StorageContainer&, const std::string&, int) {
  Log::Error("Error: Client items should not be removed");
}

}  // namespace ambervine::people
