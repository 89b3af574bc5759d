#pragma once

#include <string>

#include "engine/base/ref.h"
#include "engine/container/inject.h"
#include "engine/objects/scene_object.h"
#include "engine/routines/routine.h"
#include "shell/walk/navigation_unit.h"

namespace ambervine {
class Routines;
class Tweens;
}  // namespace ambervine

namespace ambervine::people {
class IPeopleView;
}

namespace ambervine::tutorial {

/// Somebody who plays a part in a scene. He walks and moves like everybody else, but only as he is
/// told.
class DummyController final : public Referable, public shell::INavigationEventsListener {
 public:
  DummyController(Ref<people::IPeopleView> view, std::string id);
  ~DummyController() override;

  const std::string& Id() const { return _id; }
  people::IPeopleView& View() const;

  /// Walks there and takes that rotation. Ends early when there is no way, or when he is told
  /// something else.
  RoutineHandle MoveTo(const Ref<SceneObject>& target);
  void Teleport(const SceneObject& target);
  /// A state of his animator, from its start.
  void PlayAnimation(const std::string& name);

  void OnNavigationCompleted() override;
  void OnNavigationSegmentCompleted(const Vector3& directionNextPoint) override;
  void OnNavigationError(const std::string& errorMessage) override;

 private:
  Routine Walk(Ref<SceneObject> target);
  void Stop();

  Ref<people::IPeopleView> _view;
  std::string _id;
  bool _isMoving = false;
  Inject<Routines> _routines;
  Inject<Tweens> _tweens;
};

}  // namespace ambervine::tutorial
