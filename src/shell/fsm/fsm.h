#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/behaviour/behaviour.h"
#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"
#include "engine/routines/routine.h"

namespace ambervine {
class Templates;
}

namespace ambervine::shell {

class Fsm;

/// Finds the sub-graphs of a node by name: those that stand below it already, else the templates of
/// a folder, whose names begin with a prefix. Each is made once.
class SubFSMLoader {
 public:
  SubFSMLoader(std::string folderPath, std::string prefix, Ref<SceneObject> containerInScene);

  /// None, with an error in the log, when there is no such template.
  Ref<Fsm> Load(const std::string& name);
  /// The same for who doesn't want to wait within a frame: what isn't there yet comes in the next.
  /// The loader has to last as long.
  Routine LoadAsync(std::string name, std::function<void(Ref<Fsm>)> onLoaded);
  /// Whether there is such a template.
  bool Exists(const std::string& name) const;
  const Table<std::string, Ref<Fsm>>& InstancesInScene() const { return _instances; }

 private:
  std::string GenerateFullTemplatePath(const std::string& name) const;

  std::string _folderPath, _prefix;
  Ref<SceneObject> _container;
  Table<std::string, Ref<Fsm>> _instances;
  Inject<Templates> _templates;
};

/// A behaviour graph as a node of a tree, so that a character's behaviour can be split up. While a
/// node below this one is enabled, that one gets the updates and the events; the first one in the
/// tree's order counts. Its object also carries the `Behaviour`.
class Fsm : public Component {
 public:
  std::string folderPath;      // of the sub-graphs' templates
  std::string prefix;          // of their names
  bool isManualUpdate = true;  // the graph goes on only in `Tick`

  const std::string& Name() const { return Object().Name(); }
  /// The name of the node below that gets the updates; "Main" when it is this one.
  std::string FsmEnabled() const;
  const Ref<Fsm>& Parent() const { return _parent; }
  bool IsRunning() const { return _graph && _graph->IsEnabled(); }

  /// The graph waits for `Enable`.
  void OnCreate() override;
  /// Leaves the whole tree disabled.
  void Initialize();
  void Dispose();
  void Tick(float deltaTime);
  void Enable();
  void Disable();
  void SendEvent(const std::string& eventName);
  /// Hands over to a sub-graph until that is disabled. An unknown one changes nothing.
  void EnableSubFsm(const std::string& subFsmName);
  /// The owner that characters' graphs work for; sub-graphs get it too.
  virtual void SetReferences(Ref<Referable> controller) { _controller = std::move(controller); }

  // Variables of the graph. A missing float, int, text or bool is logged, and reads as nothing.
  template <class T>
  void Set(const std::string& parameterName, const T& value) {
    if (!_graph || !_graph->SetVariable<T>(parameterName, value)) LogMissing<T>(parameterName);
  }
  template <class T>
  T Get(const std::string& parameterName) const {
    const T* value = _graph ? _graph->FindVariable<T>(parameterName) : nullptr;
    if (!value) LogMissing<T>(parameterName);
    return value ? *value : T{};
  }
  /// In this node and all below it.
  template <class T>
  void SetGlobal(const std::string& parameterName, const T& value) {
    Set(parameterName, value);
    for (const Ref<Fsm>& child : _children) {
      if (child) child->Set(parameterName, value);
    }
  }

 protected:
  virtual void InitializeInternal() {}
  virtual void DisposeInternal() {}
  /// The first enabled node below this one.
  Ref<Fsm> EnabledChild() const;

 private:
  template <class T>
  void LogMissing(const std::string& parameterName) const {
    if constexpr (std::is_arithmetic_v<T> || std::is_same_v<T, std::string>) {
      LogMissingVariable(parameterName);
    }
  }
  void LogMissingVariable(const std::string& parameterName) const;
  void GatherReferences();
  /// Whether it stands below this one, and not below another in between.
  bool IsParentOf(const Ref<Fsm>& node) const;

  Ref<Behaviour> _graph;
  std::vector<Ref<Fsm>> _children;  // all below it, not only the next ones
  Ref<Fsm> _parent;
  Factory<SubFSMLoader> _loaderFactory;
  std::unique_ptr<SubFSMLoader> _loader;
  Ref<Referable> _controller;
};

}  // namespace ambervine::shell
