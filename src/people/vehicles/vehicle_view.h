#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"
#include "engine/records/record.h"
#include "shell/commands/animation_behaviours.h"
#include "shell/walk/navigation_unit.h"
#include "shell/walk/unit_walk_controller.h"

namespace ambervine {
class Animator;
class Assets;
class Clock;
class ModelMaker;
class Random;
class Thing;
class Tweens;
struct Model;
struct ThingRecord;
}  // namespace ambervine

namespace ambervine::people {

class StreetSounds;

/// What cars there are: `content/settings/vehicles.json`.
struct VehicleVisualSettings {
  std::vector<std::string> props, colors;
};
RECORD(VehicleVisualSettings);

/// A car in the street, or in its spot: while it is parked, its object stays in the lane before the
/// spot, and only what is seen of it moves in and out. It is seen from eight sides.
class VehicleView final : public Component,
                          public shell::INavigationUnit,
                          public shell::INavigationEventsListener,
                          public shell::IAnimationFinishedListener {
 public:
  // What its animator knows (`content/animations/car.json`).
  static constexpr const char* MOVING = "moving";
  /// The side on which it stands before its spot: it swings out to the other one, and backs in.
  /// 1: where x is larger; -1; or 0: it drives straight ahead.
  static constexpr const char* PARK_DIRECTION = "parkDirection";
  static constexpr const char* IS_UNDERGROUND = "isUnderground";
  static constexpr const char* PARK_IN = "parkIn";
  static constexpr const char* PARK_IN_INSTANTLY = "parkInInstantly";
  static constexpr const char* PARK_OUT = "parkOut";

  VehicleView();
  ~VehicleView() override;
  static void Build(SceneObject& root);  // its template
  float movementSpeed = 5;               // metres a second
  float rotationSpeed = 257;             // degrees a second: a quarter turn takes 0.35 s

  void Initialize(shell::UnitWalkSystem& walkSystem);
  void Dispose() { _walk = nullptr; }
  /// Another kind of car in another colour.
  void ShowRandomVisual();
  shell::UnitWalkController& Walk() { return *_walk; }
  void ListenToNavigationEvents(Ref<shell::INavigationEventsListener> listener) {
    _navigationListener = std::move(listener);
  }
  void ListenToAnimationEvents(Ref<shell::IAnimationFinishedListener> listener) {
    _animationListener = std::move(listener);
  }

  bool IsEngineOn() const { return _isEngineOn; }
  void TurnOnEngine();
  void TurnOffEngine();
  // Somebody gets in or out.
  void Enter() { OpenDoors(); }
  void Leave() { OpenDoors(); }

  /// Where it stands when it is parked, and where it comes back to the lane.
  void SetSpot(const Vector3& parked, const Vector3& out, bool isUnderground);
  /// Begins to park or to leave. Its listener hears of the end, once.
  void SetTrigger(const char* trigger);

  Ref<SceneObject> Visual() const override { return Object(); }
  float Speed() const override { return movementSpeed; }
  void SetSpeed(float speed) override { movementSpeed = speed; }
  float RotationSpeed() const override { return rotationSpeed; }
  bool IsMoving() const override;
  Vector3 Heading() const;
  void SetIsMoving(bool isMoving) override;
  void OnNavigationCompleted() override;
  void OnNavigationSegmentCompleted(const Vector3& directionNextPoint) override;
  void OnNavigationError(const std::string& errorMessage) override;
  void OnAnimationFinished() override;
  void OnLateUpdate() override;

 private:
  struct Pose {
    Vector3 place;
    Vector3 heading{0, 0, 0};  // zero: as its object is turned
    float visible = 1;
  };
  Pose FindPose() const;
  void Show(const Pose& pose);
  bool IsAtRest() const;
  enum class Look { Parked, Open, Lit };  // with its lights on
  const std::shared_ptr<const Model>& ModelOf(Look look, int side);
  void OpenDoors();
  void PlaySound(const char* clipName);

  std::unique_ptr<shell::UnitWalkController> _walk;
  Ref<shell::INavigationEventsListener> _navigationListener;
  Ref<shell::IAnimationFinishedListener> _animationListener;
  Ref<Animator> _animator;
  Ref<Thing> _body;
  using Sides = std::array<std::shared_ptr<const Model>, 8>;  // by eighths of a turn
  std::array<Sides, 3> _models;                               // made when they are first seen
  std::unique_ptr<ThingRecord> _car;
  Inject<ModelMaker> _maker;
  Inject<VehicleVisualSettings> _visuals;
  Vector3 _parked{0, 0, 0}, _out{0, 0, 0};
  bool _isEngineOn = false;
  bool _isShownAtRest = false;
  double _openUntil = 0;
  Inject<Assets> _assets;
  Inject<Clock> _clock;
  Inject<Random> _random;
  Inject<Tweens> _tweens;
  Inject<StreetSounds> _sounds{Need::Optional};
};

}  // namespace ambervine::people
