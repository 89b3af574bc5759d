#pragma once

#include <vector>

#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"

namespace ambervine {
class Template;
}

namespace ambervine::core {

/// Lends whole scene objects of one template. Free ones are parked at a place of their own,
/// inactive.
class ObjectPool : public Component {
 public:
  struct PoolElement {
    Ref<SceneObject> object;
    bool IsUsed = false;
  };

  // Set by whoever builds the scene.
  Vector3 pooledPosition{0, 0, 0};
  int initialElements = 0;
  bool reparentOnFree = true;  // else a freed object stays where it is
  Ref<SceneObject> pooledParent;
  const Template* source = nullptr;
  std::vector<PoolElement> pooledElements;

  /// Parks the elements that are there and fills up to `initialElements`. Only the first call
  /// counts.
  void Initialize();
  void OnInitialize() override { Initialize(); }
  void OnDestroy() override { Dispose(); }
  /// Destroys every object.
  void Dispose();

  Ref<SceneObject> Provide();
  /// False when the pool doesn't hold the object.
  bool Free(Ref<SceneObject> object);
  void FreeAll();
  bool Register(const Ref<SceneObject>& object);
  /// Removes the object from the pool and destroys it.
  bool Unregister(Ref<SceneObject> object);
  Ref<SceneObject> Expand();
  void Expand(int amount);
  PoolElement* Find(const Ref<SceneObject>& object);
  PoolElement* FindFree();

 private:
  void Park(const Ref<SceneObject>& object);
  bool _isInitialized = false;
};

}  // namespace ambervine::core
