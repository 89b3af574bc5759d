/*
 * Compares the state of built zones with the live notices, and raises or dismisses a notice only
 * where the two differ. A refresh can therefore be repeated at will without making duplicates.
 * Kitchen stations and patches are checked one by one, while for the other types the first built
 * zone stands for its type.
 */
#include "ui/news/problem_notifications_service.h"

#include <algorithm>

#include "people/employees/employees_system.h"
#include "production/converters/converter_zone_controller.h"
#include "production/garden/patch_zone.h"
#include "ui/news/notifications_service.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

namespace {

// Both names contain "Problem", by which NotificationsService knows that they must not expire.
constexpr const char* kNoEmployee = "NoEmployeeProblem";
constexpr const char* kNoCrop = "NoCropTypeSelectedProblem";

bool IsBuilt(const zones::ZoneController& zone) {
  return zone.IsBuilt();
}

}  // namespace

void ProblemNotificationsService::RefreshNotifications() {
  RefreshKitchen();
  RefreshStaffOf("Counter");
  RefreshPatches();
  for (const char* zoneType : {"Garden", "Room", "Oven"}) RefreshStaffOf(zoneType);
}

void ProblemNotificationsService::RefreshKitchen() {
  for (auto* station : _zones->Find<production::ConverterZoneController>(IsBuilt)) {
    const std::string& id = station->Model().id;
    // One employee is enough here, unlike in RefreshStaffOf.
    SetProblem(id, kNoEmployee, !_employees->FindEmployeesAtZone(id).empty());
  }
}

void ProblemNotificationsService::RefreshPatches() {
  for (auto* patch : _zones->Find<production::PatchZoneController>(IsBuilt)) {
    SetProblem(patch->Model().id, kNoCrop, patch->PatchModel().HasCropAssigned());
  }
}

void ProblemNotificationsService::RefreshStaffOf(const std::string& zoneType) {
  auto* zone = _zones->FindFirst<zones::EmployeeZoneController>([&](const auto& each) {
    return each.IsBuilt() && each.Model().staticModel.zoneType == zoneType;
  });
  if (!zone) return;
  const std::string& id = zone->Model().id;
  auto staff = static_cast<int>(_employees->FindEmployeesAtZone(id).size());
  // Asks for a full staff: 2 workers of 3 are a problem, 3 of 3 are not, and a maximum of 0 lacks
  // nobody.
  SetProblem(id, kNoEmployee, staff >= zone->GetCurrentMaxWorkers());
}

void ProblemNotificationsService::SetProblem(const std::string& zoneId, const char* problem,
                                             bool isSolved) {
  bool isKnown = std::ranges::any_of(_notices->Live(), [&](const Notice& notice) {
    return notice.sourceId == zoneId && notice.eventType == problem;
  });
  if (isKnown && isSolved) _notices->Dismiss(zoneId, problem);
  // While notices are disabled, Notify adds nothing, so the problem stays unknown and the next
  // refresh tries again.
  if (!isKnown && !isSolved) _notices->Notify(zoneId, problem);
}

}  // namespace ambervine::ui
