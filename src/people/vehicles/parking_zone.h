#pragma once

#include <initializer_list>
#include <memory>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "people/vehicles/parking_places.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/game/car_queue.h"

namespace ambervine {
class ModelMaker;
class Random;
class Sign;
}  // namespace ambervine
namespace ambervine::economy {
class ICurrencyService;
class IUpdateQuestsService;
class StatisticsSystem;
}  // namespace ambervine::economy
namespace ambervine::liveops {
class ITimedBonusesSystem;
}
namespace ambervine::shell {
class GlobalsSystem;
class IAnalyticsService;
class IGameRoot;
}  // namespace ambervine::shell

namespace ambervine::people {

class IAmbervineManagerMultipliersService;
class VehicleController;
enum class eParkingElementPhase;

/// Cars aren't saved: after a load the place is filled anew.
struct ParkingPersistentData : zones::AmbervineZoneSaveModel {
  int parkedSpots = 0;
  int passengers = 0;  // always
};
RECORD(ParkingPersistentData);

class ParkingZoneView final : public zones::AmbervineZoneView {
 public:
  void TakePlaces(const zones::PlacesRecord& places) override;
  const ParkingRecord& Places() const { return _places; }

 private:
  ParkingRecord _places;
};

/// The car park: a line in the street, and spots that earn money while a car stands there.
class ParkingZoneController final : public zones::AmbervineZoneController,
                                    public zones::IQueueCapacity {
 public:
  static constexpr float TIME_BETWEEN_PAYMENTS = 1;  // seconds

  explicit ParkingZoneController(std::unique_ptr<zones::ZoneModel> model);
  ~ParkingZoneController() override;

  zones::CarQueueSubController& Queue() { return *_queue; }
  int GetCurrentQueueCapacity() const override { return 10; }

  int GetParkingSlotsAmount() const;
  /// As many as the level gives; none goes.
  void CreateSpots();
  int GetTotalSpots() const { return static_cast<int>(_spots.size()); }
  int GetUsedSpots() const;
  int GetParkedSpots() const;
  /// Guests who came with the cars that are parked here, and are out.
  int GetPassengersAmount() const;
  /// -1 when none of the cars is his.
  int GetSpotWithPassenger(int clientId) const;
  int GetAvailableSpots() const { return GetTotalSpots() - GetUsedSpots(); }
  /// A random free one for the car; -1 when there is none.
  int TakeSpot(VehicleController& car);
  void ReleaseSpot(const VehicleController& car);
  /// Not while another one parks, or has just left its spot.
  bool MayLeave() const;
  /// Not while another one is still on its way to its spot, or leaves, nor when it is the turn of
  /// one that wants to.
  bool MayEnter() const;
  void OnParkInAnimationFinished();
  /// The number of free spots, as it is shown at the entry.
  void UpdateParkingUsageVisual();

  // Geometry, in the world.
  const ParkingSpotRecord& PlaceOf(int spot) const { return Find(spot).spot; }
  bool IsUnderground(int spot) const;
  Vector3 ToWorld(const Point& point) const;
  /// The first points on the way of a car that stands in the street.
  std::vector<Vector3> CreatePathFromStreet(const Vector3& car) const;
  std::vector<Vector3> CreatePathToEnterParkingSpot(int spot, const Vector3& car) const;
  std::vector<Vector3> CreatePathToExitParking(int spot) const;
  std::vector<Vector3> CreatePathFromSpotToSideway(int spot) const;

  float GetParkingIncomeMultiplier() const;
  double CalculateMoneyPerSecond() const;

  void Initialize() override;
  void Dispose() override;
  void Tick(float deltaTime) override;
  void ShowViewCurrentLevel() override;

 protected:
  void BindViewInternal(const Ref<zones::IZoneView>& view) override;
  void RefreshZoneLogicInternal() override;
  std::unique_ptr<zones::AmbervineZoneSaveModel> GeneratePersistentModel() const override;

 private:
  const ParkingRecord& Places() const;
  struct SpotPlace {
    const ParkingLaneRecord& lane;
    const ParkingSpotRecord& spot;
  };
  SpotPlace Find(int spot) const;
  void ShowMarks(int spot);
  /// Otherwise there is an error in the log.
  static bool IsSpot(int spot);
  void TryDequeue();
  bool IsAnyIn(std::initializer_list<eParkingElementPhase> phases) const;
  void CheckPayment(float deltaTime);

  std::unique_ptr<zones::CarQueueSubController> _queue;
  std::vector<Ref<VehicleController>> _spots;  // none: free
  std::vector<Ref<Sign>> _displays;
  int _spotsWithMarks = 0;
  double _pendingMoney = 0;
  float _timeLeftForPayment = 0;
  float _timeLeftForLeaving = 0;  // until the next car may
  int _nextToLeave = 0;           // the spot whose turn it is, or the first after it
  bool _hasEnteredLast = false;   // rather than left
  Factory<zones::CarQueueSubController> _queueFactory;
  Inject<Random> _random;
  Inject<ModelMaker> _maker;
  Inject<shell::GlobalsSystem> _globals;
  Inject<shell::IAnalyticsService> _analytics;
  Inject<shell::IGameRoot> _game;
  Inject<economy::ICurrencyService> _currencies;
  Inject<economy::IUpdateQuestsService> _quests;
  Inject<economy::StatisticsSystem> _statistics;
  Inject<IAmbervineManagerMultipliersService> _managers;
  Inject<liveops::ITimedBonusesSystem> _timedBonuses;
};

}  // namespace ambervine::people
