/*
 * Keeps one list of components for each kind of tick, and a queue of those not yet started. `Add`
 * enters a component in both, `StartNew` empties the queue, and `Run` passes over whatever hasn't
 * started. The indices kept in the components let `Remove` clear their slots without a search.
 */
#include "engine/objects/ticks.h"

#include "engine/base/log.h"
#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"

namespace ambervine {

void Ticks::Add(Component& component) {
  if (!component._isStarted) {
    component._newIndex = static_cast<int>(_new.size());
    _new.push_back(&component);
  }
  for (int kind = 0; kind < KindCount; ++kind) {
    if (!(component._tickKinds & (1 << kind))) continue;
    component._tickIndex[kind] = static_cast<int>(_lists[kind].size());
    _lists[kind].push_back(&component);
  }
}

void Ticks::Remove(Component& component) {
  if (component._newIndex >= 0) _new[component._newIndex] = nullptr;
  component._newIndex = -1;
  for (int kind = 0; kind < KindCount; ++kind) {
    if (component._tickKinds & (1 << kind)) _lists[kind][component._tickIndex[kind]] = nullptr;
  }
}

void Ticks::StartNew() {
  // The size is read anew on each pass, so a component that an `OnStart` adds is started in this
  // same call.
  for (std::size_t i = 0; i < _new.size(); ++i) {
    Component* component = _new[i];
    if (!component) continue;
    component->_isStarted = true;
    // Cleared before the call, so that a `Remove` from within `OnStart` leaves the queue alone.
    component->_newIndex = -1;
    Guarded(component->Object().Name(), [&] { component->OnStart(); });
  }
  _new.clear();
}

void Ticks::Run(Kind kind) {
  auto& list = _lists[kind];
  // The count is fixed beforehand: what call-backs add to this list waits for the next run.
  for (std::size_t i = 0, count = list.size(); i < count; ++i) {
    Component* component = list[i];
    if (!component || !component->_isStarted) continue;
    Guarded(component->Object().Name(), [&] {
      if (kind == Update) component->OnUpdate();
      if (kind == LateUpdate) component->OnLateUpdate();
      if (kind == FixedStep) component->OnFixedStep();
    });
  }

  // Closes the gaps once the calls are over, keeping the order: A, null, C becomes A, C, and C's
  // index goes from 2 to 1.
  std::size_t kept = 0;
  for (Component* component : list) {
    if (!component) continue;
    component->_tickIndex[kind] = static_cast<int>(kept);
    list[kept++] = component;
  }
  list.resize(kept);
}

}  // namespace ambervine
