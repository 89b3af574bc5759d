/*
 * Declares offers for the kitchen, the garden, the suppliers, the candidates and the oven on top
 * of BaseVipController. The base runs the timing; a class here adds its id, the deck its delay is
 * drawn from, its conditions and its reward. DelayInternal is asked for each new wait,
 * ShouldActivateInternal when the offer might begin, and ShouldDeactivatePrematurely once a second
 * while it is active. The id also marks the offer in notices, logs and analytics, so two offers
 * mustn't share one.
 */
#pragma once

#include <vector>

#include "liveops/vips/base_vip_controller.h"

namespace ambervine::people {
class IEmployeeDraftSystem;
}
namespace ambervine::production {
class OvenSystem;
// Used here only through pointers, so the declaration is enough.
class PlotZoneController;
}  // namespace ambervine::production
namespace ambervine::tutorial {
class ITutorialProgressService;
}
namespace ambervine::zones {
class ISuppliersSystem;
class IZonesSystem;
class SupplierController;
}  // namespace ambervine::zones

namespace ambervine::liveops {

class ITimedBonusesSystem;

// Offers that are bound like those of `VipsInstaller` when designers want them.

class BoostKitchenVipController final : public BaseVipController {
 public:
  static constexpr const char* ID = "BOOST_KITCHEN_VIP";
  std::string Id() const override { return ID; }
  // Holds 1 and 0 until CalculateInternal has read the globals, which happens on activation.
  VipContent Content() const override { return {.multiplier = _multiplier, .duration = _duration}; }

 protected:
  std::optional<float> DelayInternal() override { return DrawDelay("VIDEO_BOOST_KITCHEN_DELAY"); }
  // Adds no condition of its own; the base still tests notices, videos and whether another offer
  // is active.
  bool ShouldActivateInternal() const override { return true; }
  void CalculateInternal() override;
  void ClaimInternal() override;

 private:
  Inject<ITimedBonusesSystem> _timedBonuses;
  float _multiplier = 1, _duration = 0;  // seconds
};

/// All that grows is ripe.
class InstantCropsVipController final : public BaseVipController {
 public:
  static constexpr const char* ID = "INSTANT_CROPS_VIP";
  std::string Id() const override { return ID; }
  VipContent Content() const override;
  /// Those on which something grows.
  std::vector<production::PlotZoneController*> AffectedPlots() const;

 protected:
  std::optional<float> DelayInternal() override { return DrawDelay("VIDEO_CROPS_DELAY"); }
  bool ShouldActivateInternal() const override;
  // The same test starts and ends the offer, so it goes at the next check once no plot has 30
  // seconds left.
  bool ShouldDeactivatePrematurely() const override { return !ShouldActivateInternal(); }
  void ClaimInternal() override;

 private:
  Inject<zones::IZonesSystem> _zones;
};

/// The lorry sets out now.
class InstantSuppliersVipController final : public BaseVipController {
 public:
  static constexpr const char* ID = "INSTANT_SUPPLIERS_VIP";
  std::string Id() const override { return ID; }
  VipContent Content() const override;
  /// Those with an order.
  std::vector<zones::SupplierController*> AffectedSuppliers() const;

 protected:
  std::optional<float> DelayInternal() override { return DrawDelay("VIDEO_SUPPLIERS_DELAY"); }
  bool ShouldActivateInternal() const override;
  // Withdrawn once no supplier has an order, since Content would then be empty.
  bool ShouldDeactivatePrematurely() const override { return AffectedSuppliers().empty(); }
  void ClaimInternal() override;

 private:
  Inject<zones::ISuppliersSystem> _suppliers;
};

/// New candidates in every slot.
class MoreEmployeesVipController final : public BaseVipController {
 public:
  static constexpr const char* ID = "MORE_CANDIDATES_VIP";
  std::string Id() const override { return ID; }
  /// Slots.
  double Amount() const override;

 protected:
  std::optional<float> DelayInternal() override { return DrawDelay("VIDEO_CANDIDATES_DELAY"); }
  bool ShouldActivateInternal() const override;
  bool ShouldDeactivatePrematurely() const override;
  void ClaimInternal() override;

 private:
  Inject<people::IEmployeeDraftSystem> _draft;
  Inject<tutorial::ITutorialProgressService> _tutorials;
};

/// What the oven bakes is done.
class OvenVipController final : public BaseVipController {
 public:
  static constexpr const char* ID = "OVEN_VIP";
  std::string Id() const override { return ID; }
  VipContent Content() const override;

 protected:
  std::optional<float> DelayInternal() override { return DrawDelay("VIDEO_OVEN_DELAY"); }
  bool ShouldActivateInternal() const override;
  // Ends the offer when the baking is over, because the condition that let it begin no longer
  // holds.
  bool ShouldDeactivatePrematurely() const override { return !ShouldActivateInternal(); }
  void ClaimInternal() override;

 private:
  Inject<production::OvenSystem> _oven;
};

}  // namespace ambervine::liveops
