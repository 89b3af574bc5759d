/*
 * Keeps the row of people who can be hired: it fills the slots, counts down to the next row,
 * prices the candidates and saves them. Initialize has to come first, since it makes the slots and
 * a first row, which LoadSaveModel then replaces where the save has candidates. Tick renews the
 * row when the time is up and steps in early when there is no farmer. A candidate leaves its slot
 * through Release, which also removes the person, or through RemoveCandidate, which leaves the
 * person in existence.
 */
#include "people/draft/employee_draft_system.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "liveops/ads/videos_system.h"
#include "people/employees/employees_system.h"
#include "people/game/ambervine_people_system.h"
#include "shell/bonuses/bonuses_system.h"
#include "shell/globals/globals_system.h"
#include "shell/screens/ui_ports.h"
#include "shell/utilities/readable_values.h"
#include "tutorial/tutorial_ports.h"

namespace ambervine::people {

RECORD_FIELDS(EmployeeDraftSlotSaveModel, employee, IsVideoSlot)
RECORD_FIELDS(EmployeeDraftSaveModel, refreshTimeout, slots)

// The row

void EmployeeDraftSystem::Initialize() {
  // Refresh can add slots but not take them away, so the clearing is what lets the row start at
  // its present size.
  _slots.clear();
  _refreshTimeout = -1;
  Refresh();
  RefillAllSlots();
}

int EmployeeDraftSystem::GetTotalSlots() const {
  float more = _bonuses->GetLocalAndGlobalBonus("EMPLOYEE_DRAFT", "HIRE_MORE_OPTIONS");
  // The bonus is rounded, not cut off: 4 slots and a bonus of 1.6 make 6. By default a half goes
  // to the even number, so 2.5 adds 2.
  return _globals->GetInt("HIRE_DRAFT_INITIAL_SLOTS", 4) + static_cast<int>(std::nearbyint(more));
}

float EmployeeDraftSystem::MaxRefreshTimeout() const {
  constexpr const char* kKey = "HIRE_TIMEOUT";
  if (_globals->HasKey(kKey)) {
    return static_cast<float>(shell::TimeUtils::ToDurationInSeconds(_globals->GetString(kKey)));
  }
  Log::Error("#EMPLOYEE_DRAFT# could not find global with id = " + std::string(kKey));
  // Without the setting the row changes once a minute. A zero here would make Tick refill it at
  // each call.
  return 60;
}

void EmployeeDraftSystem::Refresh() {
  // A negative total has to be stopped before the cast, which would turn it into a huge size.
  auto total = static_cast<std::size_t>(std::max(0, GetTotalSlots()));
  // The row doesn't shrink, so no candidate is lost here. New slots at the end are empty and not
  // marked as video slots until RefillAllSlots marks the row afresh; LoadSaveModel recognises a
  // grown row by that.
  if (_slots.size() < total) _slots.resize(total);
}

void EmployeeDraftSystem::Release(Slot& slot) {
  // The slot is emptied first, so that code run by the removal no longer finds this person among
  // the candidates.
  Ref<EmployeeController> candidate = std::exchange(slot.employee, nullptr);
  if (!candidate) return;
  OnCandidateRejected(*candidate);
  _peopleSystem->RemovePerson(*candidate);
}

// RemoveCandidate calls this too, so the mark as new also goes when the person was hired.
void EmployeeDraftSystem::OnCandidateRejected(const EmployeeController& candidate) {
  _news->Forget(candidate.EmployeeModel().uniqueId);
}

void EmployeeDraftSystem::Fill(Slot& slot) {
  if (slot.employee) {
    return Log::Error("cant fill an employee slot when theres an assigned employee");
  }
  slot.employee = _employeesSystem->CreateEmployee(slot.isVideoSlot);
  // No employee may have been made; the slot then stays empty and nothing is announced.
  if (slot.employee) _news->RegisterAsNew(slot.employee->EmployeeModel().uniqueId);
}

void EmployeeDraftSystem::OnDraftGenerated() {
  Log::Info("#EMPLOYEE_DRAFT# draft generated");
  _screens->OnDraftGenerated();
}

void EmployeeDraftSystem::RefillAllSlots() {
  for (std::size_t i = 0; i < _slots.size(); ++i) {
    // Marks the last two slots: in a row of 6 these are 4 and 5, and in a row of two or fewer all
    // are video slots. It has to precede Fill, which passes the mark on to the new employee.
    _slots[i].isVideoSlot = i + VIDEO_SLOT_AMOUNT >= _slots.size();
    Release(_slots[i]);
    Fill(_slots[i]);
  }
  // Starts the full wait again whoever asked for the refill, not just after the countdown.
  _refreshTimeout = MaxRefreshTimeout();
  OnDraftGenerated();
}

bool EmployeeDraftSystem::ShouldTick() const {
  // Both countdowns stand still until the restaurant has opened, and while a video is watched from
  // the open hire menu, so the row isn't exchanged during the video.
  return _tutorials->HasRestaurantOpened() &&
         !(_screens->IsHireMenuVisible() && _videos->IsVideoBeingWatched());
}

void EmployeeDraftSystem::Tick(float deltaTime) {
  if (!ShouldTick()) return;
  _refreshTimeout -= deltaTime;
  if (_refreshTimeout <= 0) RefillAllSlots();
  // The wait has to be unbroken: once the farmer is no longer missing, it goes back to the full 5
  // seconds. It is checked after the refill above, which may already have brought candidates.
  _secondsToFarmer = IsFarmerMissing() ? _secondsToFarmer - deltaTime : SECONDS_TO_FIRST_FARMER;
  if (_secondsToFarmer <= 0) FillOrdinarySlots();
}

bool EmployeeDraftSystem::IsFarmerMissing() const {
  auto isOpenToAll = [](const Slot& slot) { return !slot.isVideoSlot; };
  auto isFree = [](const Slot& slot) { return !slot.isVideoSlot && slot.employee; };
  // A candidate in an ordinary slot is still a chance to get a farmer, while one in a video slot
  // doesn't count. With no ordinary slots at all, FillOrdinarySlots could do nothing, so the
  // answer is no as well.
  if (std::ranges::any_of(_slots, isFree) || std::ranges::none_of(_slots, isOpenToAll)) {
    return false;
  }
  return _employeesSystem
      ->FindAll([](const EmployeeController& employee) {
        return employee.PeopleType() == eAmbervinePeopleType::FARMER;
      })
      .empty();
}

void EmployeeDraftSystem::FillOrdinarySlots() {
  // Leaves the video slots and the refresh countdown alone. IsFarmerMissing has just found the
  // ordinary slots empty, so Fill doesn't refuse them.
  for (Slot& slot : _slots) {
    if (!slot.isVideoSlot) Fill(slot);
  }
  OnDraftGenerated();
}

// Candidates

int EmployeeDraftSystem::EmptySlotCount() const {
  return SlotCount() - static_cast<int>(Candidates().size());
}

std::vector<EmployeeController*> EmployeeDraftSystem::Candidates() const {
  std::vector<EmployeeController*> candidates;
  for (const Slot& slot : _slots) {
    if (slot.employee) candidates.push_back(slot.employee.Get());
  }
  return candidates;
}

EmployeeController* EmployeeDraftSystem::Find(int candidateId) const {
  for (EmployeeController* candidate : Candidates()) {
    if (candidate->Id() == candidateId) return candidate;
  }
  Log::Error("could not find a candidate with id = " + std::to_string(candidateId));
  return nullptr;
}

void EmployeeDraftSystem::RemoveCandidate(int id) {
  for (Slot& slot : _slots) {
    if (!slot.employee || slot.employee->Id() != id) continue;
    OnCandidateRejected(*slot.employee);
    slot.employee = nullptr;
    return;
  }
  Log::Error("#EMPLOYEE_DRAFT# could not find any slot with id = " + std::to_string(id));
}

float EmployeeDraftSystem::GetHireCostBonusMultiplier() const {
  // A bonus of 0.25 leaves 0.75 of the price; from 1 upwards hiring is free, and the price can't
  // turn negative.
  return std::max(0.0f, 1 - _bonuses->GetGlobalBonus("HIRING_PRICE"));
}

double EmployeeDraftSystem::GetHireCost(int candidateId) const {
  const EmployeeController* candidate = Find(candidateId);
  // An unknown id costs 0, just as a full bonus does; whoever must tell the two apart should ask
  // Find.
  if (!candidate) return 0;
  const EmployeeModel& model = candidate->EmployeeModel();
  float base = _globals->GetFloat("HIRE_BASE_COST");
  float byQuantity =
      _globals->GetFloat("HIRE_COST_QUANTITY_MULTIPLIERS", _employeesSystem->EmployeeAmount());
  float byRarity =
      _globals->GetFloat("HIRE_RARITY_COST_MULTIPLIER_" + std::string(NameOf(model.Rarity())));
  // The rarity scales only the part that comes from the quantity. With a base of 100 and
  // multipliers of 0.5 and 2 the cost is 200; a salary trait of 0.1 and a price bonus of 0.25 then
  // make it 200 * 1.1 * 0.75 = 165.
  float cost = base + base * byQuantity * byRarity;
  return cost * (1.0 + model.GetTraitValue("MODIFY_SALARY")) * GetHireCostBonusMultiplier();
}

// Saving

Value EmployeeDraftSystem::GenerateSaveModel() const {
  EmployeeDraftSaveModel saveModel{.refreshTimeout = _refreshTimeout};
  for (const Slot& slot : _slots) {
    // An empty slot gets an entry too, since loading matches the slots by their place in the row.
    EmployeeDraftSlotSaveModel& saved = saveModel.slots.emplace_back();
    if (!slot.employee) continue;
    saved.employee = std::make_shared<EmployeeSaveModel>(
        static_cast<const EmployeeSaveModel&>(*slot.employee->Save()));
  }
  return ToValue(saveModel);
}

void EmployeeDraftSystem::LoadSaveModel(const Value& saved) {
  if (saved.IsNone()) return;
  EmployeeDraftSaveModel saveModel;
  FillFromSaved(saved, saveModel);
  // Research of the saved game may have added places since the row was made.
  if (!_slots.empty() && !_slots.back().isVideoSlot) RefillAllSlots();
  // Has to follow the possible refill above, which sets the countdown to its full length.
  _refreshTimeout = saveModel.refreshTimeout;
  // Stops at the shorter of the two rows: with 6 slots and 4 saved ones, the last two keep their
  // present candidates.
  for (std::size_t i = 0; i < std::min(_slots.size(), saveModel.slots.size()); ++i) {
    if (!saveModel.slots[i].employee) continue;
    Slot& slot = _slots[i];
    Release(slot);  // nobody will ever see who was there since the start
    // Goes past Fill, so a candidate from the save isn't registered as new again.
    slot.employee = _employeesSystem->CreateEmployee(slot.isVideoSlot);
    if (slot.employee) slot.employee->Load(*saveModel.slots[i].employee);
  }
}

}  // namespace ambervine::people
