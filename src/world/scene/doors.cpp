/*
 * Each fixed step gathers the colliders whose centre lies in the door's volume; when that set
 * changes, the animator is told to play the open or the closed state.
 */
#include "world/scene/doors.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "engine/animation/animator.h"
#include "engine/objects/scenes.h"
#include "engine/space/colliders.h"

namespace ambervine::world {

void DoorView::Play(const char* state) const {
  if (auto animator = Object().Get<Animator>()) animator->Play(state);
}

void DoorSensor::OnInitialize() {
  if (!areaCollider) areaCollider = Object().Get<Collider>();
  if (!view) view = Object().Get<DoorView>();
  // Nobody is known yet, so the door starts closed.
  Refresh();
}

void DoorSensor::Refresh() {
  if (view) _activators.empty() ? view->Close() : view->Open();
}

void DoorSensor::OnFixedStep() {
  if (!areaCollider) return;
  constexpr float kEverywhere = std::numeric_limits<float>::max();
  auto inside = FindAround(*_scenes, Object().Position(), kEverywhere, activatorLayer);
  std::erase_if(inside, [this](const Ref<Collider>& each) {
    return !areaCollider->Touches(each->Object().World().Apply(each->center), 0);
  });
  // The order of the hits may differ between steps, so it is left out of the comparison; an
  // unchanged set doesn't start the animation again.
  bool isSame = std::ranges::is_permutation(inside, _activators);
  _activators = std::move(inside);
  if (!isSame) Refresh();
}

}  // namespace ambervine::world
