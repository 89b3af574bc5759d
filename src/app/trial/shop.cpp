/*
 * Lists what the player could buy now if he had the money. Offers builds a fresh list from zones,
 * improvements, research and staff, and the Add methods leave out what something other than money
 * holds back, such as tokens, builders, energy or requirements. An offer carries its price, the
 * statistic it raises and a function that makes the purchase by id when it is called. Whether the
 * money suffices is not checked here, so the caller has to compare prices before it buys.
 */
#include "app/trial/shop.h"

#include <algorithm>

#include "app/trial/gifts.h"
#include "economy/currencies/currency_service.h"
#include "economy/improvements/improvements_system.h"
#include "economy/requirements/requirements_system.h"
#include "economy/research/investigations_system.h"
#include "economy/statistics/statistic_names.h"
#include "people/draft/employee_draft_system.h"
#include "people/employees/employees_system.h"
#include "people/employees/employees_ui_use_cases.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/zone_build_use_case.h"
#include "zones/game/zones_events_listener.h"
#include "zones/room/hall.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {

namespace {

std::string StaffStatistic(const zones::EmployeeZoneController& zone) {
  return zone.AmbervineModel().StaticModel().workerType + "S_COUNT";
}

// A workstation that belongs to an employee zone counts for its workers and not for its own level:
// a workerType of FARMER gives FARMERS_COUNT. A table counts for the tables' quest parameter until
// it is built, and after that, like the rest, for the level of its zone.
std::string StatisticOf(const zones::AmbervineZoneController& zone) {
  const auto* workplace = dynamic_cast<const zones::WorkstationZoneController*>(&zone);
  const auto* employer = workplace ? workplace->ParentEmployeeZone() : nullptr;
  if (employer) return StaffStatistic(*employer);
  bool isNewTable = !zone.IsBuilt() && dynamic_cast<const zones::TableZoneController*>(&zone);
  return isNewTable ? zones::AmbervineZonesEventsListenerProxy::TABLES_QUEST_PARAMETER
                    : economy::LevelStatistic(zone.Model().id);
}

}  // namespace

std::vector<Offer> Shop::Offers() const {
  std::vector<Offer> offers;
  AddZones(offers);
  AddImprovements(offers);
  AddResearch(offers);
  AddStaff(offers);
  return offers;
}

void Shop::AddZones(std::vector<Offer>& offers) const {
  using Zone = zones::AmbervineZoneController;
  // A zone without a price is left out, and idle builders matter only where building takes time.
  auto canStart = [this](const Zone& zone) {
    const std::string& id = zone.Model().id;
    return !zone.Build->IsBuilding() && zone.BuildCost() > 0 && zone.CanBeUpgraded() &&
           (!_building->HasBuildDuration(id) || _building->HasIdleBuilders()) &&
           _currencies->ResearchTokensController().CanAffordPrice(zone.BuildTokenCost());
  };
  const Zone* generator = _zones->FindFirst<Zone>([&](const Zone& zone) {
    return zone.Model().staticModel.zoneType == "EnergyGenerator" && canStart(zone);
  });
  auto add = [&](const Zone& zone, const std::string& statistic) {
    // Who wants a place for which the energy lacks, first wants the generator's next level.
    const Zone* next = _building->HasEnoughEnergyToBuild(zone.Model().id) ? &zone : generator;
    // Without enough energy and without a generator that can start, there is nothing to offer.
    if (!next) return;
    offers.push_back({next->Model().id, statistic, next->BuildCost(), !next->IsBuilt(),
                      [this, id = next->Model().id] { return _building->LevelUpZone(id); }});
  };
  for (const Zone* zone : _zones->FindAll<Zone>()) {
    // What is free comes by itself.
    if (canStart(*zone)) add(*zone, StatisticOf(*zone));
    // Who wants a place that waits for others wants those.
    for (const auto* need :
         _requirements->GetPendingLevelRequirements(zone->Model().id, zone->Model().level + 1)) {
      if (need->StaticModel().RequirementType != "Zone") continue;
      const auto* first = _zones->Find<Zone>(need->StaticModel().RequiredId);
      // The offer is for the needed zone but carries the statistic of the one that waits, so a
      // quest for the latter makes the former wanted. One zone can thus be offered more than once.
      if (first && canStart(*first)) add(*first, StatisticOf(*zone));
    }
  }
}

void Shop::AddImprovements(std::vector<Offer>& offers) const {
  for (const economy::ImprovementController* improvement : _improvements->Improvements()) {
    const std::string& id = improvement->Id();
    const bool isHere = _zones->Find(improvement->StaticModel().ZoneId) != nullptr;
    if (!isHere || improvement->GetCurrentTier() < 0 || _improving->IsAtMaxLevel(id) ||
        _requirements->HasPendingLevelRequirements(id, improvement->Level() + 1)) {
      continue;
    }
    offers.push_back({id, economy::LevelStatistic(id), improvement->Cost(), false,
                      [this, id] { return _improving->TryLevelUpImprovement(id); }});
  }
}

void Shop::AddResearch(std::vector<Offer>& offers) const {
  // While one investigation runs, no other is offered.
  if (_research->CurrentInvestigation()) return;
  economy::CurrencyController& tokens = _currencies->ResearchTokensController();
  for (const economy::InvestigationController* research : _research->AvailableInvestigations()) {
    const std::string& id = research->Id();
    const double price = research->MoneyCost(), tokenPrice = research->TokenCost();
    if (research->IsAtMaxLevel() || !tokens.CanAffordPrice(tokenPrice) ||
        _requirements->HasPendingLevelRequirements(id, research->Level() + 1)) {
      continue;
    }
    // The research starts first, and each payment follows only if the step before it succeeded.
    // The id and the prices are copied, for the function outlives this loop.
    offers.push_back(
        {id, economy::LevelStatistic(id), price, !research->IsUnlocked(), [=, this, &tokens] {
           return _research->TryStartInvestigation(id) &&
                  _currencies->MoneyController().SpendAmount(price) &&
                  tokens.SpendAmount(tokenPrice);
         }});
  }
}

std::vector<const zones::EmployeeZoneController*> Shop::FreeWorkplaces() const {
  auto free = _zones->Find<zones::EmployeeZoneController>([](const auto& zone) {
    return zone.IsBuilt() && zone.GetCurrentAssignedWorkers() < zone.GetCurrentMaxWorkers();
  });
  // A patch he looks after himself as long as nobody else does.
  std::ranges::stable_sort(free, {}, [](const auto* zone) {
    // A farmers' zone without workers counts as 1, so it comes after other empty workplaces and
    // level with one that has a single worker.
    return zone->GetCurrentAssignedWorkers() + (StaffStatistic(*zone) == "FARMERS_COUNT" ? 1 : 0);
  });
  std::vector<const zones::EmployeeZoneController*> workplaces;
  for (const auto* zone : free) {
    // The zones are sorted by now, so the first of each kind is the one with the fewest workers.
    bool isNew = std::ranges::none_of(workplaces, [&](const auto* known) {
      return StaffStatistic(*known) == StaffStatistic(*zone);
    });
    if (isNew) workplaces.push_back(zone);
  }
  return workplaces;
}

void Shop::AddStaff(std::vector<Offer>& offers) const {
  if (_employees->EmployeeAmount() >= _employees->EmployeeMaxAmount()) return;
  // Each candidate is offered for each workplace: two workplaces and three candidates give up to
  // six offers.
  for (const auto* workplace : FreeWorkplaces()) {
    for (const people::EmployeeController* candidate : _draft->Candidates()) {
      const int id = candidate->Id();
      const bool isGift = candidate->EmployeeModel().isVideoEmployee;
      if (isGift && !_gifts->IsReady()) continue;
      auto hire = [this, id, isGift, zoneId = workplace->Model().id] {
        if (!_hiring->HireEmployeeFromDraft(id, isGift)) return false;
        _hiring->AssignEmployee(id, 0, zoneId);
        return true;
      };
      // This reports success as soon as the video is asked for; the hiring itself follows when the
      // video has finished.
      auto take = [this, hire] {
        _gifts->Use("HIRE_EMPLOYEE", hire);
        return true;
      };
      // The two lambdas have different types, so one is wrapped in std::function to give the
      // choice a common type.
      offers.push_back({.id = std::to_string(id),
                        .statistic = StaffStatistic(*workplace),
                        .price = isGift ? 0 : _draft->GetHireCost(id),
                        .buy = isGift ? std::function<bool()>(take) : hire,
                        .fillsPlace = true});
    }
  }
}

}  // namespace ambervine::app
