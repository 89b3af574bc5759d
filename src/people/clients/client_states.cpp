/*
 * Takes a client through his visit as separate steps of a state machine. A step does its work in
 * OnEnter, OnUpdate or a routine started there, and hands over with Finish or with an event such
 * as "FAIL". The steps share client.Blackboard: the queueing steps put the reception, desk, table
 * or seat in it, the steps at the table read them, and ClientCleanUpState lets go of what is held.
 * An order is built with OnStartedOrder, then MakeOrder, then OnFinishedOrder, and is eaten only
 * after that.
 */
#include "people/clients/client_states.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/behaviour/behaviour_fields.h"
#include "people/cleaning/zone_cleaning_service.h"
#include "people/clients/client_controller.h"
#include "people/clients/client_view.h"
#include "people/clients/clients_services.h"
#include "people/commands/people_animation_use_cases.h"
#include "people/game/ambervine_people_view.h"
#include "shell/bonuses/bonuses_system.h"
#include "shell/utilities/scene_utils.h"
#include "tutorial/tutorial_ports.h"
#include "world/city/city_system.h"
#include "world/city/city_view.h"
#include "zones/commands/zone_use_cases.h"
#include "zones/game/table_seats.h"
#include "zones/room/counter.h"
#include "zones/room/hall.h"
#include "zones/zone/zones_system.h"

namespace ambervine::people {

// For states without fields of their own. WaitOrderOnTableState has one, checkDirtLoopTime, so it
// is described with its field instead.
#define CLIENT_STATE(T)                    \
  RECORD_DESCRIPTION(T) {                  \
    record.DerivesFrom<ClientBaseState>(); \
  }
RECORD_DESCRIPTION(ClientBaseState) {
  record.DerivesFrom<PeopleFSMBaseState>();
}
CLIENT_STATE(ClientArriveState)
CLIENT_STATE(DoClientsHallQueueState)
CLIENT_STATE(DoCounterQueueState)
CLIENT_STATE(OrderCoffeeState)
CLIENT_STATE(SeatState)
CLIENT_STATE(DoClientsOrderState)
CLIENT_STATE(CheckDirtState)
DERIVED_RECORD_FIELDS(WaitOrderOnTableState, ClientBaseState, checkDirtLoopTime)
CLIENT_STATE(ConsumeOrderState)
CLIENT_STATE(ClientCleanUpState)
CLIENT_STATE(GoHomeState)

using zones::CounterZoneController;
using zones::eZoneAttendingState;

// The person is dereferenced untested, so these states can run only on a ClientController.
ClientController& ClientBaseState::Client() const {
  return *Ref<ClientController>(PersonAs<ClientController>());
}

RoutineHandle ClientBaseState::PlayInTurn(std::vector<std::string> animations) {
  ClientController& client = Client();
  const Ref<IPeopleView> view = client.BaseView();
  // The condition holds both references and tests them before use, because the loop goes on after
  // this call has returned. An animation lock or a walk makes it false.
  return StartRoutine(shell::AnimatorUtils::PlayRandomStatesInLoop(
      view->Animator(), std::move(animations), *_random, [client = Ref(client), view] {
        return client && view && !client->IsAnimationLocked() && !view->IsMoving();
      }));
}

RoutineHandle ClientBaseState::PlayWaiting() {
  return PlayInTurn(
      {"wait_01_A", "wait_01_B", "wait_02", "wait_03_A", "wait_03_B", "wait_03_C", "wait_04"});
}

// Looks at the movement in the update, not in OnEnter, so that a walk ordered just after his
// creation is still noticed.
void ClientArriveState::OnUpdate() {
  if (Client().BaseView()->IsMoving()) {
    SendEvent("DRIVE");
  } else {
    Finish();
  }
}

// The reception

void DoClientsHallQueueState::OnEnter() {
  // Cleared at each entry, so that the result of an earlier reception can't count for this one.
  _hasBegun = _isAttended = false;
  StartRoutine(Run());
}

// Called by the enqueue command when his turn comes. Run then looks for the slot that is locked
// here: if no desk is free, nothing is locked, and Run ends in "FAIL".
void DoClientsHallQueueState::AssignDeskToClient() {
  ClientController& client = Client();
  zones::CounterDeskZoneController* desk = client.Blackboard.Reception->GetFirstFreeDeskForClient();
  if (!desk) return;
  client.Blackboard.Desk = desk;
  client.Slot->LockSlot(*desk->ClientSlot());
}

// Polled by Run. True only means that the waiting is over; _isAttended tells whether he was really
// received. Without a desk it is true at once and _isAttended stays false, so Run fails rather
// than waiting for ever.
bool DoClientsHallQueueState::HasAttendingEnded() {
  const ClientController& client = Client();
  const auto& desk = client.Blackboard.Desk;
  if (!desk) return true;
  switch (desk->Attending().GetCurrentState(client.Id())) {
    case eZoneAttendingState::FINISHED:
      _isAttended = true;
      return true;
    case eZoneAttendingState::NONE:  // the waiter may be about to begin
      // NONE has two meanings. Before the attending began, he goes on waiting as long as the desk
      // has a waiter. After it began, NONE means that it was broken off, so the wait ends without
      // success.
      return _hasBegun || !desk->HasWaiter();
    default:
      _hasBegun = true;
      return false;
  }
}

Routine DoClientsHallQueueState::Run() {
  ClientController& client = Client();
  auto* reception = _zones->FindFirst<CounterZoneController>();
  if (!reception) {
    Log::Error("No reception was found");
    co_return;
  }
  // Must be set before the queueing, since AssignDeskToClient asks this reception for a desk. The
  // old desk is cleared so that it can't be taken for a new one.
  client.Blackboard.Reception = reception;
  client.Blackboard.Desk = nullptr;
  co_await Until([this] { return !_flags->HasFlag("LOCK_HALL_CLIENT_GO"); });
  // Priority clients and those teleported to the queue skip the walk to its entry.
  if (!client.IsPriorityClient && !client.IsTeleportedToQueueClient && reception->Queue->View()) {
    co_await client.MoveToPosition(reception->Queue->View()->GetEntryWorldPoint());
  }
  zones::EnqueueCommand enqueue(Ref<zones::IQueueingClient>(client.Queue.get()),
                                Ref(reception->Queue.get()));
  // Set before Execute, because the desk has to be assigned while the command is still running.
  enqueue.OnDequeue = [this] { AssignDeskToClient(); };
  RoutineHandle waiting = PlayWaiting();
  co_await enqueue.Execute();
  waiting.Stop();
  const Ref<zones::SlotController> deskSlot = client.Slot->CurrentLockedSlot();
  // A successful command isn't enough: his turn may have come with no desk free, and then there is
  // no slot to walk to.
  if (enqueue.Result() != shell::eCommandResult::Success || !deskSlot) co_return Fail();

  client.OnExitedQueue();
  co_await client.MoveToSlot(deskSlot);
  if (deskSlot) _animations->PlaySlotAnimationNoWait(client, *deskSlot);
  co_await Until([this] { return !_flags->HasFlag("LOCK_HALL_ATT"); });
  co_await Seconds(0.1);
  // Recorded by type, because the bonuses sum the traits of these employees, and the patience
  // bonus counts "WAITER" alone.
  client.Order->AddAttendingEmployee(client.Blackboard.Desk->AssignedWaiterId(), "BARISTA");
  co_await Until([this] { return HasAttendingEnded(); });
  if (!_isAttended) co_return Fail();

  client.OnAttendedInHall();
  auto reset = _animations->ResetToIdle(client);
  co_await reset->Execute();
  // This routine never sets the table seat itself; it has to be there by the time the reception is
  // over.
  if (!client.Blackboard.TableSlot) co_return Fail();
  co_await client.MoveToSlot(client.Blackboard.TableSlot);
  client.OnReachedTable(true);
  // The desk is told only once he has reached his table, not when the talk ends.
  client.Blackboard.Desk->OnClientHasBeenAttended(client.Id());
  Finish();
}

// A counter that serves on the spot

void DoCounterQueueState::OnEnter() {
  StartRoutine(Run());
}

// Picks a table at random among those with a free seat, then one of its free seats. If there is no
// such table, TableSlot stays as it was, and Run fails if that is null.
void DoCounterQueueState::AssignSeat() {
  ClientController& client = Client();
  auto tables = _zones->Find<zones::TableZoneController>(
      [](const auto& table) { return table.HaveSeatsAvailable(); });
  if (tables.empty()) return Log::Error("Error: Table not available. This should not happen.");
  auto* table = _random->Pick(tables);
  auto seats = table->GetAvailableSlots();
  auto* seat = _random->Pick(seats);
  client.Blackboard.Table = table;
  // A slot that isn't a table seat gives null here, which Run answers with "FAIL".
  client.Blackboard.TableSlot = dynamic_cast<zones::TableSeatSlotController*>(seat);
  seat->Associate(client.Id());
}

Routine DoCounterQueueState::Run() {
  ClientController& client = Client();
  const world::City* city = _cities->CurrentLoadedCity();
  // Without a loaded city or its view there is no entry point, and he joins the queue from where
  // he stands.
  const Ref<SceneObject> entry = city && city->View ? city->View->ClientsEntryPoint : nullptr;
  if (!client.IsPriorityClient && !client.IsTeleportedToQueueClient && entry) {
    co_await client.MoveToPosition(entry->Position());
  }
  auto* counter = _zones->FindFirst<CounterZoneController>();
  if (!counter) {
    Log::Error("No counter was found");
    co_return;
  }
  zones::EnqueueCommand enqueue(Ref<zones::IQueueingClient>(client.Queue.get()),
                                Ref(counter->Queue.get()));
  enqueue.OnDequeue = [this] { AssignSeat(); };
  RoutineHandle waiting = PlayWaiting();
  co_await enqueue.Execute();
  waiting.Stop();
  if (enqueue.Result() != shell::eCommandResult::Success || !client.Blackboard.TableSlot) {
    co_return Fail();
  }
  // The order is only started here; OrderCoffeeState makes and finishes it.
  client.OnStartedOrder();
  Finish();
}

void OrderCoffeeState::OnEnter() {
  StartRoutine(Run());
}

Routine OrderCoffeeState::Run() {
  ClientController& client = Client();
  co_await NextFrame();
  RoutineHandle ordering = PlayInTurn({"speak_01", "speak_02", "speak_03", "speak_04"});
  co_await NextFrame();
  ordering.Stop();
  client.Order->MakeOrder();
  client.OnFinishedOrder();
  _animations->ResetToIdleNoWait(client);
  co_await Seconds(1);
  Finish();
}

// At the table

void SeatState::OnEnter() {
  StartRoutine(Run());
}

Routine SeatState::Run() {
  ClientController& client = Client();
  // A copy of the reference, so that the walk and the animation after it concern the same seat
  // even if the blackboard changes on the way.
  const auto seat = client.Blackboard.TableSlot;
  co_await client.MoveToSlot(seat);
  client.OnReachedTable(true);
  if (seat) _animations->PlaySlotAnimationNoWait(client, *seat);
  Finish();
}

void DoClientsOrderState::OnEnter() {
  StartRoutine(Run());
}

// Waits twice: for the waiter, then for the end of the attending. Seat and table are used
// untested, so both must be set before this state begins.
Routine DoClientsOrderState::Run() {
  ClientController& client = Client();
  const auto& [seat, table, reception, desk] = client.Blackboard;
  _animations->PlaySlotAnimationNoWait(client, *seat);
  co_await Until([&client] {
    const auto& [ownSeat, ownTable, ownReception, ownDesk] = client.Blackboard;
    // FINISHED counts too. If the waiter came and was done between two checks, waiting for his
    // arrival alone would never end.
    return ownSeat->HasWaiterReachedSlot() ||
           ownTable->Attending().GetCurrentState(client.Id()) == eZoneAttendingState::FINISHED;
  });
  // Only now, since the seat's waiter is known for certain once he has come.
  client.Order->AddAttendingEmployee(seat->WaiterID(), "WAITER");
  client.OnStartedOrder();
  co_await Until([&client] {
    return client.Blackboard.Table->Attending().GetCurrentState(client.Id()) ==
           eZoneAttendingState::FINISHED;
  });
  client.Order->MakeOrder();
  client.OnFinishedOrder();
  table->OnClientHasFinishedOrdering(client.Id());
  Finish();
}

void CheckDirtState::OnEnter() {
  ClientController& client = Client();
  if (client.Blackboard.TableSlot) {
    client.OnDirtChecked(_cleaning->IsElementDirty(client.Blackboard.TableSlot->ID));
  }
  Finish();
}

void WaitOrderOnTableState::OnEnter() {
  PlayInTurn({"anim_sit_basic", "anim_sit_nervos", "anim_sit_bored"});
  StartRoutine(CheckDirt());
}

// Checks at once, then after each pause: with a loop time of 2, at 0, 2 and 4 seconds. It never
// calls Finish, and without a seat it ends at once while the state goes on.
Routine WaitOrderOnTableState::CheckDirt() {
  ClientController& client = Client();
  const auto seat = client.Blackboard.TableSlot;
  while (seat) {
    client.OnDirtChecked(_cleaning->IsElementDirty(seat->ID));
    co_await Seconds(static_cast<double>(Get(checkDirtLoopTime)));
  }
}

namespace {

/// Read at every tick.
class ClientConsumeOrderSpeedFactorService final : public zones::ITimedJobSpeedFactorService {
 public:
  explicit ClientConsumeOrderSpeedFactorService(const shell::IBonusesSystem& bonuses)
      : _bonuses(bonuses) {}
  float GetSpeedFactor() const override {
    // The bonus is a fraction on top of 1: 0.25 gives a factor of 1.25, and no bonus gives 1.
    return 1 + _bonuses.GetGlobalBonus("CLIENTS_CONSUME_SPEED");
  }

 private:
  // Only a reference, so the bonuses system must outlive the job that holds this service.
  const shell::IBonusesSystem& _bonuses;
};

}  // namespace

void ConsumeOrderState::OnEnter() {
  StartRoutine(Run());
}

Routine ConsumeOrderState::Run() {
  ClientController& client = Client();
  co_await Until([this] { return !_flags->HasFlag("LOCK_CLIENT_CONSUME"); });
  RoutineHandle eating = PlayInTurn({"anim_sit_eat"});
  // The base time and the time of his order are added: 5 and 10 make a job of 15, before the speed
  // factor has its say.
  auto job = _jobs->DoTimedJob(
      _dataProvider->GetConsumeOrderBaseTime() + client.Order->GetTimeToConsumeOrder(),
      client.AmbervineView()->AlertsPivot()->Position(),
      std::make_shared<ClientConsumeOrderSpeedFactorService>(*_bonuses));
  co_await job->Execute();
  _events->SendEvent("ClientOrderConsumed");
  eating.Stop();
  client.OnConsumedProducts();

  const auto& [seat, table, reception, desk] = client.Blackboard;
  // Until this tutorial is completed, the seat is always left dirty, whatever chance would have
  // made of it.
  if (seat && table && !_tutorials->IsCompleted("NEW_TUT_INITIAL_1")) {
    table->Cleaning->ForceSetDirty(seat->ID);
  }
  if (client.Patience->IsHappy()) {
    if (auto view = client.ClientView()) view->ShowHappyIndicator(true);
    auto happy = _animations->PlayAnimation(client, "anim_sit_happy", false);
    co_await happy->Execute();
    // The view is fetched again, because it may have gone while the animation played.
    if (auto view = client.ClientView()) view->ShowHappyIndicator(false);
  }
  co_await Seconds(0.5);
  const auto* view = seat ? dynamic_cast<const zones::SlotView*>(seat->View().Get()) : nullptr;
  if (view && view->remotePoint) {
    const Transform place = view->remotePoint->World();
    // He is put at the remote point before the slot is freed, so that he is off the seat when
    // somebody else may take it.
    client.Navigation->Teleport(place.position, place.rotation);
  }
  client.Slot->FreeCurrentSlot();
  Finish();
}

// The end

void ClientCleanUpState::OnEnter() {
  // Can follow a failure at nearly any point, so what he may not have is tested first: a client
  // who failed in the queue has no table, for example.
  ClientController& client = Client();
  client.Storage->TransferOps.CancelAllPendingTransfers();
  const auto queueState = client.Queue->State();
  // The queue is left by force only if he is still waiting in it; otherwise there is nothing to
  // leave.
  if (client.State() == eClientState::WAITING_QUEUE &&
      (queueState == zones::eClientQueueSubControllerState::QUEUE_TIMEOUT ||
       queueState == zones::eClientQueueSubControllerState::PENDING)) {
    client.Queue->ForceExitQueue();
  }
  client.Slot->FreeCurrentSlot();
  // Bound by reference, so the assignments below clear the blackboard itself. The desk and the
  // table must be told before that.
  auto& [seat, table, reception, desk] = client.Blackboard;
  if (desk) desk->OnClientHasBeenAttended(client.Id());
  if (table) table->OnClientHasFinishedOrdering(client.Id());
  // The seat may belong to another client by now; the id keeps him from freeing it under that one.
  if (seat && seat->PersonId() == client.Id()) seat->Free();
  table = nullptr;
  seat = nullptr;
  reception = nullptr;
  client.Order->ClearOrder();
  client.HideNumbers();
  if (auto view = client.ClientView()) view->SetPlace(nullptr);
  Finish();
}

void GoHomeState::OnEnter() {
  StartRoutine(Run());
}

Routine GoHomeState::Run() {
  ClientController& client = Client();
  auto reset = _animations->ResetToIdle(client);
  co_await reset->Execute();
  // Whoever came by car walks back to it, the others to the spawn point.
  const Vector3 home = client.Car() ? client.Car()->WalkPoint() : _clients->SpawnPoint();
  co_await client.MoveToPosition(home);
  // Asked again after the walk, since the car may have gone meanwhile.
  if (client.Car()) client.Car()->ReEnterPassenger(client);
  _clients->RemoveClient(client);
  Finish();
}

}  // namespace ambervine::people
