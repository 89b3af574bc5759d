/*
 * Decides which of two looks a person shows: the base look or that of a skin derived from it.
 * `_skinId` alone says whether a skin is worn, so it has to change together with `_skinViewData`.
 * SetSkin and RemoveSkin swap the data and push the result to the view through ShowOnView, which
 * does nothing while the owner has no view. Saving keeps only ids, from which loading builds the
 * data again.
 */
#include "people/game/people_visuals_sub_controller.h"

#include <utility>

#include "people/appearance/people_randomizer.h"
#include "people/game/ambervine_people_controller.h"
#include "people/game/ambervine_people_view.h"

namespace ambervine::people {

PeopleVisualsSubController::PeopleVisualsSubController(AmbervinePeopleController& owner)
    : _owner(owner) {}

PeopleVisualsSubController::~PeopleVisualsSubController() = default;

const std::shared_ptr<PeopleRandomizerViewData>& PeopleVisualsSubController::VisualData() const {
  return HasSkin() ? _skinViewData : _baseViewData;
}

void PeopleVisualsSubController::RandomizeBaseVisualData(const std::string& visualType) {
  SetBaseVisualData(_randomizer->Randomize({.peopleType = visualType}));
}

// Only stores the data; the view is not told.
void PeopleVisualsSubController::SetBaseVisualData(
    std::shared_ptr<PeopleRandomizerViewData> visualData) {
  _baseViewData = std::move(visualData);
}

void PeopleVisualsSubController::ShowOnView() {
  AmbervinePeopleView* view = _owner.AmbervineView();
  if (!view) return;
  view->SetVisualData(VisualData());
  view->RebindBodyParts();
}

void PeopleVisualsSubController::SetSkin(const std::string& skinId) {
  // Also covers an empty id while no skin is worn.
  if (skinId == _skinId) return;
  if (skinId.empty()) return RemoveSkin();
  if (!_baseViewData) return;
  _skinId = skinId;
  _skinViewData = _randomizer->GetSkinViewData(_baseViewData, skinId);
  // The skin may share the base's data; despawning that would take away the look about to be
  // shown.
  if (_owner.AmbervineView() && _skinViewData != _baseViewData) _baseViewData->Despawn();
  ShowOnView();
}

void PeopleVisualsSubController::RemoveSkin() {
  if (!HasSkin()) return;
  // Cleared before ShowOnView, since VisualData goes by the id and now has to return the base.
  _skinId.clear();
  auto worn = std::exchange(_skinViewData, nullptr);
  if (worn && worn != _baseViewData) worn->Despawn();
  ShowOnView();
}

AmbervinePeopleVisualSaveModel PeopleVisualsSubController::GenerateSaveModel() const {
  AmbervinePeopleVisualSaveModel saveModel;
  // Without a base look the record keeps its defaults, even the skin id.
  if (!_baseViewData) return saveModel;
  const auto& base = _baseViewData->Get();
  saveModel.skinId = _skinId;
  saveModel.groupId = base.groupId;
  saveModel.gender = static_cast<int>(base.gender);
  saveModel.skinColor = base.skinColor;
  saveModel.bodyId = base.bodyId;
  saveModel.complementIds = base.complementIds;
  return saveModel;
}

void PeopleVisualsSubController::LoadSaveModel(AmbervinePeopleVisualSaveModel saveModel) {
  // Ids once began with their group.
  constexpr std::string_view kOldPrefix = "default_";
  // With a group set, "default_hat" becomes "hat": the prefix has eight characters.
  if (!saveModel.groupId.empty() && saveModel.bodyId.starts_with(kOldPrefix)) {
    saveModel.bodyId.erase(0, kOldPrefix.size());
    for (std::string& id : saveModel.complementIds) {
      if (id.size() >= kOldPrefix.size()) id.erase(0, kOldPrefix.size());
    }
  }
  SetBaseVisualData(_randomizer->Randomize({.peopleType = _owner.Model().staticModel.type,
                                            .gender = static_cast<eGender>(saveModel.gender),
                                            .skinColor = saveModel.skinColor,
                                            .bodyId = saveModel.bodyId,
                                            .complementIds = saveModel.complementIds}));
  // Forgetting the old skin keeps SetSkin from returning early when the saved id equals the one
  // worn before, so the skin is derived anew from the new base.
  _skinId.clear();
  _skinViewData = nullptr;
  SetSkin(saveModel.skinId);
}

}  // namespace ambervine::people
