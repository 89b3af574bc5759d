/*
 * Checks whether a zone can get its next level, takes the price and starts the work, and later
 * ends or collects it. LevelUpZone makes all its checks first and touches the wallets only
 * afterwards, so a refusal costs nothing. A build with a duration also needs an idle builder.
 * Finishing early goes through the purchase service, with a callback that ends the build.
 */
#include "zones/game/zone_build_use_case.h"

#include <algorithm>

#include "core/formatting/number_formatting.h"
#include "economy/currencies/currency_service.h"
#include "engine/base/log.h"
#include "liveops/purchases/purchase_service.h"
#include "liveops/purchases/time_to_gems_service.h"
#include "tutorial/tutorial_ports.h"
#include "world/builders/builders.h"
#include "world/world_ports.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/energy/energy_system.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

namespace {

std::string HaveAndRequired(double amount, float price) {
  return "(have: " + core::DoubleExtensions::ToText(amount) +
         ", required: " + core::FloatExtensions::ToText(price);
}

}  // namespace

AmbervineZoneController* ZoneBuildUseCase::Find(const std::string& zoneId) const {
  auto* zone = _zonesSystem->Find<AmbervineZoneController>(zoneId);
  if (!zone) Log::Error("#BUILD# There is no zone with id = " + zoneId);
  return zone;
}

bool ZoneBuildUseCase::LevelUpZone(const std::string& zoneId) {
  AmbervineZoneController* zone = Find(zoneId);
  // A level already begun is refused without a log entry, as is a lack of idle builders further
  // down; the other refusals are logged.
  if (!zone || zone->IsNextLevelBegun()) return false;
  auto refuse = [&](const std::string& reason) {
    Log::Error("#BUILD# Zone with id = " + zoneId + " can't be upgraded" + reason);
    return false;
  };
  if (zone->IsAtMaxLevel()) return refuse(" because it has reached max level");
  if (!HasEnoughEnergyToBuild(zoneId)) return refuse(" because it has not enough energy");

  auto& money = _currencyService->MoneyController();
  float price = zone->BuildCost();
  // Asked once, before the level changes, because it holds only at level 0; the checks and the
  // top-up below must agree on it.
  const bool isLackPaid = IsLackPaid(zoneId);
  if (!isLackPaid && !money.CanAffordPrice(price)) {
    return refuse(", not enough money " + HaveAndRequired(money.GetAmount(), price));
  }
  auto& tokens = _currencyService->ResearchTokensController();
  float tokenPrice = zone->BuildTokenCost();
  if (!isLackPaid && !tokens.CanAffordPrice(tokenPrice)) {
    return refuse(", not enough tokens " + HaveAndRequired(tokens.GetAmount(), tokenPrice));
  }
  bool needsBuilder = HasBuildDuration(zoneId);
  if (needsBuilder && !HasIdleBuilders()) return false;

  if (isLackPaid) {
    // Tops up just the gap, so the full price can be spent below: with 30 held and a price of 100,
    // 70 is added and 0 remains. Someone holding 150 gets nothing, as max turns -50 into 0.
    money.AddAmount(std::max(0.0, price - money.GetAmount()));
    tokens.AddAmount(std::max(0.0, tokenPrice - tokens.GetAmount()));
  }
  money.SpendAmount(price);
  tokens.SpendAmount(tokenPrice);
  zone->Build->LevelUp(false);
  if (needsBuilder) _buildersService->PutToWork(zoneId);
  return true;
}

void ZoneBuildUseCase::FinishBuildingProcess(const std::string& zoneId) {
  AmbervineZoneController* zone = Find(zoneId);
  if (!zone) return;
  if (!zone->Build->IsBuilding()) {
    Log::Error("#BUILD# Trying to spend gems on zone " + zoneId + " that isn't in Building state.");
    return;
  }
  int price = _timeToGemsService->GetGemsCost(zone->Build->RemainingTime());
  // The zone may be gone when the callback runs, so it holds a Ref and tests it instead of keeping
  // the raw pointer.
  _purchaseService->TryToSpendGems(price, "Build", zoneId, [zone = Ref<ZoneController>(zone)] {
    if (zone) zone->Build->FinishBuildingProcess(false);
  });
}

void ZoneBuildUseCase::GivePaid(const std::string& zoneId) {
  AmbervineZoneController* zone = Find(zoneId);
  // A build that has ended in the meantime is left alone.
  if (zone && zone->Build->IsBuilding()) zone->Build->FinishBuildingProcess(false);
}

void ZoneBuildUseCase::CompleteBuildingProcess(const std::string& zoneId) {
  if (AmbervineZoneController* zone = Find(zoneId)) zone->Build->CompleteBuildingProcess();
}

int ZoneBuildUseCase::GetZoneLevel(const std::string& zoneId) const {
  AmbervineZoneController* zone = Find(zoneId);
  // An unknown zone also gives 0, so the result can't tell it from a zone at level 0.
  return zone ? zone->Model().level : 0;
}

bool ZoneBuildUseCase::HasIdleBuilders() const {
  return _buildersService->IdleBuildersCount() > 0;
}

bool ZoneBuildUseCase::HasBuildDuration(const std::string& zoneId) const {
  AmbervineZoneController* zone = Find(zoneId);
  return zone && zone->Build->Duration() > 0;
}

bool ZoneBuildUseCase::HasEnoughEnergyToBuild(const std::string& zoneId) const {
  AmbervineZoneController* zone = Find(zoneId);
  if (!zone) return false;
  int extraEnergy = zone->GetEnergyConsumedDiffForNextLevel();
  // A next level that needs no more energy than this one passes without asking the energy system:
  // differences of 0 and -3 pass at once, while 5 must be available.
  return extraEnergy < 1 || _energySystem->HasEnoughAvailableEnergy(extraEnergy);
}

bool ZoneBuildUseCase::HasEnoughResources(const std::string& zoneId) const {
  AmbervineZoneController* zone = Find(zoneId);
  if (!zone) return false;
  // Covers money and tokens only; energy and builders have checks of their own.
  return IsLackPaid(zoneId) ||
         (_currencyService->MoneyController().CanAffordPrice(zone->BuildCost()) &&
          _currencyService->ResearchTokensController().CanAffordPrice(zone->BuildTokenCost()));
}

bool ZoneBuildUseCase::IsLackPaid(const std::string& zoneId) const {
  return GetZoneLevel(zoneId) == 0 && _tutorials->IsPromised(zoneId);
}

}  // namespace ambervine::zones
