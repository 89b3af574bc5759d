/*
 * Runs one member of staff: the tie to a zone, the basic attributes, the alert bubble, saving and
 * loading, and the first placing in the world. Both subcontrollers live from initialization to
 * disposal, and saving and loading need them in place. Joining or leaving a zone changes the
 * stored id first and tells the employees system afterwards. Traits sit in the model, from which
 * coworkers' bonuses are summed on demand. In the behaviour graph, `EmployeeSpawnState` reads the
 * stored zone to choose where the person appears.
 */
#include "people/employees/employee_controller.h"

#include <cmath>
#include <utility>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/records/fields.h"
#include "people/employees/employees_services.h"
#include "people/employees/employees_system.h"
#include "people/game/ambervine_people_view.h"
#include "shell/globals/globals_system.h"
#include "zones/slots/zone_slots_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::people {

DERIVED_RECORD_FIELDS(EmployeeSaveModel, AmbervinePeopleSaveModel, hired, uniqueId, name,
                      associatedZoneId, premiumEmployeeeId, traits, isVideoEmployee)
RECORD_DESCRIPTION(EmployeeGraphBaseState) {
  record.DerivesFrom<PeopleFSMBaseState>();
}
RECORD_DESCRIPTION(EmployeeSpawnState) {
  record.DerivesFrom<EmployeeGraphBaseState>();
}

// Its zone

void EmployeeAssociatedZoneSubController::AssociateZone(const std::string& zoneId,
                                                        bool spawnInWorld) {
  // The id is set before the calls below, so whatever they reach already reads the new zone. With
  // `spawnInWorld` false, as on loading, the system is told but the person is neither spawned nor
  // sent the event.
  _associatedZoneId = zoneId;
  _employees->OnPlaceChanged();
  if (!spawnInWorld) return;
  _employee.SpawnInWorld();
  _employee.SendEvent(ASSOCIATED_TO_ZONE_EVENT);
}

void EmployeeAssociatedZoneSubController::FreeZone() {
  if (!HasZone()) return;
  // The old id moves to `_lastAssociatedZoneId` before anyone is told, so `GetCoworkers`, when
  // called from `OnEmployeeFreeFromZone`, still looks in the zone just left. A second call in a
  // row stops at the check above and keeps that id.
  _lastAssociatedZoneId = std::exchange(_associatedZoneId, "");
  _employees->OnPlaceChanged();
  _employee.OnEmployeeFreeFromZone(_lastAssociatedZoneId);
}

// What it can do

float EmployeeAttibutesSubController::GetValue(const std::string& id) const {
  const EmployeeAttributeStaticModel* attribute = _repository->Get(id);
  return attribute ? attribute->value : 0;
}

int EmployeeAttibutesSubController::CarryCapacityRawMaterial() const {
  // Rounds up, so 2.1 in the game data lets 3 be carried; a missing attribute gives 0.
  return static_cast<int>(std::ceil(GetValue(CARRY_CAPACITY_RAW_MATERIAL_ID)));
}
int EmployeeAttibutesSubController::CarryCapacityProducts() const {
  return static_cast<int>(std::ceil(GetValue(CARRY_CAPACITY_PRODUCTS_ID)));
}

// The employee

void EmployeeController::InitializeInternal() {
  AmbervinePeopleController::InitializeInternal();
  // The subcontroller keeps a reference to this employee, so it must not outlive its owner.
  AssociatedZone = _associatedZoneFactory.Create(*this);
  Attributes = _attributesFactory.Create();
}

void EmployeeController::DespawnFromWorldInternal() {
  DespawnAlertView();
  AmbervinePeopleController::DespawnFromWorldInternal();
}

void EmployeeController::DisposeInternal() {
  DespawnAlertView();
  AssociatedZone = nullptr;
  Attributes = nullptr;
  AmbervinePeopleController::DisposeInternal();
}

std::vector<EmployeeController*> EmployeeController::GetCoworkers() const {
  if (!AssociatedZone) return {};
  const std::string& zoneId = AssociatedZone->HasZone() ? AssociatedZone->AssociatedZoneId()
                                                        : AssociatedZone->LastAssociatedZoneId();
  std::vector<EmployeeController*> coworkers = _employeesSystem->FindEmployeesAtZone(zoneId);
  // While it still has the zone the employee can be among those found; left in, it would count its
  // own traits as a coworker's bonus.
  std::erase(coworkers, this);
  return coworkers;
}

float EmployeeController::GetCoworkersTraitBonus(std::string_view traitEffectId) const {
  float bonus = 0;
  for (const EmployeeController* coworker : GetCoworkers()) {
    // A coworker adds one value for the effect, that of its rarest matching trait: 0.1 and 0.05
    // make 0.15, and no coworkers make 0.
    bonus += coworker->EmployeeModel().GetTraitValue(traitEffectId);
  }
  return bonus;
}

std::map<std::string, int> EmployeeController::GetTraitsData() const {
  std::map<std::string, int> counts;
  // Two common traits and an epic one give a 2 and a 1; a rarity that the employee lacks has no
  // entry at all.
  for (const auto* trait : EmployeeModel().Traits()) ++counts[std::string(NameOf(trait->rarity))];
  return counts;
}

Ref<world::IAlertBubbleView> EmployeeController::ProvideAlertView() {
  // A bubble is taken from the pool at first need and kept for later alerts. Without a view there
  // is nothing to bind it to, so the result is null and the callers skip the alert.
  if (!_alertView && AmbervineView()) {
    _alertView = _alertPool->Spawn();
    if (_alertView) _alertView->BindView(AmbervineView()->AlertsPivot());
  }
  return _alertView;
}

void EmployeeController::ShowAlertView(world::eBubbleAlert alert) {
  if (auto bubble = ProvideAlertView()) bubble->ShowAlert(alert);
}

void EmployeeController::ShowAlertViewWithCustomIcon(const std::string& itemId) {
  if (auto bubble = ProvideAlertView()) bubble->ShowAlertWithIcon(itemId);
}

void EmployeeController::HideAlertView() {
  if (!_alertView) return;
  // Hiding may end after the employee is gone, so the callback holds a `Ref` and checks it before
  // it gives the bubble back.
  _alertView->HideAsync([employee = Ref(this)](world::IAlertBubbleView&) {
    if (employee) employee->DespawnAlertView();
  });
}

void EmployeeController::DespawnAlertView() {
  // The field is cleared before the bubble goes back, so a second call, as when disposal follows
  // despawning, finds null and returns nothing twice.
  if (auto bubble = std::exchange(_alertView, nullptr)) _alertPool->Despawn(bubble);
}

// Saving

std::unique_ptr<AmbervinePeopleSaveModel> EmployeeController::GeneratePersistentModel() const {
  return std::make_unique<EmployeeSaveModel>();
}

std::unique_ptr<AmbervinePeopleSaveModel> EmployeeController::SaveInternal() const {
  auto record = GeneratePersistentModel();
  // The cast is unchecked: an override of `GeneratePersistentModel` must return an
  // `EmployeeSaveModel` or a type derived from it.
  auto& saveModel = static_cast<EmployeeSaveModel&>(*record);
  const people::EmployeeModel& model = EmployeeModel();
  saveModel.hired = model.isHired;
  saveModel.uniqueId = model.uniqueId;
  saveModel.name = model.name;
  saveModel.premiumEmployeeeId = model.premiumEmployeeId;
  saveModel.isVideoEmployee = model.isVideoEmployee;
  saveModel.associatedZoneId = AssociatedZone->AssociatedZoneId();
  for (const auto* trait : model.Traits()) saveModel.traits.push_back(trait->id);
  return record;
}

void EmployeeController::LoadInternal(const AmbervinePeopleSaveModel& record) {
  AmbervinePeopleController::LoadInternal(record);
  // Throws `std::bad_cast` on a record of another type.
  const auto& saveModel = dynamic_cast<const EmployeeSaveModel&>(record);
  people::EmployeeModel& model = EmployeeModel();
  model.isHired = saveModel.hired;
  model.premiumEmployeeId = saveModel.premiumEmployeeeId;
  model.isVideoEmployee = saveModel.isVideoEmployee;
  EmployeeTraits traits;
  for (const std::string& id : saveModel.traits) traits.push_back(_traitsService->GetTrait(id));
  model.SetTraits(std::move(traits));
  // Needs the premium id set above. The call writes the name only when it succeeds; otherwise the
  // saved one is used.
  if (!_premiumEmployees->TryGetPremiumEmployeeName(model.premiumEmployeeId, model.name)) {
    model.name = saveModel.name;
  }
  // A saved id is kept, so the person stays the same across sessions. A new one is made from the
  // name, which must therefore be settled by now.
  model.uniqueId =
      saveModel.uniqueId.empty() ? _dynamicIds->GenerateId(model.name) : saveModel.uniqueId;
  std::shared_ptr<PeopleRandomizerViewData> looks;
  // For a premium employee the looks in the game data win over the saved ones, which serve only
  // when there are none.
  if (_premiumEmployees->TryGetPremiumEmployeeVisualData(model.premiumEmployeeId, looks)) {
    Visuals->SetBaseVisualData(std::move(looks));
  } else if (saveModel.visualSaveModel) {
    Visuals->LoadSaveModel(*saveModel.visualSaveModel);
  }
  if (!saveModel.associatedZoneId.empty()) {
    AssociatedZone->AssociateZone(saveModel.associatedZoneId, false);
  }
}

// Behaviour

void EmployeeSpawnState::OnEnter() {
  if (!Employee()) {
    Log::Error("#EMPLOYEES# The employee isn't assigned yet. The spawn action is aborted");
  }
}

void EmployeeSpawnState::OnUpdate() {
  // Not at once: the saved place of somebody who is being loaded counts, and its event comes after
  // that of the assignment.
  EmployeeController* employee = Employee();
  // The state doesn't finish without an employee, so the next update tries again.
  if (!employee) return;
  zones::ZoneController* zone = _zones->Find(employee->AssociatedZone->AssociatedZoneId());
  zones::SlotController* slot =
      zone ? zone->Slots->GetRandomSlot([](const zones::SlotController& each) {
        return each.Type() == static_cast<int>(zones::eSlotType::SPAWN);
      })
           : nullptr;
  // Without a zone, or a spawn slot in it, the person stays where it is; the state finishes all
  // the same, so the behaviour can go on.
  if (slot) employee->Navigation->Teleport(slot->View()->Position(), slot->View()->Rotation());
  Finish();
}

}  // namespace ambervine::people
