/*
 * Works out what five offers promise, when they may begin and what claiming them does. The base
 * class asks ShouldActivateInternal before an offer starts and calls ClaimInternal when the player
 * takes it. The offers for crops, suppliers and the oven look at the game anew with each call, so
 * their content follows what grows, is ordered or bakes. The kitchen boost instead stores its
 * values in CalculateInternal and keeps them for the claim.
 */
#include "liveops/vips/more_vip_kinds.h"

#include <algorithm>

#include "liveops/bonuses/timed_bonuses_system.h"
#include "people/draft/employee_draft_system.h"
#include "production/garden/patch_zone.h"
#include "production/garden/plot_zone.h"
#include "production/oven/oven_system.h"
#include "production/oven/oven_zone.h"
#include "tutorial/tutorial_ports.h"
#include "zones/game/zone_job.h"
#include "zones/suppliers/suppliers_system.h"
#include "zones/zone/zones_system.h"

namespace ambervine::liveops {

using production::PlotZoneController;

// The kitchen

void BoostKitchenVipController::CalculateInternal() {
  _multiplier = Global(ITimedBonusesSystem::KITCHEN);
  _duration = Global("VIDEO_BOOST_KITCHEN_DURATION");
}

void BoostKitchenVipController::ClaimInternal() {
  // Uses the stored values, so a claim gives what Content showed, even if the globals have changed
  // since.
  _timedBonuses->ActivateTimedBonus(ITimedBonusesSystem::KITCHEN, _duration, _multiplier);
}

// The garden

std::vector<PlotZoneController*> InstantCropsVipController::AffectedPlots() const {
  return _zones->Find<PlotZoneController>([](const PlotZoneController& plot) {
    return plot.IsBuilt() && plot.PlotModel().State == production::ePlotState::GROWING;
  });
}

VipContent InstantCropsVipController::Content() const {
  VipContent content;
  for (const PlotZoneController* plot : AffectedPlots()) {
    // Several plots can grow the same crop, so the amounts add up under its id.
    content.items[plot->Patch()->PatchModel().CropId()] +=
        plot->Patch()->CalculateAmountGenerated(false);
  }
  return content;
}

bool InstantCropsVipController::ShouldActivateInternal() const {
  constexpr float kWorthIt = 30;  // seconds
  // Without growing plots the answer is false; plots with 10 and 45 seconds left give true.
  return std::ranges::any_of(AffectedPlots(), [](const PlotZoneController* plot) {
    return plot->Job->RemainingTime() >= kWorthIt;
  });
}

void InstantCropsVipController::ClaimInternal() {
  // The list is made before the first job is finished, so finishing one doesn't change what the
  // loop walks over.
  for (PlotZoneController* plot : AffectedPlots()) {
    if (plot->Job->HasJob()) plot->Job->FinishJob();
  }
}

// Suppliers

std::vector<zones::SupplierController*> InstantSuppliersVipController::AffectedSuppliers() const {
  auto suppliers = _suppliers->AllSuppliers();
  std::erase_if(suppliers, [](const auto* supplier) { return supplier->Amount() <= 0; });
  return suppliers;
}

VipContent InstantSuppliersVipController::Content() const {
  VipContent content;
  for (const auto* supplier : AffectedSuppliers()) {
    content.items[supplier->Product()] += supplier->Amount();
  }
  return content;
}

bool InstantSuppliersVipController::ShouldActivateInternal() const {
  return _suppliers->RemainingTime() <= 30;
}

void InstantSuppliersVipController::ClaimInternal() {
  _suppliers->AccelerateSupplier();
}

// Candidates

double MoreEmployeesVipController::Amount() const {
  return _draft->SlotCount();
}

bool MoreEmployeesVipController::ShouldActivateInternal() const {
  return _tutorials->IsCompleted("NEW_TUT_EMPLOYEE_SLOTS");
}

bool MoreEmployeesVipController::ShouldDeactivatePrematurely() const {
  return _draft->EmptySlotCount() < 2;
}

void MoreEmployeesVipController::ClaimInternal() {
  _draft->RefillAllSlots();
}

// The oven

VipContent OvenVipController::Content() const {
  const production::OvenRecipeModel* recipe = _oven->ActiveRecipe();
  VipContent content;
  // Enters the item with an amount of 0; without a recipe the content stays empty.
  if (recipe) content.items[recipe->Item().Id] = 0;
  return content;
}

bool OvenVipController::ShouldActivateInternal() const {
  const production::OvenZoneController* oven = _oven->Oven();
  return oven && oven->Job->HasJob();
}

void OvenVipController::ClaimInternal() {
  // Asked again, because the baking can have ended since the last check, which comes once a
  // second.
  if (ShouldActivateInternal()) _oven->Oven()->Job->FinishJob();
}

}  // namespace ambervine::liveops
