/*
 * Keeps which tutorials are completed, and turns that into a save and back. An absent _completed
 * and an empty one mean opposite things: without a list every tutorial counts as completed, with
 * an empty list none does. LoadSaveModel chooses between them by whether the save has the list.
 */
#include "tutorial/guide/tutorial_progress_service.h"

#include <algorithm>

#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "shell/screens/open_screens.h"
#include "tutorial/guide/tutorial_component.h"

namespace ambervine::tutorial {

RECORD_FIELDS(TutorialsPersistentData, tutorialsSteps, completedTutorials, canDoTutorials)

bool TutorialProgressService::IsCompleted(const std::string& tutorialId) const {
  return !_completed || std::ranges::find(*_completed, tutorialId) != _completed->end();
}

void TutorialProgressService::Complete(const std::string& tutorialId) {
  // The check prevents duplicates, and also keeps an absent list from being dereferenced.
  if (!IsCompleted(tutorialId)) _completed->push_back(tutorialId);
}

bool TutorialProgressService::CanStartTutorial() const {
  return !_screens->IsNavigating();
}

Value TutorialProgressService::GenerateDefaultSaveModel() const {
  TutorialsPersistentData record{
      .tutorialsSteps = {}, .completedTutorials = {}, .canDoTutorials = true};
  return _newPlayers->haveTutorials ? ToValue(record) : Value();
}

Value TutorialProgressService::GenerateSaveModel() const {
  TutorialsPersistentData record{
      .tutorialsSteps = {},
      .completedTutorials = _completed.value_or(std::vector<std::string>()),
      .canDoTutorials = _canDoTutorials};
  if (!_completed) {
    // Once the ids are written out, the next load finds a list, so a tutorial bound later counts
    // as not completed.
    for (const BindingId& id : _container->IdsOf<TutorialComponent>()) {
      record.completedTutorials.push_back(id.ToText());
    }
  }
  return ToValue(record);
}

void TutorialProgressService::LoadSaveModel(const Value& saved) {
  TutorialsPersistentData record;
  FillFromSaved(saved, record);
  bool hasList = !saved["completedTutorials"].IsNone();
  _completed = hasList ? std::optional(std::move(record.completedTutorials)) : std::nullopt;
  // Without a save, tutorials are allowed.
  _canDoTutorials = saved.IsNone() || record.canDoTutorials;
}

}  // namespace ambervine::tutorial
