/*
 * Runs the car park: takes cars from the line into free spots, lets them out in turn, and earns
 * money for those that are parked. Tick sets the order: a car may come in from the line, then the
 * queue and the cars move on, then the payment is checked. A car holds its spot from TakeSpot to
 * ReleaseSpot. The phases of the cars in _spots, with _timeLeftForLeaving and _hasEnteredLast,
 * decide who may move next. The paths are built from the places of the view; while these have no
 * lanes, no car is taken from the line.
 */
#include "people/vehicles/parking_zone.h"

#include <algorithm>
#include <numeric>
#include <utility>

#include "core/formatting/number_formatting.h"
#include "economy/currencies/currency_service.h"
#include "economy/economy_ports.h"
#include "economy/statistics/statistics_system.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/records/fields.h"
#include "engine/view/marks.h"
#include "liveops/bonuses/timed_bonuses_system.h"
#include "people/managers/managers_system.h"
#include "people/vehicles/vehicle_controller.h"
#include "shell/analytics/game_analytics.h"
#include "shell/bonuses/bonuses_system.h"
#include "shell/game/game_root.h"
#include "shell/globals/globals_system.h"
#include "world/looks/looks.h"
#include "zones/game/zone_attributes.h"
#include "zones/game/zone_places.h"

namespace ambervine::people {

RECORD_FIELDS(ParkingSpotRecord, in, parked, out, walk, marks)
RECORD_FIELDS(ParkingLaneRecord, in, out, walkway, spots)
RECORD_FIELDS(ParkingRecord, entry, ways, lanes, exit, underground, displays)

// Stored saves know it by this name.
RECORD_DESCRIPTION(ParkingPersistentData) {
  record
      .Name(
          "Brenvale.Ambervine.Domains.Parking.Persistence.ParkingPersistentData, "
          "Brenvale.Ambervine.Domains.Parking.Persistence")
      .DerivesFrom<zones::AmbervineZoneSaveModel>();
  ADD_RECORD_FIELDS(ParkingPersistentData, parkedSpots, passengers)
}

namespace {

constexpr float kSecondsBetweenCars = 1.5f;  // that leave

/// What older saves call by another name. It is only read.
struct OlderParkingData final : ParkingPersistentData {};
RECORD(OlderParkingData);
RECORD_DESCRIPTION(OlderParkingData) {
  record.Name("ambervine::people::ParkingPersistentData").DerivesFrom<ParkingPersistentData>();
}

}  // namespace

void ParkingZoneView::TakePlaces(const zones::PlacesRecord& places) {
  // Find hands out references into _places, so none of them may be kept across this call.
  _places = places.parking;
}

ParkingZoneController::ParkingZoneController(std::unique_ptr<zones::ZoneModel> model)
    : AmbervineZoneController(std::move(model)) {}
ParkingZoneController::~ParkingZoneController() = default;

void ParkingZoneController::Initialize() {
  AmbervineZoneController::Initialize();
  _queue = _queueFactory.Create();
  // There is no view yet. BindViewInternal initializes the same queue again with the view's place
  // for it.
  _queue->Initialize(Model().id, nullptr, *this);
  _pendingMoney = 0;
  _timeLeftForPayment = TIME_BETWEEN_PAYMENTS;
}

void ParkingZoneController::Dispose() {
  _spots.clear();
  AmbervineZoneController::Dispose();
}

void ParkingZoneController::BindViewInternal(const Ref<zones::IZoneView>& view) {
  AmbervineZoneController::BindViewInternal(view);
  // A view of another kind gives null here, and the queue then goes without a place in the scene.
  auto* parking = dynamic_cast<zones::AmbervineZoneView*>(view.Get());
  _queue->Initialize(Model().id, parking ? parking->queueView : nullptr, *this);
  if (IsBuilt()) _queue->OpenQueue();
}

void ParkingZoneController::ShowViewCurrentLevel() {
  AmbervineZoneController::ShowViewCurrentLevel();
  if (!IsBuilt()) return;
  if (AmbervineView() && Places().lanes.empty()) Log::Warning("Parking visual model is null.");
  CreateSpots();
}

void ParkingZoneController::RefreshZoneLogicInternal() {
  AmbervineZoneController::RefreshZoneLogicInternal();
  if (!IsBuilt()) return;
  _queue->OpenQueue();
  CreateSpots();  // an improvement may have brought some
}

void ParkingZoneController::Tick(float deltaTime) {
  AmbervineZoneController::Tick(deltaTime);
  if (!IsBuilt()) return;
  TryDequeue();
  _queue->Tick(deltaTime);
  _timeLeftForLeaving -= deltaTime;
  // A copy, because the tick of a car can end in ReleaseSpot, which changes _spots and
  // _nextToLeave during the loop.
  const std::vector<Ref<VehicleController>> cars = _spots;
  const int next = _nextToLeave;
  for (std::size_t i = 0; i < cars.size(); ++i) {
    // The car whose turn it is ticks first, so it is the first to ask MayLeave. With 4 spots and
    // next = 3 the order is 3, 0, 1, 2; next = 4, after the last spot, begins at 0 again.
    const auto& car = cars[(i + next) % cars.size()];
    if (car) car->Tick();
  }
  CheckPayment(deltaTime);
}

std::unique_ptr<zones::AmbervineZoneSaveModel> ParkingZoneController::GeneratePersistentModel()
    const {
  auto saveModel = std::make_unique<ParkingPersistentData>();
  saveModel->parkedSpots = GetParkedSpots();
  return saveModel;
}

// Spots

int ParkingZoneController::GetParkingSlotsAmount() const {
  // The fraction is cut off: 7.9 gives 7 spots.
  return static_cast<int>(Attributes->GetAttributePlusBonus("SLOTS_AMOUNT"));
}

void ParkingZoneController::CreateSpots() {
  int before = GetTotalSpots();
  // The number never falls, so the spot that a car remembers stays a valid index: with 6 spots and
  // an attribute of 4 there are still 6.
  int after = std::max(before, GetParkingSlotsAmount());
  _spots.resize(static_cast<std::size_t>(after));
  // Marks are counted apart from spots, since spots can come before the view. Once there is one,
  // the loop catches up, and no spot gets its marks twice.
  for (; AmbervineView() && _spotsWithMarks < after; ++_spotsWithMarks) ShowMarks(_spotsWithMarks);
  if (before < after && _game->IsPlaying()) _analytics->SendAnalytic("PARKING_SLOT", {"Progress"});
  UpdateParkingUsageVisual();
}

// Cars on their way in or out count too, as they hold their spots.
int ParkingZoneController::GetUsedSpots() const {
  return static_cast<int>(
      std::ranges::count_if(_spots, [](const auto& car) { return car != nullptr; }));
}

int ParkingZoneController::GetParkedSpots() const {
  return static_cast<int>(std::ranges::count_if(
      _spots, [](const auto& car) { return car && car->Phase() == eParkingElementPhase::Parked; }));
}

int ParkingZoneController::GetPassengersAmount() const {
  return std::accumulate(_spots.begin(), _spots.end(), 0, [](int sum, const auto& car) {
    return sum + (car ? car->GetPassengersAmount() : 0);
  });
}

int ParkingZoneController::GetSpotWithPassenger(int clientId) const {
  const auto found = std::ranges::find_if(
      _spots, [&](const auto& car) { return car && car->GetPassenger(clientId); });
  return found == _spots.end() ? -1 : static_cast<int>(found - _spots.begin());
}

int ParkingZoneController::TakeSpot(VehicleController& car) {
  std::vector<int> free;
  for (int i = 0; i < GetTotalSpots(); ++i) {
    if (!_spots[i]) free.push_back(i);
  }
  if (free.empty()) {
    Log::Error("No available spots found.");
    return -1;
  }
  int spot = _random->Pick(free);
  // The spot is held from now on, before the car has moved, so that no other car can draw it.
  _spots[spot] = car;
  return spot;
}

// MoveToExit calls this and Leave does so again. The second time no spot matches, so the pause and
// the turn stay as they are.
void ParkingZoneController::ReleaseSpot(const VehicleController& car) {
  for (int i = 0; i < GetTotalSpots(); ++i) {
    if (_spots[i].Get() != &car) continue;
    _spots[i] = nullptr;
    _timeLeftForLeaving = kSecondsBetweenCars;
    // This may be one past the last spot; Tick wraps it around.
    _nextToLeave = i + 1;
    _hasEnteredLast = false;
  }
  UpdateParkingUsageVisual();
}

bool ParkingZoneController::IsAnyIn(std::initializer_list<eParkingElementPhase> phases) const {
  return std::ranges::any_of(_spots, [&](const auto& car) {
    return car && std::ranges::find(phases, car->Phase()) != phases.end();
  });
}

bool ParkingZoneController::MayLeave() const {
  using enum eParkingElementPhase;
  // Parked cars don't block the way, and one that moves to the exit has given up its spot already.
  return _timeLeftForLeaving <= 0 && !IsAnyIn({MovingToSpot, ParkIn, ParkOut});
}

bool ParkingZoneController::MayEnter() const {
  using enum eParkingElementPhase;
  constexpr float kSecondsToClear = 0.7f;  // the way out crosses the way in
  // They take turns, else those that leave would wait as long as others come.
  if (_hasEnteredLast &&
      std::ranges::any_of(_spots, [](const auto& car) { return car && car->WantsToLeave(); })) {
    return false;
  }
  // The pause has to fall from 1.5 to 0.8 seconds, so a car may come in 0.7 seconds after another
  // left its spot. One that is still in ParkIn doesn't hold it back, unlike in MayLeave.
  return _timeLeftForLeaving <= kSecondsBetweenCars - kSecondsToClear &&
         !IsAnyIn({MovingToSpot, ParkOut});
}

void ParkingZoneController::TryDequeue() {
  // All of this is checked before Dequeue, as a car taken from the line is not put back. A free
  // spot here means that TakeSpot can't return -1 below.
  if (_queue->ElementsInQueue() == 0 || GetAvailableSpots() == 0 || Places().lanes.empty() ||
      !MayEnter()) {
    return;
  }
  auto* car = dynamic_cast<VehicleController*>(_queue->Dequeue());
  if (!car) return;
  car->MoveToSpot(*this, TakeSpot(*car));
  _hasEnteredLast = true;
}

void ParkingZoneController::OnParkInAnimationFinished() {
  constexpr const char* kPeak = "PARKING_VEHICLES_PEAK";
  UpdateParkingUsageVisual();
  // The car that has just parked is included, because it sets its phase to Parked before it calls
  // this.
  int parked = GetParkedSpots();
  if (_statistics->GetInt(kPeak) < parked) _quests->SetQuestStatisticValue(kPeak, parked);
  _quests->AddQuestStatisticValue("PARKING_COUNT", 1);
}

void ParkingZoneController::UpdateParkingUsageVisual() {
  // Lanes come only from a view, so past this line AmbervineView() is not null.
  if (Places().lanes.empty()) return;
  if (Places().displays.empty()) return Log::Warning("Parking usage displays not set.");
  // Signs are made once, for the displays that have none yet; later calls only change the text.
  for (std::size_t i = _displays.size(); i < Places().displays.size(); ++i) {
    SceneObject& display = AmbervineView()->Object().AddChild("Usage");
    display.SetPosition(ToWorld(Places().displays[i]));
    Sign& sign = display.Add<Sign>();
    sign.rank = 1;
    sign.plate = marks::kSteel;
    _displays.emplace_back(sign);
  }
  // Spots of cars that are still coming or going are shown as free. With 10 spots, 6 parked cars
  // and 1 on its way this is 4, while GetAvailableSpots gives 3.
  const int free = GetTotalSpots() - GetParkedSpots();
  for (const Ref<Sign>& display : _displays) {
    display->text = core::IntExtensions::ToDotSeparated(free, "N0");
  }
}

void ParkingZoneController::ShowMarks(int spot) {
  if (IsUnderground(spot)) return;
  for (const ThingRecord& mark : PlaceOf(spot).marks) {
    world::AddThings(AmbervineView()->Object(), mark, *_maker);
  }
}

// Ways

const ParkingRecord& ParkingZoneController::Places() const {
  // An empty record stands in for a missing view, so callers test for empty lists and not for
  // null.
  static const ParkingRecord none;
  auto* view = dynamic_cast<const ParkingZoneView*>(AmbervineView());
  return view ? view->Places() : none;
}

// Spots are numbered through all lanes. With lanes of 4 and 3 spots, spot 5 is index 1 of the
// second lane, and 7 or more is underground. The number must not be negative, as it would be used
// as an index; the paths check it with IsSpot first.
ParkingZoneController::SpotPlace ParkingZoneController::Find(int spot) const {
  static const ParkingLaneRecord none;
  const auto& lanes = Places().lanes;
  for (const ParkingLaneRecord& lane : lanes) {
    const int count = static_cast<int>(lane.spots.size());
    if (spot < count) return {lane, lane.spots[spot]};
    spot -= count;
  }
  return {lanes.empty() ? none : lanes.front(), Places().underground};
}

bool ParkingZoneController::IsSpot(int spot) {
  if (spot < 0) Log::Error("No valid spot provided.");
  return spot >= 0;
}

bool ParkingZoneController::IsUnderground(int spot) const {
  // This compares addresses and not contents, so Find has to return references and never copies.
  // Without lanes, every spot counts as underground.
  return &PlaceOf(spot) == &Places().underground;
}

Vector3 ParkingZoneController::ToWorld(const Point& point) const {
  Vector3 origin = AmbervineView() ? AmbervineView()->Object().Position() : Vector3(0);
  // A point with fewer than three numbers falls on the origin of the car park. Points are only
  // shifted, not turned.
  return point.size() < 3 ? origin : origin + Vector3(point[0], point[1], point[2]);
}

std::vector<Vector3> ParkingZoneController::CreatePathFromStreet(const Vector3& car) const {
  std::vector<Vector3> path{car};
  const Point& entry = Places().entry;
  // A car past the entry would have to turn back for it. With the entry at z = 10, a car at 8 goes
  // through it and one at 12 goes straight on.
  if (!entry.empty() && car.z <= ToWorld(entry).z) path.push_back(ToWorld(entry));
  return path;
}

std::vector<Vector3> ParkingZoneController::CreatePathToEnterParkingSpot(int spot,
                                                                         const Vector3& car) const {
  // MoveToSpot takes an empty path as a sign to leave.
  if (!IsSpot(spot)) return {};
  std::vector<Vector3> path = CreatePathFromStreet(car);
  for (const Point& point : Places().ways) path.push_back(ToWorld(point));
  const SpotPlace place = Find(spot);
  path.push_back(ToWorld(place.lane.in));
  path.push_back(ToWorld(place.spot.in));
  return path;
}

std::vector<Vector3> ParkingZoneController::CreatePathToExitParking(int spot) const {
  if (Places().lanes.empty() || !IsSpot(spot)) return {};
  const SpotPlace place = Find(spot);
  std::vector<Vector3> path{ToWorld(place.spot.out), ToWorld(place.lane.out)};
  for (const Point& point : Places().exit) path.push_back(ToWorld(point));
  return path;
}

std::vector<Vector3> ParkingZoneController::CreatePathFromSpotToSideway(int spot) const {
  if (!IsSpot(spot)) return {};
  const SpotPlace place = Find(spot);
  std::vector<Vector3> path{ToWorld(place.spot.walk)};
  for (const Point& point : place.lane.walkway) path.push_back(ToWorld(point));
  return path;
}

// Money

float ParkingZoneController::GetParkingIncomeMultiplier() const {
  // The bonuses add up before they are multiplied: 0.5 and 0.25 give 1.75, and with 2 from the
  // managers and a boost of 1 the result is 3.5.
  return (Attributes->GetAttributePlusBonus("PRODUCE_MONEY") + 1 +
          _bonusesSystem->GetGlobalBonus("PARKING_PRODUCE_MONEY")) *
         _managers->GetTotalProfitsMultiplier() *
         _timedBonuses->GetTimedBonusValue("VIDEO_BOOST_MONEY_MULTIPLIER");
}

double ParkingZoneController::CalculateMoneyPerSecond() const {
  int parked = GetParkedSpots();
  if (parked == 0) return 0;
  double interval = _globals->GetFloat("PARKING_PAYMENT_INTERVAL");
  // Guards the division. A base of 10, a multiplier of 1.5, 4 parked cars and an interval of 5
  // give 12 per second.
  if (interval <= 0) return 0;
  return static_cast<double>(_globals->GetFloat("PARKING_BASE_PAYMENT")) *
         GetParkingIncomeMultiplier() * parked / interval;
}

void ParkingZoneController::CheckPayment(float deltaTime) {
  _timeLeftForPayment -= deltaTime;
  if (_timeLeftForPayment > 0) return;
  _timeLeftForPayment = TIME_BETWEEN_PAYMENTS;
  // The amount per second is added as it is, which is right only while TIME_BETWEEN_PAYMENTS is 1.
  _pendingMoney += CalculateMoneyPerSecond();
  // Small sums wait until they make up at least 1: at 0.4 per second, 1.2 is paid out at the third
  // check.
  if (_pendingMoney < 1) return;
  _currencies->MoneyController().AddAmount(_pendingMoney);
  _statistics->AddDouble("PARKING_EARNINGS", _pendingMoney);
  _pendingMoney = 0;
}

}  // namespace ambervine::people
