#pragma once

#include <algorithm>
#include <vector>

#include "engine/base/ref.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/templates.h"

namespace ambervine::core {

/// Lends views of type T (a component or an interface) and takes them back.
template <class T>
class IPool {
 public:
  virtual ~IPool() = default;
  virtual Ref<T> Spawn() = 0;
  virtual void Despawn(const Ref<T>& instance) = 0;
  virtual void Dispose() = 0;
};

/// Keeps instances of one template below an object. A spawned one is active, a free one isn't. The
/// pool makes a new one only when none is free, and it never shrinks; what was destroyed behind its
/// back is forgotten.
template <class T>
class InternalPool final : public IPool<T> {
 public:
  /// Adopts every T that is already below the container, then fills up to the size.
  InternalPool(const Template& source, Ref<SceneObject> container, int initialSize)
      : _template(source), _container(std::move(container)) {
    for (const Ref<T>& found : _container->template GetAllInChildren<T>(Inactive::Include)) {
      Register(found);
    }
    while (Size() < initialSize) Expand();
  }

  Ref<T> Spawn() override {
    std::erase_if(_pooledObjects, [](const PooledObject& entry) { return !entry.sceneObject; });
    auto free = std::find_if(_pooledObjects.begin(), _pooledObjects.end(),
                             [](const PooledObject& entry) { return !entry.isUsed; });
    PooledObject& chosen = free != _pooledObjects.end() ? *free : Expand();
    chosen.isUsed = true;
    Ref<T> spawned = chosen.sceneObject;  // activating it may change the list
    ObjectOf(spawned).SetActive(true);
    return spawned;
  }

  void Despawn(const Ref<T>& instance) override {
    auto found = std::find_if(
        _pooledObjects.begin(), _pooledObjects.end(),
        [&](const PooledObject& entry) { return instance && entry.sceneObject == instance; });
    if (found == _pooledObjects.end()) return;
    found->isUsed = false;
    SceneObject& object = ObjectOf(instance);
    object.SetParent(_container);
    object.SetActive(false);
  }

  void Dispose() override {
    for (const PooledObject& entry : std::exchange(_pooledObjects, {})) {
      if (!entry.sceneObject) continue;
      ObjectOf(entry.sceneObject).SetActive(false);
      ObjectOf(entry.sceneObject).Destroy();
    }
  }

  /// How many instances it owns, free or not.
  int Size() const { return static_cast<int>(_pooledObjects.size()); }

 private:
  struct PooledObject {
    Ref<T> sceneObject;
    bool isUsed = false;
  };
  static SceneObject& ObjectOf(const Ref<T>& instance) {
    return dynamic_cast<Component&>(*instance).Object();
  }
  PooledObject& Register(const Ref<T>& instance) {
    ObjectOf(instance).SetActive(false);
    return _pooledObjects.emplace_back(PooledObject{instance});
  }
  PooledObject& Expand() { return Register(_template.Instantiate(*_container).template Get<T>()); }

  const Template& _template;
  Ref<SceneObject> _container;
  std::vector<PooledObject> _pooledObjects;
};

}  // namespace ambervine::core
