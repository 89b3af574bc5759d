#pragma once

#include <memory>
#include <string>

#include "core/pools/internal_pool.h"
#include "engine/objects/component.h"
#include "people/person/people_view.h"

namespace ambervine {
class Scenes;
}

namespace ambervine::people {

// For games without people of their own: they walk, and look as their template does.

class PeopleDefaultView final : public Component, public IPeopleView {
 public:
  float movementSpeed = 1;   // metres a second
  float rotationSpeed = 90;  // degrees a second

  PeopleDefaultView();
  ~PeopleDefaultView() override;

  Ref<SceneObject> Visual() const override { return Object(); }
  float Speed() const override { return movementSpeed; }
  void SetSpeed(float speed) override { movementSpeed = speed; }
  float RotationSpeed() const override { return rotationSpeed; }
  bool IsMoving() const override;
  void SetIsMoving(bool isMoving) override;
  Ref<PathSeeker> PathfindingSeeker() const override { return Object().Get<PathSeeker>(); }

  Ref<shell::Fsm> Fsm() const override;
  shell::UnitWalkController* Walk() const override { return _walk.get(); }
  Ref<ambervine::Animator> Animator() const override;
  void Initialize(shell::UnitWalkSystem& walkSystem) override;
  void Dispose() override {}
  void Show() override { Object().SetActive(true); }
  void Hide() override { Object().SetActive(false); }
  void ListenToNavigationEvents(shell::INavigationEventsListener& listener) override;
  void StopListeningToNavigationEvents() override { _navigationListener = nullptr; }
  void ListenToAnimationEvents(IPeopleAnimationEventsListener& listener) override;
  void StopListeningToAnimationEvents() override { _animationListener = nullptr; }

  void OnNavigationCompleted() override;
  void OnNavigationSegmentCompleted(const Vector3& directionNextPoint) override;
  void OnNavigationError(const std::string& errorMessage) override;

 private:
  std::unique_ptr<shell::UnitWalkController> _walk;
  Ref<shell::INavigationEventsListener> _navigationListener;
  Ref<IPeopleAnimationEventsListener> _animationListener;
  bool _isMoving = false;  // of a body without an animator
};

/// One pool, whatever the type. Its views outlive every scene, and serve who comes next.
class PeopleViewsPoolDefaultService final : public IPeopleViewsPoolService {
 public:
  /// The template has a `PeopleDefaultView`.
  PeopleViewsPoolDefaultService(Scenes& scenes, const Template& view);
  void Initialize() override {}
  void Dispose() override { _pool.Dispose(); }
  Ref<IPeopleView> Spawn(const std::string& /*peopleType*/) override { return _pool.Spawn(); }
  void Despawn(const Ref<IPeopleView>& view) override;

 private:
  core::InternalPool<PeopleDefaultView> _pool;
};

}  // namespace ambervine::people
