#pragma once

#include <string>

#include "production/garden/farmer_states.h"

namespace ambervine::production {

class FishingPatchZoneController;

// A fisher does what farmers do, but gets to the plots by boat. It stays on board until it has to
// go ashore.

/// How a fisher moves; part of each of its states.
class FisherMovement final {
 public:
  /// To a place at a plot, to do that work there: aboard if need be, then by boat.
  Routine SailTo(FisherController& fisher, Ref<zones::SlotController> slot, std::string work) const;
  /// To where the boat goes.
  Routine LookAhead(FisherController& fisher) const;
  /// Back to the dock and ashore, if it is at sea.
  Routine Dock(FisherController& fisher) const;

 private:
  /// None without a boat.
  static Ref<FishingPatchZoneController> PatchOf(const FisherController& fisher);

  Inject<people::PeopleMovementUseCases> _movement;
  Inject<zones::IZonesSystem> _zones;
};

struct FisherIdleState final : FarmerIdleState {
 protected:
  Routine PrepareIdle() override;
  FisherMovement _boat;
};
RECORD(FisherIdleState);

struct FisherSeedState final : FarmerSeedState {
 protected:
  Routine DoMovement(Ref<zones::SlotController> slot) override;
  FisherMovement _boat;
};
RECORD(FisherSeedState);

struct FisherHarverstState final : FarmerHarvestState {
 protected:
  Routine DoMovement(Ref<zones::SlotController> slot) override;
  FisherMovement _boat;
};
RECORD(FisherHarverstState);

struct FisherDeliverState final : FarmerDeliverState {
 protected:
  Routine DoMovement() override;
  /// Only once it is ashore.
  Routine PickUpDeliveryContainer() override;
  FisherMovement _boat;
};
RECORD(FisherDeliverState);

}  // namespace ambervine::production
