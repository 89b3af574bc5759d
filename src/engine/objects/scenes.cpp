/*
 * Loads, finds and removes scenes, and brings their components to life in step. Load runs the
 * registered builders at once, LoadOverFrames leaves them to ContinueLoading, and both end in
 * Finish, which may remove other scenes, starts the services and announces the components. While
 * builders run, _assembled points to the list that new components join, so that they hear nothing
 * until the scene is built; whoever sets it puts the former one back. Requests to destroy or
 * unload are queued, and RemoveDestroyed works through components, objects and scenes in that
 * order.
 */
#include "engine/objects/scenes.h"

#include <algorithm>
#include <iterator>

#include "engine/base/log.h"
#include "engine/routines/routines.h"

namespace ambervine {

// Scene

Scene::Scene(Scenes& scenes, std::string name, Container* parent)
    : _scenes(scenes), _name(std::move(name)), _services(parent) {
  // The scene stands in its own container, so that what is made within it can ask for its Scene.
  _services.Instance(*this);
}

Scene::~Scene() = default;

SceneObject& Scene::Create(std::string name) {
  _roots.push_back(std::unique_ptr<SceneObject>(new SceneObject(*this, nullptr, std::move(name))));
  return *_roots.back();
}

Ref<SceneObject> Scene::Root(int index) const {
  return index >= 0 && index < RootCount() ? _roots[index].get() : nullptr;
}

Ref<SceneObject> Scene::Find(std::string_view path) const {
  auto slash = path.find('/');
  for (const auto& root : _roots) {
    if (root->_isDoomed || root->_name != path.substr(0, slash)) continue;
    if (slash == std::string_view::npos) return root.get();
    if (auto found = root->Find(path.substr(slash + 1))) return found;
  }
  return nullptr;
}

bool Scene::Visit(Inactive inactive, const std::function<bool(const SceneObject&)>& visitor) const {
  for (std::size_t i = 0; i < _roots.size(); ++i) {
    if (!_roots[i]->Visit(inactive, visitor)) return false;
  }
  return true;
}

/// Objects hear of the end first, then the services; only then is anything freed.
void Scene::TearDown() {
  // A call-back that creates a root, so that 3 become 4, makes the loop run again until the count
  // holds. Roots torn down before are passed once more, but their components are no longer
  // initialized and hear nothing.
  for (std::size_t known = 0; known != _roots.size();) {  // again when a call-back has added some
    known = _roots.size();
    std::vector<Ref<SceneObject>> roots;  // call-backs may move them
    for (const auto& root : _roots) roots.emplace_back(*root);
    for (const Ref<SceneObject>& root : roots) {
      // A root that has moved below another is reached through its new parent; one moved to
      // another scene lives on.
      if (root && !root->_parent && root->_scene == this) root->TearDown();
    }
  }
  _services.Close();
}

// Scenes

struct Scenes::Loading {
  std::shared_ptr<SceneLoad> state = std::make_shared<SceneLoad>();
  LoadMode mode;
  // The registered list itself, not a copy: a builder added by Extend during the load still gets
  // its turn.
  const std::vector<Builder>* builders;
  std::size_t built = 0;
  std::vector<Ref<Component>> components;
};

Scenes::Scenes(Container& application, Routines& routines)
    : _application(application), _routines(routines) {
  // Find and Replace pass this scene over. It is the main one while no other scene has finished
  // loading.
  _lasting = _main = &AddScene("");
}

Scenes::~Scenes() {
  Close();
}

void Scenes::Register(std::string name, std::vector<Builder> builders, std::string within) {
  // A second registration under the same name takes the place of the first, builders and outer
  // scene alike.
  _registrations.insert_or_assign(std::move(name),
                                  Registration{std::move(builders), std::move(within)});
}

void Scenes::Extend(std::string_view name, Builder builder) {
  // The name must be registered already. The new builder runs after those that are there.
  _registrations.find(name)->second.builders.push_back(std::move(builder));
}

bool Scenes::IsKnown(std::string_view name) const {
  return _registrations.contains(name);
}

Scene& Scenes::AddScene(const std::string& name) {
  auto registration = _registrations.find(name);
  // With B registered within A, B's services inherit from A's if A has finished loading by now,
  // else straight from the application's. Loading A later doesn't change that.
  Ref<Scene> outer =
      registration == _registrations.end() ? nullptr : Find(registration->second.within);
  Container* parent = outer && outer != _lasting ? &outer->Services() : &_application;
  _scenes.push_back(std::unique_ptr<Scene>(new Scene(*this, name, parent)));
  return *_scenes.back();
}

Ref<Scene> Scenes::Load(const std::string& name, LoadMode mode) {
  auto found = _registrations.find(name);
  if (found == _registrations.end()) {
    Log::Error("There is no scene named " + name);
    return nullptr;
  }
  Scene& scene = AddScene(name);
  std::vector<Ref<Component>> components;
  // Components from all the builders land in one list. Putting the pointer back lets a load begun
  // inside another leave the outer list as it was.
  auto* outer = std::exchange(_assembled, &components);
  for (const Builder& builder : found->second.builders) Build(scene, builder);
  _assembled = outer;
  Finish(scene, mode, std::move(components));
  return scene;
}

std::shared_ptr<const SceneLoad> Scenes::LoadOverFrames(const std::string& name, LoadMode mode) {
  auto loading = std::make_unique<Loading>();
  auto state = loading->state;
  auto found = _registrations.find(name);
  if (found == _registrations.end()) {
    Log::Error("There is no scene named " + name);
    // An unknown name gives a load that is done at once and has no scene.
    state->_isDone = true;
    return state;
  }
  loading->mode = mode;
  loading->builders = &found->second.builders;
  // The scene exists from here on, still empty. Find passes it over until the load is done, but
  // Unload can already end it.
  state->_scene = AddScene(name);
  _loading.push_back(std::move(loading));
  return state;
}

void Scenes::ContinueLoading() {
  for (std::size_t i = 0; i < _loading.size(); ++i) {
    Loading& loading = *_loading[i];
    Ref<Scene> scene = loading.state->_scene;
    if (!scene) {  // unloaded meanwhile
      loading.state->_isDone = true;
      continue;
    }
    // One builder runs in each call. With three builders the progress goes 0.25, 0.5, 0.75, and a
    // fourth call does Finish and sets 1.
    if (loading.built < loading.builders->size()) {
      auto* outer = std::exchange(_assembled, &loading.components);
      Build(*scene, (*loading.builders)[loading.built++]);
      _assembled = outer;
      // The last step is that everything in the scene comes to life.
      loading.state->_progress =
          static_cast<float>(loading.built) / static_cast<float>(loading.builders->size() + 1);
      continue;
    }
    Finish(*scene, loading.mode, std::move(loading.components));
    loading.state->_progress = 1;
    loading.state->_isDone = true;
  }
  std::erase_if(_loading, [](const auto& loading) { return loading->state->_isDone; });
}

void Scenes::Build(Scene& scene, const Builder& builder) {
  Guarded("Building the scene " + scene.Name(), [&] { builder(scene); });
}

void Scenes::Finish(Scene& scene, LoadMode mode, std::vector<Ref<Component>> components) {
  // Settled before the others go, so that RemoveScene needn't look for a new main scene. Without
  // Replace, the new scene becomes main just when the lasting one was.
  if (mode == LoadMode::Replace || _main == _lasting) _main = &scene;
  if (mode == LoadMode::Replace) {
    std::vector<Ref<Scene>> others;  // one may take another along
    for (const auto& other : _scenes) {
      bool isOuter = false;  // the new scene stands within it
      // Removing a scene takes those within it along, so the scenes around the new one have to
      // stay.
      for (Container* outer = scene._services.Parent(); outer; outer = outer->Parent()) {
        isOuter |= outer == &other->_services;
      }
      if (other.get() != _lasting && other.get() != &scene && !isOuter && !IsStillLoading(*other)) {
        others.push_back(*other);
      }
    }
    for (const Ref<Scene>& other : others) {
      if (other) RemoveScene(*other);
    }
  }
  // The replaced scenes are gone and the new services are started before the new components hear
  // anything.
  scene._services.Start();
  Announce(components);
}

bool Scenes::IsStillLoading(const Scene& scene) const {
  return std::any_of(_loading.begin(), _loading.end(), [&](const auto& loading) {
    return !loading->state->_isDone && loading->state->_scene.Get() == &scene;
  });
}

Ref<Scene> Scenes::Find(std::string_view name) const {
  for (const auto& scene : _scenes) {
    if (scene->Name() == name && scene.get() != _lasting && !IsStillLoading(*scene)) {
      return scene.get();
    }
  }
  return nullptr;
}

bool Scenes::Unload(std::string_view name) {
  Ref<Scene> scene = Find(name);
  for (const auto& loading : _loading) {
    Ref<Scene> unfinished = loading->state->_scene;
    // A finished scene of that name goes before one still loading. It is just queued here;
    // RemoveDestroyed does the removal.
    if (!scene && unfinished && unfinished->Name() == name) scene = unfinished;
  }
  if (scene) _doomedScenes.push_back(scene);
  return scene != nullptr;
}

void Scenes::Visit(Inactive inactive,
                   const std::function<bool(const SceneObject&)>& visitor) const {
  for (std::size_t i = 0; i < _scenes.size(); ++i) {
    if (!_scenes[i]->Visit(inactive, visitor)) return;
  }
}

Ref<SceneObject> Scenes::FindByName(std::string_view name, Inactive inactive) const {
  Ref<SceneObject> found;
  Visit(inactive, [&](const SceneObject& object) {
    // The objects themselves aren't const; the visitor merely sees them that way.
    if (object.Name() == name) found = const_cast<SceneObject&>(object);
    return !found;
  });
  return found;
}

Ref<SceneObject> Scenes::FindByTag(std::string_view tag) const {
  Ref<SceneObject> found;
  Visit(Inactive::Skip, [&](const SceneObject& object) {
    if (object.Tag() == tag) found = const_cast<SceneObject&>(object);
    return !found;
  });
  return found;
}

void Scenes::Update() {
  // The services of all scenes tick before the components update.
  for (std::size_t i = 0; i < _scenes.size(); ++i) _scenes[i]->Services().Tick();
  _ticks.Run(Ticks::Update);
}

// The life of components

Scenes::Assembly::Assembly(Scenes& scenes)
    : _scenes(scenes), _outer(std::exchange(scenes._assembled, &_components)) {}

Scenes::Assembly::~Assembly() {
  // Within another assembly the components join its list, behind those already there, and the
  // outermost one announces them together.
  _scenes._assembled = _outer;
  if (_outer) {
    _outer->insert(_outer->end(), _components.begin(), _components.end());
  } else {
    _scenes.Announce(_components);
  }
}

void Scenes::Announce(const std::vector<Ref<Component>>& made) {
  // What was destroyed before it came to life hears nothing, not even of its end.
  std::vector<Ref<Component>> components;
  std::ranges::copy_if(made, std::back_inserter(components), [](const Ref<Component>& component) {
    return component && !component->_isDoomed;
  });
  // What the call-backs make in turn comes to life on its own.
  auto* outer = std::exchange(_assembled, nullptr);
  static constexpr void (Component::*steps[])() = {&Component::OnCreate, &Component::OnInject,
                                                   &Component::OnInitialize};
  for (auto step : steps) {
    for (const Ref<Component>& component : components) {
      // Checked again before each call, since an earlier call-back may have destroyed or freed the
      // component.
      if (!component || component->_isDoomed) continue;
      Guarded(component->Object().Name(), [&] { (component.Get()->*step)(); });
    }
  }
  for (const Ref<Component>& component : components) {
    if (!component) continue;
    // One that was doomed during the steps is marked too: it gets no OnEnable, but its OnDestroy
    // still comes at removal.
    component->_isInitialized = true;
    component->Object().UpdateLive(*component);
  }
  _assembled = outer;
}

void Scenes::RemoveDestroyed() {
  // Counted by index, as call-backs may queue more; those are handled in the same pass. A
  // component destroyed during the later loops waits for the next call.
  for (std::size_t i = 0; i < _objectsWithDoomedComponents.size(); ++i) {
    if (SceneObject* object = _objectsWithDoomedComponents[i].Get()) object->RemoveDoomed();
  }
  _objectsWithDoomedComponents.clear();

  for (std::size_t i = 0; i < _doomedObjects.size(); ++i) {
    SceneObject* object = _doomedObjects[i].Get();
    if (!object) continue;
    object->TearDown();
    // Siblings is asked after TearDown, in case a call-back has moved the object. Erasing it frees
    // its whole branch, so doomed children still in the queue turn up empty.
    std::erase_if(object->Siblings(), [&](const auto& sibling) { return sibling.get() == object; });
  }
  _doomedObjects.clear();

  for (std::size_t i = 0; i < _doomedScenes.size(); ++i) {
    if (Scene* scene = _doomedScenes[i].Get()) RemoveScene(*scene);
  }
  _doomedScenes.clear();
}

void Scenes::RemoveScene(Scene& scene) {
  // Scenes within this one go first, while the container they inherit from still exists. One
  // removal may take several entries, hence the second check of the index.
  for (std::size_t i = _scenes.size(); i-- > 0;) {
    if (i < _scenes.size() && _scenes[i]->_services.Parent() == &scene._services) {
      RemoveScene(*_scenes[i]);
    }
  }
  scene.TearDown();
  // Noted before the erase, which frees the scene.
  bool wasMain = _main == &scene;
  std::erase_if(_scenes, [&](const auto& other) { return other.get() == &scene; });
  if (!wasMain) return;
  auto next = std::find_if(_scenes.begin(), _scenes.end(), [this](const auto& other) {
    // A scene still loading can't take over here; Finish may make it the main one later.
    return other.get() != _lasting && !IsStillLoading(*other);
  });
  _main = next == _scenes.end() ? _lasting : next->get();
}

void Scenes::NotifyFocus(bool hasFocus) {
  for (const auto& component : FindAll<Component>()) {
    // A call-back may load a scene with Replace, which frees others at once, so a reference can
    // turn empty on the way. Components not yet announced are left out.
    if (!component || !component->_isInitialized) continue;
    Guarded(component->Object().Name(), [&] { component->OnFocus(hasFocus); });
  }
}

void Scenes::NotifyPause(bool isPaused) {
  for (const auto& component : FindAll<Component>()) {
    if (!component || !component->_isInitialized) continue;
    Guarded(component->Object().Name(), [&] { component->OnPause(isPaused); });
  }
}

void Scenes::NotifyQuit() {
  for (const auto& component : FindAll<Component>()) {
    if (!component || !component->_isInitialized) continue;
    Guarded(component->Object().Name(), [&] { component->OnQuit(); });
  }
}

// Goes from the back, so the lasting scene, which was added first, is the last to go. A second
// call, such as the destructor's, finds nothing left to remove.
void Scenes::Close() {
  while (!_scenes.empty()) RemoveScene(*_scenes.back());
  _lasting = _main = nullptr;
}

}  // namespace ambervine
