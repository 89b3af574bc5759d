#pragma once

#include <functional>

#include "engine/objects/scene_object.h"

namespace ambervine::people {

/// An amount that is shown over a person.
class IPeopleFx {
 public:
  virtual ~IPeopleFx() = default;
  virtual void Bind(const Ref<SceneObject>& pivot) = 0;
  /// Shows "+" and the amount; calls back at once.
  virtual void Show(int amount, const std::function<void()>& onFinished) = 0;
  virtual void Hide() = 0;
};

/// Bound with the ids "money" and "tip".
class IPeopleFxPool {
 public:
  virtual ~IPeopleFxPool() = default;
  virtual Ref<IPeopleFx> Spawn() = 0;
  virtual void Despawn(const Ref<IPeopleFx>& fx) = 0;
};

}  // namespace ambervine::people
