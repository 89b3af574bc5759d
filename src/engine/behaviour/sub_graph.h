#pragma once

#include <string>

#include "engine/behaviour/behaviour_action.h"
#include "engine/container/inject.h"

namespace ambervine {

class Assets;

/// Runs another graph of the content as a part of this one, and finishes when that one has ended.
/// The inner graph hears events first, and starts with the values of the variables that both have.
struct SubGraph : BehaviourAction {
  std::string path;

  ~SubGraph() override;
  void OnEnter() override;
  void OnUpdate() override;
  void OnExit() override;
  bool OnEvent(std::string_view name) override;

 private:
  Inject<Assets> _assets;
  Ref<Behaviour> _inner;
};
RECORD(SubGraph);

}  // namespace ambervine
