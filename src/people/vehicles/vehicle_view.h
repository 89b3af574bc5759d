#pragma once

#include <array>
#include <memory>

#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"
#include "shell/walk/navigation_unit.h"
#include "shell/walk/unit_walk_controller.h"

namespace ambervine {
class Assets;
class Random;
class Thing;
struct Model;
}  // namespace ambervine

namespace ambervine::people {

/// A car in the street. It is seen from four sides, of which it shows that of its way.
class VehicleView final : public Component,
                          public shell::INavigationUnit,
                          public shell::INavigationEventsListener {
 public:
  static void Build(SceneObject& root);  // its template
  float movementSpeed = 4;               // metres a second

  void Initialize(shell::UnitWalkSystem& walkSystem);
  void Dispose() { _walk = nullptr; }
  /// Another kind of car in another colour.
  void ShowRandomVisual();
  void Show() { Object().SetActive(true); }
  void Hide() { Object().SetActive(false); }
  void Face(const Vector3& direction);
  shell::UnitWalkController& Walk() { return *_walk; }
  void ListenToNavigationEvents(Ref<shell::INavigationEventsListener> listener) {
    _listener = std::move(listener);
  }

  Ref<SceneObject> Visual() const override { return Object(); }
  float Speed() const override { return movementSpeed; }
  void SetSpeed(float speed) override { movementSpeed = speed; }
  void OnNavigationCompleted() override;
  void OnNavigationSegmentCompleted(const Vector3& directionNextPoint) override;

 private:
  std::unique_ptr<shell::UnitWalkController> _walk;
  Ref<shell::INavigationEventsListener> _listener;
  Ref<Thing> _thing;
  std::array<std::shared_ptr<const Model>, 4> _sides;  // by quarter turns
  Inject<Assets> _assets;
  Inject<Random> _random;
};

}  // namespace ambervine::people
