#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/ref.h"
#include "engine/container/container.h"
#include "engine/objects/component.h"
#include "engine/objects/ticks.h"
#include "engine/objects/transform.h"

namespace ambervine {

class Element;
class ElementGroup;
class Scene;
class Scenes;

enum class Inactive { Skip, Include };

/// A named thing in a scene: a place, components, and children that move with it. The parent owns
/// its children, the object owns its components; everybody else holds a `Ref`.
class SceneObject final : public Referable {
 public:
  ~SceneObject() override;

  const std::string& Name() const { return _name; }
  void SetName(std::string name) { _name = std::move(name); }
  const std::string& Tag() const { return _tag; }
  void SetTag(std::string tag) { _tag = std::move(tag); }
  /// The named layer that rays and overlaps ask for.
  const std::string& Layer() const { return _layer; }
  void SetLayer(std::string layer) { _layer = std::move(layer); }
  Scene& GetScene() const { return *_scene; }

  // The tree.
  Ref<SceneObject> Parent() const { return _parent; }
  int ChildCount() const { return static_cast<int>(_children.size()); }
  Ref<SceneObject> Child(int index) const;
  SceneObject& AddChild(std::string name);
  /// Moves below another object, as its last child; with none, to the top of the scene. It keeps
  /// its place in the world, or else its place relative to the parent.
  void SetParent(Ref<SceneObject> parent, bool keepWorldPlace = true);
  int SiblingIndex() const;
  void SetSiblingIndex(int index);

  // Being active. An object takes part only when all its parents are active too.
  bool IsActive() const { return _isActive; }
  bool IsActiveInTree() const { return _isActiveInTree; }
  void SetActive(bool isActive);

  // The place, relative to the parent and in the world.
  const Transform& Local() const { return _local; }
  void SetLocal(const Transform& local) { _local = local; }
  void SetLocalPosition(const Vector3& position) { _local.position = position; }
  Transform World() const;
  void SetWorld(const Transform& world);
  Vector3 Position() const;
  void SetPosition(const Vector3& position);

  // Components.
  /// Adds a T; its `Inject` members use the scene's container. Its constructor may add children and
  /// more components. The call-backs wait until all of that is there, or the whole template or
  /// scene that is being built; parts hear before their owner.
  template <class T, class... Args>
  T& Add(Args&&... args) {
    Making making(*this);
    Container::Construction scope(SceneContainer(), KeyOf<T>());
    auto component = std::make_unique<T>(std::forward<Args>(args)...);
    T& result = *component;
    Adopt(std::move(component), Ticks::KindsOf<T>());
    return result;
  }
  /// The first component that is a T (a class or an interface) on this object; else none.
  template <class T>
  Ref<T> Get() const {
    for (const auto& component : _components) {
      if (T* match = As<T>(component.get())) return match;
    }
    return nullptr;
  }
  template <class T>
  std::vector<Ref<T>> GetAll() const {
    std::vector<Ref<T>> found;
    Collect(found);
    return found;
  }
  /// The first T on this object or below it, in the order of the tree (parents first).
  template <class T>
  Ref<T> GetInChildren(Inactive inactive = Inactive::Skip) const {
    Ref<T> found;
    Visit(inactive, [&](const SceneObject& object) {
      found = object.Get<T>();
      return !found;
    });
    return found;
  }
  template <class T>
  std::vector<Ref<T>> GetAllInChildren(Inactive inactive = Inactive::Skip) const {
    std::vector<Ref<T>> found;
    Visit(inactive, [&](const SceneObject& object) {
      object.Collect(found);
      return true;
    });
    return found;
  }
  /// The nearest T on this object or above it, on inactive objects too.
  template <class T>
  Ref<T> GetInParents() const {
    for (const SceneObject* object = this; object; object = object->_parent) {
      if (Ref<T> found = object->Get<T>()) return found;
    }
    return nullptr;
  }

  // What the interface knows of this object, or null.
  Element* GetElement() const { return _element; }
  ElementGroup* GetElementGroup() const { return _elementGroup; }

  /// The object at a path of names below this one, such as "Body/Hat"; inactive ones too.
  Ref<SceneObject> Find(std::string_view path) const;

  /// Calls the visitor for this object and all below it, parents first, until it answers false.
  bool Visit(Inactive inactive, const std::function<bool(const SceneObject&)>& visitor) const;

  /// Ends this object and all below it at the end of the frame.
  void Destroy();
  bool IsDoomed() const { return _isDoomed; }

 private:
  friend class Component;
  friend class Element;
  friend class ElementGroup;
  friend class ElementWalk;
  friend class Scene;
  friend class Scenes;

  /// Stands for the time in which a component is made.
  class Making {
   public:
    explicit Making(SceneObject& object);
    ~Making();
    Making(const Making&) = delete;
    Making& operator=(const Making&) = delete;

   private:
    Scenes& _scenes;
    SceneObject* _outer;
    std::vector<Ref<Component>> _components;  // all that are made within the outermost one
  };
  static SceneObject* _objectInTheMaking;

  SceneObject(Scene& scene, SceneObject* parent, std::string name);

  template <class T>
  static T* As(Component* component) {
    if (component->_isDoomed) return nullptr;
    if constexpr (std::is_same_v<T, Component>) {
      return component;
    } else {
      return dynamic_cast<T*>(component);
    }
  }
  template <class T>
  void Collect(std::vector<Ref<T>>& found) const {
    for (const auto& component : _components) {
      if (T* match = As<T>(component.get())) found.push_back(match);
    }
  }

  const SceneObject* Frame() const;
  Container& SceneContainer() const;
  void Adopt(std::unique_ptr<Component> component, std::uint8_t tickKinds);
  std::vector<std::unique_ptr<SceneObject>>& Siblings() const;
  void MoveToScene(Scene& scene);
  void UpdateActive();
  /// For walks whose call-backs may move, add or remove children.
  std::vector<Ref<SceneObject>> ChildrenNow() const;
  void UpdateLive(Component& component);
  void TearDown();
  void RemoveDoomed();

  std::string _name, _tag, _layer;
  Scene* _scene;
  SceneObject* _parent;
  Transform _local;
  Element* _element = nullptr;
  ElementGroup* _elementGroup = nullptr;
  std::vector<std::unique_ptr<Component>> _components;
  std::vector<std::unique_ptr<SceneObject>> _children;
  bool _isActive = true;
  bool _isActiveInTree = true;
  bool _isDoomed = false;
};

}  // namespace ambervine
