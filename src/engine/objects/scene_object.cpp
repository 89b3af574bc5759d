/*
 * Keeps the tree of objects and decides when their components hear of changes. Activity flows
 * down: SetActive and SetParent lead to UpdateActive, which hands the components to UpdateLive and
 * then goes on to the children. New components gather in a list shared through Scenes and come to
 * life together when the outermost maker ends. Destroying just marks and queues; RemoveDoomed and
 * TearDown make the last calls later. Call-backs may change the tree along the way, so walks hold
 * references or indices and check again.
 */
#include "engine/objects/scene_object.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/objects/scenes.h"
#include "engine/routines/routines.h"

namespace ambervine {

SceneObject::SceneObject(Scene& scene, SceneObject* parent, std::string name)
    : _name(std::move(name)), _scene(&scene), _parent(parent) {
  // Both are taken over once, at birth. A later SetLayer on the parent doesn't reach its children,
  // while activity is kept up by UpdateActive.
  if (parent) {
    _layer = parent->_layer;
    _isActiveInTree = parent->_isActiveInTree;
  }
}

SceneObject::~SceneObject() = default;

// The tree

Ref<SceneObject> SceneObject::Child(int index) const {
  return index >= 0 && index < ChildCount() ? _children[index].get() : nullptr;
}

SceneObject& SceneObject::AddChild(std::string name) {
  _children.push_back(
      std::unique_ptr<SceneObject>(new SceneObject(*_scene, this, std::move(name))));
  return *_children.back();
}

std::vector<std::unique_ptr<SceneObject>>& SceneObject::Siblings() const {
  return _parent ? _parent->_children : _scene->_roots;
}

void SceneObject::SetParent(Ref<SceneObject> parent, bool keepWorldPlace) {
  SceneObject* target = parent.Get();
  // The walk starts at the target itself, so an object can't become its own parent either.
  for (SceneObject* above = target; above; above = above->_parent) {
    if (above == this) {
      Log::Error("An object can't be put below itself: " + _name);
      return;
    }
  }
  // Read before the object leaves its old parents, since World depends on them.
  Transform world = World();
  auto& before = Siblings();
  auto self = std::find_if(before.begin(), before.end(),
                           [this](const auto& sibling) { return sibling.get() == this; });
  std::unique_ptr<SceneObject> owned = std::move(*self);
  before.erase(self);
  // Siblings looks at both _parent and _scene, so the old list must be done with before either
  // changes. With no target the object stays in its present scene.
  if (target && target->_scene != _scene) MoveToScene(*target->_scene);
  _parent = target;
  Siblings().push_back(std::move(owned));
  if (keepWorldPlace) SetWorld(world);
  UpdateActive();
}

void SceneObject::MoveToScene(Scene& scene) {
  _scene = &scene;
  for (const auto& child : _children) child->MoveToScene(scene);
}

int SceneObject::SiblingIndex() const {
  auto& siblings = Siblings();
  auto self = std::find_if(siblings.begin(), siblings.end(),
                           [this](const auto& sibling) { return sibling.get() == this; });
  return static_cast<int>(self - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
  auto& siblings = Siblings();
  auto from = siblings.begin() + SiblingIndex();
  auto to = siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
  // In A B C D, moving B from 1 to 3 rotates B C D into C D B; moving D from 3 to 1 rotates them
  // the other way, into D B C.
  if (from < to) std::rotate(from, from + 1, to + 1);
  if (to < from) std::rotate(to, from, from + 1);
}

bool SceneObject::Visit(Inactive inactive,
                        const std::function<bool(const SceneObject&)>& visitor) const {
  // True lets the walk go on with the siblings; this object's whole branch is left out.
  if (_isDoomed || (inactive == Inactive::Skip && !_isActiveInTree)) return true;
  if (!visitor(*this)) return false;
  for (std::size_t i = 0; i < _children.size(); ++i) {
    if (!_children[i]->Visit(inactive, visitor)) return false;
  }
  return true;
}

Ref<SceneObject> SceneObject::Find(std::string_view path) const {
  auto slash = path.find('/');
  for (const auto& child : _children) {
    if (child->_isDoomed || child->_name != path.substr(0, slash)) continue;
    if (slash == std::string_view::npos) return child.get();
    // Of several siblings with the same name, the next is tried when this one has no such path
    // below it.
    if (auto found = child->Find(path.substr(slash + 1))) return found;
  }
  return nullptr;
}

// The place

/// The nearest object around this one that isn't where the world begins. Many only group others.
const SceneObject* SceneObject::Frame() const {
  static constexpr Transform kUnmoved;
  const SceneObject* outer = _parent;
  while (outer && outer->_local == kUnmoved) outer = outer->_parent;
  return outer;
}

Transform SceneObject::World() const {
  const SceneObject* frame = Frame();
  return frame ? frame->World().Apply(_local) : _local;
}

Vector3 SceneObject::Position() const {
  const SceneObject* frame = Frame();
  return frame ? frame->World().Apply(_local.position) : _local.position;
}

void SceneObject::SetWorld(const Transform& world) {
  _local = _parent ? _parent->World().Undo(world) : world;
}

void SceneObject::SetPosition(const Vector3& position) {
  _local.position = _parent ? _parent->World().Undo(position) : position;
}

// Being active

std::vector<Ref<SceneObject>> SceneObject::ChildrenNow() const {
  // A reference turns empty when its child is freed. Callers also compare _parent, as a child may
  // have moved away meanwhile.
  std::vector<Ref<SceneObject>> children;
  children.reserve(_children.size());
  for (const auto& child : _children) children.emplace_back(*child);
  return children;
}

void SceneObject::SetActive(bool isActive) {
  if (_isActive == isActive) return;
  _isActive = isActive;
  UpdateActive();
}

void SceneObject::UpdateActive() {
  bool isActive = _isActive && (!_parent || _parent->_isActiveInTree);
  if (isActive == _isActiveInTree) return;
  _isActiveInTree = isActive;
  for (std::size_t i = 0; i < _components.size(); ++i) {
    UpdateLive(*_components[i]);
    // The nested UpdateActive has by then told the components and children of the newer state.
    if (_isActiveInTree != isActive) return;  // the call-back switched it back
  }
  for (const Ref<SceneObject>& child : ChildrenNow()) {
    if (child && child->_parent == this) child->UpdateActive();
  }
}

void SceneObject::UpdateLive(Component& component) {
  bool isLive =
      _isActiveInTree && component._isEnabled && component._isInitialized && !component._isDoomed;
  // Switching off a component alone leaves its routines running. An inactive object ends them,
  // even for a component that wasn't live.
  if (!_isActiveInTree) component.StopRoutines();
  if (isLive == component._isLive) return;
  // Set before the call-back, so that a nested call, say SetEnabled(false) within OnEnable,
  // compares with the new state.
  component._isLive = isLive;
  if (isLive) {
    _scene->_scenes._ticks.Add(component);
    Guarded(_name, [&] { component.OnEnable(); });
  } else {
    _scene->_scenes._ticks.Remove(component);
    Guarded(_name, [&] { component.OnDisable(); });
  }
}

// Components

Container& SceneObject::SceneContainer() const {
  return _scene->_services;
}

SceneObject* SceneObject::_objectInTheMaking = nullptr;

// Nested makers remember the object before them. One that finds no list in use lends its own to
// Scenes, and those inside it add to that.
SceneObject::Making::Making(SceneObject& object)
    : _scenes(object._scene->_scenes), _outer(std::exchange(_objectInTheMaking, &object)) {
  if (!_scenes._assembled) _scenes._assembled = &_components;
}

SceneObject::Making::~Making() {
  _objectInTheMaking = _outer;
  // Just the maker whose list is in use announces it. An inner one leaves its components to the
  // outer.
  if (_scenes._assembled != &_components) return;
  _scenes._assembled = nullptr;
  _scenes.Announce(_components);
}

// Set this early so that a component's own constructor can already use Object(). It is null when
// no Add is under way.
Component::Component() : _object(SceneObject::_objectInTheMaking) {}

void SceneObject::Adopt(std::unique_ptr<Component> component, std::uint8_t tickKinds) {
  component->_object = this;
  component->_tickKinds = tickKinds;
  // Parts added by its constructor were adopted before this point, so they stand earlier in the
  // list.
  _scene->_scenes._assembled->push_back(component.get());
  _components.push_back(std::move(component));
}

void Component::SetEnabled(bool isEnabled) {
  _isEnabled = isEnabled;
  // Before the component is initialized this changes just the flag, since UpdateLive can't make it
  // live yet.
  if (_object) _object->UpdateLive(*this);
}

RoutineHandle Component::StartRoutine(Routine routine) {
  if (!_object->IsActiveInTree() || _isDoomed) {
    Log::Warning("A routine was not started, since its object is inactive: " + _object->Name());
    return {};
  }
  _hasRoutines = true;
  return _object->_scene->_scenes._routines.Start(std::move(routine), this);
}

void Component::StopRoutines() {
  if (std::exchange(_hasRoutines, false)) _object->_scene->_scenes._routines.StopAllOf(this);
}

void Component::Destroy() {
  if (_isDoomed) return;
  _isDoomed = true;
  // An object may be queued more than once; RemoveDoomed then finds nothing left to do the second
  // time.
  _object->_scene->_scenes._objectsWithDoomedComponents.push_back(_object);
}

// The end

void SceneObject::Destroy() {
  if (_isDoomed) return;
  _isDoomed = true;
  _scene->_scenes._doomedObjects.push_back(this);
}

void SceneObject::TearDown() {
  // OnDisable runs down the branch before its first OnDestroy; those then come from the deepest
  // children up.
  _isActive = false;
  UpdateActive();
  for (const Ref<SceneObject>& child : ChildrenNow()) {
    if (child && child->_parent == this) child->TearDown();
  }
  for (std::size_t i = 0; i < _components.size(); ++i) {
    Component& component = *_components[i];
    component._isDoomed = true;
    component.StopRoutines();
    UpdateLive(component);  // a call-back may have switched the object on again
    if (component._isInitialized) Guarded(_name, [&] { component.OnDestroy(); });
    // Cleared so that a second TearDown, which Scene::TearDown may make, doesn't call OnDestroy
    // again.
    component._isInitialized = false;
  }
}

void SceneObject::RemoveDoomed() {
  for (std::size_t i = 0; i < _components.size(); ++i) {
    Component& component = *_components[i];
    if (!component._isDoomed) continue;
    component.StopRoutines();
    UpdateLive(component);
    if (component._isInitialized) Guarded(_name, [&] { component.OnDestroy(); });
    component._isInitialized = false;
  }
  // One that a call-back has just doomed waits for the next round.
  std::erase_if(_components, [](const auto& component) {
    // A component still marked as initialized hasn't had its OnDestroy. Its Destroy has queued the
    // object again, so the loop in RemoveDestroyed comes back to it.
    return component->_isDoomed && !component->_isInitialized;
  });
}

}  // namespace ambervine
