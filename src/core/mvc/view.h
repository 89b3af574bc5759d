#pragma once

#include "core/mvc/model.h"
#include "engine/base/observable.h"
#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"

namespace ambervine::core {

/// Shows any model, or none.
class IUpdatableView {
 public:
  virtual ~IUpdatableView() = default;
  virtual SceneObject& ViewObject() const = 0;
  virtual IModel* BaseModel() const = 0;
  virtual void SetBaseModel(IModel* model) = 0;
  /// A model of another kind than the view's counts as none.
  virtual void UpdateView(IModel* model) = 0;
  virtual void Clean() = 0;
};

/// A scene component that shows one model of type T at a time. The model outlives its being shown.
template <class T>
class View : public Component, public IUpdatableView {
 public:
  T* Model = nullptr;

  /// Draws the model, which may be none.
  virtual void Show(T* model) = 0;

  virtual void UpdateView(T* model) {
    Object().SetActive(true);
    Model = model;
    Show(model);
  }
  void UpdateView(IModel* model) override { UpdateView(dynamic_cast<T*>(model)); }
  void Clean() override { Model = nullptr; }
  IModel* BaseModel() const override { return Model; }
  void SetBaseModel(IModel* model) override { Model = dynamic_cast<T*>(model); }
  SceneObject& ViewObject() const override { return Object(); }

  /// Told the view when it is destroyed.
  [[nodiscard]] Subscription OnDestroyed(std::function<void(View&)> handler) {
    return _destroyed.Subscribe(std::move(handler));
  }
  void OnDestroy() override { _destroyed.Notify(*this); }

 private:
  Signal<View&> _destroyed;
};

}  // namespace ambervine::core
