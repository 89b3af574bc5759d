/*
 * Turns a zone's level into the look that stands in the city, and shows or hides the marks over
 * it. The calls that take a level store it first, then choose a look through the cap in
 * GetVisualLevel. A spot at level 0 whose conditions fail keeps the "Hidden" look until
 * RefreshVisibility finds them met. RefreshZoneViewData picks up what the present look brings
 * along, which the pivot and the look's own mark depend on. Each sign runs its own coming and
 * going with a tween and a routine.
 */
#include "zones/game/ambervine_zone_view.h"

#include <algorithm>

#include "core/formatting/number_formatting.h"
#include "engine/records/fields.h"
#include "engine/scenery/thing.h"
#include "engine/tweens/tweens.h"
#include "engine/view/marks.h"
#include "world/world_ports.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

RECORD_FIELDS(ZoneViewVisibilityCondition, requiredZoneId, requiredZoneLevel)

namespace {

constexpr float kFirstSize = 0.6f;
constexpr double kSecondsToGrow = 0.2;

void Show(const Ref<ZoneIndicator>& indicator, bool isShown) {
  if (!indicator) return;
  if (isShown) {
    indicator->Show();
  } else {
    indicator->Hide();
  }
}

}  // namespace

// A sign that already stands there doesn't grow again, so repeated calls don't make it jump. One
// that is fading counts as gone: its routine is stopped and it grows anew from 0.6 to 1, going a
// little past 1 on the way because of OutBack.
void ZoneIndicator::Show() {
  // Asked before the routine is stopped, since IsGoing() reads that routine and would be false
  // afterwards.
  const bool isThere = Object().IsActive() && !IsGoing();
  _hiding.Stop();
  Object().SetActive(true);
  Ref<Mark> mark = Object().Get<Mark>();
  if (!mark) return;
  mark->isLeaving = false;
  if (isThere) return;
  Transform place = Object().Local();
  place.scale = Vector3(kFirstSize);
  Object().SetLocal(place);
  _tweens->Scale(Object(), Vector3(1), kSecondsToGrow).SetEase(Ease::OutBack);
}

void ZoneIndicator::Hide() {
  // Under an inactive parent there is no fade to see. The sign's own flag is still cleared, or it
  // would come back together with the parent.
  if (!Object().IsActiveInTree()) return Object().SetActive(false);
  // Only one routine runs at a time, so a second call within the second starts the wait anew.
  _hiding.Stop();
  Ref<Mark> mark = Object().Get<Mark>();
  if (!mark) return Object().SetActive(false);
  _hiding = StartRoutine(HideSlowly(mark));
}

Routine ZoneIndicator::HideSlowly(Ref<Mark> mark) {
  mark->isLeaving = true;
  co_await Seconds(1);
  Object().SetActive(false);
}

// With a cap of 3, level 5 looks like 3 and level 2 stays 2; -1 lets each level through.
int AmbervineZoneView::GetVisualLevel(int level) const {
  return _maxVisualLevel == -1 ? level : std::min(level, _maxVisualLevel);
}

// An empty list or a first entry below 1 lifts the cap. Nothing is loaded here: the present look
// stays until the next one is chosen.
void AmbervineZoneView::SetVisualOverrides(const std::vector<int>& levels) {
  _maxVisualLevel = !levels.empty() && levels[0] >= 1 ? levels[0] : -1;
}

void AmbervineZoneView::ShowLevel(int level) {
  SetLevel(level);
  _isWaiting = level == 0 && !AreVisibilityRequirementsMet();
  if (_isWaiting) return Load("Hidden");
  LoadLevel(GetVisualLevel(level));
  Show();
}

// Answers true once for a hidden spot: ShowLevel(0) tests the conditions again and clears
// _isWaiting, so the next call stops at the first line.
bool AmbervineZoneView::RefreshVisibility() {
  if (!_isWaiting || !AreVisibilityRequirementsMet()) return false;
  ShowLevel(0);
  return true;
}

void AmbervineZoneView::ShowBuilding() {
  Load(core::IntExtensions::ToTwoDigits(GetVisualLevel(Level())) + "_building");
}

void AmbervineZoneView::ShowBuilding(int level) {
  SetLevel(level);
  ShowBuilding();
}

void AmbervineZoneView::ShowOpening(int level) {
  SetLevel(level);
  std::string opening = core::IntExtensions::ToTwoDigits(GetVisualLevel(level)) + "_opening";
  if (HasLook(opening)) {
    Load(opening);
  } else {
    ShowBuilding();
  }
}

void AmbervineZoneView::Show() {
  if (SceneInstance()) SceneInstance()->SetActive(true);
}

void AmbervineZoneView::Hide() {
  if (SceneInstance()) SceneInstance()->SetActive(false);
}

// Looks through the direct children and leaves out the look itself. Inactive slots are included.
std::vector<Ref<ISlotView>> AmbervineZoneView::OwnSlots() const {
  std::vector<Ref<ISlotView>> slots;
  for (int i = 0; i < Object().ChildCount(); ++i) {
    Ref<SceneObject> child = Object().Child(i);
    // Zones that stand in this one have slots of their own.
    if (child == SceneInstance() || child->Get<IZoneView>()) continue;
    for (auto& slot : child->GetAllInChildren<ISlotView>(Inactive::Include)) slots.push_back(slot);
  }
  return slots;
}

// No conditions means they are met, and so does a zone that isn't found. With a required level of
// 2, a zone at 2 passes and one at 1 fails.
bool AmbervineZoneView::AreVisibilityRequirementsMet() const {
  return std::all_of(visibilityConditions.begin(), visibilityConditions.end(),
                     [this](const ZoneViewVisibilityCondition& condition) {
                       const ZoneController* zone = _zonesSystem->Find(condition.requiredZoneId);
                       return !zone || zone->Model().level >= condition.requiredZoneLevel;
                     });
}

Ref<SceneObject> AmbervineZoneView::BuildIndicatorPivot() const {
  return _visualData && _visualData->buildIndicatorPivot ? _visualData->buildIndicatorPivot
                                                         : buildIndicatorPivot;
}

bool AmbervineZoneView::HasNewBuildeableIndicator() const {
  return _visualData && _visualData->zoneIndicator;
}

void AmbervineZoneView::ShowNewBuidldeableIndicator() {
  if (HasNewBuildeableIndicator()) _visualData->zoneIndicator->Show();
}

void AmbervineZoneView::HideNewBuidldeableIndicator() {
  if (HasNewBuildeableIndicator()) _visualData->zoneIndicator->Hide();
}

void AmbervineZoneView::ShowBuildeable(bool show) {
  // The namespace is needed: inside the class the bare name finds the member Show() and never
  // reaches the helper. Level and waiting are read only now, so a change of level needs another
  // call.
  zones::Show(buildeableIndicator, show && Level() == 0 && !_isWaiting);
}

void AmbervineZoneView::RefreshBuildeableIndicator() {
  if (buildeableIndicator) buildeableIndicator->Refresh();
}

void AmbervineZoneView::ShowUpgradable(bool show) {
  zones::Show(upgradeableIndicator, show && Level() >= 1);
}

void AmbervineZoneView::ShowReadyToComplete(bool show) {
  zones::Show(completeBuildIndicator, show);
}

// Null when there is no point at all. Only a child's point has to be active and enabled to be
// taken.
Ref<ZoomPoint> AmbervineZoneView::FindZoomPoint() const {
  if (auto own = Object().Get<ZoomPoint>()) return own;
  for (int i = 0; i < Object().ChildCount(); ++i) {
    Ref<SceneObject> child = Object().Child(i);
    Ref<ZoomPoint> point = child == SceneInstance() ? nullptr : child->Get<ZoomPoint>();
    if (point && point->IsActiveAndEnabled()) return point;
  }
  return SceneInstance() ? SceneInstance()->GetInChildren<ZoomPoint>() : nullptr;
}

void AmbervineZoneView::RefreshZoneViewData() {
  constexpr float kGap = 0.3f, kHalfWidth = 0.15f;  // metres
  // Set even when there is no look, so that the data of a former one aren't kept.
  _visualData = SceneInstance() ? SceneInstance()->Get<AmbervineZoneVisualData>() : nullptr;
  if (!SceneInstance()) return;
  const auto things = SceneInstance()->GetAllInChildren<Thing>(Inactive::Include);
  for (const Ref<SceneObject>& mark : marksOverLook) {
    Vector3 place = mark->Position();
    // The search starts at the ground, so with nothing beneath it a mark ends at 0.3. With box
    // tops at 1.2 and 2 under it, it ends at 2.3.
    place.y = 0;
    for (const Ref<Thing>& thing : things) {
      for (const Shape& shape : thing->model->shapes) {
        const Bounds box = shape.GetBounds().MovedBy(thing->Object().Position());
        // The mark counts as a square 0.3 wide. At x = 1 it reaches to 1.15: a box that begins at
        // 1.1 is under it, one that begins at 1.15 only touches and doesn't count.
        const bool isBelow = box.min.x < place.x + kHalfWidth && box.max.x > place.x - kHalfWidth &&
                             box.min.z < place.z + kHalfWidth && box.max.z > place.z - kHalfWidth;
        if (isBelow) place.y = std::max(place.y, box.max.y);
      }
    }
    mark->SetPosition(place + Vector3(0, kGap, 0));
  }
}

void AmbervineZoneView::ShowInaugurationFx() {
  Transform place = (inaugurationFXPivot ? *inaugurationFXPivot : Object()).World();
  _worldFxService->SpawnFx(inaugurationFxType, ZONE_INAUGURATION_FX_DEFAULT_TYPE, place.position,
                           place.rotation);
}

}  // namespace ambervine::zones
