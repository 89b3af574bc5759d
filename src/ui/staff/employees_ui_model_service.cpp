/*
 * Turns employees, zones and workstations into the models that the staff and assign menus show.
 * ToModel describes a person and PlaceAt a workstation; the lists are put together from these.
 * ListedZones gives the order of the zones and lets one patch stand for its whole group, and
 * ZonesOf opens that group again, so a loop over the places needs both. Nothing is cached here: a
 * call reads the state of the game anew, and salaries stay empty while nobody is paid.
 */
#include "ui/staff/employees_ui_model_service.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <regex>
#include <set>

#include "core/formatting/number_text.h"
#include "economy/currencies/currency_service.h"
#include "economy/requirements/requirements_system.h"
#include "economy/salaries/salaries_service.h"
#include "engine/texts/texts.h"
#include "people/draft/employee_draft_system.h"
#include "people/employees/employees_system.h"
#include "shell/numbers/prettifier_service.h"
#include "ui/hiring/premium_offer.h"
#include "ui/services/ui_features.h"
#include "ui/staff/portraits_service.h"
#include "ui/staff/rarity_looks.h"
#include "ui/zones/models/zone_name.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

using economy::ICurrencyService;
using zones::AmbervineZoneController;
using zones::EmployeeZoneController;
using zones::WorkstationZoneController;

namespace {

constexpr const char* kNoWorkIcon = "asleep";

// Patches are shown together under their parent; CategoryOf, ListedZones and GetAssignMenuModel
// all treat them apart.
bool IsPatch(const AmbervineZoneController& zone) {
  const std::string& type = zone.Model().staticModel.zoneType;
  return type == "Patch" || type == "FishingPatch";
}

bool ComesFirst(const zones::ZoneController* one, const zones::ZoneController* other) {
  return one->Model().id < other->Model().id;
}

/// All of it, but in each line from the first bold word to the last.
std::string InItalics(const std::string& text) {
  // The greedy .* reaches the last closing tag and stops at a line break, which gives at most one
  // match in a line. The match is put back between two italic stretches, so the italics end before
  // it and start again after it.
  static const std::regex kBold("<b>.*</b>");
  return "<i>" + std::regex_replace(text, kBold, "</i>$&<i>") + "</i>";
}

}  // namespace

// People

int EmployeesUIModelService::GetMaxEmployees() const {
  return _employees->EmployeeMaxAmount();
}

int EmployeesUIModelService::GetCurrentEmployees() const {
  return _employees->EmployeeAmount();
}

int EmployeesUIModelService::EmployeeDraftCount() const {
  // With three candidates and a premium offer this is 4.
  return static_cast<int>(_draft->Candidates().size()) + (_premium->Get() ? 1 : 0);
}

EmployeeUIModel EmployeesUIModelService::GetEmployeeUIModel(int employeeId) const {
  return ToModel(_employees->Find(employeeId));
}

EmployeeUIModel EmployeesUIModelService::ToModel(const people::EmployeeController* employee) const {
  EmployeeUIModel model;
  model.zoneName = _texts->Get("UI_NOT_ASSIGNED", "UI");
  model.zoneIcon = kNoWorkIcon;
  // The neutral words above stay for nobody, and also for somebody whose zone isn't found below.
  if (!employee) return model;
  const people::EmployeeModel& data = employee->EmployeeModel();
  model.id = employee->Id();
  model.name = data.name;
  model.rarity = data.Rarity();
  model.look = _portraits->GetLook(*employee);
  if (_salariesRule->ArePaid()) {
    // Negative, as it is money that goes out: 119.6 is passed on as -120.
    model.salary = _numbers->ToShortNumber(-std::round(_salaries->CalculateSalary(*employee)));
  }
  for (const auto* trait : data.Traits()) {
    // What somebody asks for matters until he is hired.
    const bool isOver = data.isHired && !_salariesRule->ArePaid();
    if (isOver && trait->effect == "MODIFY_SALARY") continue;
    std::string effect = _texts->Get(trait->localization + "_DESC", "WORKERS_TRAITS");
    model.traits.push_back(
        {.picture = trait->icon,
         .name = _texts->Get(trait->localization + "_NAME", "WORKERS_TRAITS"),
         .value = core::FillNumber(InItalics(effect), data.GetTraitValue(trait->effect)),
         .isBad = trait->rarity == people::eEmployeeTraitRarity::NEGATIVE,
         .look = RarityLook("Trait", trait->rarity)});
  }
  model.zoneId = employee->AssociatedZone->AssociatedZoneId();
  // The name is that of the zone itself, but the icon is that of its category, so a patch has its
  // parent's icon.
  if (const auto* zone = _zones->Find<AmbervineZoneController>(model.zoneId)) {
    model.zoneName = NameOf(*zone, *_texts);
    model.zoneIcon = CategoryOf(*zone)->AmbervineModel().StaticModel().icon;
  }
  return model;
}

HiredEmployeeUIModel EmployeesUIModelService::GetHiredEmployeeUIModel(int employeeId) const {
  // The signed salary comes with the base; plainSalary is added under the same rule and stays
  // empty for somebody who has gone.
  HiredEmployeeUIModel model{GetEmployeeUIModel(employeeId)};
  const people::EmployeeController* employee = _employees->Find(employeeId);
  if (employee && _salariesRule->ArePaid()) {
    model.plainSalary = _numbers->ToShortPrettyNumber(_salaries->CalculateSalary(*employee));
  }
  return model;
}

std::vector<people::EmployeeController*> EmployeesUIModelService::FreeEmployees() const {
  return _employees->FindAll([](const people::EmployeeController& employee) {
    return !employee.AssociatedZone->HasZone();
  });
}

StaffFactsModel EmployeesUIModelService::GetStaffFacts() const {
  StaffFactsModel facts{.count = GetCurrentEmployees(),
                        .most = GetMaxEmployees(),
                        .salaries = "",
                        .candidates = EmployeeDraftCount()};
  if (_salariesRule->ArePaid()) {
    facts.salaries = _numbers->ToShortNumber(-std::round(_salaries->GetTotalSalariesPrice()));
  }
  return facts;
}

// Places

const AmbervineZoneController* EmployeesUIModelService::CategoryOf(
    const AmbervineZoneController& zone) {
  if (!IsPatch(zone)) return &zone;
  const auto* parent = dynamic_cast<AmbervineZoneController*>(zone.Hierarchy->ParentZone());
  // A patch without such a parent counts as its own category, so the result is never null and
  // ZonesOf can compare it with the zone.
  return parent ? parent : &zone;
}

std::string EmployeesUIModelService::GetZoneName(const std::string& zoneId) const {
  const auto* zone = _zones->Find<AmbervineZoneController>(zoneId);
  return zone ? NameOf(*zone, *_texts) : "";
}

std::vector<const EmployeeZoneController*> EmployeesUIModelService::ListedZones(
    bool withCounters) const {
  auto indexOf = [this](const EmployeeZoneController* zone) {
    const std::string& kind = CategoryOf(*zone)->Model().staticModel.id;
    auto row =
        std::ranges::find_if(*_zoneKinds, [&](const auto& one) { return one.first == kind; });
    // A kind that isn't in _zoneKinds gets the index past the last one and so comes at the end.
    return std::distance(_zoneKinds->begin(), row);
  };
  auto built = _zones->FindBuiltZones<EmployeeZoneController>();
  // Stable, so zones of the same kind stay in the order in which FindBuiltZones gave them.
  std::ranges::stable_sort(built, {}, indexOf);
  std::vector<const EmployeeZoneController*> listed;
  std::set<std::string> combined;
  for (const EmployeeZoneController* zone : built) {
    const std::string& type = zone->Model().staticModel.zoneType;
    // insert gives false for a type that is there already, so of three Patch zones only the first
    // is listed, and FishingPatch gets one entry of its own.
    if ((type == "Counter" && !withCounters) || (IsPatch(*zone) && !combined.insert(type).second))
      continue;
    listed.push_back(zone);
  }
  return listed;
}

std::vector<const EmployeeZoneController*> EmployeesUIModelService::ZonesOf(
    const EmployeeZoneController& listed) {
  const AmbervineZoneController* category = CategoryOf(listed);
  if (category == &listed) return {&listed};
  auto patches = category->Hierarchy->Find<EmployeeZoneController>(
      [](const EmployeeZoneController& zone) { return zone.IsBuilt(); });
  std::ranges::sort(patches, ComesFirst);
  return {patches.begin(), patches.end()};
}

std::vector<StaffZoneModel> EmployeesUIModelService::GetEmployeeListUIModel() const {
  std::vector<StaffZoneModel> categories;
  for (const EmployeeZoneController* listed : ListedZones()) {
    const AmbervineZoneController* shown = CategoryOf(*listed);
    StaffZoneModel& category = categories.emplace_back();
    category.id = shown->Model().id;
    category.title = NameOf(*shown, *_texts);
    category.icon = shown->AmbervineModel().StaticModel().icon;
    // For a patch this gathers the places of its whole group in one category.
    for (const EmployeeZoneController* zone : ZonesOf(*listed)) AddPlaces(*zone, category);
  }
  auto free = FreeEmployees();
  if (free.empty()) return categories;
  StaffZoneModel& category = categories.emplace_back();
  category.title = _texts->Get("UI_NOT_ASSIGNED", "UI");
  category.icon = kNoWorkIcon;
  for (const people::EmployeeController* employee : free) {
    // The tile keeps its default state, ASSIGNED, and has no workstationId.
    ShowWorker(*employee, category.places.emplace_back());
  }
  return categories;
}

void EmployeesUIModelService::AddPlaces(const EmployeeZoneController& zone,
                                        StaffZoneModel& category) const {
  auto workstations = zone.Workstations();
  std::ranges::sort(workstations, ComesFirst);
  // Built ones come first, each part still by id: a built, b not, c built gives a, c, b. The sort
  // must come before, or the parts would have no order of their own.
  std::ranges::stable_partition(workstations, [](const auto* one) { return one->IsBuilt(); });
  for (const WorkstationZoneController* workstation : workstations) {
    if (!workstation->IsBuilt() && !IsVisible(*workstation, zone)) continue;
    StaffTileModel place = PlaceAt(*workstation);
    place.parentZoneId = zone.Model().id;
    place.categoryId = category.id;
    category.places.push_back(std::move(place));
  }
}

StaffTileModel EmployeesUIModelService::PlaceAt(
    const WorkstationZoneController& workstation) const {
  using eStates = StaffTileModel::eStates;
  StaffTileModel place;
  place.workstationId = workstation.Model().id;
  place.buildCosts[ICurrencyService::MONEY_CURRENCY] = workstation.BuildCost();
  place.buildCosts[ICurrencyService::RESEARCH_TOKENS_CURRENCY] = workstation.BuildTokenCost();
  // A worker counts before anything else, so a place that has one is never offered for building.
  // If the id finds nobody, the tile keeps it with the default look and the state ASSIGNED.
  if (workstation.WorkstationModel().HasWorker()) {
    place.employeeId = *workstation.WorkstationModel().WorkerId;
    if (const auto* worker = _employees->Find(place.employeeId)) ShowWorker(*worker, place);
  } else if (workstation.IsBuilt()) {
    place.state = eStates::UNASSIGNED;
  } else {
    // Asks about the next level, so for a place at level 0 about level 1. The cost isn't looked
    // at: a place that is too dear is still BUILD.
    bool canBuild =
        !workstation.IsAtMaxLevel() && !_requirements->HasPendingLevelRequirements(
                                           place.workstationId, workstation.Model().level + 1);
    place.state = canBuild ? eStates::BUILD : eStates::UNAVAILABLE;
  }
  return place;
}

void EmployeesUIModelService::ShowWorker(const people::EmployeeController& employee,
                                         StaffTileModel& place) const {
  place.employeeId = employee.Id();
  place.rarity = employee.EmployeeModel().Rarity();
  place.look = _portraits->GetLook(employee);
}

bool EmployeesUIModelService::IsVisible(const WorkstationZoneController& workstation,
                                        const EmployeeZoneController& parent) const {
  const std::string& id = workstation.Model().id;
  if (!_features->CanShow(eHideableUiFeature::EMPLOYEES)) return false;
  if (!_requirements->HasPendingLevelRequirements(id, 1)) return true;
  // One requirement on the parent that is near enough will do, whatever else is pending. With the
  // parent at level 2, a place that needs it at level 3 is shown locked, and one that needs level
  // 4 stays hidden.
  return std::ranges::any_of(
      _requirements->GetPendingLevelRequirements(id, 1), [&](const auto* requirement) {
        const economy::RequirementStaticModel& data = requirement->StaticModel();
        return data.RequirementType == "Zone" && data.RequiredId == parent.Model().id &&
               data.RequiredLevel <= parent.Model().level + 1;
      });
}

// employeeId is the one to be replaced, or negative for a free place. He is left out of the
// others, while his colleagues in the same zone are offered.
AssignMenuModel EmployeesUIModelService::GetAssignMenuModel(int employeeId,
                                                            const std::string& zoneId) const {
  AssignMenuModel model;
  if (const auto* zone = _zones->Find<AmbervineZoneController>(zoneId)) {
    model.zoneName = NameOf(*zone, *_texts);
    model.zoneIcon = CategoryOf(*zone)->AmbervineModel().StaticModel().icon;
  }
  for (const auto* employee : FreeEmployees()) model.free.push_back(ToModel(employee));
  // With counters, so that people who work there can be chosen too.
  for (const EmployeeZoneController* listed : ListedZones(true)) {
    for (const EmployeeZoneController* zone : ZonesOf(*listed)) {
      if (zone->Model().id == zoneId && employeeId < 0) continue;  // they work there already
      auto workers = _employees->FindEmployeesAtZone(zone->Model().id);
      std::erase_if(workers, [&](const auto* worker) { return worker->Id() == employeeId; });
      // After the erase, so that the one left out doesn't take the single line that a patch has.
      if (IsPatch(*zone) && workers.size() > 1) workers.resize(1);
      for (const auto* worker : workers) model.others.push_back(ToModel(worker));
    }
  }
  return model;
}

bool EmployeesUIModelService::ZoneHasAvailableWorkerSlots(const std::string& zoneId) const {
  const auto* zone = _zones->Find<EmployeeZoneController>(zoneId);
  // Counts people against the limit, 2 of 3 giving true; a zone that isn't found has no slots.
  return zone && static_cast<int>(_employees->FindEmployeesAtZone(zoneId).size()) <
                     zone->GetCurrentMaxWorkers();
}

int EmployeesUIModelService::GetZonesWithoutEmployees() const {
  std::ptrdiff_t count = 0;
  for (const EmployeeZoneController* listed : ListedZones()) {
    // Through ZonesOf, so that each built patch of a group is looked at and not just the listed
    // one.
    for (const EmployeeZoneController* zone : ZonesOf(*listed)) {
      count += std::ranges::count_if(zone->Workstations(), [](const auto* workstation) {
        return workstation->IsBuilt() && !workstation->WorkstationModel().HasWorker();
      });
    }
  }
  return static_cast<int>(count);
}

bool EmployeesUIModelService::CanBuildPlace() const {
  auto canBuild = [](const StaffTileModel& place) {
    return place.state == StaffTileModel::eStates::BUILD;
  };
  // Goes by the same tiles as the menu, so it agrees with what the player would see there, but it
  // makes the whole list for one answer. Whether he can pay isn't asked.
  return std::ranges::any_of(GetEmployeeListUIModel(), [&](const StaffZoneModel& category) {
    return std::ranges::any_of(category.places, canBuild);
  });
}

}  // namespace ambervine::ui
