/*
 * Watches a trial run once a second of game time and prints a row of figures for each minute in a
 * city. Tick takes samples of guests and staff into the current minute, Print turns them into a
 * row and starts the next minute, and the record gathers what is told about the city as a whole.
 * The record is printed when the player moves on to another city or the report is destroyed.
 */
#include "app/trial/balance_report.h"

#include <algorithm>
#include <cstdio>

#include "app/trial/festival_trip.h"
#include "app/trial/simple_player.h"
#include "economy/currencies/currency_service.h"
#include "economy/level/player_level_system.h"
#include "economy/simulation/simulation_service.h"
#include "economy/statistics/statistics_system.h"
#include "engine/base/clock.h"
#include "engine/behaviour/behaviour.h"
#include "game/away/away_game_use_cases.h"
#include "people/clients/client_controller.h"
#include "people/employees/employees_system.h"
#include "production/garden/patch_zone.h"
#include "production/workers/converter_worker_controller.h"
#include "shell/fsm/fsm.h"
#include "shell/game/game_root.h"
#include "world/city/city_system.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {

namespace {

// A person without a state machine, or whose machine has no behaviour, is in no state, so the
// answer is false.
bool IsIn(const people::PeopleController& person, std::string_view state) {
  Ref<shell::Fsm> fsm = person.Fsm();
  Ref<Behaviour> behaviour = fsm ? fsm->Object().Get<Behaviour>() : nullptr;
  return behaviour && behaviour->CurrentState() == state;
}

}  // namespace

// EnterCity comes first because it makes the record that the later steps write to.
void BalanceReport::Tick() {
  if (!_game->IsPlaying() || _clock->Time() < _nextTime) return;
  // Counts from the present time rather than from the planned one: if a sample planned for 10 is
  // taken at 10.4, the next is due at 11.4. A long frame therefore causes no burst of samples to
  // catch up.
  _nextTime = std::max(_nextTime, _clock->Time()) + 1;
  EnterCity();
  WatchGuests();
  WatchStaff();
  _minute.longestWait =
      std::max(_minute.longestWait, static_cast<int>(_player->SecondsWithoutOffer()));
  ++_seconds;
  NoteRewards();
  if (_seconds % 60 == 0) Print();
}

BalanceReport::~BalanceReport() {
  if (_record) _record->Print();
}

// Does nothing while the city stays the same. On a change the last rewards still go to the old
// record, before it is printed and replaced. The counts start anew, and the money earned so far
// becomes the base, so that the first row of the new city doesn't include the old one's income.
void BalanceReport::EnterCity() {
  const std::string& city = _cities->CurrentLoadedCity()->staticModel.id;
  if (_record && _record->City() == city) return;
  if (_record) {
    NoteRewards();
    _record->Print();
  }
  _record.emplace(city);
  _minute = {};
  _seconds = 0;
  _earnedBefore = Earned();
  std::printf(
      "%s\nminute money earned served left (queue full, waited, angry) busy (waiters, cooks) level "
      "tokens longest stay, longest without an offer, a minute away pays | store | new things\n",
      city.c_str());
}

void BalanceReport::NoteRewards() {
  for (const std::string& id : _player->TakeRewards()) _record->AddReward(id, _seconds);
  for (const auto& [id, isDone] : _player->TakeNewQuests()) _record->AddQuest(id, isDone);
}

// Both collections are rebuilt from the guests who are present and then replace the old ones, so
// whoever has gone is forgotten. A guest seen in three samples in a row has a stay of 1, 2 and
// then 3 seconds.
void BalanceReport::WatchGuests() {
  std::map<int, int> stays;
  std::set<int> parted;
  for (const people::ClientController* guest : _guests->Clients()) {
    const int id = guest->Id();
    stays[id] = _stays[id] + 1;
    _minute.longestStay = std::max(_minute.longestStay, stays[id]);
    if (!IsIn(*guest, "Home")) continue;
    parted.insert(id);
    // A guest may be on the way home for many samples. The ids of the last sample tell who was
    // already counted, so a parting counts once.
    if (!_parted.contains(id)) CountParting(*guest);
  }
  _stays = std::move(stays);
  _parted = std::move(parted);
}

// Sorts a parting guest into one of four counts, and the order of the tests matters. Patience that
// was never started has 0 initial seconds, and without that test such a guest could pass for an
// angry one. With 30 seconds at first and 0 left he is angry, unless he is LEAVING, which counts
// as served.
void BalanceReport::CountParting(const people::ClientController& guest) {
  const people::ClientPatienceSubController& patience = *guest.Patience;
  const bool hasOrdered = patience.InitialSeconds() > 0;
  if (guest.State() == people::eClientState::LEAVING) {
    ++_minute.served;
  } else if (hasOrdered && patience.SecondsLeft() <= 0) {
    ++_minute.angry;
  } else if (guest.State() == people::eClientState::IDLE) {
    ++_minute.foundFullQueue;
  } else {
    ++_minute.waitedTooLong;
  }
}

void BalanceReport::WatchStaff() {
  for (const people::EmployeeController* employee : _staff->AssignedEmployees()) {
    const auto type = employee->PeopleType();
    const bool isWaiter = type == people::eAmbervinePeopleType::WAITER;
    if (!isWaiter && type != people::eAmbervinePeopleType::CONVERTER_WORKER) continue;
    // Adds one sample for each person and second. Two waiters give 120 samples a minute, and 90 of
    // them busy make 75 %.
    Share& share = isWaiter ? _minute.waiters : _minute.cooks;
    ++share.all;
    if (!IsIn(*employee, "Idle")) ++share.busy;
    WatchCook(*employee);
  }
}

// Counts for how many seconds in a row a cook has lacked an item that a built patch could grow.
// The count falls back to 0 as soon as nothing is missing or no patch can make the item, so waits
// that a garden can't shorten are left out. Other staff fail the cast and are skipped.
void BalanceReport::WatchCook(const people::EmployeeController& employee) {
  const auto* cook = dynamic_cast<const production::ConverterWorkerController*>(&employee);
  if (!cook) return;
  const std::string& missing = cook->WorkerModel().MissingItemId;
  int& wait = _cooksWaits[cook->Id()];
  wait = !missing.empty() && CanMake(missing) ? wait + 1 : 0;
  _record->AddCooksWait(wait);
}

bool BalanceReport::CanMake(const std::string& itemId) const {
  return _zones->FindFirst<production::PatchZoneController>(
      [&](const auto& patch) { return patch.IsBuilt() && patch.CanProduceAvailableCrop(itemId); });
}

int BalanceReport::Earned() const {
  return _statistics->GetInt("MONEY_ANY");
}

void BalanceReport::Print() {
  const economy::CurrencyController& money = _currencies->MoneyController();
  // Read once, so that this row and the base of the next one agree and no income falls between
  // them.
  const int earned = Earned();
  // What a minute away would pay, with the multiplier for a video: an income of 200 and a
  // multiplier of 2 give 400.
  const double awayPays =
      _simulation->CalculateIncomeForSeconds(60) * static_cast<double>(_away->videoMultiplier);
  _record->Add(
      {.earned = static_cast<double>(earned - _earnedBefore),
       .awayPays = awayPays,
       .served = static_cast<double>(_minute.served),
       .left = static_cast<double>(_minute.foundFullQueue + _minute.waitedTooLong + _minute.angry),
       .eventPoints = _statistics->GetDouble("EVENT_POINTS")});
  std::printf("%3d %9.0f %7d %3d (%d, %d, %d) (%d %%, %d %%) %2d %3.0f %3d %3d %6.0f |",
              _seconds / 60, money.GetAmount(), earned - _earnedBefore, _minute.served,
              _minute.foundFullQueue, _minute.waitedTooLong, _minute.angry,
              _minute.waiters.Percent(), _minute.cooks.Percent(), _level->CurrentLevel(),
              _currencies->ResearchTokensController().GetAmount(), _minute.longestStay,
              _minute.longestWait, awayPays);
  const auto* warehouse = _zones->FindFirst<zones::WarehouseController>();
  // A city without a warehouse leaves the column for the store empty.
  if (warehouse) {
    for (const auto& [item, amount] : warehouse->Storage->RawData.Items()) {
      std::printf(" %s %d", item.c_str(), amount);
    }
    std::printf(" of %d", warehouse->Capacity());
  }
  std::printf(" |");
  for (const std::string& id : _player->TakeNewThings()) std::printf(" %s", id.c_str());
  std::printf("\n");
  // Output to a pipe or a file is buffered in large blocks; this makes a row readable as soon as
  // its minute is over.
  std::fflush(stdout);
  // Comes last, since the row above is made from these counts.
  _minute = {};
  _earnedBefore = earned;
}

// The trip is added just for a trial at the festival; otherwise the player stays with the ordinary
// game.
void TrialInstaller::InstallBindings(Container& container) const {
  container.Single<Gifts>();
  container.Single<Shop>();
  container.Single<SimplePlayer>();
  container.Single<BalanceReport>();
  if (isFestival) container.Single<FestivalTrip>();
}

}  // namespace ambervine::app
