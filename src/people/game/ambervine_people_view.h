#pragma once

#include <memory>
#include <string>

#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"
#include "people/game/people_type.h"
#include "people/person/people_view.h"
#include "shell/commands/animation_behaviours.h"

namespace ambervine::people {

class AmbervinePeopleController;
class PeopleRandomizerViewData;

/// A person in the city: the object that walks, with a body of the appearance that it was given.
/// The body's animator has the parameters "isMoving", "speed", "hasBox" and "hasTray".
class AmbervinePeopleView final : public Component,
                                  public IPeopleView,
                                  public shell::IAnimationFinishedListener {
 public:
  static constexpr const char* IDLE_NODE_NAME = "Base Layer.Idle";
  static constexpr const char* IDLE_TRAY_NODE_NAME = "Base Layer.Idle_Tray";
  static constexpr const char* IDLE_BOX_NODE_NAME = "Base Layer.Idle_Box";

  // Set by whoever builds its template.
  Ref<SceneObject> alertsPivot;  // bubbles and amounts stand here
  float movementSpeed = 2;       // metres a second
  float rotationSpeed = 180;     // degrees a second

  eAmbervinePeopleType PeopleType = eAmbervinePeopleType::UNKNOWN;  // that of its pool

  Ref<SceneObject> AlertsPivot() const;
  const Ref<SceneObject>& BodyInstance() const { return _bodyInstance; }
  bool HasBox() const;
  void SetHasBox(bool hasBox);
  bool HasTray() const;
  void SetHasTray(bool hasTray);
  /// How it will look after the next `RebindBodyParts`.
  void SetVisualData(std::shared_ptr<PeopleRandomizerViewData> visualData);
  /// Gives the body back.
  void ClearVisualData();
  void RebindBodyParts();
  /// The node where this person stands still, with what it carries.
  static std::string SelectIdleNodeName(const AmbervinePeopleController& person);

  // The walking body.
  Ref<SceneObject> Visual() const override;
  float Speed() const override { return movementSpeed; }
  void SetSpeed(float speed) override { movementSpeed = speed; }
  float RotationSpeed() const override { return rotationSpeed; }
  bool IsMoving() const override;
  void SetIsMoving(bool isMoving) override;
  Ref<PathSeeker> PathfindingSeeker() const override;

  Ref<shell::Fsm> Fsm() const override;
  shell::UnitWalkController* Walk() const override { return _walk.get(); }
  Ref<ambervine::Animator> Animator() const override { return _animator; }
  void Initialize(shell::UnitWalkSystem& walkSystem) override;
  void Dispose() override;
  void Show() override { RebindBodyParts(); }
  void Hide() override;
  void ListenToNavigationEvents(shell::INavigationEventsListener& listener) override;
  void StopListeningToNavigationEvents() override { _navigationListener = nullptr; }
  void ListenToAnimationEvents(IPeopleAnimationEventsListener& listener) override;
  void StopListeningToAnimationEvents() override { _animationListener = nullptr; }

  void OnNavigationCompleted() override;
  void OnNavigationSegmentCompleted(const Vector3& directionNextPoint) override;
  void OnNavigationError(const std::string& errorMessage) override;
  /// From states of the animator that report their end.
  void OnAnimationFinished() override;

  AmbervinePeopleView();
  ~AmbervinePeopleView() override;

 private:
  bool GetFlag(const char* parameter) const;

  mutable Ref<shell::Fsm> _fsm;  // once it was asked for
  std::unique_ptr<shell::UnitWalkController> _walk;
  Ref<ambervine::Animator> _animator;
  Ref<SceneObject> _bodyInstance;
  std::shared_ptr<PeopleRandomizerViewData> _viewData;
  Ref<shell::INavigationEventsListener> _navigationListener;
  Ref<IPeopleAnimationEventsListener> _animationListener;
};

}  // namespace ambervine::people
