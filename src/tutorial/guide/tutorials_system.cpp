/*
 * Holds the tutorials by id and lets at most one run at a time. Initialize fills the table, and
 * Enable must be called before any can start. A start sets _active and plays the script, whose end
 * leads to CompleteActiveTutorial, which clears _active and tries the next. What runs or is
 * completed also decides the camera's bounds and the clouds.
 */
#include "tutorial/guide/tutorials_system.h"

#include <algorithm>
#include <ranges>

#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "engine/routines/routines.h"
#include "kernel/user/user_model.h"
#include "tutorial/actors/dummies_system.h"
#include "tutorial/guide/tutorial_component.h"
#include "tutorial/script/txt_command_engine.h"
#include "world/city/city_system.h"
#include "world/city/city_view.h"
#include "world/world_ports.h"

namespace ambervine::tutorial {

RECORD_FIELDS(TutorialSettings::TutorialDefinition, tutorialID, cameraID, cloudStep)
RECORD_FIELDS(TutorialSettings, tutorialDefinitions)

void TutorialsSystem::Initialize() {
  for (const BindingId& id : _container->IdsOf<TutorialComponent>()) {
    _tutorials.insert_or_assign(id.ToText(), _factory.Create(id.ToText()));
  }
}

void TutorialsSystem::SetActive(TxtTutorialController* tutorial) {
  _active = tutorial;
  // The user model is optional. Its flag follows _active, so _active should be changed only
  // through here.
  if (_user) _user->isTutorialRunning = tutorial != nullptr;
}

void TutorialsSystem::Dispose() {
  // Starts that wait for the next frame are stopped first, so that none wakes after the table is
  // emptied.
  _routines->StopAllOf(this);
  _engine->Dispose();
  _flags->Dispose();
  _actors->Dispose();
  // _active points into _tutorials and has to be cleared before the controllers are destroyed.
  SetActive(nullptr);
  _tutorials = {};
}

bool TutorialsSystem::IsRunning(const std::string& tutorialId) const {
  return _active && _active->Id() == tutorialId;
}

bool TutorialsSystem::HasBegun(const std::string& tutorialId) const {
  return IsRunning(tutorialId) || _progress->IsCompleted(tutorialId);
}

bool TutorialsSystem::IsPromised(const std::string& zoneId) const {
  // A promise holds from the start of its tutorial and stays after its completion. Players without
  // tutorials are promised nothing.
  return _progress->CanDoTutorials() && std::ranges::any_of(_tutorials, [&](const auto& one) {
           return one.second->PromisedZone() == zoneId && HasBegun(one.first);
         });
}

bool TutorialsSystem::TryStartTutorial(const std::string& tutorialId) {
  if (!_isEnabled || _active || _settings->AreTutorialsDisabled()) return false;
  // Comes before the check below, so a tutorial whose purpose is already reached is completed and
  // not started.
  CompleteWhatIsDone();
  if (_progress->IsCompleted(tutorialId)) return false;
  auto* found = _tutorials.Find(tutorialId);
  if (!found) {
    Log::Error("Trying to start tutorial with id: " + tutorialId +
               ", but no tutorial was found with this name");
    return false;
  }
  if (!(*found)->ShouldStart()) return false;
  // Set before the script is launched: if the script ended at once, CompleteActiveTutorial would
  // otherwise find nothing to complete.
  SetActive(found->get());
  _listeners.Tell(&ITutorialEventsListener::OnTutorialStarted, tutorialId);
  _active->StartTutorial();
  // The new tutorial now counts as begun, which may have moved the city to a later stage.
  UpdateTutorialVisuals();
  return true;
}

void TutorialsSystem::TryStartTutorialSoon(const std::string& tutorialId) {
  _routines->Start(StartNextFrame(tutorialId), this);
}

// Takes the id by value because the routine outlives the call that started it; a reference could
// dangle after the wait.
Routine TutorialsSystem::StartNextFrame(std::string tutorialId) {
  co_await NextFrame();
  TryStartTutorial(tutorialId);
}

bool TutorialsSystem::TryStartAnyTutorial() {
  for (const auto& [id, tutorial] : _tutorials) {
    if (TryStartTutorial(id)) return true;
  }
  return false;
}

void TutorialsSystem::TryStartAnyTutorialSoon() {
  _routines->Start(StartAnyNextFrame(), this);
}

Routine TutorialsSystem::StartAnyNextFrame() {
  co_await NextFrame();
  TryStartAnyTutorial();
}

void TutorialsSystem::CompleteWhatIsDone() {
  for (const auto& [id, tutorial] : _tutorials) {
    if (tutorial->IsCompleted() || !tutorial->ShouldBeCompleted()) continue;
    tutorial->Complete();
    _listeners.Tell(&ITutorialEventsListener::OnTutorialAutocompleted, id);
  }
}

void TutorialsSystem::CompleteActiveTutorial() {
  if (!_active) return;
  std::string id = _active->Id();
  _active->Complete();
  // The order matters: the tutorial is recorded as completed first so that it isn't chosen again,
  // and _active is cleared before the next try, which would refuse while one is active.
  SetActive(nullptr);
  _listeners.Tell(&ITutorialEventsListener::OnTutorialFinished, id);
  if (!TryStartAnyTutorial()) _listeners.Tell(&ITutorialEventsListener::OnReturnToGameplay);
}

const TutorialSettings::TutorialDefinition* TutorialsSystem::GetCurrentDefinition() const {
  const auto& stages = _stages->tutorialDefinitions;
  // Searches from the last stage back, so the latest one begun wins: with A completed, B running
  // and C untouched, it is B. Without tutorials the last stage is taken at once.
  for (const auto& stage : std::views::reverse(stages)) {
    if (!_progress->CanDoTutorials() || HasBegun(stage.tutorialID)) return &stage;
  }
  // Before any stage has begun the first one counts; null means that there are no stages.
  return stages.empty() ? nullptr : &stages.front();
}

void TutorialsSystem::UpdateTutorialVisuals() {
  const auto* stage = GetCurrentDefinition();
  if (!stage) return;
  _camera->RefreshCameraBounds(false);
  const world::City* city = _city->CurrentLoadedCity();
  if (city && city->View && city->View->Clouds) city->View->Clouds->SetStep(stage->cloudStep);
}

std::string TutorialsSystem::GetCurrentCameraId() const {
  const auto* stage = GetCurrentDefinition();
  return stage ? stage->cameraID : "";
}

}  // namespace ambervine::tutorial
