/*
 * Gives the benchmarks a unit that keeps walking: whenever a path is completed, the same closed
 * path is handed to the controller again. The constructor starts the first round itself, after the
 * controller has been given its system.
 */
#pragma once

#include "engine/objects/scene_object.h"
#include "shell/walk/unit_walk_controller.h"

namespace ambervine::shell {

/// Walks around the same three corners for ever.
struct Walker final : INavigationUnit, INavigationEventsListener {
  Walker(SceneObject& object, UnitWalkSystem& system) : object(object), walk(*this, *this, false) {
    walk.Initialize(system);
    OnNavigationCompleted();
  }
  float Speed() const override { return 2; }
  void SetSpeed(float) override {}
  Ref<SceneObject> Visual() const override { return object; }
  void OnNavigationCompleted() override {
    walk.MoveWithPath({{0, 0, 0}, {9, 0, 5}, {5, 0, 9}, {0, 0, 0}});
  }
  Ref<SceneObject> object;
  UnitWalkController walk;
};

}  // namespace ambervine::shell
