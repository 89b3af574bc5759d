/*
 * Runs a nested graph in a Behaviour on a child object, made on first entry and reused after that;
 * each entry takes the owner's variables again, and leaving only disables it.
 */
#include "engine/behaviour/sub_graph.h"

#include "engine/behaviour/behaviour.h"
#include "engine/objects/scene_object.h"
#include "engine/records/fields.h"

namespace ambervine {

DERIVED_RECORD_FIELDS(SubGraph, BehaviourAction, path)

SubGraph::~SubGraph() {
  if (_inner) _inner->Object().Destroy();
}

void SubGraph::OnEnter() {
  if (!_inner) {
    _inner = Object().AddChild(path).Add<Behaviour>();
    _inner->SetManualUpdate(true);
    _inner->SetEnabled(false);
    _inner->SetGraph(LoadBehaviourGraph(*_assets, path));
  }
  _inner->TakeVariables(Owner());
  _inner->SetEnabled(true);
}

void SubGraph::OnUpdate() {
  // Needs an earlier OnEnter, which sets _inner.
  _inner->Step();
  if (_inner->HasEnded() || !_inner->IsRunning()) Finish();
}

void SubGraph::OnExit() {
  if (_inner) _inner->SetEnabled(false);
}

bool SubGraph::OnEvent(std::string_view name) {
  return _inner && _inner->TakeEvent(name);
}

}  // namespace ambervine
