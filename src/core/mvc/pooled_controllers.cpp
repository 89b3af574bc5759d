/*
 * Shows models without knowing their type, by borrowing objects from pools and talking to their
 * `IUpdatableView`. `GenericPooledController` serves a single pool; `PooledByTypeController` picks
 * one of several such controllers by a type name and passes the call on. `Show` initializes on
 * demand, while freeing by view or model does not and answers false where no pool is known yet.
 */
#include "core/mvc/pooled_controllers.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/container/container.h"

namespace ambervine::core {

void GenericPooledController::Initialize() {
  if (std::exchange(_isInitialized, true)) return;
  _pool = Object().Get<ObjectPool>();
  _pool->Initialize();
}

void GenericPooledController::Dispose() {
  // The pool stays initialized, so a later `Initialize` doesn't fill it again; `Provide` then
  // makes objects as they are needed.
  if (_pool) _pool->Dispose();
  _isInitialized = false;
}

IUpdatableView* GenericPooledController::Show(IModel* model) {
  Initialize();
  Ref<SceneObject> object = _pool->Provide();
  Ref<IUpdatableView> view = object->Get<IUpdatableView>();
  if (!view) {
    Log::Error("Controller " + Object().Name() + " has a template that can't show models");
    // The object was already marked as used, so it must go back before the null answer.
    _pool->Free(object);
    return nullptr;
  }
  view->UpdateView(model);
  return view.Get();
}

bool GenericPooledController::FreeView(IUpdatableView* view) {
  if (!view) return true;
  SceneObject& object = view->ViewObject();
  // Cleaned before the pool is asked, so a view of another pool loses its model although the
  // answer is false.
  view->Clean();
  return _pool && _pool->Free(object);
}

bool GenericPooledController::FreeView(IModel* model) {
  if (!model) return true;
  if (!_pool) return false;
  for (const ObjectPool::PoolElement& element : _pool->pooledElements) {
    if (!element.object) continue;
    Ref<IUpdatableView> view = element.object->Get<IUpdatableView>();
    // Compares addresses, not ids: an equal copy of the model isn't found.
    if (view && view->BaseModel() == model) return FreeView(view.Get());
  }
  return false;
}

void GenericPooledController::FreeAll() {
  Initialize();
  // Gathered first, because cleaning and deactivating run code of the views, which may change the
  // pool's list.
  std::vector<Ref<IUpdatableView>> views;
  for (const ObjectPool::PoolElement& element : _pool->pooledElements) {
    if (!element.IsUsed || !element.object) continue;
    if (auto view = element.object->Get<IUpdatableView>()) views.push_back(view);
  }
  for (const Ref<IUpdatableView>& view : views) FreeView(view.Get());
}

Ref<SceneObject> GenericPooledController::Find(
    const std::function<bool(SceneObject&)>& predicate) const {
  if (!_pool) return nullptr;
  for (const ObjectPool::PoolElement& element : _pool->pooledElements) {
    if (element.IsUsed && element.object && predicate(*element.object)) return element.object;
  }
  return nullptr;
}

void PooledByTypeController::Initialize() {
  if (std::exchange(_isInitialized, true)) return;
  for (const PoolByTypeNode& node : Pools) node.Pool->Initialize();
}

void PooledByTypeController::Dispose() {
  for (const PoolByTypeNode& node : Pools) {
    // An entry's controller may already be gone when the scene is torn down.
    if (node.Pool) node.Pool->Dispose();
  }
  _isInitialized = false;
}

GenericPooledController* PooledByTypeController::FindPool(const std::string& type) const {
  // Types are compared exactly, and the search stops at the first match.
  auto found = std::ranges::find(Pools, type, &PoolByTypeNode::Type);
  if (found != Pools.end()) return found->Pool.Get();
  Log::Warning("Controller " + Object().Name() + " does not support the type " + type);
  return nullptr;
}

IUpdatableView* PooledByTypeController::Show(const std::string& type, IModel* model) {
  Initialize();
  GenericPooledController* pool = FindPool(type);
  return pool ? pool->Show(model) : nullptr;
}

bool PooledByTypeController::FreeView(const std::string& type, IUpdatableView* view) const {
  GenericPooledController* pool = FindPool(type);
  return pool && pool->FreeView(view);
}

bool PooledByTypeController::FreeView(const std::string& type, IModel* model) const {
  GenericPooledController* pool = FindPool(type);
  return pool && pool->FreeView(model);
}

bool PooledByTypeController::FreeView(IUpdatableView* view) const {
  // Stops at the first entry that agrees. For a view of the second of three entries, the first one
  // cleans it and declines, the second cleans it again and frees it, and the third isn't asked; so
  // `Clean` must bear being repeated. With null the first entry agrees at once, and without
  // entries the answer is false.
  return std::ranges::any_of(Pools, [&](auto& node) { return node.Pool->FreeView(view); });
}

bool PooledByTypeController::FreeView(IModel* model) const {
  return std::ranges::any_of(Pools, [&](auto& node) { return node.Pool->FreeView(model); });
}

void PooledByTypeController::FreeAll() const {
  // Each entry initializes itself if needed, so this works before `Initialize`.
  for (const PoolByTypeNode& node : Pools) node.Pool->FreeAll();
}

void DIControllerInstaller::InstallBindings(Container& container) const {
  container.Instance(pooledByTypeController);
}

}  // namespace ambervine::core
