/*
 * Runs a counter whose desks are child zones, each bringing one waiter and one client together
 * over a timed job. The counter builds its desks, ticks the queue and answers which desk a waiter
 * or client may take, weighing the queue against the seats in the hall. A desk reads its people
 * from two slots, and `StartAttending` hands them to its attending records. The job then reports
 * back through the `OnJob...` methods, which update the record before telling the listener; a
 * finished job sends the client on to a seat.
 */
#include "zones/room/counter.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/game/zone_attributes.h"
#include "zones/game/zone_job.h"
#include "zones/room/hall.h"
#include "zones/room/room_services.h"
#include "zones/slots/zone_slots_sub_controller.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

/// A counter's speed, and that of whoever stands behind the desk.
class CounterAttendingTimedJobSpeedFactorService final : public ITimedJobSpeedFactorService {
 public:
  CounterAttendingTimedJobSpeedFactorService(const CounterZoneController& zone,
                                             const CounterDeskZoneController& desk)
      : _zone(&zone), _desk(&desk) {}
  float GetSpeedFactor() const override {
    // Either may vanish while the job still holds this service; the job then runs at plain speed.
    if (!_zone || !_desk) return 1;
    const ZoneProgressAttributesSubController& attributes = *_zone->Attributes;
    // Bonuses are added up, not multiplied: 0.2, 0.1, 0 and 0.05 give 1.35. The waiter is looked
    // up at each call, so the factor follows whoever stands at the desk now.
    return 1 + attributes.GetAttributePlusBonus(RoomBonusesConstants::ATTENDING_SPEED_BONUS) +
           attributes.GetAttributePlusBonus(RoomBonusesConstants::GLOBAL_ZONE_WORK_SPEED_BONUS) +
           attributes.GetAttributePlusBonus(RoomBonusesConstants::GLOBAL_ZONE_JOB_SPEED_BONUS) +
           _bonusService->GetAttendingBonusForEmployee(_desk->AssignedWaiterId());
  }

 private:
  Inject<ICounterBonusService> _bonusService;
  Ref<const CounterZoneController> _zone;
  Ref<const CounterDeskZoneController> _desk;
};

// The counter

CounterZoneController::CounterZoneController(std::unique_ptr<ZoneModel> model)
    : EmployeeZoneController(std::move(model)) {}
CounterZoneController::~CounterZoneController() = default;

void CounterZoneController::Initialize() {
  EmployeeZoneController::Initialize();
  // Binding a view and `SlowerTick` use the queue without a check, so neither may come before
  // this.
  Queue = std::make_unique<ZoneQueueSubController>(*this, *this);
}

void CounterZoneController::Dispose() {
  EmployeeZoneController::Dispose();
  _hall = nullptr;
  _desks.clear();
}

void CounterZoneController::BindViewInternal(const Ref<IZoneView>& view) {
  EmployeeZoneController::BindViewInternal(view);
  const AmbervineZoneView* counterView = AmbervineView();
  if (!counterView) return;
  if (!counterView->hasQueue) Log::Error("All counter view should have a valid Queue");
  Queue->BindView(*counterView, true);
}

void CounterZoneController::UnbindViewInternal() {
  EmployeeZoneController::UnbindViewInternal();
  Queue->UnbindView();
}

void CounterZoneController::RefreshZoneLogicInternal() {
  EmployeeZoneController::RefreshZoneLogicInternal();
  UpdateDesks();
}

void CounterZoneController::SlowerTick(float accumulatedTime) {
  EmployeeZoneController::SlowerTick(accumulatedTime);
  // Tried before the waiting times grow, so that somebody who can be served now isn't timed out
  // first.
  Queue->TryToDequeue();
  Queue->Tick(accumulatedTime);
}

ClientsHallZoneController* CounterZoneController::Hall() const {
  // Looked up on first use and kept. While there is no hall, the search is repeated at each call
  // and the answer is null.
  if (!_hall) {
    _hall = _zonesSystem->FindFirst<ClientsHallZoneController>();
  }
  return _hall.Get();
}

float CounterZoneController::GetQueueWaitTime() const {
  return Attributes->GetAttributePlusBonus(RoomBonusesConstants::QUEUE_DURATION_BONUS);
}

float CounterZoneController::GetBaseOrderTimeDuration() const {
  return Attributes->GetAttributePlusBonus(ATTENDING_DURATION_ATTRIBUTE_ID);
}

int CounterZoneController::GetTotalAvailableDesks() const {
  // The fraction is cut off: 2.9 means two desks.
  return static_cast<int>(Attributes->GetAttributePlusBonus(DESKS_AMOUNT_ATTRIBUTE_ID));
}

int CounterZoneController::GetCurrentQueueCapacity() const {
  return static_cast<int>(Attributes->GetAttributePlusBonus(QUEUE_SPOTS_ATTRIBUTE_ID));
}

// Desks

void CounterZoneController::UpdateDesks() {
  _desks = Hierarchy->FindAll<CounterDeskZoneController>();
  // A fixed order makes the same desks come first each time: with an amount of 3 and five desks,
  // the three lowest ids are built. `GetFirstFreeDeskForClient` relies on it too.
  std::sort(_desks.begin(), _desks.end(),
            [](const auto* a, const auto* b) { return a->Model().id < b->Model().id; });
  const auto desks = _desks;  // building one may come back here
  const int amount = std::min(GetTotalAvailableDesks(), static_cast<int>(desks.size()));
  for (int i = 0; i < amount; ++i) {
    // Desks that are built or under way are passed over, so repeated refreshes don't level them
    // further. Desks beyond the amount are left as they are.
    if (desks[i]->Model().level < 1 && !desks[i]->IsNextLevelBegun()) {
      desks[i]->Build->LevelUp(false);
    }
  }
}

CounterDeskZoneController* CounterZoneController::GetFirstFreeDeskForWaiter() const {
  // Counts the clients in the queue that no idle waiter will take. With two in the queue and one
  // waiter idle at a desk, one is left, so another waiter is worth sending.
  int waiting = Queue->Length();
  std::vector<CounterDeskZoneController*> free, paused;
  for (CounterDeskZoneController* desk : _desks) {
    if (!desk->IsBuilt()) continue;
    if (desk->HasWaiter()) {
      if (!desk->HasClient()) --waiting;  // he takes the next one
    } else if (!desk->HasClient()) {
      free.push_back(desk);
    } else if (desk->Attending().GetCurrentState(ZoneAttendingSubController::NO_PEOPLE_ID) ==
               eZoneAttendingState::PAUSED) {
      // The state was asked for with `NO_PEOPLE_ID` because `OnJobPaused` clears the waiter in the
      // record. A client without a waiter in another state, such as FINISHED, doesn't call for
      // one.
      paused.push_back(desk);
    }
  }
  // Interrupted clients go before new ones: a free desk is offered only when no desk is paused.
  const auto& choice = paused.empty() ? free : paused;
  if (std::ssize(paused) + waiting < 1 || choice.empty()) return nullptr;
  // Despite the method's name the desk is drawn at random among the candidates.
  return _random->Pick(choice);
}

CounterDeskZoneController* CounterZoneController::GetFirstFreeDeskForClient() const {
  // The waiter must be there already; a desk with neither waiter nor client is no place for a
  // client yet.
  auto found = std::find_if(_desks.begin(), _desks.end(), [](const auto* desk) {
    return desk->IsBuilt() && !desk->HasClient() && desk->HasWaiter();
  });
  return found == _desks.end() ? nullptr : *found;
}

bool CounterZoneController::IsAnyClientPaused() const {
  return std::any_of(_desks.begin(), _desks.end(),
                     [](const auto* desk) { return desk->IsBuilt() && desk->IsClientPaused(); });
}

bool CounterZoneController::CanSeatAdditionalClient() const {
  const ClientsHallZoneController* hall = Hall();
  // Seats are reckoned ahead, less those that clients at the desks will need. Take 3 seats, 2 in
  // the queue, one idle waiter, one client being served and one paused without a waiter: waiting
  // is 2 - 1 + 1 = 2 and seats 3 - 1 - 1 = 1, so the answer is yes. With 2 seats it would be no.
  int seats = hall ? hall->GetAvailableSeats() : 0;
  if (seats == 0) return false;
  int waiting = Queue->Length();
  for (const CounterDeskZoneController* desk : _desks) {
    if (!desk->IsBuilt()) continue;
    if (!desk->HasClient()) {
      if (!desk->HasWaiter()) continue;
      // The idle waiter will draw the next client from the queue, who then needs a seat.
      --waiting;
      --seats;
      continue;
    }
    switch (desk->Attending().GetCurrentState(desk->AssignedClientId())) {
      // NONE is a client who stands at the desk before his job has begun; he will want a seat as
      // well.
      case eZoneAttendingState::NONE:
      case eZoneAttendingState::BEING_ATTENDED:
      case eZoneAttendingState::FINISHED:
        --seats;
        break;
      case eZoneAttendingState::PAUSED:
        // With a waiter back at the desk the job is about to go on, so the seat is spoken for;
        // without one the client still waits like those in the queue.
        if (desk->HasWaiter()) {
          --seats;
        } else {
          ++waiting;
        }
        break;
      default:
        break;
    }
  }
  return waiting > 0 && seats > 0;
}

bool CounterZoneController::ArePeopleWaitingToBeAttended() const {
  return (CanAttendNewQueueClient() || IsAnyClientPaused()) && CanSeatAdditionalClient();
}

bool CounterZoneController::ShouldDequeue() const {
  return Queue->Length() > 0 && std::any_of(_desks.begin(), _desks.end(), [](const auto* desk) {
           // Asks the slots themselves: a waiter who is assigned but whose slot doesn't answer
           // `CanStartUsing` calls nobody forward. A desk that lacks either slot is skipped.
           const SlotController *client = desk->ClientSlot(), *waiter = desk->WaiterSlot();
           return client && client->IsFree() && waiter && !waiter->IsFree() &&
                  waiter->CanStartUsing();
         });
}

void CounterZoneController::OnEmployeeFreeFromZone(int employeeId) {
  EmployeeZoneController::OnEmployeeFreeFromZone(employeeId);
  // All desks are told, since each one acts only on an id that it finds in its own records or
  // slot.
  for (CounterDeskZoneController* desk : _desks) desk->OnWaiterHasLeft(employeeId);
}

// A desk

CounterZoneController* CounterDeskZoneController::Counter() const {
  // Null when the parent is no counter; `StartAttending` then does nothing.
  return dynamic_cast<CounterZoneController*>(Hierarchy->ParentZone());
}

SlotController* CounterDeskZoneController::FindSlot(Ref<SlotController>& known, int type) const {
  // The random choice is made once and kept as long as the slot exists. Choosing anew at each call
  // could give different people within one job if a desk had several slots of a type.
  if (!known) {
    known = Slots->GetRandomSlot([&](const SlotController& slot) { return slot.Type() == type; });
  }
  return known.Get();
}

SlotController* CounterDeskZoneController::WaiterSlot() const {
  return FindSlot(_waiterSlot, static_cast<int>(eSlotType::WAITER_ATTEND));
}

SlotController* CounterDeskZoneController::ClientSlot() const {
  return FindSlot(_clientSlot, static_cast<int>(eSlotType::CLIENT_ATTEND));
}

int CounterDeskZoneController::AssignedWaiterId() const {
  const SlotController* slot = WaiterSlot();
  return slot ? slot->PersonId() : ZoneAttendingSubController::NO_PEOPLE_ID;
}

int CounterDeskZoneController::AssignedClientId() const {
  const SlotController* slot = ClientSlot();
  return slot ? slot->PersonId() : ZoneAttendingSubController::NO_PEOPLE_ID;
}

bool CounterDeskZoneController::IsClientPaused() const {
  // The record stays PAUSED until the job resumes, so a new waiter at the desk already ends the
  // pause here.
  return !HasWaiter() && _attending.FindFirst(eZoneAttendingState::PAUSED);
}

void CounterDeskZoneController::StartAttending() {
  const CounterZoneController* counter = Counter();
  const int client = AssignedClientId(), waiter = AssignedWaiterId();
  if (!counter || !HasClient()) return;
  // Asked at each call, so a resumed job can be instant as well as a new one.
  const bool isInstant = _bonusService->IsInstantJobTriggered(waiter);
  // Called only for a client without a record. The duration is therefore fixed when the job is
  // made, and a resumed job keeps its own.
  _attending.Attend(waiter, client, isInstant, [&] {
    return Job->CreateJob(
        {.Listener = this,
         .Duration = counter->GetBaseOrderTimeDuration(),
         .BindingPoint = AmbervineView() ? AmbervineView()->timedJobPoint : nullptr,
         .SpeedFactor = _speedFactors.Create(*counter, *this)});
  });
}

void CounterDeskZoneController::SlowerTick(float accumulatedTime) {
  AmbervineZoneController::SlowerTick(accumulatedTime);
  CheckForFailedJobs();
}

void CounterDeskZoneController::CheckForFailedJobs() {
  // A failed job starts again here, on the next slow tick, and not inside its own finishing
  // notice.
  for (const auto& job : _attending.FindAll(eZoneAttendingState::FAILED)) {
    // Without the old record the client's state is NONE, so `StartAttending` makes a new job with
    // the full duration. If the client has gone meanwhile, nothing starts.
    _attending.RemoveAttendingForClient(_attending.GetClientForJob(*job));
    StartAttending();
  }
}

void CounterDeskZoneController::OnWaiterHasLeft(int employeeId) {
  // Paused before the slot is freed, so that the listener still finds the waiter at the desk when
  // it hears of the pause.
  _attending.PauseAttendingFromWaiter(employeeId);
  if (SlotController* slot = WaiterSlot(); slot && slot->PersonId() == employeeId) slot->Free();
}

void CounterDeskZoneController::Dispose() {
  AmbervineZoneController::Dispose();
  // The records go without cancelling their jobs.
  _attending.Dispose();
}

void CounterDeskZoneController::OnJobStarted(TimedJobController&) {
  _listener->OnCounterDeskJobStarted(*this);
}

void CounterDeskZoneController::OnJobPaused(TimedJobController& job) {
  _attending.SetState(job, eZoneAttendingState::PAUSED);
  // Leaves `NO_PEOPLE_ID` as the waiter, by which `GetFirstFreeDeskForWaiter` finds the record.
  _attending.RemoveWaiterFromJob(job);
  _listener->OnCounterDeskJobPaused(*this);
}

void CounterDeskZoneController::OnJobResumed(TimedJobController& job) {
  // Files the job under whoever is at the desk now: if waiter 4 left and 7 took over, the record
  // names 7. It replaces the one from `Attend`, and its state starts at NONE, hence the next line.
  _attending.AddJob(job.shared_from_this(), AssignedWaiterId(), AssignedClientId());
  _attending.SetState(job, eZoneAttendingState::BEING_ATTENDED);
  _listener->OnCounterDeskJobResumed(*this);
}

void CounterDeskZoneController::OnJobCanceled(TimedJobController& job) {
  _attending.SetState(job, eZoneAttendingState::CANCELED);
  _listener->OnCounterDeskJobCanceled(*this);
}

void CounterDeskZoneController::OnJobFinished(TimedJobController& job) {
  // Judged by the waiter in the record. On failure neither a seat nor a notice follows; the client
  // stays until `CheckForFailedJobs` starts again.
  if (_bonusService->IsFailedJobTriggered(_attending.GetWaiterForJob(job))) {
    return _attending.SetState(job, eZoneAttendingState::FAILED);
  }
  _attending.SetState(job, eZoneAttendingState::FINISHED);
  ClientsHallZoneController* hall = Counter() ? Counter()->Hall() : nullptr;
  // The seat is assigned before the listener is told. Without a hall the job still counts as
  // finished.
  if (hall) hall->AssignSeat(AssignedWaiterId(), AssignedClientId());
  _listener->OnCounterDeskJobFinished(*this);
}

}  // namespace ambervine::zones
