/*
 * Runs behaviour graphs as a tree in which updates and events go down to a running node below, if
 * there is one. Initialize has to come first: it gathers the nodes below, makes the loader and
 * leaves everything disabled until Enable. EnableSubFsm gets a node from SubFSMLoader and starts
 * it; the graph above stays enabled but isn't stepped by Tick until that node is disabled.
 */
#include "shell/fsm/fsm.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/objects/templates.h"

namespace ambervine::shell {

// Sub-graphs

SubFSMLoader::SubFSMLoader(std::string folderPath, std::string prefix,
                           Ref<SceneObject> containerInScene)
    : _folderPath(std::move(folderPath)),
      _prefix(std::move(prefix)),
      _container(std::move(containerInScene)) {
  for (int i = 0; i < _container->ChildCount(); ++i) {
    Ref<SceneObject> child = _container->Child(i);
    std::string name = child->Name();
    // With the prefix "Sub_" a child "Sub_Walk" is known as "Walk", and the first child of a name
    // is kept. An empty prefix takes in every child but has to skip the loop below, which would
    // never end on it.
    if (name.find(_prefix) == std::string::npos) continue;
    for (std::size_t at = 0;
         !_prefix.empty() && (at = name.find(_prefix, at)) != std::string::npos;) {
      name.erase(at, _prefix.size());
    }
    if (!_instances.Find(name)) _instances[name] = child->Get<Fsm>();
  }
}

std::string SubFSMLoader::GenerateFullTemplatePath(const std::string& name) const {
  return _folderPath + (_folderPath.ends_with('/') ? "" : "/") + _prefix + name;
}

bool SubFSMLoader::Exists(const std::string& name) const {
  return _templates->Find(GenerateFullTemplatePath(name)) != nullptr;
}

Ref<Fsm> SubFSMLoader::Load(const std::string& name) {
  const Ref<Fsm>* known = _instances.Find(name);
  // An entry can be empty, as for a child without an Fsm; then the template is used and its node
  // replaces the entry.
  if (known && *known) return *known;
  const Template* source = _templates->Find(GenerateFullTemplatePath(name));
  if (!source) {
    Log::Error("There is no template " + GenerateFullTemplatePath(name));
    return nullptr;
  }
  Ref<Fsm> node = source->Instantiate(*_container).Get<Fsm>();
  node->Initialize();
  _instances.insert_or_assign(name, node);
  return node;
}

Routine SubFSMLoader::LoadAsync(std::string name, std::function<void(Ref<Fsm>)> onLoaded) {
  const Ref<Fsm>* known = _instances.Find(name);
  if (!known || !*known) co_await NextFrame();
  // Looked up afresh, as the table may have changed during the wait.
  onLoaded(Load(name));
}

// Nodes

void Fsm::OnCreate() {
  if (Ref<Behaviour> graph = Object().Get<Behaviour>()) graph->SetEnabled(false);
}

bool Fsm::IsParentOf(const Ref<Fsm>& node) const {
  Ref<SceneObject> above = node ? node->Object().Parent() : nullptr;
  // The nearest node from the parent object upwards decides, so Initialize and Dispose reach each
  // node through its own parent and not twice.
  return above && above->GetInParents<Fsm>().Get() == this;
}

void Fsm::GatherReferences() {
  _graph = Object().Get<Behaviour>();
  _children = Object().GetAllInChildren<Fsm>(Inactive::Include);
  // Were this node in its own list, Tick and SendEvent would call themselves without end while it
  // runs.
  std::erase(_children, Ref<Fsm>(this));
  Ref<SceneObject> above = Object().Parent();
  _parent = above ? above->GetInParents<Fsm>() : nullptr;
}

void Fsm::Initialize() {
  GatherReferences();
  _loader = _loaderFactory.Create(folderPath, prefix, Ref<SceneObject>(Object()));
  if (_graph) _graph->SetManualUpdate(isManualUpdate);
  // Walks a copy, as an InitializeInternal below may call EnableSubFsm on this node and lengthen
  // the list.
  for (const Ref<Fsm>& child : std::vector(_children)) {
    if (IsParentOf(child)) child->Initialize();  // and it those below it
  }
  Disable();
  InitializeInternal();
}

void Fsm::Dispose() {
  DisposeInternal();
  Disable();
  for (const Ref<Fsm>& child : std::vector(_children)) {
    if (IsParentOf(child)) child->Dispose();
  }
}

Ref<Fsm> Fsm::EnabledChild() const {
  auto found = std::find_if(_children.begin(), _children.end(),
                            [](const Ref<Fsm>& child) { return child && child->IsRunning(); });
  return found == _children.end() ? nullptr : *found;
}

std::string Fsm::FsmEnabled() const {
  Ref<Fsm> child = EnabledChild();
  return child ? child->Name() : "Main";
}

void Fsm::Tick(float deltaTime) {
  if (!IsRunning()) return;
  if (Ref<Fsm> child = EnabledChild()) {
    child->Tick(deltaTime);
  } else {
    _graph->Step();
  }
}

void Fsm::Enable() {
  if (_graph) _graph->SetEnabled(true);
}

void Fsm::Disable() {
  // The list holds the deeper nodes too, so a running one is stopped even when the node between
  // isn't running.
  for (const Ref<Fsm>& child : std::vector(_children)) {
    if (child && child->IsRunning()) child->Disable();
  }
  if (_graph) _graph->SetEnabled(false);
}

void Fsm::SendEvent(const std::string& eventName) {
  if (Ref<Fsm> child = EnabledChild()) {
    child->SendEvent(eventName);
  } else if (_graph) {
    _graph->SendEvent(eventName);
  }
}

void Fsm::EnableSubFsm(const std::string& subFsmName) {
  Ref<Fsm> node = _loader ? _loader->Load(subFsmName) : nullptr;
  if (!node) return;
  // A node made from a template wasn't there when the list was gathered; unless it is added,
  // EnabledChild misses it and it gets no updates.
  if (std::find(_children.begin(), _children.end(), node) == _children.end()) {
    _children.push_back(node);
  }
  node->SetReferences(_controller);
  node->Object().SetActive(true);
  // Comes last, so that the owner is set and the object active before the graph may run.
  node->Enable();
}

void Fsm::LogMissingVariable(const std::string& parameterName) const {
  Log::Error("Fsm " + Name() + " has no variable named " + parameterName);
}

}  // namespace ambervine::shell
