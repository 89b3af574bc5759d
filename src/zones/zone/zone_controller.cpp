/*
 * Keeps the level of one zone and hands the rest of its work to four sub controllers. Initialize
 * creates them and has to run first, since most methods reach through those pointers unchecked.
 * LoadLevel then restores level and build, Load whatever a derived kind keeps, and BindView
 * attaches the view. Whether a zone counts as built depends on its parents, so questions travel up
 * the hierarchy while level sums and redrawing travel down. ShowViewCurrentLevel is where loading,
 * binding and levelling up meet.
 */
#include "zones/zone/zone_controller.h"

#include <algorithm>

#include "zones/build/zone_build_sub_controller.h"
#include "zones/slots/zone_slots_sub_controller.h"
#include "zones/timed_jobs/zone_timed_jobs_sub_controller.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"

namespace ambervine::zones {

bool ZoneSubController::IsMaxLevel() const {
  return _zone.Model().level == _zone.Model().staticModel.maxLevel;
}

ZoneController::ZoneController(std::unique_ptr<ZoneModel> model) : _model(std::move(model)) {}
ZoneController::~ZoneController() = default;

// Asks upwards through all parents: a table at level 2 in a room at level 0 isn't built.
bool ZoneController::IsBuilt() const {
  return _model->level >= 1 && IsParentBuilt();
}

bool ZoneController::IsParentBuilt() const {
  return !Hierarchy->ParentZone() || Hierarchy->ParentZone()->IsBuilt();
}

bool ZoneController::IsNextLevelBegun() const {
  return Build->IsBuilding() || _model->readyToCompleteBuild;
}

bool ZoneController::IsAtMaxLevel() const {
  return _model->level >= _model->staticModel.maxLevel;
}

int ZoneController::GetCurrentHierarchyLevel() const {
  int sum = _model->level;
  for (const ZoneController* child : Hierarchy->Children())
    sum += child->GetCurrentHierarchyLevel();
  return sum;
}

int ZoneController::GetMaxHierarchyLevel() const {
  int sum = _model->staticModel.maxLevel;
  for (const ZoneController* child : Hierarchy->Children()) sum += child->GetMaxHierarchyLevel();
  return sum;
}

float ZoneController::GetZoneProgress(int addedLevels) const {
  // A zone at level 2 of 5 with a child at 1 of 3 and one added level gives 4 / 8 = 0.5. Where the
  // maximum is 0 the comparison fails, so the result is 1 and nothing is divided by zero.
  int current = GetCurrentHierarchyLevel() + addedLevels, most = GetMaxHierarchyLevel();
  return current < most ? static_cast<float>(current) / static_cast<float>(most) : 1;
}

std::unique_ptr<ZoneBuildSubController> ZoneController::CreateBuild() {
  return _buildFactory.Create(*this);
}

std::unique_ptr<ZoneTimedJobsSubController> ZoneController::CreateTimedJobs() {
  return _timedJobsFactory.Create(*this);
}

// The creation calls are virtual, so they stand here and not in the constructor, which wouldn't
// reach an override.
void ZoneController::Initialize() {
  Build = CreateBuild();
  Hierarchy = std::make_unique<ZoneHierarchySubController>(*this);
  Slots = _slotsFactory.Create(*this);
  TimedJobs = CreateTimedJobs();
}

void ZoneController::Dispose() {
  Slots->Dispose();
  TimedJobs->Dispose();
  Build->Dispose();
}

void ZoneController::Tick(float deltaTime) {
  Build->Tick(deltaTime);
}

void ZoneController::BindView(Ref<IZoneView> view) {
  _baseView = std::move(view);
  // Has to precede the first ShowLevel, which looks up the visual level in these overrides.
  _baseView->SetVisualOverrides(_model->staticModel.visualLevels);
  Slots->BindView(_baseView);
  BindViewInternal(_baseView);
  if (!_model->staticModel.manualLoad) ShowViewCurrentLevel();
}

void ZoneController::UnbindView() {
  if (_baseView) _baseView->ClearVisualOverrides();
  _baseView = nullptr;
  Slots->UnbindView();
  UnbindViewInternal();
}

void ZoneController::LoadLevel(const ZoneSaveModel& saveModel) {
  _model->level = std::max(0, saveModel.level);
  // A saved level of 7 with a maximum of 5 becomes 5. Then no next level is left, so the ready
  // flag is dropped and Build gets null instead of the saved job. A maximum of 0 sets no cap.
  if (int most = _model->staticModel.maxLevel; most > 0) {
    _model->level = std::min(_model->level, most);
  }
  const bool hasNext = _model->level < _model->staticModel.maxLevel;
  _model->readyToCompleteBuild = saveModel.readyToCompleteBuild && hasNext;
  Build->Load(hasNext ? saveModel.buildJob.get() : nullptr);
}

void ZoneController::Load(const ZoneSaveModel& saveModel) {
  LoadInternal(saveModel);
  if (!_model->staticModel.manualLoad) ShowViewCurrentLevel();
}

std::unique_ptr<ZoneSaveModel> ZoneController::Save() const {
  // A derived kind returns its own save model with its own fields filled in. The common fields are
  // written afterwards and win over what it put there.
  auto saveModel = SaveInternal();
  saveModel->id = _model->id;
  saveModel->templateId = _model->staticModel.id;
  saveModel->level = _model->level;
  saveModel->readyToCompleteBuild = _model->readyToCompleteBuild;
  saveModel->buildJob = Build->Save();
  return saveModel;
}

void ZoneController::ShowViewCurrentLevel() {
  // The built case comes first, so a zone at level 2 that is being raised to 3 keeps showing level
  // 2. The building site appears only for a first build, and a spot whose parent isn't built shows
  // nothing new.
  if (IsBuilt()) {
    if (_baseView) _baseView->ShowLevel(_model->level);
    for (ZoneController* child : Hierarchy->Children()) {
      if (child->_baseView) child->_baseView->Show();  // hidden while this wasn't built
      child->ShowViewCurrentLevel();
    }
    RefreshZoneLogic();
  } else if (IsNextLevelBegun()) {
    if (_baseView) _baseView->ShowBuilding();
    RefreshZoneLogic();
  } else if (IsParentBuilt() && _baseView) {
    _baseView->ShowLevel(ZoneModel::NOT_BUILT_LEVEL);
  }
}

void ZoneController::RefreshZoneLogic() {
  Slots->RefreshSlots();
  RefreshZoneLogicInternal();
}

void ZoneController::LevelUp() {
  // At the maximum the level stays, but the view is still shown anew.
  _model->level = std::min(_model->level + 1, _model->staticModel.maxLevel);
  ShowViewCurrentLevel();
}

}  // namespace ambervine::zones
