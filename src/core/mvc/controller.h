/*
 * Brings models onto the screen through views that are reused. `Show` asks `ProvideView` for a
 * view and fills it through `UpdateView`; `FreeView` cleans it and puts it aside. Derived classes
 * choose the source: `MonoController` holds on to a single view, while `PooledController` borrows
 * from an `ObjectPool`. A view set aside becomes active again when it is next shown.
 */
#pragma once

#include <functional>
#include <map>

#include "core/mvc/view.h"
#include "core/pools/object_pool.h"
#include "engine/objects/templates.h"

namespace ambervine::core {

// Works without knowing the model's type; `Controller` casts to its own.
class IController {
 public:
  virtual ~IController() = default;
  virtual IUpdatableView* Show(IModel* model) = 0;
  virtual bool FreeView(IModel* model) = 0;
  virtual bool FreeView(IUpdatableView* view) = 0;
};

/// Hands out views of type R for models of type T and takes them back.
template <class T, class R>
class Controller : public Component, public IController {
 public:
  virtual void Initialize() = 0;
  virtual void Dispose() = 0;
  void OnInitialize() override { Initialize(); }
  void OnDestroy() override { Dispose(); }

  virtual R* Show(T* model) {
    R* view = ProvideView();
    // The cast reaches the overloads of `View<T>` even where R hides some of them. The view is
    // used unchecked, so `ProvideView` must not return null.
    static_cast<View<T>*>(view)->UpdateView(model);
    return view;
  }
  // A model of another kind turns into null here, and a view is still shown, without a model.
  IUpdatableView* Show(IModel* model) override { return Show(dynamic_cast<T*>(model)); }
  R* Show(T* model, SceneObject& parent) {
    R* view = Show(model);
    SceneObject& object = view->Object();
    object.SetParent(parent);
    Transform world = object.World();
    world.rotation = Quaternion(1, 0, 0, 0);
    object.SetWorld(world);
    // The local rotation is read after the world rotation was set, so it already makes up for the
    // parent's turn. Only position and scale are reset, to the parent's origin and to 1.
    object.SetLocal({{0, 0, 0}, object.Local().rotation, {1, 1, 1}});
    return view;
  }
  virtual R* ProvideView() = 0;
  virtual R* Find(const std::function<bool(T*)>& predicate) = 0;

  /// Hears of the end of a registered view.
  virtual void OnViewDestroyed(View<T>& view) { UnregisterView(static_cast<R&>(view)); }
  // The map holds one subscription for each view; registering a view again replaces its entry.
  virtual void RegisterView(R& view) {
    _registered[&view] = view.OnDestroyed([this](View<T>& gone) { OnViewDestroyed(gone); });
  }
  virtual void UnregisterView(R& view) { _registered.erase(&view); }

 private:
  std::map<R*, Subscription> _registered;
};

/// Keeps one view, which it makes when it is first needed.
template <class T, class R>
class MonoController : public Controller<T, R> {
 public:
  // Set by whoever builds the scene.
  const Template* ViewTemplate = nullptr;
  Ref<SceneObject> ViewParent;
  Ref<R> InitialView;  // one that is already there
  // Within this class the name means this field, not the `View` template.
  Ref<R> View;

  using Controller<T, R>::Show;
  void Initialize() override {
    if (InitialView) View = InitialView;
  }
  void Dispose() override {
    // An adopted `InitialView` is destroyed as well.
    if (View) View->Object().Destroy();
    View = nullptr;
  }
  R* Show(T* model) override {
    R* shown = Controller<T, R>::Show(model);
    View = shown;
    return shown;
  }
  R* ProvideView() override {
    // Also true when the view was destroyed elsewhere, and then a new one is made. `ViewTemplate`
    // must be set by then; without a parent the view goes into the controller's own scene.
    if (!View) {
      SceneObject& made = ViewParent ? ViewTemplate->Instantiate(*ViewParent)
                                     : ViewTemplate->Instantiate(this->Object().GetScene());
      made.SetPosition(_pooledPosition);
      made.SetActive(true);
      View = made.Get<R>();
    }
    return View.Get();
  }
  /// Parks the view; the next `Show` uses it again.
  bool FreeView(IUpdatableView* view) override {
    // Null counts as freed. `View` keeps pointing at the parked view, which is how `ProvideView`
    // finds it again.
    if (!view) return true;
    view->Clean();
    SceneObject& object = view->ViewObject();
    object.SetParent(nullptr);
    object.SetActive(false);
    object.SetPosition(_pooledPosition);
    return true;
  }
  bool FreeView(IModel* model) override {
    // A parked view has no model, so without the check of `model` a null one would match it.
    return View && model && View->BaseModel() == model && FreeView();
  }
  bool FreeView() { return FreeView(static_cast<IUpdatableView*>(View.Get())); }
  /// The one view, whatever is looked for.
  R* Find(const std::function<bool(T*)>&) override { return View.Get(); }

 protected:
  Vector3 _pooledPosition{0, 0, 0};
};

/// Takes its views from an object pool: the one given, or that on its own object.
template <class T, class R>
class PooledController : public Controller<T, R> {
 public:
  Ref<ObjectPool> Pool;

  void Initialize() override {
    // `ProvideView` and `Find` come through here too, so the controller works before the scene has
    // initialized it.
    if (std::exchange(_isInitialized, true)) return;
    if (!Pool) Pool = this->Object().template Get<ObjectPool>();
    Pool->Initialize();
  }
  void Dispose() override { _isInitialized = false; }
  R* ProvideView() override {
    Initialize();
    return Pool->Provide()->template Get<R>().Get();
  }
  bool FreeView(IUpdatableView* view) override {
    auto* own = dynamic_cast<R*>(view);
    // A view of another type counts as nothing to free, so the answer is true.
    if (!own) return true;
    own->Clean();
    return Pool->Free(own->Object());
  }
  bool FreeView(IModel* model) override {
    T* wanted = dynamic_cast<T*>(model);
    if (!wanted) return true;
    // Free elements are searched too, but a cleaned view has a null model and can't equal
    // `wanted`.
    R* view = FindView(false, [&](T* shown) { return shown == wanted; });
    return view && FreeView(static_cast<IUpdatableView*>(view));
  }
  void FreeAll() { Pool->FreeAll(); }
  // The predicate must bear null, since a view in use may show no model.
  R* Find(const std::function<bool(T*)>& predicate) override {
    Initialize();
    return FindView(true, predicate);
  }
  void OnViewDestroyed(View<T>& view) override {
    Controller<T, R>::OnViewDestroyed(view);
    Pool->Unregister(view.Object());
  }

 private:
  R* FindView(bool onlyUsed, const std::function<bool(T*)>& predicate) {
    for (const ObjectPool::PoolElement& element : Pool->pooledElements) {
      // Elements whose object was destroyed stay listed until the pool next provides one.
      if ((onlyUsed && !element.IsUsed) || !element.object) continue;
      Ref<R> view = element.object->template Get<R>();
      if (view && predicate(view->Model)) return view.Get();
    }
    return nullptr;
  }
  bool _isInitialized = false;
};

}  // namespace ambervine::core
