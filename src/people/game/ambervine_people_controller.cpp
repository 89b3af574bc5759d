/*
 * Gives a person a slot, a look and a save record on top of what the base does. Initialising makes
 * the two sub-controllers, spawning hands the look to the view, and despawning or disposing clears
 * it there. A loaded position waits in the model until a spawn uses it.
 */
#include "people/game/ambervine_people_controller.h"

#include "people/game/ambervine_people_view.h"
#include "shell/fsm/fsm.h"

namespace ambervine::people {

AmbervinePeopleView* AmbervinePeopleController::AmbervineView() const {
  return dynamic_cast<AmbervinePeopleView*>(BaseView().Get());
}

void AmbervinePeopleController::InitializeInternal() {
  PeopleController::InitializeInternal();
  Slot = _slotFactory.Create(*this);
  Visuals = _visualsFactory.Create(*this);
}

void AmbervinePeopleController::DisposeInternal() {
  Slot = nullptr;
  // The body is on the view until that goes back.
  if (AmbervinePeopleView* view = AmbervineView()) view->ClearVisualData();
  Visuals = nullptr;
  PeopleController::DisposeInternal();
}

void AmbervinePeopleController::SpawnInWorldInternal() {
  PeopleController::SpawnInWorldInternal();
  if (auto behaviour = Fsm()) behaviour->SetReferences(Ref<Referable>(this));
  // A look that is already held stays; only a person without one gets a random one.
  if (!Visuals->HasVisualData()) Visuals->RandomizeBaseVisualData(Model().staticModel.id);
  AmbervinePeopleView* view = AmbervineView();
  if (!view) return;
  // This only stores the data; the rebind after it fetches the body and hangs it under the view.
  view->SetVisualData(Visuals->VisualData());
  view->RebindBodyParts();
  // The exchange empties the start position, so it counts for one spawn. Without a view the method
  // has returned above, and the position waits for a later spawn.
  if (auto position = std::exchange(AmbervineModel().startPosition, std::nullopt)) {
    view->SetPosition(*position);
  }
}

void AmbervinePeopleController::DespawnFromWorldInternal() {
  // Before the base call, because the view is null once the person is out of the world.
  if (AmbervinePeopleView* view = AmbervineView()) view->ClearVisualData();
  PeopleController::DespawnFromWorldInternal();
}

std::unique_ptr<AmbervinePeopleSaveModel> AmbervinePeopleController::GeneratePersistentModel()
    const {
  return std::make_unique<AmbervinePeopleSaveModel>();
}

std::unique_ptr<AmbervinePeopleSaveModel> AmbervinePeopleController::Save() const {
  auto saveModel = SaveInternal();
  saveModel->peopleType = Model().staticModel.type;
  if (const AmbervinePeopleView* view = AmbervineView()) {
    saveModel->hasPosition = true;
    saveModel->position = view->Position();
  }
  if (Visuals->HasVisualData()) {
    saveModel->visualSaveModel =
        std::make_shared<AmbervinePeopleVisualSaveModel>(Visuals->GenerateSaveModel());
  }
  return saveModel;
}

void AmbervinePeopleController::Load(const AmbervinePeopleSaveModel& saveModel) {
  if (saveModel.hasPosition) AmbervineModel().startPosition = saveModel.position;
  LoadInternal(saveModel);
}

}  // namespace ambervine::people
