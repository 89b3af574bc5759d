#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/scene.h"
#include "engine/objects/ticks.h"

namespace ambervine {

class Routines;

enum class LoadMode { Replace, Add };

/// Tells how far a scene load that runs over several frames has come.
class SceneLoad {
 public:
  /// From 0 to 1.
  float Progress() const { return _progress; }
  bool IsDone() const { return _isDone; }
  /// The scene, once it is done; none when its name is unknown or it was unloaded meanwhile.
  Ref<Scene> Result() const { return _isDone ? _scene : nullptr; }

 private:
  friend class Scenes;
  float _progress = 0;
  bool _isDone = false;
  Ref<Scene> _scene;
};

/// Loads and unloads scenes, and runs the life of everything in them. One scene, `Lasting`, is
/// always there: its objects outlive every load.
class Scenes {
 public:
  /// Fills a scene: installs its services first, then creates its objects.
  using Builder = std::function<void(Scene&)>;

  Scenes(Container& application, Routines& routines);
  ~Scenes();

  /// Makes a scene loadable. A load over several frames runs one builder a frame. A scene that
  /// stands within another inherits its services, and is unloaded with it.
  void Register(std::string name, std::vector<Builder> builders, std::string within = "");
  /// Gives a known scene one more builder, the last: a test puts its double in the place of a
  /// service, say.
  void Extend(std::string_view name, Builder builder);
  bool IsKnown(std::string_view name) const;

  /// Loads at once. `Replace` first unloads every scene but the lasting one. None, with an error in
  /// the log, when the name is unknown.
  Ref<Scene> Load(const std::string& name, LoadMode mode);
  /// Loads over the next frames; `Replace` unloads the others in the frame in which it is done.
  std::shared_ptr<const SceneLoad> LoadOverFrames(const std::string& name, LoadMode mode);
  /// Unloads at the end of the frame, also while it is being loaded. Answers false when there is no
  /// such scene.
  bool Unload(std::string_view name);
  bool IsLoaded(std::string_view name) const { return Find(name) != nullptr; }
  Ref<Scene> Find(std::string_view name) const;
  /// The scene that was last loaded with `Replace`. Once that is unloaded, the first other one,
  /// also when it comes later; the lasting one while there is none.
  Scene& Main() const { return *_main; }
  Scene& Lasting() const { return *_lasting; }

  // Searches through all loaded scenes, the lasting one first.
  /// An active object by its exact name, or none.
  Ref<SceneObject> FindByName(std::string_view name, Inactive inactive = Inactive::Skip) const;
  Ref<SceneObject> FindByTag(std::string_view tag) const;
  template <class T>
  std::vector<Ref<T>> FindAll(Inactive inactive = Inactive::Skip) const {
    std::vector<Ref<T>> found;
    Visit(inactive, [&](const SceneObject& object) {
      for (Ref<T>& match : object.GetAll<T>()) found.push_back(std::move(match));
      return true;
    });
    return found;
  }
  void Visit(Inactive inactive, const std::function<bool(const SceneObject&)>& visitor) const;
  const std::vector<std::unique_ptr<Scene>>& All() const { return _scenes; }

  /// While it lives, call-backs of new components wait; its end runs them. Templates use it, so
  /// that a component's `OnCreate` sees the whole tree.
  class Assembly {
   public:
    explicit Assembly(Scenes& scenes);
    ~Assembly();
    Assembly(const Assembly&) = delete;
    Assembly& operator=(const Assembly&) = delete;

   private:
    Scenes& _scenes;
    std::vector<Ref<Component>> _components;
    std::vector<Ref<Component>>* _outer;
  };

  // The frame, in the order in which the engine calls it.
  void ContinueLoading();
  void StartNewComponents() { _ticks.StartNew(); }
  void FixedStep() { _ticks.Run(Ticks::FixedStep); }
  /// The services of the scenes first, then their components.
  void Update();
  void LateUpdate() { _ticks.Run(Ticks::LateUpdate); }
  void RemoveDestroyed();

  void NotifyFocus(bool hasFocus);
  void NotifyPause(bool isPaused);
  void NotifyQuit();
  /// Unloads everything, the lasting scene last.
  void Close();

 private:
  friend class Component;
  friend class Scene;
  friend class SceneObject;

  struct Loading;
  bool IsStillLoading(const Scene& scene) const;
  Scene& AddScene(const std::string& name);
  void Build(Scene& scene, const Builder& builder);
  void Finish(Scene& scene, LoadMode mode, std::vector<Ref<Component>> components);
  void RemoveScene(Scene& scene);
  void Announce(const std::vector<Ref<Component>>& components);

  Container& _application;
  Routines& _routines;
  struct Registration {
    std::vector<Builder> builders;
    std::string within;
  };
  std::map<std::string, Registration, std::less<>> _registrations;
  std::vector<std::unique_ptr<Scene>> _scenes;  // the lasting one first
  Scene* _lasting = nullptr;
  Scene* _main = nullptr;
  std::vector<std::unique_ptr<Loading>> _loading;
  std::vector<Ref<Component>>* _assembled = nullptr;
  Ticks _ticks;
  std::vector<Ref<SceneObject>> _doomedObjects;
  std::vector<Ref<SceneObject>> _objectsWithDoomedComponents;
  std::vector<Ref<Scene>> _doomedScenes;
};

}  // namespace ambervine
