/*
 * Lends scene objects made from one template and takes them back, so that they are reused instead
 * of destroyed. Each object has an entry in `pooledElements` that tells whether it is in use;
 * `Provide` takes a free one or expands the pool by one. Pointers to entries hold only until that
 * list changes, which explains several copies below.
 */
#include "core/pools/object_pool.h"

#include <algorithm>

#include "engine/objects/templates.h"

namespace ambervine::core {

void ObjectPool::Park(const Ref<SceneObject>& object) {
  object->SetParent(pooledParent);
  object->SetPosition(pooledPosition);
}

void ObjectPool::Initialize() {
  if (std::exchange(_isInitialized, true)) return;
  for (PoolElement& element : pooledElements) {
    element.IsUsed = false;
    element.object->SetActive(false);
    Park(element.object);
  }
  // With 5 wanted and 3 given, 2 are made; with more given than wanted, none.
  Expand(initialElements - static_cast<int>(pooledElements.size()));
}

void ObjectPool::Dispose() {
  // The list is emptied first, so code that runs during the destruction finds no entries.
  for (PoolElement& element : std::exchange(pooledElements, {})) {
    if (element.object) element.object->Destroy();
  }
}

Ref<SceneObject> ObjectPool::Provide() {
  // Otherwise a free entry whose object is gone could be chosen.
  std::erase_if(pooledElements, [](const PoolElement& element) { return !element.object; });
  PoolElement* element = FindFree();
  // Looked up after the expansion, since adding an entry may move the others.
  if (!element) element = Find(Expand());
  element->IsUsed = true;
  // Copied first, because activating runs code that may change the list.
  Ref<SceneObject> provided = element->object;
  provided->SetActive(true);
  return provided;
}

bool ObjectPool::Free(Ref<SceneObject> object) {
  PoolElement* element = Find(object);
  if (!element) return false;
  element->IsUsed = false;
  if (reparentOnFree) Park(object);
  object->SetActive(false);
  return true;
}

void ObjectPool::FreeAll() {
  // A copy, since `Free` runs scene code that may change the list.
  const std::vector<PoolElement> elements = pooledElements;
  for (const PoolElement& element : elements) Free(element.object);
}

bool ObjectPool::Register(const Ref<SceneObject>& object) {
  Park(object);
  object->SetActive(false);
  pooledElements.push_back({object});
  return true;
}

bool ObjectPool::Unregister(Ref<SceneObject> object) {
  PoolElement* element = Find(object);
  if (!element) return false;
  // Removed before the destruction, so a view's controller that hears of it and unregisters the
  // object again gets false, and the calls end.
  pooledElements.erase(pooledElements.begin() + (element - pooledElements.data()));
  object->Destroy();
  return true;
}

Ref<SceneObject> ObjectPool::Expand() {
  Ref<SceneObject> made =
      pooledParent ? source->Instantiate(*pooledParent) : source->Instantiate(Object().GetScene());
  Register(made);
  return made;
}

void ObjectPool::Expand(int amount) {
  for (int i = 0; i < amount; ++i) Expand();
}

ObjectPool::PoolElement* ObjectPool::Find(const Ref<SceneObject>& object) {
  auto found =
      std::find_if(pooledElements.begin(), pooledElements.end(),
                   [&](const PoolElement& element) { return object && element.object == object; });
  return found == pooledElements.end() ? nullptr : &*found;
}

ObjectPool::PoolElement* ObjectPool::FindFree() {
  auto found = std::find_if(pooledElements.begin(), pooledElements.end(),
                            [](const PoolElement& element) { return !element.IsUsed; });
  return found == pooledElements.end() ? nullptr : &*found;
}

}  // namespace ambervine::core
