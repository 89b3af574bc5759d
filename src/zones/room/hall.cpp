/*
 * Seats clients at the tables and runs their orders as timed jobs. The hall picks a table and a
 * seat and hands both to the people service; StartOrder then creates a job that reports back to
 * the table through the OnJob methods. These only change the attending record, and a failed order
 * waits there until SlowerTick starts it again. The number of seats follows the table's
 * attributes, and RefreshSeats carries it to the view, the slots and the cleaning.
 */
#include "zones/room/hall.h"

#include <algorithm>
#include <numeric>

#include "engine/records/fields.h"
#include "zones/game/ambervine_zone_build.h"
#include "zones/game/table_seats.h"
#include "zones/game/zone_attributes.h"
#include "zones/game/zone_job.h"
#include "zones/game/zone_places.h"
#include "zones/room/counter.h"
#include "zones/room/room_services.h"
#include "zones/slots/zone_slots_sub_controller.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

// Stored saves know this name.
RECORD_DESCRIPTION(TableZoneSaveModel) {
  record
      .Name(
          "Assets.Brenvale.Ambervine.Domains.Room.Common.TableZoneSaveModel, "
          "Brenvale.Ambervine.Domains.Room.Common")
      .DerivesFrom<AmbervineZoneSaveModel>();
  ADD_RECORD_FIELDS(TableZoneSaveModel, dirtySlots)
}

// The hall

CounterZoneController* ClientsHallZoneController::Counter() const {
  // A failed search isn't remembered, so a hall without a counter searches again with each call.
  if (!_counter) {
    _counter = _zonesSystem->FindFirst<CounterZoneController>();
  }
  return _counter.Get();
}

std::vector<TableZoneController*> ClientsHallZoneController::Tables() const {
  return Hierarchy->FindAll<TableZoneController>();
}

bool ClientsHallZoneController::IsAnySeatFree() const {
  auto tables = Tables();
  return std::any_of(tables.begin(), tables.end(),
                     [](const auto* table) { return table->HaveSeatsAvailable(); });
}

int ClientsHallZoneController::GetAvailableSeats() const {
  auto tables = Tables();
  // Locked tables count here but not in IsAnySeatFree, so the sum can be above zero while that
  // returns false. Two built tables with 2 and 3 free seats give 5, even if one is locked.
  return std::accumulate(tables.begin(), tables.end(), 0, [](int sum, const auto* table) {
    return sum + (table->IsBuilt() ? table->GetAmountOfTotalAvailableSeats() : 0);
  });
}

void ClientsHallZoneController::AssignSeat(int waiterId, int clientId) {
  TableZoneController* chosenTable = nullptr;
  TableSeatSlotController* chosenSeat = nullptr;
  for (TableZoneController* table : Tables()) {
    if (!table->HaveSeatsAvailable()) continue;
    // A clean seat ends the search at once, even if a dirty one was noted at an earlier table.
    if (TableSeatSlotController* clean = table->GetRandomSeat(true)) {
      chosenTable = table;
      chosenSeat = clean;
      break;
    }
    // Keeps the first dirty seat found. If tables A and B have only dirty seats and C has a clean
    // one, A's seat is noted, B is passed over and C's seat wins; without C the client gets A's.
    if (chosenSeat) continue;
    chosenTable = table;
    chosenSeat = table->GetRandomSeat(false);
  }
  // The seat is tested and not the table, because a table is noted even when its search for a
  // dirty seat returned null.
  if (chosenSeat) _peopleService->AssignSeat(*chosenTable, *chosenSeat, clientId, waiterId);
}

void ClientsHallZoneController::Dispose() {
  EmployeeZoneController::Dispose();
  _counter = nullptr;
}

void ClientsHallZoneController::OnEmployeeFreeFromZone(int employeeId) {
  EmployeeZoneController::OnEmployeeFreeFromZone(employeeId);
  // The call doesn't say where the employee was working, so the counter and every table are told.
  // A table pauses the orders which that waiter was taking.
  if (CounterZoneController* counter = Counter()) counter->OnEmployeeFreeFromZone(employeeId);
  for (TableZoneController* table : Tables()) table->OnWaiterHasLeft(employeeId);
}

// The seats of a table

void TableAttendingSubController::AddSeatByJob(TableSeatSlotController& seat, const Job& job) {
  // An older entry for the same job goes first, so that a job leads to one seat.
  std::erase_if(_seatsByJob, [&](const auto& entry) { return entry.first == job; });
  _seatsByJob.emplace_back(job, seat);
}

TableSeatSlotController* TableAttendingSubController::GetSeatForJob(const Job& job) const {
  auto found = std::find_if(_seatsByJob.begin(), _seatsByJob.end(),
                            [&](const auto& entry) { return entry.first == job; });
  return found == _seatsByJob.end() ? nullptr : found->second.Get();
}

void TableAttendingSubController::RemoveAttendingForClient(int clientId) {
  // Seats are filed by job and not by client, so the job must be looked up while the client's
  // record still exists. After the base class has removed it, the seat's entry could no longer be
  // found.
  Job job = Find(clientId);
  ZoneAttendingSubController::RemoveAttendingForClient(clientId);
  std::erase_if(_seatsByJob, [&](const auto& entry) { return entry.first == job; });
}

void TableAttendingSubController::Dispose() {
  ZoneAttendingSubController::Dispose();
  _seatsByJob.clear();
}

void TableZoneView::TakePlaces(const PlacesRecord& places) {
  // Without seats in the record seatsParent stays as it was, and while it is null
  // UpdateTableSeatSlots does nothing.
  if (!places.seats.empty()) seatsParent = AddSeats(Object(), places);
}

void TableZoneView::UpdateTableSeatSlots(int amount) {
  if (!seatsParent) return;
  // The first children are the ones shown: an amount of 2 with four children leaves 0 and 1 active
  // and hides 2 and 3.
  for (int i = 0; i < seatsParent->ChildCount(); ++i) seatsParent->Child(i)->SetActive(i < amount);
  for (const auto& seat : seatsParent->GetAllInChildren<ISlotView>()) {
    // Seats are only ever appended, in the order in which they were first met. One that is hidden
    // later keeps its place, and with it the numbers of those behind it.
    if (std::find(_seats.begin(), _seats.end(), seat) == _seats.end()) _seats.push_back(seat);
  }
  RefreshSlots();
}

std::vector<Ref<ISlotView>> TableZoneView::OwnSlots() const {
  // Seats come last, so that a new one changes no slot's number.
  std::vector<Ref<ISlotView>> slots = AmbervineZoneView::OwnSlots();
  // Any seats the base class lists are dropped, since they are added from _seats below and would
  // otherwise appear twice.
  std::erase_if(slots, [](const Ref<ISlotView>& slot) {
    return slot->Type() == static_cast<int>(eSlotType::CLIENT_TABLE_SEAT);
  });
  slots.insert(slots.end(), _seats.begin(), _seats.end());
  return slots;
}

// A table

/// A table's speed, and that of whoever takes the order.
class TableAttendingTimedJobSpeedFactorService final : public ITimedJobSpeedFactorService {
 public:
  TableAttendingTimedJobSpeedFactorService(const TableZoneController& table,
                                           const TableSeatSlotController& seat)
      : _table(&table), _seat(&seat) {}
  float GetSpeedFactor() const override {
    // An order whose table or seat is gone runs at normal speed.
    if (!_table || !_seat) return 1;
    const ZoneProgressAttributesSubController& attributes = *_table->Attributes;
    // The bonuses are added up and not multiplied: 0.2 from the table, 0.1 from the global ones
    // and 0.1 from the waiter give 1.4. The waiter is read from the seat at each call, so another
    // waiter who takes over brings his own bonus.
    return 1 + attributes.GetAttributePlusBonus(RoomBonusesConstants::ORDER_SPEED_BONUS) +
           attributes.GetAttributePlusBonus(RoomBonusesConstants::GLOBAL_ZONE_WORK_SPEED_BONUS) +
           attributes.GetAttributePlusBonus(RoomBonusesConstants::GLOBAL_ZONE_JOB_SPEED_BONUS) +
           _bonusService->GetOrderSpeedBonusForEmployee(_seat->WaiterID());
  }

 private:
  Inject<ITablesBonusService> _bonusService;
  Ref<const TableZoneController> _table;
  Ref<const TableSeatSlotController> _seat;
};

TableZoneController::TableZoneController(std::unique_ptr<ZoneModel> model)
    : AmbervineZoneController(std::move(model)) {}
TableZoneController::~TableZoneController() = default;

void TableZoneController::Initialize() {
  AmbervineZoneController::Initialize();
  // Cleaning is null until here, and loading, saving, refreshing, enabling and disposing use it
  // without a check. Initialize must therefore come before all of them.
  Cleaning = _cleaningFactory.Create(*this);
}

void TableZoneController::Dispose() {
  AmbervineZoneController::Dispose();
  Cleaning->Dispose();
  _attending.Dispose();
}

void TableZoneController::LoadInternal(const ZoneSaveModel& saveModel) {
  AmbervineZoneController::LoadInternal(saveModel);
  // The table is refreshed for the loaded state before the dirty marks are put back on its seats.
  RefreshZoneLogic();
  // A save of another kind leaves the cleaning as it is.
  if (auto* save = dynamic_cast<const TableZoneSaveModel*>(&saveModel)) {
    Cleaning->Load(save->dirtySlots);
  }
}

std::unique_ptr<AmbervineZoneSaveModel> TableZoneController::GeneratePersistentModel() const {
  auto saveModel = std::make_unique<TableZoneSaveModel>();
  // Just the dirty seats are filled in here, the counterpart of what LoadInternal reads.
  saveModel->dirtySlots = Cleaning->Save();
  return saveModel;
}

TableZoneView* TableZoneController::TableView() const {
  return dynamic_cast<TableZoneView*>(BaseView().Get());
}

std::vector<SlotController*> TableZoneController::GetAvailableSlots() const {
  // Neither the state of the table nor dirt matters here. Callers that need a table in use must
  // check that themselves, as HaveSeatsAvailable does.
  return Slots->FindSlots([](const SlotController& slot) {
    return slot.IsFree() && slot.Type() == static_cast<int>(eSlotType::CLIENT_TABLE_SEAT);
  });
}

int TableZoneController::GetAmountOfTotalAvailableSeats() const {
  return static_cast<int>(GetAvailableSlots().size());
}

bool TableZoneController::HaveSeatsAvailable() const {
  return IsBuilt() && IsUnlocked() && !GetAvailableSlots().empty();
}

TableSeatSlotController* TableZoneController::GetRandomSeat(bool isClean) const {
  // The cast holds because the condition accepts no other kind of slot; when nothing matches, null
  // passes through.
  return static_cast<TableSeatSlotController*>(
      Slots->GetRandomSlot([&](const SlotController& slot) {
        auto* seat = dynamic_cast<const TableSeatSlotController*>(&slot);
        // With isClean true a seat passes if it isn't dirty. With false it passes only if it is
        // dirty, so false doesn't mean "either": a table whose free seats are all clean then
        // returns null.
        return seat && seat->IsFree() && Cleaning->IsElementDirty(seat->ID) != isClean;
      }));
}

int TableZoneController::GetAmountOfUnlockedSeats() const {
  // Zero makes RefreshSeats hide all the seats of a table that is locked or not built.
  if (!IsUnlocked() || !IsBuilt()) return 0;
  // The fraction is cut off, so 3.9 gives 3 seats.
  return static_cast<int>(Attributes->GetAttributePlusBonus(SEATS_AMOUNT_ATTRIBUTE_ID));
}

float TableZoneController::GetTipBonus() const {
  return _bonusProvider->GetTipMoneyBonus(Model().id);
}

float TableZoneController::GetCleaningTime() const {
  return Attributes->GetAttributePlusBonus(ZonesAttributesConstants::CLEANING_DURATION);
}

float TableZoneController::GetDirtProbability() const {
  return Attributes->GetAttributePlusBonus(ZonesAttributesConstants::DIRT_PROBABILITY);
}

float TableZoneController::GetBaseOrderTimeDuration() const {
  return Attributes->GetAttributePlusBonus(ORDER_DURATION_ATTRIBUTE_ID);
}

// What is seen

void TableZoneController::RefreshZoneLogicInternal() {
  AmbervineZoneController::RefreshZoneLogicInternal();
  RefreshSeats();
}

void TableZoneController::Enable() {
  AmbervineZoneController::Enable();
  RefreshSeats();
}

void TableZoneController::Disable() {
  // The reverse order of Enable: the seats are refreshed before the base class disables the zone.
  RefreshSeats();
  AmbervineZoneController::Disable();
}

void TableZoneController::RefreshSeats() {
  // The view comes first, because the slots are refreshed from the seats it shows, and the
  // cleaning works on those slots. A table without such a view still refreshes the other two.
  if (TableZoneView* view = TableView()) view->UpdateTableSeatSlots(GetAmountOfUnlockedSeats());
  Slots->RefreshSlots();
  Cleaning->RefreshCleaningSlots();
}

// Orders

void TableZoneController::StartOrder(TableSeatSlotController& seat) {
  const int client = seat.ClientID(), waiter = seat.WaiterID();
  // An empty seat starts nothing, so callers needn't check whether the client is still there.
  if (client == ZoneAttendingSubController::NO_PEOPLE_ID) return;
  const bool isInstant = _tablesBonusService->IsInstantJobTriggered(waiter);
  // The job is made inside the callback, which leaves it to Attend whether a new one is needed.
  // The table is the job's listener, and the speed is passed as a service rather than a number, so
  // it can change while the order runs.
  _attending.Attend(waiter, client, isInstant, [&] {
    Ref<TableSeatSlotView> view = seat.SeatView();
    auto job = seat.Job()->CreateJob({.Listener = this,
                                      .Duration = GetBaseOrderTimeDuration(),
                                      .BindingPoint = view ? view->ClientJobBindingPoint : nullptr,
                                      .SpeedFactor = _speedFactors.Create(*this, seat)});
    // CheckForFailedJobs later finds the seat through this entry.
    _attending.AddSeatByJob(seat, job);
    return job;
  });
}

void TableZoneController::SlowerTick(float accumulatedTime) {
  AmbervineZoneController::SlowerTick(accumulatedTime);
  CheckForFailedJobs();
}

void TableZoneController::CheckForFailedJobs() {
  for (const auto& job : _attending.FindAll(eZoneAttendingState::FAILED)) {
    // The seat must be fetched before the record is removed, since the removal also erases the
    // entry that leads from the job to the seat.
    TableSeatSlotController* seat = _attending.GetSeatForJob(job);
    _attending.RemoveAttendingForClient(_attending.GetClientForJob(*job));
    // The failed record is gone by now, so the order begins anew. Client and waiter are read from
    // the seat again, and nothing starts if the client has left it.
    if (seat) StartOrder(*seat);
  }
}

void TableZoneController::OnJobPaused(TimedJobController& job) {
  _attending.SetState(job, eZoneAttendingState::PAUSED);
  // The client's record stays without its waiter, so that the order can go on later.
  _attending.RemoveWaiterFromJob(job);
}

void TableZoneController::OnJobResumed(TimedJobController& job) {
  _attending.SetState(job, eZoneAttendingState::BEING_ATTENDED);
}

void TableZoneController::OnJobCanceled(TimedJobController& job) {
  _attending.SetState(job, eZoneAttendingState::CANCELED);
}

void TableZoneController::OnJobFinished(TimedJobController& job) {
  // Success is decided only when the time is up, and for the waiter on record at that moment. A
  // failed order isn't restarted here but with the next SlowerTick.
  const bool hasFailed = _tablesBonusService->IsFailedJobTriggered(_attending.GetWaiterForJob(job));
  _attending.SetState(job, hasFailed ? eZoneAttendingState::FAILED : eZoneAttendingState::FINISHED);
}

}  // namespace ambervine::zones
