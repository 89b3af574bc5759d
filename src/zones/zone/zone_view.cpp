/*
 * Shows a zone by loading one template at a time and keeps all that depends on it in step:
 * covering material, scheduled elements, slots and behaviour graph. A change of level cleans up on
 * the old look, loads the new one, then registers its elements; SceneInstance returns whichever
 * look is current, so that order matters. Initialize has to come before any look is loaded,
 * because it creates the loader that Load uses unchecked.
 */
#include "zones/zone/zone_view.h"

#include "core/formatting/number_formatting.h"
#include "engine/space/colliders.h"
#include "engine/view/drawable.h"
#include "shell/clock/time_service.h"
#include "shell/fsm/fsm.h"
#include "shell/materials/material_changer.h"

namespace ambervine::zones {

ZoneView::ZoneView() = default;
ZoneView::~ZoneView() = default;

void ZoneView::Dispose() {
  _materialChanger.reset();
  _templateLoader.reset();
}

void ZoneView::Initialize() {
  _templateLoader = _templateLoaderFactory.Create(templateFolder, templatePrefix, Object());
  // The search starts one object higher, or the view would find itself as its own parent.
  Ref<SceneObject> above = Object().Parent();
  _parent = above ? above->GetInParents<IZoneView>() : nullptr;
  RefreshSlots();
}

Ref<SceneObject> ZoneView::SceneInstance() const {
  return _templateLoader ? _templateLoader->InstanceInScene() : nullptr;
}

void ZoneView::SetVisualOverrides(const std::vector<int>& levels) {
  // An empty list counts as {1}: level 1 has look 1 and, by the same distance, level 3 has look 3.
  // With {1, 1, 2}, level 5 gets 5 + 2 - 3 = look 4.
  _levelOverrides.Add(levels.empty() ? std::vector{1} : levels);
}

void ZoneView::ShowLevel(int level) {
  _level = level;
  LoadLevel(_levelOverrides.FindFinalLevel(level));
  if (Ref<shell::Fsm> behaviour = Behaviour()) {
    behaviour->Initialize();
    behaviour->Enable();
  }
}

void ZoneView::ShowBuilding() {
  // Both cleanups work on the current look, so they have to be done before Load replaces it.
  Uncover();
  UnregisterScheduledElements();
  Load("Building");
}

void ZoneView::Load(const std::string& suffix) {
  _templateLoader->Load(suffix);
  if (SceneInstance()) {  // whoever is told to tap the zone is told its id
    // Inactive parts are included, so a collider that is switched on later carries the id too.
    for (auto& collider : SceneInstance()->GetAllInChildren<Collider>(Inactive::Include)) {
      collider->Object().SetName(id);
    }
  }
  RefreshZoneViewData();
  // The list still holds slots of the previous look until this runs.
  RefreshSlots();
}

void ZoneView::LoadLevel(int visualLevel) {
  Uncover();
  UnregisterScheduledElements();
  Load(core::IntExtensions::ToTwoDigits(visualLevel));
  RegisterScheduledElements();
}

// Materials

void ZoneView::ShowPlaceholder() {
  ShowLevel(1);
  _level = 0;  // or marks would offer to improve it
  CoverWith(placeholderMaterial);
}

void ZoneView::HidePlaceholder() {
  Uncover();
  ShowLevel(0);
}

void ZoneView::CoverWith(const std::shared_ptr<const Material>& material) {
  // The cover before this one is taken off first, so that the new changer starts from the look's
  // own materials.
  Uncover();
  if (!SceneInstance()) return;
  _materialChanger = std::make_unique<shell::MaterialChanger>(
      SceneInstance()->GetAllInChildren<Drawable>(Inactive::Include));
  _materialChanger->ChangeMaterial(material, {"shadow"});
}

void ZoneView::Uncover() {
  if (_materialChanger) _materialChanger->ResetMaterial();
  _materialChanger.reset();
}

// Slots

std::vector<Ref<ISlotView>> ZoneView::OwnSlots() const {
  std::vector<Ref<ISlotView>> slots;
  for (int i = 0; i < Object().ChildCount(); ++i) {
    Ref<SceneObject> child = Object().Child(i);
    // The look is a child of this object as well. Its slots come from LookSlots and would be
    // listed twice if it weren't passed over here.
    bool isLook = child == SceneInstance() || child->IsDoomed();
    Ref<ISlotView> slot = isLook ? nullptr : child->Get<ISlotView>();
    if (slot) slots.push_back(slot);
  }
  return slots;
}

std::vector<Ref<ISlotView>> ZoneView::LookSlots() const {
  std::vector<Ref<ISlotView>> slots;
  Ref<SceneObject> look = SceneInstance();
  if (!look) return slots;
  // Climbs from the part towards the look and stops at the first inactive object. A seat under a
  // part that is switched off never reaches the look and is left out; the look's own state isn't
  // tested.
  auto isSwitchedOn = [&](Ref<SceneObject> part) {  // whether or not the whole look is hidden
    while (part && part != look && part->IsActive()) part = part->Parent();
    return part == look;
  };
  for (auto& slot : look->GetAllInChildren<ISlotView>(Inactive::Include)) {
    auto* component = dynamic_cast<Component*>(slot.Get());
    if (component && isSwitchedOn(component->Object())) slots.push_back(slot);
  }
  return slots;
}

void ZoneView::RefreshSlots() {
  _slots = OwnSlots();
  for (auto& slot : LookSlots()) _slots.push_back(slot);
}

// The time of day

void ZoneView::UnregisterScheduledElements() {
  if (!SceneInstance()) return;
  for (auto& element :
       SceneInstance()->GetAllInChildren<shell::ITimeScheduled>(Inactive::Include)) {
    // Taken from the time service before it is disposed, so the service never holds a disposed
    // element. Registering goes the other way round: initialized first, then registered.
    _timeService->Unregister(element);
    element->Dispose();
  }
}

void ZoneView::RegisterScheduledElements() {
  if (!SceneInstance()) return;
  for (auto& element :
       SceneInstance()->GetAllInChildren<shell::ITimeScheduled>(Inactive::Include)) {
    element->Initialize();
    _timeService->Register(element);
  }
}

// Behaviour

Ref<shell::Fsm> ZoneView::Behaviour() const {
  // Looked up on each call, since the graph belongs to the look and changes with it. Callers skip
  // a look that has none.
  return SceneInstance() ? SceneInstance()->Get<shell::Fsm>() : nullptr;
}

void ZoneView::Tick(float deltaTime) {
  if (Ref<shell::Fsm> behaviour = Behaviour()) behaviour->Tick(deltaTime);
}

void ZoneView::OnStartUsing() {
  if (Ref<shell::Fsm> behaviour = Behaviour()) behaviour->SendEvent("USING_STARTED");
}

void ZoneView::OnFinishUsing() {
  if (Ref<shell::Fsm> behaviour = Behaviour()) behaviour->SendEvent("USING_FINISHED");
}

}  // namespace ambervine::zones
