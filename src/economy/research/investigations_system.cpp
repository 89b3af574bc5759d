/*
 * Keeps a controller for each row of the research table and lets one of them run at a time. The
 * table _investigations owns the controllers; _current and the pointers handed out only borrow
 * them, and hold until Dispose. A start fills _current, Tick moves it forward, and the end of the
 * research empties it again. Initialize has to come before a save is loaded, as loading looks up
 * the controllers that it creates, and PostLoad comes after that.
 */
#include "economy/research/investigations_system.h"

#include <algorithm>

#include "economy/data/economy_records.h"
#include "economy/economy_screens.h"
#include "economy/requirements/requirements_system.h"
#include "economy/research/investigations_effects.h"
#include "economy/research/investigations_unlocking.h"
#include "engine/base/log.h"
#include "engine/container/container.h"
#include "engine/records/json.h"

namespace ambervine::economy {

void InvestigationsSystem::Initialize() {
  // Lets Initialize be called again: the old controllers go first, and with them the pointer to
  // the one that ran.
  Dispose();
  for (const auto& [id, row] : *_rows) _investigations[row->id] = _factory.Create(row);
}

void InvestigationsSystem::Dispose() {
  _current = nullptr;
  _investigations.clear();
}

IInvestigationsSystem::Investigations InvestigationsSystem::AvailableInvestigations() const {
  Investigations available;
  for (const auto& [id, research] : _investigations) {
    // Being locked by the city at level 1 decides for the research as a whole. Other requirements
    // don't matter here, so the list also holds research that can't be started yet.
    if (!_requirements->IsLockedByCity(id, 1)) available.push_back(research.get());
  }
  return available;
}

InvestigationController* InvestigationsSystem::TryGetInvestigation(const std::string& id) const {
  // Find answers with a pointer to the owning unique_ptr, or null, so the controller is one step
  // further.
  auto* found = _investigations.Find(id);
  return found ? found->get() : nullptr;
}

InvestigationController* InvestigationsSystem::GetInvestigation(const std::string& id) const {
  InvestigationController* found = TryGetInvestigation(id);
  if (!found) {
    Log::Error("#INVESTIGATIONS# Could not find any investigation with id = " + id + ")");
  }
  return found;
}

Table<std::string, IInvestigationsSystem::Investigations>
InvestigationsSystem::GetInvestigationsGroupByType(const std::string& type) const {
  Table<std::string, Investigations> groups;
  for (const auto& [id, research] : _investigations) {
    const InvestigationGameStaticModel& model = research->StaticModel();
    // A category gets its entry with its first research, so those without any of this type are
    // missing from the result.
    if (model.type == type) groups[model.category].push_back(research.get());
  }
  return groups;
}

bool InvestigationsSystem::IsUnlocked(const std::string& id) const {
  const InvestigationController* found = TryGetInvestigation(id);
  if (!found) Log::Error("#INVESTIGATIONS# Could not find any investigation with id = " + id);
  return found && found->IsUnlocked();
}

bool InvestigationsSystem::TryStartInvestigation(const std::string& id) {
  // Also refuses when the id is that of the running research itself.
  if (_current) {
    Log::Warning("#INVESTIGATIONS# Another investigation is in progress (id = " + _current->Id() +
                 ")");
    return false;
  }
  _current = GetInvestigation(id);  // at once: whoever hears of the start looks it up here
  // A refused start gives the place back, otherwise nothing else could be started. For an unknown
  // id GetInvestigation has logged the error and left null, and the answer is false.
  if (_current && !_current->TryStartInvestigation()) _current = nullptr;
  return _current != nullptr;
}

bool InvestigationsSystem::TryFinishInvestigation(const std::string& id) {
  InvestigationController* research = GetInvestigation(id);
  if (!research || !research->TryFinishInvestigation()) return false;
  // Any research can be finished, running or not. Only the end of the running one frees the place;
  // finishing another leaves it going.
  if (research == _current) _current = nullptr;
  return true;
}

void InvestigationsSystem::Tick(float deltaTime) {
  if (!_current) return;
  _current->Tick(deltaTime);
  // Asked again because code called during the Tick may have finished the research through
  // TryFinishInvestigation, which sets _current to null.
  if (_current && !_current->IsInProgress()) _current = nullptr;
}

void InvestigationsSystem::ResetAllInvestigations() {
  for (auto& [id, research] : _investigations) {
    if (research->IsUnlocked()) research->Reset();
  }
}

Value InvestigationsSystem::GenerateSaveModel() const {
  std::vector<InvestigationSaveModel> records;
  for (const auto& [id, research] : _investigations) {
    // Research on its way to level 1 isn't unlocked yet, so without the second condition its
    // progress would be lost. What is neither unlocked nor running is left out.
    if (research->IsUnlocked() || research->IsInProgress()) {
      records.push_back(research->GenerateSaveModel());
    }
  }
  Value saved;
  saved.Set("investigations", _kept.With(ToValue(records)));
  return saved;
}

void InvestigationsSystem::LoadSaveModel(const Value& saved) {
  _kept.Load(saved["investigations"], [this](const std::string&, const Value& record) {
    InvestigationSaveModel saveModel;
    FillFromSaved(record, saveModel);
    InvestigationController* research = GetInvestigation(saveModel.id);
    // False tells _kept that this record found no research here.
    if (!research) return false;
    research->LoadSaveModel(saveModel);
    // The save has no entry of its own for what runs. It is found again from the record in
    // progress; without this Tick would pass it by.
    if (research->IsInProgress()) _current = research;
    return true;
  });
}

void InvestigationsSystem::PostLoad() {
  // Waits for the loaded levels, because UnlockAuto skips what is unlocked already and would
  // otherwise judge by levels that aren't there yet.
  _autoUnlock->UnlockAuto();
}

void InvestigationsInstaller::InstallBindings(Container& container) const {
  container.Single<InvestigationsSystem, InvestigationsSystem, IInvestigationsSystem>();
  container.Role<InvestigationsSystem, core::IGameService>("investigations");
  container.Role<InvestigationsSystem, core::ISavePart>("investigations");
  container.Single<InvestigationsApplicatorService>();
  container.Single<InvestigationsEventsEmitter>();
  container.Single<InvestigationsAutoUnlockService, IInvestigationsAutoUnlockService>();
  container
      .Single<InvestigationUnlockingAnalyticsService, IInvestigationUnlockingAnalyticsService>();
  container.Single<GiveRecipeInvestigationsToOldUsersUseCases,
                   IGiveRecipeInvestigationsToOldUsersGameService>();
}

}  // namespace ambervine::economy
