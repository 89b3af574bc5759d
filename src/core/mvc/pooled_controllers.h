#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/mvc/controller.h"

namespace ambervine {
class Container;
}

namespace ambervine::core {

/// Shows models of any kind through views of one template, which it takes from the object pool on
/// its own object. That template carries an `IUpdatableView`.
class GenericPooledController final : public Component, public IController {
 public:
  const Ref<ObjectPool>& Pool() const { return _pool; }

  /// Only the first call counts, until `Dispose`.
  void Initialize();
  void OnInitialize() override { Initialize(); }
  /// Destroys all views. A later `Show` makes new ones.
  void Dispose();
  void OnDestroy() override { Dispose(); }

  IUpdatableView* Show(IModel* model) override;
  /// True when there is nothing to free, or when the view was this pool's; it is cleaned in any
  /// case.
  bool FreeView(IUpdatableView* view) override;
  /// Frees the first view of this very model.
  bool FreeView(IModel* model) override;
  void FreeAll();

  /// The first object in use that matches.
  Ref<SceneObject> Find(const std::function<bool(SceneObject&)>& predicate) const;
  /// The first view in use of type R whose model matches.
  template <class T, class R>
  R* Find(const std::function<bool(T&)>& predicate) const {
    Ref<SceneObject> found = Find([&](SceneObject& object) {
      Ref<R> view = object.Get<R>();
      return view && view->Model && predicate(*view->Model);
    });
    return found ? found->Get<R>().Get() : nullptr;
  }

 private:
  Ref<ObjectPool> _pool;
  bool _isInitialized = false;
};

struct PoolByTypeNode {
  std::string Type;  // of the models that it shows
  Ref<GenericPooledController> Pool;
};

/// Shows each model through the views of its type. Of two entries for a type, the first one counts.
class PooledByTypeController final : public Component {
 public:
  std::vector<PoolByTypeNode> Pools;  // set by whoever builds the scene

  /// Only the first call counts, until `Dispose`.
  void Initialize();
  void Dispose();
  void OnDestroy() override { Dispose(); }

  /// None for a type without an entry, which the log tells.
  GenericPooledController* FindPool(const std::string& type) const;
  IUpdatableView* Show(const std::string& type, IModel* model);
  bool FreeView(const std::string& type, IUpdatableView* view) const;
  bool FreeView(const std::string& type, IModel* model) const;
  // These ask all entries until one agrees.
  bool FreeView(IUpdatableView* view) const;
  bool FreeView(IModel* model) const;
  void FreeAll() const;

 private:
  bool _isInitialized = false;
};

/// Lets a scene's services find its controller.
struct DIControllerInstaller {
  PooledByTypeController& pooledByTypeController;
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::core
